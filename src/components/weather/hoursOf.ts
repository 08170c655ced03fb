import dayjs from 'dayjs';
import type { HourForecast } from '@/api/records';

interface Span {
  startsAt: string;
  endsAt: string;
  allDay: boolean;
}
export interface Hour extends HourForecast {
  /** It is one of the event's own hours. */
  highLight?: boolean;
}

const HOUR = 3_600_000;
/** Of a longer event no hours are marked. */
const LONGEST = 3;

/** The hours of a forecast for an event, and which of them comes first where `visible` fit side by side. */
export function hoursOf(event: Span, forecasts: readonly HourForecast[], visible: number) {
  const times = forecasts.map(({ forecastTime }) => Date.parse(forecastTime));
  if (event.allDay) {
    const midnight = dayjs(event.startsAt).startOf('day').valueOf();
    return { hours: forecasts as readonly Hour[], first: Math.max(0, times.lastIndexOf(midnight)) };
  }
  const [start, end] = [Date.parse(event.startsAt), Date.parse(event.endsAt)];
  const length = (end - start) / HOUR;
  const isMarked = (time: number) =>
    length >= 0 && length <= LONGEST && (time <= start ? start - time < HOUR : time < end);
  const index = times.findLastIndex((time) => time >= start && time < start + HOUR);
  return {
    hours: forecasts.map((hour, i): Hour => ({ ...hour, highLight: isMarked(times[i]!) })),
    first: index < 0 ? 0 : firstFor(index, length, times.length, visible),
  };
}

/** Puts the event in the middle, as far as the forecast reaches on both sides. */
function firstFor(index: number, length: number, count: number, visible: number) {
  const centred = index - Math.floor((visible - length) / 2);
  if (index <= visible) return index > visible / 2 ? centred : 0;
  if (index >= count - visible) return index < count - visible / 2 ? centred : count;
  return length >= visible ? index : centred;
}
