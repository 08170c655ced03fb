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
import { type WriteThunk, write } from '../kit/write';
import { withNumericUserId } from '../shared/comments';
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

/** By event id, while taps are under way: the last tap, and what the server is known to have. */
const pendingLikes = new Map<number, { lastTap?: object; liked: boolean; count: number }>();

/** The like shows at once, and is undone if it fails. `event` is as it was shown. */
const toggle =
  (event: Liked, liked: boolean): WriteThunk =>
  async (dispatch, _, actions) => {
    const { id, title, likesCount } = event;
    const [begin, document] = liked
      ? (['LIKE_EVENT', LikeEventDocument] as const)
      : (['UNLIKE_EVENT', UnlikeEventDocument] as const);
    const tap = { liked, count: likesCount + (liked ? 1 : -1) };
    const stored = pendingLikes.get(id) ?? { liked: !liked, count: likesCount };
    pendingLikes.set(id, Object.assign(stored, { lastTap: tap }));
    const showStored = (scoped: Actions) => {
      const hasNewerTap = (pendingLikes.get(id)?.lastTap ?? tap) !== tap;
      if (!hasNewerTap) showLike(event, stored.count, stored.liked, scoped);
    };
    showLike(event, tap.count, liked, actions);
    const outcome = await dispatch(
      write(eventLikes, {
        input: () => [id],
        failureText: () => t('notSaved.eventLike', { title }),
        queue: () => `events/${id}/like`,
        overwrites: () => `events/${id}/like`,
        begin,
        need: currentTeamId,
        send: async (s) =>
          void (await request<unknown, Variables>(document, { eventID: String(id) }, currentTeamId(s))),
        then(_, scoped) {
          Object.assign(stored, tap);
          showStored(scoped);
        },
        otherwise: (_, scoped) => showStored(scoped),
      }),
    );
    if (pendingLikes.get(id)?.lastTap === tap) pendingLikes.delete(id);
    return outcome;
  };
export const likeEvent = (event: Liked) => toggle(event, true);
export const unlikeEvent = (event: Liked) => toggle(event, false);
