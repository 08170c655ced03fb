import type { AppStore } from '@/store';
import { segments, valueAt, withValueAt } from '@/store/kit/forms';
import { withOriginals } from '@/store/kit/recordForm';
import { restoreState, updateRecord } from '@/store/kit/rootActions';
import { recordIn } from '@/store/kit/rows';
import { subjectOf } from '@/store/kit/slice';
import type { RootState } from '@/store/kit/types';
import { type ShownRecords, shownRecords } from '@/store/shownRecords';

/**
 * Puts these keys and paths back as they are in `earlier`, and with a form the record that it was filled from. The page
 * beneath may show that record too, and keeps what has been loaded of it since.
 */
export function restoreForm({ dispatch, getState }: AppStore, paths: readonly string[], earlier: RootState) {
  const before = getState();
  let state: unknown = before;
  for (const path of withOriginals(paths).map(segments)) {
    const [now, value] = [valueAt(state, path), valueAt(earlier, path)];
    if (now !== value) state = withValueAt(state, path, value);
  }
  const keyOf = (path: string) => segments(path)[0]!;
  const subjectIn = (store: RootState, path: string) => subjectOf(valueAt(store, [keyOf(path)]));
  /** Its slice is put back as a whole, or has held another record meanwhile. */
  const isTurned = (path: string) => path === keyOf(path) || subjectIn(before, path) !== subjectIn(earlier, path);
  dispatch(restoreState(state as RootState, paths.filter(isTurned).map(keyOf)));
  for (const key of paths.filter((path) => (shownRecords as ShownRecords)[path]?.holds)) {
    const record = recordIn(valueAt(before, [key])) as { id?: number } | undefined;
    if (record?.id) dispatch(updateRecord([key], record as { id: number }));
  }
}
