import { Linking, Platform } from 'react-native';
import { appConfig } from '@/config/appConfig';

/** Opens Messenger with a link to send. Resolves with false if it can't be opened. A browser needs the app's id. */
export async function shareByMessenger(link: string): Promise<boolean> {
  const { facebookAppId } = appConfig;
  if (Platform.OS === 'web' && !facebookAppId) return false;
  const query = `link=${encodeURIComponent(link)}${facebookAppId ? `&app_id=${facebookAppId}` : ''}`;
  const address =
    Platform.OS === 'web'
      ? `https://www.facebook.com/dialog/send?${query}&redirect_uri=${encodeURIComponent(location.origin)}`
      : `fb-messenger://share/?${query}`;
  return Linking.openURL(address).then(
    () => true,
    () => false,
  );
}
