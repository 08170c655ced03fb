// Places, opponents and their players, seasons, tournaments, and the equipment of a team.
import type {
  LocationRecord,
  OpponentMemberRecord,
  OpponentRecord,
  SeasonRecord,
  TournamentRecord,
} from '../../src/api/records/index.ts';
import { toEquipmentRecord } from '../events/attendance.ts';
import { isRecord, number, readFields, text } from '../kit/fieldTypes.ts';
import { orNotFound } from '../kit/httpError.ts';
import { nullFloat, nullString } from '../kit/nullable.ts';
import { applyListQuery, resource } from '../kit/resource.ts';
import type { RequestContext, Router } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import { readFiles } from '../kit/uploads.ts';
import type { Row } from '../tables.ts';
import { cities, venues } from './places.ts';

const TEAM_PATH = 'teams/:teamId';

/**
 * The rest of the row passes through unchanged, so a column added to the table also ends up in the
 * record. Just the three fields taken out by name are converted.
 */
export const toLocationRecord = ({ placeId, latitude, longitude, ...place }: Row<'locations'>): LocationRecord => ({
  ...place,
  placeId: nullString(placeId),
  latitude: nullFloat(latitude),
  longitude: nullFloat(longitude),
});
/**
 * Fields are picked by name, so the row's teamId stays out of the record. The deletedAt key is
 * present only when it has a value, because spreading an empty string adds nothing.
 */
