import { Pressable, Text } from 'react-native';
import { type TextKey, t } from '@/i18n/t';
import { styles, useTheme } from '@/theme/theme';
import { Icon, type IconName } from './Icon';

// A notice above a list; a tap anywhere on it takes it away.
export function Banner({ icon, text, onClose }: { icon: IconName; text: TextKey; onClose: () => void }) {
  const s = useStyles();
  const colors = useTheme();
  return (
    <Pressable accessibilityRole="button" accessibilityHint={t('close')} style={s.bar} onPress={onClose}>
      <Icon name={icon} color={colors.buttonText} />
      <Text numberOfLines={2} style={s.text}>
        {t(text)}
      </Text>
      <Icon name="close" size={20} color={colors.buttonText} />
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
    paddingVertical: 6,
    backgroundColor: colors.attentionBannerColor,
  },
  text: { flex: 1, fontSize: 14, lineHeight: 19, color: colors.buttonText },
}));
