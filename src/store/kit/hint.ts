import { storage } from '@/api/storage';
import type { Action } from './slice';
import type { Thunk } from './types';

/**
 * The two actions of a hint that is shown until it has been closed once on this device. The first reads the storage
 * key, the second sets it: `[getShownGuide, setShownGuide] = hint('isGuideSeen', { show, hide, close })`.
 */
export function hint(key: string, { show, hide, close }: Record<'show' | 'hide' | 'close', () => Action>) {
  const getShown = (): Thunk => async (dispatch) => {
    try {
      dispatch((await storage.get(key)) ? hide() : show());
    } catch {
      // storage is unreadable, so the hint stays as it is
    }
  };
  const setShown = () => {
    storage.save(key, true);
    return close();
  };
  return [getShown, setShown] as const;
}
