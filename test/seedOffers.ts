import type { Row } from '../standin/tables.ts';

const { store } = globalThis.standIn;

/** Makes the tests' team Japanese, as only those offer matches, with all that its profile needs. */
export const joinOffers = (fields: Partial<Row<'teams'>> = {}) =>
  store.update('teams', store.rows('teams')[0]!, {
    locale: 'ja',
    locationCountryCode: 'JP',
    city: 'Yokohama',
    placeId: 'city-yokohama',
    levelId: 3,
    ageGroup: 'adult',
    gender: 'coed',
    ...fields,
  });

/** An offer of another team, which is made for it. */
export function addOffer(title: string, team: Partial<Row<'teams'>> = {}, fields: Partial<Row<'matchOffers'>> = {}) {
  const user = store.find('users', { email: 'lee@example.com' })!;
  const host = store.add('teams', { ...joinOffers(), id: undefined, name: `${title} team`, ...team });
  store.add('members', { teamId: host.id, userId: user.id, name: 'Lee Moore', role: 'administrator' });
  return store.add('matchOffers', {
    teamId: host.id,
    userId: user.id,
    title,
    sportId: host.sportId,
    level: host.levelId,
    maxTeams: 1,
    isOpen: true,
    ...fields,
  });
}
