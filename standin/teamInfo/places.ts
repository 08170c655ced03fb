// Sample data in place of the map service: cities for team profiles, and venues for locations.

interface City {
  city: string;
  /** The name in the local language. */
  localName: string;
  placeId: string;
  country: string;
  timeZone: string;
  latitude: number;
  longitude: number;
}
/**
 * Builds the id from the part of the name before the first comma, in lower case with hyphens for
 * spaces, so 'Portland, Oregon, USA' becomes 'city-portland'. Region and country play no part, so
 * two cities that share a first part need different ids set by hand. Without a local name, the
 * full name stands in for it.
 */
const city = (
  name: string,
  country: string,
  timeZone: string,
  latitude: number,
  longitude: number,
  localName = name,
): City => ({
  city: name,
  localName,
  placeId: `city-${name.split(',')[0]!.toLowerCase().replaceAll(' ', '-')}`,
  country,
  timeZone,
  latitude,
  longitude,
});
/**
 * The second Portland would also get 'city-portland', so its entry spreads the built city and then
 * sets its own placeId. The override has to come after the spread, because the later key wins.
 */
export const cities: City[] = [
  city('Yokohama, Japan', 'JP', 'Asia/Tokyo', 35.4437, 139.638, '横浜市'),
  city('Tokyo, Japan', 'JP', 'Asia/Tokyo', 35.6762, 139.6503, '東京都'),
  city('Kawasaki, Japan', 'JP', 'Asia/Tokyo', 35.5308, 139.703, '川崎市'),
  city('Fujisawa, Japan', 'JP', 'Asia/Tokyo', 35.3392, 139.4901, '藤沢市'),
  city('Saitama, Japan', 'JP', 'Asia/Tokyo', 35.8617, 139.6455, 'さいたま市'),
  city('Chiba, Japan', 'JP', 'Asia/Tokyo', 35.6073, 140.1063, '千葉市'),
  city('Nagoya, Japan', 'JP', 'Asia/Tokyo', 35.1815, 136.9066, '名古屋市'),
  city('Osaka, Japan', 'JP', 'Asia/Tokyo', 34.6937, 135.5023, '大阪市'),
  city('Sapporo, Japan', 'JP', 'Asia/Tokyo', 43.0618, 141.3545, '札幌市'),
  city('Fukuoka, Japan', 'JP', 'Asia/Tokyo', 33.5904, 130.4017, '福岡市'),
  city('Portland, Oregon, USA', 'US', 'America/Los_Angeles', 45.5152, -122.6784),
  { ...city('Portland, Maine, USA', 'US', 'America/New_York', 43.6591, -70.2568), placeId: 'city-portland-maine' },
  city('Seattle, Washington, USA', 'US', 'America/Los_Angeles', 47.6062, -122.3321),
  city('Chicago, Illinois, USA', 'US', 'America/Chicago', 41.8781, -87.6298),
  city('Bristol, United Kingdom', 'GB', 'Europe/London', 51.4545, -2.5879),
  city('London, United Kingdom', 'GB', 'Europe/London', 51.5072, -0.1276),
  city('Berlin, Germany', 'DE', 'Europe/Berlin', 52.52, 13.405),
  city('Madrid, Spain', 'ES', 'Europe/Madrid', 40.4168, -3.7038),
  city('Valencia, Spain', 'ES', 'Europe/Madrid', 39.4699, -0.3763),
  city('Guadalajara, Mexico', 'MX', 'America/Mexico_City', 20.6597, -103.3496),
  city('Sydney, Australia', 'AU', 'Australia/Sydney', -33.8688, 151.2093),
];

interface Venue {
  placeId: string;
  name: string;
  address: string;
  website: string;
  phoneNumber: string;
  location: { lat: number; lng: number };
}
/**
 * The id is made of the coordinates, so moving a venue changes its id and two venues at one spot
 * would share one. Alder Park Ball Fields becomes 'venue-45.5171--122.6301', with a double hyphen
 * because the longitude is negative. A venue with a phone number but no website has to pass '' for
 * the website, since the arguments go by position.
 */
const venue = (name: string, address: string, lat: number, lng: number, website = '', phoneNumber = ''): Venue => ({
  placeId: `venue-${lat}-${lng}`,
  name,
  address,
  website,
  phoneNumber,
  location: { lat, lng },
});
/**
 * The address does more than display: the location routes look in it for 都, 道, 府 or 県 to decide on
 * the country, so Japanese addresses should keep their prefecture.
 */
export const venues: Venue[] = [
  venue(
    'Alder Park Ball Fields',
    '1480 SE Alder Park Road, Portland',
    45.5171,
    -122.6301,
    'https://parks.example/alder',
  ),
  venue('Willow Creek Stadium', '220 Willow Creek Drive, Portland', 45.4893, -122.6511, '', '+1 503 555 0142'),
  venue('Eastbank Sports Hall', '75 Eastbank Avenue, Portland', 45.5122, -122.6655, 'https://eastbank.example'),
  venue('Northside Pitches', '9 Northside Lane, Bristol', 51.4781, -2.5926),
  venue('Harbour Leisure Centre', '31 Harbour Road, Bristol', 51.4489, -2.6033, 'https://harbourleisure.example'),
  venue('Meadow Lane Ground', 'Meadow Lane, Bristol', 51.4602, -2.5511, '', '+44 117 496 0123'),
  venue('港の見える丘グラウンド', '神奈川県横浜市中区山手町115', 35.4396, 139.6543),
  venue(
    'みなと野球場',
    '神奈川県横浜市中区本牧ふ頭1',
    35.4292,
    139.6707,
    'https://minato-stadium.example',
    '045-555-0198',
  ),
  venue('保土ケ谷の森公園', '神奈川県横浜市保土ケ谷区花見台4-2', 35.4561, 139.5923),
];
