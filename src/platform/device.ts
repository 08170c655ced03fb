import { applicationId, applicationName, nativeApplicationVersion } from 'expo-application';
import Constants from 'expo-constants';

/** The second edition of the app, which texts call by its own name. */
export const isVIRA = /vira/i.test(applicationId ?? '');
/** The `appName` of texts. */
export const appName = isVIRA ? 'VIRA' : 'Kolvane';
/** As it stands under the icon on the phone. */
export const displayName = applicationName ?? appName;
export const appVersion = nativeApplicationVersion ?? Constants.expoConfig?.version ?? '';
