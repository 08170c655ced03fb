import { TurboModuleRegistry } from 'react-native';
import { missing } from '@/config/missing';

/**
 * Firebase Cloud Messaging, or nothing in an app built without its service files. Such an app lacks the native module
 * (react-native.config.js), and the package would throw, so it is only loaded where the module is there.
 */
export function loadMessaging() {
  if (!TurboModuleRegistry.get('NativeRNFBTurboMessaging')) {
    missing('Push messages', 'GOOGLE_SERVICES_JSON / GOOGLE_SERVICES_PLIST');
    return undefined;
  }
  const fcm: typeof import('@react-native-firebase/messaging') = require('@react-native-firebase/messaging');
  return { fcm, messaging: fcm.getMessaging() };
}
