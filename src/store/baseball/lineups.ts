import type { BaseballLineup, ChangedBaseballLineup } from '@/api/records';
import { t } from '@/i18n/t';
import { PITCHER } from '@/sports/baseball';
import { tellUser } from '../kit/failures';
import type { LoadState } from '../kit/loads';
import { isSame } from '../kit/merge';
import { withdrawFailed } from '../kit/otherWrites';
import { read } from '../kit/read';
import type { WriteIdentity } from '../kit/requestContext';
import { set, slice, storeError } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { eventRequest } from '../shared/paths';
import { eventRecord } from '../shared/recordNames';
import { isInLineup, type LineupRow, toLineupRow, toLineupRows } from './lineupRows';
import { isEnteredTwice, isSameLineup, type LineupVersions, mergeLineup } from './mergeLineup';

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
  /** By their games' ids, the lineups that were edited and not saved. */
  edited: Record<number, EditedRows | undefined>;
  /** The rows of each save without a reply since the last one that worked. The server may have any of them. */
  unconfirmed: LineupRow[][];
  /** The last two lineups that the user has sent. The newer one may still be on its way. */
  sent: LineupRow[][];
}
const initial = (): Lineup => ({
  loaded: false,
  data: [],
  backupData: [],
  replaceable: [],
  substitution: [],
  edited: {},
  unconfirmed: [],
  sent: [],
});

type EditedRows = Pick<Lineup, 'data' | 'backupData'>;
/** Whether the lineup was edited and not saved since. */
export const hasUnsavedRows = ({ data, backupData }: EditedRows) => data !== backupData && !isSame(data, backupData);

/** Another game's lineup may take the place of this one before it is saved. */
function withRows(s: Lineup, rows: EditedRows): Lineup {
  const edited = { ...s.edited, [s.subject ?? 0]: hasUnsavedRows(rows) ? rows : undefined };
  return set(s, { ...rows, edited });
}

/**
 * The lineup that the user has changed. They may have gone on from a save whose reply was lost. `withOthers` adds to that
 * what it has undone, if that is back in `stored`.
 */
export const findOriginal = (
  { unconfirmed, backupData }: Lineup,
  stored: LineupRow[],
  original = backupData,
  withOthers = (rows: LineupRow[]) => rows,
) => unconfirmed.findLast((rows) => isSameLineup(rows, stored) || isSameLineup(withOthers(rows), stored)) ?? original;

