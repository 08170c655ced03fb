import type { OpponentMemberRecord } from '@/api/records';
import { get } from '@/api/rest';
import { type LoadState, loadReducers, unlessLoaded } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { loadedEvent, teamPath, teamRequest } from '../shared/paths';

export interface OpponentMemberRow extends OpponentMemberRecord {
  selected?: boolean;
  /** The place in the opponent's batting order. 0 is in the lineup without batting. */
  battingOrder?: number | null;
}
/** A picked player. Those loaded from the game have no opponent's name. */
export type OpponentPlayer = Pick<OpponentMemberRecord, 'id' | 'name'> & Partial<OpponentMemberRow>;

/** The opponents' players, and those picked in the open game form. */
export interface OpponentMembersState extends LoadState<OpponentMemberRow[]> {
  /** In the order in which they were picked. They stay while the list is searched. */
  players: OpponentPlayer[];
  query?: string;
  /** The lineup picker shows its hint to pick the pitcher too. */
  dhGuide: boolean;
  /** The lineup picker allows only one player. */
  singleSelectMode: boolean;
  /** A second player was tapped in that mode. */
  singleSelectGuide: boolean;
}
const initial = (): OpponentMembersState => ({
  loading: false,
  loaded: false,
  data: [],
  players: [],
  dhGuide: false,
  singleSelectMode: false,
  singleSelectGuide: false,
});

const has = (players: readonly { id: number }[], id: number) => players.some((player) => player.id === id);
const add = (players: OpponentPlayer[], player: OpponentPlayer) =>
  has(players, player.id) ? players : [...players, player];
const without = (players: OpponentPlayer[], id: number) => players.filter((player) => player.id !== id);

const withRow = <Row>(list: Row[], at: number, row: Row) => list.map((one, i) => (i === at ? row : one));

const reducers = loadReducers<OpponentMembersState>();
const members = slice('opponentMembers', initial, {
  ...reducers,
  LOAD_SUCCESS: (s, { data }: { data: OpponentMemberRecord[] }) =>
    reducers.LOAD_SUCCESS(s, { data: data.map((row) => ({ ...row, selected: has(s.players, row.id) })) }),
  /** Stores only those who aren't in the lineup yet. */
  BASEBALL_LOAD_SUCCESS: (s, a: { data: OpponentMemberRecord[]; lineups: { playerId: number }[] }) =>
    reducers.LOAD_SUCCESS(s, {
      data: a.data
        .filter(({ id }) => !a.lineups.some(({ playerId }) => playerId === id))
        .map((row) => ({ ...row, selected: false })),
    }),
  SET_PLAYERS: (s, { players }: { players: OpponentPlayer[] }) => set(s, { players }),
  SELECT: (s, { rowIndex }: { rowIndex: number }) => {
    const row = s.data[rowIndex];
    if (!row) return s;
    const picked = { ...row, selected: !row.selected };
    return set(s, {
      data: withRow(s.data, rowIndex, picked),
      players: picked.selected ? add(s.players, picked) : without(s.players, row.id),
    });
  },
  SELECT_OPPONENT_PLAYER_AFTER_CREATED: (s, { data }: { data: OpponentMemberRecord }) =>
    set(s, { players: add(s.players, data) }),
  UNSELECT: (s, { id }: { id: number }) =>
    set(s, {
      data: s.data.map((row) => (row.id === id ? { ...row, selected: false } : row)),
      players: without(s.players, id),
    }),
  SELECT_BASEBALL_LINEUPS: (s, { rowIndex, excludeBattingOrder, useDH }: LineupPick) => {
    const row = s.data[rowIndex];
    if (!row) return s;
    const selected = s.data.filter((one) => one.selected);
    if (s.singleSelectMode && selected.length === 1 && !row.selected) return set(s, { singleSelectGuide: true });
    const taken = [...excludeBattingOrder, ...selected.map(({ battingOrder }) => battingOrder)];
    const battingOrder = row.selected ? null : nextOrder(taken, useDH && !s.singleSelectMode);
    return set(s, { data: withRow(s.data, rowIndex, { ...row, selected: !row.selected, battingOrder }) });
  },
  CLEAR_BASEBALL_DH_GUIDE: { dhGuide: false },
  CLEAR: initial,
});

export { members as opponentMembersSlice };

interface LineupPick {
  rowIndex: number;
  /** Orders of those who are in the lineup already. */
  excludeBattingOrder: number[];
  useDH: boolean;
}
/** The first free place in the batting order. With a designated hitter, the first pick is the pitcher, who gets 0. */
function nextOrder(taken: readonly (number | null | undefined)[], withPitcher: boolean): number | null {
  for (let order = 1; order <= 100; order++)
    if (!taken.includes(order)) return withPitcher && !taken.includes(0) ? 0 : order;
  return null;
}

export const setSelectedOpponentPlayers = (players: OpponentPlayer[]) => members.SET_PLAYERS({ players });
export const selectOpponentMembers = (rowIndex: number) => members.SELECT({ rowIndex });
export const selectOpponentPlayerAfterCreated = (data: OpponentMemberRecord) =>
  members.SELECT_OPPONENT_PLAYER_AFTER_CREATED({ data });
export const unselectOpponentMembers = (id: number) => members.UNSELECT({ id });
export const selectBaseballOpponentMembers = (rowIndex: number, excludeBattingOrder: number[], useDH: boolean) =>
  members.SELECT_BASEBALL_LINEUPS({ rowIndex, excludeBattingOrder, useDH });
export const clearBaseballOpponentDHGuide = () => members.CLEAR_BASEBALL_DH_GUIDE();
export const clearOpponentMembers = () => members.CLEAR();

/** The members of one opponent, or of all. */
export const fetchOpponentMembers = (opponentId?: number): Thunk =>
  read(members, {
    subject: () => opponentId || 'all',
    begin: 'LOAD',
    ...teamRequest(opponentId ? `opponents/${opponentId}/opponentMembers` : 'opponentMembers'),
  });
/** Searches the members of all opponents, whichever list is shown. */
export const searchOpponentMembers = (text: string): Thunk =>
  read(members, {
    ...teamRequest(`opponentMembers?q=${encodeURIComponent(text)}`),
    ok: 'LOAD_SUCCESS',
    fail: 'LOAD_FAIL',
  });
/** Loads the members of the current game's opponent who aren't in its lineup. */
export const fetchBaseballOpponentMembers = (): Thunk => (dispatch, getState) =>
  dispatch(
    read(members, {
      subject: (s) => s.event.data.opponent?.id,
      begin: 'LOAD',
      with: { lineups: getState().baseballOpponentLineups.data },
      need: (s) => loadedEvent(s) && s.event.data.opponent,
      send: (s) => get(teamPath(s, `opponents/${s.event.data.opponent?.id}/opponentMembers`)),
      ok: 'BASEBALL_LOAD_SUCCESS',
    }),
  );
export const fetchOpponentMembersIfNeeded = () => unlessLoaded((s) => s.opponentMembers, fetchBaseballOpponentMembers);
