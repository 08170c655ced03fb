/** The API host. Without EXPO_PUBLIC_API_HOST it is the page's own host, which runs the stand-in. */
export function getApiHost(): { protocol: string; domain: string } {
  const domain = process.env.EXPO_PUBLIC_API_HOST;
  if (domain) return { protocol: 'https', domain };
  return { protocol: location.protocol.replace(':', ''), domain: location.host };
}
