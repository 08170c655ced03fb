import { GraphQLError } from '@/api/errors';

/** For a deletion within a larger write: a 404 means that it is done already. */
export async function ignoreNotFound(sent: Promise<Response>) {
  const reply = await sent;
  return reply.status === 404 ? undefined : reply;
}

/** The same for GraphQL, which refuses the second deletion. `isGone` asks the server whether the record still exists. */
export const ignoreRefusalIfGone = (sent: Promise<unknown>, isGone: () => Promise<boolean>) =>
  sent.then(
    () => undefined,
    async (error: unknown) => {
      if (!(error instanceof GraphQLError) || !(await isGone())) throw error;
      return undefined;
    },
  );
