// An upload from the tap to its end. It goes on after the uploader has closed, and after a team switch.
import { errors, getErrorMessage } from '@/api/errors';
import { showSnackbar } from '@/components/feedback/snackbar';
import { t } from '@/i18n/t';
import { cleanup, exportEntry } from '@/platform/mediaLibrary';
import { type LibraryEntry, UnreadableFileError } from '@/platform/mediaTypes';
import { uploadFile } from '@/platform/uploadFile';
import type { AppStore } from '@/store';
import type { LocalMediaFile, UploadDestination, UploadTarget } from '@/store/album/uploadAlbumFiles';
import { uuid } from '@/utils/ids';
import { isVideo } from './limits';

type Store = Pick<AppStore, 'actions' | 'getState' | 'watch'>;

/** Gives the server time to take in the last file before the lists are read again. */
const REFRESH_DELAY_MS = 1000;
const MAX_NAMES = 5;

export const listNames = (names: readonly string[]) =>
  [...names.slice(0, MAX_NAMES), ...(names.length > MAX_NAMES ? ['…'] : [])].join(', ');

export function showUnreadable(names: readonly string[]) {
  if (names.length) showSnackbar(t('label.unreadableFiles', { names: listNames(names) }), { stays: true });
}

/** One attempt at uploading some entries. No other upload can start until its `end` is called. */
function begin({ actions, getState, watch }: Store, { teamId }: UploadDestination) {
  const id = uuid();
  const userId = getState().auth.user?.id;
  const controller = new AbortController();
  actions.startUploadAlbumFiles(id);
  // The store no longer names it once it is cancelled or the session is over.
  const unwatch = watch((_, after) => after.uploadAlbumFiles.uploadId !== id && controller.abort());
  const isSameUser = () => getState().auth.user?.id === userId;
  return {
    id,
    signal: controller.signal,
    isSameUser,
    end() {
      unwatch();
      actions.clearUploadAlbumFiles(id);
    },
    refreshLists: () =>
      setTimeout(
        () => isSameUser() && getState().currentTeam.id === teamId && actions.refreshAlbum(),
        REFRESH_DELAY_MS,
      ),
  };
}
type Run = ReturnType<typeof begin>;

type PickedFile = LocalMediaFile & { entry: LibraryEntry };

/** One at a time, since converting a photo holds it in memory. Those that can't be read are named and left out. */
async function readFiles(entries: readonly LibraryEntry[], signal: AbortSignal): Promise<PickedFile[]> {
  const files: PickedFile[] = [];
  const unreadable: string[] = [];
  for (const entry of entries) {
    if (signal.aborted) return files;
    const { name, width, height } = entry;
    try {
      const recordedAt = new Date(entry.takenAt).toISOString();
      const metadata = { width, height, recordedAt, originType: isVideo(entry) ? entry.type : 'image' };
      files.push({ entry, name, metadata, duration: Math.floor(entry.duration), fileUrl: await exportEntry(entry) });
    } catch {
      unreadable.push(name);
    }
  }
  showUnreadable(unreadable);
  return files;
}

function deleteCopies(files: readonly PickedFile[]) {
  for (const { fileUrl, entry } of files) if (fileUrl !== entry.uri) cleanup(fileUrl);
}

/**
 * Starts an upload, and resolves with true once the server has prepared it; the files are then sent one by one. With
 * false nothing was sent and the user has been told why, through `onRefused` if it was the server.
 */
export async function uploadMedia(
  store: Store,
  entries: readonly LibraryEntry[],
  destination: UploadDestination,
  onRefused: (error: unknown) => unknown,
): Promise<boolean> {
  if (!store.getState().uploadAlbumFiles.isUploadable) return false;
  const run = begin(store, destination);
  const files = await readFiles(entries, run.signal);
  const prepared =
    files.length && !run.signal.aborted ? await store.actions.createAlbumFiles(run.id, files, destination) : undefined;
  if (prepared?.ok) {
    void sendFiles(store, run, files, prepared.data, destination);
    return true;
  }
  run.end();
  deleteCopies(files);
  if (prepared && run.isSameUser()) {
    // If only the reply was lost, the server now waits for files that won't come.
    void store.actions.cancelUploadAlbumFiles(run.id, destination.teamId);
    onRefused(prepared.error);
  }
  return false;
}

