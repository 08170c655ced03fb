// Match offers: a host team looks for opponents.
import { orNotFound } from '../kit/httpError.ts';
import type { PageParams } from '../kit/paging.ts';
import type { RequestContext } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import {
  getTeamProfile,
  mayDecide,
  type Offer,
  refuseWith,
  requireOffer,
  toOfferConnection,
  toOfferRecord,
} from './records.ts';
import { type Filter, matchesFilter } from './search.ts';

/**
 * Deleting an offer only sets `deletedAt`, so the row is still in the table. Code that reads
 * `matchOffers` directly has to filter as this does.
 */
const getUndeletedOffers = (store: Store) => store.rows('matchOffers').filter(({ deletedAt }) => !deletedAt);

/** Also true while no date is set. */
const isAhead = ({ eventEndsAt }: Offer) => !eventEndsAt || Date.parse(eventEndsAt) > Date.now();

/**
 * `attachFiles` announces names and types only, without bytes. `deleteFiles` holds ids of
 * `matchOfferFiles` rows, as strings.
 */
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
    // Reserving gives the file its URL before any bytes exist. The upload and the attachment are
    // separate rows with ids from one counter: if the upload "plan.pdf" gets 140, the URL is
    // "media:140/plan.pdf" and the attachment's own id is 141.
    const { url, fileType } = uploads.reserve(name, contentType);
    store.add('matchOfferFiles', { matchOfferId, name, fileType, url });
  }
}
/**
 * Treats null as "not given": a new offer then takes the table's default, and an updated one keeps
 * its old value. Only top-level fields are looked at.
 */
const withoutNulls = <Values extends object>(values: Values) =>
  Object.fromEntries(Object.entries(values).filter(([, value]) => value !== null)) as Values;

function requireOwnOffer(context: RequestContext, id: string) {
  const offer = requireOffer(context, id);
  return mayDecide(context, offer) ? offer : refuseWith(context, 'offerNotYours');
}

export const offerResolvers = {
  getMatchOffers: (
    { queryParam, pageParam }: { queryParam: { teamId: number }; pageParam: PageParams },
    context: RequestContext,
  ) =>
    toOfferConnection(
      getUndeletedOffers(context.store).filter(({ teamId }) => teamId === queryParam.teamId),
      pageParam,
      context,
    ),
  getAppliedMatchOffers: ({ pageParam }: { pageParam: PageParams }, context: RequestContext) => {
    const { store, teamId } = context;
    // Applications of any status count, withdrawn and refused ones too. The Set lists an offer
    // once even if the team has applied to it repeatedly.
    const applied = new Set(store.where('matchOfferApplications', { teamId }).map(({ matchOfferId }) => matchOfferId));
    return toOfferConnection(
      getUndeletedOffers(store).filter(({ id }) => applied.has(id)),
      pageParam,
      context,
    );
  },
  // Keeps the team's offers that overlap the period, not just those inside it: one from 18:00 to
  // 20:00 matches a period from 19:00 to 23:00. A missing bound falls back to the offer's own
  // start or end and so doesn't restrict. Offers lacking either date are left out. Without a
  // `size` there is no limit.
  getMatchOffersWithinPeriod: (
    { fromDate, toDate, size }: { fromDate?: string | null; toDate?: string | null; size?: number | null },
    context: RequestContext,
  ) =>
    getUndeletedOffers(context.store)
      .filter(({ teamId }) => teamId === context.teamId)
      .filter(({ eventStartsAt: start, eventEndsAt: end }) =>
        start && end
          ? Date.parse(end) >= Date.parse(fromDate ?? start) && Date.parse(start) <= Date.parse(toDate ?? end)
          : false,
      )
      .slice(0, size ?? undefined)
      .map((offer) => toOfferRecord(offer, context)),
  getMatchOffer: ({ id }: { id: string }, context: RequestContext) => {
    const offer = context.store.get('matchOffers', Number(id));
    // A deleted offer looks the same as an unknown id: both give null rather than an error.
    return offer && !offer.deletedAt ? toOfferRecord(offer, context) : null;
  },
  searchMatchOffers: ({ filter, pageParam }: { filter: Filter; pageParam: PageParams }, context: RequestContext) => {
    const offers = getUndeletedOffers(context.store).filter(
      (offer) => offer.isOpen && isAhead(offer) && matchesFilter(offer, filter, context),
    );
    return toOfferConnection(offers, pageParam, context);
  },
  createMatchOffer: ({ inputData }: { inputData: OfferInput }, context: RequestContext) => {
    // The file lists must be split off, because the store would otherwise keep them as fields of
    // the offer's row.
    const { attachFiles, deleteFiles: _, ...offer } = withoutNulls(inputData);
    if (offer.teamId !== context.teamId) refuseWith(context, 'offerNotYours');
    // `userId` and `isOpen` follow the spread, so they win over values in the input. The row has
    // to exist before the attachments, which refer to its id.
    const row = context.store.add('matchOffers', { ...offer, userId: context.user.id, isOpen: true });
    reserveAttachments(context, row.id, attachFiles);
    return toOfferRecord(row, context);
  },
  updateMatchOffer: (
    { matchOfferId, inputData }: { matchOfferId: string; inputData: OfferInput },
    context: RequestContext,
  ) => {
    const { store } = context;
    const old = requireOwnOffer(context, matchOfferId);
    // The author and the team are taken out, so an update can't hand the offer to somebody else.
    const { attachFiles, deleteFiles, userId: _userId, teamId: _teamId, ...offer } = withoutNulls(inputData);
    // Matching on the offer as well means that the id of another offer's file removes nothing.
    // `id` stands last because the store looks up by the last field.
    for (const id of deleteFiles ?? []) store.remove('matchOfferFiles', { matchOfferId: old.id, id: Number(id) });
    reserveAttachments(context, old.id, attachFiles);
    return toOfferRecord(store.update('matchOffers', old, offer), context);
  },
  deleteMatchOffer: ({ matchOfferId }: { matchOfferId: string }, context: RequestContext) => {
    const old = requireOwnOffer(context, matchOfferId);
    // Applications, comments and files keep pointing to the row, which stays in the table.
    return toOfferRecord(context.store.update('matchOffers', old, { deletedAt: new Date().toISOString() }), context);
  },
  uploadMatchOfferFilesCompleted: ({ filesId }: { filesId?: string[] | null }, context: RequestContext) => {
    const { store } = context;
    for (const id of filesId ?? []) {
      const file = orNotFound(store.get('matchOfferFiles', Number(id)));
      // The ids may belong to different offers, so the right to decide is checked for each file's
      // own offer.
      requireOwnOffer(context, String(file.matchOfferId));
      store.update('matchOfferFiles', file, { sent: true });
    }
    return true;
  },
  getTeamProfile: ({ teamId }: { teamId: number }, context: RequestContext) => getTeamProfile(teamId, context),
};
