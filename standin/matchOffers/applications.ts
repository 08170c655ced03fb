// Teams apply to match offers, and the host decides. An approval opens a chat room for both.
import { createRoom } from '../chat/rooms.ts';
import { orNotFound } from '../kit/httpError.ts';
import { type PageParams, toConnection } from '../kit/paging.ts';
import type { RequestContext } from '../kit/router.ts';
import { notify } from '../notifications/notify.ts';
import type { TextKey } from '../texts.ts';
import {
  type Application,
  ApplyStatus,
  getDecidingUserIds,
  isWaitingOrApproved,
  mayDecide,
  type Offer,
  refuseWith,
  requireOffer,
  toApplicationRecord,
} from './records.ts';

/** Tells those who decide for the team of `about`. */
const notifyTeamOf = (context: RequestContext, about: Offer | Application, text: TextKey, offer: Offer) =>
  notify(
    { ...context, teamId: about.teamId, to: getDecidingUserIds(context, about) },
    text,
    offer.title,
    'match_offer',
    String(offer.id),
  );

/** Opens a chat room for those who decide on either side, and notes it in the application. */
export function openMatchRoom(context: Pick<RequestContext, 'store' | 'chat'>, offer: Offer, application: Application) {
  // The application's id makes the room's id, so two applications to one offer get separate rooms:
  // application 130 gives "-offer-130".
  const chatRoomId = `-offer-${application.id}`;
  // Both teams' deciders go in, the offer's side first. The Set below drops the repeat of somebody
  // who decides for both, and the room is made under the host's team whatever team the request
  // names.
  const userIds = [offer, application].flatMap((side) => getDecidingUserIds(context, side));
  createRoom({ ...context, teamId: offer.teamId }, chatRoomId, offer.title, [...new Set(userIds)]);
  // Rows are replaced, not changed, so `application` still lacks the room's id afterwards. Callers
  // must go on with the returned row.
  return context.store.update('matchOfferApplications', application, { chatRoomId });
}

/**
 * `by` names the side that acts: its right to decide is checked, and the other side is notified.
 * The change is accepted only while the application's status equals `from`.
 */
interface StatusChange {
  by: 'host' | 'applicant';
  from: number;
  to: number;
}

/** Changes an application's status, unless somebody else has changed it first. */
const statusResolver =
  ({ by, from, to }: StatusChange) =>
  ({ offerApplicationId }: { offerApplicationId: string }, context: RequestContext) => {
    const { store } = context;
    // All lookups and checks come before the first write, so one that throws leaves the
    // application as it was.
    const row = orNotFound(store.get('matchOfferApplications', Number(offerApplicationId)));
    const offer = requireOffer(context, row.matchOfferId);
    if (!mayDecide(context, by === 'host' ? offer : row)) refuseWith(context, 'applicationNotYours');
    // No await stands between this check and the update, so two requests can't both pass it. When
    // two hosts approve at once, the second finds the status approved instead of pending and is
    // refused.
    if (row.applyStatus !== from) refuseWith(context, 'applicationDecided');
    const changed = store.update('matchOfferApplications', row, { applyStatus: to });
    // Only an approval opens a room. It writes the row a second time, so the reply is built from
    // `result`, the newest row.
    const result = to === ApplyStatus.approved ? openMatchRoom(context, offer, changed) : changed;
    notifyTeamOf(context, by === 'host' ? row : offer, 'offerAnswer', offer);
    return toApplicationRecord(result, context);
  };

export const applicationResolvers = {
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
    const applications = store.where('matchOfferApplications', { matchOfferId: offer.id });
    // Only approved applications take up a place. With `maxTeams` 2, one approved and five
    // pending, 1 >= 2 is false and another team may still apply.
    const approved = applications.filter(({ applyStatus }) => applyStatus === ApplyStatus.approved);
    if (offer.teamId === teamId) refuseWith(context, 'offerIsYours');
    if (!offer.isOpen) refuseWith(context, 'offerClosed');
    if (applications.some((row) => row.teamId === teamId && isWaitingOrApproved(row)))
      refuseWith(context, 'alreadyApplied');
    if (approved.length >= offer.maxTeams) refuseWith(context, 'offerFull');
    // The team and the user come from the context, not from the input. Pending is the status from
    // which the resolvers below let an application be approved, refused or withdrawn.
    const row = store.add('matchOfferApplications', {
      matchOfferId: offer.id,
      teamId,
      userId: user.id,
      applyStatus: ApplyStatus.pending,
    });
    notifyTeamOf(context, offer, 'offerApplication', offer);
    return toApplicationRecord(row, context);
  },
  approveMatchOfferApplication: statusResolver({ by: 'host', from: ApplyStatus.pending, to: ApplyStatus.approved }),
  disapproveMatchOfferApplication: statusResolver({ by: 'host', from: ApplyStatus.pending, to: ApplyStatus.refused }),
  cancelMatchOfferApplicationByHost: statusResolver({
    by: 'host',
    from: ApplyStatus.approved,
    to: ApplyStatus.cancelledByHost,
  }),
  withdrawMatchOfferApplication: statusResolver({
    by: 'applicant',
    from: ApplyStatus.pending,
    to: ApplyStatus.withdrawn,
  }),
};
