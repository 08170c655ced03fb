// Builds one team of the demo from its plan.
import { openRoom } from '../chat/rooms.ts';
import { chance } from '../kit/dice.ts';
import type { Server } from '../kit/router.ts';
import type { Row } from '../tables.ts';
import type { Subject } from '../talk.ts';
import { calendar, MINUTE } from './calendar.ts';
import { addEvents } from './events.ts';
import { addPeople, named } from './people.ts';
import type { ClubPlan, Said } from './plan.ts';
import { addPosts } from './posts.ts';

/**
 * Turns one plan into a stored team. The team row and its members come first, then the lookups
 * from names to ids, and with these the events, posts, followers, gifts, chat rooms and
 * applications. A Club object carries the store, the plan, one fixed `now` and the lookups to the
 * builders that run once the members exist. Comments and likes point at a row by its id, so that
 * row has to be stored before they are added.
 */
export type Seeding = Pick<Server, 'store' | 'chat'>;

/** What the parts of a team are built with. */
export interface Club extends Seeding {
  plan: ClubPlan;
  teamId: number;
  now: Date;
  when: ReturnType<typeof calendar>;
  members: Map<string, Row<'members'>>;
  admin: Row<'members'>;
  /** A member's id by name. */
  idOf: (name: string | undefined) => number;
  /** A user's id by the member's name; the administrator's without one. */
  userOf: (name: string | undefined) => number;
}

/** What followed on something: some minutes apart, and never later than now. */
export function say(
  { store, teamId, now, userOf }: Club,
  about: Subject,
  aboutId: number,
  from: string,
  comments: Said[] = [],
) {
  comments.forEach(([name, content], i) => {
    // The first term spaces comments 47 minutes apart; the second takes over when that would pass
    // `now`, and still keeps them in order. With two comments on something an hour old, the first
    // lands 13 minutes ago. The second would be 34 minutes ahead, so it becomes one minute ago.
    const at = Math.min(Date.parse(from) + (i + 1) * 47 * MINUTE, now.getTime() - (comments.length - i) * MINUTE);
    const createdAt = new Date(at).toISOString();
    store.add('comments', { teamId, about, aboutId, userId: userOf(name), content, createdAt });
  });
}
export function like({ store, teamId, members, admin }: Club, about: Subject, aboutId: number, likely: number) {
  // The draw depends on both ids: member 2 and thing 5 give 39. The administrator and members
  // without a user never like anything here.
  for (const { id, userId } of members.values())
    if (userId && id !== admin.id && chance(id * 17 + aboutId) < likely)
      store.add('likes', { teamId, about, aboutId, userId });
}

function addFollowers({ store, teamId, plan, when }: Club) {
  for (const { as, label = null, ...person } of plan.followers) {
    const avatar = `media:drawn/person-any-any-${person.email}.png`;
    const shown = { ...person, username: person.email.split('@')[0], avatar, teamId };
    if (as) store.add('followerCandidates', { ...shown, kind: as, label });
    else store.add('followers', shown);
  }
  for (const { from, content, products = [] } of plan.gifts) {
    // The loop above must have stored the followers already. Plan followers with `as` went to
    // followerCandidates instead, so a gift from one of them finds nothing and throws.
    const { id: followerId } = store.where('followers', { teamId }).find(({ name }) => name === from)!;
    const picture = (i: number) => `media:drawn/ad-card-${i}.png`;
    const gift = store.add('gifts', {
      teamId,
      followerId,
      content,
      images: products.length ? [picture(0)] : [],
      products: products.map((product, i) => ({ ...product, images: [picture(i)] })),
      approvalDeadline: when('3 sun', '23:59'),
      createdAt: when('-1 wed', '09:30'),
    });
    store.change('gifts', gift, { productsId: gift.id + 100_000 });
  }
}

export function buildClub(seeding: Seeding, now: Date, plan: ClubPlan): Club {
  const { store } = seeding;
  const when = calendar(now);
  const { language: locale } = plan;
  // plan.team is spread last, so a plan can replace the locale, team type or creation date given
  // before it.
  const team = store.add('teams', { locale, teamType: 'private', createdAt: when('-60 mon'), ...plan.team });
  const members = addPeople(store, team, plan);
  const admin = [...members.values()].find(({ role }) => role === 'administrator')!;
  const idOf = named('member', [...members.values()]);
  const userOf = (name: string | undefined) => (name ? store.get('members', idOf(name))!.userId : admin.userId);
  const club: Club = { ...seeding, plan, teamId: team.id, now, when, members, admin, idOf, userOf };

  addEvents(club);
  addPosts(club);
  addFollowers(club);
  plan.rooms.forEach(({ name, members: names, messages }, i) => {
    const said = messages.map(([ago, who, text]) => ({
      from: who ? userOf(who) : 0,
      text,
      at: now.getTime() - ago * MINUTE,
    }));
    openRoom(club, `-room${team.id}${i}`, name, names.map(userOf), said);
  });
  for (const email of plan.applicants) {
    const applicant = store.find('users', { email });
    if (applicant) store.add('applications', { teamId: team.id, userId: applicant.id });
  }
  return club;
}
