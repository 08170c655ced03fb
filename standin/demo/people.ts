// Creates a demo team's users, members and opponents.
import type { Store } from '../kit/store.ts';
import type { Row } from '../tables.ts';
import type { PersonPlan, TeamPlan } from './plan.ts';

/**
 * Stores the people of a demo team: user accounts, members with their family links, and opponents
 * with their players. addPeople walks the plan in order and calls addUser just for an email
 * address without an account, so teams that share a person must be added to the same store. Plans
 * refer to people and things by name, and createIdLookup builds the function that turns such names
 * into row ids.
 */
export function addUser(
  store: Store,
  person: PersonPlan & { email: string },
  picture: string,
  locale: string,
  createdAt: string,
) {
  const { name, email, gender = 'male', birthYear = 1990 } = person;
  const socialId = `demo-${email.split('@')[0]}`;
  return store.add('users', {
    name,
    email,
    password: 'demo',
    gender,
    birthday: `${birthYear}-04-12T00:00:00.000Z`,
    locale,
    profileImage: picture,
    confirmed: true,
    loginCount: 12,
    createdAt,
    facebook: socialId,
    apple: socialId,
  });
}

export const portraitUrl = (language: string, gender: string, seed: string) =>
  `media:drawn/person-${gender}-${language === 'ja' ? 'ja' : 'any'}-${seed}.png`;

/** Returns the members by name. A person who plays in several teams gets one account. */
export function addPeople(store: Store, { id: teamId, createdAt }: Row<'teams'>, { people, language }: TeamPlan) {
  const members = new Map<string, Row<'members'>>();
  for (const person of people) {
    // Takes out the fields that the members row shouldn't get by the spread below. The birth year
    // matters only to addUser, which receives the whole person.
    const { name, email, type, role, familyOf, gender = 'male', birthYear: _, ...memberFields } = person;
    // The size is read before this member is added, so with distinct names the seeds end in 0, 1,
    // 2 and so on.
    const picture = portraitUrl(language, gender, `${teamId}-${members.size}`);
    const user = email
      ? (store.find('users', { email }) ?? addUser(store, { ...person, email }, picture, language, createdAt))
      : undefined;
    const member = store.add('members', {
      teamId,
      userId: user?.id ?? 0,
      name,
      memberType: type,
      role,
      ...memberFields,
      profileImage: user ? '' : picture,
      pushNotification: true,
      emailNotification: true,
      createdAt,
    });
    members.set(name, member);
    // The relative must come earlier in the plan: the map holds just the people added so far, and
    // a missing one makes this throw.
    if (familyOf) store.add('families', { teamId, userId: members.get(familyOf)!.userId, teamMemberId: member.id });
  }
  return members;
}

/** The returned function throws for an unknown name, to catch typos in a plan. */
export function createIdLookup(label: string, rows: { id: number; name: string }[]) {
  const ids = new Map(rows.map(({ id, name }) => [name, id]));
  return (name: string | undefined) => {
    // An absent or empty name gives 0, the value for "no reference", and isn't treated as a typo.
    if (!name) return 0;
    const id = ids.get(name);
    if (!id) throw new Error(`demo: no ${label} is called "${name}"`);
    return id;
  };
}

export function addOpponents(store: Store, teamId: number, { opponents, language }: TeamPlan) {
  return opponents.map(({ name, description, players = [] }) => {
    const row = store.add('opponents', { teamId, name, description });
    players.forEach((player, i) => {
      const profileImage = portraitUrl(language, 'male', `${row.id}-${i}`);
      // Numbers start at 2 for the first player.
      store.add('opponentMembers', { teamId, opponentId: row.id, name: player, number: String(i + 2), profileImage });
    });
    return row;
  });
}
