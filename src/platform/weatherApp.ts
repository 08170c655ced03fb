import { Linking, Platform } from 'react-native';
import { appConfig } from '@/config/appConfig';

/** The weather provider's app, or its page in the store. */
export async function openWeatherApp() {
  const { weatherAppURL, weatherAppStoreURL, weatherPlayStoreURL } = appConfig;
  if (Platform.OS !== 'ios') return Linking.openURL(weatherPlayStoreURL);
  return Linking.openURL((await Linking.canOpenURL(weatherAppURL)) ? weatherAppURL : weatherAppStoreURL);
}
