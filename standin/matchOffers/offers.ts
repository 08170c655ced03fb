// Teams that look for an opponent, and those that answer them.
import { openRoom } from '../chat/rooms.ts';
import { connection, type Page } from '../kit/paging.ts';
import { found, refuse } from '../kit/refusal.ts';
import type { Asking } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import { administrators, tell } from '../notifications/tell.ts';
import type { Row } from '../tables.ts';
import { person } from '../teams/people.ts';
import { levelName } from '../teams/settings.ts';
import { sportName } from '../teams/sports.ts';

type Offer = Row<'matchOffers'>;
type Application = Row<'matchOfferApplications'>;
const OPEN = 1;
const APPROVED = 10;
const REFUSED = 90;
const CANCELLED = 91;
const WITHDRAWN = 92;

const teamOf = (id: number, { store, language }: Asking) => {
  const team = found(store.get('teams', id));
  return { ...team, sportName: sportName(team.sportId, language), levelName: levelName(team.levelId, language) };
};
function userOf(id: number, teamId: number, { store }: Asking) {
  const { name, picture } = person({ store, teamId }, id);
  return { id, name, profileImageUrl: picture, email: store.get('users', id)?.email ?? '' };
}
const application = (row: Application, asking: Asking) => ({
  ...row,
  user: userOf(row.userId, row.teamId, asking),
  team: teamOf(row.teamId, asking),
  chatRoomId: row.chatRoomId || null,
});
const fileOf = ({ sent, url, ...file }: Row<'matchOfferFiles'>) => ({
  ...file,
  url: sent ? url : '',
  cdnUrl: sent ? url : '',
  uploadUrl: sent ? null : url,
});

function offerRecord(offer: Offer, asking: Asking) {
  const { store, teamId } = asking;
  const applications = store.where('matchOfferApplications', { matchOfferId: offer.id });
  const count = (...states: number[]) => applications.filter(({ applyStatus }) => states.includes(applyStatus)).length;
  const own = applications.findLast((row) => row.teamId === teamId);
  const place = store.get('locations', offer.locationId);
  return {
    ...offer,
    team: teamOf(offer.teamId, asking),
    user: userOf(offer.userId, offer.teamId, asking),
    location: place ?? null,
    attachFiles: store.where('matchOfferFiles', { matchOfferId: offer.id }).map(fileOf),
    commentsCount: store.where('matchOfferComments', { matchOfferId: offer.id }).length,
    appliedTeamsCount: count(OPEN, APPROVED, REFUSED),
    unapprovedTeamsCount: count(OPEN),
    approvedTeamsCount: count(APPROVED),
    application: own ? application(own, asking) : null,
  };
}
const live = (store: Store) => store.rows('matchOffers').filter(({ deletedAt }) => !deletedAt);
const offerOf = ({ store }: Asking, id: string) => found(store.get('matchOffers', Number(id)));
const page = (offers: Offer[], pageParam: Page, asking: Asking) => ({
  totalCount: offers.length,
  ...connection(offers, pageParam, (offer) => offerRecord(offer, asking)),
});
/** Newest first: the lists go on with `before` false. */
const newest = (offers: Offer[]) => offers.toReversed();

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
const RADIAN = Math.PI / 180;
function kilometres(a: { latitude: number; longitude: number }, b: { latitude: number; longitude: number }) {
  const [x, y] = [(b.longitude - a.longitude) * Math.cos(a.latitude * RADIAN), b.latitude - a.latitude];
  return Math.hypot(x, y) * RADIAN * 6371;
}
function matches(offer: Offer, filter: Filter, { store }: Asking) {
  const team = found(store.get('teams', offer.teamId));
  const place = store.get('locations', offer.locationId);
  const at = {
    latitude: place?.latitude ?? Number(team.locationLatitude),
    longitude: place?.longitude ?? Number(team.locationLongitude),
  };
  const among = <Value>(wanted: Value[] | null | undefined, value: Value) => !wanted?.length || wanted.includes(value);
  const { eventStartsAt: start, eventEndsAt: end } = offer;
  const { location, eventPeriod, wdays } = filter;
  return (
    among(filter.countries, team.locationCountryCode) &&
    among(filter.sportIds, offer.sportId) &&
    among(filter.levelIds, offer.level) &&
    among(filter.genders, team.gender as string) &&
    among(filter.ageGroups, team.ageGroup as string) &&
    (!location || kilometres(location.centerPoint, at) <= location.distance) &&
    (!eventPeriod || (!!start && !!end && within(start, end, eventPeriod))) &&
    (!wdays?.length || (!!start && wdays.includes((new Date(start).getDay() + 6) % 7)))
  );
}
const within = (start: string, end: string, { from, to }: { from: string; to: string }) =>
  Date.parse(end) >= Date.parse(from) && Date.parse(start) <= Date.parse(to);

