import { appConfig } from '@/config/appConfig';
import { t } from '@/i18n/t';
import { contentOf } from '@/platform/files';
import type { Action } from '@/store/kit/slice';

export interface ApiError {
  code: number;
  message: string;
}

export const errors = (code: number, message?: string): ApiError => ({
  code,
  message: code === 404 ? message || t('notFound') : t('errorOccurred'),
});

/**
 * A reply's body, or a rejection: the server's own record where it has a message, else an ApiError. A 401 signs the
 * user out and rejects with nothing.
 */
export async function checkStatus(reply: Response, dispatch: (action: Action) => unknown): Promise<unknown> {
  if (reply.status === 204) return undefined;
  if (reply.ok) return reply.json();
  if (reply.status === 401) {
    dispatch({ type: 'kolvane/auth/LOGOUT_SUCCESS' }); // by its name: the auth slice itself calls the server
    throw undefined;
  }
  const body = (await reply.json()) as { message?: string } | null;
  throw body?.message ? body : errors(reply.status);
}

/** Whether this is a server's reply. On phones it is not of the class that is named Response there. */
export const isReply = (value: unknown): value is Response =>
  typeof (value as Response | null | undefined)?.json === 'function';

/** A transport failure has the same words everywhere; the start screen knows them. */
export async function send(address: string, request: RequestInit): Promise<Response> {
  try {
    return await fetch(address, request);
  } catch {
    throw new Error('Network request failed');
  }
}

type Body = object | Promise<FormData>;

async function call(method: string, path: string, body?: Body, headers?: Record<string, string>) {
  const content = await body;
  const json = content && !(content instanceof FormData);
  return send(`${appConfig.apiURL}${path}`, {
    method,
    credentials: 'include',
    headers: { Accept: 'application/json', ...(json && { 'Content-Type': 'application/json' }), ...headers },
    body: json ? JSON.stringify(content) : content,
  });
}

export const get = (path: string, headers?: Record<string, string>) => call('GET', path, undefined, headers);
export const post = (path: string, body?: Body, headers?: Record<string, string>) => call('POST', path, body, headers);
export const put = (path: string, body?: Body, headers?: Record<string, string>) => call('PUT', path, body, headers);
export const del = (path: string, body?: object) => call('DELETE', path, body);

/** Puts a picked file at an address that the server gave out for it. */
export async function upload(address: string, uri: string): Promise<void> {
  const reply = await send(address, { method: 'PUT', body: await contentOf(uri) });
  if (!reply.ok) throw errors(reply.status);
}
