/*
 * Guards an entry's page: it has the entry loaded and chooses between a spinner, an error with a
 * retry, and the page itself. The same `load` serves the first request and the retry, so a caller
 * that replaces it changes both.
 */
import type { ReactNode } from 'react';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { useLoadedRecord } from '@/navigation/useOwnRecord';
import { type TeamEntryKind, teamEntryKeyOf } from '@/screens/shared/teamInfo/teamEntries';
import { teamEntryActions } from '@/screens/shared/teamInfo/teamEntryActions';
import { only, useStore } from '@/store/kit/hooks';
import type { Actions } from '@/store/kit/types';

interface TeamEntryPageProps {
  kind: TeamEntryKind;
  id: number;
  actions: Actions;
  /** Replaces the request for the entry. */
  load?: () => unknown;
  children: ReactNode;
}

/** Shows its children once the slice holds the entry with this id. */
export function TeamEntryPage({
  kind,
  id,
  actions,
  load = () => teamEntryActions(kind, actions).fetch(id),
  children,
}: TeamEntryPageProps) {
  const key = teamEntryKeyOf(kind);
  const isOwn = useLoadedRecord(key, id, load);
  const { loading, loaded, error } = useStore((state) => only(state[key], 'loading', 'loaded', 'error'));
  // A reload keeps the page on screen, since `loaded` is still true while `loading` is. The
  // spinner does return if the slice turns to another entry.
  if (!isOwn || (loading && !loaded)) return <LoadingSpinner />;
  // An error after a successful load doesn't replace the page either.
  if (!loaded && error) return <ErrorView error={error} buttonText="retry" handleOnPress={load} />;
  return children;
}