interface Input extends Partial<Omit<Offer, 'id'>> {
  attachFiles: { name: string; contentType: string }[];
  deleteFiles?: string[] | null;
}
function announce({ store, uploads }: Asking, matchOfferId: number, files: Input['attachFiles']) {
  for (const { name, contentType } of files) {
    const { url, fileType } = uploads.reserve(name, contentType);
    store.add('matchOfferFiles', { matchOfferId, name, fileType, url });
  }
}
/** What GraphQL leaves null is left out. */
const toldOf = <Given extends object>(given: Given) =>
  Object.fromEntries(Object.entries(given).filter(([, value]) => value !== null)) as Given;

/** The host answers an application: only an administrator's team may. */
const answer =
  (applyStatus: number, byHost: boolean) =>
  ({ offerApplicationId }: { offerApplicationId: string }, asking: Asking) => {
    const { store, teamId } = asking;
    const row = found(store.get('matchOfferApplications', Number(offerApplicationId)));
    const offer = found(store.get('matchOffers', row.matchOfferId));
    if (teamId !== (byHost ? offer.teamId : row.teamId)) refuse(403);
    const chatRoomId = applyStatus === APPROVED ? `-offer-${row.id}` : row.chatRoomId;
    const changed = store.change('matchOfferApplications', row, { applyStatus, chatRoomId });
    if (applyStatus === APPROVED) openRoom(asking, chatRoomId, offer.title, [...new Set([offer.userId, row.userId])]);
    const to = [byHost ? row.userId : offer.userId];
    const other = byHost ? row.teamId : offer.teamId;
    tell({ ...asking, teamId: other, to }, 'offerAnswer', offer.title, 'match_offer', String(offer.id));
    return application(changed, asking);
  };

