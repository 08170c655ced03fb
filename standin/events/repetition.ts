// The further dates of a repeated event.
import { fields, number, oneOf, text } from '../kit/kinds.ts';

const DAY = 86_400_000;
/** The server makes the events of the coming three months. */
const AHEAD = 91 * DAY;

const settings = { repetitionType: oneOf('repetitionDay', 'repetitionWeek'), period: number, weekDays: text };

export function repeated({ startsAt, endsAt }: { startsAt: string; endsAt: string }, body: unknown) {
  const { repetitionType, period, weekDays } = fields(settings, body);
  const first = new Date(startsAt);
  const length = Date.parse(endsAt) - first.getTime();
  const chosen: number[] = weekDays ? JSON.parse(weekDays) : [];
  const days = chosen.length ? chosen : [first.getDay()];
  const every = Math.max(1, period);
  const spans: { startsAt: string; endsAt: string }[] = [];
  for (let day = 1; day * DAY <= AHEAD; day++) {
    const at = new Date(first);
    at.setDate(first.getDate() + day); // by the calendar: an event keeps its hour when the clocks change
    const week = Math.floor((first.getDay() + day) / 7);
    const due =
      repetitionType === 'repetitionDay' ? day % every === 0 : week % every === 0 && days.includes(at.getDay());
    if (due) spans.push({ startsAt: at.toISOString(), endsAt: new Date(at.getTime() + length).toISOString() });
  }
  return spans;
}
