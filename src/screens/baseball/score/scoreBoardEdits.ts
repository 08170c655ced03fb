// What has been entered on a scoreboard and not saved.
import { useEffect } from 'react';
import { useAppStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';
import type { MvpFormRow } from '@/store/scores/gameMvp';
import { scoreEdits } from '@/store/scores/scoreForm';

export const areRunsEdited = ({ scoreForm: { data, original } }: RootState) => data.scores !== original.scores;
const areResultPlayersEdited = ({ scoreForm }: RootState) =>
  Object.keys(scoreEdits(scoreForm).resultPlayers).length > 0;

const toEntries = (rows: readonly MvpFormRow[]) =>
  JSON.stringify(rows.filter(({ player }) => player.id).map(({ player, note = '' }) => [player.id, note]));
export const areMvpsEdited = ({ gameMvp }: RootState) =>
  gameMvp.loaded && toEntries(gameMvp.formData) !== toEntries(gameMvp.original);

export const isScoreBoardEdited = (state: RootState) =>
  areRunsEdited(state) || areResultPlayersEdited(state) || areMvpsEdited(state);

const forms = {
  scoreForm: {
    gameOf: ({ scoreForm }: RootState) => scoreForm.data.gameId,
    isEdited: (state: RootState) => areRunsEdited(state) || areResultPlayersEdited(state),
  },
  gameMvp: { gameOf: ({ gameMvp }: RootState) => gameMvp.subject, isEdited: areMvpsEdited },
};

/**
 * Keeps in `unsavedScoreBoards` what a form holds unsaved when its screen closes, because another game's may take its place.
 * `isKept` must be false until the form is filled.
 */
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
      actions.change(`unsavedScoreBoards.${gameId}.${key}`, form);
    };
  }, [actions, getState, subscribeKey, unsubscribeKey, key, gameId, isKept]);
}
