// What the user has chosen for the album and is not in it yet. It doesn't go without a word.
import { confirm } from '@/components/dialogs/dialogs';
import { showSnackbar } from '@/components/feedback/snackbar';
import { t } from '@/i18n/t';
import { holdLock } from '@/platform/tabLock';
import type { AppStore } from '@/store';
import { logoutChecks } from '@/store/account/session';
import { listNames, notUploadedText } from '@/store/album/notUploadedText';
import { forgetOpenUpload, saveOpenUpload } from '@/store/album/openUploads';
import type { RootState } from '@/store/kit/types';
import { uuid } from '@/utils/ids';
import { waitAtMost } from '@/utils/waitAtMost';

interface UnfinishedUpload {
  teamId: number;
  names: () => readonly string[];
  /** Resolves once the server no longer waits for the files. */
  cancel: () => Promise<unknown>;
  /** Resolves once nothing is being sent any more. */
  stopped?: Promise<unknown>;
  /** The sign-in page has named the files. */
  onNamed?: () => unknown;
}

const unfinished = new Set<UnfinishedUpload>();
/** A sign-out doesn't wait longer for the server. What is left in the album then goes at the next sign-in. */
const MAX_CANCEL_MS = 5000;

logoutChecks.add(
  () =>
    new Promise((resolve) => {
      const uploads = [...unfinished];
      const names = uploads.flatMap((upload) => upload.names());
      if (!names.length) return resolve(true);
      const cancelAll = () => Promise.all(uploads.map(({ cancel }) => cancel()));
      confirm(
        t('label.logoutBeforeUploaded', { number: names.length, names: listNames(names) }),
        () => waitAtMost(cancelAll(), MAX_CANCEL_MS).then(() => resolve(true)),
        { yes: 'logout', danger: true, onNo: () => resolve(false) },
      );
    }),
);

/**
 * Until the returned function is called, the user is asked before they sign out. If the server ends the session, the
 * sign-in page names the files once nothing is being sent any more.
 */
export function trackUnfinished({ requests, watch }: AppStore, upload: UnfinishedUpload): () => void {
  unfinished.add(upload);
  function end() {
    unfinished.delete(upload);
    unwatch();
  }
  const unwatch = watch((before, after) => {
    if (before.auth.user?.id === after.auth.user?.id) return;
    end();
    if (!before.auth.loggingOut && !after.auth.user) void nameOnSignInPage(before);
  });
  async function nameOnSignInPage(before: RootState) {
    const { session } = requests;
    await upload.stopped; // the change of session closes all messages first
    const names = upload.names();
    if (!names.length || requests.session !== session) return;
    requests.lostWrites.emit(notUploadedText(before, names, upload.teamId));
    upload.onNamed?.();
  }
  return end;
}

interface NotUploaded {
  names: readonly string[];
  teamId: number;
  reason: string;
  /** Offered as "Retry". */
  retry?: () => unknown;
}

/** Until the returned function is called, browsers ask before they close the page, and the app's next start names the files. */
function keepRetry(store: AppStore, teamId: number, names: readonly string[]): () => void {
  const { actions, getState } = store;
  const id = uuid();
  const forget = () => forgetOpenUpload(id);
  const releaseLock = holdLock(id);
  actions.addUploadRetry(id);
  void saveOpenUpload({ uploadId: id, userId: getState().auth.user?.id, teamId, names, isRetry: true });
  const untrack = trackUnfinished(store, {
    teamId,
    names: () => names,
    cancel: () => Promise.all([forget(), actions.clearOpenUploads()]),
    onNamed: forget,
  });
  return () => {
    untrack();
    actions.removeUploadRetry(id);
    releaseLock();
    void forget();
  };
}

/** Says which files are not in the album and why, until the user sends them again or gives them up. */
export function showNotUploaded(store: AppStore, { names, teamId, reason, retry }: NotUploaded) {
  const dropRetry = retry && keepRetry(store, teamId, names);
  function end() {
    if (!store.getState().auth.user) return; // it was closed with the session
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
    if (before.auth.user?.id !== after.auth.user?.id) return unwatch();
    if (before.currentTeam.id === after.currentTeam.id) return;
    hide();
    hide = show();
  });
}
