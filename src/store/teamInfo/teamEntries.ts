// The list slice that locations, opponents, seasons and tournaments share. The slice of one record is in teamEntry.ts.
import {
  beginSearch,
  type ReloadingSlice,
  type ReloadState,
  refreshActions,
  reloadReducers,
  unlessLoaded,
} from '../kit/loads';
import { read } from '../kit/read';
import { withSelection } from '../kit/rows';
import type { Action } from '../kit/slice';
import type { Actions, Dispatch, RootState, Thunk } from '../kit/types';
import { teamRequest } from '../shared/paths';
import type { TeamEntryKey } from './teamEntry';

export interface TeamEntriesState<TeamEntry> extends ReloadState<(TeamEntry & { selected?: boolean })[]> {
  query: string;
}
export const teamEntriesState = <TeamEntry>(): TeamEntriesState<TeamEntry> => ({
  loaded: false,
  refreshing: false,
  data: [],
  query: '',
});

type Picked = { id?: number };
/** At most one row is selected. */
export const teamEntriesReducers = <TeamEntry extends { id: number }, S extends TeamEntriesState<TeamEntry>>() => {
  const { LOAD, ...rows } = reloadReducers<S>();
  const mark = (s: S, isSelected: (row: S['data'][number]) => boolean): S => ({
    ...s,
    data: s.data.map((row) => withSelection(row, isSelected(row))),
  });
  return {
    ...rows,
    /** The rows of a search would pass for all. */
    LOAD: (s: S): S => LOAD(s.query ? { ...s, loaded: false, query: '', data: [] } : s),
    SEARCH: beginSearch<S>,
    SELECT: (s: S, { id }: Picked): S => mark(s, (row) => row.id === id),
    /** Selecting the selected row deselects it. */
    SELECT_ALLOW_UNSELECTED: (s: S, { id }: Picked): S => mark(s, (row) => row.id === id && !row.selected),
  };
};

interface TeamEntriesSlice extends ReloadingSlice {
  SEARCH(): Action;
  SELECT(fields: Picked): Action;
  SELECT_ALLOW_UNSELECTED(fields: Picked): Action;
}
/** After each load, the row that the open form holds by then is selected: `ofForm` finds it. */
export function teamEntriesActionCreators(
  slice: TeamEntriesSlice,
  key: `${TeamEntryKey}s`,
  ofForm: (s: RootState) => Picked | undefined,
) {
  const markPicked: Thunk<void> = (dispatch, getState) => {
    const picked = ofForm(getState());
    if (picked) dispatch(slice.SELECT({ id: picked.id }));
  };
  const then = (_: unknown, _actions: Actions, dispatch: Dispatch) => dispatch(markPicked);
  const fetch = (): Thunk => read(slice, { begin: 'LOAD', ...teamRequest(key), then });
  return {
    fetch,
    fetchIfNeeded: () => unlessLoaded((s) => s[key], fetch),
    search: (text: string): Thunk =>
      read(slice, {
        ...teamRequest(`${key}?q=${encodeURIComponent(text)}`),
        begin: 'SEARCH',
        ok: 'LOAD_SUCCESS',
        fail: 'LOAD_FAIL',
        then,
      }),
    refresh: (): Thunk => read(slice, { ...refreshActions, ...teamRequest(key), refuse: 'REFRESH_FAIL' }),
    select: (id?: number) => slice.SELECT({ id }),
    toggle: (id: number) => slice.SELECT_ALLOW_UNSELECTED({ id }),
    clear: () => slice.CLEAR(),
  };
}
