// What the user has chosen for the album and is not in it yet. It doesn't go without a word.
import { confirm } from '@/components/dialogs/dialogs';
import { showSnackbar } from '@/components/feedback/snackbar';
import { t } from '@/i18n/t';
import { holdLock } from '@/platform/tabLock';
import type { AppStore } from '@/store';
import { logoutChecks } from '@/store/account/session';
import { listNames, notUploadedText } from '@/store/album/notUploadedText';
import { forgetOpenUpload, saveOpenUpload, unfinishedUploads } from '@/store/album/openUploads';
import type { RootState } from '@/store/kit/types';
import { uuid } from '@/utils/ids';
import { waitAtMost } from '@/utils/waitAtMost';

interface UnfinishedUpload {
  id: string;
  teamId: number;
  names: () => readonly string[];
  /** The user knows that the files won't come. */
  giveUp: () => Promise<unknown>;
  /** Resolves once nothing is being sent any more. */
  stopped?: Promise<unknown>;
}

/** A sign-out doesn't wait longer for the server. What is left in the album then goes at the next sign-in. */
const MAX_CANCEL_MS = 5000;

logoutChecks.add(
  () =>
    new Promise((resolve) => {
      const uploads = [...unfinishedUploads.values()];
      const names = uploads.flatMap((upload) => upload.names());
      if (!names.length) return resolve(() => {});
      const cancelAll = () => Promise.all(uploads.map(({ cancel }) => cancel()));
      confirm(
        t('label.logoutBeforeUploaded', { number: names.length, names: listNames(names) }),
        () => resolve(() => waitAtMost(cancelAll(), MAX_CANCEL_MS)),
        { yes: 'logout', danger: true, onNo: () => resolve(false) },
      );
    }),
);

/**
 * Until the returned function is called, the user is asked before they sign out or close a browser's page, and no other
 * tab names the files. If the server ends the session, the sign-in page names them once nothing is being sent any more.
 */
export function trackUnfinished({ actions, requests, watch }: AppStore, upload: UnfinishedUpload): () => void {
  const { id, names, giveUp, stopped } = upload;
  const releaseLock = holdLock(id);
  async function cancel() {
    actions.clearUploadAlbumFiles(id);
    if (stopped) await giveUp(); // what waits for "Retry" still does if the logout fails
    await actions.clearOpenUploads();
  }
  unfinishedUploads.set(id, { names, cancel });
  function untrack() {
    unfinishedUploads.delete(id);
    unwatch();
  }
  const unwatch = watch((before, after) => {
    if (before.auth.user?.id === after.auth.user?.id) return;
    untrack();
    if (!before.auth.loggingOut && !after.auth.user) void nameOnSignInPage(before);
  });
  async function nameOnSignInPage(before: RootState) {
    const { session } = requests;
    await stopped; // the change of session closes all messages first
    if (!names().length || requests.session !== session) return;
    requests.lostWrites.emit(notUploadedText(before, names(), upload.teamId));
    void giveUp();
  }
  return () => {
    untrack();
    releaseLock();
  };
}

interface NotUploaded {
  names: readonly string[];
  teamId: number;
  reason: string;
  /** Offered as "Retry". */
  retry?: () => unknown;
}

/** Until the returned function is called, the app's next start names the files. */
function keepRetry(store: AppStore, teamId: number, names: readonly string[]): () => void {
  const id = uuid();
  const giveUp = () => forgetOpenUpload(id);
  void saveOpenUpload({ uploadId: id, userId: store.getState().auth.user?.id, teamId, names });
  const untrack = trackUnfinished(store, { id, teamId, names: () => names, giveUp });
  return () => {
    untrack();
    void giveUp();
  };
}

/** Says which files are not in the album and why, until the user sends them again or gives them up. */
export function showNotUploaded(store: AppStore, { names, teamId, reason, retry }: NotUploaded) {
  const dropRetry = retry && keepRetry(store, teamId, names);
  const hasExpired = () => !store.getState().auth.user && !store.requests.hasLoggedOut;
  function end() {
    if (hasExpired()) return; // it was closed with the session
    dropRetry?.();
    unwatch();
  }
  const run = () => {
    retry?.(); // first, so that the files are on the device all the time
    end();
  };
  const show = () =>
    showSnackbar(notUploadedText(store.getState(), names, teamId), {
      detail: reason,
      action: retry && { text: 'retry', run },
      stays: true,
      onHide: end,
    });
  let hide = show();
  const unwatch = store.watch((before, after) => {
    if (before.auth.user?.id !== after.auth.user?.id) {
      unwatch();
      // The user may not have seen it yet. With a "Retry", `trackUnfinished` names the files.
      if (!retry && hasExpired()) showSnackbar(notUploadedText(before, names, teamId), { detail: reason, stays: true });
      return;
    }
    if (before.currentTeam.id === after.currentTeam.id) return;
    hide();
    hide = show();
  });
}
