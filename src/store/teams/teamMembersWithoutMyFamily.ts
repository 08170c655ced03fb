import { read } from '../kit/read';
import type { Thunk } from '../kit/types';
import { ofTeam } from '../shared/subjects';
import { memberChoice, type Section } from './memberGroups';

/** The members who could join the user's family. */
export const teamMembersWithoutMyFamilySlice = memberChoice('teamMembersWithoutMyFamily');

export const fetchTeamMembersWithoutMyFamily = (): Thunk =>
  read(teamMembersWithoutMyFamilySlice, { begin: 'LOAD', ...ofTeam('teamMembersWithoutMyFamilyByTypes') });
export const selectTeamMemberWithoutMyFamily = (row: number, section: Section) =>
  teamMembersWithoutMyFamilySlice.SELECT({ row, section });
