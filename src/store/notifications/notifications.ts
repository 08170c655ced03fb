/*
 * Keeps the team's notification list and the two ways of marking it. `updateNotifications` sends
 * all loaded rows as seen and takes the reply as the new first page. `readNotification` marks a
 * single row as read on the server, tracks that in a slice of its own and then updates the row in
 * the list. As the two can overlap, a reply for the list never turns a read row back to unread.
 */
import type { Notification } from '@/api/records';
import { put } from '@/api/rest';
import { type OffsetList, offsetReducers } from '../kit/offsetList';
import { set, slice, storeData, storeError } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { write } from '../kit/write';
import { currentTeamId, teamPath } from '../shared/paths';
import { emptyInbox, inboxActionCreators, inboxPath } from './inboxList';

interface NotificationsState extends OffsetList<Notification> {
  updating?: boolean;
  updated?: boolean;
}
const initial = (): NotificationsState => emptyInbox();
const listReducers = offsetReducers<Notification, NotificationsState>();
/**
 * Used both for the request and for the local rows, so that the list shows what the server was
 * told. A read notification also counts as seen.
 */
const READ = { isSeen: true, isRead: true };

/** The reply's rows. What was read while it was under way stays so. */
function keepRead(s: NotificationsState, data: Notification[]) {
  // Taken from the state at the time of the reply, not of the request. If row 7 was read meanwhile
  // and the reply still has it unread, it is stored as read.
  const read = new Set(s.data.filter(({ isRead }) => isRead).map(({ id }) => id));
  return data.map((row) => (read.has(row.id) ? { ...row, ...READ } : row));
}

/**
 * The reducers below come after the spread, so they win over shared ones of the same name.
 */
const notifications = slice('notifications', initial, {
  ...listReducers,
  // An id that is not in the list changes no row, so a notification can be read without being
  // loaded here.
  SELECT: (s, { id }: { id: number }) =>
    set(s, { data: s.data.map((row) => (row.id === id ? { ...row, ...READ } : row)) }),
  UPDATE: { updating: true, offset: 0, error: undefined },
  // The reply is the first page. It replaces any further page that came meanwhile, so paging starts over.
  UPDATE_SUCCESS: (s, { data }: { data: Notification[] }) =>
    set(listReducers.LOAD_SUCCESS(s, { data: keepRead(s, data) }), { updating: false, updated: true, offset: 0 }),
  UPDATE_FAIL: storeError<NotificationsState>({ updating: false, updated: false }),
  CLEAR: initial,
});

export { notifications as notificationsSlice };

export const {
  fetch: fetchNotifications,
  fetchIfNeeded: fetchNotificationsIfNeeded,
  refresh: refreshNotifications,
  more: fetchMoreNotifications,
} = inboxActionCreators(notifications, 'notifications');
export const selectNotification = (id: number) => notifications.SELECT({ id });
export const clearNotifications = () => notifications.CLEAR();

/** Marks all loaded notifications as seen, and loads the first page anew. */
export const updateNotifications = (): Thunk =>
  write(notifications, {
    input: (s) => [s.notifications.data],
    failureText: null,
    begin: 'UPDATE',
    need: currentTeamId,
    // Sends the full rows with only `isSeen` changed. `isRead` goes out as it is, because seeing
    // the list does not mean that each entry was opened.
    send: (s) =>
      put(
        inboxPath(s, 'notifications'),
        s.notifications.data.map((row) => ({ ...row, isSeen: true })),
      ),
  });

/** The notification that was last marked as read. */
interface NotificationState {
  updating?: boolean;
  updated: boolean;
  /**
   * Empty until the first success, so any field can be missing.
   */
  data: Partial<Notification>;
  error?: unknown;
}
export const notificationSlice = slice('notification', (): NotificationState => ({ updated: false, data: {} }), {
  UPDATE: { updating: true, error: undefined },
  UPDATE_SUCCESS: storeData<NotificationState>({ updating: false, updated: true }),
  UPDATE_FAIL: storeError<NotificationState>({ updating: false, updated: false }),
});

/** After a failure the row simply stays unread. */
export const readNotification = (id: number): Thunk =>
  write(notificationSlice, {
    input: () => [id],
    failureText: null,
    begin: 'UPDATE',
    need: currentTeamId,
    send: (s) => put(teamPath(s, `notifications/${id}`), READ),
    // The row changes only once the server has accepted it, so there is nothing to roll back after
    // a failure.
    then: (_, actions) => actions.selectNotification(id),
  });
