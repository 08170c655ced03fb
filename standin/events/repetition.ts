// Recurring events.
import { number, oneOf, readFields, text } from '../kit/fieldTypes.ts';
import { createUtcOffset } from '../kit/timeZone.ts';

const DAY = 86_400_000;
const MAX_SERIES_DAYS = { repetitionDay: 31, repetitionWeek: 5 * 7 };

const repetitionFields = {
  repetitionType: oneOf('repetitionDay', 'repetitionWeek'),
  period: number,
  weekDays: text,
  startsAt: text,
};

/** Returns the occurrences after the first. They keep their local time in `timeZone` across daylight saving changes. */
export function getRecurrences(event: { startsAt: string; endsAt: string }, body: unknown, timeZone?: string) {
  const { repetitionType, period, weekDays, startsAt } = readFields(repetitionFields, body);
  const utcOffsetAt = createUtcOffset(timeZone);
  const start = Date.parse(event.startsAt);
  const duration = Date.parse(event.endsAt) - start;
  const localStart = start + utcOffsetAt(start); // the wall-clock time, written as UTC
  const firstWeekday = new Date(localStart).getUTCDay();
  // `weekDays` are in the sender's time zone, where the event may fall on another day than in the team's.
  const weekdayShift = firstWeekday - new Date(startsAt.slice(0, 10)).getUTCDay();
  const chosenWeekdays: number[] = weekDays ? JSON.parse(weekDays) : [];
  const weekdays = chosenWeekdays.length ? chosenWeekdays.map((day) => (day + weekdayShift + 7) % 7) : [firstWeekday];
  const interval = Math.max(1, period);
  const occurrences: { startsAt: string; endsAt: string }[] = [];
  for (let day = 1; day < MAX_SERIES_DAYS[repetitionType]; day++) {
    const localTime = localStart + day * DAY;
    const week = Math.floor((firstWeekday + day) / 7);
    const occurs =
      repetitionType === 'repetitionDay'
        ? day % interval === 0
        : week % interval === 0 && weekdays.includes((firstWeekday + day) % 7);
    if (!occurs) continue;
    const utcTime = localTime - utcOffsetAt(localTime - utcOffsetAt(start));
    occurrences.push({ startsAt: new Date(utcTime).toISOString(), endsAt: new Date(utcTime + duration).toISOString() });
  }
  return occurrences;
}
