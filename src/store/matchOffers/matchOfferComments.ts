/*
 * Connects the comments on a match offer to the shared comment thread. The thread supplies the
 * fetching, creating and removing; the code here tells it where the list lives in the state and
 * which requests to send. The slice holds one offer's comments at a time, with the cursor
 * information for reading further pages.
 */
import {
  CreateMatchOfferCommentDocument,
  DeleteMatchOfferCommentDocument,
  GetMatchOfferCommentsDocument,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import type { CursorList } from '../kit/cursorList';
import { slice } from '../kit/slice';
import type { WriteThunk } from '../kit/write';
import { commentReducers, commentThread } from '../shared/commentThread';
import { currentTeamId } from '../shared/paths';
import { offerPageParam, toOfferPage } from './offerList';
import { isHost, type MatchOfferComment } from './offerModel';
import { requestOffer } from './requests';

/** The teams' questions and answers about one offer, newest first. */
type Comments = CursorList<MatchOfferComment>;

const comments = slice(
  'matchOfferComments',
  (): Comments => ({ loading: false, loaded: false, data: [], pageInfo: {} }),
  commentReducers<MatchOfferComment, Comments>(),
);

export { comments as matchOfferCommentsSlice };

const thread = commentThread<MatchOfferComment, string>(comments, {
  list: (s) => s.matchOfferComments,
  // An empty page costs a second request, for the offer itself. Its reply is thrown away; what
  // counts is that a failure rejects this call too, so the reader gets an error and not an empty
  // list.
  async getPage(s, matchOfferId, after, size) {
    const variables = { matchOfferId, pageParam: offerPageParam(after, size) };
    const reply = await request(GetMatchOfferCommentsDocument, variables, currentTeamId(s));
    const page = toOfferPage(reply.getMatchOfferComments);
    if (!page.rows.length) await requestOffer(s, matchOfferId); // a deleted offer has an empty list too
    return page;
  },
  deleteComment: async (s, id) =>
    (await request(DeleteMatchOfferCommentDocument, { id }, currentTeamId(s))).deleteMatchOfferComment,
});

export const fetchMatchOfferComments = thread.fetch;
/** The rows that are loaded stay in view, and as many come. */
export const refreshMatchOfferComments = thread.fetch;
export const fetchMoreMatchOfferComments = thread.fetchMore;
export const deleteMatchOfferComment = (matchOfferId: string, id: string) => thread.remove(matchOfferId, id);

export const createMatchOfferComment = (matchOfferId: string, content: string): WriteThunk<MatchOfferComment> =>
  thread.create(matchOfferId, {
    content,
    // Whether the author is the host depends on the offer, so the open one is used if its id
    // matches. With offer `a` open and a comment for `b`, `b` is read from the server first. The
    // same team id goes into the input, the host check and the request, so the three can't
    // disagree. A signed-in user and a current team are required.
    async send(s, readReply) {
      const teamId = currentTeamId(s)!;
      const { data } = s.matchOffer;
      const offer = data?.id === matchOfferId ? data : await readReply(requestOffer(s, matchOfferId));
      const input = { matchOfferId, userId: s.auth.user!.id, teamId, content, isHost: isHost(offer, teamId) };
      return (await request(CreateMatchOfferCommentDocument, { input }, teamId)).createMatchOfferComment;
    },
  });
