// Who likes an event, or the score of a game: both are kept by the event's id.
import type { GetEventLikesQuery } from '@/api/graphql/operations';
import { type CursorList, cursorReducers, pageParam, toPage } from '../kit/cursorList';
import { read } from '../kit/read';
import { slice } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { withNumericUserId } from './comments';
import { currentTeamId } from './paths';

type Connection = GetEventLikesQuery['getEventLikes'];
type Like = ReturnType<typeof withNumericUserId<Connection['edges'][number]['node']>>;

interface LikesState extends CursorList<Like> {
  total: number;
}
type ReadPage = (
  variables: { eventId: string; pageParam: ReturnType<typeof pageParam> },
  teamId?: number,
) => Promise<Connection>;

/** The slice under `key`, with its loads. Its LIKE actions are for the write of a like or unlike. */
export function likesList(key: 'eventLikes' | 'scoreLikes', readPage: ReadPage) {
  const initial = (): LikesState => ({ loading: false, loaded: false, total: 0, data: [], pageInfo: {} });
  const likes = slice(key, initial, {
    ...cursorReducers<Like, LikesState>(),
    LIKE: {},
    LIKE_SUCCESS: {},
    LIKE_FAIL: {},
    CLEAR: initial,
  });
  const pageOf = async (s: RootState, eventId: number, after?: LikesState['pageInfo']) =>
    toPage(
      await readPage({ eventId: String(eventId), pageParam: pageParam(after) }, currentTeamId(s)),
      withNumericUserId,
    );
  const fetch = (eventId: number): Thunk =>
    read(likes, {
      subject: () => eventId,
      begin: 'LOAD',
      need: currentTeamId,
      send: (s) => pageOf(s, eventId),
    });
  const fetchMore = (eventId: number): Thunk =>
    read(likes, {
      subject: () => eventId,
      begin: 'LOAD_MORE',
      need: currentTeamId,
      send: (s) => pageOf(s, eventId, s[key].pageInfo),
      follows: 'LOAD_SUCCESS',
    });
  return { likes, fetch, fetchMore };
}
