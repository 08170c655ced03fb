// Shared by the two forecast slices of the open event: `eventDayWeather` and `eventHourWeather`.
import { type ReloadingSlice, type Reloads, reload, reloads } from '../kit/loads';
import { read } from '../kit/read';
import type { Thunk } from '../kit/types';
import { ofEvent } from '../shared/subjects';

/** There is no forecast unless `data.forecasts` has elements. */
export type ForecastState<Weather> = Reloads<Partial<Weather> | undefined>;
export const forecastState = <Weather>(): ForecastState<Weather> => ({
  loading: false,
  loaded: false,
  refreshing: false,
  data: {},
});

export const forecastRows = <Weather>() => {
  type State = ForecastState<Weather>;
  const { LOAD, ...reducers } = reloads<State>();
  return {
    ...reducers,
    LOAD: (s: State): State => ({ ...LOAD(s), loaded: false }),
    CLEAR: forecastState<Weather>,
  };
};

export const forecastCalls = (slice: ReloadingSlice, path: string) => ({
  fetch: (eventId?: number): Thunk => read(slice, { begin: 'LOAD', ...ofEvent(path, eventId) }),
  refresh: (eventId?: number): Thunk => read(slice, { ...reload, fail: 'REFRESH_FAIL', ...ofEvent(path, eventId) }),
  clear: () => slice.CLEAR(),
});
