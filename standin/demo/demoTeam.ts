// Builds one team of the demo from its plan.
import { createRoom } from '../chat/rooms.ts';
import type { TargetType } from '../commentsAndLikes.ts';
import type { Backend } from '../kit/router.ts';
import type { StoredFile } from '../kit/uploads.ts';
import type { Row } from '../tables.ts';
import { createCalendar, MINUTE } from './calendar.ts';
import { addEvents } from './events.ts';
import { addPeople, createIdLookup, portraitUrl } from './people.ts';
import type { NameAndText, TeamPlan } from './plan.ts';
import { addPosts } from './posts.ts';
import { randomForMember } from './randomFor.ts';

/**
 * Stores a whole demo team from a plan that refers to people by name and to dates by week and
 * weekday. buildDemoTeam first creates the team and its members, then gathers the store, the clock
 * and the name lookups in one DemoTeam, which the later builders share. Comments, likes and drawn
 * pictures are helpers for anything that already has a stored row or a seed. Gifts look up their
 * follower in the store, so followers have to be added before them.
 */
export type SeedContext = Pick<Backend, 'store' | 'chat'>;

/** The context that a demo team's events, posts and followers are built with. */
export interface DemoTeam extends SeedContext {
  plan: TeamPlan;
  teamId: number;
  now: Date;
  dateAt: ReturnType<typeof createCalendar>;
  members: Map<string, Row<'members'>>;
  admin: Row<'members'>;
  memberIdByName: (name: string | undefined) => number;
  /** Without a name, returns the administrator's user id. */
  userIdByName: (name: string | undefined) => number;
}

/** Dates the comments at intervals after `from`, but never in the future. */
export function addComments(
  { store, teamId, now, userIdByName }: DemoTeam,
  about: TargetType,
  aboutId: number,
  from: string,
  comments: NameAndText[] = [],
) {
  comments.forEach(([name, content], i) => {
    // Both terms grow with `i`, so the comments keep the plan's order even when the cap applies.
    // If three comments follow something posted just now, all are capped and land 3, 2 and 1
    // minutes ago.
    const at = Math.min(Date.parse(from) + (i + 1) * 47 * MINUTE, now.getTime() - (comments.length - i) * MINUTE);
    const createdAt = new Date(at).toISOString();
    store.add('comments', { teamId, about, aboutId, userId: userIdByName(name), content, createdAt });
  });
}

/** `thing` tells the plan's things apart, as ids do in the store. */
export function addLikes(
  { store, teamId, members, admin }: DemoTeam,
  about: TargetType,
  aboutId: number,
  thing: string,
  probability: number,
) {
  for (const member of members.values()) {
    const { id, userId } = member;
    // The key names the thing by its place in the plan rather than by its row id, so it stays the
    // same when ids shift. The word "like" keeps this key apart from the attendance keys, which
    // start with "attend".
    if (userId && id !== admin.id && randomForMember(member, `like ${thing}`).chance(probability))
      store.add('likes', { teamId, about, aboutId, userId });
  }
}

/** Pictures attached to a post or an event. Each `seed` gives other ones. */
export const drawnPictures = ({ plan, teamId }: DemoTeam, seed: string, count = 0): StoredFile[] =>
  Array.from({ length: count }, (_, i) => {
    // The index keeps names within one call distinct: scene baseball, team 3 and seed `a` give
    // field-baseball-3-a-0.png, then -1.png. Ids start at 1 instead, and attachedFiles relies on
    // that to number its document.
    const name = `field-${plan.scene}-${teamId}-${seed}-${i}.png`;
    return { id: i + 1, name, url: `media:drawn/${name}`, fileType: 'image/png' };
  });

function addFollowers({ store, teamId, plan }: DemoTeam) {
  // `as`, `label` and `gender` are taken out here so that the spread below doesn't store them as
  // fields of a plain follower; gender only chooses the portrait.
  for (const { as, label = null, gender = 'male', ...person } of plan.followers) {
    const avatar = portraitUrl(plan.language, gender, person.email);
    const follower = { ...person, username: person.email.split('@')[0], avatar, teamId };
    if (as) store.add('followerCandidates', { ...follower, kind: as, label });
    else store.add('followers', follower);
  }
}

