import dayjs from 'dayjs';
import { formatDay } from './dates';
import { readTeamClock } from './teamClock';

/** Either end may be missing in a partly filled record. */
interface Span {
  startsAt?: string | null;
  endsAt?: string | null;
  allDay?: boolean;
}

/** "2024/05/31 (Fri) 18:00 - 06/01 (Sat) 02:00". The end omits the parts that it shares with the start. */
export function formatEventDate({ startsAt, endsAt, allDay }: Span): string {
  const text = (at: string, day: string) => dayjs(at).format(allDay ? day : `${day} HH:mm`.trim());
  if (!startsAt) return endsAt ? ` - ${dayjs(endsAt).format(FULL)}` : '';
  if (!endsAt) return `${dayjs(startsAt).format(FULL)} - `;
  const start = text(startsAt, FULL);
  if (dayjs(startsAt).isSame(endsAt, 'day')) return allDay ? start : `${start} - ${text(endsAt, '')}`;
  const unit = (['month', 'year'] as const).find((one) => dayjs(startsAt).isSame(endsAt, one));
  return `${start} - ${text(endsAt, unit === 'month' ? 'DD (ddd)' : unit === 'year' ? 'MM/DD (ddd)' : FULL)}`;
}
const FULL = 'YYYY/MM/DD (ddd)';

/** The dates without times. */
export const formatEventDay = (span: Span) => formatEventDate({ ...span, allDay: true });
export const formatEventDateWithoutEnd = ({ startsAt, allDay }: Span) =>
  dayjs(startsAt).format(allDay ? FULL : `${FULL} HH:mm`);

/** An all-day event is over with its last day at the team's home. */
export const isEventOver = ({ allDay, endsAt }: { allDay: boolean; endsAt: string }) =>
  allDay ? readTeamClock(dayjs()).slice(0, 10) > formatDay(endsAt) : dayjs().isAfter(endsAt);

interface Timed {
  startsAt: string;
}
export const byStart = (a: Timed, b: Timed) => Date.parse(a.startsAt) - Date.parse(b.startsAt);
