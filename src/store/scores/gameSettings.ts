import type { GameSettings } from '@/api/records';
import { post, put } from '@/api/rest';
import type { LoadState } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice, storeError } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { currentTeamId, eventPath, eventRequest } from '../shared/paths';

/** How one game of a combat sport is fought. */
interface GameSettingsState extends LoadState<GameSettings> {
  subject?: number;
  formData: GameSettings;
  creating?: boolean;
  updating?: boolean;
}
const defaults: GameSettings = {
  competition: 'individual',
  teamCompetition: 'matchup',
  playerNum: 1,
  extraPeriod: false,
};
const initial = (): GameSettingsState => ({ loaded: false, data: defaults, formData: defaults });

/** The form follows the record unless it has been edited: every reload of the score loads the settings too. */
const storeSettings =
  (flags: Partial<GameSettingsState>) =>
  (s: GameSettingsState, { data }: { data: GameSettings }) =>
    set(s, { ...flags, data, formData: s.formData === s.data ? data : s.formData });

const gameSettings = slice('gameSettings', initial, {
  LOAD: (s, { subject }: { subject?: number }) =>
    set(s, { loading: true, error: undefined, ...(subject !== s.subject && { formData: s.data }) }),
  LOAD_SUCCESS: storeSettings({ loading: false, loaded: true }),
  LOAD_FAIL: storeError({ loading: false }), // settings that this game has loaded stay usable
  CREATE: { creating: true, error: undefined },
  CREATE_SUCCESS: storeSettings({ creating: false }),
  CREATE_FAIL: storeError({ creating: false }),
  UPDATE: { updating: true, error: undefined },
  UPDATE_SUCCESS: storeSettings({ updating: false }),
  UPDATE_FAIL: storeError({ updating: false }),
  SET_FORM_DATA: (s, { formData }: { formData: GameSettings }) => set(s, { formData }),
  CLEAR: initial,
});

export { gameSettings as gameSettingsSlice };
export const clearGameSettings = () => gameSettings.CLEAR();
export const setGameSettingsFormData = (formData: GameSettings) => gameSettings.SET_FORM_DATA({ formData });

/** Of this game, or of the current event. */
export const fetchGameSettings = (gameId?: number): Thunk =>
  read(gameSettings, { begin: 'LOAD', ...eventRequest('/gameSettings', gameId) });
export const fetchGameSettingsByGameId = (gameId: number) => fetchGameSettings(gameId);

const save = (gameId: number, begin: 'CREATE' | 'UPDATE'): WriteThunk<GameSettings> =>
  write(gameSettings, {
    subject: () => gameId,
    input: (s) => [s.gameSettings.formData],
    failureText: 'notSaved.gameSettings',
    overwrites: () => `events/${gameId}/gameSettings`,
    begin,
    need: currentTeamId,
    send: (s) => (begin === 'CREATE' ? post : put)(eventPath(s, '/gameSettings', gameId), s.gameSettings.formData),
    then: (_, actions) => actions.fetchScoreWithEvents(gameId),
  });
export const createGameSettings = (gameId: number) => save(gameId, 'CREATE');
export const updateGameSettings = (gameId: number) => save(gameId, 'UPDATE');
