/*
 * Offers the ways to start keeping score for a game that has no score yet. Play-by-play begins
 * with the lineup, bulk edit loads the score and moves to the score screen, and the final score
 * opens its own form. The score's loading flag in the store keeps the bulk button busy.
 */
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { openFinalScore } from '@/navigation/openers/openFinalScore';
import type { ScreenContext } from '@/navigation/screen';
import { ScoreModeChoice } from '@/screens/shared/scores/ScoreModeChoice';
import { useStore } from '@/store/kit/hooks';
import { showScoreScreen } from './showScoreScreen';

export function GeneralScoreModeSelect({ gameId, ...context }: ScreenContext & { gameId: number }) {
  const { actions, navigator } = context;
  // Read from the store and not kept locally, so the button is busy during any loading of the
  // score, whoever started it.
  const isLoading = useStore(({ score }) => !!score.loading);
  function onPressBulkEdit() {
    // Not awaited: the score screen is shown at once, while the request is still running.
    actions.fetchScore(gameId); // which creates it
    showScoreScreen(navigator);
  }
  return (
    <ScoreModeChoice>
      <View style={s.row}>
        <Button
          isCard
          fills
          text="generalSportsPbpText"
          description="generalSportsPbpDescription"
          onPress={() => navigator.showModal('selectLineups', { gameId, isModal: true })}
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
    </ScoreModeChoice>
  );
}

const s = StyleSheet.create({ row: { flexDirection: 'row', gap: 16 } });
