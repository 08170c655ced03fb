/*
 * Loads the people who have asked to join the current team into a slice of their own, a plain list
 * with the usual load flags. Screens call the `IfNeeded` thunk, which leaves it to `unlessLoaded`
 * whether the request is needed, or the plain thunk to load regardless.
 */
import type { Applicant } from '@/api/records';
import { type LoadState, loadReducers, unlessLoaded } from '../kit/loads';
import { read } from '../kit/read';
import { slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { teamRequest } from '../shared/paths';

/** The pending applications to join the team. */
const initial = (): LoadState<Applicant[]> => ({ loaded: false, data: [] });

const teamMemberApplications = slice('teamMemberApplications', initial, loadReducers<LoadState<Applicant[]>>());

export { teamMemberApplications as teamMemberApplicationsSlice };

export const fetchTeamMemberApplications = (): Thunk =>
  read(teamMemberApplications, { begin: 'LOAD', ...teamRequest('teamMemberApplications') });
export const fetchTeamMemberApplicationsIfNeeded = () =>
  unlessLoaded((s) => s.teamMemberApplications, fetchTeamMemberApplications);
