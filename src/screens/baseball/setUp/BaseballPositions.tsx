/*
 * Lets a scorer place a team's players on the field and saves that lineup before the set-up goes
 * on. Two screens share one step and differ by the side they pass. "Next" may first check for
 * gaps, then saves, and goOn picks the following page after that. In a box score our own side
 * opens a question instead, and its answer navigates.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { showSnackbar } from '@/components/feedback/snackbar';
import { PageHeader } from '@/components/layout/PageHeader';
import { openBaseballRecorder } from '@/navigation/openers/openBaseballRecorder';
import type { Screen, ScreenProps } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { getMissingPositions } from '@/store/baseball/lineupRows';
import type { LineupSide } from '@/store/baseball/lineups';
import { SkipOrContinue } from '../SkipOrContinue';
import { useLineupForm } from '../useLineupForm';
import { Positions } from './Positions';
import type { SetUpStep } from './steps';
import { useSaveLineup } from './useSaveLineup';

const headers = {
  us: { title: 'baseballPositions', step: [3, 5] },
  opponent: { title: 'baseballOpponentPositions', step: [5, 5] },
} as const;

/** Saves a team's lineup with its positions. Our own leads to the opponent's, which a box score can do without. */
function PositionsStep({ side, route, ...context }: ScreenProps<SetUpStep> & { side: LineupSide }) {
  const { actions, navigator } = context;
  const { gameId, mode } = route;
  const isOurs = side === 'us';
  const isBoxScore = mode === 'BoxScore';
  const lineup = useLineupForm(context, side, gameId);
  const { rows, placeholder } = lineup;
  const [isAsking, setAsking] = useState(false);

  const openOpponentLineups = () => navigator.push('baseballOpponentLineups', { gameId, mode });
  const openScoreBoard = () => navigator.push('baseballScoreBoard', { gameId });
  // Handed to useSaveLineup as what follows the save. Outside a box score, our side leads to the
  // opponent's lineups and the opponent's side to the recorder.
  function goOn() {
    if (!isBoxScore) return isOurs ? openOpponentLineups() : openBaseballRecorder(context, gameId);
    if (!isOurs) return openScoreBoard();
    return setAsking(true);
  }
  const saveLineup = useSaveLineup(context, side, gameId, goOn);
  // Live scoring refuses a lineup with missing positions and saves nothing then. A box score is
  // saved with gaps.
  const next = () =>
    !isBoxScore && getMissingPositions(rows).length ? showSnackbar('errorFielderPosition') : saveLineup();
  const isEmpty = !!placeholder || !rows.length;
  useTopBar({ right: isEmpty ? [] : [{ text: 'nextNavButton' }], onPressAction: next });

  // Belongs to the empty view and navigates without saving, since there are no rows. The flat
  // "skip" button further down does save, so an opponent's player who was just placed is kept.
  const skip = { text: 'skip', onPress: isOurs ? openOpponentLineups : openScoreBoard } as const;
  return (
    <View style={{ flex: 1 }}>
      <PageHeader {...headers[side]} />
      <Positions lineup={lineup} actions={actions} emptyButton={isOurs || isBoxScore ? skip : undefined} />
      {!isOurs && isBoxScore && !isEmpty && <Button type="flat" text="skip" onPress={saveLineup} />}
      <SkipOrContinue
        question="selectStepsAboutOpponent"
        isOpen={isAsking}
        onClose={() => setAsking(false)}
        onAnswer={(answer) => (answer === 'skip' ? openScoreBoard() : openOpponentLineups())}
      />
    </View>
  );
}

export const BaseballPositions: Screen<SetUpStep> = (props) => <PositionsStep {...props} side="us" />;
export const BaseballOpponentPositions: Screen<SetUpStep> = (props) => <PositionsStep {...props} side="opponent" />;
