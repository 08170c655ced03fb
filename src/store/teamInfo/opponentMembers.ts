/*
 * Keeps two things in step: the rows of opponents' players that are shown, and the players picked
 * so far. The picks are the lasting part, since a load or a search replaces the rows, and
 * LOAD_SUCCESS then ticks the new ones from `players`. Picking and unpicking change both at once.
 * A fetch of all, a fetch of one opponent's members and a search share the same rows, and `query`
 * tells whether those rows come from a search.
 */
import type { OpponentMemberRecord } from '@/api/records';
import { beginSearch, type LoadState, loadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { withSelection } from '../kit/rows';
import { set, slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { teamRequest } from '../shared/paths';

interface OpponentMemberRow extends OpponentMemberRecord {
  selected?: boolean;
}
/** A picked player. Those loaded from the game have no opponent's name. */
type OpponentPlayer = Pick<OpponentMemberRecord, 'id' | 'name'> & Partial<OpponentMemberRow>;

/** The opponents' players, and those picked in the open game form. */
interface OpponentMembersState extends LoadState<OpponentMemberRow[]> {
  /** In the order in which they were picked. They stay while the list is searched. */
  players: OpponentPlayer[];
  query?: string;
}
const initial = (): OpponentMembersState => ({
  loading: false,
  loaded: false,
  data: [],
  players: [],
});

const has = (players: readonly { id: number }[], id: number) => players.some((player) => player.id === id);
/**
 * A player who is picked already keeps their place, and the same array is returned.
 */
const add = (players: OpponentPlayer[], player: OpponentPlayer) =>
  has(players, player.id) ? players : [...players, player];
const without = (players: OpponentPlayer[], id: number) => players.filter((player) => player.id !== id);

/**
 * Works out each tick anew from the picks, so a tick that the row brought along doesn't count.
 */
const withTicks = (rows: OpponentMemberRow[], players: readonly { id: number }[]) =>
  rows.map((row) => withSelection(row, has(players, row.id)));
const withRow = <Row>(list: Row[], at: number, row: Row) => list.map((one, i) => (i === at ? row : one));

const reducers = loadReducers<OpponentMembersState>();
const members = slice('opponentMembers', initial, {
  ...reducers,
  /** The rows of a search would pass for all. */
  LOAD: (s) => set(reducers.LOAD(s.query ? { ...initial(), players: s.players } : s), { query: '' }),
  // The query is stored as the search begins, so that a later LOAD knows the rows are partial even
  // if the search fails.
  SEARCH: (s, { query }: { query: string }) => set(beginSearch(s), { query }),
  // With 4 and 7 picked, a search that returns 7 and 9 ticks 7 alone, while 4 stays in `players`.
  LOAD_SUCCESS: (s, { data }: { data: OpponentMemberRecord[] }) =>
    reducers.LOAD_SUCCESS(s, { data: withTicks(data, s.players) }),
  SET_PLAYERS: (s, { players }: { players: OpponentPlayer[] }) => set(s, { players, data: withTicks(s.data, players) }),
  SELECT: (s, { rowIndex }: { rowIndex: number }) => {
    const row = s.data[rowIndex];
    // The index may point past the rows, as when a shorter list has replaced them; then nothing
    // changes.
    if (!row) return s;
    const picked = { ...row, selected: !row.selected };
    return set(s, {
      data: withRow(s.data, rowIndex, picked),
      players: picked.selected ? add(s.players, picked) : without(s.players, row.id),
    });
  },
  // Only the picks change here. The player's row gets its tick when LOAD_SUCCESS next marks the
  // rows.
  SELECT_OPPONENT_PLAYER_AFTER_CREATED: (s, { data }: { data: OpponentMemberRecord }) =>
    set(s, { players: add(s.players, data) }),
  // Goes by id and not by index, as a picked player needn't be among the rows shown.
  UNSELECT: (s, { id }: { id: number }) =>
    set(s, {
      data: s.data.map((row) => (row.id === id ? { ...row, selected: false } : row)),
      players: without(s.players, id),
    }),
  CLEAR: initial,
});

export { members as opponentMembersSlice };

export const setSelectedOpponentPlayers = (players: OpponentPlayer[]) => members.SET_PLAYERS({ players });
export const selectOpponentMembers = (rowIndex: number) => members.SELECT({ rowIndex });
export const selectOpponentPlayerAfterCreated = (data: OpponentMemberRecord) =>
  members.SELECT_OPPONENT_PLAYER_AFTER_CREATED({ data });
export const unselectOpponentMembers = (id: number) => members.UNSELECT({ id });
export const clearOpponentMembers = () => members.CLEAR();

/** The members of one opponent, or of all. */
export const fetchOpponentMembers = (opponentId?: number): Thunk =>
  read(members, {
    // Without an opponent's id the subject is 'all', the same as for a search.
    subject: () => opponentId || 'all',
    begin: 'LOAD',
    ...teamRequest(opponentId ? `opponents/${opponentId}/opponentMembers` : 'opponentMembers'),
  });
/** Searches the members of all opponents, whichever list is shown. */
export const searchOpponentMembers = (text: string): Thunk =>
  read(members, {
    subject: () => 'all',
    ...teamRequest(`opponentMembers?q=${encodeURIComponent(text)}`),
    begin: 'SEARCH',
    with: { query: text },
    ok: 'LOAD_SUCCESS',
    fail: 'LOAD_FAIL',
  });
