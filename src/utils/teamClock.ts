// Days that a whole team shares, such as those of an all-day event, are stored by the clock at the team's home.
import dayjs, { type ConfigType } from 'dayjs';
import { toLocalISOString } from './dates';

const DAY_MS = 86_400_000;

let clock: Intl.DateTimeFormat | undefined;

/** Sets the clock at the current team's home. For a time zone that this phone doesn't know, its own clock serves. */
export function setTeamTimeZone(timeZone: string | undefined) {
  clock = undefined;
  if (!timeZone) return;
  try {
    const format = new Intl.DateTimeFormat('sv-SE', { timeZone, dateStyle: 'short', timeStyle: 'medium' });
    if (/^[\d-]{10} [\d:]{8}$/.test(format.format(0))) clock = format; // not every phone formats dates alike
  } catch {}
}

/** What the team's clock shows at that time: "2027-02-14T00:00:00", as Swedish dates are written. */
export const readTeamClock = (time: ConfigType) =>
  clock ? clock.format(dayjs(time).toDate()).replace(' ', 'T') : dayjs(time).format('YYYY-MM-DDTHH:mm:ss');

/**
 * The time at which the team's clock shows the date and hour that this phone's clock shows at `time`, with its UTC
 * offset: 2027-02-14T00:00:00-08:00.
 */
export function toTeamTime(time: ConfigType): string {
  if (!clock) return toLocalISOString(time);
  const shown = dayjs(time).format('YYYY-MM-DDTHH:mm:ss');
  const asUTC = Date.parse(`${shown}Z`);
  // The offset may change on that day.
  const offsets = [-DAY_MS, DAY_MS].map((away) => Date.parse(`${readTeamClock(asUTC + away)}Z`) - asUTC - away);
  const offset = offsets.find((it) => readTeamClock(asUTC - it) === shown) ?? offsets[0]!;
  return `${shown}${offset < 0 ? '-' : '+'}${new Date(Math.abs(offset)).toISOString().slice(11, 16)}`;
}
