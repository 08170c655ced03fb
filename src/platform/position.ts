import {
  Accuracy,
  getCurrentPositionAsync,
  getLastKnownPositionAsync,
  requestForegroundPermissionsAsync,
} from 'expo-location';
import { Platform } from 'react-native';
import { waitAtMost } from '@/utils/waitAtMost';

const TIMEOUT_MS = 15_000;
const MAX_AGE_MS = 10_000;

/** In degrees. It also holds what else the device has measured: accuracy, altitude, heading and speed. */
interface Position {
  latitude: number;
  longitude: number;
}

/** Where the phone is. Undefined if the user refuses the permission; rejects if there is no reading in time. */
export async function getLocation(): Promise<Position | undefined> {
  if (!(await requestForegroundPermissionsAsync()).granted) return undefined;
  // Browsers would otherwise answer with a position of any age.
  const options = { accuracy: Accuracy.High, ...(Platform.OS === 'web' && { maximumAge: MAX_AGE_MS }) };
  const reading = getLastKnownPositionAsync({ maxAge: MAX_AGE_MS }).then(
    (recent) => recent ?? getCurrentPositionAsync(options),
  );
  if (!(await waitAtMost(reading, TIMEOUT_MS))) throw new Error('No position in time');
  const { coords } = await reading;
  // What wasn't measured is null or NaN.
  const measured = Object.entries(coords).filter(([, value]) => Number.isFinite(value));
  return { ...Object.fromEntries(measured), latitude: coords.latitude, longitude: coords.longitude };
}
