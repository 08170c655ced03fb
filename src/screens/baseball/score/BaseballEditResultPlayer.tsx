/*
 * Shows the credited players and the MVPs as editable rows once both the score form and the game's
 * last recorded play are there. The last play's run totals give the result that is handed on to
 * the rows, so that player selection can tell the winning lineup from the losing one. The done
 * button sends the form through `saveScoreBoard`, and only a successful save closes the modal.
 */
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { Form } from '@/components/layout/Form';
import type { Screen } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { canFollowPlays, lacksLastPlay } from '@/store/baseball/baseballPlaysState';
import { useStore } from '@/store/kit/hooks';
import { loadLastPlay } from '../recorder/useRecordedGame';
import { incrementCreatedScoreAction } from '../scoreReview';
import { resultOf } from './formTotals';
import { MvpRows, ResultPlayerRows } from './ResultPlayerRows';
import { formKeys, saveScoreBoard, useScoreBoard } from './useScoreBoard';

/** The end of a game that was recorded play by play: its credited players and MVPs. Saving them closes the recorder. */
export const BaseballEditResultPlayer: Screen<{ gameId: number }> = ({ route: { gameId }, ...context }) => {
  const { getState, navigator } = context;
  const { placeholder } = useScoreBoard(context, gameId, { keepsEdits: true });
  const load = () => loadLastPlay(context, gameId);
  const isOwn = useOwnRecord('baseballPlays', gameId, {
    load,
    // Loads again only if `canFollowPlays` is falsy for the current state; otherwise the short
    // circuit skips the fetch.
    refresh: () => canFollowPlays(getState()) || load(),
    isMissing: lacksLastPlay,
  });
  const { loadedLastPlay, lastPlay, loadingLastPlay, error } = useStore((s) => s.baseballPlays);
  // Guards `lastPlay.next` below, which is read only once the last play is loaded.
  const isReady = !placeholder && isOwn && loadedLastPlay;
  const { save } = useSave({
    keys: formKeys,
    closes: 'never',
    send: () => saveScoreBoard(context, gameId, { hasPlays: true }),
    // With `closes` set to 'never', leaving the screen is up to this handler, which dismisses the
    // modal after counting the score.
    onSaved() {
      incrementCreatedScoreAction(getState(), 'playByPlay');
      return navigator.dismissModal();
    },
  });
  useTopBar({ right: [{ text: 'doneNavButton', disabled: !isReady }], onPressAction: save });
  if (placeholder) return placeholder;
  // An error shows only while no load is running, so a new attempt replaces it with the spinner.
  if (!isReady) return error && !loadingLastPlay ? <ErrorView error={error} buttonText="retry" /> : <LoadingSpinner />;
  const { totalRunsUs, totalRunsOpponent } = lastPlay.next;
  return (
    <Form>
      <ResultPlayerRows gameId={gameId} navigator={navigator} result={resultOf(totalRunsUs, totalRunsOpponent)} />
      <MvpRows gameId={gameId} navigator={navigator} />
    </Form>
  );
};
