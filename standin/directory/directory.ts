// Places, opponents and their players, seasons, tournaments, and the equipment of a team.
import type {
  LocationRecord,
  OpponentMemberRecord,
  OpponentRecord,
  SeasonRecord,
  TournamentRecord,
} from '../../src/api/records/index.ts';
import { equipmentRecord } from '../events/attendance.ts';
import { fields, number, text } from '../kit/kinds.ts';
import { found } from '../kit/refusal.ts';
import { listed, resource } from '../kit/resource.ts';
import type { Asking, Router } from '../kit/router.ts';
import { filesIn } from '../kit/uploads.ts';
import { nullReal, nullText } from '../kit/wire.ts';
import type { Row } from '../tables.ts';
import { cities, venues } from './places.ts';

/**
 * Serves the lists a team picks from when it plans events: places, opponents and their players,
 * seasons, tournaments and equipment, plus a search over built-in venues and cities. Plain tables
 * are handed to `resource`, which gets the columns, the order and a function that turns a row into
 * the record sent out. Routes are written by hand where one call touches two tables, lists across
 * opponents, or must keep a row that looks deleted. The venue list also feeds back into saving, as
 * a location with a known `placeId` can get its country from it.
 */
const T = 'teams/:teamId';

/**
 * Columns not named here pass through unchanged, so a new column of the table shows up in the
 * response by itself.
 */
export const locationRecord = ({ placeId, latitude, longitude, ...place }: Row<'locations'>): LocationRecord => ({
  ...place,
  placeId: nullText(placeId),
  latitude: nullReal(latitude),
  longitude: nullReal(longitude),
});
/**
 * Unlike a location, an opponent is copied column by column, so a new column has to be added here
 * to be sent. `deletedAt` is left out altogether while it isn't set.
 */
export const opponentRecord = ({
  id,
  name,
  description,
  opponentType,
  deletedAt,
}: Row<'opponents'>): OpponentRecord => ({
  id,
  name,
  description,
  opponentType,
  ...(deletedAt && { deletedAt }),
});
export const seasonRecord = ({ id, name, description, startsAt, endsAt }: Row<'seasons'>): SeasonRecord => ({
  id,
  name,
  description,
  startsAt,
  endsAt,
});
export const tournamentRecord = ({ id, name, description }: Row<'tournaments'>): TournamentRecord => ({
  id,
  name,
  description,
});
/**
 * The opponent's name is looked up on each call instead of being stored with the player, so
 * renaming an opponent needs no change to its players.
 */
const opponentMemberRecord = (member: Row<'opponentMembers'>, { store }: Asking): OpponentMemberRecord => ({
  id: member.id,
  name: member.name,
  number: member.number,
  position: member.position,
  bio: member.bio,
  profileImage: member.profileImage,
  opponentId: member.opponentId,
  opponentName: store.get('opponents', member.opponentId)?.name ?? '',
});

