// The further dates of a repeated event.
import { fields, number, oneOf, text } from '../kit/kinds.ts';
import { aheadOf } from '../kit/zone.ts';

const DAY = 86_400_000;
/** How far a series goes, in days. */
const LONGEST = { repetitionDay: 31, repetitionWeek: 5 * 7 };

const settings = {
  repetitionType: oneOf('repetitionDay', 'repetitionWeek'),
  period: number,
  weekDays: text,
  startsAt: text,
};

/** By the calendar of the team's home: an event keeps its hour when the clocks change there. */
export function repeated(event: { startsAt: string; endsAt: string }, body: unknown, timeZone?: string) {
  const { repetitionType, period, weekDays, startsAt } = fields(settings, body);
  const ahead = aheadOf(timeZone);
  const start = Date.parse(event.startsAt);
  const length = Date.parse(event.endsAt) - start;
  const clock = start + ahead(start); // what the clocks there show, as if it were UTC
  const first = new Date(clock).getUTCDay();
  // The days are those of whoever planned it, where it may be another day by then.
  const shift = first - new Date(startsAt.slice(0, 10)).getUTCDay();
  const chosen: number[] = weekDays ? JSON.parse(weekDays) : [];
  const days = chosen.length ? chosen.map((day) => (day + shift + 7) % 7) : [first];
  const every = Math.max(1, period);
  const spans: { startsAt: string; endsAt: string }[] = [];
  for (let day = 1; day < LONGEST[repetitionType]; day++) {
    const shown = clock + day * DAY;
    const week = Math.floor((first + day) / 7);
    const due =
      repetitionType === 'repetitionDay' ? day % every === 0 : week % every === 0 && days.includes((first + day) % 7);
    if (!due) continue;
    const at = shown - ahead(shown - ahead(start));
    spans.push({ startsAt: new Date(at).toISOString(), endsAt: new Date(at + length).toISOString() });
  }
  return spans;
}
