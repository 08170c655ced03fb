import type { Applicant } from '@/api/records';
import { type Loads, loads, unlessLoaded } from '../kit/loads';
import { read } from '../kit/read';
import { slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { ofTeam } from '../shared/subjects';

/** The pending applications to join the team. */
const initial = (): Loads<Applicant[]> => ({ loaded: false, data: [] });

const teamMemberApplications = slice('teamMemberApplications', initial, loads<Loads<Applicant[]>>());

export { teamMemberApplications as teamMemberApplicationsSlice };

export const fetchTeamMemberApplications = (): Thunk =>
  read(teamMemberApplications, { begin: 'LOAD', ...ofTeam('teamMemberApplications') });
export const fetchTeamMemberApplicationsIfNeeded = () =>
  unlessLoaded((s) => s.teamMemberApplications, fetchTeamMemberApplications);
