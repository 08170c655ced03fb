import dayjs from 'dayjs';
import type { HourForecast } from '@/api/records';

interface Span {
  startsAt: string;
  endsAt: string;
  allDay: boolean;
}
export interface Hour extends HourForecast {
  /** The event takes place during this hour. */
  highLight?: boolean;
}

const HOUR_MS = 3_600_000;
/** Longer events get no highlighted hours. */
const MAX_HIGHLIGHTED_HOURS = 3;

/** Highlights the event's hours, and gives the index to scroll to when `visible` columns fit on screen. */
export function highlightEventHours(event: Span, forecasts: readonly HourForecast[], visible: number) {
  const times = forecasts.map(({ forecastTime }) => Date.parse(forecastTime));
  if (event.allDay) {
    const midnight = dayjs(event.startsAt).startOf('day').valueOf();
    return { hours: forecasts as readonly Hour[], first: Math.max(0, times.lastIndexOf(midnight)) };
  }
  const [start, end] = [Date.parse(event.startsAt), Date.parse(event.endsAt)];
  const length = (end - start) / HOUR_MS;
  const isMarked = (time: number) =>
    length >= 0 && length <= MAX_HIGHLIGHTED_HOURS && (time <= start ? start - time < HOUR_MS : time < end);
  const index = times.findLastIndex((time) => time >= start && time < start + HOUR_MS);
  return {
    hours: forecasts.map((hour, i): Hour => ({ ...hour, highLight: isMarked(times[i]!) })),
    first: index < 0 ? 0 : firstVisibleIndex(index, length, times.length, visible),
  };
}

/** Centres the event, as far as the forecast has hours on both sides. */
function firstVisibleIndex(index: number, length: number, count: number, visible: number) {
  const centred = index - Math.floor((visible - length) / 2);
  if (index <= visible) return index > visible / 2 ? centred : 0;
  if (index >= count - visible) return index < count - visible / 2 ? centred : count;
  return length >= visible ? index : centred;
}