export const matchOfferFields = {
  getMatchOffers: ({ queryParam, pageParam }: { queryParam: { teamId: number }; pageParam: Page }, asking: Asking) =>
    page(newest(live(asking.store).filter(({ teamId }) => teamId === queryParam.teamId)), pageParam, asking),
  getAppliedMatchOffers: ({ pageParam }: { pageParam: Page }, asking: Asking) => {
    const { store, teamId } = asking;
    const applied = new Set(store.where('matchOfferApplications', { teamId }).map(({ matchOfferId }) => matchOfferId));
    return page(newest(live(store).filter(({ id }) => applied.has(id))), pageParam, asking);
  },
  getMatchOffersWithinPeriod: (
    { fromDate, toDate, size }: { fromDate?: string | null; toDate?: string | null; size?: number | null },
    asking: Asking,
  ) =>
    live(asking.store)
      .filter(({ teamId }) => teamId === asking.teamId)
      .filter(({ eventStartsAt: start, eventEndsAt: end }) =>
        start && end ? within(start, end, { from: fromDate ?? start, to: toDate ?? end }) : false,
      )
      .slice(0, size ?? undefined)
      .map((offer) => offerRecord(offer, asking)),
  getMatchOffer: ({ id }: { id: string }, asking: Asking) => {
    const offer = asking.store.get('matchOffers', Number(id));
    return offer && !offer.deletedAt ? offerRecord(offer, asking) : null;
  },
  searchMatchOffers: ({ filter, pageParam }: { filter: Filter; pageParam: Page }, asking: Asking) => {
    const offers = live(asking.store).filter((offer) => offer.isOpen && matches(offer, filter, asking));
    return page(newest(offers), pageParam, asking);
  },
  createMatchOffer: ({ inputData }: { inputData: Input }, asking: Asking) => {
    const { attachFiles, deleteFiles: _, ...offer } = toldOf(inputData);
    if (offer.teamId !== asking.teamId) refuse(403);
    const row = asking.store.add('matchOffers', { ...offer, userId: asking.user.id, isOpen: true });
    announce(asking, row.id, attachFiles);
    return offerRecord(row, asking);
  },
  updateMatchOffer: ({ matchOfferId, inputData }: { matchOfferId: string; inputData: Input }, asking: Asking) => {
    const { store, teamId } = asking;
    const old = offerOf(asking, matchOfferId);
    if (old.teamId !== teamId) refuse(403);
    const { attachFiles, deleteFiles, userId: _, ...offer } = toldOf(inputData);
    for (const id of deleteFiles ?? []) store.remove('matchOfferFiles', { matchOfferId: old.id, id: Number(id) });
    announce(asking, old.id, attachFiles);
    return offerRecord(store.change('matchOffers', old, offer), asking);
  },
  deleteMatchOffer: ({ matchOfferId }: { matchOfferId: string }, asking: Asking) => {
    const old = offerOf(asking, matchOfferId);
    if (old.teamId !== asking.teamId) refuse(403);
    return offerRecord(asking.store.change('matchOffers', old, { deletedAt: new Date().toISOString() }), asking);
  },
  uploadMatchOfferFilesCompleted: ({ filesId }: { filesId?: string[] | null }, { store }: Asking) => {
    for (const id of filesId ?? [])
      store.change('matchOfferFiles', found(store.get('matchOfferFiles', Number(id))), { sent: true });
    return true;
  },

  getMatchOfferComments: ({ matchOfferId, pageParam }: { matchOfferId: string; pageParam: Page }, asking: Asking) =>
    connection(asking.store.where('matchOfferComments', { matchOfferId: Number(matchOfferId) }), pageParam, (row) =>
      comment(row, asking),
    ),
  createMatchOfferComment: (
    { inputData }: { inputData: { matchOfferId: string; content: string } },
    asking: Asking,
  ) => {
    const { store, teamId, user } = asking;
    const offer = offerOf(asking, inputData.matchOfferId);
    const isHost = offer.teamId === teamId;
    const { content } = inputData;
    return comment(
      store.add('matchOfferComments', { matchOfferId: offer.id, teamId, userId: user.id, isHost, content }),
      asking,
    );
  },
  deleteMatchOfferComment: ({ id }: { id: string }, asking: Asking) => {
    const row = found(asking.store.get('matchOfferComments', Number(id)));
    if (row.userId !== asking.user.id) refuse(403);
    asking.store.remove('matchOfferComments', { id: row.id });
    return comment(row, asking);
  },

  getMatchOfferApplications: ({ matchOfferId, pageParam }: { matchOfferId: string; pageParam: Page }, asking: Asking) =>
    connection(asking.store.where('matchOfferApplications', { matchOfferId: Number(matchOfferId) }), pageParam, (row) =>
      application(row, asking),
    ),
  applyMatchOffer: ({ inputData }: { inputData: { matchOfferId: string } }, asking: Asking) => {
    const { store, teamId, user } = asking;
    const offer = offerOf(asking, inputData.matchOfferId);
    if (offer.teamId === teamId || !offer.isOpen) refuse(403);
    const row = store.add('matchOfferApplications', {
      matchOfferId: offer.id,
      teamId,
      userId: user.id,
      applyStatus: OPEN,
    });
    const host = { ...asking, teamId: offer.teamId };
    tell({ ...host, to: administrators(host) }, 'offerApplication', offer.title, 'match_offer', String(offer.id));
    return application(row, asking);
  },
  approveMatchOfferApplication: answer(APPROVED, true),
  disapproveMatchOfferApplication: answer(REFUSED, true),
  cancelMatchOfferApplicationByHost: answer(CANCELLED, true),
  withdrawMatchOfferApplication: answer(WITHDRAWN, false),

  getTeamProfile: ({ teamId }: { teamId: number }, asking: Asking) => teamOf(teamId, asking),
};

function comment(row: Row<'matchOfferComments'>, asking: Asking) {
  return { ...row, user: userOf(row.userId, row.teamId, asking), team: teamOf(row.teamId, asking) };
}
