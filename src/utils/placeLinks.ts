import type { NullFloat64 } from '@/api/records';

export interface Place {
  name: string;
  address?: string;
  latitude?: NullFloat64;
  longitude?: NullFloat64;
}

/** "latitude,longitude", or undefined if the place has no coordinates. */
export const formatCoordinates = ({ latitude, longitude }: Place) =>
  latitude?.Valid && longitude?.Valid ? `${latitude.Float64},${longitude.Float64}` : undefined;

/** Map URLs in order of preference, since a phone may not have every map app. */
export function mapLinks(place: Place, os: string): string[] {
  const point = formatCoordinates(place);
  const name = encodeURIComponent(place.name);
  const search = encodeURIComponent(place.address || place.name);
  if (os === 'android') return [`geo:0,0?q=${point ? `${point}(${name})` : search}`];
  if (os === 'ios')
    return [
      point ? `comgooglemaps://?q=${point}&label=${name}` : `comgooglemaps://?q=${search}`,
      `maps://0,0?q=${point ? `${name}@${point}` : search}`,
    ];
  return [`https://www.google.com/maps/search/?api=1&query=${point ?? search}`];
}

/** The parking search site expects at least seven decimal places. */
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
