import type { ReactNode } from 'react';
import { Pressable, Text, View } from 'react-native';
import { t } from '@/i18n/t';
import { legible } from '@/theme/contrast';
import { styles, useTheme } from '@/theme/theme';
import { Icon, type IconName } from './Icon';
import { say, type Words } from './words';

interface BannerProps {
  icon: IconName;
  text: Words;
  /** A tap anywhere on it takes it away. */
  onClose?: () => void;
  /** A tap anywhere on it leads somewhere. */
  onPress?: () => void;
  /** A warning about who can see what follows; else a notice. */
  isWarning?: boolean;
  /** At the end of the bar. */
  children?: ReactNode;
}

/** A notice above a list or a page. */
export function Banner({ icon, text, onClose, onPress, isWarning, children }: BannerProps) {
  const s = useStyles();
  const colors = useTheme();
  const ink = isWarning ? colors.disclosureBannerTextColor : legible('#ffffff', colors.attentionBannerColor);
  const content = (
    <>
      <Icon name={icon} color={ink} />
      <Text style={[s.text, { color: ink }]}>{say(text)}</Text>
      {children}
      {onClose && <Icon name="close" size={20} color={ink} />}
    </>
  );
  const look = [s.bar, isWarning && s.warning];
  const press = onPress ?? onClose;
  if (!press) return <View style={look}>{content}</View>;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityHint={onPress ? undefined : t('label.close')}
      style={look}
      onPress={press}
    >
      {content}
    </Pressable>
  );
}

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
