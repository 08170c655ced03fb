import { Pressable, Text, View } from 'react-native';
import { Button } from '@/components/Button';
import { Icon } from '@/components/Icon';
import { t } from '@/i18n/t';
import { styles, useTheme } from '@/theme/theme';

interface CongratulationProps {
  text: string;
  onStart: () => void;
  onSkip: () => void;
}

/** Before the tour: what it follows, and whether to take it. */
export function Congratulation({ text, onStart, onSkip }: CongratulationProps) {
  const s = useStyles();
  const { logo } = useTheme();
  return (
    <View style={s.ground}>
      <View style={s.card}>
        <Icon name="KolvaneLogo" size={80} color={logo} />
        <Text role="heading" style={s.text}>
          {text}
        </Text>
        <Button text="startTutorial" onPress={onStart} />
      </View>
      <Pressable accessibilityRole="button" style={s.skip} onPress={onSkip}>
        <Text style={s.skipText}>{t('skipTutorial')}</Text>
      </Pressable>
    </View>
  );
}

const useStyles = styles((colors) => ({
  ground: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: colors.coachmarksOverlay },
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
  text: { fontSize: 18, lineHeight: 26, fontWeight: '600', textAlign: 'center', color: colors.primaryText },
  skip: { minHeight: 56, paddingHorizontal: 16, justifyContent: 'center' },
  skipText: { fontSize: 14, color: colors.coachmarksSkipText },
}));
