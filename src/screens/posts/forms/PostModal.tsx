/*
 * Shows a sheet with a row for each entry of `forms`, and opens the pressed entry's route. The
 * rows don't navigate themselves: they hand the navigation to the sheet's `close` as a callback,
 * so the sheet decides when it runs.
 */
import { Text, View } from 'react-native';
import { BottomModal } from '@/components/dialogs/BottomModal';
import { Row } from '@/components/rows/Row';
import { type TextKey, t } from '@/i18n/t';
import type { PlainRoute } from '@/navigation/routes';
import type { ScreenProps } from '@/navigation/screen';
import { type PostKind, PostKindIcon, titleOfKind } from '@/screens/shared/posts/postKinds';
import { styles, useTheme } from '@/theme/theme';

interface Form {
  kind: PostKind;
  /**
   * Explains the kind below its title; the title itself is derived from `kind`.
   */
  about: TextKey;
  /**
   * Also serves as the row's React key, so two entries can't share a route.
   */
  to: PlainRoute;
}

/**
 * Rows appear in this order. A schedule vote begins with its dates, so it leads to
 * `selectSchedule`, which then pushes `addSchedule`.
 */
const forms: readonly Form[] = [
  { kind: 'post', about: 'postDescription.post', to: 'addPost' },
  { kind: 'attendance', about: 'postDescription.attendance', to: 'addAttendance' },
  { kind: 'poll', about: 'postDescription.poll', to: 'addPoll' },
  { kind: 'schedule', about: 'postDescription.scheduleAdjustment', to: 'selectSchedule' },
];

/** The sheet that picks the kind of a new post and opens its form. */
export function PostModal({ navigator }: ScreenProps) {
  const s = useStyles();
  const { postModalIconColor } = useTheme();
  return (
    <BottomModal name={t('emptyPostsButtonText')} onClosed={navigator.dismissOverlay}>
      {(close) =>
        forms.map((form) => (
          <Row key={form.to} onPress={() => close(() => navigator.showModal(form.to))}>
            <PostKindIcon kind={form.kind} color={postModalIconColor} />
            <View style={s.texts}>
              <Text style={s.title}>{t(titleOfKind(form.kind))}</Text>
              <Text style={s.about}>{t(form.about)}</Text>
            </View>
          </Row>
        ))
      }
    </BottomModal>
  );
}

/**
 * `flex: 1` gives the texts the width left beside the icon, so a long description wraps.
 */
const useStyles = styles((colors) => ({
  texts: { flex: 1, paddingVertical: 6 },
  title: { fontSize: 16, lineHeight: 21, color: colors.primaryText },
  about: { fontSize: 13, lineHeight: 18, color: colors.secondaryText },
}));
