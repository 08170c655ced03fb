// The lineups of both teams in the baseball or softball game that was opened last, in a slice for each team.
import type { BaseballLineup, BaseballLineupEntry, ChangedBaseballLineup } from '@/api/records';
import { get, put } from '@/api/rest';
import { type LoadState, loadReducers } from '../kit/loads';
import { read } from '../kit/read';
import type { ReadReply } from '../kit/request';
import { set, slice, storeError } from '../kit/slice';
import type { Actions, RootState, Thunk } from '../kit/types';
import { type Outcome, type WriteThunk, write } from '../kit/write';
import { currentTeamId, eventPath, eventRequest } from '../shared/paths';
import {
  type LineupRow,
  type NameAndNumber,
  toLineupRow,
  toLineupRows,
  withDistinctNames,
  withoutDesignatedHitter,
} from './lineupRows';

export type LineupSide = 'us' | 'opponent';

interface Lineup extends LoadState<LineupRow[]> {
  /** The game's event. */
  subject?: number;
  /** `data` as the server has it. */
  backupData: LineupRow[];
  /** Those in the game after a play, who can be replaced or change their position. */
  replaceable: LineupRow[];
  /** Those who can still come in after that play. */
  substitution: LineupRow[];
}
const initial = (): Lineup => ({ loaded: false, data: [], backupData: [], replaceable: [], substitution: [] });

/** Whether the lineup was edited and not saved since. */
export const hasUnsavedRows = ({ data, backupData }: Lineup) =>
  data !== backupData && data.length + backupData.length > 0;

const busy = { loading: true, error: undefined };
type Reply = { data: BaseballLineup[] };
const lineupSlice = (name: string) =>
  slice(name, initial, {
    ...loadReducers<Lineup>(),
    LOAD: (s, { subject }: { subject?: number }) =>
      set(s, { ...busy, ...(subject !== s.subject && { backupData: [], replaceable: [], substitution: [] }) }),
    LOAD_SUCCESS: (s, { data }: Reply) => {
      const rows = toLineupRows(data);
      return set(s, { loading: false, loaded: true, updatedAt: Date.now(), data: rows, backupData: rows });
    },
    LOAD_SUCCESS_REPLACEABLE: (s, { data }: Reply) => set(s, { replaceable: data.map(toLineupRow) }),
    LOAD_SUCCESS_SUBSTITUTION: (s, { data }: Reply) => set(s, { substitution: data.map(toLineupRow) }),
    LOAD_SUBSTITUTES_FAIL: storeError<Lineup>({}),
    SET_ROWS: (s, { rows }: { rows: LineupRow[] }) => set(s, { data: rows }),
    UPDATE: busy,
    UPDATE_SUCCESS: (s, { data }: Reply) => {
      const rows = toLineupRows(data);
      return set(s, { loading: false, data: hasUnsavedRows(s) ? s.data : rows, backupData: rows });
    },
    /** The edited rows stay, so that they can be sent again. */
    UPDATE_FAIL: storeError<Lineup>({ loading: false }),
    CLEAR: initial,
    RENAME: (s, { data: { id, playerName, number } }: { data: ChangedBaseballLineup }) => {
      const rename = (rows: LineupRow[]) => rows.map((row) => (row.id === id ? { ...row, playerName, number } : row));
      const { data, backupData, replaceable, substitution } = s;
      const saved = rename(backupData);
      return set(s, {
        loading: false,
        data: hasUnsavedRows(s) ? rename(data) : saved,
        backupData: saved,
        replaceable: rename(replaceable),
        substitution: rename(substitution),
      });
    },
  });
const slices = { us: lineupSlice('baseballLineups'), opponent: lineupSlice('baseballOpponentLineups') };

export const baseballLineupsSlice = slices.us;
export const baseballOpponentLineupsSlice = slices.opponent;

export const lineupKeys = { us: 'baseballLineups', opponent: 'baseballOpponentLineups' } as const;
export const selectLineup = (s: RootState, side: LineupSide) => s[lineupKeys[side]];

/** Replaces the rows with edited ones. Nothing is sent before `updateBaseballLineups`. */
export const setBaseballLineups = (side: LineupSide, rows: LineupRow[]) => slices[side].SET_ROWS({ rows });

/** Makes the set-up load the lineups as others may have saved them by now. What was edited here stays. */
export const clearSavedBaseballLineups = (): Thunk<void> => (dispatch, getState) => {
  for (const side of ['us', 'opponent'] as const)
    if (!hasUnsavedRows(selectLineup(getState(), side))) dispatch(slices[side].CLEAR());
};

