/*
 * Lays out the card in the middle of a full-size backdrop, with the skip button below the card and
 * outside it. It holds no state: `text` is displayed as it comes, so the caller translates it,
 * while the buttons get text keys.
 */
import { Text, View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { Icon } from '@/components/icons/Icon';
import { styles, useTheme } from '@/theme/theme';
import { SkipButton } from './SkipButton';

interface CongratulationProps {
  text: string;
  onStart: () => void;
  onSkip: () => void;
}

/** The card before a tour, with buttons to start or skip it. */
export function Congratulation({ text, onStart, onSkip }: CongratulationProps) {
  const s = useStyles();
  const { logo } = useTheme();
  return (
    <View style={s.backdrop}>
      <View style={s.card}>
        <Icon name="KolvaneLogo" size={80} color={logo} />
        <Text role="heading" numberOfLines={8} style={s.text}>
          {text}
        </Text>
        <Button text="startTutorial" onPress={onStart} />
      </View>
      <SkipButton text="skipTutorial" onPress={onSkip} />
    </View>
  );
}

/**
 * The card grows with its content from a height of 240. A text of the full 8 lines takes 8 × 26 =
 * 208 before font scaling.
 */
const useStyles = styles((colors) => ({
  backdrop: {
    flex: 1,
    gap: 16,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.coachmarksOverlay,
  },
  card: {
    width: 300,
    minHeight: 240,
    borderRadius: 8,
    padding: 24,
    gap: 16,
    alignItems: 'center',
    justifyContent: 'space-between',
    backgroundColor: colors.content,
  },
  text: {
    alignSelf: 'stretch',
    fontSize: 18,
    lineHeight: 26,
    fontWeight: '600',
    textAlign: 'center',
    color: colors.primaryText,
  },
}));
