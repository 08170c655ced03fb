import type { AppStore } from '@/store';
import { segments, valueAt, withValueAt } from '@/store/kit/forms';
import { withOriginals } from '@/store/kit/recordForm';
import { restoreState, updateRecord } from '@/store/kit/rootActions';
import { recordIn } from '@/store/kit/rows';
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
  dispatch(restoreState(state as RootState));
  for (const key of paths.filter((path) => (shownRecords as ShownRecords)[path]?.holds)) {
    const record = recordIn(valueAt(before, [key])) as { id?: number } | undefined;
    if (record?.id) dispatch(updateRecord([key], record as { id: number }));
  }
}
