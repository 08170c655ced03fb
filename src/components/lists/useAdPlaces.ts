import { useRef } from 'react';
import { shallowEqual } from '@/utils/shallowEqual';
import type { useKeptPlace } from './useKeptPlace';

type Row = { id: number | string };

/** No row further down has an ad. */
const LAST_PLACE = 3;

/**
 * The rows' indexes, by which ads stand below them. When others come or go while a row with an ad is in view, each keeps its
 * place until the next change at the top of the list or far below. Those that have come since have none: -1.
 */
export function useAdPlaces<T extends Row, Entry>(
  rows: readonly T[],
  { ref, setting }: ReturnType<typeof useKeptPlace<Entry>>,
) {
  const shown = useRef<Row['id'][]>([]);
  const places = useRef(shown.current);
  const ids = rows.map(({ id }) => id);
  if (!shallowEqual(shown.current, ids)) {
    const view = setting.disabled ? undefined : ref.current?.computeVisibleIndices();
    const inView = view ? shown.current.slice(view.startIndex, view.endIndex + 1) : [];
    const withAds = places.current.slice(0, LAST_PLACE + 1);
    if (!withAds.some((id) => inView.includes(id))) places.current = ids;
    shown.current = ids;
  }
  return ({ id }: T) => places.current.indexOf(id);
}
