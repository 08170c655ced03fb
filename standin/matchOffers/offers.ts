// Match offers: a host team looks for an opponent, and other teams apply.
import { createRoom } from '../chat/rooms.ts';
import { orNotFound, refuse } from '../kit/httpError.ts';
import { type PageParams, toConnection } from '../kit/paging.ts';
import type { RequestContext } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import { getAdministratorIds, notify } from '../notifications/notify.ts';
import type { Row } from '../tables.ts';
import { getUserProfile } from '../teams/memberQueries.ts';
import { getLevelName } from '../teams/settings.ts';
import { getSportName } from '../teams/sports.ts';

type Offer = Row<'matchOffers'>;
type Application = Row<'matchOfferApplications'>;
const PENDING = 1;
const APPROVED = 10;
const REFUSED = 90;
const CANCELLED = 91;
const WITHDRAWN = 92;

const getTeamProfile = (id: number, { store, language }: RequestContext) => {
  const team = orNotFound(store.get('teams', id));
  return { ...team, sportName: getSportName(team.sportId, language), levelName: getLevelName(team.levelId, language) };
};
function getOfferUser(id: number, teamId: number, { store }: RequestContext) {
  const { name, picture } = getUserProfile({ store, teamId }, id);
  return { id, name, profileImageUrl: picture, email: store.get('users', id)?.email ?? '' };
}
const toApplicationRecord = (row: Application, context: RequestContext) => ({
  ...row,
  user: getOfferUser(row.userId, row.teamId, context),
  team: getTeamProfile(row.teamId, context),
  chatRoomId: row.chatRoomId || null,
});
const toFileRecord = ({ sent, url, ...file }: Row<'matchOfferFiles'>) => ({
  ...file,
  url: sent ? url : '',
  cdnUrl: sent ? url : '',
  uploadUrl: sent ? null : url,
});

function toOfferRecord(offer: Offer, context: RequestContext) {
  const { store, teamId } = context;
  const applications = store.where('matchOfferApplications', { matchOfferId: offer.id });
  const count = (...states: number[]) => applications.filter(({ applyStatus }) => states.includes(applyStatus)).length;
  const ownApplication = applications.findLast((row) => row.teamId === teamId);
  const place = store.get('locations', offer.locationId);
  return {
    ...offer,
    team: getTeamProfile(offer.teamId, context),
    user: getOfferUser(offer.userId, offer.teamId, context),
    location: place ?? null,
    attachFiles: store.where('matchOfferFiles', { matchOfferId: offer.id }).map(toFileRecord),
    commentsCount: store.where('matchOfferComments', { matchOfferId: offer.id }).length,
    appliedTeamsCount: count(PENDING, APPROVED, REFUSED),
    unapprovedTeamsCount: count(PENDING),
    approvedTeamsCount: count(APPROVED),
    application: ownApplication ? toApplicationRecord(ownApplication, context) : null,
  };
}
const getUndeletedOffers = (store: Store) => store.rows('matchOffers').filter(({ deletedAt }) => !deletedAt);
const requireOffer = ({ store }: RequestContext, id: string) => orNotFound(store.get('matchOffers', Number(id)));
const toOfferConnection = (offers: Offer[], pageParam: PageParams, context: RequestContext) => ({
  totalCount: offers.length,
  ...toConnection(offers, pageParam, (offer) => toOfferRecord(offer, context)),
});
/** The app pages these lists with `before: false` and expects the newest first. */
const newestFirst = (offers: Offer[]) => offers.toReversed();

interface Filter {
  location?: { distance: number; centerPoint: { latitude: number; longitude: number } } | null;
  countries?: string[] | null;
  sportIds?: number[] | null;
  eventPeriod?: { from: string; to: string } | null;
  wdays?: number[] | null;
  levelIds?: number[] | null;
  genders?: string[] | null;
  ageGroups?: string[] | null;
}
const RADIANS_PER_DEGREE = Math.PI / 180;
function distanceKm(a: { latitude: number; longitude: number }, b: { latitude: number; longitude: number }) {
  const [x, y] = [(b.longitude - a.longitude) * Math.cos(a.latitude * RADIANS_PER_DEGREE), b.latitude - a.latitude];
  return Math.hypot(x, y) * RADIANS_PER_DEGREE * 6371;
}
function matchesFilter(offer: Offer, filter: Filter, { store }: RequestContext) {
  const team = orNotFound(store.get('teams', offer.teamId));
  const place = store.get('locations', offer.locationId);
  const coordinates = {
    latitude: place?.latitude ?? Number(team.locationLatitude),
    longitude: place?.longitude ?? Number(team.locationLongitude),
  };
  const allows = <Value>(allowed: Value[] | null | undefined, value: Value) =>
    !allowed?.length || allowed.includes(value);
  const { eventStartsAt: start, eventEndsAt: end } = offer;
  const { location, eventPeriod, wdays } = filter;
  return (
    allows(filter.countries, team.locationCountryCode) &&
    allows(filter.sportIds, offer.sportId) &&
    allows(filter.levelIds, offer.level) &&
    allows(filter.genders, team.gender as string) &&
    allows(filter.ageGroups, team.ageGroup as string) &&
    (!location || distanceKm(location.centerPoint, coordinates) <= location.distance) &&
    (!eventPeriod || (!!start && !!end && overlaps(start, end, eventPeriod))) &&
    (!wdays?.length || (!!start && wdays.includes((new Date(start).getDay() + 6) % 7)))
  );
}
const overlaps = (start: string, end: string, { from, to }: { from: string; to: string }) =>
  Date.parse(end) >= Date.parse(from) && Date.parse(start) <= Date.parse(to);

