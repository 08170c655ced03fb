// Not 'firebase/app': the push messages' package brings a newer `@firebase/app`, with which auth and database register
// themselves, while `firebase` keeps an older copy of its own.
import { deleteApp, type FirebaseOptions, initializeApp } from '@firebase/app';
import { connectAuthEmulator, initializeAuth, inMemoryPersistence, signInWithCustomToken } from 'firebase/auth';
import { forceWebSockets, getDatabase, goOffline, goOnline, onValue, type Query, ref, update } from 'firebase/database';
import { appConfig } from '@/config/appConfig';
import { logMissingSetting } from '@/config/logMissingSetting';
import { shortId } from '@/utils/ids';
import { NetworkError, SessionEndedError } from '../errors';

export type Unsubscribe = () => void;
export interface Listener<T> {
  onChange: (value: T) => void;
  /** The database has refused the read, and reports nothing more. */
  onError?: (error: unknown) => void;
}
/** New values by path. Null removes. */
export type Changes = Record<string, unknown>;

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
    return createConnection(app, () => auth.signOut());
  } catch (error) {
    void deleteApp(app);
    throw (error as { code?: string }).code === 'auth/network-request-failed' ? new NetworkError() : error;
  }
}

function createConnection(app: ReturnType<typeof initializeApp>, signOut: () => Promise<void>) {
  const database = getDatabase(app);
  let isClosed = false;
  const onClose = new Set<() => void>();

  /** The SDK would leave the promise pending for ever. */
  const untilClosed = <T>(work: Promise<T>) =>
    new Promise<T>((resolve, reject) => {
      const cancel = () => reject(new SessionEndedError());
      onClose.add(cancel);
      work.then(resolve, reject).finally(() => onClose.delete(cancel));
    });

  function follow<T>(query: Query, { onChange, onError = () => {} }: Listener<T | null>): Unsubscribe {
    const stop = onValue(query, (snapshot) => onChange(snapshot.val()), onError);
    onClose.add(stop);
    return () => void (onClose.delete(stop) && stop());
  }

  return {
    at: (path: string) => ref(database, path),
    follow,
    isClosed: () => isClosed,
    untilClosed,
    /** Answers from the cache if the data is being followed, else once the server can be reached. */
    readOnce: <T>(query: Query) =>
      untilClosed(
        new Promise<T | null>((resolve, reject) =>
          onValue(query, (snapshot) => resolve(snapshot.val()), reject, { onlyOnce: true }),
        ),
      ),
    /**
     * Writes all or nothing. This device's listeners see it at once. It resolves when the server has stored it; without
     * a connection it waits in memory.
     */
    commit: (changes: Changes) => untilClosed(update(ref(database), changes)),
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
      signOut()
        .finally(() => deleteApp(app))
        .catch(() => {});
    },
  };
}
export type Connection = ReturnType<typeof createConnection>;
