import dayjs from 'dayjs';

/** When something happens, as the server writes it. A record that is only half filled in may lack a side. */
interface Span {
  startsAt?: string | null;
  endsAt?: string | null;
  allDay?: boolean;
}

/** "2024/05/31 (Fri) 18:00 - 06/01 (Sat) 02:00": the end repeats nothing that the start has said. */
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

/** Its days alone. */
export const formatEventDay = (span: Span) => formatEventDate({ ...span, allDay: true });
export const formatEventDateWithoutEnd = ({ startsAt, allDay }: Span) =>
  dayjs(startsAt).format(allDay ? FULL : `${FULL} HH:mm`);

interface Timed {
  startsAt: string;
}
/** Sorts by when it begins. */
export const byStart = (a: Timed, b: Timed) => Date.parse(a.startsAt) - Date.parse(b.startsAt);
