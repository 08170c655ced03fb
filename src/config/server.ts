import Constants from 'expo-constants';

/** The API host. Without EXPO_PUBLIC_API_HOST it is the development server, which runs the stand-in. */
export function server(): { protocol: string; domain: string } {
  const domain = process.env.EXPO_PUBLIC_API_HOST;
  if (domain) return { protocol: 'https', domain };
  return { protocol: 'http', domain: Constants.expoConfig?.hostUri ?? 'localhost:8081' };
}
