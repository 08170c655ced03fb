/*
 * Renders a coloured bar with an icon, a text and optional extras, which is either plain or one
 * large button. The handlers decide which: without any, it is a simple view that screen readers
 * don't announce as a button.
 */
import type { ReactNode } from 'react';
import { Pressable, Text, View } from 'react-native';
import { t } from '@/i18n/t';
import { readableTextColor } from '@/theme/contrast';
import { styles, useTheme } from '@/theme/theme';
import { Icon, type IconName } from '../icons/Icon';
import { type DisplayText, resolveText } from '../text/displayText';

interface InformationBannerProps {
  icon: IconName;
  text: DisplayText;
  /** Adds a close icon. Without `onPress`, a tap anywhere calls it. */
  onClose?: () => void;
  onPress?: () => void;
  /** Uses the colours of a privacy warning. */
  isWarning?: boolean;
  /** Rendered after the text. */
  children?: ReactNode;
}

/** A notice bar above a list or a page. */
export function InformationBanner({ icon, text, onClose, onPress, isWarning, children }: InformationBannerProps) {
  const s = useStyles();
  const colors = useTheme();
  // A warning has a text colour of its own in the theme. Otherwise the colour is worked out
  // against the bar's background, so both places must use the same `attentionBannerColor`.
  const foreground = isWarning
    ? colors.disclosureBannerTextColor
    : readableTextColor('#ffffff', colors.attentionBannerColor);
  const content = (
    <>
      <Icon name={icon} color={foreground} />
      <Text style={[s.text, { color: foreground }]}>{resolveText(text)}</Text>
      {children}
      {onClose && <Icon name="close" size={20} color={foreground} />}
    </>
  );
  const barStyle = [s.bar, isWarning && s.warning];
  // The close icon has no handler of its own, as the whole bar is the target. `onPress` wins when
  // both are given, and the hint about closing is then left out.
  const press = onPress ?? onClose;
  if (!press) return <View style={barStyle}>{content}</View>;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityHint={onPress ? undefined : t('label.close')}
      style={barStyle}
      onPress={press}
    >
      {content}
    </Pressable>
  );
}

/**
 * The negative `outlineOffset` draws the focus outline inside the bar, whose edges may touch those
 * of the screen.
 */
const useStyles = styles((colors) => ({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 48,
    paddingHorizontal: 16,
    paddingVertical: 8,
    outlineOffset: -3,
    backgroundColor: colors.attentionBannerColor,
  },
  warning: { backgroundColor: colors.disclosureBannerColor },
  text: { flex: 1, fontSize: 14, lineHeight: 19 },
}));
