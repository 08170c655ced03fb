import { type CursorList, cursorReducers, type PageReply } from '../kit/cursorList';
import type { Failed } from '../kit/loads';
import { cancelsRequests } from '../kit/slice';

/** What the album's lists of files and of folders have in common. */
export interface RefreshableList<Row> extends CursorList<Row> {
  refreshing: boolean;
  refreshed: boolean;
}

export const emptyList = () => ({
  loading: false,
  loaded: false,
  refreshing: false,
  refreshed: false,
  data: [],
  pageInfo: {},
});

/** A load or refresh drops the replies under way: a further page of the old rows would leave a gap after the new. */
export function refreshableListReducers<Row extends { id: unknown }, S extends RefreshableList<Row>>() {
  const rows = cursorReducers<Row, S>();
  return {
    ...rows,
    LOAD: cancelsRequests(rows.LOAD),
    REFRESH: cancelsRequests((s: S): S => ({ ...s, refreshing: true, refreshed: false, error: undefined })),
    REFRESH_SUCCESS: (s: S, { data }: PageReply<Row>): S => ({
      ...rows.LOAD_SUCCESS(s, { data }),
      refreshing: false,
      refreshed: true,
    }),
    REFRESH_FAIL: (s: S, { error }: Failed): S => ({
      ...s,
      loading: false,
      refreshing: false,
      refreshed: false,
      error,
    }),
  };
}
