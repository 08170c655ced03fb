import { useOnFirstFocus } from '@/navigation/focus';
import { useAppStore } from '@/store/kit/hooks';
import type { LoadState } from '@/store/kit/loads';
import type { RootState } from '@/store/kit/types';

type ListKey = { [Key in keyof RootState]: RootState[Key] extends LoadState<unknown> ? Key : never }[keyof RootState];

/**
 * For a form that adds to the list under `key`: loads that, unless it is there. After a lost reply, it tells the new
 * record from those that were there before.
 */
export function useKnownRecords(key: ListKey, load: () => unknown) {
  const { getState } = useAppStore();
  useOnFirstFocus(() => {
    const { loaded, loading } = getState()[key] as LoadState<unknown>;
    if (!loaded && !loading) load();
  });
}
