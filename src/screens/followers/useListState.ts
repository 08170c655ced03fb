import { useBusy } from '@/screens/shared/followers/useBusy';

interface Query {
  data: unknown;
  error: unknown;
  loading: boolean;
  refetch: () => Promise<void>;
}

/** The `of` and `onRefresh` of a `List` whose rows come from queries. Cached rows stay while they are reloaded. */
export function useListState(queries: readonly Query[], alsoRefresh?: () => unknown) {
  const [refreshing, run] = useBusy();
  const error = queries.find((query) => query.error)?.error;
  const loading = queries.some((query) => query.loading && !query.data);
  return {
    of: { loading, loaded: !loading && !error, refreshing, error },
    onRefresh: () => void run(() => Promise.all([...queries.map((query) => query.refetch()), alsoRefresh?.()])),
  };
}
