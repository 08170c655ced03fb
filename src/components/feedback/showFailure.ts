import { getErrorMessage, isPassing } from '@/api/errors';
import type { WriteFailure } from '@/store/kit/failures';
import { type SnackbarAction, showSnackbar } from './snackbar';

/** Says what was not saved and why, until the failure is retried or dismissed. What was refused can't be retried. */
export function showFailure(
  failure: WriteFailure,
  action: SnackbarAction | undefined = isPassing(failure.error) ? { text: 'retry', run: failure.retry } : undefined,
) {
  const hide = showSnackbar(failure.text, {
    detail: getErrorMessage(failure.error),
    action,
    stays: true,
    onHide: failure.close,
  });
  failure.onClose(hide);
}
