// Who likes an event, or the score of a game: both are kept by the event's id.
import type { GetEventLikesQuery } from '@/api/graphql/operations';
import { type CursorList, cursorActionCreators, cursorReducers, pageParam, toPage } from '../kit/cursorList';
import { slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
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
  const loads = cursorActionCreators<Like, [eventId: number]>(
    likes,
    (s) => s[key],
    async (s, after, eventId) => {
      const variables = { eventId: String(eventId), pageParam: pageParam(after) };
      return toPage(await readPage(variables, currentTeamId(s)), withNumericUserId);
    },
  );
  return {
    likes,
    fetch: (eventId: number): Thunk => loads.fetch(eventId),
    fetchMore: (eventId: number): Thunk => loads.fetchMore(eventId),
  };
}
