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
