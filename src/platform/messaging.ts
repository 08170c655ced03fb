import { TurboModuleRegistry } from 'react-native';
import { logMissingSetting } from '@/config/logMissingSetting';

/** Firebase Cloud Messaging, or nothing in an app that was built without its service files. */
export function loadMessaging() {
  if (!isConfigured()) {
    logMissingSetting('Push messages', 'GOOGLE_SERVICES_JSON / GOOGLE_SERVICES_PLIST');
    return undefined;
  }
  const fcm: typeof import('@react-native-firebase/messaging') = require('@react-native-firebase/messaging');
  return { fcm, messaging: fcm.getMessaging() };
}

/** Without the files the native modules aren't linked (react-native.config.js), and the packages would throw. */
function isConfigured() {
  if (!TurboModuleRegistry.get('NativeRNFBTurboMessaging')) return false;
  const { getApps }: typeof import('@react-native-firebase/app') = require('@react-native-firebase/app');
  return getApps().length > 0;
}