export function directoryPaths(router: Router) {
  const { route } = router;
  resource(router, `${T}/locations`, {
    table: 'locations',
    takes: ['name', 'description', 'address', 'website', 'country', 'placeId', 'latitude', 'longitude'],
    need: ['name'],
    order: 'name',
    search: ['name', 'address'],
    show: locationRecord,
    // Fills in the country when the place is a known venue and the sender gave none. An address
    // containing 東京都, for instance, matches 都 and yields 'Japan'. A country that was sent is left
    // alone.
    saving: ({ placeId, country }) => {
      const place = venues.find((venue) => venue.placeId === placeId);
      return place && !country ? { country: /都|道|府|県/.test(place.address) ? 'Japan' : '' } : undefined;
    },
  });
  resource(router, `${T}/opponents`, {
    table: 'opponents',
    takes: ['name', 'description', 'opponentType'],
    need: ['name'],
    order: 'name',
    search: ['name', 'description'],
    show: opponentRecord,
    // Deleted opponents stay in the table and are filtered out here. DELETE is missing from `only`
    // because the route below marks the row instead of removing it.
    where: ({ deletedAt }) => !deletedAt,
    only: ['GET', 'POST', 'PUT'],
  });
  /** Games keep their opponent. */
  route('DELETE', `${T}/opponents/:id`, ({ store, teamId, params: { id } }) => {
    // Looking up by `teamId` as well as `id` keeps a team from deleting another team's opponent.
    // The row has to stay, as `opponentMemberRecord` still reads its name by id.
    store.change('opponents', found(store.find('opponents', { teamId, id })), { deletedAt: new Date().toISOString() });
  });
  resource(router, `${T}/opponents/:opponentId/opponentMembers`, {
    table: 'opponentMembers',
    takes: ['name', 'number', 'position', 'bio', 'opponentId'],
    need: ['name'],
    order: 'name',
    show: opponentMemberRecord,
    // Both values are added only if they were sent, so that an edit without a picture doesn't
    // overwrite the stored one. Of several uploaded files the first counts.
    saving: (_, { body }) => {
      const [picture] = filesIn((body as { files?: unknown }).files);
      const { opponentId } = fields({ opponentId: number }, body);
      return { ...(picture && { profileImage: picture.url }), ...(opponentId && { opponentId }) };
    },
  });
  // Lists the players of all the team's opponents together. Sorting and searching work on the
  // stored rows, and the conversion to records comes last.
  route('GET', `${T}/opponentMembers`, (call) =>
    listed(call.store.where('opponentMembers', { teamId: call.teamId }), call.query, {
      order: 'name',
      search: ['name', 'number'],
    }).map((member) => opponentMemberRecord(member, call)),
  );
  /** A player of no team: of a sport where single players meet. */
  route('POST', `${T}/opponentMembers`, (call) => {
    // The opponent is created first because the player's row needs its id. Both get the same name,
    // so the person can be picked as an opponent and as a player.
    const { store, teamId, body } = call;
    // `number` is renamed to `shirt` here because the plain name is the imported field reader.
    const {
      name,
      number: shirt,
      position,
      bio,
    } = fields({ name: text, number: text, position: text, bio: text }, body);
    const [picture] = filesIn((body as { files?: unknown }).files);
    const opponent = store.add('opponents', { teamId, name, opponentType: 'individual' });
    const profileImage = picture?.url ?? '';
    const member = { teamId, opponentId: opponent.id, name, number: shirt, position, bio, profileImage };
    return opponentMemberRecord(store.add('opponentMembers', member), call);
  });
  resource(router, `${T}/seasons`, {
    table: 'seasons',
    takes: ['name', 'description', 'startsAt', 'endsAt'],
    need: ['name'],
    order: 'startsAt',
    search: ['name'],
    show: seasonRecord,
  });
  resource(router, `${T}/tournaments`, {
    table: 'tournaments',
    takes: ['name', 'description'],
    need: ['name'],
    order: 'name',
    search: ['name'],
    show: tournamentRecord,
  });
  resource(router, `${T}/equipments`, {
    table: 'equipments',
    takes: ['name', 'description', 'required'],
    need: ['name'],
    order: 'name',
    show: equipmentRecord,
    saving: (_, { body }) => fields({ teamMemberId: number }, body), // left out: nobody's
  });

  // Builds a case-insensitive test from the `name` in the query: ' Tokyo ' becomes 'tokyo' and
  // matches 'Tokyo Dome'. A blank query matches nothing; without the `!!wanted` check it would
  // match everything, since each text includes the empty one.
  const matching = (query: URLSearchParams) => {
    const wanted = (query.get('name') ?? '').trim().toLowerCase();
    return (text: string) => !!wanted && text.toLowerCase().includes(wanted);
  };
  route('GET', `${T}/places`, ({ query }) => {
    const matches = matching(query);
    return venues
      .filter(({ name, address }) => matches(`${name} ${address}`))
      .map(({ name, address, placeId }) => ({ name, address, placeId }));
  });
  // The second step after `places`: the client sends back the `placeId` it got there to fetch the
  // remaining details.
  route('GET', `${T}/placeDetails`, ({ query }) => {
    const { address, website, phoneNumber, location } = found(
      venues.find(({ placeId }) => placeId === query.get('placeId')),
    );
    return { address, website, phoneNumber, location };
  });
  route('GET', 'cities', ({ query, language }) => {
    if (!query.get('name')) return [];
    const matches = matching(query);
    // Either spelling of a city matches, but the answer uses the one for the caller's language. A
    // Japanese user who types the `city` spelling therefore gets the `local` one back.
    return cities
      .filter(({ city, local }) => matches(`${city} ${local}`))
      .map(({ city, local, placeId }) => ({ description: language === 'ja' ? local : city, place_id: placeId }));
  });
}
