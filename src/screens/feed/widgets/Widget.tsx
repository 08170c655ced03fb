import type { ReactNode } from 'react';
import { Pressable, Text, View } from 'react-native';
import { getErrorMessage, isGone } from '@/api/errors';
import { Button } from '@/components/buttons/Button';
import { HeadingLink } from '@/components/buttons/HeadingLink';
import { type TextKey, t } from '@/i18n/t';
import { useAppStore } from '@/store/kit/hooks';
import { styles } from '@/theme/theme';

interface WidgetProps {
  /** Called for a tap outside the widget's own controls. */
  onPress?: () => unknown;
  /** A button inside does the same as `onPress`, so screen readers skip the card itself. */
  hasButtons?: boolean;
  children: ReactNode;
}

/** The card around each home widget. */
export function Widget({ onPress, hasButtons, children }: WidgetProps) {
  const s = useStyles();
  if (!onPress) return <View style={s.widget}>{children}</View>;
  return (
    <Pressable
      role={hasButtons ? undefined : 'button'}
      accessible={!hasButtons}
      tabIndex={hasButtons ? -1 : 0}
      style={({ pressed }) => [s.widget, pressed && s.pressed]}
      onPress={() => onPress()}
    >
      {children}
    </Pressable>
  );
}

interface WidgetHeadProps {
  title: TextKey;
  /** Beside the title. */
  children?: ReactNode;
  /** Shows the "See All" link. */
  onSeeAll?: () => unknown;
}

export function WidgetHead({ title, children, onSeeAll }: WidgetHeadProps) {
  const s = useStyles();
  return (
    <View style={s.head}>
      <Text role="heading" style={s.title}>
        {t(title)}
      </Text>
      <View style={s.controls}>
        {children}
        {onSeeAll && <HeadingLink text="seeAll" of={title} onPress={onSeeAll} />}
      </View>
    </View>
  );
}

/** In place of rows that failed to load. */
export function WidgetError({ error, isBusy }: { error: unknown; isBusy?: boolean }) {
  const s = useStyles();
  const { freshness } = useAppStore();
  return (
    <View>
      <Text style={s.error}>{getErrorMessage(error)}</Text>
      {!isGone(error) && <Button type="flat" text="retry" busy={isBusy} onPress={freshness.retry} />}
    </View>
  );
}

const useStyles = styles((colors) => ({
  widget: {
    marginHorizontal: 16,
    padding: 16,
    gap: 12,
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: colors.content,
  },
  pressed: { opacity: 0.7 },
  // With larger text the controls go below the title, rather than breaking its words.
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 12, rowGap: 4, minHeight: 28 },
  controls: { flexGrow: 1, flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { flexShrink: 1, fontSize: 16, lineHeight: 22, fontWeight: '600', color: colors.primaryText },
  error: { padding: 16, fontSize: 14, lineHeight: 20, textAlign: 'center', color: colors.secondaryText },
}));
