import { errors } from '@/api/errors';
import { readJsonBody, toApiError } from '@/api/rest';
import { locale } from '@/i18n/t';

/** Makes the server send its messages in the user's language. */
export const languageHeader = () => ({ 'Accept-Language': locale.tag });

/**
 * The body of a reply to an account form. For a 422 it rejects with the list of field errors.
 * `acceptedStatuses` are error statuses whose body is returned like that of a success.
 */
export async function readAccountReply<Body>(reply: Response, ...acceptedStatuses: number[]): Promise<Body> {
  if (!reply.ok && ![422, ...acceptedStatuses].includes(reply.status)) throw errors(reply.status);
  const body = await readJsonBody(reply);
  if (body === undefined && reply.status !== 204) throw errors(reply.status);
  if (Array.isArray(body)) throw body;
  if (reply.status === 422) throw toApiError(422, body);
  return body as Body;
}
