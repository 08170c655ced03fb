import { nativeApplicationVersion } from 'expo-application';
import { Platform } from 'react-native';
import { appConstants } from '@/config/appConstants';

/** Posts JSON to an outside service, with the app's platform and version. One attempt; it never rejects. */
export async function postReport(address: string, report: object, timeoutMs: number = appConstants.TIMEOUT) {
  await fetch(address, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ ...report, platform: Platform.OS, version: nativeApplicationVersion }),
    signal: AbortSignal.timeout(timeoutMs),
  }).catch(() => {});
}
