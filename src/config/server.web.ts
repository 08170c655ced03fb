/** Where the server is. While none is set, it is the page's own host: the stand-in answers there. */
export function server(): { protocol: string; domain: string } {
  const domain = process.env.EXPO_PUBLIC_API_HOST;
  if (domain) return { protocol: 'https', domain };
  return { protocol: location.protocol.replace(':', ''), domain: location.host };
}
