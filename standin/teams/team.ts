// Teams, their search and their sports.
import type { TeamRecord } from '../../src/api/records/index.ts';
import { joinInvited } from '../account/invitations.ts';
import { cities } from '../directory/places.ts';
import { text } from '../kit/kinds.ts';
import { found, Refusal, refuse } from '../kit/refusal.ts';
import { given, listed } from '../kit/resource.ts';
import type { Asking, Call, Router } from '../kit/router.ts';
import { filesIn } from '../kit/uploads.ts';
import { nullNumber, nullText } from '../kit/wire.ts';
import type { Field, Row, Table } from '../tables.ts';
import { say } from '../texts.ts';
import { memberOf, members, present } from './people.ts';
import { isIndividual, sportName, sports } from './sports.ts';

function teamRecord(team: Row<'teams'>, asking: Asking): TeamRecord {
  const { store, user, language } = asking;
  const here = { ...asking, teamId: team.id };
  const me = memberOf(here, user.id);
  const of = (table: Table) => store.where(table, { teamId: team.id }).length;
  return {
    ...team,
    sportName: sportName(team.sportId, language),
    sportType: isIndividual(team.sportId) ? 'individual' : 'team',
    role: me?.role ?? 'guest',
    logo: nullText(team.logo),
    photo: nullText(team.photo),
    pushNotification: me?.pushNotification ?? null,
    emailNotification: me?.emailNotification ?? false,
    membersCount: members(here).length,
    familyMembersCount: store.where('families', { teamId: team.id, userId: user.id }).length,
    guestsCount: present(here).filter(({ role }) => role === 'guest').length,
    equipmentsCount: of('equipments'),
    followersCount: of('followers'),
    followerApplicationsCount: store.where('followerCandidates', { kind: 'application', teamId: team.id }).length,
    followerInvitationsCount: store.where('followerCandidates', { kind: 'invitation', teamId: team.id }).length,
    applicationsCount: nullNumber(of('applications')),
    locationsCount: nullNumber(of('locations')),
    opponentsCount: nullNumber(of('opponents')),
    seasonsCount: nullNumber(of('seasons')),
    tournamentsCount: nullNumber(of('tournaments')),
    hasCreatedEvent: of('events') > 0,
    hasCreatedPost: of('posts') > 0,
  };
}

const profile: Field<'teams'>[] = [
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

/** The profile as sent; a picked city brings its place on the map. */
function profileIn(body: unknown): Partial<Row<'teams'>> {
  const sent = given('teams', profile, body);
  const { logo, photo } = (body ?? {}) as { logo?: unknown; photo?: unknown };
  const [newLogo] = filesIn(logo);
  const [newPhoto] = filesIn(photo);
  const place = cities.find(({ placeId }) => placeId === sent.placeId);
  return {
    ...sent,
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

const newCode = (id: number) => `KV${(id * 7919).toString(36).toUpperCase()}`;
/** The team whose code this is. */
export function inviterOf({ store }: Asking, code: string) {
  return store.find('teams', { referralCode: code }) ?? refuse(400, 'Invalid referral code');
}

export function teamPaths({ route }: Router) {
  route('GET', 'myteams', (call) => {
    joinInvited(call);
    return call.store
      .where('members', { userId: call.user.id })
      .filter(({ leftAt }) => !leftAt)
      .map(({ teamId }) => teamRecord(found(call.store.get('teams', teamId)), call));
  });
  route('GET', 'teams', (call) => {
    const wanted = call.query.get('q')?.trim();
    const byId = call.store.get('teams', Number(wanted?.replace('#', '')));
    const teams = byId ? [byId] : listed(call.store.rows('teams'), call.query, { search: ['name'] });
    return teams.map((team) => teamRecord(team, call));
  });
  route('POST', 'teams', (call) => {
    const { store, user, body } = call;
    const code = text.read((body as { referral?: unknown }).referral);
    if (code) inviterOf(call, code);
    const sent = profileIn(body);
    if (!sent.name?.trim()) throw new Refusal(422, [{ fieldNames: ['name'], message: say(call.language, 'empty') }]);
    const team = store.add('teams', { ...sent, inviterCode: code, locale: call.language });
    const named = store.change('teams', team, { referralCode: newCode(team.id) });
    store.add('members', { teamId: team.id, userId: user.id, role: 'administrator', emailNotification: true });
    return teamRecord(named, call);
  });
  const team = ({ store, params: { id } }: Call<{ id: number }>) => found(store.get('teams', id));
  route('GET', 'teams/:id', (call) => teamRecord(team(call), call));
  route('PUT', 'teams/:id', (call) => {
    const old = team(call);
    const me = memberOf({ ...call, teamId: old.id }, call.user.id) ?? refuse(403);
    const sent = profileIn(call.body);
    // Administrators decide who sees the team, and who opens chat rooms.
    const { teamType, manageChatRoom } = old;
    const may = me.role === 'administrator' ? sent : { ...sent, teamType, manageChatRoom };
    return teamRecord(call.store.change('teams', old, may), call);
  });
  route('DELETE', 'teams/:id', (call) => {
    const { id } = team(call);
    if (memberOf({ ...call, teamId: id }, call.user.id)?.role !== 'administrator') refuse(403);
    call.store.remove('teams', { id });
    call.store.remove('members', { teamId: id });
    call.store.remove('applications', { teamId: id });
  });

  route('GET', 'sports', ({ language }) => sports(language));
}
