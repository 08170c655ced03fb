import { useContext, useEffect, useEffectEvent, useRef, useSyncExternalStore } from 'react';
import type { TypedDocumentString } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { createEmitter } from '@/utils/observable';
import type { RecordKind } from '../shownRecords';
import { useAppStore, useStore, VisibilityContext } from './hooks';
import { isSame } from './merge';
import type { RootState } from './types';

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

const ownerOf = ({ auth, currentTeam }: RootState) => `${auth.user?.id}/${currentTeam.id}/`;
const keyOf = (owner: string, document: object, variables: unknown) =>
  `${owner}${document}${JSON.stringify(variables)}`;

async function load(cacheKey: string, send: () => Promise<unknown>) {
  const requestToken = {};
  put(cacheKey, { ...cache.get(cacheKey), loading: true, requestToken });
  const settle = (result: Partial<QueryState>) => {
    const cached = cache.get(cacheKey);
    if (cached?.requestToken === requestToken)
      put(cacheKey, { ...cached, error: undefined, ...result, loading: false });
  };
  await send().then(
    (result) => {
      const known = cache.get(cacheKey)?.data;
      settle({ data: isSame(known, result) ? known : result }); // the same object isn't drawn again
    },
    (failure: unknown) => settle({ error: failure }),
  );
}

function editCached<Data>(cacheKey: string, change: (data: Data) => Data) {
  const cached = cache.get(cacheKey);
  if (cached?.data) put(cacheKey, { ...cached, data: change(cached.data as Data) });
}

/** What `useQuery` has cached for the current team, for a write's follow-ups. A query that no screen has made is left. */
export function cachedQuery<Data, Variables>(
  state: RootState,
  document: TypedDocumentString<Data, Variables>,
  variables: Variables,
) {
  const cacheKey = keyOf(ownerOf(state), document, variables);
  async function refetch() {
    if (cache.has(cacheKey)) await load(cacheKey, () => request(document, variables, state.currentTeam.id));
  }
  function edit(change: (data: Data) => Data) {
    editCached(cacheKey, change);
    if (cache.get(cacheKey)?.loading) void refetch(); // the reply under way may be older than the change
  }
  return { refetch, edit };
}

/** What `useQuery` returns. */
export interface Query<Data> {
  data: Data | undefined;
  error: unknown;
  loading: boolean;
  refetch: () => Promise<void>;
  edit: (change: (data: Data) => Data) => void;
}

interface QueryOptions {
  /** The kinds of record that it shows. When one of them has changed, it is requested again once it is in view. */
  shows?: readonly RecordKind[];
}

/**
 * A GraphQL query for data that no slice holds: `const { data, error, refetch, edit } = useQuery(Document, variables)`.
 * A cached result is shown at once and then replaced.
 */
export function useQuery<Data, Variables>(
  document: TypedDocumentString<Data, Variables>,
  variables: Variables,
  { shows = [] }: QueryOptions = {},
): Query<Data> {
  const [owner, team] = useStore((state) => [ownerOf(state), state.currentTeam.id] as const);
  const cacheKey = keyOf(owner, document, variables);
  const { data, error, loading } = useSyncExternalStore(changes.subscribe, () => cache.get(cacheKey) ?? PENDING);

  function refetch() {
    for (const other of cache.keys()) if (!other.startsWith(owner)) cache.delete(other);
    return load(cacheKey, () => request(document, variables, team));
  }
  /** Updates the cached result after a change on the server, such as a removed row or a further page. */
  const edit = (change: (data: Data) => Data) => editCached(cacheKey, change);

  const begin = useEffectEvent(() => void refetch());
  // biome-ignore lint/correctness/useExhaustiveDependencies: a changed query or user must start a new request
  useEffect(() => begin(), [cacheKey]);
  const { freshness } = useAppStore();
  const { isInView } = useContext(VisibilityContext);
  const isOutdated = useRef(false);
  const follow = useEffectEvent((changed: readonly RecordKind[]) => {
    isOutdated.current ||= shows.some((kind) => changed.includes(kind));
    if (!isOutdated.current || !isInView()) return;
    isOutdated.current = false;
    void refetch();
  });
  const followAll = useEffectEvent(() => {
    isOutdated.current = true;
    follow([]);
  });
  const retry = useEffectEvent(() => {
    const cached = cache.get(cacheKey);
    if (cached?.error && !cached.loading && isInView()) void refetch();
  });
  useEffect(() => {
    const stopRetries = freshness.onRetry(() => retry());
    const stopChanges = freshness.onChange((changed) => (changed ? follow(changed) : followAll()));
    const stopLooks = freshness.onLook(() => follow([]));
    return () => {
      stopRetries();
      stopChanges();
      stopLooks();
    };
  }, [freshness]);
  return { data: data as Data | undefined, error, loading, refetch, edit };
}
