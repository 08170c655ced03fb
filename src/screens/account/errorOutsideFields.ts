import type { AuthState } from '@/store/account/authSlice';

/** The part of a failure that the given fields don't show: an error of another field, or of the request itself. */
export function errorOutsideFields(error: AuthState['error'], ...fields: readonly string[]) {
  if (!Array.isArray(error)) return error;
  return error.find(({ fieldNames }) => !fieldNames.some((name) => fields.includes(name)));
}
