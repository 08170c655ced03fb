/*
 * Loads an event's comments into a slice and keeps a flag for whether some of them are new to the
 * user. A load stores the list, then compares its first comment with a marker of what was seen
 * before, and raises or lowers the flag. Showing the comments moves that marker and lowers the
 * flag.
 */
import type { CommentRecord } from '@/api/records';
import { type ReloadState, refreshActions, reloadReducers, unlessLoaded } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { type Comment, mappingComment } from '../shared/comments';
import { currentEventId, eventRequest } from '../shared/paths';
import { threadReadMarker } from '../shared/threadReadMarker';

/** The members' comments on an event, newest first. */
interface EventCommentsState extends ReloadState<Comment[]> {
  /** There are comments that the user hasn't seen. */
  isLatestBatch: boolean;
}
const initial = (): EventCommentsState => ({
  loaded: false,
  refreshing: false,
  data: [],
  isLatestBatch: false,
});

const reducers = reloadReducers<EventCommentsState>();
const eventComments = slice('eventComments', initial, {
  ...reducers,
  // A load can begin during a refresh, so the refresh flag is put down here, after the shared
  // reducer has run.
  LOAD: (s) => set(reducers.LOAD(s), { refreshing: false }),
  LOAD_SUCCESS: (s, { data }: { data: CommentRecord[] }) =>
    reducers.LOAD_SUCCESS(s, { data: data.map(mappingComment) }),
  SHOWN_EVENT_COMMENTS: { isLatestBatch: false },
  SHOW_LATEST_BATCH: { isLatestBatch: true },
  HIDE_LATEST_BATCH: { isLatestBatch: false },
  CLEAR: initial,
});

export { eventComments as eventCommentsSlice };

const seen = threadReadMarker('eventCommentsShownAt');
const PATH = '/comments?reverse=true';

export const fetchEventComments = (eventId?: number): Thunk =>
  read(eventComments, {
    begin: 'LOAD',
    ...eventRequest(PATH, eventId),
    // `newest` is the first row, which is the latest comment only because PATH asks for reverse
    // order. It is undefined for an event without comments.
    then: async ([newest], _, dispatch, s) => {
      // An `eventId` of 0 counts as none and falls back to the open event, as undefined does.
      const id = eventId || currentEventId(s);
      const isNew = await seen.hasUnread(id, newest);
      // The id was fixed before the await, so the result names the event that it was worked out
      // for.
      dispatch(eventComments[isNew ? 'SHOW_LATEST_BATCH' : 'HIDE_LATEST_BATCH']({ forSubject: id }));
    },
  });
export const fetchEventCommentsIfNeeded = () => unlessLoaded((s) => s.eventComments, fetchEventComments);
export const refreshEventComments = (): Thunk =>
  read(eventComments, { ...refreshActions, ...eventRequest(PATH), refuse: 'REFRESH_FAIL' });
export const clearEventComments = () => eventComments.CLEAR();
/** Marks the comments as seen. */
export const setShownEventComments = (eventId: number) => {
  // Without the marker, the next load would find the same comments unread and raise the flag
  // again.
  seen.markRead(eventId);
  return eventComments.SHOWN_EVENT_COMMENTS();
};
