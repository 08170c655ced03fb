import { appConfig } from '@/config/appConfig';
import { GraphQLError, SessionEndedError } from '../errors';
import { fetchWithTimeout, readJsonBody, toApiError } from '../rest';
import { storage } from '../storage';
import type { TypedDocumentString } from './operations';

interface Reply<Data> {
  data?: Data;
  errors?: { message: string }[];
}

/**
 * Sends a GraphQL operation; nothing is cached. `teamId` goes into the KV-TeamId header and defaults to the stored
 * current team. Rejects with a `GraphQLError` if the reply has `errors`, with a `SessionEndedError` if its status
 * is 401, and with a `NetworkError` after 30 seconds.
 */
export async function request<Data, Variables>(
  document: TypedDocumentString<Data, Variables>,
  variables: Variables,
  teamId?: number,
): Promise<Data> {
  const team = teamId || (await storage.get<{ id?: number }>('currentTeam'))?.id;
  const reply = await fetchWithTimeout(appConfig.API_V2_URL, {
    method: 'POST',
    credentials: 'include',
    headers: { 'Content-Type': 'application/json', ...(team && { 'KV-TeamId': String(team) }) },
    body: JSON.stringify({ operationName: operationName(document), query: document.toString(), variables }),
  });
  if (reply.status === 401) throw new SessionEndedError();
  const body = await readJsonBody(reply);
  const { data, errors } = (body ?? {}) as Reply<Data>;
  if (errors?.length) throw new GraphQLError(errors.map(({ message }) => message).join('\n'));
  if (!data) throw reply.ok ? new Error('Response empty') : toApiError(reply.status, body);
  return data;
}

const operationName = (document: { toString(): string }) => /(?:query|mutation)\s+(\w+)/.exec(document.toString())?.[1];
