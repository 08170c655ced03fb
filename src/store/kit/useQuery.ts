import { useEffect, useEffectEvent, useSyncExternalStore } from 'react';
import type { TypedDocumentString } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { createEmitter } from '@/utils/observable';
import { useStore } from './hooks';

interface QueryState {
  data?: unknown;
  error?: unknown;
  loading: boolean;
  /** Identifies the latest request. */
  requestToken?: object;
}
const PENDING: QueryState = { loading: true };

/** The cached results, by user, team and query. */
const cache = new Map<string, QueryState>();
const changes = createEmitter();
function put(cacheKey: string, result: QueryState) {
  cache.set(cacheKey, result);
  changes.emit();
}

/**
 * A GraphQL query for data that no slice holds: `const { data, error, refetch, edit } = useQuery(Document, variables)`.
 * A cached result is shown at once and then replaced; with `once` it isn't requested again.
 */
export function useQuery<Data, Variables>(
  document: TypedDocumentString<Data, Variables>,
  variables: Variables,
  { once = false } = {},
) {
  const [user, team] = useStore(({ auth, currentTeam }) => [auth.user?.id, currentTeam.id]);
  const owner = `${user}/${team}/`;
  const cacheKey = `${owner}${document}${JSON.stringify(variables)}`;
  const { data, error, loading } = useSyncExternalStore(changes.subscribe, () => cache.get(cacheKey) ?? PENDING);

  async function refetch() {
    for (const other of cache.keys()) if (!other.startsWith(owner)) cache.delete(other);
    const requestToken = {};
    put(cacheKey, { ...cache.get(cacheKey), loading: true, requestToken });
    const settle = (result: Partial<QueryState>) => {
      const cached = cache.get(cacheKey);
      if (cached?.requestToken === requestToken)
        put(cacheKey, { ...cached, error: undefined, ...result, loading: false });
    };
    await request(document, variables, team).then(
      (result) => settle({ data: result }),
      (failure: unknown) => settle({ error: failure }),
    );
  }
  /** Updates the cached result after a change on the server, such as a removed row or a further page. */
  const edit = (change: (data: Data) => Data) => {
    const cached = cache.get(cacheKey);
    if (cached?.data) put(cacheKey, { ...cached, data: change(cached.data as Data) });
  };

  const begin = useEffectEvent(() => {
    if (!once || !data) void refetch();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: a changed query or user must start a new request
  useEffect(() => begin(), [cacheKey]);
  return { data: data as Data | undefined, error, loading, refetch, edit };
}
