import { Text, View } from 'react-native';
import { BottomModal } from '@/components/dialogs/BottomModal';
import { Icon, type IconName } from '@/components/Icon';
import { Row } from '@/components/Row';
import { type TextKey, t } from '@/i18n/t';
import type { RouteKey } from '@/screens/kit/routes';
import type { ScreenProps } from '@/screens/kit/screen';
import type { Actions } from '@/store/kit/types';
import { styles, useTheme } from '@/theme/theme';

interface Kind {
  title: TextKey;
  about: TextKey;
  icon: IconName;
  turned?: boolean;
  to: RouteKey;
  /** What its members choose among. */
  choices?: 'text' | 'schedule';
}

const kinds: readonly Kind[] = [
  { title: 'post', about: 'postDescription.post', icon: 'note-add', to: 'addPost' },
  {
    title: 'attendance',
    about: 'postDescription.attendance',
    icon: 'MaterialCommunityIcons:account-check',
    to: 'addAttendance',
  },
  {
    title: 'poll',
    about: 'postDescription.poll',
    icon: 'MaterialCommunityIcons:poll',
    turned: true,
    to: 'addPoll',
    choices: 'text',
  },
  {
    title: 'scheduleAdjustment',
    about: 'postDescription.scheduleAdjustment',
    icon: 'MaterialCommunityIcons:calendar-plus',
    to: 'selectSchedule',
    choices: 'schedule',
  },
];

/** Empties the forms, whatever was given up in them before. */
function begin(actions: Actions, { choices }: Kind) {
  actions.clearPost();
  actions.clearPostEvents();
  actions.clearFiles();
  if (!choices) return;
  actions.clearSchedule();
  actions.change('post.formData.postType', 'poll');
  actions.change('post.choiceType', choices);
}

/** The sheet that asks what to write: it leads to the form of each kind of post. */
export function PostModal({ actions, navigator }: ScreenProps) {
  const s = useStyles();
  const { postModalIconColor } = useTheme();
  const open = (kind: Kind) => {
    begin(actions, kind);
    return navigator.showModal(kind.to);
  };
  return (
    <BottomModal name={t('emptyPostsButtonText')} onClosed={navigator.dismissOverlay}>
      {(close) =>
        kinds.map((kind) => (
          <Row key={kind.to} onPress={() => close(() => open(kind))}>
            <Icon name={kind.icon} color={postModalIconColor} style={kind.turned && s.turned} />
            <View style={s.texts}>
              <Text style={s.title}>{t(kind.title)}</Text>
              <Text style={s.about}>{t(kind.about)}</Text>
            </View>
          </Row>
        ))
      }
    </BottomModal>
  );
}

const useStyles = styles((colors) => ({
  turned: { transform: [{ rotate: '90deg' }] },
  texts: { flex: 1, paddingVertical: 6 },
  title: { fontSize: 16, lineHeight: 21, color: colors.primaryText },
  about: { fontSize: 13, lineHeight: 18, color: colors.secondaryText },
}));
