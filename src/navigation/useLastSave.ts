import { useContext, useEffect, useEffectEvent, useState } from 'react';
import { useAppStore } from '@/store/kit/hooks';
import { reload } from '@/store/kit/reload';
import type { RequestContext } from '@/store/kit/requestContext';
import { waitAtMost } from '@/utils/waitAtMost';
import { FormHostContext } from './useOwnForm';

/** After a save that got no answer, the load may get none either. What the slice holds then has to do. */
const LOAD_TIMEOUT_MS = 5000;

/**
 * Whether what the last form has saved is still on its way when this one opens. This one goes on from there, so it waits.
 * `find` gets that save. `load` loads what it has stored, as the slice may have held another record when its reply came.
 */
export function useLastSave(
  find: (requests: RequestContext) => Promise<unknown> | undefined,
  load: () => Promise<unknown>,
) {
  const { dispatch, requests } = useAppStore();
  const { isRestored, isInView } = useContext(FormHostContext)!; // with what was typed
  const [save, setSave] = useState(() => (isRestored ? undefined : find(requests)));
  const awaitSave = useEffectEvent(async () => {
    await save;
    if (isInView()) await waitAtMost(dispatch(reload(load)), LOAD_TIMEOUT_MS);
    setSave(undefined);
  });
  useEffect(() => {
    if (save) void awaitSave();
  }, [save]);
  return !!save;
}
