import type { EventHourWeather } from '@/api/records';
import { slice, storeError } from '../kit/slice';
import { forecastActionCreators, forecastReducers, initialForecast } from './forecast';

export const eventHourWeatherSlice = slice('eventHourWeather', initialForecast<EventHourWeather>, {
  ...forecastReducers<EventHourWeather>(),
  /** Drops the data, so that another event's forecast is never shown. */
  LOAD_FAIL: storeError({ loading: false, loaded: false, data: undefined }),
});
export const {
  fetch: fetchEventHourWeather,
  refresh: refreshEventHourWeather,
  clear: clearEventHourWeather,
} = forecastActionCreators(eventHourWeatherSlice, '/hourWeather');
