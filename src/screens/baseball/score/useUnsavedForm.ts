import { useEffect } from 'react';
import { useAppStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';
import { findUnsaved } from '../losses';

const gameOf = {
  scoreForm: ({ scoreForm }: RootState) => scoreForm.data.gameId,
  gameMvp: ({ gameMvp }: RootState) => gameMvp.subject,
};
const hasUnsaved = {
  scoreForm: ({ scoreForm }: RootState) => findUnsaved.scoreForm(scoreForm).length > 0,
  gameMvp: ({ gameMvp }: RootState) => findUnsaved.gameMvp(gameMvp).length > 0,
};

/**
 * Keeps in `unsavedScoreBoards` what a form holds unsaved when its screen closes, because another game's may take its place.
 * `isKept` must be false until the form is filled.
 */
export function useUnsavedForm(key: keyof typeof gameOf, gameId: number, isKept: boolean) {
  const { actions, getState, subscribeKey, unsubscribeKey } = useAppStore();
  useEffect(() => {
    if (!isKept) return undefined;
    let form: RootState[typeof key] | undefined;
    const read = () => {
      const state = getState();
      const isOther = (gameOf[key](state) ?? gameId) !== gameId; // a link has opened another game over this screen
      if (!isOther) form = hasUnsaved[key](state) ? state[key] : undefined;
    };
    read();
    subscribeKey(key, read);
    return () => {
      unsubscribeKey(key, read);
      actions.change(`unsavedScoreBoards.${gameId}.${key}`, form);
    };
  }, [actions, getState, subscribeKey, unsubscribeKey, key, gameId, isKept]);
}
