/*
 * Keeps the current team's members in groups by type, together with the players chosen from them,
 * and sends invitations by e-mail. A full load and a search end in the same LOAD_SUCCESS, so both
 * fill the same groups. The choice exists twice, as ticks on the rows and as the ordered
 * `players`; each load sets the ticks again from `players`, which is why a choice outlives a
 * reload.
 */
import type { CreatedTeamMember, Invitee, MemberType, MessageBody, TeamMemberRecord } from '@/api/records';
import { get, put } from '@/api/rest';
import { t } from '@/i18n/t';
import { beginSearch, type LoadState, loadReducers, unlessLoaded } from '../kit/loads';
import { read } from '../kit/read';
import { withSelection } from '../kit/rows';
import { set, slice, storeError } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { currentTeamId, teamPath, teamRequest } from '../shared/paths';
import { type MemberGroups, type MemberRow, type MemberSection, mapMembers, toggleRow } from './memberGroups';

/** Someone chosen to play. */
export type ChosenPlayer = Pick<TeamMemberRecord, 'id' | 'userName'> & Partial<MemberRow>;

interface TeamMembers extends LoadState<MemberGroups & Record<MemberType, MemberRow[]>> {
  /** In the order in which they were chosen. A reload keeps them. */
  players: ChosenPlayer[];
  query?: string;
  /** The server's answer to an invitation. */
  message?: string;
}
/**
 * Gives each member type a list, so that screens can read a group that the server left out of its
 * reply.
 */
const emptyGroups = () => ({ player: [], coach: [], ob: [], family: [], staff: [] });
const initial = (): TeamMembers => ({ loaded: false, data: emptyGroups(), players: [] });

/**
 * Always a new list. Where no entry has the id its length is unchanged, which SELECT uses to tell
 * whether a player was already chosen.
 */
const without = <T extends { id: number }>(list: T[], id?: number) => list.filter((one) => one.id !== id);

function withTicks(groups: MemberGroups, players: readonly ChosenPlayer[]) {
  const chosen = new Set(players.map(({ id }) => id));
  return mapMembers(groups, (row) => withSelection(row, chosen.has(row.id)));
}

/**
 * LOAD is wrapped below: after a search it starts from the initial state and carries over only
 * `players`, so the found rows and an old `message` go. Without a search the old rows stay visible
 * while the new ones load.
 */
const { LOAD, LOAD_FAIL } = loadReducers<TeamMembers>();
const teamMembers = slice('teamMembers', initial, {
  /** The rows of a search would pass for the whole team. */
  LOAD: (s) => set(LOAD(s.query ? { ...initial(), players: s.players } : s), { query: '' }),
  LOAD_FAIL,
  SEARCH: beginSearch,
  // The empty groups come first and the reply's groups overwrite them. The ticks come from
  // `players`, since the server knows nothing of the choice.
  LOAD_SUCCESS: (s, { data }: { data: MemberGroups }) =>
    set(s, {
      loading: false,
      loaded: true,
      updatedAt: Date.now(),
      data: { ...emptyGroups(), ...withTicks(data, s.players) },
    }),
  // Only the message is kept. Rows and `players` stay as they are, and the message stands until
  // CLEAR_MESSAGE or a reset removes it.
  UPDATE_SUCCESS: (s, { data }: { data: MessageBody }) => set(s, { message: data.message }),
  UPDATE_FAIL: storeError({}),
  // Replaces the whole choice and sets the ticks of the loaded rows in the same step, so that the
  // two can't disagree.
  SET_PLAYERS: (s, { players }: { players: ChosenPlayer[] }) =>
    set(s, { players, data: { ...s.data, ...withTicks(s.data, players) } }),
  SELECT: (s, { row, section }: { row: number; section: MemberSection }) => {
    // Toggles first, so that `member.selected` below is already the new value. A row number
    // outside the section finds no member and leaves the state untouched.
    const data = { ...s.data, ...toggleRow(s.data, row, section) };
    const member = data[section]?.[row];
    if (!member) return s;
    const others = without(s.players, member.id);
    if (!member.selected) return set(s, { data, players: others });
    // Only members of type player enter the list, and none twice. With players 4 and 9 chosen,
    // ticking 7 removes nobody, so 2 equals 2 and the list becomes 4, 9, 7; unticking 4 then
    // leaves 9, 7.
    const isNew = member.memberType === 'player' && others.length === s.players.length;
    return set(s, { data, players: isNew ? [...s.players, member] : s.players });
  },
  SELECT_PLAYER_AFTER_CREATED: (s, { data }: { data: CreatedTeamMember }) => {
    // The new member may not be among the loaded rows yet, so only `players` changes. The next
    // load ticks the row.
    if (s.players.some(({ id }) => id === data.id)) return s;
    const userProfileImage = { Valid: !!data.profileImage, String: data.profileImage };
    return set(s, { players: [...s.players, { ...data, userName: data.name, userProfileImage }] });
  },
  // These ticks exist only on the rows, so the next LOAD_SUCCESS sets them from `players` again.
  SELECT_TEAM_MEMBERS: (s, { ids }: { ids: readonly number[] }) =>
    set(s, { data: { ...s.data, ...mapMembers(s.data, (row) => withSelection(row, ids.includes(row.id))) } }),
  UNSELECT: (s, { id, section }: { id: number; section: MemberSection }) => {
    // Only the row in the given section loses its tick, while the id leaves `players` whichever
    // section it was in.
    const rows = mapMembers(s.data, (row, _, group) =>
      row.id === id && group === section ? { ...row, selected: false } : row,
    );
    return set(s, { data: { ...s.data, ...rows }, players: without(s.players, id) });
  },
  CLEAR: initial,
  CLEAR_MESSAGE: { message: undefined },
});

