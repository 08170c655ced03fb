/*
 * Loads the current team's notifications and to-dos, reports notifications as seen, reads the
 * notification settings, and registers the device for push messages. The two lists share an empty
 * state and a path builder, which takes the search text and paging from the slice itself. Reads go
 * through `read` and changes through `write`, with `need` naming the value that must exist first.
 * A registration leads on to `fetchInstance`, which reads the server's record of the same token.
 */
import { Platform } from 'react-native';
import {
  GetTeamMemberNotificationSettingDocument,
  type GetTeamMemberNotificationSettingQuery,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import type { Installation, Notification, Todo } from '@/api/records';
import { get, post, put } from '@/api/rest';
import { type LoadState, loadReducers, type ReloadState, refreshActions, reloadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice, storeData, storeError } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { write } from '../kit/write';
import { currentTeamId, teamPath } from '../shared/paths';
import { noopActionCreator } from './noopActionCreator';

/** Holds the newest 100 rows. */
interface NotificationList<Row> extends ReloadState<Row[]> {
  query: string;
  limit: number;
  offset: number;
}
/**
 * Both lists start with this object and return to it on `CLEAR`, so reducers must build new states
 * and never change it in place.
 */
const emptyList = { loading: false, loaded: false, refreshing: false, data: [], query: '', limit: 100, offset: 0 };
/**
 * Reads the paging from the state at the time of sending, so a changed query applies to the next
 * request. The text is encoded because a `&` in it would end the parameter: `a&b` gives
 * `q=a%26b&reverse=true&limit=100&offset=0`.
 */
const listPath = (s: RootState, key: 'notifications' | 'todos') => {
  const { query, limit, offset } = s[key];
  return teamPath(s, `${key}?q=${encodeURIComponent(query)}&reverse=true&limit=${limit}&offset=${offset}`);
};

interface Notifications extends NotificationList<Notification> {
  updating?: boolean;
  updated?: boolean;
}
const initialNotifications = (): Notifications => emptyList;
/**
 * `UPDATE` removes an earlier error but leaves `data` alone, so the rows don't count as seen
 * before the server has answered.
 */
const notifications = slice('notifications', initialNotifications, {
  ...reloadReducers<Notifications>(),
  UPDATE: { updating: true, error: undefined },
  UPDATE_SUCCESS: storeData<Notifications>({ updating: false, updated: true }),
  UPDATE_FAIL: storeError<Notifications>({ updating: false, updated: false }),
  CLEAR: initialNotifications,
});

export { notifications as notificationsSlice };

/**
 * Loading and refreshing use the same request and differ in their actions, which lets a screen
 * show a refresh differently from a first load.
 */
const notificationsRequest = { need: currentTeamId, send: (s: RootState) => get(listPath(s, 'notifications')) };
export const clearNotifications = () => notifications.CLEAR();
export const fetchNotifications = (): Thunk => read(notifications, { begin: 'LOAD', ...notificationsRequest });
export const refreshNotifications = (): Thunk => read(notifications, { ...refreshActions, ...notificationsRequest });
/** Tells the server that all have been seen. */
export const updateNotifications = (): Thunk =>
  write(notifications, {
    input: (s) => [s.notifications.data],
    failureText: null,
    begin: 'UPDATE',
    need: currentTeamId,
    // Sends the rows held in the state, so notifications beyond the loaded page aren't included.
    // Each row is copied because the state must not be changed: `{ id: 7, isSeen: false }` is sent
    // as `{ id: 7, isSeen: true }`.
    send: (s) =>
      put(
        listPath(s, 'notifications'),
        s.notifications.data.map((row) => ({ ...row, isSeen: true })),
      ),
  });

export const notificationSlice = slice(
  'notification',
  (): { updated: boolean; data: Partial<Notification> } => ({ updated: false, data: {} }),
  {},
);

const initialTodos = (): NotificationList<Todo> => emptyList;
/**
 * `CLEAR` returns the whole initial state, so the search text and the paging go back to their
 * defaults together with the rows.
 */
const todos = slice('todos', initialTodos, { ...reloadReducers<NotificationList<Todo>>(), CLEAR: initialTodos });

export { todos as todosSlice };

const todosRequest = { need: currentTeamId, send: (s: RootState) => get(listPath(s, 'todos')) };
export const clearTodos = () => todos.CLEAR();
export const fetchTodos = (): Thunk => read(todos, { begin: 'LOAD', ...todosRequest });
export const refreshTodos = (): Thunk => read(todos, { ...refreshActions, ...todosRequest });

type Setting = GetTeamMemberNotificationSettingQuery['getTeamMemberNotificationSetting'][number];
interface NotificationSetting extends LoadState<Setting[]> {
  updated: boolean;
  updating: boolean;
  /** The main switches for push and e-mail notifications, which the server keeps on the team record. */
  allPush: boolean;
  allEmail: boolean;
  setNotificationModalVisible: boolean;
}
const notificationSetting = slice(
  'notificationSetting',
  (): NotificationSetting => ({
    loaded: false,
    loading: false,
    updated: false,
    updating: false,
    allPush: false,
    allEmail: false,
    data: [],
    setNotificationModalVisible: false,
  }),
  loadReducers<NotificationSetting>(),
);

export { notificationSetting as notificationSettingSlice };
export const fetchNotificationSetting = (): Thunk =>
  read(notificationSetting, {
    begin: 'LOAD',
    need: currentTeamId,
    // The query takes no variables; the team is given only by the third argument. Just the list of
    // settings is returned, so `allPush` and `allEmail` aren't filled by this reply.
    send: async (s) =>
      (await request(GetTeamMemberNotificationSettingDocument, {}, currentTeamId(s))).getTeamMemberNotificationSetting,
  });
export const getShownSetNotificationModal = noopActionCreator();

/** This device's registration for push notifications. */
interface InstallationState {
  creating?: boolean;
  created: boolean;
  data: Partial<Installation>;
  updatedAt?: number;
  error?: unknown;
}
const installation = slice('installation', (): InstallationState => ({ created: false, data: {} }), {
  CREATE: { creating: true, error: undefined },
  // A function instead of a fixed patch, because `Date.now()` in a patch would be evaluated once,
  // when the module loads, and not at each registration.
  CREATE_SUCCESS: (s, { data }: { data: Installation }) =>
    set(s, { creating: false, created: true, updatedAt: Date.now(), data }),
  CREATE_FAIL: storeError<InstallationState>({ creating: false, created: false }),
});

export { installation as installationSlice };
export const createInstallation = (deviceToken?: string): Thunk =>
  write(installation, {
    input: () => [deviceToken],
    failureText: null,
    begin: 'CREATE',
    // The token is optional, so it is made a condition of the write. `send` and the `!` in `then`
    // rely on it being there.
    need: () => deviceToken,
    send: () => post('installations', { deviceToken, deviceType: Platform.OS }),
    // `void` drops the promise, so the registration doesn't wait for this second request. Its
    // progress and result belong to the `instance` slice.
    then: (_, actions) => void actions.fetchInstance(deviceToken!),
  });

/** The server's registration record of the push token. */
type InstanceState = LoadState<Partial<Installation>>;
export const instanceSlice = slice(
  'instance',
  (): InstanceState => ({ loaded: false, data: {} }),
  loadReducers<InstanceState>(),
);
/**
 * Needs the token and no team, since the record belongs to the device; it can therefore run before
 * a team is chosen.
 */
export const fetchInstance = (deviceToken: string): Thunk =>
  read(instanceSlice, { begin: 'LOAD', need: () => deviceToken, send: () => get(`iid/info/${deviceToken}`) });
