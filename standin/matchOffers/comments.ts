// Questions and answers about a match offer.
import { orNotFound, refuse } from '../kit/httpError.ts';
import { type PageParams, toConnection } from '../kit/paging.ts';
import type { RequestContext } from '../kit/router.ts';
import { notify } from '../notifications/notify.ts';
import { getUserProfile } from '../teams/memberQueries.ts';
import { getDecidingUserIds, requireOffer, toCommentRecord } from './records.ts';

export const offerCommentResolvers = {
  getMatchOfferComments: (
    { matchOfferId, pageParam }: { matchOfferId: string; pageParam: PageParams },
    context: RequestContext,
  ) => {
    // New rows are appended, so the table's order is oldest first. Reversing must precede the
    // paging, or the first page would hold the oldest comments.
    const newestFirst = context.store.where('matchOfferComments', { matchOfferId: Number(matchOfferId) }).toReversed();
    return toConnection(newestFirst, pageParam, (row) => toCommentRecord(row, context));
  },
  createMatchOfferComment: (
    { inputData }: { inputData: { matchOfferId: string; content: string } },
    context: RequestContext,
  ) => {
    const { store, teamId, user } = context;
    const offer = requireOffer(context, inputData.matchOfferId);
    // Decided by the team the request acts for, not by the user, and stored with the comment.
    // Later host answers use it to tell askers from hosts.
    const isHost = offer.teamId === teamId;
    const { content } = inputData;
    const row = store.add('matchOfferComments', { matchOfferId: offer.id, teamId, userId: user.id, isHost, content });
    const { name } = getUserProfile(context, user.id);
    const askers = store.where('matchOfferComments', { matchOfferId: offer.id }).filter((one) => !one.isHost);
    const tell = (of: number, to: number[]) =>
      notify({ ...context, teamId: of, to }, 'newComment', name, 'match_offer', String(offer.id));
    // A question goes to the host's deciders. An answer goes to everybody who has asked, with one
    // call per team so that each notification carries the asker's own team: askers 5 of team 2 and
    // 7 and 9 of team 3 give two calls, [5] and [7, 9].
    if (!isHost) tell(offer.teamId, getDecidingUserIds(context, offer));
    else
      for (const [of, rows] of Map.groupBy(askers, (one) => one.teamId))
        tell(
          of,
          rows.map(({ userId }) => userId),
        );
    return toCommentRecord(row, context);
  },
  deleteMatchOfferComment: ({ id }: { id: string }, context: RequestContext) => {
    const row = orNotFound(context.store.get('matchOfferComments', Number(id)));
    // Only the author may delete a comment; being the offer's host isn't enough.
    if (row.userId !== context.user.id) refuse(403);
    // The row really leaves the table, unlike a deleted offer. `row` stays usable for the reply
    // because rows are immutable.
    context.store.remove('matchOfferComments', { id: row.id });
    return toCommentRecord(row, context);
  },
};