export const fetchBaseballLineups = (side: LineupSide, gameId: number): Thunk =>
  read(slices[side], { begin: 'LOAD', ...eventRequest(`/${lineupKeys[side]}`, gameId) });

const reloadPlays = (actions: Actions, gameId: number) =>
  Promise.all([actions.fetchBaseballPlaysByGameId(gameId), actions.fetchScoreWithEvents(gameId)]);

/** The options of a write that replaces the whole lineup. */
const lineupRecord = (side: LineupSide, gameId: number) => {
  const name = () => `events/${gameId}/${lineupKeys[side]}`;
  return { subject: () => gameId, record: name, overwrites: name };
};

/** Makes the lineup of the team's previous game this game's. The server drops the plays that were recorded. */
export const restoreBaseballLineups = (side: LineupSide, gameId: number): WriteThunk<BaseballLineup[]> =>
  write(slices[side], {
    ...lineupRecord(side, gameId),
    input: () => [],
    failureText: 'notSaved.restoredLineup',
    begin: 'UPDATE',
    need: currentTeamId,
    send: (s) =>
      get(eventPath(s, side === 'us' ? '/restoreBaseballLineups' : '/restoreBaseballOpponentLineups', gameId)),
    ok: 'LOAD_SUCCESS',
    then: (_, actions) => void reloadPlays(actions, gameId),
  });

function toEntry(row: LineupRow, side: LineupSide, gameId: number) {
  const { playerId, playerName, number, battingOrder, position } = row;
  const player = { Int64: playerId, Valid: playerId > 0 };
  const entry: Omit<BaseballLineupEntry, 'player'> = { gameId, playerName, number, battingOrder, position };
  return side === 'us' ? { player, ...entry } : { opponentPlayer: player, ...entry };
}

const putName = (s: RootState, gameId: number, entryId: number, { name, number }: NameAndNumber) =>
  put(eventPath(s, `/baseballLineups/${entryId}`, gameId), { playerName: name, number });

const loadLineup = (s: RootState, readReply: ReadReply, side: LineupSide, gameId: number) =>
  readReply<BaseballLineup[]>(get(eventPath(s, `/${lineupKeys[side]}`, gameId)));

/**
 * Replaces the whole lineup. The server knows members by their id, but guests and placeholders only by name and number.
 * So those with another name than in `saved` are renamed there first: else the stats of one could end up with another.
 */
async function putLineup(
  s: RootState,
  readReply: ReadReply,
  side: LineupSide,
  gameId: number,
  { rows, saved, resetPlays = false }: { rows: LineupRow[]; saved: BaseballLineup[]; resetPlays?: boolean },
) {
  const sent = withDistinctNames(rows, saved);
  const isRenamed = ({ id, playerId, playerName, number }: LineupRow) => {
    const old = !playerId && saved.find((entry) => entry.id === id);
    return old && (old.playerName !== playerName || old.number !== number);
  };
  const renames = await Promise.allSettled(
    sent
      .filter(isRenamed)
      .map(({ id, playerName, number }) => readReply(putName(s, gameId, id, { name: playerName, number }))),
  );
  // Only once all have ended: a late one could undo a later save.
  for (const rename of renames) if (rename.status === 'rejected') throw rename.reason;
  return put(
    eventPath(s, `/${lineupKeys[side]}?resetPlays=${resetPlays}`, gameId),
    sent.map((row) => toEntry(row, side, gameId)),
  );
}

/** Sends the edited lineup whole. `resetPlays`: the recorded plays don't fit it any more, and go. */
export const updateBaseballLineups =
  (side: LineupSide, gameId: number, resetPlays = false): WriteThunk<BaseballLineup[]> =>
  (dispatch, getState) =>
    dispatch(
      write(slices[side], {
        ...lineupRecord(side, gameId),
        input: (s) => [selectLineup(s, side).data, resetPlays],
        failureText: 'notSaved.lineups',
        begin: 'UPDATE',
        need: (s) => currentTeamId(s) && selectLineup(s, side).loaded && selectLineup(s, side).subject === gameId,
        async send(s, readReply) {
          const { data: rows, backupData } = selectLineup(s, side);
          const hasSavedGuests = backupData.some(({ playerId }) => !playerId);
          const stored = hasSavedGuests ? await loadLineup(s, readReply, side, gameId) : [];
          // Not those that a first attempt, whose reply was lost, has added: these are in `rows` without their ids.
          const saved = stored.filter(({ id }) => backupData.some((row) => row.id === id));
          return putLineup(s, readReply, side, gameId, { rows, saved, resetPlays });
        },
        then(_, actions, scoped, before) {
          const { data, backupData, subject } = selectLineup(getState(), side);
          // The saved rows have their ids. What was edited meanwhile stays.
          if (subject === gameId && data === selectLineup(before, side).data)
            scoped(slices[side].SET_ROWS({ rows: backupData }));
          if (resetPlays) void reloadPlays(actions, gameId);
          else void actions.reloadScore(gameId); // its stat rows are those of the lineup
          void actions.fetchBaseballSubstitutionMembers(side, gameId);
        },
      }),
    );