export const toOpponentRecord = ({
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
export const toSeasonRecord = ({ id, name, description, startsAt, endsAt }: Row<'seasons'>): SeasonRecord => ({
  id,
  name,
  description,
  startsAt,
  endsAt,
});
export const toTournamentRecord = ({ id, name, description }: Row<'tournaments'>): TournamentRecord => ({
  id,
  name,
  description,
});
/**
 * The opponent's name is looked up on each call rather than stored with the player, so renaming an
 * opponent shows up here at once. It is empty if the opponent has no row.
 */
const toOpponentMemberRecord = (member: Row<'opponentMembers'>, { store }: RequestContext): OpponentMemberRecord => ({
  id: member.id,
  name: member.name,
  number: member.number,
  position: member.position,
  bio: member.bio,
  profileImage: member.profileImage,
  opponentId: member.opponentId,
  opponentName: store.get('opponents', member.opponentId)?.name ?? '',
});

/** In individual sports a player needs no team. One without a team has an opponent row of their own. */
const addOwnOpponent = (store: Store, teamId: number, name: string) =>
  store.add('opponents', { teamId, name, opponentType: 'individual' }).id;

export function teamInfoRoutes(router: Router) {
  const { route } = router;
  resource(router, `${TEAM_PATH}/locations`, {
    table: 'locations',
    requiredFields: ['name'],
    order: 'name',
    search: ['name', 'address'],
    toRecord: toLocationRecord,
    // Fills in the country only when the placeId belongs to a known venue and the input has no
    // country. A venue in 神奈川県 gives 'Japan', one in Bristol gives an empty string, and a country
    // that was sent is never replaced.
    beforeSave: ({ placeId, country }) => {
      const place = venues.find((venue) => venue.placeId === placeId);
      return place && !country ? { country: /都|道|府|県/.test(place.address) ? 'Japan' : '' } : undefined;
    },
  });
  resource(router, `${TEAM_PATH}/opponents`, {
    table: 'opponents',
    computedFields: ['deletedAt'],
    requiredFields: ['name'],
    order: 'name',
    search: ['name', 'description'],
    toRecord: toOpponentRecord,
    // Rows marked as deleted stay in the table, so they are filtered out here. DELETE is missing
    // from the methods because the route below handles it by setting a date.
    where: ({ deletedAt }) => !deletedAt,
    only: ['GET', 'POST', 'PUT'],
  });
  // Opponents and their players are only marked as deleted, so that games keep them.
  route('DELETE', `${TEAM_PATH}/opponents/:id`, ({ store, teamId, params: { id } }) => {
    // Looking up by team and id together means that an opponent of another team counts as not
    // found. The update touches the opponent's row alone, not those of its players.
    store.update('opponents', orNotFound(store.find('opponents', { teamId, id })), {
      deletedAt: new Date().toISOString(),
    });
  });
  resource(router, `${TEAM_PATH}/opponents/:opponentId/opponentMembers`, {
    table: 'opponentMembers',
    computedFields: ['profileImage', 'deletedAt'],
    requiredFields: ['name'],
    order: 'name',
    toRecord: toOpponentMemberRecord,
    where: ({ deletedAt }) => !deletedAt,
    only: ['GET', 'POST', 'PUT'],
    // Works out the picture and the opponent of a player. When a player of a 'team-like' opponent
    // is sent with an empty opponentId, a new opponent row named after the player is added and its
    // id is used. A player whose opponent is already 'individual' gets no second one.
    beforeSave: ({ name }, { body, store, teamId }, old) => {
      const [picture] = readFiles((body as { files?: unknown }).files);
      // Only an explicit empty string means leaving. A body without opponentId does not, and
      // neither does creating a player, as there is no old row then.
      const hasLeft = !!old && isRecord(body) && body.opponentId === '';
      const isAlone = store.get('opponents', old?.opponentId ?? 0)?.opponentType === 'individual';
      const opponentId =
        hasLeft && !isAlone
          ? addOwnOpponent(store, teamId, name ?? old.name)
          : readFields({ opponentId: number }, body).opponentId;
      // Keys without a usable value are left out, so saving without a new file does not return an
      // empty profileImage, and a missing or zero opponentId is not returned either.
      return { ...(picture && { profileImage: picture.url }), ...(opponentId && { opponentId }) };
    },
  });
  route('DELETE', `${TEAM_PATH}/opponents/:opponentId/opponentMembers/:id`, ({ store, teamId, params: { id } }) => {
    store.update('opponentMembers', orNotFound(store.find('opponentMembers', { teamId, id })), {
      deletedAt: new Date().toISOString(),
    });
  });
  // Lists the players of all the team's opponents together. The filter compares deletedAt with an
  // empty string, so it relies on undeleted rows holding exactly that.
  route('GET', `${TEAM_PATH}/opponentMembers`, (call) =>
    applyListQuery(call.store.where('opponentMembers', { teamId: call.teamId, deletedAt: '' }), call.query, {
      order: 'name',
      search: ['name', 'number'],
    }).map((member) => toOpponentMemberRecord(member, call)),
  );
  route('POST', `${TEAM_PATH}/opponentMembers`, (call) => {
    const { store, teamId, body } = call;
    const {
      name,
      number: shirtNumber,
      position,
      bio,
    } = readFields({ name: text, number: text, position: text, bio: text }, body);
    const [picture] = readFiles((body as { files?: unknown }).files);
    // The opponent has to be added first, because the player's row needs its id. The returned
    // record then shows the player's own name as opponentName.
    const opponentId = addOwnOpponent(store, teamId, name);
    const profileImage = picture?.url ?? '';
    const member = { teamId, opponentId, name, number: shirtNumber, position, bio, profileImage };
    return toOpponentMemberRecord(store.add('opponentMembers', member), call);
  });
  resource(router, `${TEAM_PATH}/seasons`, {
    table: 'seasons',
    requiredFields: ['name'],
    order: 'startsAt',
    isDescending: true, // a new game starts with the first of the list
    search: ['name'],
    toRecord: toSeasonRecord,
  });
  resource(router, `${TEAM_PATH}/tournaments`, {
    table: 'tournaments',
    requiredFields: ['name'],
    order: 'name',
    search: ['name'],
    toRecord: toTournamentRecord,
  });
  resource(router, `${TEAM_PATH}/equipments`, {
    table: 'equipments',
    computedFields: ['teamMemberId'],
    requiredFields: ['name'],
    order: 'name',
    toRecord: toEquipmentRecord,
    beforeSave: (_, { body }) => readFields({ teamMemberId: number }, body), // omitting it clears the owner
  });

  // An empty search has to be ruled out explicitly, since every string includes the empty string
  // and the whole list would match. Case and outer spaces are ignored, so ' PORT ' finds
  // 'Portland'.
  const createNameMatcher = (query: URLSearchParams) => {
    const searchText = (query.get('name') ?? '').trim().toLowerCase();
    return (text: string) => !!searchText && text.toLowerCase().includes(searchText);
  };
  // Name and address are searched as one string. The answer holds just enough for a list of
  // suggestions; the placeId leads to the rest through placeDetails.
  route('GET', `${TEAM_PATH}/places`, ({ query }) => {
    const matches = createNameMatcher(query);
    return venues
      .filter(({ name, address }) => matches(`${name} ${address}`))
      .map(({ name, address, placeId }) => ({ name, address, placeId }));
  });
  // Without a placeId the query gives null, which equals no venue's id, so that request ends as
  // not found too.
  route('GET', `${TEAM_PATH}/placeDetails`, ({ query }) => {
    const { address, website, phoneNumber, location } = orNotFound(
      venues.find(({ placeId }) => placeId === query.get('placeId')),
    );
    return { address, website, phoneNumber, location };
  });
  // Both names are searched whatever the language, and the language decides only which one is
  // shown: '横浜' finds Yokohama and an English user reads 'Yokohama, Japan'. The id is called
  // place_id here, unlike the placeId of the venue routes.
  route('GET', 'cities', ({ query, language }) => {
    // A name of spaces passes this check, but the matcher then accepts nothing, so the result is
    // empty as well.
    if (!query.get('name')) return [];
    const matches = createNameMatcher(query);
    return cities
      .filter(({ city, localName }) => matches(`${city} ${localName}`))
      .map(({ city, localName, placeId }) => ({
        description: language === 'ja' ? localName : city,
        place_id: placeId,
      }));
  });
}
