import { useState } from 'react';
import { useStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';

/** `useStore` for the field, which stays as it was before a play while that is animated. */
export function useFieldStore<T>(select: (state: RootState) => T): T {
  const next = useStore(select);
  const isAnimated = useStore(({ baseballPlays: { layer } }) => layer === 'runners');
  const [shown, setShown] = useState(() => next);
  if (!isAnimated && shown !== next) setShown(() => next);
  return isAnimated ? shown : next;
}
