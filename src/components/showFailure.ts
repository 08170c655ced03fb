import { messageOf } from '@/api/errors';
import type { WriteFailure } from '@/store/kit/failures';
import { type SnackbarAction, snackbar } from './snackbar';

/** Says what was not saved and why, until the failure is retried or dismissed. */
export function showFailure(failure: WriteFailure, action: SnackbarAction = { text: 'retry', run: failure.retry }) {
  const hide = snackbar(failure.text, { detail: messageOf(failure.error), action, stays: true, onHide: failure.close });
  failure.onClose(hide);
}
