import {
  GetEventLikesDocument,
  type GetEventLikesQuery,
  LikeEventDocument,
  UnlikeEventDocument,
  type LikeEventMutationVariables as Variables,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import type { EventRecord } from '@/api/records';
import { t } from '@/i18n/t';
import { type CursorList, cursorReducers, pageParam, toPage } from '../kit/cursorList';
import { read } from '../kit/read';
import { slice, storeError } from '../kit/slice';
import type { Actions, RootState, Thunk } from '../kit/types';
import { write } from '../kit/write';
import { withNumericUserId } from '../shared/comments';
import { optimisticLike } from '../shared/optimisticLike';
import { currentTeamId } from '../shared/paths';

type Node = GetEventLikesQuery['getEventLikes']['edges'][number]['node'];
export type EventLike = ReturnType<typeof withNumericUserId<Node>>;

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
  ...cursorReducers<EventLike, EventLikesState>(),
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
  return toPage((await request(GetEventLikesDocument, variables, currentTeamId(s))).getEventLikes, withNumericUserId);
};
export const fetchEventLikes = (eventId: number): Thunk =>
  read(eventLikes, {
    subject: () => eventId,
    begin: 'LOAD',
    with: { of: { eventId } },
    need: currentTeamId,
    send: (s) => pageOf(s, eventId),
  });
export const fetchMoreEventLikes = (eventId: number): Thunk =>
  read(eventLikes, {
    subject: () => eventId,
    begin: 'LOAD_MORE',
    need: currentTeamId,
    send: (s) => pageOf(s, eventId, s.eventLikes.pageInfo),
    follows: 'LOAD_SUCCESS',
  });

type Liked = Pick<EventRecord, 'id' | 'title' | 'likesCount'>;
/** Updates the event wherever it is shown. */
function showLike({ id }: Liked, count: number, liked: boolean, actions: Actions) {
  actions.changeEventLikeState(count, liked, id);
  actions.changeCalendarEventLikeState(id, count, liked);
  actions.changeUpcomingEventLikeState(id, count, liked);
  actions.changeUnrespondedEventsEventLikeState(id, count, liked);
  actions.changePastEventLikeState(id, count, liked);
  actions.changeUpcomingsLikeState(id, count, liked);
}

/** `event` is as it was shown. */
const toggle = (event: Liked, liked: boolean) =>
  optimisticLike({
    record: `events/${event.id}`,
    liked,
    likesCount: event.likesCount,
    show: (...state) => showLike(event, ...state),
    send: (options) =>
      write(eventLikes, {
        ...options,
        failureText: () => t('notSaved.eventLike', { title: event.title }),
        begin: liked ? 'LIKE_EVENT' : 'UNLIKE_EVENT',
        need: currentTeamId,
        async send(s) {
          const document = liked ? LikeEventDocument : UnlikeEventDocument;
          await request<unknown, Variables>(document, { eventID: String(event.id) }, currentTeamId(s));
          return undefined;
        },
      }),
  });
export const likeEvent = (event: Liked) => toggle(event, true);
export const unlikeEvent = (event: Liked) => toggle(event, false);
