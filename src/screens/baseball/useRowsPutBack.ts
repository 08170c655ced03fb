import { useContext, useEffect, useRef } from 'react';
import { FormHostContext } from '@/navigation/useOwnForm';
import { hasUnsavedRows, type LineupSide, selectLineup } from '@/store/baseball/lineups';
import { useStore } from '@/store/kit/hooks';

/**
 * A lineup's form begins with what its user has left unsaved in another. Once they have put back the stored lineups, there is
 * nothing to go on with, neither here nor there.
 */
export function useRowsPutBack(gameId: number, sides: readonly LineupSide[]) {
  const { keepSaved, reportSent } = useContext(FormHostContext)!;
  const isUnsaved = useStore((state) => {
    const lineups = sides.map((side) => selectLineup(state, side));
    if (!lineups.every(({ subject, loaded }) => subject === gameId && loaded)) return undefined;
    return lineups.some((lineup) => hasUnsavedRows(lineup) || lineup.unconfirmed.length > 0);
  });
  const wasUnsaved = useRef(false);
  useEffect(() => {
    if (isUnsaved === undefined) return;
    if (wasUnsaved.current && !isUnsaved) {
      reportSent();
      keepSaved();
    }
    wasUnsaved.current = isUnsaved;
  }, [isUnsaved, keepSaved, reportSent]);
}
