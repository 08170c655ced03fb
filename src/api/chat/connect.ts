import { deleteApp, type FirebaseApp, type FirebaseOptions, initializeApp } from 'firebase/app';
import {
  type Auth,
  connectAuthEmulator,
  initializeAuth,
  inMemoryPersistence,
  signInWithCustomToken,
} from 'firebase/auth';
import { forceWebSockets, getDatabase, goOffline, goOnline, onValue, type Query, ref, update } from 'firebase/database';
import { appConfig } from '@/config/appConfig';
import { logMissingSetting } from '@/config/logMissingSetting';
import { shortId } from '@/utils/ids';
import { waitAtMost } from '@/utils/waitAtMost';
import { NetworkError, SessionEndedError } from '../errors';
import { fetchWithTimeout, readJsonBody } from '../rest';

export type Unsubscribe = () => void;
export interface Listener<T> {
  onChange: (value: T) => void;
  /** The database has refused the read, and reports nothing more. */
  onError?: (error: unknown) => void;
}
/** New values by path. Null removes. */
export type Changes = Record<string, unknown>;

/** How long a stored change may take to reach this device's own listeners. */
const ECHO_MS = 2000;

const standInURL = `${appConfig.protocol}://${appConfig.domain}`;

function getOptions(): FirebaseOptions {
  if (appConfig.hasStandInChat) return { apiKey: 'stand-in', databaseURL: `${standInURL}?ns=demo` };
  if (appConfig.FIREBASE.databaseURL) return appConfig.FIREBASE;
  logMissingSetting('Chat', 'EXPO_PUBLIC_FIREBASE_DATABASE_URL');
  throw new Error('The chat has no database');
}

let hasForcedWebSockets = false;
/** The stand-in has no long polling. The SDK takes this once, for all its instances. */
function forceWebSocketsOnce() {
  if (!hasForcedWebSockets) forceWebSockets();
  hasForcedWebSockets = true;
}

/** Each sign-in gets an SDK instance of its own, so no cached data or unsent write passes to the next user. */
export async function connect(token: string) {
  const app = initializeApp(getOptions(), `chat-${shortId()}`);
  try {
    const auth = initializeAuth(app, { persistence: inMemoryPersistence });
    if (appConfig.hasStandInChat) {
      connectAuthEmulator(auth, standInURL, { disableWarnings: true });
      forceWebSocketsOnce();
    }
    await signInWithCustomToken(auth, token);
    return createConnection(app, auth);
  } catch (error) {
    void deleteApp(app);
    throw toNetworkError(error);
  }
}

const toNetworkError = (error: unknown) =>
  (error as { code?: string }).code === 'auth/network-request-failed' ? new NetworkError() : error;

function createConnection(app: FirebaseApp, auth: Auth) {
  const database = getDatabase(app);
  const [address = '', parameters] = app.options.databaseURL!.split('?');
  let isClosed = false;
  const onClose = new Set<() => void>();

  /** The SDK would leave the promise pending for ever. */
  const untilClosed = <T>(work: Promise<T>) =>
    new Promise<T>((resolve, reject) => {
      const cancel = () => reject(new SessionEndedError());
      onClose.add(cancel);
      work.then(resolve, reject).finally(() => onClose.delete(cancel));
      if (isClosed) cancel();
    });

  function follow<T>(query: Query, { onChange, onError = () => {} }: Listener<T | null>): Unsubscribe {
    const stop = onValue(query, (snapshot) => onChange(snapshot.val()), onError);
    onClose.add(stop);
    return () => void (onClose.delete(stop) && stop());
  }

  const readOnce = <T>(query: Query) =>
    untilClosed(
      new Promise<T | null>((resolve, reject) =>
        onValue(query, (snapshot) => resolve(snapshot.val()), reject, { onlyOnce: true }),
      ),
    );

  /** A request of its own. The SDK would keep it without a connection, and repeat it by itself after a lost reply. */
  async function call<T>(method: string, path: string, changes?: Changes): Promise<T> {
    if (isClosed) throw new SessionEndedError();
    const token = await auth.currentUser!.getIdToken().catch((error) => Promise.reject(toNetworkError(error)));
    const query = [parameters, `auth=${encodeURIComponent(token)}`].filter(Boolean).join('&');
    const url = `${address.replace(/\/$/, '')}/${path}.json?${query}`;
    const reply = await fetchWithTimeout(url, { method, body: changes && JSON.stringify(changes) });
    const data = await readJsonBody(reply);
    if (reply.status >= 500) throw new NetworkError(); // trouble of its own, which passes
    if (!reply.ok) throw new Error(`The chat's database has answered ${reply.status}`);
    if (data === undefined) throw new NetworkError(); // a hotspot's sign-in page
    return data as T;
  }

  return {
    at: (path: string) => ref(database, path),
    follow,
    isClosed: () => isClosed,
    untilClosed,
    /** Answers from the cache if the data is being followed, else once the server can be reached. */
    readOnce,
    /** What the server has now. Fails without a connection. */
    readNow: <T>(path: string) => untilClosed(call<T | null>('GET', path)),
    /**
     * Writes all or nothing. Resolves once this device's listeners have seen it too, and fails without a connection. After
     * a sign-out it still tells whether the server has stored it.
     */
    async commit(changes: Changes) {
      await call('PATCH', '', changes);
      if (!isClosed) await waitAtMost(readOnce(ref(database, Object.keys(changes)[0])), ECHO_MS);
    },
    /**
     * Writes what the app notes by itself, such as that a message has been seen. This device's listeners see it at once.
     * Without a connection it waits in memory.
     */
    note: (changes: Changes) => void untilClosed(update(ref(database), changes)).catch(() => {}),
    /** Tries at once. By itself the SDK waits longer after each failure, up to five minutes. */
    reconnect() {
      goOffline(database);
      goOnline(database);
    },
    close() {
      isClosed = true;
      for (const stop of onClose) stop();
      onClose.clear();
      goOffline(database);
      auth
        .signOut()
        .finally(() => deleteApp(app))
        .catch(() => {});
    },
  };
}
export type Connection = ReturnType<typeof createConnection>;
