import { useRef } from 'react';
import { shallowEqual } from '@/utils/shallowEqual';

/**
 * The last render's array while its rows are the same, because a list lays out a new one. A new array also makes the
 * list ask for its next page again. That has to happen after each load, even if the rows are the same: a page that was
 * asked for during a refresh may have been refused. So give it what changes with each load.
 */
export function useSameRows<T>(rows: readonly T[], loads: readonly unknown[]): readonly T[] {
  const shown = useRef({ rows, loads });
  const isSame = shallowEqual(shown.current.rows, rows) && shallowEqual(shown.current.loads, loads);
  if (!isSame) shown.current = { rows: [...rows], loads };
  return shown.current.rows;
}
