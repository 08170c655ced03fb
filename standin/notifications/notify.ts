// Creates notifications for team members.
import type { DestinationObject } from '../../src/api/records/index.ts';
import type { RequestContext } from '../kit/router.ts';
import { getMembers } from '../teams/memberQueries.ts';
import { parseLanguage, type TextKey, translate } from '../texts.ts';

interface NotifyContext extends Pick<RequestContext, 'store' | 'user' | 'teamId'> {
  /** The user who caused it and isn't notified; the default is the signed-in user. */
  actorId?: number;
  /** The user ids to notify; the default is all members. */
  to?: number[];
}

/** Each recipient gets the text in the language of their account. */
export function notify(
  context: NotifyContext,
  key: TextKey,
  name: string,
  destinationObject: DestinationObject,
  id: number | string,
) {
  const { store, teamId, actorId = context.user.id } = context;
  const to = context.to ?? getMembers(context).map(({ userId }) => userId);
  for (const userId of new Set(to)) {
    const user = store.get('users', userId);
    if (!user || userId === actorId) continue;
    store.add('notifications', {
      teamId,
      userId,
      content: translate(parseLanguage(user.locale), key, name),
      destinationObject,
      ...(typeof id === 'number' ? { destinationId: id } : { destinationStrId: id }),
    });
  }
}

export const getAdministratorIds = (context: Pick<RequestContext, 'store' | 'teamId'>) =>
  getMembers(context)
    .filter(({ role }) => role === 'administrator')
    .map(({ userId }) => userId);
