import Constants from 'expo-constants';

/** Where the server is. While none is set, it is the computer that serves the app: its stand-in answers there. */
export function server(): { protocol: string; domain: string } {
  const domain = process.env.EXPO_PUBLIC_API_HOST;
  if (domain) return { protocol: 'https', domain };
  return { protocol: 'http', domain: Constants.expoConfig?.hostUri ?? 'localhost:8081' };
}