interface OfferInput extends Partial<Omit<Offer, 'id'>> {
  attachFiles: { name: string; contentType: string }[];
  deleteFiles?: string[] | null;
}
function reserveAttachments(
  { store, uploads }: RequestContext,
  matchOfferId: number,
  files: OfferInput['attachFiles'],
) {
  for (const { name, contentType } of files) {
    const { url, fileType } = uploads.reserve(name, contentType);
    store.add('matchOfferFiles', { matchOfferId, name, fileType, url });
  }
}
const withoutNulls = <Values extends object>(values: Values) =>
  Object.fromEntries(Object.entries(values).filter(([, value]) => value !== null)) as Values;

/** Sets an application's status. Only the host team may if `byHost`, otherwise only the applying team. */
const applicationStatusResolver =
  (applyStatus: number, byHost: boolean) =>
  ({ offerApplicationId }: { offerApplicationId: string }, context: RequestContext) => {
    const { store, teamId } = context;
    const row = orNotFound(store.get('matchOfferApplications', Number(offerApplicationId)));
    const offer = orNotFound(store.get('matchOffers', row.matchOfferId));
    if (teamId !== (byHost ? offer.teamId : row.teamId)) refuse(403);
    const chatRoomId = applyStatus === APPROVED ? `-offer-${row.id}` : row.chatRoomId;
    const changed = store.update('matchOfferApplications', row, { applyStatus, chatRoomId });
    if (applyStatus === APPROVED)
      createRoom(context, chatRoomId, offer.title, [...new Set([offer.userId, row.userId])]);
    const to = [byHost ? row.userId : offer.userId];
    const recipientTeamId = byHost ? row.teamId : offer.teamId;
    notify({ ...context, teamId: recipientTeamId, to }, 'offerAnswer', offer.title, 'match_offer', String(offer.id));
    return toApplicationRecord(changed, context);
  };

