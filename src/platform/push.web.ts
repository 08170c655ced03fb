// A browser gets no push messages. In development `npm run push` sends them through the development server, and they
// appear at the top of the window, as on a phone.
import type { PushData } from './push';

interface Message {
  title: string;
  body: string;
  data: PushData;
}

export const handleBackgroundPushes = () => {};
export const requestPushPermission = async () => {};
export const getPushToken = async (): Promise<string | undefined> => undefined;
export const onPushToken = (_listener: (token: string) => void) => () => {};
export const subscribeToTopic = (_topic: string) => {};
export const showForegroundPushes = (_getColor: () => string) => () => {};
export const clearIconBadge = () => {};

export function onPushOpened(take: (data: PushData) => void) {
  if (!__DEV__ || typeof EventSource === 'undefined') return () => {};
  const messages = new EventSource('/push-messages');
  messages.onmessage = ({ data }) => show(JSON.parse(data), take);
  return () => messages.close();
}

function show({ title, body, data }: Message, take: (data: PushData) => void) {
  const banner = document.createElement('button');
  // Above the dialogs, which have 9999.
  banner.style.cssText =
    'position:fixed;top:8px;left:8px;right:8px;z-index:10000;padding:12px 16px;border:0;border-radius:16px;text-align:left;' +
    'font:14px/20px system-ui;white-space:pre-line;background:#fffffff2;color:#000;box-shadow:0 4px 16px #0006';
  banner.textContent = `${title}\n${body}`;
  const timer = setTimeout(() => banner.remove(), 8000);
  banner.onclick = () => {
    clearTimeout(timer);
    banner.remove();
    take(data);
  };
  document.body.append(banner);
}
