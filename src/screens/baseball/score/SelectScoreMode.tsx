import { ScrollView, Text } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { t } from '@/i18n/t';
import { openFinalScore } from '@/navigation/openers/openFinalScore';
import type { ScreenContext } from '@/navigation/screen';
import { styles } from '@/theme/theme';

/** For a game that has no score yet: the choice of how to keep it. */
export function SelectScoreMode({ gameId, ...context }: ScreenContext & { gameId: number }) {
  const s = useStyles();
  const setUp = (mode: 'PlayByPlay' | 'BoxScore') => () => {
    context.actions.clearSavedBaseballLineups();
    return context.navigator.push('baseballSetSelectHalf', { gameId, mode });
  };
  return (
    <ScrollView style={s.page} contentContainerStyle={s.content}>
      <Text role="heading" style={s.heading}>
        {t('selectScoreMode')}
      </Text>
      <Button isCard text="playByPlay" description="playByPlayDescription" onPress={setUp('PlayByPlay')} />
      <Button isCard type="secondary" text="boxScore" description="boxScoreDescription" onPress={setUp('BoxScore')} />
      <Button
        isCard
        type="secondary"
        text="baseballFinalScore"
        description="baseballFinalScoreDescription"
        onPress={() => openFinalScore(context, gameId)}
      />
    </ScrollView>
  );
}

const useStyles = styles((colors) => ({
  page: { backgroundColor: colors.background },
  content: { flexGrow: 1, justifyContent: 'center', padding: 16 },
  heading: {
    marginBottom: 24,
    fontSize: 18,
    lineHeight: 25,
    fontWeight: '700',
    textAlign: 'center',
    color: colors.primaryText,
  },
}));
