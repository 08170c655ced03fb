import type { EventHourWeather } from '@/api/records';
import { slice, storeError } from '../kit/slice';
import { forecastCalls, forecastRows, forecastState } from './forecast';

export const eventHourWeatherSlice = slice('eventHourWeather', forecastState<EventHourWeather>, {
  ...forecastRows<EventHourWeather>(),
  /** Drops the data, so that another event's forecast is never shown. */
  LOAD_FAIL: storeError({ loading: false, loaded: false, data: undefined }),
});
export const {
  fetch: fetchEventHourWeather,
  refresh: refreshEventHourWeather,
  clear: clearEventHourWeather,
} = forecastCalls(eventHourWeatherSlice, '/hourWeather');
