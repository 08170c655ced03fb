// Users who ask to join a team.
import type { TeamMemberApplicationRecord } from '../../src/api/records/index.ts';
import { joinTeam } from '../account/invitations.ts';
import { orNotFound, refuse } from '../kit/httpError.ts';
import { nullString } from '../kit/nullable.ts';
import type { RequestContext, Router } from '../kit/router.ts';
import { getAdministratorIds, notify } from '../notifications/notify.ts';
import type { Row } from '../tables.ts';
import { findMember, getOwnRole } from './memberQueries.ts';

const TEAM_PATH = 'teams/:teamId';

/**
 * Joins an application with the account of its applicant. Name, email and picture are read from
 * the account at the time of the call, so they are not copied into the application. An applicant
 * without an account row ends in not found.
 */
function toApplicationRecord(
  { id, teamId, userId }: Row<'applications'>,
  { store }: RequestContext,
): TeamMemberApplicationRecord {
  const applicant = orNotFound(store.get('users', userId));
  return {
    id,
    teamId,
    userId,
    userName: applicant.name,
    userEmail: applicant.email,
    userProfileImage: nullString(applicant.profileImage),
    userEmailVerified: applicant.confirmed,
    userLoginCount: applicant.loginCount,
  };
}

export function applicationRoutes({ route }: Router) {
  // There is no team in this path: it looks for an application of the signed-in user in whichever
  // team.
  route('GET', 'teamMemberApplication', (call) =>
    toApplicationRecord(orNotFound(call.store.find('applications', { userId: call.user.id })), call),
  );
  route(
    'POST',
    `${TEAM_PATH}/teamMemberApplications`,
    (call) => {
      const { store, user, teamId } = call;
      orNotFound(store.get('teams', teamId));
      // findMember skips those who have left, so a former member can apply again while a current
      // one is refused.
      if (findMember(call, user.id)) refuse(400);
      const values = { teamId, userId: user.id };
      // Applying twice returns the existing application, without a second row or another
      // notification to the administrators.
      const old = store.find('applications', values);
      if (old) return toApplicationRecord(old, call);
      const application = store.add('applications', values);
      // Comes after the row is added because the notification carries the application's id. The
      // recipients are added to a copy of the call.
      notify(
        { ...call, to: getAdministratorIds(call) },
        'newApplication',
        user.name,
        'team_member_application',
        application.id,
      );
      return toApplicationRecord(application, call);
    },
    'user',
  );
  route(
    'GET',
    `${TEAM_PATH}/teamMemberApplications`,
    ({ store, teamId }) =>
      store.where('applications', { teamId }).map(({ userId }) => {
        // The id in this list is the user's, not the application's. The route by user id below
        // leads from it to the application.
        const { id, name, email, profileImage } = orNotFound(store.get('users', userId));
        return { id, name, email, profileImage: nullString(profileImage) };
      }),
    'administrator',
  );
  // The team is part of the lookup, so an application id from another team is not found.
  const requireApplication = ({ store, teamId }: RequestContext, id: number) =>
    orNotFound(store.find('applications', { teamId, id }));
  /** Administrators may see any application, other users only their own. */
  const toRecordIfAllowed = (call: RequestContext, application: Row<'applications'>) => {
    if (application.userId !== call.user.id && getOwnRole(call) !== 'administrator') refuse(403);
    return toApplicationRecord(application, call);
  };
  // An applicant is usually not a member yet, so the route asks for 'user' and leaves the finer
  // decision to toRecordIfAllowed. An unknown id is reported as not found before any permission is
  // checked.
  route(
    'GET',
    `${TEAM_PATH}/teamMemberApplications/:id`,
    (call) => toRecordIfAllowed(call, requireApplication(call, call.params.id)),
    'user',
  );
  route(
    'GET',
    `${TEAM_PATH}/users/:userId/teamMemberApplication`,
    (call) =>
      toRecordIfAllowed(
        call,
        orNotFound(call.store.find('applications', { teamId: call.teamId, userId: call.params.userId })),
      ),
    'user',
  );
  // Registers two routes that differ in one step. Both remove the application, so repeating either
  // call finds nothing; only approving also makes the user a member. The userId is read before the
  // removal because joinTeam needs it.
  for (const approved of [true, false])
    route(
      'GET',
      `${TEAM_PATH}/teamMemberApplications/:applicationId/${approved ? 'approve' : 'disapprove'}`,
      (call) => {
        const { id, userId } = requireApplication(call, call.params.applicationId);
        call.store.remove('applications', { id });
        if (approved) joinTeam(call, { userId });
      },
      'administrator',
    );
}
