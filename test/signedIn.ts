import { storage } from '@/api/storage';
import { type AppStore, configureStore } from '@/store';

/** A store as after start-up: signed in, with the team and the tabs' data loaded. */
export async function signedIn(email = 'ann@example.com') {
  storage.clearCache();
  const store = configureStore();
  globalThis.standIn.signIn(email);
  await store.actions.fetchMeIfNeeded();
  await settled(store);
  return store;
}

/** Waits until nothing is being loaded any more. */
export async function settled({ getState }: AppStore) {
  const isBusy = (slice: unknown) =>
    ['loading', 'refreshing', 'refresh'].some((flag) => (slice as Record<string, unknown> | undefined)?.[flag]);
  do await new Promise((done) => setTimeout(done, 5));
  while (Object.values(getState()).some(isBusy));
}
