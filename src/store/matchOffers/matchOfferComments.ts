import {
  CreateMatchOfferCommentDocument,
  DeleteMatchOfferCommentDocument,
  GetMatchOfferCommentsDocument,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { t } from '@/i18n/t';
import { type CursorList, cursorReducers, type PageReply } from '../kit/cursorList';
import { read } from '../kit/read';
import { set, slice } from '../kit/slice';
import type { Actions, RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { findSentComment, ignoreDeletedComment } from '../shared/comments';
import { excerpt } from '../shared/failureTexts';
import { currentTeamId } from '../shared/paths';
import { offerPageParam, toOfferPage } from './offerList';
import { isHost, type MatchOfferComment } from './offerModel';
import { requestOffer } from './requests';

/** The teams' questions and answers about one offer, newest first. */
type Comments = CursorList<MatchOfferComment>;

const reducers = cursorReducers<MatchOfferComment, Comments>();
const comments = slice(
  'matchOfferComments',
  (): Comments => ({ loading: false, loaded: false, data: [], pageInfo: {} }),
  {
    ...reducers,
    LOAD_SUCCESS: (s, page: PageReply<MatchOfferComment>) => set(reducers.LOAD_SUCCESS(s, page), { error: undefined }),
    CREATE: {},
    CREATE_SUCCESS: (s, { data }: { data: MatchOfferComment }) =>
      set(s, { data: [data, ...s.data.filter(({ id }) => id !== data.id)] }),
    CREATE_FAIL: {},
    DELETE: {},
    DELETE_SUCCESS: (s, { data: { id } }: { data: { id: string } }) =>
      set(s, { data: s.data.filter((row) => row.id !== id) }),
    DELETE_FAIL: {},
  },
);

export { comments as matchOfferCommentsSlice };

async function pageOf(s: RootState, matchOfferId: string, after?: Comments['pageInfo'], size?: number) {
  const variables = { matchOfferId, pageParam: offerPageParam(after, size) };
  return toOfferPage((await request(GetMatchOfferCommentsDocument, variables, currentTeamId(s))).getMatchOfferComments);
}

export const fetchMatchOfferComments = (matchOfferId: string): Thunk =>
  read(comments, {
    subject: () => matchOfferId,
    begin: 'LOAD',
    need: currentTeamId,
    async send(s) {
      const page = await pageOf(s, matchOfferId);
      if (!page.rows.length) await requestOffer(s, matchOfferId); // a deleted offer has an empty list too
      return page;
    },
  });
/** Reloads them without a spinner, if they are still the loaded ones: at least as many as are loaded already. */
export const refreshMatchOfferComments = (matchOfferId: string): Thunk =>
  read(comments, {
    subject: () => matchOfferId,
    ok: 'LOAD_SUCCESS',
    fail: 'LOAD_FAIL',
    need: currentTeamId,
    send: (s) => pageOf(s, matchOfferId, undefined, Math.max(10, s.matchOfferComments.data.length)),
  });
export const fetchMoreMatchOfferComments = (matchOfferId: string): Thunk =>
  read(comments, {
    subject: () => matchOfferId,
    begin: 'LOAD_MORE',
    need: currentTeamId,
    send: (s) => pageOf(s, matchOfferId, s.matchOfferComments.pageInfo),
    follows: 'LOAD_SUCCESS',
  });

function reload(matchOfferId: string, actions: Actions) {
  void actions.refreshMatchOfferComments(matchOfferId); // others may have written too
  void actions.refreshMatchOffer(matchOfferId); // its number of comments
  void actions.refreshCurrentTeamMatchOffers();
}

/** `onSent` runs once the server has the comment, also after a retry. */
export function createMatchOfferComment(
  matchOfferId: string,
  content: string,
  onSent: () => void,
): WriteThunk<MatchOfferComment> {
  async function send(s: RootState) {
    const teamId = currentTeamId(s)!;
    const { data } = s.matchOffer;
    const offer = data?.id === matchOfferId ? data : await requestOffer(s, matchOfferId);
    const input = { matchOfferId, userId: s.auth.user!.id, teamId, content, isHost: isHost(offer, teamId) };
    return (await request(CreateMatchOfferCommentDocument, { input }, teamId)).createMatchOfferComment;
  }
  return write(comments, {
    subject: () => matchOfferId,
    input: () => [content],
    failureText: () => t('notSaved.openComment', { content: excerpt(content) }),
    begin: 'CREATE',
    need: currentTeamId,
    send,
    async resend(s) {
      const { rows } = await pageOf(s, matchOfferId);
      return findSentComment(s, content, rows, s.matchOfferComments.data) ?? send(s);
    },
    then(_, actions) {
      onSent();
      reload(matchOfferId, actions);
    },
  });
}

export function deleteMatchOfferComment(matchOfferId: string, id: string): WriteThunk {
  const send = async (s: RootState) =>
    (await request(DeleteMatchOfferCommentDocument, { id }, currentTeamId(s))).deleteMatchOfferComment;
  return write(comments, {
    subject: () => matchOfferId,
    input: () => [id],
    failureText: 'notDeleted.openComment',
    begin: 'DELETE',
    need: currentTeamId,
    send,
    resend: (s) =>
      ignoreDeletedComment(id, send(s), () => pageOf(s, matchOfferId, {}, s.matchOfferComments.data.length + 10)),
    then: (_, actions) => reload(matchOfferId, actions),
  });
}
