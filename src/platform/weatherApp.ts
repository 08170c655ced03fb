import { Linking, Platform } from 'react-native';
import { appConfig } from '@/config/appConfig';
import { openPage } from './openPage';

/** The weather provider's app, or its page in the store. */
export async function openWeatherApp() {
  const { weatherAppURL, weatherAppStoreURL, weatherPlayStoreURL } = appConfig;
  if (Platform.OS !== 'ios') return openPage(weatherPlayStoreURL);
  await Linking.openURL(weatherAppURL).catch(() => openPage(weatherAppStoreURL));
}
