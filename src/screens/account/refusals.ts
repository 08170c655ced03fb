import type { AuthState } from '@/store/account/auth';

/** What no field of the form shows of a failure: the refusal of something else, or that the request itself failed. */
export function unshownOf(error: AuthState['error'], ...fields: readonly string[]) {
  if (!Array.isArray(error)) return error;
  return error.find(({ fieldNames }) => !fieldNames.some((name) => fields.includes(name)));
}
