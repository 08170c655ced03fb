import { read } from '../kit/read';
import type { Thunk } from '../kit/types';
import { ofTeam } from '../shared/subjects';
import { memberChoice, type Section } from './memberGroups';

/** The members who can chat. */
export const teamMembersWithAccountSlice = memberChoice('teamMembersWithAccount');

export const fetchTeamMembersWithAccount = (): Thunk =>
  read(teamMembersWithAccountSlice, { begin: 'LOAD', ...ofTeam('teamMembersWithAccountByTypes') });
export const clearTeamMembersWithAccount = () => teamMembersWithAccountSlice.CLEAR();
export const selectTeamMemberWithAccount = (row: number, section: Section) =>
  teamMembersWithAccountSlice.SELECT({ row, section });
