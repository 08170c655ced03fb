import { useEffect } from 'react';
import { useAppStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';
import { areMvpsEdited } from '@/store/scores/gameMvp';
import { isScoreEdited } from '@/store/scores/scoreForm';

const forms = {
  scoreForm: {
    gameOf: (s: RootState) => s.scoreForm.data.gameId,
    isEdited: (s: RootState) => isScoreEdited(s.scoreForm),
  },
  gameMvp: { gameOf: (s: RootState) => s.gameMvp.subject, isEdited: (s: RootState) => areMvpsEdited(s.gameMvp) },
};

/** Keeps what the screen's form holds unsaved when the screen closes, because another game's form may replace it. */
export function useUnsavedForm(key: keyof typeof forms, gameId: number, isKept: boolean) {
  const { actions, getState, subscribeKey, unsubscribeKey } = useAppStore();
  useEffect(() => {
    if (!isKept) return undefined;
    const { gameOf, isEdited } = forms[key];
    let form: RootState[typeof key] | undefined;
    const read = () => {
      const state = getState();
      const isOther = (gameOf(state) ?? gameId) !== gameId; // a link has opened another game over this screen
      if (!isOther) form = isEdited(state) ? state[key] : undefined;
    };
    read();
    subscribeKey(key, read);
    return () => {
      unsubscribeKey(key, read);
      actions.change(`unsavedForms.${gameId}.${key}`, form);
    };
  }, [actions, getState, subscribeKey, unsubscribeKey, key, gameId, isKept]);
}
