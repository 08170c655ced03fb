import type { TeamRecord } from '@/api/records';
import zones from '@/utils/timeZones.json';

/** The team's country, or else the country of its time zone. Empty if neither is known. */
export function countryCodes({
  locationCountryCode,
  timeZone,
}: Partial<Pick<TeamRecord, 'locationCountryCode' | 'timeZone'>>): string[] {
  if (locationCountryCode) return [locationCountryCode];
  if (!timeZone) return [];
  const country = Object.entries(zones).find(([, names]) => names.split(' ').includes(timeZone));
  return country ? [country[0]] : [];
}
