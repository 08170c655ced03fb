import { type Day, type Weekday, weekdays } from './plan.ts';

export const MINUTE = 60_000;
export const DAY = 24 * 60 * MINUTE;

/** Returns a function that turns a `Day` and a time into an ISO date, in this computer's time zone. */
export function createCalendar(now: Date) {
  const today = (now.getDay() + 6) % 7;
  const monday = now.getDate() - today;
  return (day: Day, time = '00:00', plusMinutes = 0) => {
    const [week, weekday] = day.split(' ') as [string, Weekday];
    const [hour = 0, minute = 0] = time.split(':').map((part) => Number.parseInt(part, 10));
    const index = weekdays.indexOf(weekday);
    const weeks = week === 'next' ? Number(index <= today) : Number(week);
    const date = monday + weeks * 7 + index;
    return new Date(now.getFullYear(), now.getMonth(), date, hour, minute + plusMinutes).toISOString();
  };
}