export { teamMembers as teamMembersSlice };

export const clearTeamMembers = () => teamMembers.CLEAR();
export const clearTeamMembersMessage = () => teamMembers.CLEAR_MESSAGE();
export const setSelectedPlayers = (players: ChosenPlayer[]) => teamMembers.SET_PLAYERS({ players });
/** Toggles a row's selection; a player also joins or leaves `players`. */
export const selectTeamMember = (row: number, section: MemberSection) => teamMembers.SELECT({ row, section });
export const unselectTeamMember = (id: number, section: MemberSection) => teamMembers.UNSELECT({ id, section });
/** Marks exactly these, and leaves `players` alone. */
export const selectTeamMembers = (ids: readonly number[]) => teamMembers.SELECT_TEAM_MEMBERS({ ids });
/** Selects a member who was just registered from a picker. */
export const selectPlayerAfterCreated = (data: CreatedTeamMember) => teamMembers.SELECT_PLAYER_AFTER_CREATED({ data });

export const fetchTeamMembers = (): Thunk => read(teamMembers, { begin: 'LOAD', ...teamRequest('teamMembersByTypes') });
export const fetchTeamMembersIfNeeded = () => unlessLoaded((s) => s.teamMembers, fetchTeamMembers);
export const searchTeamMembers = (query: string): Thunk =>
  read(teamMembers, {
    begin: 'SEARCH',
    ok: 'LOAD_SUCCESS',
    fail: 'LOAD_FAIL',
    need: currentTeamId,
    // Encoded, because a search for "a&b" would otherwise end at the "&", and the rest would count
    // as another parameter.
    send: (s) => get(teamPath(s, `teamMembersByTypes?q=${encodeURIComponent(query)}`)),
  });

/** Invites people to the team by e-mail. Of a phone contact only the name and address are sent. */
export const updateTeamMembers = (people: readonly Invitee[]): WriteThunk => {
  const invitees = people.map(({ email, name }) => ({ email, name }));
  const emails = invitees.map(({ email }) => email);
  // At most three addresses are named: of five, the first three and then "…"; of exactly three,
  // all of them without it.
  const shownEmails = [...emails.slice(0, 3), ...(emails.length > 3 ? ['…'] : [])].join(', ');
  return write(teamMembers, {
    input: () => emails,
    failureText: () => t('notSaved.invitations', { emails: shownEmails }),
    changes: 'member',
    ok: 'UPDATE_SUCCESS',
    fail: 'UPDATE_FAIL',
    need: currentTeamId,
    send: (s) => put(teamPath(s, 'teamMembers'), invitees),
  });
};
