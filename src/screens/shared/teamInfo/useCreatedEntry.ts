import { useRef } from 'react';
import type { ScreenContext } from '@/navigation/screen';
import { useAppStore, useTurnedTrue } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';
import { addEntryRoutes, type TeamEntryKind, teamEntryKeyOf } from './teamEntries';

interface CreatedEntryOptions {
  /** What is picked by now, as a value that can be compared. */
  picked: (state: RootState) => string | number | undefined;
  select: (state: RootState) => void;
}

/** Closes a picker once its form has selected a new entry. `pickedId` is that of the form. */
export function useCloseWithCreated(
  kind: TeamEntryKind,
  pickedId: (state: RootState) => number | undefined,
  { navigator }: Pick<ScreenContext, 'navigator'>,
) {
  useTurnedTrue(
    (state) => {
      const { created, data } = state[teamEntryKeyOf(kind)];
      return created && !!data.id && data.id === pickedId(state);
    },
    () => void navigator.pop(),
  );
}

/**
 * Selects an entry that is created from this form. A later "Retry" leaves alone what was picked since, and so does that of
 * an entry that was added elsewhere.
 */
export function useCreatedEntry(kind: TeamEntryKind, { picked, select }: CreatedEntryOptions) {
  const { getState } = useAppStore();
  const isAdding = ({ route }: RootState) => route.names.includes(addEntryRoutes[kind]);
  const opened = getState();
  // A form that is gone on with can open with the new entry's form over it.
  const before = useRef(isAdding(opened) ? { picked: picked(opened) } : undefined);
  useTurnedTrue(isAdding, (state) => {
    before.current = { picked: picked(state) };
  });
  useTurnedTrue(
    (state) => state[teamEntryKeyOf(kind)].created,
    (state) => {
      const isUnchanged = before.current && before.current.picked === picked(state);
      if (isAdding(state) || isUnchanged) select(state);
    },
  );
}
