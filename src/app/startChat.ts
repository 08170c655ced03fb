import { Chat } from '@/api/chat/Chat';
import type { Host } from './host/createHost';
import { keepChatOutbox } from './keepChatOutbox';
import { keepChatSignedIn } from './keepChatSignedIn';

/** Ties the chat to the app's session, however that ends. Returns a function to stop. */
export function startChat(host: Host) {
  const unwatch = host.store.watch((before, after) => before.auth.user?.id !== after.auth.user?.id && Chat.signOut());
  const stopStoring = keepChatOutbox(host);
  const stopSigningIn = keepChatSignedIn(host);
  return () => {
    unwatch();
    stopStoring(); // before the sign-out, which fails the waiting messages
    stopSigningIn();
    Chat.signOut();
  };
}
