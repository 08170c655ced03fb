// Teams: search, create, read, update and delete, and the list of sports.
import type { TeamRecord } from '../../src/api/records/index.ts';
import { acceptInvitations } from '../account/invitations.ts';
import { text } from '../kit/fieldTypes.ts';
import { HttpError, orNotFound, refuse } from '../kit/httpError.ts';
import { nullInt, nullString } from '../kit/nullable.ts';
import { applyListQuery, readTableFields } from '../kit/resource.ts';
import type { RequestContext, RestCall, Router } from '../kit/router.ts';
import { readFiles } from '../kit/uploads.ts';
import type { Field, Row, Table } from '../tables.ts';
import { cities } from '../teamInfo/places.ts';
import { translate } from '../texts.ts';
import { findMember, getMembers, getMembersAndGuests } from './memberQueries.ts';
import { getSportName, isIndividualSport, listSports } from './sports.ts';

/**
 * Describes a team as the current user sees it. The counts are taken from the store at each call,
 * while the role and the notification switches come from the user's own membership. Without one,
 * the role is "guest", push is null and e-mail is false.
 */
function toTeamRecord(team: Row<'teams'>, context: RequestContext): TeamRecord {
  const { store, user, language } = context;
  // The member helpers look for the team in the context. It has to be set here, because one
  // request for "myteams" or a search converts several teams.
  const teamContext = { ...context, teamId: team.id };
  const me = findMember(teamContext, user.id);
  const countRows = (table: Table) => store.where(table, { teamId: team.id }).length;
  return {
    ...team,
    sportName: getSportName(team.sportId, language),
    sportType: isIndividualSport(team.sportId) ? 'individual' : 'team',
    role: me?.role ?? 'guest',
    logo: nullString(team.logo),
    photo: nullString(team.photo),
    pushNotification: me?.pushNotification ?? null,
    emailNotification: me?.emailNotification ?? false,
    membersCount: getMembers(teamContext).length,
    familyMembersCount: store.where('families', { teamId: team.id, userId: user.id }).length,
    guestsCount: getMembersAndGuests(teamContext).filter(({ role }) => role === 'guest').length,
    equipmentsCount: countRows('equipments'),
    followersCount: countRows('followers'),
    followerApplicationsCount: store.where('followerCandidates', { kind: 'application', teamId: team.id }).length,
    followerInvitationsCount: store.where('followerCandidates', { kind: 'invitation', teamId: team.id }).length,
    applicationsCount: nullInt(countRows('applications')),
    locationsCount: nullInt(countRows('locations')),
    opponentsCount: nullInt(countRows('opponents')),
    seasonsCount: nullInt(countRows('seasons')),
    tournamentsCount: nullInt(countRows('tournaments')),
    hasCreatedEvent: countRows('events') > 0,
    hasCreatedPost: countRows('posts') > 0,
  };
}

/**
 * What a client may set when it creates or changes a team. The referral code, the inviter's code
 * and the coordinates aren't listed, because the server fills them in itself.
 */
const profileFields: Field<'teams'>[] = [
  'sportId',
  'levelId',
  'name',
  'city',
  'placeId',
  'timeZone',
  'gender',
  'ageGroup',
  'foundedAt',
  'description',
  'teamType',
  'autoApproveFollow',
  'feedLink',
  'facebookUsername',
  'twitterUsername',
  'instagramUsername',
  'contactAdmin',
  'showMemberProfileImage',
  'profileMembersCount',
  'manageChatRoom',
];

/** A known `placeId` also sets the time zone, country and coordinates. */
function readProfile(body: unknown): Partial<Row<'teams'>> {
  const input = readTableFields('teams', profileFields, body);
  const { logo, photo } = (body ?? {}) as { logo?: unknown; photo?: unknown };
  // Only the first file of each counts. Without one, the key is left out of the result, so that an
  // update keeps the picture the team has.
  const [newLogo] = readFiles(logo);
  const [newPhoto] = readFiles(photo);
  // The place is spread last, so its time zone wins over one sent in the same body. An unknown
  // place adds nothing.
  const place = cities.find(({ placeId }) => placeId === input.placeId);
  return {
    ...input,
    ...(newLogo && { logo: newLogo.url }),
    ...(newPhoto && { photo: newPhoto.url }),
    ...(place && {
      timeZone: place.timeZone,
      locationCountryCode: place.country,
      locationLatitude: String(place.latitude),
      locationLongitude: String(place.longitude),
    }),
  };
}

