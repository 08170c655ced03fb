import { type Day, type Weekday, weekdays } from './plan.ts';

export const MINUTE = 60_000;
export const DAY = 24 * 60 * MINUTE;

/** Returns a function that turns a `Day` and a time into an ISO date, in this computer's time zone. */
export function createCalendar(now: Date) {
  const monday = now.getDate() - ((now.getDay() + 6) % 7);
  return (day: Day, time = '00:00', plusMinutes = 0) => {
    const [week, weekday] = day.split(' ') as [string, Weekday];
    const [hour = 0, minute = 0] = time.split(':').map((part) => Number.parseInt(part, 10));
    const date = monday + Number(week) * 7 + weekdays.indexOf(weekday);
    return new Date(now.getFullYear(), now.getMonth(), date, hour, minute + plusMinutes).toISOString();
  };
}
