import { storage } from '@/api/storage';
import { type AppStore, configureStore } from '@/store';
import { shownRecords } from '@/store/shownRecords';

const stores: AppStore[] = [];
// What has failed may be sent again by itself, which would reach the next test's server.
afterEach(() => {
  for (const { requests } of stores.splice(0)) requests.startSession();
});

/** A store as after start-up: signed in, with the team and the tabs' data loaded. */
export async function signedIn(email = 'ann@example.com') {
  storage.clearCache();
  const store = configureStore();
  stores.push(store);
  // As if every list were in view, so that it follows what is written.
  for (const key of Object.keys(shownRecords))
    store.subscribeKey(
      key,
      () => {},
      () => true,
    );
  globalThis.standIn.signIn(email);
  await store.actions.fetchMeIfNeeded();
  await settled(store);
  return store;
}

/** Waits until nothing is being loaded any more. */
export async function settled({ requests }: AppStore) {
  do await new Promise((done) => setTimeout(done, 5));
  while (requests.pendingRequests.size);
}
