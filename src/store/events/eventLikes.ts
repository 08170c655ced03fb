/*
 * Likes and unlikes an event, and holds the list of its likes. A tap goes through `toggle`, which
 * pairs a way to show a state and count on screen with the request that stores it. The write runs
 * on the same slice as the list.
 */
import {
  GetEventLikesDocument,
  LikeEventDocument,
  UnlikeEventDocument,
  type LikeEventMutationVariables as Variables,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import type { EventRecord } from '@/api/records';
import { t } from '@/i18n/t';
import type { Thunk } from '../kit/types';
import { write } from '../kit/write';
import { likesList } from '../shared/likesList';
import { optimisticToggle } from '../shared/optimisticToggle';
import { currentTeamId } from '../shared/paths';
import { eventRecord } from '../shared/recordNames';

/**
 * The arguments pass through to `request` unchanged, and only the `getEventLikes` part of the
 * reply goes on to the list.
 */
const { likes, fetch, fetchMore } = likesList(
  'eventLikes',
  async (...args) => (await request(GetEventLikesDocument, ...args)).getEventLikes,
);

export { fetch as fetchEventLikes, fetchMore as fetchMoreEventLikes, likes as eventLikesSlice };
export const clearEventLikes = () => likes.CLEAR();

type Liked = Pick<EventRecord, 'id' | 'title' | 'likesCount'>;
/** Updates the event wherever it is shown. */
const showLike =
  ({ id }: Liked, liked: boolean, count: number): Thunk<void> =>
  (_dispatch, _getState, actions) => {
    // This action takes the count first and the id last, while the five below start with the id.
    // As id and count are both numbers, the compiler wouldn't notice a swap.
    actions.changeEventLikeState(count, liked, id);
    actions.changeCalendarEventLikeState(id, count, liked);
    actions.changeUpcomingEventLikeState(id, count, liked);
    actions.changeUnrespondedEventsEventLikeState(id, count, liked);
    actions.changePastEventLikeState(id, count, liked);
    actions.changeUpcomingsLikeState(id, count, liked);
  };

/** `event` as it was shown before the tap. */
const toggle = (event: Liked, liked: boolean) =>
  optimisticToggle({
    name: `${eventRecord(event.id)}/like`,
    of: 'event',
    isOn: liked,
    count: event.likesCount,
    // The state and count come from `optimisticToggle`, not from `event`, which keeps its values
    // from before the tap.
    show: (isLiked, count) => showLike(event, isLiked, count),
    send: (options) =>
      write(likes, {
        ...options,
        // The title comes from the tapped event, so the message names the right one even if
        // another is open by then.
        failureText: () => t('notSaved.eventLike', { title: event.title }),
        begin: 'LIKE',
        need: currentTeamId,
        // The reply is dropped, so the count on screen doesn't come from it. The id is sent as a
        // string: 12 goes out as "12".
        async send(s) {
          const document = liked ? LikeEventDocument : UnlikeEventDocument;
          await request<unknown, Variables>(document, { eventID: String(event.id) }, currentTeamId(s));
        },
      }),
  });
export const likeEvent = (event: Liked) => toggle(event, true);
export const unlikeEvent = (event: Liked) => toggle(event, false);
