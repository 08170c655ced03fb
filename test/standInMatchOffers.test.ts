/** The stand-in finds and refuses match offers as the server does. */
import { ApplyMatchOfferDocument, type MatchOfferFilter, SearchMatchOffersDocument } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { addOffer, joinOffers } from './seedOffers';

const { standIn } = globalThis;
const { store } = standIn;

/**
 * The fixed offset makes the instants the same wherever the tests run: 08:00 on 3 May is 23:00 UTC
 * on 2 May.
 */
const game = (from: string, to: string) => ({ eventStartsAt: `${from}:00+09:00`, eventEndsAt: `${to}:00+09:00` });
const kawasaki = { locationLatitude: '35.53', locationLongitude: '139.7' };
/**
 * The level is part of this place, so the filter for level 5 finds only the offer in Osaka.
 */
const osaka = { locationLatitude: '34.69', locationLongitude: '135.5', levelId: 5 };
const yokohama = { latitude: 35.44, longitude: 139.64 };

// Kawasaki is about 11 km from the centre in Yokohama, within 30, and Osaka about 89 km from the
// other centre, within 100. Weekdays count from Monday as 0. "weekend" begins on a Friday evening
// and still matches Saturday, but the period leaves it out because it begins before it.
test.each<[string, MatchOfferFilter, string]>([
  ['all that is open and ahead, newest first', {}, 'weekend, sunday, undated'],
  ['near', { location: { distance: 30, centerPoint: yokohama } }, 'sunday, undated'],
  ['far', { location: { distance: 100, centerPoint: { latitude: 34, longitude: 135 } } }, 'weekend'],
  ['Sundays', { wdays: [6] }, 'sunday'], // by the host's clock: it begins on a Saturday in UTC
  ['Saturdays', { wdays: [5] }, 'weekend'],
  ['a level', { levelIds: [5] }, 'weekend'],
  ['a period', { eventPeriod: { from: '2099-05-02T00:00:00+09:00', to: '2099-05-04T00:00:00+09:00' } }, 'sunday'],
  ['another country', { countries: ['US'] }, ''],
])('the search for %s', async (_, filter, titles) => {
  joinOffers();
  // The expected titles are newest first, so they run against the order of these calls.
  addOffer('past', kawasaki, game('2020-05-03T10:00', '2020-05-03T12:00'));
  addOffer('closed', kawasaki, { isOpen: false });
  addOffer('undated', kawasaki);
  addOffer('sunday', kawasaki, game('2099-05-03T08:00', '2099-05-03T10:00'));
  addOffer('weekend', osaka, game('2099-05-01T20:00', '2099-05-02T10:00'));
  standIn.signIn('ann@example.com');
  const search = async (size: number, cursor: string | null = null) =>
    (await request(SearchMatchOffersDocument, { filter, pageParam: { cursor, before: false, size } }))
      .searchMatchOffers;

  const { edges, totalCount } = await search(10);
  expect(edges.map(({ node }) => node.title).join(', ')).toBe(titles);
  // A page of size 0 has no edges but still tells the full count.
  expect(await search(0)).toMatchObject({ edges: [], totalCount });
  // The page after a cursor begins behind that edge, so the first cursor leads to the second
  // offer.
  if (edges.length > 1) expect((await search(1, edges[0]!.cursor)).edges).toEqual([edges[1]]);
});

test('a team applies once, to an open offer of another team that still wants opponents', async () => {
  const teamId = joinOffers().id;
  standIn.signIn('ann@example.com');
  // Both outcomes become a text, so a refusal doesn't end the test and all can be compared in one
  // list.
  const apply = ({ id }: { id: number }) => {
    const input = { matchOfferId: String(id), userId: 1, teamId };
    return request(ApplyMatchOfferDocument, { matchOfferApplicationInput: input }, teamId).then(
      () => 'applied',
      ({ message }: Error) => message,
    );
  };
  const offer = addOffer('open');
  const full = addOffer('full');
  // One application with this status is enough to make the offer count as full.
  store.add('matchOfferApplications', { matchOfferId: full.id, teamId: offer.teamId, applyStatus: 10 });
  // The items are awaited one after another, so the second application to the same offer meets the
  // first.
  expect([
    await apply(offer),
    await apply(offer),
    await apply(full),
    await apply(addOffer('closed', {}, { isOpen: false })),
    await apply(addOffer('own', {}, { teamId })),
    await apply(addOffer('deleted', {}, { deletedAt: new Date().toISOString() })),
  ]).toEqual([
    'applied',
    'Your team has already applied.',
    'This match offer has found all its opponents.',
    'This match offer is closed.',
    'A team can’t apply to its own match offer.',
    'This match offer no longer exists.',
  ]);
});
