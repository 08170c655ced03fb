import { appConfig } from '@/config/appConfig';
import { appConstants } from '@/config/appConstants';
import { type TextKey, t } from '@/i18n/t';
import { fileBody } from '@/platform/files';
import { hasStepUp } from '@/utils/paths';
import { withLocalDays } from '@/utils/wholeDays';
import { errors, getFieldErrors, NetworkError, SessionEndedError } from './errors';
import { sendFiles } from './sendFiles';

/** A reply's JSON body. Rejects for a status that isn't 2xx, as `errors.ts` describes. */
export async function checkStatus(reply: Response): Promise<unknown> {
  if (reply.status === 204) return undefined;
  if (reply.status === 401) throw new SessionEndedError();
  const body = await readJsonBody(reply);
  if (reply.ok && body !== undefined) return body;
  throw toApiError(reply.status, body);
}

/** A reply's JSON body; undefined where it isn't JSON, like a gateway's error page. */
export async function readJsonBody(reply: Response): Promise<unknown> {
  const text = await reply.text().catch(() => Promise.reject(new NetworkError()));
  try {
    const body = JSON.parse(text);
    if (/"(date|birthday|foundedAt|\w*startsAt)":/i.test(text)) withLocalDays(body);
    return body;
  } catch {
    return undefined;
  }
}

/** Trying again can't help. */
const REFUSALS: Partial<Record<number, TextKey>> = { 403: 'notAllowed', 413: 'label.fileTooLarge' };

/** The server's own error where the body holds one, else an `ApiError` for the status. */
export function toApiError(status: number, body: unknown): unknown {
  if (Array.isArray(body)) return getFieldErrors(body).length ? body : errors(status);
  const record = body as { message?: string } | null | undefined;
  if (record?.message) return { code: status, ...record };
  const refusal = REFUSALS[status];
  return refusal ? { code: status, message: t(refusal) } : errors(status);
}

/** On phones a reply is no instance of the global `Response`, so `instanceof` can't tell. */
export const isResponse = (value: unknown): value is Response =>
  typeof (value as Response | null | undefined)?.json === 'function';

/** `fetch` with the app's time limit, which also covers reading the body. */
export async function fetchWithTimeout(url: string, request: RequestInit): Promise<Response> {
  try {
    const timeout = AbortSignal.timeout(appConstants.TIMEOUT);
    const { signal } = request;
    return await fetch(url, { ...request, signal: signal ? eitherOf(timeout, signal) : timeout });
  } catch {
    throw new NetworkError();
  }
}

/** `AbortSignal.any` for browsers that lack it, such as Safari before 17.4. */
function eitherOf(...signals: AbortSignal[]): AbortSignal {
  const end = new AbortController();
  for (const signal of signals) {
    if (signal.aborted) end.abort();
    signal.addEventListener('abort', () => end.abort());
  }
  return end.signal;
}

type Body = object | Promise<FormData>;

async function call(method: string, path: string, body?: Body, headers?: Record<string, string>, signal?: AbortSignal) {
  if (hasStepUp(path)) throw errors(404); // an id that isn't one would lead the request elsewhere
  // Only a multipart body is awaited, so that other requests are sent in the order in which they were made.
  const form = body && 'then' in body ? await body : undefined;
  const url = `${appConfig.apiURL}${path}`;
  const isJson = !form && method !== 'GET';
  const allHeaders = { Accept: 'application/json', ...(isJson && { 'Content-Type': 'application/json' }), ...headers };
  if (form && hasFiles(form)) return sendFiles(url, { method, headers: allHeaders, body: form, withCredentials: true });
  return fetchWithTimeout(url, {
    method,
    credentials: 'include',
    headers: allHeaders,
    body: form ?? (body && JSON.stringify(body)),
    signal,
  });
}

const hasFiles = (form: FormData) =>
  [...(form as unknown as Iterable<[string, unknown]>)].some(([, value]) => typeof value !== 'string');

export const get = (path: string, headers?: Record<string, string>) => call('GET', path, undefined, headers);
export const post = (path: string, body?: Body, headers?: Record<string, string>, signal?: AbortSignal) =>
  call('POST', path, body, headers, signal);
export const put = (path: string, body?: Body, headers?: Record<string, string>) => call('PUT', path, body, headers);
export const del = (path: string, body?: object) => call('DELETE', path, body);

/** PUTs a picked file to an upload URL that the server issued. */
export async function upload(url: string, uri: string): Promise<void> {
  const body = await fileBody(uri);
  const headers = { 'Content-Type': body.type || 'application/octet-stream' }; // Android sends no body without it
  const reply = await sendFiles(url, { method: 'PUT', headers, body, withCredentials: false });
  if (!reply.ok) throw errors(reply.status);
}
