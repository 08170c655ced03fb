import type { EventHourWeather } from '@/api/records';
import { slice, storeError } from '../kit/slice';
import { forecastCalls, forecastRows, forecastState } from './forecast';

export const eventHourWeatherSlice = slice('eventHourWeather', forecastState<EventHourWeather>, {
  ...forecastRows<EventHourWeather>(),
  /** The hours of another event would mislead. */
  LOAD_FAIL: storeError({ loading: false, loaded: false, data: undefined }),
});
export const {
  fetch: fetchEventHourWeather,
  refresh: refreshEventHourWeather,
  clear: clearEventHourWeather,
} = forecastCalls(eventHourWeatherSlice, '/hourWeather');
