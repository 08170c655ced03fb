// People invited by e-mail join as soon as they sign in with that address.
import type { Asking } from '../kit/router.ts';
import { tell } from '../notifications/tell.ts';
import { mail } from './mail.ts';

export function invite(asking: Asking, email: string, name = '', teamMemberId = 0) {
  const { store, teamId } = asking;
  if (store.find('invitations', { teamId, email })) return;
  store.add('invitations', { teamId, email, name, teamMemberId });
  mail(asking, email, 'invitation');
}

export function joinInvited(asking: Asking) {
  const { store, user } = asking;
  for (const { teamId, name, teamMemberId } of store.remove('invitations', { email: user.email })) {
    const member = store.get('members', teamMemberId);
    if (member) store.change('members', member, { userId: user.id, email: '' });
    else if (!store.find('members', { teamId, userId: user.id })) join({ ...asking, teamId }, { name });
  }
}

/** The signed-in user becomes a member. */
export function join(asking: Asking, { name = '', userId = asking.user.id } = {}) {
  const { store, teamId } = asking;
  const member = store.add('members', { teamId, userId, name, emailNotification: true });
  tell({ ...asking, by: userId }, 'newMember', name || store.get('users', userId)!.name, 'team_member', member.id);
  return member;
}
