// What happens in a team, told to its members.
import type { DestinationObject } from '../../src/api/records.ts';
import type { RequestContext } from '../kit/router.ts';
import { getMembers } from '../teams/memberQueries.ts';
import { parseLanguage, type TextKey, translate } from '../texts.ts';

interface NotifyContext extends Pick<RequestContext, 'store' | 'user' | 'teamId'> {
  /** Who did it, and needn't be told; the signed-in user unless named. */
  actorId?: number;
  /** Users to tell; the whole team when absent. */
  to?: number[];
}

/** Everybody reads it in the language of the own account. */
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
