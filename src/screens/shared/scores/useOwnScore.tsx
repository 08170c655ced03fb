import { type ReactElement, useContext, useState } from 'react';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { showSnackbar } from '@/components/feedback/snackbar';
import { t } from '@/i18n/t';
import { loadScore } from '@/navigation/openers/openScore';
import type { ScreenContext } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { sportFamily } from '@/sports/families';
import { useAppStore, useStore, VisibilityContext } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';
import { type LoadedScore, textIfLacking } from '@/store/scores/scoreSlice';
import { periodsText } from '@/store/scores/twoResults';
import { isGameDeleted } from '@/store/shared/storedScore';
import { useOtherScorers } from './useOtherScorers';

type OwnScore = { score: LoadedScore; placeholder?: undefined } | { score?: undefined; placeholder: ReactElement };

/** What no score page can do without: the slices that have nothing yet, of score, event and settings. */
function missingSlices({ score, event, scoreSetting, gameSettings, currentTeam }: RootState, gameId?: number) {
  const family = sportFamily(currentTeam);
  const hasBouts = family.matchupRows === 'bouts' && scoreSetting.data.periodName === 'position';
  const hasGameSettings = gameSettings.subject === gameId && gameSettings.loaded;
  return [
    !score.data && score,
    !event.loaded && event,
    family.hasScoreSetting && !scoreSetting.data.sportId && scoreSetting,
    hasBouts && !hasGameSettings && gameSettings,
  ].filter((slice) => !!slice);
}

/**
 * For a page about a game's score: the score, once it and its event and settings are in the store, or else a spinner or
 * an error view to show in its place. If another game was opened meanwhile, this one is loaded again.
 *
 * Once the score's id is known it is loaded by that, so that a deleted score isn't created again.
 * A reload never takes the score away, so pages keep their state and inputs their focus after a save.
 */
export function useOwnScore(
  context: Omit<ScreenContext, 'navigator'>,
  gameId: number,
  firstScoreId?: number,
): OwnScore {
  const loadedId = useStore(({ score }) => (score.data?.gameId === gameId ? score.data.id : 0));
  const [scoreId, setScoreId] = useState(loadedId || firstScoreId);
  if (loadedId && loadedId !== scoreId) setScoreId(loadedId);
  const load = () => loadScore(context, gameId, scoreId);
  const isOwn = [
    useOwnRecord('score', gameId, { load }),
    // Another event's pages may have loaded their own players and settings too.
    useOwnRecord('event', gameId, { load: () => context.actions.fetchGameWithDetails(gameId) }),
  ].every(Boolean);
  const { isInView } = useContext(VisibilityContext);
  const { watch } = useAppStore();
  useOtherScorers(() => {
    const state = context.getState();
    const { score, scoreEntry } = state;
    const isBusy = score.loading || scoreEntry.saving.length > 0; // it is loaded after that
    if (isBusy || isGameDeleted(score.error) || !isInView()) return;
    return context.actions.followScore(gameId, (periods, areBack) => {
      const { hasInnings } = sportFamily(state.currentTeam);
      const text = t(hasInnings ? 'othersRuns' : 'label.othersPoints', { result: periodsText(state, periods) });
      const unwatch = watch(() => {
        if (!areBack()) return;
        unwatch();
        hide();
      });
      const hide = showSnackbar(text, { stays: true, onHide: unwatch });
    });
  });
  const score = useStore((s) => s.score.data);
  const { isReady, error } = useStore((s) => {
    const missing = missingSlices(s, gameId);
    return { isReady: !missing.length, error: missing.find((slice) => slice.error && !slice.loading)?.error };
  });
  const message = useStore(textIfLacking);
  if (isOwn && isReady && score) return { score };
  if (isOwn && error)
    return { placeholder: <ErrorView error={error} message={message} buttonText="retry" handleOnPress={load} /> };
  return { placeholder: <LoadingSpinner /> };
}
