import { GetGameFinalScoreDocument } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { multipart } from '@/api/multipart';
import type { FinalScoreForm } from '@/api/records';
import { post, put } from '@/api/rest';
import { sportFamily } from '@/sports/families';
import { commonParseInt } from '@/utils/numbers';
import type { LoadState } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice, storeError } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { currentEventId, currentTeamId, eventPath } from '../shared/paths';

/** A game's result alone, without its periods and entries. */
interface GameFinalScoreState extends LoadState<FinalScoreForm | undefined> {
  subject?: number;
  /** What the final score sheet edits. It follows `data` until something is typed. */
  formData?: FinalScoreForm;
}
const initial = (): GameFinalScoreState => ({ loaded: false, loading: false, data: undefined });

const saving = { loading: true, error: undefined };
const gameFinalScore = slice('gameFinalScore', initial, {
  LOAD: (s) => set(s, { loading: true, error: undefined, formData: s.data && s.formData }),
  LOAD_SUCCESS: (s, { data }: { data: FinalScoreForm }) =>
    set(s, { loading: false, loaded: true, data, formData: s.formData === s.data ? data : s.formData }),
  LOAD_FAIL: storeError({ loading: false, loaded: false }),
  CREATE: saving,
  CREATE_SUCCESS: { loading: false },
  CREATE_FAIL: storeError({ loading: false }),
  UPDATE: saving,
  UPDATE_SUCCESS: { loading: false },
  UPDATE_FAIL: storeError({ loading: false }),
  CLEAR: initial,
});

export { gameFinalScore as gameFinalScoreSlice };
export const clearGameFinalScore = () => gameFinalScore.CLEAR();

function defaultFinalScore(team: { sportId?: number }): FinalScoreForm {
  const { totals, hasFinalShootout } = sportFamily(team);
  const shootout = { usPenaltyShootout: 0, opponentPenaltyShootout: 0, penaltyShootout: false };
  return { id: 0, [totals[0]]: 0, [totals[1]]: 0, ...(hasFinalShootout && shootout) };
}

const readFinalScore = async (s: RootState, gameId: number): Promise<FinalScoreForm> =>
  (await request(GetGameFinalScoreDocument, { gameId }, currentTeamId(s))).getGameFinalScore ??
  defaultFinalScore(s.currentTeam);

/** Of this game, or of the current event. */
export const fetchGameFinalScore = (gameId?: number): Thunk =>
  read(gameFinalScore, {
    subject: (s) => gameId || currentEventId(s),
    begin: 'LOAD',
    need: (s) => currentTeamId(s) && (gameId || currentEventId(s)),
    send: (s) => readFinalScore(s, gameId || currentEventId(s)),
  });

const isCount = (field: string) => /^(us|opponent)/.test(field);

/** Creates the final score if `id` is 0, else updates it. An empty count is sent as 0. */
function send(s: RootState, gameId: number, id: number) {
  const entries = Object.entries({ ...s.gameFinalScore.formData, id });
  const fields = Object.fromEntries(
    entries.map(([field, value]) => [field, isCount(field) ? (commonParseInt(value) ?? 0) : value]),
  );
  return id
    ? put(eventPath(s, `/scores/${id}`, gameId), multipart(fields))
    : post(eventPath(s, '/scores', gameId), multipart({ ...fields, withoutScoreCalculation: true }));
}

/** Sends the form's result, also if the server has dropped or created the score since the form was filled. */
export const sendFinalScore = async (s: RootState, gameId: number) =>
  send(s, gameId, (await readFinalScore(s, gameId)).id);

const save = (gameId: number, begin: 'CREATE' | 'UPDATE'): WriteThunk =>
  write(gameFinalScore, {
    subject: () => gameId,
    input: (s) => [s.gameFinalScore.formData],
    failureText: 'notSaved.score',
    record: () => `events/${gameId}/score`,
    overwrites: () => `events/${gameId}/score/final`,
    begin,
    need: (s) => currentTeamId(s) && s.gameFinalScore.subject === gameId && s.gameFinalScore.formData,
    send: (s) => send(s, gameId, s.gameFinalScore.formData!.id),
    resend: (s) => sendFinalScore(s, gameId),
    then: (_, actions) => void actions.fetchScoreWithEvents(gameId),
  });
export const createGameFinalScore = (gameId: number) => save(gameId, 'CREATE');
export const updateGameFinalScore = (gameId: number) => save(gameId, 'UPDATE');
