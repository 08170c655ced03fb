import type { ReactNode } from 'react';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { type EntryKind, entryKeyOf } from '@/screens/shared/teamInfo/entries';
import { only, useStore } from '@/store/kit/hooks';
import type { Actions } from '@/store/kit/types';

interface EntryPageProps {
  kind: EntryKind;
  id: number;
  actions: Actions;
  /** Replaces the request for the entry. */
  load?: () => unknown;
  children: ReactNode;
}

/** Shows its children once the slice holds the entry with this id. */
export function EntryPage({ kind, id, actions, load = () => actions[`fetch${kind}`](id), children }: EntryPageProps) {
  const key = entryKeyOf(kind);
  const isOwn = useOwnRecord(key, id, { load });
  const { loading, loaded, updating, error } = useStore((state) =>
    only(state[key], 'loading', 'loaded', 'updating', 'error'),
  );
  // An editor that opened during a save would have its input replaced by the reply.
  if (!isOwn || loading || updating) return <LoadingSpinner />;
  if (!loaded && error) return <ErrorView error={error} buttonText="retry" handleOnPress={load} />;
  return children;
}
