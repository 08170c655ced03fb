import { useContext } from 'react';
import { appConstants } from '@/config/appConstants';
import { useAppStore } from '@/store/kit/hooks';
import { reload } from '@/store/kit/reload';
import { waitAtMost } from '@/utils/waitAtMost';
import { FormHostContext } from './useOwnForm';

/**
 * For a question about what others may just have entered: covers the screen while `load` reads that, for some seconds at most.
 * Returns false if the user has left meanwhile.
 */
export function useLook() {
  const { isInView, setCover } = useContext(FormHostContext)!;
  const { dispatch } = useAppStore();
  return async (load: () => Promise<unknown>) => {
    setCover('looking');
    await waitAtMost(dispatch(reload(load)), appConstants.LOOK_UP_TIMEOUT);
    setCover(undefined);
    return isInView();
  };
}
