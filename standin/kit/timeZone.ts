/** Returns a function that gives the time zone's UTC offset at a time, in milliseconds. */
export function createUtcOffset(timeZone: string | undefined) {
  const numeric = 'numeric';
  const format = new Intl.DateTimeFormat('en-US', {
    timeZone: timeZone || undefined,
    hourCycle: 'h23',
    year: numeric,
    month: numeric,
    day: numeric,
    hour: numeric,
    minute: numeric,
  });
  return (time: number) => {
    const parts = Object.fromEntries(format.formatToParts(time).map(({ type, value }) => [type, Number(value)]));
    const wallClock = Date.UTC(parts.year!, parts.month! - 1, parts.day, parts.hour, parts.minute);
    return wallClock - Math.floor(time / 60_000) * 60_000;
  };
}

const offsets = new Map<string | undefined, ReturnType<typeof createUtcOffset>>();
/** The time as that zone's clock shows it, with its UTC offset: 2027-01-09T02:00:00-08:00. */
export function toZonedTime(time: string, timeZone: string | undefined) {
  const utcOffsetAt = offsets.get(timeZone) ?? createUtcOffset(timeZone);
  offsets.set(timeZone, utcOffsetAt);
  const offset = utcOffsetAt(Date.parse(time));
  const wallClock = new Date(Date.parse(time) + offset).toISOString().slice(0, 19);
  const sign = offset < 0 ? '-' : '+';
  return wallClock + sign + new Date(Math.abs(offset)).toISOString().slice(11, 16);
}
