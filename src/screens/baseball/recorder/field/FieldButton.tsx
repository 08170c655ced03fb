/*
 * A rounded, half transparent button with a translated text and an optional icon, which fades
 * while pressed or disabled.
 */
import { Pressable, StyleSheet, Text } from 'react-native';
import { Icon, type IconName } from '@/components/icons/Icon';
import { type TextKey, t } from '@/i18n/t';

interface FieldButtonProps {
  text: TextKey;
  icon?: IconName;
  /**
   * A disabled button ignores presses and is drawn at 0.38 opacity. That style comes last in the
   * list, so it wins over the pressed one.
   */
  disabled?: boolean;
  onPress: () => void;
}

/** A button that lies over the field. */
export const FieldButton = ({ text, icon, disabled, onPress }: FieldButtonProps) => (
  <Pressable
    role="button"
    disabled={disabled}
    style={({ pressed }) => [s.button, pressed && s.pressed, disabled && s.disabled]}
    onPress={onPress}
  >
    {icon && <Icon name={icon} size={20} color="white" />}
    <Text numberOfLines={1} style={s.text}>
      {t(text)}
    </Text>
  </Pressable>
);

/**
 * The radius is half the minimum height, which gives fully round ends at 44.
 */
const s = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    minWidth: 80,
    minHeight: 44,
    borderRadius: 22,
    paddingHorizontal: 14,
    backgroundColor: 'rgba(0, 0, 0, 0.55)',
  },
  pressed: { opacity: 0.6 },
  disabled: { opacity: 0.38 },
  text: { fontSize: 15, lineHeight: 20, fontWeight: '700', color: 'white' },
});
