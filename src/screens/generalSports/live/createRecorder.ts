// Sends the live counter's plays, takes the last one back, and keeps track of those that failed.
import { getErrorMessage, isPassing } from '@/api/errors';
import { showSnackbar } from '@/components/feedback/snackbar';
import { appConstants } from '@/config/appConstants';
import { t } from '@/i18n/t';
import { entryTarget, saveEntry } from '@/screens/shared/scoreEntries/entryActions';
import type { Game } from '@/screens/shared/scoreEntries/entryKind';
import { type WriteFailure, withFailureHandler } from '@/store/kit/failures';
import type { Actions } from '@/store/kit/types';
import type { Outcome } from '@/store/kit/write';
import { shortId } from '@/utils/ids';
import { createObservable } from '@/utils/observable';
import { type Play, toEntry } from './plays';
import { playTexts } from './playTexts';

/** How long a saved play can be taken back. */
const UNDO_MS = 4000;

interface Notice {
  /** Tells which play it is about. */
  key: string;
  text: string;
  cancel?: () => void;
}
export type PlayFailure = WriteFailure & { key: string };

/** Shows the failures as one snackbar, because only three have room. Returns a function that hides it. */
function showFailures(failures: readonly PlayFailure[]) {
  const [first] = failures;
  if (!first) return () => {};
  const isOnly = failures.length === 1;
  const texts = isOnly
    ? [first.text]
    : [t('label.notSavedCount', { count: failures.length }), ...failures.map(({ text }) => text)];
  return showSnackbar(texts.join('\n'), {
    detail: getErrorMessage(first.error),
    action: failures.some(({ error }) => isPassing(error))
      ? { text: isOnly ? 'retry' : 'label.retryAll', run: () => failures.forEach(({ retry }) => void retry()) }
      : undefined,
    stays: true,
    onHide: () => failures.forEach(({ close }) => void close()),
  });
}

export function createRecorder(actions: Actions) {
  /** What became of the last play. */
  const notice = createObservable<Notice | undefined>(undefined);
  const failures = createObservable<readonly PlayFailure[]>([]);
  const writes = new Set<Promise<unknown>>();
  /** The plays that another scorer's may have been taken for. One message names them all, so as to leave room. */
  let doubts: string[] = [];
  let hideDoubts = () => {};
  /** Set once the counter has closed. */
  let afterLateWrite: (() => unknown) | undefined;

  function track<Result extends Outcome<unknown>>(write: Promise<Result>) {
    writes.add(write);
    return write.finally(() => {
      writes.delete(write);
      if (!writes.size) afterLateWrite?.();
    });
  }

  function showDoubt(name: string) {
    hideDoubts();
    doubts = [...new Set([...doubts, name])];
    const onHide = () => {
      doubts = [];
    };
    hideDoubts = showSnackbar('label.mayBeMissing', { detail: doubts.join(', '), stays: true, onHide });
  }

  function showBriefly(next: Notice) {
    notice.set(next);
    setTimeout(() => notice.get() === next && notice.set(undefined), UNDO_MS);
  }

  function record(game: Game, play: Play) {
    const { kind, form } = toEntry(game, play);
    const texts = playTexts(game, play);
    const key = shortId();
    const recordedAt = Date.now();
    const isAnnounced = () => notice.get()?.key === key;
    let isCancelled = false;
    let savedId: number | undefined;

    /** Runs a write of this play, and later its retries. `onDone` follows the one that succeeds. */
    function send(write: () => Promise<Outcome<unknown>>, onDone: () => void) {
      async function run(attempt: Promise<Outcome<unknown>>) {
        const outcome = await track(attempt);
        if (outcome.ok) onDone();
        return outcome;
      }
      function report(failed: WriteFailure) {
        const text = t(isCancelled ? 'label.notCancelled' : 'notSaved.named', { name: texts.summary });
        const failure = { ...failed, key, text, retry: () => run(failed.retry()) };
        if (isAnnounced()) notice.set(undefined);
        failures.set([...failures.get(), failure]);
        failure.onClose(() => failures.set(failures.get().filter((it) => it !== failure)));
      }
      void run(withFailureHandler(report, write));
    }

    function announceCancelled() {
      if (afterLateWrite) showSnackbar(texts.cancelled);
      // A later play keeps its place, and with it its CANCEL.
      else if (isAnnounced() || !notice.get()) showBriefly({ key, text: texts.cancelled });
    }

    function cancel() {
      // The button appears where the picker's was, so a double tap there would take the play back.
      if (isCancelled || Date.now() - recordedAt < appConstants.DOUBLE_TAP_DELAY) return;
      isCancelled = true;
      notice.set({ key, text: t('label.cancellingNamed', { name: texts.summary }) });
      const id = savedId;
      // Without an id, the write that is under way takes it back.
      if (id)
        send(() => actions.deleteScoreEntry({ ...entryTarget(game, kind, form), isLive: true }, id), announceCancelled);
    }

    function onSaved(id: number) {
      savedId = id;
      if (isAnnounced()) showBriefly({ key, text: texts.added, cancel });
    }

    notice.set({ key, text: t('label.savingNamed', { name: texts.summary }), cancel });
    send(
      () =>
        saveEntry(actions, game, kind, form, {
          isCancelled: () => isCancelled,
          onSaved,
          onDoubt: () => showDoubt(texts.summary),
        }),
      () => savedId || announceCancelled(),
    );
  }

  return {
    notice,
    failures,
    record,
    /** The last play can no longer be taken back here. */
    hideNotice: () => notice.set(undefined),
    /** Resolves when the writes that are under way have ended. */
    whenSent: () => Promise.all(writes),
    retryAll() {
      for (const { retry } of failures.get()) void retry();
    },
    /** Hands the failures to a snackbar. `onSent` runs once nothing is being sent, and after later retries. */
    close(onSent: () => unknown) {
      afterLateWrite = onSent;
      let hide = showFailures(failures.get());
      let isScheduled = false;
      failures.subscribe(() => {
        if (isScheduled) return;
        isScheduled = true;
        // A tap on the snackbar changes all of them, one after the other.
        void Promise.resolve().then(() => {
          isScheduled = false;
          hide();
          hide = showFailures(failures.get());
        });
      });
      if (!writes.size) onSent();
    },
  };
}

export type Recorder = ReturnType<typeof createRecorder>;
