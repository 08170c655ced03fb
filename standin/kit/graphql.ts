// The GraphQL interface: the app's own schema, answered by one function a field.
import { readFileSync } from 'node:fs';
import { buildSchema, GraphQLError, type GraphQLSchema, graphql } from 'graphql';
import { members } from '../teams/people.ts';
import { Refusal } from './refusal.ts';
import type { Asking } from './router.ts';

export type Resolvers = Record<string, (args: never, asking: Asking) => unknown>;

let schema: GraphQLSchema | undefined;

export interface Operation {
  query: string;
  variables?: Record<string, unknown>;
  operationName?: string;
}

export async function answerOperation(resolvers: Resolvers, asking: Asking, operation: Operation): Promise<Response> {
  const refuse = (message: string, status = 200) => Response.json({ errors: [{ message }] }, { status });
  if (!asking.user.id) return refuse('Sign in first', 401);
  if (asking.teamId && !members(asking).some(({ userId }) => userId === asking.user.id))
    return refuse('Not a member of this team');
  schema ??= buildSchema(readFileSync('src/api/graphql/schema.graphql', 'utf8'));
  const answering = Object.entries(resolvers).map(([field, resolve]) => [
    field,
    async (args: never) => {
      try {
        return await resolve(args, asking);
      } catch (error) {
        if (error instanceof Refusal) throw new GraphQLError(refusalText(error));
        console.error('stand-in:', field, error);
        throw error;
      }
    },
  ]);
  const reply = await graphql({
    schema,
    source: operation.query,
    variableValues: operation.variables,
    operationName: operation.operationName,
    rootValue: Object.fromEntries(answering),
  });
  return Response.json(reply);
}
const refusalText = ({ status, body }: Refusal) =>
  'message' in body ? String(body.message) : status === 404 ? 'Not found' : 'Not allowed';
