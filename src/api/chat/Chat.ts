// The chat's sign-in. Of this folder only this file and texts.ts may be imported for more than types: the others bring
// the database's SDK, which is loaded at the first sign-in.
import { appConstants } from '@/config/appConstants';
import { createObservable } from '@/utils/observable';
import { waitAtMost } from '@/utils/waitAtMost';
import { NetworkError, SessionEndedError } from '../errors';
import type { ChatMember } from '../records';
import type { ChatClient } from './createChatClient';

const client = createObservable<ChatClient | undefined>(undefined);
/** Counts sign-outs, so that a sign-in that ends after one is undone. */
let session = 0;

function signOut() {
  session += 1;
  const current = client.get();
  if (!current) return;
  client.set(undefined);
  current.close();
}

/** `onBadge` gets the user's unread count, and every change of it until sign-out. */
async function signIn(token: string, user: ChatMember, onBadge: (count: number) => void) {
  signOut();
  const startedIn = session;
  const connecting = import('./createChatClient').then((m) => m.createChatClient(token, user));
  const isInTime = await waitAtMost(connecting, appConstants.TIMEOUT);
  if (!isInTime || session !== startedIn) {
    connecting.then((late) => late.close()).catch(() => {});
    throw isInTime ? new SessionEndedError() : new NetworkError();
  }
  const connected = await connecting;
  connected.loadUser(onBadge);
  client.set(connected);
}

export const Chat = {
  /** The signed-in user's client; undefined while the chat is signed out. */
  client,
  signIn,
  signOut,
};
