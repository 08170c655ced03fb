import { storage } from '@/api/storage';
import type { Action } from './slice';
import type { Thunk } from './types';

/**
 * A hint that shows until somebody has closed it on this phone. Gives what looks whether that has happened, and what
 * closes it for good: `[getShownGuide, setShownGuide] = hint('isGuideSeen', { show, hide, close })`.
 */
export function hint(key: string, { show, hide, close }: Record<'show' | 'hide' | 'close', () => Action>) {
  const look = (): Thunk => async (dispatch) => {
    try {
      dispatch((await storage.get(key)) ? hide() : show());
    } catch {
      // unreadable: it stays as it is
    }
  };
  const end = () => {
    storage.save(key, true);
    return close();
  };
  return [look, end] as const;
}
