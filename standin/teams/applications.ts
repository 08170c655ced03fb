// Users who ask to join a team.
import type { TeamMemberApplicationRecord } from '../../src/api/records/index.ts';
import { join } from '../account/invitations.ts';
import { found, refuse } from '../kit/refusal.ts';
import type { Asking, Router } from '../kit/router.ts';
import { nullText } from '../kit/wire.ts';
import { administrators, tell } from '../notifications/tell.ts';
import type { Row } from '../tables.ts';
import { memberOf, myRole } from './people.ts';

const T = 'teams/:teamId';

function show({ id, teamId, userId }: Row<'applications'>, { store }: Asking): TeamMemberApplicationRecord {
  const applicant = found(store.get('users', userId));
  return {
    id,
    teamId,
    userId,
    userName: applicant.name,
    userEmail: applicant.email,
    userProfileImage: nullText(applicant.profileImage),
    userEmailVerified: applicant.confirmed,
    userLoginCount: applicant.loginCount,
  };
}

export function applicationPaths({ route }: Router) {
  route('GET', 'teamMemberApplication', (call) =>
    show(found(call.store.find('applications', { userId: call.user.id })), call),
  );
  route(
    'POST',
    `${T}/teamMemberApplications`,
    (call) => {
      const { store, user, teamId } = call;
      found(store.get('teams', teamId));
      if (memberOf(call, user.id)) refuse(400);
      const mine = { teamId, userId: user.id };
      const old = store.find('applications', mine);
      if (old) return show(old, call);
      const application = store.add('applications', mine);
      tell(
        { ...call, to: administrators(call) },
        'newApplication',
        user.name,
        'team_member_application',
        application.id,
      );
      return show(application, call);
    },
    'user',
  );
  route(
    'GET',
    `${T}/teamMemberApplications`,
    ({ store, teamId }) =>
      store.where('applications', { teamId }).map(({ userId }) => {
        const { id, name, email, profileImage } = found(store.get('users', userId));
        return { id, name, email, profileImage: nullText(profileImage) };
      }),
    'administrator',
  );
  const one = ({ store, teamId }: Asking, id: number) => found(store.find('applications', { teamId, id }));
  /** Administrators see all, others their own. */
  const shown = (call: Asking, application: Row<'applications'>) => {
    if (application.userId !== call.user.id && myRole(call) !== 'administrator') refuse(403);
    return show(application, call);
  };
  route('GET', `${T}/teamMemberApplications/:id`, (call) => shown(call, one(call, call.params.id)), 'user');
  route(
    'GET',
    `${T}/users/:userId/teamMemberApplication`,
    (call) => shown(call, found(call.store.find('applications', { teamId: call.teamId, userId: call.params.userId }))),
    'user',
  );
  for (const approved of [true, false])
    route(
      'GET',
      `${T}/teamMemberApplications/:applicationId/${approved ? 'approve' : 'disapprove'}`,
      (call) => {
        const { id, userId } = one(call, call.params.applicationId);
        call.store.remove('applications', { id });
        if (approved) join(call, { userId });
      },
      'administrator',
    );
}
