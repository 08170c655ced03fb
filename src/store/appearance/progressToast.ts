import type { TextKey } from '@/i18n/t';
import { set, slice } from '../kit/slice';

/** A long job that goes on while the user moves between screens. */
export interface ProgressToastData {
  icon: 'cloud-upload';
  text: TextKey;
  /** Percent of the whole job. */
  progress: number;
  /** The item being worked on, from 1; 0 before the first. */
  inProgressNumber: number;
  total: number;
  cancelConfirmationText: TextKey;
  cancelConfirmationYes?: TextKey;
  cancelConfirmationNo?: TextKey;
  handleCancel?: () => void;
}
interface ProgressToastState {
  visible: boolean;
  data?: ProgressToastData;
  /** The dialog that confirms cancelling is open. */
  showCancelAlert: boolean;
}
const initial = (): ProgressToastState => ({ visible: false, showCancelAlert: false });

const progressToast = slice('progressToast', initial, {
  // Also closes a cancel dialog that the previous job left open.
  SHOW: (s, { data }: { data: ProgressToastData }) => set(s, { visible: true, data, showCancelAlert: false }),
  UPDATE: (s, { progress, inProgressNumber }: { progress: number; inProgressNumber: number }) =>
    s.data ? set(s, { data: { ...s.data, progress, inProgressNumber } }) : s,
  HIDE: { visible: false, showCancelAlert: false },
  SHOW_CANCEL_ALERT: { showCancelAlert: true },
  HIDE_CANCEL_ALERT: { showCancelAlert: false },
  CANCEL: { showCancelAlert: false }, // the job hides the toast, once it has really stopped
});

export { progressToast as progressToastSlice };

export const showProgressToast = (data: ProgressToastData) => progressToast.SHOW({ data });
export const updateProgress = (progress: number, inProgressNumber: number) =>
  progressToast.UPDATE({ progress, inProgressNumber });
export const hideProgressToast = () => progressToast.HIDE();
export const showProgressToastCancelAlert = () => progressToast.SHOW_CANCEL_ALERT();
export const hideProgressToastCancelAlert = () => progressToast.HIDE_CANCEL_ALERT();
export const cancelProgressToast = () => progressToast.CANCEL();