const shippingInfo = {
  lastName: '佐藤',
  firstName: '由紀',
  country: '日本',
  zip: '231-0001',
  province: '神奈川県',
  city: '横浜市中区港町',
  address1: '1-2-3',
  address2: 'みなとハイツ 201',
  phoneNumber: '045-000-0000',
};

function addGifts(demoTeam: DemoTeam) {
  const { store, teamId, plan, dateAt } = demoTeam;
  const picture = (product: string) => `media:drawn/ad-photo-${product}.png`;
  plan.gifts.forEach(({ from, content, products = [], status, comments }, i) => {
    const { id: followerId } = store.where('followers', { teamId }).find(({ name }) => name === from)!;
    // Each further gift is a week older: the first dates from Wednesday of last week, the second
    // from the Wednesday before. All are therefore in the past, which leaves room for their
    // comments.
    const createdAt = dateAt(`${-1 - i} wed`, '09:30');
    // A gift with a status gets the shipping address and no images of its own; one without shows
    // its first product's picture, or none if it has no products. `looks` only serves to build the
    // picture address and isn't stored.
    const gift = store.add('gifts', {
      teamId,
      followerId,
      content,
      images: status ? [] : products.slice(0, 1).map(({ looks }) => picture(looks)),
      products: products.map(({ looks, ...product }) => ({ ...product, images: [picture(looks)] })),
      approvalDeadline: dateAt('3 sun', '23:59'),
      ...(status && { status, shippingInfo }),
      createdAt,
    });
    // productsId derives from the gift's own id, which is known only once the row is added, hence
    // the second write.
    store.update('gifts', gift, { productsId: gift.id + 100_000 });
    addComments(demoTeam, 'gift', gift.id, createdAt, comments);
    addLikes(demoTeam, 'gift', gift.id, `gift ${i}`, 0.3);
  });
}

function addPointCard({ store, teamId, plan: { points }, dateAt }: DemoTeam) {
  // Compares with undefined because a plan with 0 points still gets a card.
  if (points === undefined) return;
  store.add('pointCards', { teamId, barcode: '2900481275036614', points, expiresAt: dateAt('40 sun'), used: true });
}

export function buildDemoTeam(seeding: SeedContext, now: Date, plan: TeamPlan): DemoTeam {
  const { store } = seeding;
  const dateAt = createCalendar(now);
  const { language: locale } = plan;
  const team = store.add('teams', { locale, teamType: 'private', createdAt: dateAt('-60 mon'), ...plan.team });
  const members = addPeople(store, team, plan);
  const admin = [...members.values()].find(({ role }) => role === 'administrator')!;
  const memberIdByName = createIdLookup('member', [...members.values()]);
  // Goes from name to member id to that member's user. The administrator stands in only when no
  // name is given, not when a name is unknown.
  const userIdByName = (name: string | undefined) =>
    name ? store.get('members', memberIdByName(name))!.userId : admin.userId;
  const demoTeam: DemoTeam = {
    ...seeding,
    plan,
    teamId: team.id,
    now,
    dateAt,
    members,
    admin,
    memberIdByName,
    userIdByName,
  };

  addEvents(demoTeam);
  addPosts(demoTeam);
  addFollowers(demoTeam);
  addGifts(demoTeam);
  addPointCard(demoTeam);
  plan.rooms.forEach(({ name, members: names, messages }, i) => {
    const roomMessages = messages.map(([minutesAgo, sender, text]) => ({
      from: sender ? userIdByName(sender) : 0,
      text,
      at: now.getTime() - minutesAgo * MINUTE,
    }));
    createRoom(demoTeam, `-room${team.id}${i}`, name, names.map(userIdByName), roomMessages);
  });
  for (const email of plan.applicants) {
    // An applicant whose email has no user yet is skipped, so the users must be stored before the
    // team is built.
    const applicant = store.find('users', { email });
    if (applicant) store.add('applications', { teamId: team.id, userId: applicant.id });
  }
  return demoTeam;
}
