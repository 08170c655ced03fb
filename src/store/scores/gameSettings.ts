/*
 * Loads the settings of one game, lets a form edit them and saves them. Each successful load or
 * save stores the reply as `data` and passes the form through `refillForm` with it. Creating and
 * updating share one write, which first reads the stored settings and the stored score. It refuses
 * to go on if the change could cost bouts that this phone doesn't know, and otherwise has the
 * saved score shown afterwards.
 */
import type { ApiError } from '@/api/errors';
import type { GameSettings, ScoreRecord } from '@/api/records';
import { get, post, put } from '@/api/rest';
import { t } from '@/i18n/t';
import { regularBoutCount } from '@/sports/periods';
import { editRecord } from '../kit/editRecord';
import type { LoadState } from '../kit/loads';
import { read } from '../kit/read';
import { fillForm, refillForm } from '../kit/recordForm';
import { set, slice, storeError } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { currentTeamId, eventPath, eventRequest } from '../shared/paths';
import { eventRecord } from '../shared/recordNames';
import { readStoredScore } from '../shared/storedScore';

/** How one game of a combat sport is fought. */
interface GameSettingsState extends LoadState<GameSettings> {
  subject?: number;
  formData: GameSettings;
  formOriginal?: GameSettings;
  creating?: boolean;
  updating?: boolean;
}
/** Also what a single bout always has. */
export const singleBout: GameSettings = {
  competition: 'individual',
  teamCompetition: 'matchup',
  playerNum: 1,
  extraPeriod: false,
};
/**
 * The form begins as a single bout too, so it can be read before anything has loaded.
 */
const initial = (): GameSettingsState => ({ loaded: false, data: singleBout, formData: singleBout });

/**
 * The form is refilled from the state as it was before this reply, in which `formOriginal` still
 * belongs to the older data.
 */
const storeSettings =
  (flags: Partial<GameSettingsState>) =>
  (s: GameSettingsState, { data }: { data: GameSettings }) =>
    set(s, { ...flags, data, ...refillForm(s, data) });

const gameSettings = slice('gameSettings', initial, {
  LOAD: { loading: true, error: undefined },
  LOAD_SUCCESS: storeSettings({ loading: false, loaded: true }),
  LOAD_FAIL: storeError({ loading: false }), // settings that this game has loaded stay usable
  CREATE: { creating: true, error: undefined },
  CREATE_SUCCESS: storeSettings({ creating: false }),
  CREATE_FAIL: storeError({ creating: false }),
  UPDATE: { updating: true, error: undefined },
  UPDATE_SUCCESS: storeSettings({ updating: false }),
  UPDATE_FAIL: storeError({ updating: false }),
  // The form is filled from `data`, which is the single bout until settings have loaded.
  SET_FORM_DATA: (s) => set(s, fillForm(s.data)),
  CLEAR: initial,
});

export { gameSettings as gameSettingsSlice };
export const clearGameSettings = () => gameSettings.CLEAR();
/** Fills the form with this game's settings, as far as they are loaded. */
export const setGameSettingsFormData = (gameId: number) => gameSettings.SET_FORM_DATA({ subject: gameId });

/** Of this game, or of the current event. */
export const fetchGameSettings = (gameId?: number): Thunk =>
  read(gameSettings, { begin: 'LOAD', ...eventRequest('/gameSettings', gameId) });
export const fetchGameSettingsByGameId = (gameId: number) => fetchGameSettings(gameId);

/** Whether the server may drop the game's bouts with their points, because they no longer fit. */
export const mayResetBouts = ({ matchups }: Partial<ScoreRecord>, saved: GameSettings, next: GameSettings) =>
  (next.competition === 'individual' && saved.competition !== 'individual') ||
  (matchups?.length ?? 0) > regularBoutCount(next);

const save = (gameId: number, begin: 'CREATE' | 'UPDATE'): WriteThunk<GameSettings> =>
  write(gameSettings, {
    subject: () => gameId,
    // The form is the input, although `send` may replace it by `singleBout`.
    input: (s) => [s.gameSettings.formData],
    failureText: 'notSaved.gameSettings',
    changes: 'score', // whose bouts may have been reset
    begin,
    need: currentTeamId,
    ...editRecord({
      record: () => `${eventRecord(gameId)}/gameSettings`,
      form: 'gameSettings.formData',
      // What this reads reaches `send` as `stored`, so the check there compares with the server's
      // settings and not with those on the phone.
      load: (s, readReply) => readReply<GameSettings>(get(eventPath(s, '/gameSettings', gameId))),
      async send(s, { stored: saved, readReply }) {
        const { formData } = s.gameSettings;
        // Somebody else may have changed what only a team match has.
        const next = formData.competition === 'individual' ? singleBout : formData;
        // The score is read again at this point because the one in the state may lack bouts that
        // others have added.
        const score = await readStoredScore(s, readReply, gameId);
        // If no score is loaded, the list is empty and each stored bout counts as new. With bouts
        // 1 and 2 known and 1, 2 and 3 stored, bout 3 is new.
        const known = s.score.data?.matchups ?? [];
        const hasNewBouts = score.matchups?.some(({ id }) => !known.some((bout) => bout.id === id));
        // Both conditions are needed: known bouts may be reset, and new ones don't matter while
        // they still fit. The throw comes before the request, so the settings stay as stored.
        if (hasNewBouts && mayResetBouts(score, saved, next))
          throw { code: 409, message: t('notSaved.newBouts') } satisfies ApiError;
        return (begin === 'CREATE' ? post : put)(eventPath(s, '/gameSettings', gameId), next);
      },
    }),
    then: (_, actions) => actions.showSavedScore(gameId),
  });
export const createGameSettings = (gameId: number) => save(gameId, 'CREATE');
export const updateGameSettings = (gameId: number) => save(gameId, 'UPDATE');
