// Notifications of what has lately happened in the demo's teams.
import type { DestinationObject } from '../../src/api/records/index.ts';
import { members } from '../teams/people.ts';
import { languageOf, say, type TextKey } from '../texts.ts';
import { DAY } from './calendar.ts';
import type { Seeding } from './club.ts';

/**
 * One thing that happened, before it is multiplied into a notification for each member who should
 * hear of it.
 */
interface News {
  at: string;
  by: number;
  key: TextKey;
  name: string;
  object: DestinationObject;
  id: number;
}

/**
 * Gathers each team's posts, applications and event comments into one list, sorts it by time, and
 * adds a notification per item and member. The text is in the team's language, not the member's.
 */
export function addNews({ store }: Seeding, now: Date) {
  for (const { id: teamId, locale } of store.rows('teams')) {
    const here = { teamId };
    const news = [
      ...store.where('posts', here).map(({ id, title, createdAt, userId, postType }): News => {
        const key = postType === 'poll' ? 'newPoll' : 'newPost';
        return { at: createdAt, by: userId, key, name: title, object: 'post', id };
      }),
      ...store.where('applications', here).map(({ id, userId }): News => {
        const name = store.get('users', userId)?.name ?? '';
        // Applications are dated half a day ago whatever their own date, so they count as unread
        // below.
        const at = new Date(now.getTime() - DAY / 2).toISOString();
        return { at, by: userId, key: 'newApplication', name, object: 'team_member_application', id };
      }),
      ...store
        .where('comments', here)
        .filter(({ about }) => about === 'event')
        .map(({ userId, aboutId, createdAt }): News => {
          // The commenter must be a member of the team, or this throws.
          const { name } = store.find('members', { teamId, userId })!;
          return { at: createdAt, by: userId, key: 'newComment', name, object: 'event', id: aboutId };
        }),
    ].sort((a, b) => (a.at < b.at ? -1 : 1));
    for (const { at, by, key, name, object, id } of news)
      for (const { userId, role } of members({ store, teamId })) {
        // Skips members without a user and whoever caused the news. Applications go to
        // administrators only.
        if (!userId || userId === by || (object === 'team_member_application' && role !== 'administrator')) continue;
        // News older than two days is already seen and read, so the newer items are what a user
        // finds unread.
        const old = Date.parse(at) < now.getTime() - 2 * DAY;
        store.add('notifications', {
          ...here,
          userId,
          content: say(languageOf(locale), key, name),
          destinationObject: object,
          destinationId: id,
          isSeen: old,
          isRead: old,
          createdAt: at,
        });
      }
  }
}