/** Saves changed rows at once. After a failure the rows are as before, until "Retry" succeeds. */
export const saveBaseballLineup =
  (side: LineupSide, gameId: number, rows: LineupRow[]): Thunk<Promise<Outcome<BaseballLineup[]>>> =>
  async (_, getState, actions) => {
    const before = selectLineup(getState(), side).data;
    actions.setBaseballLineups(side, rows);
    const outcome = await actions.updateBaseballLineups(side, gameId);
    if (!outcome.ok && selectLineup(getState(), side).data === rows) actions.setBaseballLineups(side, before);
    return outcome;
  };

/** Takes the designated hitter out of the saved lineup. It is read first, because others may have changed it. */
const dropSavedDesignatedHitter = (side: LineupSide, gameId: number): WriteThunk<BaseballLineup[]> =>
  write(slices[side], {
    ...lineupRecord(side, gameId),
    input: () => [],
    failureText: 'notSaved.lineups',
    begin: 'UPDATE',
    need: currentTeamId,
    async send(s, readReply) {
      const saved = await loadLineup(s, readReply, side, gameId);
      const savedRows = toLineupRows(saved);
      const rows = withoutDesignatedHitter(savedRows);
      return rows === savedRows ? saved : putLineup(s, readReply, side, gameId, { rows, saved });
    },
    then: (_, actions) => void actions.reloadScore(gameId),
  });

/** After the game's settings have given up the designated hitter. A lineup that is still being set up is saved later. */
export const dropDesignatedHitters =
  (gameId: number): Thunk =>
  async (dispatch, getState, actions) => {
    await Promise.all(
      (['us', 'opponent'] as const).map((side) => {
        const lineup = selectLineup(getState(), side);
        if (lineup.subject !== gameId || !hasUnsavedRows(lineup))
          return dispatch(dropSavedDesignatedHitter(side, gameId));
        return actions.setBaseballLineups(side, withoutDesignatedHitter(lineup.data));
      }),
    );
  };

/** Renames one player of either team in a game that is being recorded. */
export const updateBaseballSingleLineup = (
  gameId: number,
  entryId: number,
  { name, number }: NameAndNumber,
): WriteThunk<ChangedBaseballLineup> =>
  write(slices.us, {
    subject: () => gameId,
    input: () => [entryId, name, number],
    failureText: 'notSaved.lineups',
    overwrites: () => `events/${gameId}/baseballLineup/${entryId}`,
    begin: 'UPDATE',
    need: (s) => currentTeamId(s) && entryId,
    send: (s) => putName(s, gameId, entryId, { name, number }),
    ok: 'RENAME',
    then(data, actions, dispatch) {
      if (data.opponentPlayer.Valid) dispatch(slices.opponent.RENAME({ data, forSubject: gameId }));
      void actions.reloadLastPlay(); // the field shows the name too
      void actions.reloadScore(gameId);
    },
  });

const substitutesRequest = (side: LineupSide, gameId: number, list: string, playId = 0) => {
  const play = playId > 0 ? `/plays/${playId}` : '';
  return {
    ...eventRequest(`${play}/${side === 'us' ? 'baseball' : 'baseballOpponent'}${list}`, gameId),
    fail: 'LOAD_SUBSTITUTES_FAIL',
  } as const;
};
/** Loads who is in the game, now or after a play. */
export const fetchBaseballReplaceablePlayers = (side: LineupSide, gameId: number, playId?: number): Thunk =>
  read(slices[side], {
    ...substitutesRequest(side, gameId, 'ReplaceablePlayers', playId),
    ok: 'LOAD_SUCCESS_REPLACEABLE',
  });
/** Loads who can still come in, now or after a play. */
export const fetchBaseballSubstitutionMembers = (side: LineupSide, gameId: number, playId?: number): Thunk =>
  read(slices[side], { ...substitutesRequest(side, gameId, 'Substitutes', playId), ok: 'LOAD_SUCCESS_SUBSTITUTION' });
