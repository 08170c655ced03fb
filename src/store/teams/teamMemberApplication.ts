import type { TeamMemberApplicationRecord } from '@/api/records';
import { get, post } from '@/api/rest';
import { type Loads, loads } from '../kit/loads';
import { once } from '../kit/once';
import { read } from '../kit/read';
import { set, slice, storeData, storeError } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { write } from '../kit/write';
import { team, teamPath } from '../shared/subjects';

type Application = Omit<TeamMemberApplicationRecord, 'id'> & { id?: number };

/** A wish to join a team: the user's own, or the one that an administrator looks at. */
interface TeamMemberApplication extends Loads<Application> {
  creating?: boolean;
  created?: boolean;
  approving?: boolean;
  approved?: boolean;
  disapproving?: boolean;
  disapproved?: boolean;
  /** The user without a team asks whether they have been accepted. */
  from: 'applicationConfirm' | '';
  /** They have not. */
  notConfirmed: boolean;
}
const initial = (): TeamMemberApplication => ({
  loaded: false,
  data: {
    teamId: 0,
    userId: 0,
    userEmail: '',
    userName: '',
    userProfileImage: { String: '', Valid: false },
    userEmailVerified: false,
    userLoginCount: 0,
  },
  from: '',
  notConfirmed: false,
});

const application = slice('teamMemberApplication', initial, {
  ...loads<TeamMemberApplication>(),
  CREATE: { creating: true, created: false, error: undefined },
  CREATE_SUCCESS: storeData({ creating: false, created: true }),
  CREATE_FAIL: storeError({ creating: false, created: false }),
  APPROVE: { approving: true, approved: false, error: undefined },
  APPROVE_SUCCESS: (s) => set(s, { approving: false, approved: true, updatedAt: Date.now() }),
  APPROVE_FAIL: storeError({ approving: false }),
  DISAPPROVE: { disapproving: true, disapproved: false, error: undefined },
  DISAPPROVE_SUCCESS: (s) => set(s, { disapproving: false, disapproved: true, updatedAt: Date.now() }),
  DISAPPROVE_FAIL: storeError({ disapproving: false }),
  NOT_CONFIRMED: { from: '', notConfirmed: true },
  RESET_FROM: { from: '' },
  CLEAR: initial,
});

export { application as teamMemberApplicationSlice };

export const clearTeamMemberApplication = () => application.CLEAR();
export const resetTeamMemberApplicationFrom = () => application.RESET_FROM();
export const notConfirmedToast = () => application.NOT_CONFIRMED();

/** The user asks to join the team that they are looking at. */
export const createTeamMemberApplication = (): Thunk =>
  once(
    (s) => ['createTeamMemberApplication', s.team.data.id],
    write(application, {
      begin: 'CREATE',
      need: (s) => s.team.loaded && s.auth.user,
      send: ({ team: { data }, auth }) =>
        post(`teams/${data.id}/teamMemberApplications`, { teamId: data.id, userId: auth.user?.id }),
    }),
  );

export const fetchTeamMemberApplication = (id?: number): Thunk =>
  read(application, {
    begin: 'LOAD',
    need: (s) => team(s) && id,
    send: (s) => get(teamPath(s, `teamMemberApplications/${id}`)),
  });
/** Of one who wants to join the current team; for a user without a team their own. */
export const fetchTeamMemberApplicationByUserId = (userId?: number): Thunk =>
  read(application, {
    begin: 'LOAD',
    send: (s) => get(team(s) ? teamPath(s, `users/${userId}/teamMemberApplication`) : 'teamMemberApplication'),
  });

/** The answer goes to the team applied to, whichever is the current one. */
const answer = (begin: 'APPROVE' | 'DISAPPROVE'): Thunk =>
  once(
    (s) => ['answerApplication', s.teamMemberApplication.data.id],
    write(application, {
      begin,
      need: (s) => s.teamMemberApplication.loaded,
      send: ({ teamMemberApplication: { data } }) =>
        get(`teams/${data.teamId}/teamMemberApplications/${data.id}/${begin.toLowerCase()}`),
      input: (s) => [s.teamMemberApplication.data],
      clearForm: (actions) => actions.clearTeamMemberApplication(),
      then: (_, actions) =>
        Promise.all([actions.fetchTeamMemberApplications(), actions.fetchMyTeams(), actions.fetchTodos()]),
    }),
  );
export const approveTeamMemberApplication = () => answer('APPROVE');
export const disapproveTeamMemberApplication = () => answer('DISAPPROVE');
