// What happens in a team, told to its members.
import type { DestinationObject } from '../../src/api/records/index.ts';
import type { Asking } from '../kit/router.ts';
import { members } from '../teams/people.ts';
import { languageOf, say, type TextKey } from '../texts.ts';

interface Telling extends Pick<Asking, 'store' | 'user' | 'teamId'> {
  /** Who did it, and needn't be told; the signed-in user unless named. */
  by?: number;
  /** Users to tell; the whole team when absent. */
  to?: number[];
}

/** Everybody reads it in the language of the own account. */
export function tell(telling: Telling, key: TextKey, name: string, object: DestinationObject, id: number | string) {
  const { store, teamId, by = telling.user.id } = telling;
  const to = telling.to ?? members(telling).map(({ userId }) => userId);
  for (const userId of new Set(to)) {
    const user = store.get('users', userId);
    if (!user || userId === by) continue;
    store.add('notifications', {
      teamId,
      userId,
      content: say(languageOf(user.locale), key, name),
      destinationObject: object,
      ...(typeof id === 'number' ? { destinationId: id } : { destinationStrId: id }),
    });
  }
}

export const administrators = (place: Pick<Asking, 'store' | 'teamId'>) =>
  members(place)
    .filter(({ role }) => role === 'administrator')
    .map(({ userId }) => userId);
