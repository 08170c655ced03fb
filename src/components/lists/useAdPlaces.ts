import { useRef } from 'react';
import { shallowEqual } from '@/utils/shallowEqual';

type Row = { id: number | string };

/** The rows' indexes when a row last came or went at the top of the list. Those that have come since have none: -1. */
export function useAdPlaces<T extends Row>(rows: readonly T[], keptPlace: { disabled: boolean }) {
  const shown = useRef<Row['id'][]>([]);
  const places = useRef(shown.current);
  const ids = rows.map(({ id }) => id);
  if (!shallowEqual(shown.current, ids)) {
    shown.current = ids;
    if (keptPlace.disabled) places.current = ids;
  }
  return ({ id }: T) => places.current.indexOf(id);
}
