import { isPassing } from '@/api/errors';
import { storage } from '@/api/storage';
import { t } from '@/i18n/t';
import { isHeldByOtherTab } from '@/platform/tabLock';
import { tellUser } from '../kit/failures';
import type { Thunk } from '../kit/types';
import { notUploadedText } from './notUploadedText';

/**
 * An upload for which the server has made album files, or may have, while bytes of them are missing. Or what is left of
 * one, as long as the message about it offers "Retry".
 */
interface OpenUpload {
  uploadId: string;
  userId: number | undefined;
  teamId: number;
  /** What is still to be sent, as far as the user knows. Without any, the server is to remove its files. */
  names: readonly string[];
  /** The file under way, or cut off. It goes even if all of it has arrived, because the user is told otherwise. */
  cutOffId?: string;
}

/** Those that this run of the app is at work on, or offers to send again. */
export const unfinishedUploads = new Map<string, { names: () => readonly string[]; cancel: () => Promise<unknown> }>();

/** On the device, because the app may be closed, or the session over, before the server can be told. */
const STORAGE_KEY = 'openAlbumUploads';
const MIN_RETRY_DELAY_MS = 2000;
const MAX_RETRY_DELAY_MS = 60_000;

const without = (uploads: readonly OpenUpload[], id: string) => uploads.filter(({ uploadId }) => uploadId !== id);
export const forgetOpenUpload = (uploadId: string) =>
  storage.update<OpenUpload[]>(STORAGE_KEY, (all = []) => without(all, uploadId));
export const saveOpenUpload = (upload: OpenUpload) =>
  storage.update<OpenUpload[]>(STORAGE_KEY, (all = []) => [...without(all, upload.uploadId), upload]);

/** For a sign-in: names the files of uploads that the closing of the app or the end of a session has cut off. */
export const nameLostUploads = (): Thunk<Promise<void>> => async (dispatch, getState, actions) => {
  for (const upload of (await storage.get<OpenUpload[]>(STORAGE_KEY)) ?? []) {
    const { uploadId, userId, teamId, names } = upload;
    if (!names.length || unfinishedUploads.has(uploadId) || userId !== getState().auth.user?.id) continue;
    if (await isHeldByOtherTab(uploadId)) continue;
    await saveOpenUpload({ ...upload, names: [] });
    dispatch(tellUser(notUploadedText(getState(), names, teamId), t('label.uploadInterrupted')));
  }
  return actions.clearOpenUploads();
};

let timer: ReturnType<typeof setTimeout> | undefined;

/**
 * Has the server remove the user's album files whose bytes won't come, which would show as "Processing" for ever.
 * Without a connection it tries again until there is one. Resolves after the first try.
 */
export const clearOpenUploads =
  (retryDelay = MIN_RETRY_DELAY_MS): Thunk<Promise<void>> =>
  async (dispatch, getState, actions) => {
    clearTimeout(timer);
    let isUnreached = false;
    for (const { uploadId, userId, teamId, names, cutOffId } of (await storage.get<OpenUpload[]>(STORAGE_KEY)) ?? []) {
      if (names.length || userId !== getState().auth.user?.id) continue;
      const outcome = await actions.cancelUploadAlbumFiles(uploadId, teamId, cutOffId);
      if (outcome.ok) await forgetOpenUpload(uploadId);
      else isUnreached ||= isPassing(outcome.error);
    }
    const nextDelay = Math.min(retryDelay * 2, MAX_RETRY_DELAY_MS);
    if (isUnreached) timer = setTimeout(() => dispatch(clearOpenUploads(nextDelay)), retryDelay);
  };
