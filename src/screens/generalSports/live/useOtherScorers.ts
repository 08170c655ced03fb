/*
 * Refreshes a game's score on a repeating timer while its screen has focus. The next timeout is
 * set only after the refresh before it has finished, so the timer's refreshes don't overlap.
 */
import { useEffect, useEffectEvent } from 'react';
import { isGone } from '@/api/errors';
import { appConstants } from '@/config/appConstants';
import { useIsFocused } from '@/navigation/focus';
import { useAppStore } from '@/store/kit/hooks';
import { reload } from '@/store/kit/reload';

/** Shows what others enter for the same game while the screen is in view. */
export function useOtherScorers(gameId: number) {
  const { actions, dispatch, getState } = useAppStore();
  const isFocused = useIsFocused();
  const refresh = useEffectEvent(async () => {
    if (!isGone(getState().score.error)) await dispatch(reload(() => actions.refreshScore(gameId)));
  });
  useEffect(() => {
    if (!isFocused) return;
    let timer: ReturnType<typeof setTimeout>;
    const schedule = () => {
      // clearTimeout can't stop a refresh that is under way, so isOpen is asked again before
      // another timeout is set.
      timer = setTimeout(() => void refresh().then(() => isOpen && schedule()), appConstants.LIVE_SCORE_INTERVAL);
    };
    let isOpen = true;
    schedule();
    return () => {
      isOpen = false;
      clearTimeout(timer);
    };
  }, [isFocused]);
}
