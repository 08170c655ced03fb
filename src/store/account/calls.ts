import { errors } from '@/api/errors';
import { bodyOf, errorOf } from '@/api/rest';
import { locale } from '@/i18n/t';

/** The server words its answers in the user's language. */
export const language = () => ({ 'Accept-Language': locale.tag });

/**
 * The body of a reply to an account form. A 422 lists what is wrong with which field, and rejects with that list.
 * `also` are further refusals whose body is an answer.
 */
export async function answerOf<Body>(reply: Response, ...also: number[]): Promise<Body> {
  if (!reply.ok && ![422, ...also].includes(reply.status)) throw errors(reply.status);
  const body = await bodyOf(reply);
  if (body === undefined && reply.status !== 204) throw errors(reply.status);
  if (Array.isArray(body)) throw body;
  if (reply.status === 422) throw errorOf(422, body);
  return body as Body;
}
