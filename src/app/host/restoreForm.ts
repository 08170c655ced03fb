import type { AppStore } from '@/store';
import { segments, valueAt, withValueAt } from '@/store/kit/forms';
import { restoreState } from '@/store/kit/rootActions';
import type { RootState } from '@/store/kit/types';

/** Puts these keys and paths back as they are in `earlier`, and with a form the record that it was filled from. */
export function restoreForm({ dispatch, getState }: AppStore, paths: readonly string[], earlier: RootState) {
  let state: unknown = getState();
  const originals = paths
    .filter((path) => path.endsWith('.formData'))
    .map((path) => path.replace(/formData$/, 'formOriginal'))
    .filter((path) => valueAt(state, segments(path)) || valueAt(earlier, segments(path)));
  for (const path of [...paths, ...originals].map(segments)) state = withValueAt(state, path, valueAt(earlier, path));
  dispatch(restoreState(state as RootState));
}
