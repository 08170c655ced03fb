/*
 * Builds the screens that show one side's box score stats during entry and save them. The stats
 * come from the store's scoreForm, read with keepsEdits so that unsaved figures stay as the user
 * moves between this screen and the editor. Saving sends the form first, and only then does
 * onSaved choose the way on: to the opponent's screen or back to the score. The answer to the
 * question reaches onSaved through a ref.
 */
import { useRef, useState } from 'react';
import { returnToScore } from '@/navigation/openers/returnToScore';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useGameForm } from '@/screens/shared/scoreEntries/useGame';
import type { LineupSide } from '@/store/baseball/lineups';
import { useStore } from '@/store/kit/hooks';
import { loadStats, statsTypes } from '@/store/scores/boxScoreRows';
import { restOfBoxScore } from '@/store/scores/scoreForm';
import { SkipOrContinue } from '../SkipOrContinue';
import { incrementCreatedScoreAction } from '../scoreReview';
import { type ShownStats, StatsPages } from './StatsPages';
import { getSideRows, statKinds } from './statKinds';

/**
 * The last steps of entering a box score: the stats of our players, and then those of the opponent's, if its players are
 * in the lineup and their stats are wanted.
 */
const statsEntryOf =
  (side: LineupSide): Screen<{ gameId: number }> =>
  ({ route, ...context }) => {
    const { gameId } = route;
    const { actions, getState, navigator } = context;
    const { game, placeholder } = useGameForm(context, gameId, { keepsEdits: true });
    const stats = useStore(({ scoreForm }) => scoreForm.data.stats) ?? loadStats();
    const savedStats = useStore(({ scoreForm }) => scoreForm.original.stats);
    const [isAsking, setAsking] = useState(false);
    // Kept in a ref because saveAnd sets it and calls save at once; state would still hold the old
    // answer until the next render. It starts as false, so a save straight from the top bar
    // finishes the entry.
    const goesOn = useRef(false);

    // onSaved does the navigating, so useSave is told never to close the screen by itself.
    const { save } = useSave({
      keys: ['scoreForm'],
      restOf: restOfBoxScore,
      closes: 'never',
      send: () => actions.updateBaseballBoxScores(statsTypes),
      onSaved() {
        if (goesOn.current) return navigator.push('baseballAddOpponentStats', { gameId });
        if (side === 'opponent') incrementCreatedScoreAction(getState(), 'boxScore');
        return returnToScore(context, gameId);
      },
    });
    const saveAnd = (next: 'continue' | 'skip') => {
      goesOn.current = next === 'continue';
      void save();
    };
    // One opponent row in any kind of stats is enough for the question to be asked; without one,
    // our screen saves and returns to the score.
    const hasOpponents = statsTypes.some((type) => getSideRows(stats, type, 'opponent').length > 0);
    useTopBar({
      right: [{ text: side === 'us' ? 'nextNavButton' : 'doneNavButton', disabled: !game }],
      onPressAction: side === 'us' && hasOpponents ? () => setAsking(true) : save,
    });

    // keepsEdits makes the editor go on with the form as it stands here, including figures that
    // have not been sent yet.
    const onPressEdit = ({ type, isCatching }: ShownStats, playerId: number) =>
      navigator.push(statKinds[type].editor, { gameId, side, playerId, catchers: isCatching, keepsEdits: true });

    if (placeholder) return placeholder;
    return (
      <>
        <StatsPages
          game={game}
          stats={stats}
          savedStats={savedStats}
          sides={[side]}
          onPressEdit={onPressEdit}
          hasGuide
        />
        <SkipOrContinue
          question="selectStatsAboutOpponent"
          isOpen={isAsking}
          onClose={() => setAsking(false)}
          onAnswer={saveAnd}
        />
      </>
    );
  };

export const BaseballAddStats = statsEntryOf('us');
export const BaseballAddOpponentStats = statsEntryOf('opponent');
