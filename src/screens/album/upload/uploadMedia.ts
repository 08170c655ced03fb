// An upload from the tap to its end. It goes on after the uploader has closed, and after a team switch.
import { type ApiError, errors, getErrorMessage, isPassing } from '@/api/errors';
import { showSnackbar } from '@/components/feedback/snackbar';
import { t } from '@/i18n/t';
import { cleanup, exportEntry } from '@/platform/mediaLibrary';
import { type LibraryEntry, UnreadableFileError } from '@/platform/mediaTypes';
import { uploadFile } from '@/platform/uploadFile';
import type { AppStore } from '@/store';
import { listNames } from '@/store/album/notUploadedText';
import { forgetOpenUpload, saveOpenUpload } from '@/store/album/openUploads';
import type { LocalMediaFile, UploadDestination, UploadTarget } from '@/store/album/uploadAlbumFiles';
import { uuid } from '@/utils/ids';
import { isVideo } from './limits';
import { showNotUploaded, trackUnfinished } from './unfinishedUploads';

/** Gives the server time to take in the last file before the lists are read again. */
const REFRESH_DELAY_MS = 1000;

export function showUnreadable(names: readonly string[]) {
  if (names.length) showSnackbar(t('label.unreadableFiles', { names: listNames(names) }), { stays: true });
}

/**
 * One attempt at uploading some entries. No other upload can start until its `end` is called. A file's address needs no
 * session: if the server ends that, the file under way is still finished, unless its user signs in again before.
 */
function begin(store: AppStore, entries: readonly LibraryEntry[], { teamId }: UploadDestination) {
  const { actions, getState, requests, watch } = store;
  const id = uuid();
  const userId = getState().auth.user?.id;
  const { session } = requests;
  const isSameSession = () => requests.session === session;
  /** What has not arrived, without what the user has been told about. */
  const unsent = new Set(entries);
  let cutOffId: string | undefined;
  const names = () => [...unsent].map(({ name }) => name);
  const save = () => saveOpenUpload({ uploadId: id, userId, teamId, names: names(), cutOffId });
  function giveUp() {
    unsent.clear();
    return save();
  }

  actions.startUploadAlbumFiles(id);
  void save();
  const stopping = new AbortController();
  const cuttingOff = new AbortController();
  const unwatch = watch((_, after) => {
    // The store no longer names it once it is cancelled or the session is over.
    if (after.uploadAlbumFiles.uploadId === id) return;
    stopping.abort();
    if (after.auth.user?.id === userId) cuttingOff.abort();
  });
  let noteStopped = () => {};
  const stopped = new Promise<void>((resolve) => {
    noteStopped = resolve;
  });
  const untrack = trackUnfinished(store, { id, teamId, names, giveUp, stopped });
  return {
    id,
    /** Aborted when no further file is to be sent. */
    signal: stopping.signal,
    /** Aborted when the file under way is to be cut off. */
    cutOffSignal: cuttingOff.signal,
    isSameSession,
    noteSending(fileId: string | undefined) {
      cutOffId = fileId;
      return save();
    },
    /** It has arrived, or the user knows that it won't. */
    noteDone(entry: LibraryEntry) {
      unsent.delete(entry);
      cutOffId = undefined;
      return save();
    },
    /** The caller names what is missing, unless the session has ended. `mayWait`: the server may wait for files. */
    async end(mayWait: boolean) {
      if (isSameSession()) unsent.clear();
      if (!mayWait && !unsent.size) await forgetOpenUpload(id);
      else if (isSameSession()) await save();
      untrack();
      unwatch();
      noteStopped();
      actions.clearUploadAlbumFiles(id);
      if (isSameSession()) void actions.clearOpenUploads(); // also those that had to wait for the connection
    },
    refreshLists: () =>
      setTimeout(
        () => isSameSession() && getState().currentTeam.id === teamId && actions.refreshAlbum(),
        REFRESH_DELAY_MS,
      ),
  };
}
type Run = ReturnType<typeof begin>;

type PickedFile = LocalMediaFile & { entry: LibraryEntry };

