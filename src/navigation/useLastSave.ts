import { useContext, useEffect, useEffectEvent, useState } from 'react';
import { appConstants } from '@/config/appConstants';
import { useAppStore } from '@/store/kit/hooks';
import { isStored } from '@/store/kit/outcome';
import { reload } from '@/store/kit/reload';
import type { WriteIdentity } from '@/store/kit/requestContext';
import type { RootState } from '@/store/kit/types';
import { waitAtMost } from '@/utils/waitAtMost';
import { FormHostContext } from './useOwnForm';

interface Options {
  /** Whether this write is a save of the same form. */
  isSave: (write: WriteIdentity) => boolean;
  /** Loads what it has stored, as the slice may have held another record when its reply came. */
  load: () => Promise<unknown>;
  /** After a save that has failed: puts into the form what that had sent. */
  restore?: (sent: RootState) => unknown;
}

/** Whether what the last form has saved is still on its way when this one opens. This one goes on from there, so it waits. */
export function useLastSave({ isSave, load, restore }: Options) {
  const { dispatch, requests } = useAppStore();
  const { fill, isRestored, whenInView } = useContext(FormHostContext)!;
  const [save, setSave] = useState(() =>
    isRestored() ? undefined : [...requests.pendingWrites].findLast(([write]) => isSave(write)),
  );
  const awaitSave = useEffectEvent(async ([{ sentFrom }, outcome]: NonNullable<typeof save>) => {
    const isSaved = isStored(await outcome);
    whenInView(async () => {
      // After a save that got no answer, the load may get none either. What the slice holds then has to do.
      await waitAtMost(dispatch(reload(load)), isSaved ? appConstants.TIMEOUT : appConstants.LOOK_UP_TIMEOUT);
      if (!isSaved) fill(() => restore?.(sentFrom));
      setSave(undefined);
    });
  });
  useEffect(() => {
    if (save) void awaitSave(save);
  }, [save]);
  return !!save;
}
