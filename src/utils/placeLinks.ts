import type { NullFloat64 } from '@/api/records';

export interface Place {
  name: string;
  address?: string;
  latitude?: NullFloat64;
  longitude?: NullFloat64;
}

/** Where a place lies; nothing where only its address is known. */
export const pointOf = ({ latitude, longitude }: Place) =>
  latitude?.Valid && longitude?.Valid ? `${latitude.Float64},${longitude.Float64}` : undefined;

/** The addresses that show a place on a map, best first: a phone has not all of the apps. */
export function mapLinks(place: Place, os: string): string[] {
  const point = pointOf(place);
  const name = encodeURIComponent(place.name);
  const words = encodeURIComponent(place.address || place.name);
  if (os === 'android') return [`geo:0,0?q=${point ? `${point}(${name})` : words}`];
  if (os === 'ios')
    return [
      point ? `comgooglemaps://?q=${point}&label=${name}` : `comgooglemaps://?q=${words}`,
      `maps://0,0?q=${point ? `${name}@${point}` : words}`,
    ];
  return [`https://www.google.com/maps/search/?api=1&query=${point ?? words}`];
}

/** The search for a parking lot near a place wants seven digits after the point. */
export function parkingLink(site: string, { name, latitude, longitude }: Place): string {
  const degrees = (value?: NullFloat64) => {
    const [whole, part = ''] = String(value?.Float64 ?? 0).split('.');
    return `${whole}.${part.padEnd(7, '0')}`;
  };
  const query = {
    wlat: degrees(latitude),
    wlon: degrees(longitude),
    name,
    utm_source: 'referral',
    utm_medium: 'ex_app',
    utm_campaign: 'kolvane',
  };
  const text = Object.entries(query).map(([key, value]) => `${key}=${encodeURIComponent(value)}`);
  return `${site}/view/park/map.jsp?${text.join('&')}`;
}
