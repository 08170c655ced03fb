/*
 * Fills a picker with the members outside the user's family, grouped by type. It has a slice of
 * its own, so selecting a row by its position in a section leaves the ticks of `teamMembers`
 * alone.
 */
import { read } from '../kit/read';
import type { Thunk } from '../kit/types';
import { teamRequest } from '../shared/paths';
import { type MemberSection, memberPickerSlice } from './memberGroups';

/** The members who could join the user's family. */
export const teamMembersWithoutMyFamilySlice = memberPickerSlice('teamMembersWithoutMyFamily');

export const fetchTeamMembersWithoutMyFamily = (): Thunk =>
  read(teamMembersWithoutMyFamilySlice, { begin: 'LOAD', ...teamRequest('teamMembersWithoutMyFamilyByTypes') });
export const selectTeamMemberWithoutMyFamily = (row: number, section: MemberSection) =>
  teamMembersWithoutMyFamilySlice.SELECT({ row, section });
export const clearTeamMembersWithoutMyFamily = () => teamMembersWithoutMyFamilySlice.CLEAR();
