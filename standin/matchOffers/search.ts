// The filter of the search for match offers.
import { orNotFound } from '../kit/httpError.ts';
import type { RequestContext } from '../kit/router.ts';
import type { Offer } from './records.ts';

interface Point {
  latitude: number;
  longitude: number;
}
/** Whatever is missing or empty narrows nothing. */
export interface Filter {
  location?: { distance: number; centerPoint: Point } | null;
  countries?: string[] | null;
  sportIds?: number[] | null;
  eventPeriod?: { from: string; to: string } | null;
  /** Monday is 0. */
  wdays?: number[] | null;
  levelIds?: number[] | null;
  genders?: string[] | null;
  ageGroups?: string[] | null;
}

const RADIANS_PER_DEGREE = Math.PI / 180;
const EARTH_RADIUS_KM = 6371;
function distanceKm(a: Point, b: Point) {
  const [x, y] = [(b.longitude - a.longitude) * Math.cos(a.latitude * RADIANS_PER_DEGREE), b.latitude - a.latitude];
  return Math.hypot(x, y) * RADIANS_PER_DEGREE * EARTH_RADIUS_KM;
}

const MINUTE_MS = 60_000;
const DAY_MS = 24 * 60 * MINUTE_MS;
/** The app sends times with the host's UTC offset. Those of the demo are meant in this computer's time zone. */
function dayOf(time: string) {
  const offset = new Date(time).getTimezoneOffset() * MINUTE_MS;
  const local = time.endsWith('Z') ? new Date(Date.parse(time) - offset).toISOString() : time;
  return Date.parse(local.slice(0, 10)) / DAY_MS;
}
/** The weekdays of all days of the game. */
function weekdaysOf({ eventStartsAt: start, eventEndsAt: end }: Offer) {
  if (!start) return [];
  const days = Math.min(dayOf(end ?? start) - dayOf(start) + 1, 7);
  return Array.from({ length: days }, (_, i) => (dayOf(start) + i + 3) % 7); // day 0 of Unix time was a Thursday
}

export function matchesFilter(offer: Offer, filter: Filter, { store }: RequestContext): boolean {
  const team = orNotFound(store.get('teams', offer.teamId));
  const place = store.get('locations', offer.locationId);
  const point = {
    latitude: place?.latitude || Number(team.locationLatitude),
    longitude: place?.longitude || Number(team.locationLongitude),
  };
  const allows = <Value>(allowed: Value[] | null | undefined, ...values: Value[]) =>
    !allowed?.length || values.some((value) => allowed.includes(value));
  const { location, eventPeriod, wdays } = filter;
  const start = Date.parse(offer.eventStartsAt ?? '');
  return (
    allows(filter.countries, team.locationCountryCode) &&
    allows(filter.sportIds, offer.sportId) &&
    allows(filter.levelIds, offer.level) &&
    allows(filter.genders, team.gender as string) &&
    allows(filter.ageGroups, team.ageGroup as string) &&
    (!location || distanceKm(location.centerPoint, point) <= location.distance) &&
    (!eventPeriod || (start >= Date.parse(eventPeriod.from) && start <= Date.parse(eventPeriod.to))) &&
    allows(wdays, ...weekdaysOf(offer))
  );
}
