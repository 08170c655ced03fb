/*
 * Runs `getDeviceFacts` through `getConnection` with one Expo answer replaced at a time, to see
 * that each half of `netInfo` falls back by itself.
 */
import { getCarrierNameAsync } from 'expo-cellular';
import { getNetworkStateAsync } from 'expo-network';
import { getDeviceFacts } from './deviceFacts';

test('what the phone does not tell is unknown, and keeps no ticket from being sent', async () => {
  // Holds for one call only; the next one gets the mock's usual carrier again, which the last
  // expectation relies on.
  jest.mocked(getCarrierNameAsync).mockResolvedValueOnce(null);
  expect((await getDeviceFacts()).netInfo).toBe('cellular carrier: unknown');
  // `getConnection` catches this rejection separately, so the carrier still arrives.
  jest.mocked(getNetworkStateAsync).mockRejectedValueOnce(new Error('No access'));
  expect((await getDeviceFacts()).netInfo).toBe('unknown carrier: Demo Mobile');
});
