// Notifications for the demo teams' posts, applications and event comments.
import type { DestinationObject } from '../../src/api/records/index.ts';
import { getMembers } from '../teams/memberQueries.ts';
import { parseLanguage, type TextKey, translate } from '../texts.ts';
import { DAY } from './calendar.ts';
import type { SeedContext } from './club.ts';

interface Activity {
  at: string;
  by: number;
  key: TextKey;
  name: string;
  object: DestinationObject;
  id: number;
}

export function addNotifications({ store }: SeedContext, now: Date) {
  for (const { id: teamId, locale } of store.rows('teams')) {
    const inTeam = { teamId };
    const activities = [
      ...store.where('posts', inTeam).map(({ id, title, createdAt, userId, postType }): Activity => {
        const key = postType === 'poll' ? 'newPoll' : 'newPost';
        return { at: createdAt, by: userId, key, name: title, object: 'post', id };
      }),
      ...store.where('applications', inTeam).map(({ id, userId }): Activity => {
        const name = store.get('users', userId)?.name ?? '';
        const at = new Date(now.getTime() - DAY / 2).toISOString();
        return { at, by: userId, key: 'newApplication', name, object: 'team_member_application', id };
      }),
      ...store
        .where('comments', inTeam)
        .filter(({ about }) => about === 'event')
        .map(({ userId, aboutId, createdAt }): Activity => {
          const { name } = store.find('members', { teamId, userId })!;
          return { at: createdAt, by: userId, key: 'newComment', name, object: 'event', id: aboutId };
        }),
    ].sort((a, b) => (a.at < b.at ? -1 : 1));
    for (const { at, by, key, name, object, id } of activities)
      for (const { userId, role } of getMembers({ store, teamId })) {
        if (!userId || userId === by || (object === 'team_member_application' && role !== 'administrator')) continue;
        const isOld = Date.parse(at) < now.getTime() - 2 * DAY;
        store.add('notifications', {
          ...inTeam,
          userId,
          content: translate(parseLanguage(locale), key, name),
          destinationObject: object,
          destinationId: id,
          isSeen: isOld,
          isRead: isOld,
          createdAt: at,
        });
      }
  }
}