const busy = { loading: true, error: undefined };
interface Reply {
  data: BaseballLineup[];
  /** The rows that were sent. What the user has edited since then stays. */
  sent?: LineupRow[];
}
function receive(s: Lineup, { data: entries, sent }: Reply): Lineup {
  const { backupData, data } = s;
  const stored = toLineupRows(entries);
  const news = isSame(stored, backupData) ? backupData : stored; // what is on the screen needn't render again
  const rows = data === sent ? news : mergeLineup({ stored: news, original: findOriginal(s, news), edited: data });
  const received = set(s, { loading: false, loaded: true, updatedAt: Date.now() });
  return withRows(received, { data: rows, backupData: news });
}
/** Who joins the lineup of a game under way is in it at once, or on its bench. A load of these lists can fail. */
function withJoined(s: Lineup, { data }: Reply): Lineup {
  const { backupData, replaceable, substitution } = s;
  const known = [...backupData, ...replaceable, ...substitution];
  const joined = data.filter(({ id }) => !known.some((row) => row.id === id)).map(toLineupRow);
  if (!replaceable.length || !joined.length) return s;
  return set(s, {
    replaceable: [...replaceable, ...joined.filter(({ battingOrder }) => battingOrder)],
    substitution: [...substitution, ...joined.filter(({ battingOrder }) => !battingOrder)],
  });
}
const lineupSlice = (name: string) =>
  slice(name, initial, {
    LOAD: (s, { subject }: { subject?: number }) =>
      set(s, {
        ...busy,
        ...(subject !== s.subject && { data: s.backupData, ...s.edited[subject ?? 0] }),
      }),
    LOAD_SUCCESS: receive,
    LOAD_FAIL: storeError<Lineup>({ loading: false, loaded: false }),
    LOAD_SUCCESS_REPLACEABLE: (s, { data }: Reply) => set(s, { replaceable: data.map(toLineupRow) }),
    LOAD_SUCCESS_SUBSTITUTION: (s, { data }: Reply) => set(s, { substitution: data.map(toLineupRow) }),
    LOAD_SUBSTITUTES_FAIL: storeError<Lineup>({}),
    SET_ROWS: (s, { rows }: { rows: LineupRow[] }) => withRows(s, { data: rows, backupData: s.backupData }),
    DROP_EDITS: (s, { gameId }: { gameId: number }) =>
      s.subject === gameId
        ? withRows(set(s, { unconfirmed: [] }), { data: s.backupData, backupData: s.backupData })
        : set(s, { edited: { ...s.edited, [gameId]: undefined } }),
    UPDATE: (s, { edited }: { edited?: LineupRow[] }) =>
      set(s, { ...busy, ...(edited && { sent: [...s.sent, edited].slice(-2) }) }),
    UPDATE_SUCCESS: (s, reply: Reply) => set(receive(withJoined(s, reply), reply), { unconfirmed: [] }),
    /** The edited rows stay, so that they can be sent again. */
    UPDATE_FAIL: (s, { error, sent, mayBeStored }: { error: unknown; sent?: LineupRow[]; mayBeStored?: boolean }) => {
      const isLeft = s.data === s.backupData; // the form has closed, and this was its "Retry"
      const unconfirmed = sent && mayBeStored && !isLeft ? [...s.unconfirmed, sent] : s.unconfirmed;
      return set(s, { loading: false, error, unconfirmed });
    },
    CLEAR: initial,
    RENAME: (s, { data: { id, playerName, number } }: { data: ChangedBaseballLineup }) => {
      const rename = (rows: LineupRow[]) => rows.map((row) => (row.id === id ? { ...row, playerName, number } : row));
      const { data, backupData, replaceable, substitution } = s;
      return set(s, {
        loading: false,
        data: rename(data),
        backupData: rename(backupData),
        replaceable: rename(replaceable),
        substitution: rename(substitution),
      });
    },
  });
export const lineupSlices = { us: lineupSlice('baseballLineups'), opponent: lineupSlice('baseballOpponentLineups') };

export const baseballLineupsSlice = lineupSlices.us;
export const baseballOpponentLineupsSlice = lineupSlices.opponent;

export const lineupKeys = { us: 'baseballLineups', opponent: 'baseballOpponentLineups' } as const;
export const selectLineup = (s: RootState, side: LineupSide) => s[lineupKeys[side]];

/**
 * What is left of older unsaved lineups once those of these `sides` were `sent`; `unedited` where that is nothing. Nor is
 * there anything left if the newer form had `begun` with the older rows: its user has kept or undone them there.
 */
export const restOfLineups =
  (sides: readonly LineupSide[]) =>
  (older: RootState, sent: RootState, unedited = older, begun?: RootState) => {
    const restOf = (side: LineupSide) => {
      const [first, now] = [selectLineup(older, side), selectLineup(sent, side)];
      if (first.subject !== now.subject) return first;
      const merge = (stored: LineupRow[], { backupData: original, data: edited }: EditedRows) =>
        mergeLineup({ stored, original, edited, isStoredOwn: true });
      const toEntries = (rows: LineupRow[]) => rows.map(({ key: _, ...entry }) => entry); // a guest who is entered again has another
      const areSame = (a: LineupRow[], b: LineupRow[]) => isSame(toEntries(a), toEntries(b));
      const start = begun && selectLineup(begun, side);
      const wasSeen = start && start.subject === first.subject && areSame(merge(start.data, first), start.data);
      const data = merge(merge(now.data, first), now);
      return wasSeen || areSame(data, now.data)
        ? selectLineup(unedited, side)
        : set(first, { data, backupData: now.data });
    };
    return { ...older, ...Object.fromEntries(sides.map((side) => [lineupKeys[side], restOf(side)])) };
  };

/** By id, who loses what once `rows` take the place of a `saved` lineup: a place in the lineup, or stats of one kind. */
export function findLostPlaces(side: LineupSide, saved: readonly LineupRow[], rows: readonly LineupRow[]) {
  const losing = (hasPlace: (player: LineupRow) => boolean) =>
    saved.filter((player) => {
      const row = rows.find(({ key }) => key === player.key);
      return !row || (hasPlace(player) && !hasPlace(row));
    });
  const idsOf = (players: LineupRow[]) => players.map(({ id }) => id);
  const left = losing(() => false);
  return {
    entries: idsOf(left),
    members: side === 'us' ? left.map(({ playerId }) => playerId).filter(Boolean) : [],
    batting: idsOf(losing(({ battingOrder }) => battingOrder > 0)),
    pitching: idsOf(losing(({ position }) => position === PITCHER)),
    fielding: idsOf(losing(({ position }) => position > 0)),
  };
}