/** One at a time, since converting a photo holds it in memory. Those that can't be read are named and left out. */
async function readFiles(entries: readonly LibraryEntry[], { signal, noteDone }: Run): Promise<PickedFile[]> {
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
      await noteDone(entry);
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
  store: AppStore,
  entries: readonly LibraryEntry[],
  destination: UploadDestination,
  onRefused: (error: unknown) => unknown,
): Promise<boolean> {
  if (!store.getState().uploadAlbumFiles.isUploadable) return false;
  const run = begin(store, entries, destination);
  const files = await readFiles(entries, run);
  const prepared =
    files.length && !run.signal.aborted ? await store.actions.createAlbumFiles(run.id, files, destination) : undefined;
  if (prepared?.ok) {
    void sendFiles(store, run, files, prepared.data, destination);
    return true;
  }
  await run.end(!!prepared); // perhaps only the reply was lost
  deleteCopies(files);
  if (prepared && run.isSameSession()) onRefused(prepared.error);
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
  store: AppStore,
  run: Run,
  files: readonly PickedFile[],
  targets: readonly UploadTarget[],
  destination: UploadDestination,
) {
  const { actions } = store;
  const { signal, cutOffSignal } = run;
  const total = files.length;
  let cancelling: Promise<void> | undefined;
  async function cancel() {
    const outcome = await actions.cancelUploadAlbumFiles(run.id, destination.teamId);
    if (outcome.ok) actions.clearUploadAlbumFiles(run.id);
    else if (run.isSameSession()) showSnackbar('label.uploadNotCancelled', { detail: getErrorMessage(outcome.error) });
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

  const sent = new Set<PickedFile>();
  const failures = new Map<PickedFile, unknown>();
  for (const [i, file] of files.entries()) {
    if (signal.aborted) break;
    const showProgress = (share: number) =>
      signal.aborted || actions.updateProgress(((i + share) / total) * 100, i + 1);
    await run.noteSending(targets[i]?.id);
    try {
      await put(targets[i], file, cutOffSignal, showProgress);
      if (cutOffSignal.aborted) break; // too late: it counts as cut off
      sent.add(file);
      void run.noteDone(file.entry);
      showProgress(1);
    } catch (error) {
      failures.set(file, error);
      if (error instanceof UnreadableFileError || !isPassing(error)) continue; // the next one may do better
      break;
    }
  }
  // A server that has cancelled may refuse the file before its reply to the cancel is here.
  await cancelling;
  const isCancelled = signal.aborted;
  await run.end(sent.size < total);
  deleteCopies(files);
  if (!run.isSameSession()) return;
  run.refreshLists();
  if (sent.size === total) return;
  if (isCancelled) return void showSnackbar(t('label.uploadCancelled', { sent: sent.size, total }));

  showRefused(store, failures, destination);
  const untried = files.filter((file) => !sent.has(file) && !failures.has(file));
  const failed = [...failures.keys()].filter((file) => !isRefused(failures.get(file)));
  // Those that have failed come last, so that they can't hold back the others again.
  const waiting = [...untried, ...failed].map(({ entry }) => entry);
  if (waiting.length) offerRetry(store, waiting, destination, failures.get(failed.at(-1)!));
}

/** Whether this file would be refused again. A 401 or 403 is about its address, and a retry gets a new one. */
const isRefused = (error: unknown) => !isPassing(error) && ![401, 403].includes((error as ApiError).code);

function showRefused(store: AppStore, failures: ReadonlyMap<PickedFile, unknown>, { teamId }: UploadDestination) {
  const namesOf = new Map<string, string[]>();
  for (const [{ name }, error] of failures) {
    if (!isRefused(error)) continue;
    const reason = t((error as ApiError).code === 413 ? 'label.fileTooLarge' : 'label.fileRefused');
    namesOf.set(reason, [...(namesOf.get(reason) ?? []), name]);
  }
  for (const [reason, names] of namesOf) showNotUploaded(store, { names, teamId, reason });
}

function offerRetry(store: AppStore, entries: readonly LibraryEntry[], destination: UploadDestination, error: unknown) {
  const offerAgain = (next: unknown) => offerRetry(store, entries, destination, next);
  showNotUploaded(store, {
    names: entries.map(({ name }) => name),
    teamId: destination.teamId,
    reason: error instanceof UnreadableFileError ? t('label.unreadableFile') : getErrorMessage(error),
    retry: () =>
      store.getState().uploadAlbumFiles.isUploadable
        ? uploadMedia(store, entries, destination, offerAgain)
        : offerAgain({ message: t('label.uploadBusy') }),
  });
}
