// Shared by the two forecast slices of the open event: `eventDayWeather` and `eventHourWeather`.
import { type ReloadingSlice, type ReloadState, refreshActions, reloadReducers } from '../kit/loads';
import { read } from '../kit/read';
import type { Thunk } from '../kit/types';
import { eventRequest } from '../shared/paths';

/** There is no forecast unless `data.forecasts` has elements. */
type ForecastState<Weather> = ReloadState<Partial<Weather> | undefined>;
export const initialForecast = <Weather>(): ForecastState<Weather> => ({
  loading: false,
  loaded: false,
  refreshing: false,
  data: {},
});

export const forecastReducers = <Weather>() => ({
  ...reloadReducers<ForecastState<Weather>>(),
  CLEAR: initialForecast<Weather>,
});

export const forecastActionCreators = (slice: ReloadingSlice, path: string) => ({
  fetch: (eventId?: number): Thunk => read(slice, { begin: 'LOAD', ...eventRequest(path, eventId) }),
  refresh: (eventId?: number): Thunk =>
    read(slice, { ...refreshActions, fail: 'REFRESH_FAIL', ...eventRequest(path, eventId) }),
  clear: () => slice.CLEAR(),
});
