import { ScrollView, Text, View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { t } from '@/i18n/t';
import { openFinalScore } from '@/navigation/openers/openFinalScore';
import type { ScreenContext } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import { styles } from '@/theme/theme';
import { showScoreScreen } from './showScoreScreen';

/** For a game that has no score yet: the choice of how to keep it. */
export function GeneralScoreModeSelect({ gameId, ...context }: ScreenContext & { gameId: number }) {
  const { actions, navigator } = context;
  const s = useStyles();
  const isLoading = useStore(({ score }) => !!score.loading);
  function onPressBulkEdit() {
    actions.fetchScore(gameId); // which creates it
    showScoreScreen(navigator);
  }
  return (
    <ScrollView style={s.page} contentContainerStyle={s.content}>
      <Text role="heading" style={s.heading}>
        {t('selectScoreMode')}
      </Text>
      <View style={s.row}>
        <Button
          isCard
          fills
          text="generalSportsPbpText"
          description="generalSportsPbpDescription"
          onPress={() => navigator.showModal('selectLineups', { isModal: true })}
        />
      </View>
      <View style={s.row}>
        <Button
          isCard
          fills
          type="secondary"
          text="generalSportsBulkEditText"
          description="generalSportsBulkEditDescription"
          busy={isLoading}
          onPress={onPressBulkEdit}
        />
        <Button
          isCard
          fills
          type="secondary"
          text="generalSportsFinalScoreText"
          description="generalSportsFinalScoreDescription"
          onPress={() => openFinalScore(context, gameId)}
        />
      </View>
    </ScrollView>
  );
}

const useStyles = styles((colors) => ({
  page: { backgroundColor: colors.background },
  content: { flexGrow: 1, justifyContent: 'center', alignSelf: 'center', width: '100%', maxWidth: 560, padding: 16 },
  heading: {
    marginBottom: 24,
    fontSize: 18,
    lineHeight: 25,
    fontWeight: '700',
    textAlign: 'center',
    color: colors.primaryText,
  },
  row: { flexDirection: 'row', gap: 16 },
}));
