import { errors, isGone } from '@/api/errors';
import type { TeamMemberApplicationRecord, TeamMemberRecord, TeamRecord } from '@/api/records';
import { get, post } from '@/api/rest';
import { t } from '@/i18n/t';
import { ignoreNotFound } from '../kit/ignoreNotFound';
import { type Failed, type LoadState, recordReducers } from '../kit/loads';
import { read } from '../kit/read';
import type { ReadReply } from '../kit/request';
import { type Subject, set, slice, storeError } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { replaceValues, sendOnce } from '../kit/writeRecipes';
import { subjectForUser } from '../shared/loadedMember';
import { currentTeamId, teamPath } from '../shared/paths';
import type { NamedTeam } from './team';

type Application = Omit<TeamMemberApplicationRecord, 'id'> & { id?: number };

/** A request to join a team: the user's own, or the one that an administrator looks at. */
interface TeamMemberApplication extends LoadState<Application> {
  subject?: Subject;
  creating?: boolean;
  created?: boolean;
  approving?: boolean;
  approved?: boolean;
  disapproving?: boolean;
  disapproved?: boolean;
  /** Set while a user without a team checks whether their application was approved. */
  from: 'applicationConfirm' | '';
  /** That check found no team. */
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

const { LOAD_FAIL } = recordReducers<TeamMemberApplication>();
const applicationSlice = slice('teamMemberApplication', initial, {
  ...recordReducers<TeamMemberApplication>(),
  LOAD_SUCCESS: (s, { data }: { data: Application }) =>
    set(s, { loading: false, loaded: true, updatedAt: Date.now(), subject: data.id, data }),
  /** One that is gone was answered, so its user doesn't wait for it any more. */
  LOAD_FAIL: (s, failed: Failed) =>
    set(LOAD_FAIL(s, failed), { data: isGone(failed.error) ? { ...s.data, teamId: 0 } : s.data }),
  CREATE: { creating: true, created: false, error: undefined },
  CREATE_SUCCESS: (s, { data }: { data: Application }) =>
    set(s, { creating: false, created: true, updatedAt: Date.now(), subject: data.id, data }),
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

export { applicationSlice as teamMemberApplicationSlice };

export const clearTeamMemberApplication = () => applicationSlice.CLEAR();
export const resetTeamMemberApplicationFrom = () => applicationSlice.RESET_FROM();
export const notConfirmedToast = () => applicationSlice.NOT_CONFIRMED();

/** The user asks to join this team. */
export const createTeamMemberApplication = ({ id, name }: NamedTeam): WriteThunk =>
  write(applicationSlice, {
    input: () => [id],
    failureText: () => t('notSaved.joinTeam', { name }),
    canRepeat: 'once',
    begin: 'CREATE',
    need: (s) => id && s.auth.user,
    ...sendOnce({
      /** An earlier attempt has arrived. An administrator may have let the user in since. */
      async find(_, readReply) {
        const reply = await ignoreNotFound(get('teamMemberApplication'));
        const pending = reply && (await readReply<Application>(reply));
        if (pending?.teamId === id) return pending;
        const teams = await readReply<TeamRecord[]>(get('myteams'));
        const answered = { ...initial().data, teamId: id! }; // it has no id any more
        return teams.some((team) => team.id === id) && answered;
      },
      send: ({ auth }) => post(`teams/${id}/teamMemberApplications`, { teamId: id, userId: auth.user?.id }),
    }),
    then: (application, actions) => application.id || actions.refreshMyTeams(),
  });

export const fetchTeamMemberApplication = (id?: number): Thunk =>
  read(applicationSlice, {
    subject: () => id,
    begin: 'LOAD',
    need: (s) => currentTeamId(s) && id,
    send: (s) => get(teamPath(s, `teamMemberApplications/${id}`)),
  });
/** That user's application to the current team. A user without a team gets their own. */
export const fetchTeamMemberApplicationByUserId = (userId?: number): Thunk =>
  read(applicationSlice, {
    subject: (s) => userId && subjectForUser(userId, s.teamMemberApplication.data),
    begin: 'LOAD',
    send: (s) => get(currentTeamId(s) ? teamPath(s, `users/${userId}/teamMemberApplication`) : 'teamMemberApplication'),
  });

async function isMember({ teamId, userId }: Application, readReply: ReadReply) {
  try {
    const path = `teams/${teamId}/users/${userId}/teamMember?withoutStats=true`;
    return !(await readReply<TeamMemberRecord>(get(path))).leftAt; // who has left keeps their records
  } catch (error) {
    if (isGone(error)) return false;
    throw error;
  }
}

function answer(begin: 'APPROVE' | 'DISAPPROVE', application: Application): WriteThunk {
  const { id, teamId, userName } = application;
  return write(applicationSlice, {
    subject: () => id,
    input: () => [],
    failureText: () => t('notSaved.applicationAnswer', { name: userName }),
    ...replaceValues(`teamMemberApplication/${id}`),
    changes: ['joinRequest', 'member'],
    canRepeat: 'once',
    begin,
    need: (s) => currentTeamId(s) && id,
    async send(_, readReply) {
      try {
        await readReply.last(get(`teams/${teamId}/teamMemberApplications/${id}/${begin.toLowerCase()}`));
      } catch (error) {
        if (!isGone(error)) throw error;
        // It has been answered: by somebody else, or by this user, whose reply was lost.
        if ((await isMember(application, readReply)) !== (begin === 'APPROVE'))
          throw errors(404, t('label.alreadyAnswered'));
      }
    },
    clearForm: (actions) => actions.clearTeamMemberApplication(),
    // Its page looks for it again. Without `isOfRequest`, that would count as typed there.
    otherwise: (error, _actions, dispatch) => isGone(error) && dispatch(applicationSlice.CLEAR({ isOfRequest: true })),
  });
}
export const approveTeamMemberApplication = (data: Application) => answer('APPROVE', data);
export const disapproveTeamMemberApplication = (data: Application) => answer('DISAPPROVE', data);
