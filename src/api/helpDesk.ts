// The help desk's client. Every address is built here from `helpDeskApiURL`, so the credential goes to no other host.
import { appConfig } from '@/config/appConfig';
import { logMissingSetting } from '@/config/logMissingSetting';
import { fileBody } from '@/platform/files';
import { encodePath } from '@/utils/paths';
import { errors } from './errors';
import type {
  NewSupportTicket,
  SupportAuthor,
  SupportComment,
  SupportReply,
  SupportTicket,
  SupportUpload,
  SupportUser,
} from './records';
import { fetchWithTimeout, readJsonBody, toApiError } from './rest';
import { sendFiles } from './sendFiles';

/** Like `checkStatus`, but a 401 is an ordinary failure: it says nothing about the user's session. */
export async function checkZendeskStatus<Body>(reply: Response): Promise<Body> {
  // A 204 has no body, so it must return before the check below, which takes an undefined body for
  // a failure.
  if (reply.status === 204) return undefined as Body;
  const body = await readJsonBody(reply);
  // An OK status isn't enough: a 200 whose body came out undefined is thrown as an error with code
  // 200.
  if (reply.ok && body !== undefined) return body as Body;
  throw toApiError(reply.status, body);
}

/**
 * Throws before any request is made. Its callers are async, so they see a rejection, and `errors`
 * gives a 503 the general text.
 */
function urlOf(path: string) {
  if (appConfig.helpDeskApiURL) return `${appConfig.helpDeskApiURL}/${path}`;
  logMissingSetting('The help desk', 'EXPO_PUBLIC_HELP_DESK_HOST');
  throw errors(503);
}

/**
 * Meant for spreading into headers: without a credential it adds nothing, rather than sending
 * "Basic undefined".
 */
const authorization = (): Record<string, string> =>
  appConfig.helpDeskCredential ? { Authorization: `Basic ${appConfig.helpDeskCredential}` } : {};

/**
 * The path is appended as it stands, so callers must encode whatever a user typed. Without a body,
 * none is sent.
 */
async function call<Body>(method: string, path: string, body?: object) {
  const reply = await fetchWithTimeout(urlOf(path), {
    method,
    credentials: 'include',
    headers: { Accept: 'application/json', 'Content-Type': 'application/json', ...authorization() },
    body: body && JSON.stringify(body),
  });
  return checkZendeskStatus<Body>(reply);
}

/** The accounts with this very address. A search may find similar ones too, and so other people's tickets. */
export async function searchUsers(email: string) {
  const { users } = await call<{ users: SupportUser[] }>('GET', encodePath`users/search.json?query=email:${email}`);
  // Ignores case, so "Ann@x" matches "ann@x". An account without an email is dropped, since
  // undefined equals no text.
  return { users: users.filter((user) => user.email?.toLowerCase() === email.toLowerCase()) };
}

export const createUser = (user: Omit<SupportUser, 'id'>) =>
  call<{ user: SupportUser }>('POST', 'users.json', { user });

export const listTickets = (userId: number) =>
  call<{ requests: SupportTicket[] }>('GET', `users/${userId}/requests.json?sort_by=updated_at&sort_order=desc`);

/**
 * The result may be undefined, as a 204 reply gives, so check it before reading `ticket`.
 */
export const createTicket = (ticket: NewSupportTicket) =>
  call<{ ticket?: SupportTicket } | undefined>('POST', 'tickets.json', { ticket });

export const replyToTicket = (id: number, ticket: SupportReply) =>
  call<unknown>('PUT', `tickets/${id}.json`, { ticket });

export const listComments = (ticketId: number) =>
  call<{ comments: SupportComment[]; users: SupportAuthor[] }>(
    'GET',
    `tickets/${ticketId}/comments.json?sort_order=desc&include=users`,
  );

/**
 * The body is the file itself, not JSON, so this can't use `call`: the name travels in the query
 * and the type in the header. The address is built first, so a missing setting fails before the
 * file is read.
 */
export async function uploadFile(uri: string, name: string, type: string) {
  const reply = await sendFiles(urlOf(encodePath`uploads.json?filename=${name}`), {
    method: 'POST',
    headers: { 'Content-Type': type, ...authorization() },
    body: await fileBody(uri),
    withCredentials: false,
  });
  return checkZendeskStatus<{ upload: SupportUpload }>(reply);
}

/**
 * Goes around `call`, which would throw on the 404 that counts as done here. For any other failed
 * status `checkZendeskStatus` throws, so resolving means the upload is gone.
 */
export async function deleteUpload(token: string) {
  const url = urlOf(encodePath`uploads/${token}.json`);
  const reply = await fetchWithTimeout(url, { method: 'DELETE', credentials: 'omit', headers: authorization() });
  // 404: an earlier attempt, whose reply was lost, has deleted it.
  if (!reply.ok && reply.status !== 404) await checkZendeskStatus(reply);
}
