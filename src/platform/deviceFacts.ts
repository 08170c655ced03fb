import { modelName, osName, osVersion } from 'expo-device';
import { getConnection } from './connection';
import { appVersion, isVIRA } from './device';

/** What the support staff are told about the device and the app. */
export async function getDeviceFacts() {
  const { type, carrier } = await getConnection();
  return {
    device: [osName, osVersion, modelName].filter(Boolean).join(' '),
    netInfo: `${type || 'unknown'} carrier: ${carrier || 'unknown'}`,
    appVersion,
    appType: isVIRA ? 'vira' : 'kolvane',
  };
}