export const matchOfferResolvers = {
  getMatchOffers: (
    { queryParam, pageParam }: { queryParam: { teamId: number }; pageParam: PageParams },
    context: RequestContext,
  ) =>
    toOfferConnection(
      newestFirst(getUndeletedOffers(context.store).filter(({ teamId }) => teamId === queryParam.teamId)),
      pageParam,
      context,
    ),
  getAppliedMatchOffers: ({ pageParam }: { pageParam: PageParams }, context: RequestContext) => {
    const { store, teamId } = context;
    const applied = new Set(store.where('matchOfferApplications', { teamId }).map(({ matchOfferId }) => matchOfferId));
    return toOfferConnection(
      newestFirst(getUndeletedOffers(store).filter(({ id }) => applied.has(id))),
      pageParam,
      context,
    );
  },
  getMatchOffersWithinPeriod: (
    { fromDate, toDate, size }: { fromDate?: string | null; toDate?: string | null; size?: number | null },
    context: RequestContext,
  ) =>
    getUndeletedOffers(context.store)
      .filter(({ teamId }) => teamId === context.teamId)
      .filter(({ eventStartsAt: start, eventEndsAt: end }) =>
        start && end ? overlaps(start, end, { from: fromDate ?? start, to: toDate ?? end }) : false,
      )
      .slice(0, size ?? undefined)
      .map((offer) => toOfferRecord(offer, context)),
  getMatchOffer: ({ id }: { id: string }, context: RequestContext) => {
    const offer = context.store.get('matchOffers', Number(id));
    return offer && !offer.deletedAt ? toOfferRecord(offer, context) : null;
  },
  searchMatchOffers: ({ filter, pageParam }: { filter: Filter; pageParam: PageParams }, context: RequestContext) => {
    const offers = getUndeletedOffers(context.store).filter(
      (offer) => offer.isOpen && matchesFilter(offer, filter, context),
    );
    return toOfferConnection(newestFirst(offers), pageParam, context);
  },
  createMatchOffer: ({ inputData }: { inputData: OfferInput }, context: RequestContext) => {
    const { attachFiles, deleteFiles: _, ...offer } = withoutNulls(inputData);
    if (offer.teamId !== context.teamId) refuse(403);
    const row = context.store.add('matchOffers', { ...offer, userId: context.user.id, isOpen: true });
    reserveAttachments(context, row.id, attachFiles);
    return toOfferRecord(row, context);
  },
  updateMatchOffer: (
    { matchOfferId, inputData }: { matchOfferId: string; inputData: OfferInput },
    context: RequestContext,
  ) => {
    const { store, teamId } = context;
    const old = requireOffer(context, matchOfferId);
    if (old.teamId !== teamId) refuse(403);
    const { attachFiles, deleteFiles, userId: _, ...offer } = withoutNulls(inputData);
    for (const id of deleteFiles ?? []) store.remove('matchOfferFiles', { matchOfferId: old.id, id: Number(id) });
    reserveAttachments(context, old.id, attachFiles);
    return toOfferRecord(store.update('matchOffers', old, offer), context);
  },
  deleteMatchOffer: ({ matchOfferId }: { matchOfferId: string }, context: RequestContext) => {
    const old = requireOffer(context, matchOfferId);
    if (old.teamId !== context.teamId) refuse(403);
    return toOfferRecord(context.store.update('matchOffers', old, { deletedAt: new Date().toISOString() }), context);
  },
  uploadMatchOfferFilesCompleted: ({ filesId }: { filesId?: string[] | null }, { store }: RequestContext) => {
    for (const id of filesId ?? [])
      store.update('matchOfferFiles', orNotFound(store.get('matchOfferFiles', Number(id))), { sent: true });
    return true;
  },

  getMatchOfferComments: (
    { matchOfferId, pageParam }: { matchOfferId: string; pageParam: PageParams },
    context: RequestContext,
  ) =>
    toConnection(context.store.where('matchOfferComments', { matchOfferId: Number(matchOfferId) }), pageParam, (row) =>
      toCommentRecord(row, context),
    ),
  createMatchOfferComment: (
    { inputData }: { inputData: { matchOfferId: string; content: string } },
    context: RequestContext,
  ) => {
    const { store, teamId, user } = context;
    const offer = requireOffer(context, inputData.matchOfferId);
    const isHost = offer.teamId === teamId;
    const { content } = inputData;
    return toCommentRecord(
      store.add('matchOfferComments', { matchOfferId: offer.id, teamId, userId: user.id, isHost, content }),
      context,
    );
  },
  deleteMatchOfferComment: ({ id }: { id: string }, context: RequestContext) => {
    const row = orNotFound(context.store.get('matchOfferComments', Number(id)));
    if (row.userId !== context.user.id) refuse(403);
    context.store.remove('matchOfferComments', { id: row.id });
    return toCommentRecord(row, context);
  },

  getMatchOfferApplications: (
    { matchOfferId, pageParam }: { matchOfferId: string; pageParam: PageParams },
    context: RequestContext,
  ) =>
    toConnection(
      context.store.where('matchOfferApplications', { matchOfferId: Number(matchOfferId) }),
      pageParam,
      (row) => toApplicationRecord(row, context),
    ),
  applyMatchOffer: ({ inputData }: { inputData: { matchOfferId: string } }, context: RequestContext) => {
    const { store, teamId, user } = context;
    const offer = requireOffer(context, inputData.matchOfferId);
    if (offer.teamId === teamId || !offer.isOpen) refuse(403);
    const row = store.add('matchOfferApplications', {
      matchOfferId: offer.id,
      teamId,
      userId: user.id,
      applyStatus: PENDING,
    });
    const host = { ...context, teamId: offer.teamId };
    notify(
      { ...host, to: getAdministratorIds(host) },
      'offerApplication',
      offer.title,
      'match_offer',
      String(offer.id),
    );
    return toApplicationRecord(row, context);
  },
  approveMatchOfferApplication: applicationStatusResolver(APPROVED, true),
  disapproveMatchOfferApplication: applicationStatusResolver(REFUSED, true),
  cancelMatchOfferApplicationByHost: applicationStatusResolver(CANCELLED, true),
  withdrawMatchOfferApplication: applicationStatusResolver(WITHDRAWN, false),

  getTeamProfile: ({ teamId }: { teamId: number }, context: RequestContext) => getTeamProfile(teamId, context),
};

function toCommentRecord(row: Row<'matchOfferComments'>, context: RequestContext) {
  return { ...row, user: getOfferUser(row.userId, row.teamId, context), team: getTeamProfile(row.teamId, context) };
}
