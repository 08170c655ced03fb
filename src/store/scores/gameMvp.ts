import {
  CreateGameMostValuablePlayersDocument,
  DeleteGameMostValuablePlayerDocument,
  GetGameMostValuablePlayersDocument,
  type GetGameMostValuablePlayersQuery,
  UpdateGameMostValuablePlayerDocument,
  UpdateGameMostValuablePlayersDocument,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { t } from '@/i18n/t';
import type { LoadState } from '../kit/loads';
import { appendRows } from '../kit/pagedList';
import { read } from '../kit/read';
import { set, slice, storeData, storeError } from '../kit/slice';
import type { Actions, Dispatch, RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { currentEventId, currentTeamId } from '../shared/paths';

export type GameMostValuablePlayer = GetGameMostValuablePlayersQuery['getGameMostValuablePlayers'][number];
/** Its `id` is that of the member's lineup entry; 0 while nobody is chosen. */
type MvpPlayer = Omit<GameMostValuablePlayer['player'], '__typename'>;
/** Only a row that edits a saved MVP has an `id`. */
export interface MvpFormRow {
  id?: number;
  player: MvpPlayer;
  note?: string;
}

export interface GameMvpState extends LoadState<GameMostValuablePlayer[]> {
  subject?: number;
  /** The chosen players, and always an empty row after them. */
  formData: MvpFormRow[];
  /** The form as it was filled or last saved. */
  original: readonly MvpFormRow[];
  /** The row that the form and its picker edit. */
  selectedFormDataIndex?: number;
}
const emptyRow: MvpFormRow = { player: { id: 0, teamMemberId: 0, name: '', profileImage: '' } };
const isFilled = ({ player }: MvpFormRow) => player.id !== 0;
const emptyForm = { formData: [emptyRow], original: [] };
const initial = (): GameMvpState => ({ loaded: false, loading: false, data: [], ...emptyForm });

const begin = { loading: true, error: undefined };
const done = { loading: false, loaded: true };
const failed = storeError<GameMvpState>({ loading: false });

const gameMvp = slice('gameMvp', initial, {
  /** A reload of the same game leaves the form alone, because it may be open. */
  LOAD: (s, { subject }: { subject?: number }) => set(s, { ...begin, ...(subject !== s.subject && emptyForm) }),
  LOAD_SUCCESS: storeData(done),
  LOAD_FAIL: storeError({ loading: false, loaded: false }),
  CREATE: begin,
  /** The reply may hold only the new ones. */
  CREATE_SUCCESS: (s, { data }: { data: GameMostValuablePlayer[] }) =>
    set(s, { loading: false, data: appendRows(s.data, data) }),
  CREATE_FAIL: failed,
  UPDATE: begin,
  UPDATE_SUCCESS: (s, { data }: { data: GameMostValuablePlayer }) =>
    set(s, { loading: false, data: s.data.map((mvp) => (mvp.id === data.id ? data : mvp)) }),
  UPDATE_FAIL: failed,
  UPDATE_ALL: begin,
  UPDATE_ALL_SUCCESS: (s, { data }: { data: GameMostValuablePlayer[] }) =>
    set(s, { ...done, data, original: s.formData }),
  UPDATE_ALL_FAIL: failed,
  DELETE: begin,
  DELETE_SUCCESS: (s, { data }: { data: { id: number } }) =>
    set(s, { loading: false, data: s.data.filter(({ id }) => id !== data.id) }),
  DELETE_FAIL: failed,
  SET_MVP_PLAYER: (s, { player }: { player: MvpPlayer }) => {
    const rows = s.formData.map((row, i) => (i === s.selectedFormDataIndex ? { ...row, player } : row));
    return set(s, { formData: rows.every(isFilled) ? [...rows, emptyRow] : rows });
  },
  /** The row that is edited goes to the end, where there is always an empty one. */
  CLEAR_MVP_PLAYER: (s) => {
    const others = s.formData.filter((row, i) => i !== s.selectedFormDataIndex && isFilled(row));
    return set(s, { formData: [...others, emptyRow], selectedFormDataIndex: others.length });
  },
  SET_FORM_DATA: (s, { mvps, original }: { mvps: readonly MvpFormRow[]; original: readonly MvpFormRow[] }) =>
    set(s, { formData: [...mvps.filter(isFilled).map(({ player, note }) => ({ player, note })), emptyRow], original }),
  RESET_FORM_DATA: emptyForm,
});

export { gameMvp as gameMvpSlice };
export const selectMvpPlayer = (player: MvpPlayer) => gameMvp.SET_MVP_PLAYER({ player });
export const clearMvpPlayer = () => gameMvp.CLEAR_MVP_PLAYER();
/** With `original`, rows that differ from it count as edited. */
export const setMvpFormData = (mvps: readonly MvpFormRow[], original = mvps) =>
  gameMvp.SET_FORM_DATA({ mvps, original });
export const resetMvpFormData = () => gameMvp.RESET_FORM_DATA();
/** Drops what has been chosen for this game. */
export const discardMvpForm =
  (gameId: number): Thunk<void> =>
  (dispatch, getState, actions) => {
    actions.change(`unsavedScoreBoards.${gameId}.gameMvp`, undefined);
    if (getState().gameMvp.subject === gameId) dispatch(gameMvp.RESET_FORM_DATA());
  };

const readMvps = async (s: RootState, gameId: number) =>
  (await request(GetGameMostValuablePlayersDocument, { gameId }, currentTeamId(s))).getGameMostValuablePlayers;

/** Of this game, or of the current event. */
export const fetchGameMvps = (gameId?: number): Thunk =>
  read(gameMvp, {
    subject: (s) => gameId || currentEventId(s),
    begin: 'LOAD',
    need: currentTeamId,
    send: (s) => readMvps(s, gameId || currentEventId(s)),
  });

const toInput = (gameId: number, { player, note = '' }: MvpFormRow) => ({ gameId, playerId: player.id, note });
const filledRows = (s: RootState) => s.gameMvp.formData.filter(isFilled);
const editedRow = ({ gameMvp: { formData, selectedFormDataIndex = 0 } }: RootState) => formData[selectedFormDataIndex]!;

/** After a write: drops the reply of a load that began before it, which would bring back the old MVPs. */
const reloadMvps = (gameId: number): Thunk =>
  read(gameMvp, { subject: () => gameId, need: currentTeamId, send: (s) => readMvps(s, gameId), ok: 'LOAD_SUCCESS' });

const mvpWrite = (gameId: number) => ({
  subject: () => gameId,
  need: currentTeamId,
  then(_: unknown, actions: Actions, dispatch: Dispatch) {
    actions.change(`unsavedScoreBoards.${gameId}.gameMvp`, undefined);
    dispatch(reloadMvps(gameId));
    actions.setStatsOutdated();
  },
});
const formWrite = (gameId: number) => ({
  ...mvpWrite(gameId),
  input: (s: RootState) => [s.gameMvp.formData],
  failureText: 'notSaved.mvp' as const,
  record: () => `events/${gameId}/mvps`,
  clearForm: (actions: Actions) => actions.resetMvpFormData(),
});

async function create(s: RootState, gameId: number, rows: readonly MvpFormRow[]) {
  const input = rows.map((row) => toInput(gameId, row));
  return (await request(CreateGameMostValuablePlayersDocument, { input }, currentTeamId(s)))
    .createGameMostValuablePlayers;
}

/** Adds the form's players to the game's MVPs. */
export const createGameMvp = (gameId: number): WriteThunk =>
  write(gameMvp, {
    ...formWrite(gameId),
    when: (s) => filledRows(s).length,
    begin: 'CREATE',
    send: (s) => create(s, gameId, filledRows(s)),
    async resend(s) {
      const stored = await readMvps(s, gameId);
      const missing = filledRows(s).filter((row) => !stored.some(({ player }) => player.id === row.player.id));
      return missing.length ? create(s, gameId, missing) : stored;
    },
  });

/**
 * Makes the form's players the game's MVPs, in place of those that it was filled with. Others, whom somebody else has
 * added meanwhile, stay. The players stay in the form, which may be saved again.
 */
export const updateGameMvps = (gameId: number): WriteThunk =>
  write(gameMvp, {
    ...formWrite(gameId),
    clearForm: undefined,
    overwrites: () => `events/${gameId}/mvps`,
    begin: 'UPDATE_ALL',
    async send(s) {
      const known = [...filledRows(s), ...s.gameMvp.original].map(({ player }) => player.id);
      const added = (await readMvps(s, gameId)).filter(({ player }) => !known.includes(player.id));
      const input = [...filledRows(s), ...added].map((row) => toInput(gameId, row));
      const reply = await request(UpdateGameMostValuablePlayersDocument, { gameId, input }, currentTeamId(s));
      return reply.updateGameMostValuablePlayers;
    },
  });

/** Saves the edited row over the MVP that it was filled from. */
export const updateGameMvp = (gameId: number): WriteThunk =>
  write(gameMvp, {
    ...formWrite(gameId),
    overwrites: (s) => `events/${gameId}/mvps/${editedRow(s).id}`,
    begin: 'UPDATE',
    need: (s) => currentTeamId(s) && editedRow(s).id,
    async send(s) {
      const variables = { id: editedRow(s).id!, input: toInput(gameId, editedRow(s)) };
      const reply = await request(UpdateGameMostValuablePlayerDocument, variables, currentTeamId(s));
      return reply.updateGameMostValuablePlayer;
    },
  });

export function deleteGameMvp({ id, gameId, player }: GameMostValuablePlayer): WriteThunk {
  const send = async (s: RootState) =>
    (await request(DeleteGameMostValuablePlayerDocument, { id }, currentTeamId(s))).deleteGameMostValuablePlayer;
  return write(gameMvp, {
    ...mvpWrite(gameId),
    input: () => [id],
    failureText: () => t('notDeleted.named', { name: player.name }),
    overwrites: () => `events/${gameId}/mvps/${id}`,
    begin: 'DELETE',
    send,
    resend: async (s) => ((await readMvps(s, gameId)).some((mvp) => mvp.id === id) ? send(s) : { id }),
  });
}
