// The mock of src/platform/push.ts and links.ts, with functions that let a test send a push message or a link.
import type { PushData } from '@/platform/push';

const listeners = { push: new Set<(data: PushData) => void>(), link: new Set<(url: string) => void>() };
const listen = <T>(set: Set<T>) => {
  return (listener: T) => {
    set.add(listener);
    return () => void set.delete(listener);
  };
};

/** The user taps on a push message. */
export const tapPush = (data: PushData) => {
  for (const listener of listeners.push) listener(data);
};
/** The system hands a link to the app. */
export const openLink = (url: string) => {
  for (const listener of listeners.link) listener(url);
};

export const onPushOpened = listen(listeners.push);
export const onLink = listen(listeners.link);
export const requestPushPermission = async () => {};
export const getPushToken = async () => 'the-phone';
export const onPushToken = jest.fn((_listener: (token: string) => void) => () => {});
export const subscribeToTopic = jest.fn();
export const showForegroundPushes = () => () => {};
export const clearIconBadge = jest.fn();
