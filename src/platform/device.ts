import { applicationId, applicationName, nativeApplicationVersion } from 'expo-application';
import Constants from 'expo-constants';

/** The app's second edition, which has its own name in texts. */
export const isVIRA = /vira/i.test(applicationId ?? '');
/** The `appName` of texts. */
export const appName = isVIRA ? 'VIRA' : 'Kolvane';
/** The name under the app's icon. */
export const displayName = applicationName ?? appName;
export const appVersion = nativeApplicationVersion ?? Constants.expoConfig?.version ?? '';
