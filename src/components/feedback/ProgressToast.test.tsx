/*
 * Drives the strip through the store's actions, as a running job would, and checks its text, its
 * cancel question and the moment it goes. The question is drawn by the dialog host that
 * `renderComponent` brings along, not by the strip itself.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import type { ProgressToastData } from '@/store/appearance/progressToast';
import { renderComponent } from '../../../test/renderComponent';
import { ProgressToast } from './ProgressToast';

/**
 * A complete job with no `handleCancel`; a test overrides just what it is about.
 */
const upload = (more?: Partial<ProgressToastData>): ProgressToastData => ({
  icon: 'cloud-upload',
  text: 'albumFile.nowUploading',
  progress: 0,
  inProgressNumber: 0,
  total: 3,
  cancelConfirmationText: 'albumFile.cancelUploadConfirm',
  cancelConfirmationYes: 'albumFile.cancelUploadYes',
  cancelConfirmationNo: 'albumFile.cancelUploadNotYet',
  ...more,
});
const question = 'Are you sure you want to cancel this upload?';

test('the strip follows the job, and a question about it goes with it', async () => {
  const { actions } = await renderComponent(<ProgressToast />);
  expect(screen.queryByText(/Uploading/)).toBeNull();
  await act(async () => actions.showProgressToast(upload()));
  // One of three files is done and the second is at 40%: 33.3 + 13.3 gives about 46.7 percent.
  await act(async () => actions.updateProgress(100 / 3 + 40 / 3, 2));
  expect(screen.getByText('Uploading media... 2/3')).toBeOnTheScreen();

  await fireEvent.press(screen.getByRole('button', { name: 'Cancel' }));
  expect(screen.getByText(question)).toBeOnTheScreen();
  await act(async () => actions.hideProgressToast());
  expect(screen.queryByText(question)).toBeNull();
  await act(async () => actions.showProgressToast(upload()));
  // A new job must not bring back the question asked about the one before.
  expect(screen.queryByText(question)).toBeNull();
});

test('only "Yes" cancels, and the strip stays until the job has stopped', async () => {
  const handleCancel = jest.fn();
  const { actions } = await renderComponent(<ProgressToast />);
  await act(async () => actions.showProgressToast(upload({ handleCancel })));
  // The order matters: "Not yet" has to leave the strip usable for the second round. The counts
  // are running totals over both.
  for (const [answer, calls] of [
    ['Not yet', 0],
    ['Yes', 1],
  ] as const) {
    await fireEvent.press(screen.getByRole('button', { name: 'Cancel' }));
    await fireEvent.press(screen.getByText(answer));
    // The box fades out, so its text is gone a little after the press.
    await waitFor(() => expect(screen.queryByText(question)).toBeNull());
    expect(handleCancel).toHaveBeenCalledTimes(calls);
    expect(screen.getByText(/Uploading/)).toBeOnTheScreen();
  }
});
