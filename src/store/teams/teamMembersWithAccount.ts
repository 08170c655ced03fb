/*
 * Loads the members with an account into a picker slice, grouped by type. `memberPickerSlice`
 * supplies the state and its actions; the thunk fills it, and a row is selected by its position
 * within a section.
 */
import { read } from '../kit/read';
import type { Thunk } from '../kit/types';
import { teamRequest } from '../shared/paths';
import { type MemberSection, memberPickerSlice } from './memberGroups';

/** The members who can chat. */
export const teamMembersWithAccountSlice = memberPickerSlice('teamMembersWithAccount');

export const fetchTeamMembersWithAccount = (): Thunk =>
  read(teamMembersWithAccountSlice, { begin: 'LOAD', ...teamRequest('teamMembersWithAccountByTypes') });
export const clearTeamMembersWithAccount = () => teamMembersWithAccountSlice.CLEAR();
export const selectTeamMemberWithAccount = (row: number, section: MemberSection) =>
  teamMembersWithAccountSlice.SELECT({ row, section });
