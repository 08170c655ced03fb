// Notifications for the demo teams' posts, applications, event comments, last game, newest member and gifts.
import type { DestinationObject } from '../../src/api/records/index.ts';
import { getScoreDestination } from '../scores/score.ts';
import { getMembers } from '../teams/memberQueries.ts';
import { parseLanguage, type TextKey, translate } from '../texts.ts';
import { DAY } from './calendar.ts';
import type { SeedContext } from './demoTeam.ts';

/**
 * The common shape that the different kinds of rows are brought into, so that they can be sorted
 * and sent out together.
 */
interface Activity {
  /**
   * An ISO string. The list is sorted by comparing these as text, which gives the order in time as
   * long as they share one format.
   */
  at: string;
  /** The user who caused it, and isn't notified. */
  by?: number;
  key: TextKey;
  name: string;
  object: DestinationObject;
  /**
   * The type decides the column: a number is stored as destinationId, a string as
   * destinationStrId. Gifts convert theirs to a string for this reason.
   */
  id: number | string;
}

/**
 * Collects the activities of each team in the store, sorts them oldest first and adds one
 * notification per activity and member concerned. It reads what is already stored, so it has to
 * run after the teams and their posts, comments, scores and gifts are added.
 */
export function addNotifications({ store }: SeedContext, now: Date) {
  for (const { id: teamId, locale, sportId } of store.rows('teams')) {
    const inTeam = { teamId };
    const daysAgo = (days: number) => new Date(now.getTime() - days * DAY).toISOString();
    const activities = [
      ...store.where('posts', inTeam).map(({ id, title, createdAt, userId, postType }): Activity => {
        const key = postType === 'poll' ? 'newPoll' : 'newPost';
        return { at: createdAt, by: userId, key, name: title, object: 'post', id };
      }),
      ...store.where('applications', inTeam).map(({ id, userId }): Activity => {
        const name = store.get('users', userId)?.name ?? '';
        return { at: daysAgo(0.5), by: userId, key: 'newApplication', name, object: 'team_member_application', id };
      }),
      ...store
        .where('comments', inTeam)
        .filter(({ about }) => about === 'event')
        .map(({ userId, aboutId, createdAt }): Activity => {
          // Takes the name from the membership, so a commenter who isn't in the team would make
          // this throw.
          const { name } = store.find('members', { teamId, userId })!;
          return { at: createdAt, by: userId, key: 'newComment', name, object: 'event', id: aboutId };
        }),
      ...store
        .where('scores', inTeam)
        .slice(-1)
        .map(({ id, eventId }): Activity => {
          // Only the score added last is announced, and a team without scores adds nothing. No
          // user is given as its cause, so everyone with an account hears of it.
          const name = store.get('events', eventId)!.title;
          return { at: daysAgo(0.25), key: 'newScore', name, object: getScoreDestination(sportId), id };
        }),
      ...getMembers({ store, teamId })
        .filter(({ userId }) => userId)
        .slice(-1)
        .map(
          ({ id, name, userId }): Activity => ({
            at: daysAgo(3),
            by: userId,
            key: 'newMember',
            name,
            object: 'team_member',
            id,
          }),
        ),
      ...store.where('gifts', inTeam).map(({ id, followerId, createdAt }): Activity => {
        // A gift whose follower can't be found gets an empty name rather than failing.
        const name = store.get('followers', followerId)?.name ?? '';
        return { at: createdAt, key: 'newGift', name, object: 'follower_message', id: String(id) };
      }),
      ...store.where('followerCandidates', { teamId, kind: 'application' }).map(
        ({ id, name }): Activity => ({
          at: daysAgo(4),
          key: 'followerApplication',
          name,
          object: 'follower_application',
          id,
        }),
      ),
    ].sort((a, b) => (a.at < b.at ? -1 : 1));
    for (const { at, by, key, name, object, id } of activities)
      for (const { userId, role } of getMembers({ store, teamId })) {
        // The ending matches both team_member_application and follower_application, which only
        // administrators receive. Members without a user are ruled out first, so an activity
        // without a cause never matches one of them by undefined.
        if (!userId || userId === by || (object.endsWith('_application') && role !== 'administrator')) continue;
        // With a limit of two days, the score (six hours) and applications (twelve hours) are
        // unread, while the new member (three days) and follower applications (four days) are
        // already read.
        const isOld = Date.parse(at) < now.getTime() - 2 * DAY;
        store.add('notifications', {
          ...inTeam,
          userId,
          content: translate(parseLanguage(locale), key, name),
          destinationObject: object,
          ...(typeof id === 'number' ? { destinationId: id } : { destinationStrId: id }),
          isSeen: isOld,
          isRead: isOld,
          createdAt: at,
        });
      }
  }
}
