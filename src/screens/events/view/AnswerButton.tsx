import { useState } from 'react';
import { Pressable, Text, View } from 'react-native';
import { Icon } from '@/components/icons/Icon';
import { t } from '@/i18n/t';
import { styles, useTheme } from '@/theme/theme';
import { debounceLeading } from '@/utils/debounceLeading';

export interface AnswerButtonProps {
  /** The answer that a press gives. */
  going: boolean;
  /** The current answer, if any. */
  answer?: boolean;
  /** The family member's name, for the accessibility label. */
  of?: string;
  /** Shows a label below the icon. */
  hasText?: boolean;
  /** Omit it while the answer isn't known yet. */
  onPress?: (going: boolean) => void;
}

/** A tick or a cross. Pressing the selected one withdraws the answer. */
export function AnswerButton({ going, answer, of, hasText, onPress }: AnswerButtonProps) {
  const s = useStyles();
  const colors = useTheme();
  // A double tap would give an answer and withdraw it.
  const [press] = useState(() => debounceLeading((run: () => unknown) => void run()));
  const isChosen = answer === going;
  const text = t(going ? 'going' : 'notgoing');
  return (
    <Pressable
      role="checkbox"
      aria-checked={isChosen}
      accessibilityLabel={of ? `${of}: ${text}` : text}
      disabled={!onPress}
      onPress={() => press(() => onPress?.(going))}
      style={({ pressed }) => [s.button, (pressed || !onPress) && s.pressed]}
    >
      <View style={[s.disc, isChosen && s.chosen]}>
        <Icon name={going ? 'check' : 'close'} color={isChosen ? colors.selectedIcon : colors.hintText} />
      </View>
      {hasText && <Text style={[s.text, isChosen && s.chosenText]}>{text}</Text>}
    </Pressable>
  );
}

const useStyles = styles((colors) => ({
  button: { width: 72, minHeight: 52, alignItems: 'center', justifyContent: 'center', gap: 6 },
  pressed: { opacity: 0.6 },
  disc: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colors.unselectedIconBorder,
    backgroundColor: colors.unselectedIconBackground,
  },
  chosen: { borderColor: colors.selectedIconBackground, backgroundColor: colors.selectedIconBackground },
  // Wider than the button, so that a chosen answer's bold text stays on one line.
  text: { marginHorizontal: -8, fontSize: 13, lineHeight: 18, textAlign: 'center', color: colors.secondaryText },
  chosenText: { fontWeight: '700', color: colors.primaryText },
}));
