/*
 * Keeps one event's day forecast in the store. It arrives either by a request to `/dayWeather`,
 * through the shared forecast creators, or straight from the `eventDayWeathers` slice, which must
 * already hold the event's entry for that to find anything.
 */
import type { EventDayWeather } from '@/api/records';
import { isForecast } from '@/utils/weather';
import { cancelsRequests, set, slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { forecastActionCreators, forecastReducers, initialForecast } from './forecast';

const weather = slice('eventDayWeather', initialForecast<EventDayWeather>, {
  ...forecastReducers<EventDayWeather>(),
  SET_EVENT_DAY_WEATHER: cancelsRequests((s, { data }: { data?: EventDayWeather }) =>
    set(s, { loading: false, loaded: true, data }),
  ),
});

export { weather as eventDayWeatherSlice };

export const {
  fetch: fetchEventDayWeather,
  refresh: refreshEventDayWeather,
  clear: clearEventDayWeather,
} = forecastActionCreators(weather, '/dayWeather');
/** Takes the event's forecast from `eventDayWeathers`, without a request. */
export const selectEventDayWeather =
  (eventId: number): Thunk<void> =>
  (dispatch, getState) => {
    const forecast = getState().eventDayWeathers.data.find((day) => day.eventId === eventId);
    // An event without a forecast still counts as loaded, with `data` undefined, so the previous
    // event's forecast doesn't stay behind.
    dispatch(weather.SET_EVENT_DAY_WEATHER({ data: isForecast(forecast) ? forecast : undefined, subject: eventId }));
  };
