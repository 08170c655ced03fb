// A failed request rejects with one of: the server's own record with a message, a list of `FieldError`s, an `ApiError`,
// or an `Error`. Show them only through `getErrorMessage`, so that no parser's or library's message reaches the user.
import { t } from '@/i18n/t';
import type { FieldError } from './records';

export interface ApiError {
  code: number;
  message: string;
}

export const errors = (code: number, message?: string): ApiError => ({
  code,
  message: code === 404 ? message || t('notFound') : t('errorOccurred'),
});

/** No reply came, or not in time. The server may have carried out the request all the same. */
export class NetworkError extends Error {
  constructor() {
    super('Network request failed');
  }
}

/** The server answered 401. `read` and `write` sign the user out when they catch it. */
export class SessionEndedError extends Error {}

/** The messages of a GraphQL reply's `errors`, one per line. */
export class GraphQLError extends Error {}

/** The text to show for an error: the server's message or one of the app's texts. */
export function getErrorMessage(error: unknown): string {
  if (Array.isArray(error) && error.length) return [...new Set(error.map(getErrorMessage))].join('\n');
  if (error instanceof NetworkError) return t('networkRequestFailed');
  const isForUsers = error instanceof GraphQLError || !(error instanceof Error);
  const message = (error as { message?: unknown } | undefined)?.message;
  return isForUsers && typeof message === 'string' && message ? message : t('errorOccurred');
}

/** The errors that name form fields. */
export const getFieldErrors = (error: unknown): FieldError[] =>
  ([error].flat() as (FieldError | undefined)[]).filter((it): it is FieldError => Array.isArray(it?.fieldNames));

/** The server has no such record, or no longer. */
export const isGone = (error: unknown) => (error as Partial<ApiError> | undefined)?.code === 404;
/** Whether the server has no such record, or none that this user may see. */
export const isOutOfReach = (error: unknown) => isGone(error) || (error as Partial<ApiError> | undefined)?.code === 403;

const PASSING_CODES = [408, 425, 429];
/** Whether the same may succeed later: the server wasn't reached, or had trouble of its own. What it refuses stays refused. */
export function isPassing(error: unknown): boolean {
  const code = (error as Partial<ApiError> | undefined)?.code ?? 0;
  const isRefused = code >= 400 && code < 500 && !PASSING_CODES.includes(code);
  return !isRefused && !(error instanceof GraphQLError) && !getFieldErrors(error).length;
}

/** True when the server refused the input itself, so that sending the same again can't help. */
export const isInputRefused = (error: unknown) =>
  getFieldErrors(error).length > 0 || (error as Partial<ApiError> | undefined)?.code === 422;
