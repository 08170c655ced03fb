import { appConfig } from '@/config/appConfig';
import { t } from '@/i18n/t';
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

/** One call of the REST interface. Without a network it rejects with the message "Network request failed". */
async function call(method: string, path: string, body?: object, headers?: Record<string, string>) {
  const form = body instanceof FormData;
  try {
    return await fetch(`${appConfig.apiURL}${path}`, {
      method,
      credentials: 'include',
      headers: {
        Accept: 'application/json',
        ...(body && !form && { 'Content-Type': 'application/json' }),
        ...headers,
      },
      body: form ? body : body && JSON.stringify(body),
    });
  } catch {
    throw new Error('Network request failed'); // browsers word it in their own ways
  }
}

export const get = (path: string, headers?: Record<string, string>) => call('GET', path, undefined, headers);
export const post = (path: string, body?: object, headers?: Record<string, string>) =>
  call('POST', path, body, headers);
export const put = (path: string, body?: object, headers?: Record<string, string>) => call('PUT', path, body, headers);
export const del = (path: string, body?: object) => call('DELETE', path, body);
