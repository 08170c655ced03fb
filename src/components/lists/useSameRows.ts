import { useRef } from 'react';
import { shallowEqual } from '@/utils/shallowEqual';

/** The last render's array while its rows are the same. A list lays out a new array, and asks for its next page again. */
export function useSameRows<T>(rows: readonly T[]): readonly T[] {
  const shown = useRef(rows);
  if (!shallowEqual(shown.current, rows)) shown.current = rows;
  return shown.current;
}
