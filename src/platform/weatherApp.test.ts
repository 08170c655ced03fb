/*
 * Checks which addresses are tried, and in what order, when the app opens and when it doesn't.
 */
import { Linking } from 'react-native';
import { appConfig } from '@/config/appConfig';
import { openWeatherApp } from './weatherApp';

test('an iPhone opens the weather provider’s app, or its store page when the app isn’t installed', async () => {
  // Asking first would fail here, so the code has to simply try to open the address.
  jest.spyOn(Linking, 'canOpenURL').mockRejectedValue(new Error('The scheme is not in Info.plist'));
  const open = jest.spyOn(Linking, 'openURL').mockResolvedValue();
  await openWeatherApp();
  open.mockRejectedValueOnce(new Error('Unable to open URL'));
  await openWeatherApp();
  const { weatherAppURL, weatherAppStoreURL } = appConfig;
  // The first call adds one address. The second adds two, the app's that failed and then the
  // store's.
  expect(open.mock.calls.flat()).toEqual([weatherAppURL, weatherAppURL, weatherAppStoreURL]);
});
