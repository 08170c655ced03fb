// Sends the live counter's plays, takes the last one back, and keeps track of those that failed.
import { getErrorMessage, isPassing } from '@/api/errors';
import { showSnackbar } from '@/components/feedback/snackbar';
import { appConstants } from '@/config/appConstants';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { entryTarget, saveEntry } from '@/screens/shared/scoreEntries/entryActions';
import type { Game } from '@/screens/shared/scoreEntries/entryKind';
import { type WriteFailure, withFailureHandler } from '@/store/kit/failures';
import { isStored, type Outcome } from '@/store/kit/outcome';
import { forgetPlay, keepPlay, leavePlay, takeLeftPlays, type UnsavedPlay } from '@/store/scores/unsavedPlays';
import { shortId } from '@/utils/ids';
import { createObservable } from '@/utils/observable';
import { forgetArrivedPlays } from './forgetArrivedPlays';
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

export function createRecorder({ actions, getState }: Pick<ScreenContext, 'actions' | 'getState'>) {
  const userId = getState().auth.user?.id;
  /** What became of the last play. */
  const notice = createObservable<Notice | undefined>(undefined);
  const failures = createObservable<readonly PlayFailure[]>([]);
  const writes = new Set<Promise<unknown>>();
  /** The plays that another scorer's may have been taken for. One message names them all, so as to leave room. */
  let doubts: string[] = [];
  let hideDoubts = () => {};
  /** Whether other pages may lack what was saved here. */
  let hasSaved = false;
  /** Set once the counter has closed. */
  let afterLateWrite: (() => unknown) | undefined;

  async function track<Result extends Outcome<unknown>>(write: Promise<Result>) {
    writes.add(write);
    const outcome = await write;
    writes.delete(write);
    hasSaved ||= isStored(outcome);
    if (!writes.size) afterLateWrite?.();
    return outcome;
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

  /** With `left`, a play that the app's end has cut off waits for its "Retry". */
  function record(game: Game, play: Play, left?: UnsavedPlay<Play>) {
    const { kind, form } = toEntry(game, play);
    const texts = playTexts(game, play);
    const key = left?.key ?? shortId();
    const recordedAt = Date.now();
    const isAnnounced = () => notice.get()?.key === key;
    let unsaved: UnsavedPlay = left ?? { key, userId, gameId: game.score.gameId, play };
    let savedId = left?.savedId;
    let sendingCount = 0;

    function keep(progress: Partial<UnsavedPlay>) {
      unsaved = { ...unsaved, ...progress };
      void keepPlay(unsaved);
    }
    const findFailure = () => failures.get().find((it) => it.key === key);
    const isOpen = () => !!sendingCount || !!findFailure();
    /** With `isCutOff`, the session has ended before the play was saved. */
    function settle(isCutOff: boolean) {
      if (isOpen()) return;
      if (isCutOff) leavePlay(key);
      else void forgetPlay(key);
    }

    /** Runs a write of this play, and later its retries. `onDone` follows the one that succeeds. */
    function send(write: () => Promise<Outcome<unknown>>, onDone: () => void) {
      async function run(start: () => Promise<Outcome<unknown>>) {
        sendingCount += 1;
        const outcome = await track(start());
        sendingCount -= 1;
        if (outcome.ok) onDone();
        settle(!outcome.ok && !!outcome.isStale && !outcome.isSaved);
        return outcome;
      }
      function report(failed: WriteFailure) {
        const text = t(unsaved.isCancelled ? 'label.notCancelled' : 'notSaved.named', { name: texts.summary });
        const failure = { ...failed, key, text, retry: () => run(failed.retry) };
        if (isAnnounced()) notice.set(undefined);
        failures.set([...failures.get(), failure]);
        failure.onClose(() => {
          failures.set(failures.get().filter((it) => it !== failure));
          settle(getState().auth.user?.id !== userId);
        });
      }
      void run(() => withFailureHandler(report, write, { outlastsSession: true }));
    }

    function announceCancelled() {
      if (afterLateWrite) showSnackbar(texts.cancelled);
      // A later play keeps its place, and with it its CANCEL.
      else if (isAnnounced() || !notice.get()) showBriefly({ key, text: texts.cancelled });
    }

    function takeBack(id: number) {
      const target = { ...entryTarget(game, kind, form), isLive: true, waitsForRetry: !!left };
      send(() => actions.deleteScoreEntry(target, id), announceCancelled);
    }
    function cancel() {
      // The button appears where the picker's was, so a double tap there would take the play back.
      if (unsaved.isCancelled || Date.now() - recordedAt < appConstants.DOUBLE_TAP_DELAY) return;
      keep({ isCancelled: true, savedId });
      notice.set({ key, text: t('label.cancellingNamed', { name: texts.summary }) });
      // Without an id, the write that is under way takes it back.
      if (savedId) takeBack(savedId);
    }

    function onSaved(id: number) {
      savedId = id;
      if (isAnnounced()) showBriefly({ key, text: texts.added, cancel });
      findFailure()?.close(); // the score shows it
    }

    if (!left) {
      keep({});
      notice.set({ key, text: t('label.savingNamed', { name: texts.summary }), cancel });
    }
    if (savedId) return takeBack(savedId);
    send(
      () =>
        saveEntry(actions, game, kind, form, {
          isCancelled: () => !!unsaved.isCancelled,
          isOpen,
          onSaved,
          onDoubt: () => showDoubt(texts.summary),
          sent: unsaved.sent,
          waitsForRetry: !!left,
          onSent: (sent) => keep({ sent }),
        }),
      () => savedId || announceCancelled(),
    );
  }

  return {
    notice,
    failures,
    record: (game: Game, play: Play) => record(game, play),
    /** Offers the plays for a retry that weren't saved when the app was last ended. */
    async restore(game: Game) {
      await forgetArrivedPlays(userId, game);
      for (const left of await takeLeftPlays<Play>(userId, game.score.gameId))
        if (left.isCancelled && !left.sent && !left.savedId) void forgetPlay(left.key);
        else record(game, left.play, left);
    },
    /** The last play can no longer be taken back here. */
    hideNotice: () => notice.set(undefined),
    /** Resolves when the writes that are under way have ended. */
    whenSent: () => Promise.all(writes),
    retryAll() {
      for (const { retry } of failures.get()) void retry();
    },
    /** Hands the failures to a snackbar. `onSent` runs once nothing is being sent, and after later retries. */
    close(onSent: () => unknown) {
      afterLateWrite = () => hasSaved && onSent();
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
      if (!writes.size) afterLateWrite();
    },
  };
}

export type Recorder = ReturnType<typeof createRecorder>;
