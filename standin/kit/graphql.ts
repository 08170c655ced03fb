// The GraphQL API: runs the app's own schema with one resolver per root field.
import { readFileSync } from 'node:fs';
import { buildSchema, GraphQLError, type GraphQLSchema, graphql } from 'graphql';
import { getMembers } from '../teams/memberQueries.ts';
import { type Language, translate } from '../texts.ts';
import { HttpError } from './httpError.ts';
import type { RequestContext } from './router.ts';

/**
 * `never` lets each resolver declare its own argument type and still fit this record.
 */
export type Resolvers = Record<string, (args: never, context: RequestContext) => unknown>;

/**
 * Built by the first operation that passes the checks, then reused: a changed schema file takes
 * effect only after a restart.
 */
let schema: GraphQLSchema | undefined;

export interface Operation {
  query: string;
  variables?: Record<string, unknown>;
  operationName?: string;
}

export async function executeOperation(
  resolvers: Resolvers,
  context: RequestContext,
  operation: Operation,
): Promise<Response> {
  const errorResponse = (message: string, status = 200) => Response.json({ errors: [{ message }] }, { status });
  if (!context.user.id) return errorResponse('Sign in first', 401);
  // Without a team id the membership check is skipped.
  if (context.teamId && !getMembers(context).some(({ userId }) => userId === context.user.id))
    return errorResponse('Not a member of this team');
  schema ??= buildSchema(readFileSync('src/api/graphql/schema.graphql', 'utf8'));
  // The graphql library calls a function in the root value with the field's arguments first. Each
  // wrapper passes those on and adds the request's context itself.
  const rootFields = Object.entries(resolvers).map(([field, resolve]) => [
    field,
    async (args: never) => {
      try {
        return await resolve(args, context);
      } catch (error) {
        // A refusal becomes an error entry in the reply. Anything else is logged first, because
        // `graphql` catches what resolvers throw.
        if (error instanceof HttpError) throw new GraphQLError(errorMessage(error, context.language));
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
    rootValue: Object.fromEntries(rootFields),
  });
  return Response.json(reply);
}
/**
 * The refusal's own message wins. `refuse(404)` has none and gives 'notFound'; `refuse(403)` gives
 * 'notAllowed'.
 */
const errorMessage = ({ status, body }: HttpError, language: Language) =>
  'message' in body ? String(body.message) : translate(language, status === 404 ? 'notFound' : 'notAllowed');
