import type { ApiError } from '@/api/errors';
import type { BaseballGameSettings } from '@/api/records';
import { get, post, put } from '@/api/rest';
import type { LoadState } from '../kit/loads';
import { read } from '../kit/read';
import type { ReadReply } from '../kit/request';
import { set, slice, storeError } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { currentTeamId, eventPath } from '../shared/paths';

/** Who bats first in the game that was opened last, and whether it has a designated hitter. */
interface GameSettings extends LoadState<BaseballGameSettings> {
  /** The game's event. */
  subject?: number;
  formData: BaseballGameSettings;
  /** False for a game that has no settings yet: `data` holds the defaults. */
  isStored: boolean;
  creating?: boolean;
  updating?: boolean;
}
const defaults: BaseballGameSettings = { half: true, extraInnings: false, useDH: false };
const initial = (): GameSettings => ({ loaded: false, data: defaults, formData: defaults, isStored: false });

const stored = { creating: false, updating: false, loaded: true, isStored: true };
const settings = slice('baseballGameSettings', initial, {
  LOAD: { loading: true, error: undefined },
  LOAD_SUCCESS: (s, { data }: { data: BaseballGameSettings | null }) =>
    set(s, {
      loading: false,
      loaded: true,
      updatedAt: Date.now(),
      data: data ?? defaults,
      formData: data ?? defaults,
      isStored: !!data,
    }),
  LOAD_FAIL: storeError({ loading: false, loaded: false }),
  CREATE: { creating: true, error: undefined },
  CREATE_SUCCESS: (s, { data }: { data: BaseballGameSettings }) => set(s, { ...stored, data }),
  CREATE_FAIL: storeError({ creating: false }),
  UPDATE: { updating: true, error: undefined },
  UPDATE_SUCCESS: (s, { data }: { data: BaseballGameSettings }) => set(s, { ...stored, data }),
  UPDATE_FAIL: storeError({ updating: false }),
  CLEAR: initial,
});

export { settings as baseballGameSettingsSlice };
export const clearBaseballGameSettings = () => settings.CLEAR();

const path = (s: RootState, gameId: number) => eventPath(s, '/baseballGameSettings', gameId);

export const fetchBaseballGameSettings = (gameId: number): Thunk =>
  read(settings, {
    subject: () => gameId,
    begin: 'LOAD',
    need: currentTeamId,
    send: (s, readReply) =>
      readReply<BaseballGameSettings>(get(path(s, gameId))).catch((error: ApiError) => {
        if (error.code === 404) return null;
        throw error;
      }),
  });

export type RestoreRuns = (state: RootState, readReply: ReadReply) => Promise<Response>;

/** Sends the edited settings. The server drops the plays and runs that a change of them makes wrong. */
const save = (
  gameId: number,
  begin: 'CREATE' | 'UPDATE',
  restoreRuns?: RestoreRuns,
): WriteThunk<BaseballGameSettings> =>
  write(settings, {
    subject: () => gameId,
    input: (s) => [s.baseballGameSettings.formData],
    failureText: 'notSaved.gameSettings',
    record: () => `events/${gameId}/score`, // the server may reset it
    overwrites: () => `events/${gameId}/baseballGameSettings`,
    begin,
    need: currentTeamId,
    async send(s, readReply) {
      const request = (begin === 'CREATE' ? post : put)(path(s, gameId), s.baseballGameSettings.formData);
      const reply = await readReply<BaseballGameSettings>(request);
      if (restoreRuns) await readReply(restoreRuns(s, readReply));
      return reply;
    },
    then(_, actions, __, { baseballGameSettings: { data, formData } }) {
      if (begin === 'UPDATE' && !restoreRuns) actions.discardScoreForm(gameId); // its runs are those of the other half
      void actions.reloadScore(gameId);
      actions.fetchScores();
      if (begin === 'UPDATE') actions.fetchBaseballPlaysByGameId(gameId);
      return data.useDH && !formData.useDH && actions.dropDesignatedHitters(gameId);
    },
  });
export const createBaseballGameSettings = (gameId: number) => save(gameId, 'CREATE');
/** With `restoreRuns`, which sends the score's runs again, a reset doesn't lose them, nor does a retry. */
export const updateBaseballGameSettings = (gameId: number, restoreRuns?: RestoreRuns) =>
  save(gameId, 'UPDATE', restoreRuns);
