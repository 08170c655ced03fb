// The native side of push messaging, as in an app that was built with Firebase's service files.
import { answerHarmlessly } from './fallback.ts';

export const PUSH_TOKEN = 'the-phone';

export interface PushMessage {
  messageId: string;
  data: Record<string, string>;
}

/** `openedBy` is the message whose tap started the app. Firebase lists a module's methods, so each is named here. */
export function firebaseModules(openedBy: PushMessage) {
  const apps = [{ appConfig: { name: '[DEFAULT]' }, options: {} }];
  return {
    NativeRNFBTurboApp: { getConstants: () => ({ NATIVE_FIREBASE_APPS: apps }) },
    NativeRNFBTurboMessaging: {
      getToken: async () => PUSH_TOKEN,
      getInitialNotification: async () => openedBy,
      subscribeToTopic: answerHarmlessly,
      signalBackgroundMessageHandlerSet: answerHarmlessly,
    },
  };
}
