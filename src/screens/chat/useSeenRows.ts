import { useState } from 'react';
import { appConstants } from '@/config/appConstants';
import { useOnBlur, useOnFocus, useOnOverlaysClosed } from '@/navigation/focus';

/** Rows that come while the list is covered would move its reader. They wait until it has been drawn again. */
export function useSeenRows<Row>(rows: readonly Row[]) {
  const [held, setHeld] = useState<readonly Row[]>();
  const release = () => setTimeout(() => setHeld(undefined), appConstants.DRAWING_TIME);
  useOnBlur(() => setHeld(rows));
  useOnFocus(release);
  useOnOverlaysClosed(release);
  return held ?? rows;
}
