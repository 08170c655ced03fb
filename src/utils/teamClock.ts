// Days that a whole team shares, such as those of an all-day event, are stored by the clock at the team's home.
import dayjs, { type ConfigType } from 'dayjs';
import { toLocalISOString } from './dates';

const DAY_MS = 86_400_000;

const clocks = new Map<string, Intl.DateTimeFormat | undefined>();

/** Undefined for a team without a time zone, and for a zone that this phone doesn't know: then its own clock serves. */
function clockOf(timeZone: string | undefined) {
  if (!timeZone) return undefined;
  if (!clocks.has(timeZone)) clocks.set(timeZone, createClock(timeZone));
  return clocks.get(timeZone);
}
function createClock(timeZone: string) {
  try {
    const format = new Intl.DateTimeFormat('sv-SE', { timeZone, dateStyle: 'short', timeStyle: 'medium' });
    return /^[\d-]{10} [\d:]{8}$/.test(format.format(0)) ? format : undefined; // not every phone formats dates alike
  } catch {
    return undefined;
  }
}

let currentTimeZone: string | undefined;
/** Sets the time zone of the team whose replies are read from now on. */
export function setTeamTimeZone(timeZone: string | undefined) {
  currentTimeZone = timeZone;
}

/** What the team's clock shows at that time: "2027-02-14T00:00:00", as Swedish dates are written. */
export function readTeamClock(time: ConfigType, timeZone = currentTimeZone) {
  const clock = clockOf(timeZone);
  return clock ? clock.format(dayjs(time).toDate()).replace(' ', 'T') : dayjs(time).format('YYYY-MM-DDTHH:mm:ss');
}

/**
 * The time at which the team's clock shows the date and hour that this phone's clock shows at `time`, with its UTC
 * offset: 2027-02-14T00:00:00-08:00. A write names its own team's time zone, as the user may have gone to another team.
 */
export function toTeamTime(time: ConfigType, timeZone: string | undefined): string {
  if (!clockOf(timeZone)) return toLocalISOString(time);
  const read = (at: number) => readTeamClock(at, timeZone);
  const shown = dayjs(time).format('YYYY-MM-DDTHH:mm:ss');
  const asUTC = Date.parse(`${shown}Z`);
  // The offset may change on that day.
  const offsets = [-DAY_MS, DAY_MS].map((away) => Date.parse(`${read(asUTC + away)}Z`) - asUTC - away);
  const offset = offsets.find((it) => read(asUTC - it) === shown) ?? offsets[0]!;
  return `${shown}${offset < 0 ? '-' : '+'}${new Date(Math.abs(offset)).toISOString().slice(11, 16)}`;
}
