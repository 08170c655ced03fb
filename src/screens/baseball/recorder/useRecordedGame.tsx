import { type ReactElement, useEffect } from 'react';
import { isGone } from '@/api/errors';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import type { ScreenContext } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { useOtherScorers } from '@/screens/shared/scores/useOtherScorers';
import { useOwnScore } from '@/screens/shared/scores/useOwnScore';
import { canFollowPlays, lacksLastPlay, ownRecordOf } from '@/store/baseball/baseballPlaysState';
import { lacksPlayers } from '@/store/baseball/storedPlays';
import { useStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';
import { isGameDeleted, scoreDeleted } from '@/store/shared/storedScore';
import { useLineup } from '../useLineup';

/** Loads the game's last play, and the pitches that this phone has counted since. */
export async function loadLastPlay({ actions }: Pick<ScreenContext, 'actions'>, gameId: number) {
  await actions.restoreBaseballPitches(gameId);
  await actions.fetchBaseballLastPlay(gameId);
}

/** Whoever deletes a score deletes the lineups too. Somebody may have begun a new one since. */
const mayBeDeleted = ({ score, baseballPlays: { lastPlay } }: RootState) =>
  isGone(score.error) || lacksPlayers(lastPlay);

/**
 * Loads what the recorder shows of a game. A screen over it may have changed the lineup, so the situation is loaded again
 * when that closes. Returns the spinner or error view to show until everything is there.
 */
export function useRecordedGame(context: ScreenContext, gameId: number): ReactElement | undefined {
  const { actions, getState } = context;
  const loadPlay = async () => {
    await loadLastPlay(context, gameId);
    actions.offerUnsentPlay(gameId);
  };
  useEffect(() => {
    void actions.getBaseballFieldingGuide();
    void actions.getBaseballBaserunningGuide();
  }, [actions]);
  const placeholders = [
    useOwnScore(context, gameId).placeholder,
    useLineup(context, 'us', gameId).placeholder,
    useLineup(context, 'opponent', gameId).placeholder,
  ];
  useOwnRecord('baseballTiebreaker', gameId, { load: () => actions.fetchBaseballTiebreaker(gameId) });
  const follow = () => (canFollowPlays(getState()) ? actions.followBaseballPlays(gameId) : loadPlay());
  const isOwn = useOwnRecord('baseballPlays', gameId, { load: loadPlay, refresh: follow, isMissing: lacksLastPlay });
  useOtherScorers(async () => {
    await follow();
    if (mayBeDeleted(getState())) await actions.followScore(gameId, () => {});
  });
  const scoreError = useStore(({ score }) => (isGone(score.error) ? score.error : undefined));
  const { isLoaded, error } = useStore(({ baseballPlays }) => ({
    isLoaded: baseballPlays.loadedLastPlay,
    error: baseballPlays.loadingLastPlay ? undefined : baseballPlays.error,
  }));
  useStoredPitches(actions, gameId, isOwn && isLoaded);
  const placeholder = placeholders.find((it) => !!it);
  if (placeholder) return placeholder;
  if (scoreError) return <ErrorView error={isGameDeleted(scoreError) ? scoreError : scoreDeleted()} />;
  if (isOwn && isLoaded) return undefined;
  if (isOwn && error) return <ErrorView error={error} buttonText="retry" />;
  return <LoadingSpinner />;
}

function useStoredPitches(actions: ScreenContext['actions'], gameId: number, isLoaded: boolean) {
  const record = useStore(({ baseballPlays }) => ownRecordOf(baseballPlays));
  // biome-ignore lint/correctness/useExhaustiveDependencies: each change is stored
  useEffect(() => {
    if (isLoaded) void actions.storeBaseballPitches(gameId);
  }, [actions, gameId, isLoaded, record]);
}
