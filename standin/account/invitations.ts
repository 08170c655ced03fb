// People who were invited by e-mail join the team as soon as they sign in with that address.
import type { RequestContext } from '../kit/router.ts';
import { notify } from '../notifications/notify.ts';
import { findMember, findMemberOrFormer } from '../teams/memberQueries.ts';
import { sendMail } from './mail.ts';

export function inviteMember(context: RequestContext, address: string, name = '', teamMemberId = 0) {
  const { store, teamId } = context;
  const email = address.trim().toLowerCase();
  if (teamMemberId) store.remove('invitations', { teamId, teamMemberId }); // to an address that was corrected
  if (store.find('invitations', { teamId, email })) return;
  store.add('invitations', { teamId, email, name, teamMemberId });
  sendMail(context, email, 'invitation');
}

export function acceptInvitations(context: RequestContext) {
  const { store, user } = context;
  for (const { teamId, name, teamMemberId } of store.remove('invitations', { email: user.email.toLowerCase() })) {
    const member = store.get('members', teamMemberId);
    const isMember = findMember({ store, teamId }, user.id); // such as a parent, whose address their child has
    if (member && !isMember) store.update('members', member, { userId: user.id, email: '' });
    else joinTeam({ ...context, teamId }, { name });
  }
}

/** Adds a user (by default the signed-in one) to the team and notifies its members, unless they are in it. */
export function joinTeam(context: RequestContext, { name = '', userId = context.user.id } = {}) {
  const { store, teamId } = context;
  const known = findMemberOrFormer(context, userId);
  if (known && !known.leftAt) return known;
  const member = known // goes on with the records from before
    ? store.update('members', known, { leftAt: '', role: 'member' })
    : store.add('members', { teamId, userId, name, emailNotification: true });
  notify(
    { ...context, actorId: userId },
    'newMember',
    name || store.get('users', userId)!.name,
    'team_member',
    member.id,
  );
  return member;
}