export const lineupRecord = (side: LineupSide, gameId = 0) => `${eventRecord(gameId)}/${lineupKeys[side]}`;

/** A late "Retry" of a failed restore would replace what has been edited since. */
const closeFailedRestore =
  (side: LineupSide, gameId?: number): Thunk<void> =>
  (_dispatch, _getState, _actions, context) =>
    withdrawFailed(context, [`${lineupRecord(side, gameId)}/restored`]);
export const isLineupSave = ({ targets }: WriteIdentity, side: LineupSide, gameId: number) =>
  targets.some((it) => it.startsWith(`${lineupRecord(side, gameId)}/players/`));

/** Replaces the rows with edited ones. Nothing is sent before `updateBaseballLineups`. */
export const setBaseballLineups =
  (side: LineupSide, rows: LineupRow[]): Thunk<void> =>
  (dispatch, getState) => {
    dispatch(closeFailedRestore(side, selectLineup(getState(), side).subject));
    dispatch(lineupSlices[side].SET_ROWS({ rows }));
  };
/** Drops what was edited of this game's lineup and not saved. */
export const dropBaseballLineupEdits =
  (side: LineupSide, gameId: number): Thunk<void> =>
  (dispatch) => {
    dispatch(closeFailedRestore(side, gameId));
    dispatch(lineupSlices[side].DROP_EDITS({ gameId }));
  };

/** Says that somebody else's lineup has taken the place of the one that the user has entered from nothing. */
export const tellOthersStays = () => tellUser(t('notSaved.lineups'), t('notSaved.othersLineup'));
/** The same if that has happened while the user was entering it. */
export const tellOthersLineup =
  (versions: LineupVersions): Thunk<void> =>
  (dispatch) => {
    const playersOf = (rows: LineupRow[]) => rows.filter(isInLineup);
    if (isEnteredTwice(versions) && !isSameLineup(playersOf(mergeLineup(versions)), playersOf(versions.edited)))
      dispatch(tellOthersStays());
  };

export const fetchBaseballLineups =
  (side: LineupSide, gameId: number): Thunk =>
  (dispatch, getState) => {
    const { send, ...request } = eventRequest(`/${lineupKeys[side]}`, gameId);
    let lineup: Lineup;
    return dispatch(
      read(lineupSlices[side], {
        begin: 'LOAD',
        ...request,
        async send(s, readReply) {
          const entries = await readReply<BaseballLineup[]>(send(s));
          lineup = selectLineup(getState(), side); // the user may have edited it meanwhile
          return entries;
        },
        then(entries, _actions, scoped) {
          const stored = toLineupRows(entries);
          scoped(tellOthersLineup({ stored, original: findOriginal(lineup, stored), edited: lineup.data }));
        },
      }),
    );
  };

const substitutesRequest = (side: LineupSide, gameId: number, list: string, playId = 0) => {
  const play = playId > 0 ? `/plays/${playId}` : '';
  return {
    ...eventRequest(`${play}/${side === 'us' ? 'baseball' : 'baseballOpponent'}${list}`, gameId),
    fail: 'LOAD_SUBSTITUTES_FAIL',
  } as const;
};
/** Loads who is in the game, now or after a play. */
export const fetchBaseballReplaceablePlayers = (side: LineupSide, gameId: number, playId?: number): Thunk =>
  read(lineupSlices[side], {
    ...substitutesRequest(side, gameId, 'ReplaceablePlayers', playId),
    ok: 'LOAD_SUCCESS_REPLACEABLE',
  });
/** Loads who can still come in, now or after a play. */
export const fetchBaseballSubstitutionMembers = (side: LineupSide, gameId: number, playId?: number): Thunk =>
  read(lineupSlices[side], {
    ...substitutesRequest(side, gameId, 'Substitutes', playId),
    ok: 'LOAD_SUCCESS_SUBSTITUTION',
  });
