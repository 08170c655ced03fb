// What the weather will be at the event on show: its day and its hours, two slices of one kind.
import { type Failed, type ReloadingSlice, type Reloads, reload, reloads } from '../kit/loads';
import { read } from '../kit/read';
import type { Action } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { ofEvent } from '../shared/subjects';

/** Without hours in it there is no forecast. */
export type ForecastState<Weather> = Reloads<Partial<Weather> | undefined>;
export const forecastState = <Weather>(): ForecastState<Weather> => ({
  loading: false,
  loaded: false,
  refreshing: false,
  data: {},
});

export const forecastRows = <Weather>() => {
  type State = ForecastState<Weather>;
  const { LOAD, ...rows } = reloads<State>();
  return {
    ...rows,
    LOAD: (s: State): State => ({ ...LOAD(s), loaded: false }),
    /** What is known stays. */
    REFRESH_FAIL: (s: State, { error }: Failed): State => ({ ...s, refreshing: false, error }),
    CLEAR: forecastState<Weather>,
  };
};

interface ForecastSlice extends ReloadingSlice {
  REFRESH_FAIL(fields: Failed): Action;
}
export const forecastCalls = (slice: ForecastSlice, path: string) => ({
  fetch: (eventId?: number): Thunk => read(slice, { begin: 'LOAD', ...ofEvent(path, eventId) }),
  refresh: (eventId?: number): Thunk => read(slice, { ...reload, fail: 'REFRESH_FAIL', ...ofEvent(path, eventId) }),
  clear: () => slice.CLEAR(),
});
