import {
  GetEventLikesDocument,
  type GetEventLikesQuery,
  LikeEventDocument,
  UnlikeEventDocument,
  type LikeEventMutationVariables as Variables,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import type { EventRecord } from '@/api/records';
import { type CursorList, cursorRows, page, pageParam } from '../kit/cursorList';
import { read } from '../kit/read';
import { slice, storeError } from '../kit/slice';
import type { Actions, RootState, Thunk } from '../kit/types';
import { write } from '../kit/write';
import { withNumberedUser } from '../shared/comments';
import { team } from '../shared/subjects';

type Node = GetEventLikesQuery['getEventLikes']['edges'][number]['node'];
export type EventLike = ReturnType<typeof withNumberedUser<Node>>;

/** Who likes the event, and the like that is being sent. */
export interface EventLikesState extends CursorList<EventLike> {
  eventId: number | '';
  total: number;
  updating: boolean;
  updated: boolean;
}
const initial = (): EventLikesState => ({
  loading: false,
  loaded: false,
  eventId: '',
  total: 0,
  data: [],
  pageInfo: {},
  updating: false,
  updated: false,
});

const sending = { updating: true, updated: false, error: undefined };
const sent = { updating: false, updated: true };
const notSent = { updating: false, updated: false };

const eventLikes = slice('eventLikes', initial, {
  ...cursorRows<EventLike, EventLikesState>(),
  LIKE_EVENT: sending,
  LIKE_EVENT_SUCCESS: sent,
  LIKE_EVENT_FAIL: storeError(notSent),
  UNLIKE_EVENT: sending,
  UNLIKE_EVENT_SUCCESS: sent,
  UNLIKE_EVENT_FAIL: storeError(notSent),
  CLEAR: initial,
});

export { eventLikes as eventLikesSlice };
export const clearEventLikes = () => eventLikes.CLEAR();

const pageOf = async (s: RootState, eventId: number, after?: EventLikesState['pageInfo']) => {
  const variables = { eventId: String(eventId), pageParam: pageParam(after) };
  return page((await request(GetEventLikesDocument, variables, team(s))).getEventLikes, withNumberedUser);
};
export const fetchEventLikes = (eventId: number): Thunk =>
  read(eventLikes, { begin: 'LOAD', with: { of: { eventId } }, need: team, send: (s) => pageOf(s, eventId) });
export const fetchMoreEventLikes = (eventId: number): Thunk =>
  read(eventLikes, {
    begin: 'LOAD_MORE',
    need: team,
    send: (s) => pageOf(s, eventId, s.eventLikes.pageInfo),
    follows: 'LOAD_SUCCESS',
  });

type Liked = Pick<EventRecord, 'id' | 'likesCount'>;
/** Wherever the event is shown. */
function show({ id }: Liked, count: number, liked: boolean, actions: Actions) {
  actions.changeEventLikeState(count, liked, id);
  actions.changeCalendarEventLikeState(id, count, liked);
  actions.changeUpcomingEventLikeState(id, count, liked);
  actions.changeUnrespondedEventsEventLikeState(id, count, liked);
  actions.changePastEventLikeState(id, count, liked);
  actions.changeUpcomingsLikeState(id, count, liked);
}
/** The like shows at once, and goes again when the server doesn't take it. `event` is as it was shown. */
const toggle =
  (event: Liked, liked: boolean): Thunk =>
  (dispatch, _, actions) => {
    const [begin, document] = liked
      ? (['LIKE_EVENT', LikeEventDocument] as const)
      : (['UNLIKE_EVENT', UnlikeEventDocument] as const);
    const push = () => show(event, event.likesCount + (liked ? 1 : -1), liked, actions);
    let refused = false;
    push();
    return dispatch(
      write(eventLikes, {
        begin,
        need: team,
        send: async (s) => void (await request<unknown, Variables>(document, { eventID: String(event.id) }, team(s))),
        then: () => refused && push(), // sent once more
        otherwise: () => {
          refused = true;
          show(event, event.likesCount, !liked, actions);
        },
      }),
    );
  };
export const likeEvent = (event: Liked) => toggle(event, true);
export const unlikeEvent = (event: Liked) => toggle(event, false);
