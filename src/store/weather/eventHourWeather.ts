/*
 * Keeps an event's hourly forecast in the store, with the shared forecast reducers unchanged and
 * requests that go to `/hourWeather`.
 */
import type { EventHourWeather } from '@/api/records';
import { slice } from '../kit/slice';
import { forecastActionCreators, forecastReducers, initialForecast } from './forecast';

export const eventHourWeatherSlice = slice(
  'eventHourWeather',
  initialForecast<EventHourWeather>,
  forecastReducers<EventHourWeather>(),
);
export const {
  fetch: fetchEventHourWeather,
  refresh: refreshEventHourWeather,
  clear: clearEventHourWeather,
} = forecastActionCreators(eventHourWeatherSlice, '/hourWeather');
