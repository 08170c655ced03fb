import { useRef } from 'react';
import { shallowEqual } from '@/utils/shallowEqual';
import type { useKeptPlace } from './useKeptPlace';

type Row = { id: number | string };

/** No row further down has an ad. */
const LAST_PLACE = 3;

/**
 * The indexes of the first rows, by which ads stand below them, and -1 for all others. When rows come or go while one with
 * an ad is in view, each ad stays with its row until the next change at the top of the list or far below.
 */
export function useAdPlaces<T extends Row, Entry>(
  rows: readonly T[],
  { ref, keepsPlace }: ReturnType<typeof useKeptPlace<Entry>>,
) {
  const shown = useRef<Row['id'][]>([]);
  const withAds = useRef(shown.current);
  const ids = rows.map(({ id }) => id);
  if (!shallowEqual(shown.current, ids)) {
    const view = keepsPlace() ? ref.current?.computeVisibleIndices() : undefined;
    const inView = view ? shown.current.slice(view.startIndex, view.endIndex + 1) : [];
    if (!withAds.current.some((id) => inView.includes(id))) withAds.current = ids.slice(0, LAST_PLACE + 1);
    shown.current = ids;
  }
  return ({ id }: T) => withAds.current.indexOf(id);
}
