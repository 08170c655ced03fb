import { messageOf } from '@/api/errors';
import type { FieldError } from '@/api/records';
import { snackbar } from '@/components/snackbar';
import type { RootState } from '@/store/kit/types';

/** The new team could not be created. The form still has all that was typed. */
export const isRefused = ({ team }: RootState) => !team.creating && team.created === false && !!team.error;

/** Tells why a team could not be saved. */
export function sayWhy({ team: { error } }: RootState) {
  if (Array.isArray(error)) return snackbar((error as FieldError[]).map(({ message }) => message).join('\n'));
  const message = messageOf(error);
  snackbar(message === 'Invalid referral code' ? 'invalidReferralCode' : message);
}