async function put(
  target: UploadTarget | undefined,
  { fileUrl }: PickedFile,
  signal: AbortSignal,
  onProgress: (share: number) => void,
) {
  if (!target?.url || !target.metadata?.originType) throw errors(500);
  const { originType, width, height } = target.metadata;
  const headers = {
    'Content-Type': originType.includes('video') ? 'video/mp4' : 'image/jpeg',
    'Cache-Control': 'no-cache',
    'x-amz-meta-origintype': originType,
    'x-amz-meta-height': String(height),
    'x-amz-meta-width': String(width),
  };
  await uploadFile(target.url, fileUrl, { headers, signal, onProgress });
}

async function sendFiles(
  store: Store,
  run: Run,
  files: readonly PickedFile[],
  targets: readonly UploadTarget[],
  destination: UploadDestination,
) {
  const { actions } = store;
  const { signal } = run;
  const total = files.length;
  let cancelling: Promise<unknown> | undefined;
  async function cancel() {
    const outcome = await actions.cancelUploadAlbumFiles(run.id, destination.teamId);
    if (outcome.ok) actions.clearUploadAlbumFiles(run.id);
    else if (run.isSameUser()) showSnackbar('label.uploadNotCancelled', { detail: getErrorMessage(outcome.error) });
  }
  actions.showProgressToast({
    icon: 'cloud-upload',
    text: 'albumFile.nowUploading',
    cancelConfirmationText: 'albumFile.cancelUploadConfirm',
    cancelConfirmationYes: 'albumFile.cancelUploadYes',
    cancelConfirmationNo: 'albumFile.cancelUploadNotYet',
    handleCancel() {
      cancelling = cancel();
    },
    progress: 0,
    inProgressNumber: 0,
    total,
  });

  const sent = new Set<number>();
  let failure: unknown;
  for (const [i, file] of files.entries()) {
    if (signal.aborted) break;
    const showProgress = (share: number) =>
      signal.aborted || actions.updateProgress(((i + share) / total) * 100, i + 1);
    try {
      await put(targets[i], file, signal, showProgress);
      sent.add(i);
      showProgress(1);
    } catch (error) {
      failure = error;
      if (!(error instanceof UnreadableFileError)) break;
    }
  }
  await cancelling; // a server that has cancelled may refuse the file before its reply to the cancel is here
  const isCancelled = signal.aborted;
  run.end();
  deleteCopies(files);
  if (!run.isSameUser()) return;
  run.refreshLists();
  if (sent.size === total) return;
  if (isCancelled) return void showSnackbar(t('label.uploadCancelled', { sent: sent.size, total }));

  const isUnsent = (_: unknown, i: number) => !sent.has(i);
  const unsentIds = targets.filter(isUnsent).map(({ id }) => id);
  // Not at once, because the network is more likely to be back when the user answers.
  const discard = () =>
    run.isSameUser() && actions.discardUnsentAlbumFiles(unsentIds, destination.teamId, run.refreshLists);
  const unsent = files.filter(isUnsent).map(({ entry }) => entry);
  offerRetry(store, unsent, destination, failure, discard);
}

/** Names the files that are not in the album, until the user sends them again or gives them up. */
function offerRetry(
  store: Store,
  entries: readonly LibraryEntry[],
  destination: UploadDestination,
  error: unknown,
  onAnswer?: () => unknown,
) {
  function retry() {
    if (!store.getState().uploadAlbumFiles.isUploadable)
      return offerRetry(store, entries, destination, { message: t('label.uploadBusy') }, onAnswer);
    onAnswer?.();
    void uploadMedia(store, entries, destination, (next) => offerRetry(store, entries, destination, next, onAnswer));
  }
  showSnackbar(t('label.notUploaded', { number: entries.length, names: listNames(entries.map(({ name }) => name)) }), {
    detail: error instanceof UnreadableFileError ? t('label.unreadableFile') : getErrorMessage(error),
    action: { text: 'retry', run: retry },
    stays: true,
    onHide: onAnswer,
  });
}
