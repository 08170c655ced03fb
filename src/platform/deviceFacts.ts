import { modelName, osName, osVersion } from 'expo-device';
import { appVersion, isVIRA } from './device';

/** Only some browsers tell the connection type, and none the carrier. Phones would need a native module for each. */
function describeConnection() {
  const { connection } = (globalThis.navigator ?? {}) as { connection?: { type?: string; effectiveType?: string } };
  return `${connection?.type ?? connection?.effectiveType ?? 'unknown'} carrier: unknown`;
}

/** What the support staff are told about the device and the app. */
export const getDeviceFacts = () => ({
  device: [osName, osVersion, modelName].filter(Boolean).join(' '),
  netInfo: describeConnection(),
  appVersion,
  appType: isVIRA ? 'vira' : 'kolvane',
});
