import { useRef } from 'react';
import { timesOfDay } from '@/store/shared/eventTimes';

type Range = readonly [from: string, to: string];

/** Returns a function that gives a form's times after a tap on "All Day". Who taps it twice has the days of before. */
export function useAllDaySwitch(hours?: number) {
  const lastSwitch = useRef<{ days: Range; times: Range }>(undefined);
  return (isAllDay: boolean, range: Range): Range => {
    const { days, times } = lastSwitch.current ?? {};
    if (isAllDay) return days && times?.join() === range.join() ? days : range;
    lastSwitch.current = { days: range, times: timesOfDay(...range, hours) };
    return lastSwitch.current.times;
  };
}