/**
 * Different ids give different codes, since the product is only written in base 36: id 1 gives
 * 7919, which is "63Z", so the code is "KV63Z".
 */
const createReferralCode = (id: number) => `KV${(id * 7919).toString(36).toUpperCase()}`;
export function requireInviter({ store }: RequestContext, code: string) {
  return store.find('teams', { referralCode: code }) ?? refuse(400, 'Invalid referral code');
}

export function teamRoutes({ route }: Router) {
  route('GET', 'myteams', (call) => {
    // Comes before the members are read, so that a team joined by this call is already in the
    // answer.
    acceptInvitations(call);
    return call.store
      .where('members', { userId: call.user.id })
      .filter(({ leftAt }) => !leftAt)
      .map(({ teamId }) => toTeamRecord(orNotFound(call.store.get('teams', teamId)), call));
  });
  route('GET', 'teams', (call) => {
    const searchText = call.query.get('q')?.trim();
    // "12" and "#12" are tried as an id first, and a hit is the only result. A word such as
    // "Comets" becomes NaN, finds no team by id and leaves the work to the search by name.
    const teamById = call.store.get('teams', Number(searchText?.replace('#', '')));
    const teams = teamById ? [teamById] : applyListQuery(call.store.rows('teams'), call.query, { search: ['name'] });
    return teams.map((team) => toTeamRecord(team, call));
  });
  route('POST', 'teams', (call) => {
    const { store, user, body } = call;
    const code = text.read((body as { referral?: unknown }).referral);
    // The code and the name are checked before the first row is added, so a refused request leaves
    // no team behind.
    if (code) requireInviter(call, code);
    const input = readProfile(body);
    if (!input.name?.trim())
      throw new HttpError(422, [{ fieldNames: ['name'], message: translate(call.language, 'empty') }]);
    const team = store.add('teams', { ...input, inviterCode: code, locale: call.language });
    // A second step, because the code is computed from the id, which the row gets only when it is
    // added.
    const teamWithCode = store.update('teams', team, { referralCode: createReferralCode(team.id) });
    // Must come before the record is built: the creator's role and the count of members are read
    // from this table.
    store.add('members', { teamId: team.id, userId: user.id, role: 'administrator', emailNotification: true });
    return toTeamRecord(teamWithCode, call);
  });
  const requireTeam = ({ store, params: { id } }: RestCall<{ id: number }>) => orNotFound(store.get('teams', id));
  route('GET', 'teams/:id', (call) => toTeamRecord(requireTeam(call), call));
  route('PUT', 'teams/:id', (call) => {
    const old = requireTeam(call);
    // Any member may go on from here; the role only limits which fields are changed.
    const me = findMember({ ...call, teamId: old.id }, call.user.id) ?? refuse(403);
    const input = readProfile(call.body);
    // Only administrators may change the team's visibility and who manages chat rooms.
    const { teamType, manageChatRoom } = old;
    // The old values are spread last. Another member's request is still accepted, but its changes
    // to these two fields have no effect.
    const allowedChanges = me.role === 'administrator' ? input : { ...input, teamType, manageChatRoom };
    return toTeamRecord(call.store.update('teams', old, allowedChanges), call);
  });
  route('DELETE', 'teams/:id', (call) => {
    const { id } = requireTeam(call);
    // Somebody outside the team has no role at all, which differs from "administrator" too, so
    // they are refused before anything is removed.
    if (findMember({ ...call, teamId: id }, call.user.id)?.role !== 'administrator') refuse(403);
    call.store.remove('teams', { id });
    // Other teams would still see its offers, and what it has written about theirs.
    const shared = ['matchOffers', 'matchOfferApplications', 'matchOfferComments'] as const;
    // The members have to go as well: "myteams" looks up the team of each membership, and one
    // without its team would end the whole request as not found.
    for (const table of ['members', 'applications', 'invitations', ...shared] as const)
      call.store.remove(table, { teamId: id });
  });

  route('GET', 'sports', ({ language }) => listSports(language));
}
