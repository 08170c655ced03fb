/** Tells how many milliseconds the clocks of a time zone are ahead of UTC at a moment. */
export function aheadOf(timeZone: string | undefined) {
  const whole = 'numeric';
  const format = new Intl.DateTimeFormat('en-US', {
    timeZone: timeZone || undefined,
    hourCycle: 'h23',
    year: whole,
    month: whole,
    day: whole,
    hour: whole,
    minute: whole,
  });
  return (at: number) => {
    const part = Object.fromEntries(format.formatToParts(at).map(({ type, value }) => [type, Number(value)]));
    const wall = Date.UTC(part.year!, part.month! - 1, part.day, part.hour, part.minute);
    return wall - Math.floor(at / 60_000) * 60_000;
  };
}
