import { useEffect, useEffectEvent, useSyncExternalStore } from 'react';
import type { TypedDocumentString } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { createEmitter } from '@/utils/observable';
import { useStore } from './use';

interface Answer {
  data?: unknown;
  error?: unknown;
  loading: boolean;
  /** Identifies the latest request. */
  asked?: object;
}
const none: Answer = { loading: true };

/** The cached results, by user, team and query. */
const answers = new Map<string, Answer>();
const changes = createEmitter();
function put(question: string, answer: Answer) {
  answers.set(question, answer);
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
  const question = `${owner}${document}${JSON.stringify(variables)}`;
  const { data, error, loading } = useSyncExternalStore(changes.subscribe, () => answers.get(question) ?? none);

  async function refetch() {
    for (const other of answers.keys()) if (!other.startsWith(owner)) answers.delete(other);
    const asked = {};
    put(question, { ...answers.get(question), loading: true, asked });
    const settle = (news: Partial<Answer>) => {
      const held = answers.get(question);
      if (held?.asked === asked) put(question, { ...held, error: undefined, ...news, loading: false });
    };
    await request(document, variables, team).then(
      (answer) => settle({ data: answer }),
      (failure: unknown) => settle({ error: failure }),
    );
  }
  /** Updates the cached result after a change on the server, such as a removed row or a further page. */
  const edit = (change: (data: Data) => Data) => {
    const held = answers.get(question);
    if (held?.data) put(question, { ...held, data: change(held.data as Data) });
  };

  const begin = useEffectEvent(() => {
    if (!once || !data) void refetch();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: it is the question that asks
  useEffect(() => begin(), [question]);
  return { data: data as Data | undefined, error, loading, refetch, edit };
}
