import type { CommentRecord } from '@/api/records';
import { type Reloads, reload, reloads, unlessLoaded } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice, storeError } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { type Comment, mappingComment } from '../shared/comments';
import { seenThread } from '../shared/seenThread';
import { ofEvent } from '../shared/subjects';

/** What members say about the event on show, the newest first. */
export interface EventCommentsState extends Reloads<Comment[]> {
  modalVisible: boolean;
  /** Something came since the user last looked. */
  isLatestBatch: boolean;
}
const initial = (): EventCommentsState => ({
  loaded: false,
  refreshing: false,
  modalVisible: false,
  data: [],
  isLatestBatch: false,
});

const rows = reloads<EventCommentsState>();
const eventComments = slice('eventComments', initial, {
  ...rows,
  LOAD: (s) => set(rows.LOAD(s), { refreshing: false }),
  LOAD_SUCCESS: (s, { data }: { data: CommentRecord[] }) => rows.LOAD_SUCCESS(s, { data: data.map(mappingComment) }),
  REFRESH_FAIL: storeError({ refreshing: false }),
  TOGGLE_VISIBLE: (s, { modalVisible }: { modalVisible: boolean }) => set(s, { modalVisible }),
  SHOWN_EVENT_COMMENTS: { isLatestBatch: false },
  SHOW_LATEST_BATCH: { isLatestBatch: true },
  HIDE_LATEST_BATCH: { isLatestBatch: false },
  CLEAR: initial,
});

export { eventComments as eventCommentsSlice };

const seen = seenThread('eventCommentsShownAt');
const thread = ofEvent('/comments?reverse=true');

export const fetchEventComments = (): Thunk =>
  read(eventComments, {
    begin: 'LOAD',
    ...thread,
    then: async ([newest], _, dispatch, { event }) => {
      const isNew = await seen.hasNews(event.data.id, newest);
      dispatch(isNew ? eventComments.SHOW_LATEST_BATCH() : eventComments.HIDE_LATEST_BATCH());
    },
  });
export const fetchEventCommentsIfNeeded = () => unlessLoaded((s) => s.eventComments, fetchEventComments);
export const refreshEventComments = (): Thunk => read(eventComments, { ...reload, ...thread, refuse: 'REFRESH_FAIL' });
export const clearEventComments = () => eventComments.CLEAR();
export const toggleEventCommentsModalVisible = (modalVisible: boolean) =>
  eventComments.TOGGLE_VISIBLE({ modalVisible });
/** The user looks at them now. */
export const setShownEventComments = (eventId: number) => {
  seen.look(eventId);
  return eventComments.SHOWN_EVENT_COMMENTS();
};
