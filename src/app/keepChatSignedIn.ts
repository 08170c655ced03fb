import { AppState } from 'react-native';
import { Chat } from '@/api/chat/Chat';
import type { Host } from './host/createHost';
import { isReady } from './links';

/** Lets the home screen load and render before the chat's SDK, also on a slow phone. */
const START_DELAY_MS = 2000;
const RETRY_DELAY_MS = 60_000;

/** Signs the chat in without being asked, so that the top bar can show the unread count. Returns a function to stop. */
export function keepChatSignedIn({ store: { actions, getState, watch } }: Host) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const schedule = () => {
    const { loading, error } = getState().chatSession;
    if (loading || Chat.client.get() || !isReady(getState())) {
      clearTimeout(timer);
      timer = undefined;
    } else timer ??= setTimeout(actions.connectChat, error ? RETRY_DELAY_MS : START_DELAY_MS);
  };
  schedule();
  const unwatch = watch(schedule);
  const appState = AppState.addEventListener('change', (state) => {
    if (state === 'active' && isReady(getState())) void actions.connectChat();
  });
  return () => {
    clearTimeout(timer);
    unwatch();
    appState.remove();
  };
}
