import { getBundleOrigin } from 'expo/internal/bundle-origin';

/** Where the server is. While none is set, it is the computer that serves the bundle: its stand-in answers there. */
export function getApiHost(): { protocol: string; domain: string } {
  const domain = process.env.EXPO_PUBLIC_API_HOST;
  if (domain) return { protocol: 'https', domain };
  // Not the manifest's `hostUri`: an app built by `expo run:ios` gets no manifest from the development server.
  const { protocol, host } = new URL(getBundleOrigin() ?? 'http://localhost:8081');
  return { protocol: protocol.replace(':', ''), domain: host };
}
