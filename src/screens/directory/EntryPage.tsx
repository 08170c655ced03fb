import type { ReactNode } from 'react';
import { ErrorView } from '@/components/ErrorView';
import { Spinner } from '@/components/Spinner';
import { type Kind, keyOf } from '@/screens/kit/entries';
import { useOwnRecord } from '@/screens/kit/useOwnRecord';
import type { Actions } from '@/store/kit/types';
import { only, useStore } from '@/store/kit/use';

interface EntryPageProps {
  kind: Kind;
  /** Missing for a record that the opener has put into the store, such as another team's location. */
  id?: number;
  actions: Actions;
  children: ReactNode;
}

/** Shows its children once the slice holds the entry with this id. */
export function EntryPage({ kind, id, actions, children }: EntryPageProps) {
  const key = keyOf(kind);
  const load = () => id && actions[`fetch${kind}`](id);
  const isOwn = useOwnRecord(key, id, { load });
  const { loading, loaded, updating, error } = useStore((state) =>
    only(state[key], 'loading', 'loaded', 'updating', 'error'),
  );
  // An editor that opened during a save would have its input replaced by the reply.
  if (!isOwn || loading || updating) return <Spinner />;
  if (!loaded && error) return <ErrorView error={error} buttonText="retry" handleOnPress={load} />;
  return children;
}
