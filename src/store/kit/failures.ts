import { isStored, type Outcome, STALE } from './outcome';
import type { WriteIdentity } from './requestContext';
import type { Thunk } from './types';

/** A write that failed. It stays open until it is retried, dismissed, replaced or no longer true, or its session ends. */
export interface WriteFailure {
  /** Names what was not saved, in the user's language. */
  text: string;
  error: unknown;
  /** It was to create something from a form. */
  isCreation?: boolean;
  /** Sends the same again, to the same team. Does nothing once the failure is closed. */
  retry: () => Promise<Outcome<unknown>>;
  close: () => void;
  /** Closes it and returns an open one in its place, for another form that reports it. */
  again: () => WriteFailure;
  /** Runs `listener` when the failure is closed, so that what shows it can go. */
  onClose: (listener: () => void) => void;
  /** Looks behind the open failure whether only the reply is missing, and then tells the listener, who may `retry`. */
  onStored?: (listener: () => unknown) => void;
}

/** Says what is lost or has changed, with a reason or details, until its user closes it. Nothing can be sent again. */
export const tellUser =
  (text: string, message: string): Thunk<void> =>
  (_dispatch, _getState, _actions, { failures }) => {
    const failure: WriteFailure = {
      text,
      error: { code: 410, message },
      retry: async () => STALE,
      again: () => failure,
      close() {},
      onClose() {},
    };
    failures.emit(failure);
  };

type Report = (failure: WriteFailure) => unknown;
interface HandlerOptions {
  /** It also takes what fails only after its user has signed in again. Others have kept the input for them. */
  outlastsSession?: boolean;
  /** The saves of the form that the writes save: they are added to these. See `FormHost`. */
  saves?: Set<WriteIdentity>;
}
interface FailureHandler extends HandlerOptions {
  report: Report;
}

let currentHandler: FailureHandler | undefined;

export function runWithHandler<R>(handler: FailureHandler | undefined, run: () => R): R {
  const outer = currentHandler;
  currentHandler = handler;
  try {
    return run();
  } finally {
    currentHandler = outer;
  }
}

export const getFailureHandler = () => currentHandler;

/**
 * For a caller that shows failures itself: the writes that `run` starts before its first `await` go to `report` when
 * they fail, also at a retry, and not to the app's snackbar. `useSave` does this for forms.
 */
export const withFailureHandler = <R>(report: Report, run: () => R, options?: HandlerOptions): R =>
  runWithHandler({ ...options, report }, run);

/**
 * For a form that is saved by several writes: those that `start` returns are reported as one failure, with one retry.
 * Called within `withFailureHandler`, as in the `send` of `useSave`. Resolves with the first failure, if any; it counts as
 * stored only if all writes do.
 */
export function sendTogether(start: () => Promise<Outcome<unknown>>[]): Promise<Outcome<unknown>> {
  const handler = currentHandler;
  let failures: WriteFailure[] = [];
  function combine(failed: readonly [WriteFailure, ...WriteFailure[]]): WriteFailure {
    let open: readonly WriteFailure[] = failed;
    for (const failure of failed) failure.onClose(() => (open = open.filter((it) => it !== failure)));
    const texts = [...new Set(failed.map(({ text }) => text))];
    return {
      text: texts.filter((it) => !texts.some((other) => other !== it && other.includes(it))).join(' '),
      error: failed[0].error,
      isCreation: failed.some((it) => it.isCreation),
      retry: () => settle(open.map(({ retry }) => retry())),
      again: () => combine(open.map(({ again }) => again()) as [WriteFailure]),
      close: () => failed.forEach(({ close }) => void close()),
      onClose(listener) {
        for (const { onClose } of failed) onClose(() => open.length || listener());
      },
    };
  }
  async function settle(writes: Promise<Outcome<unknown>>[]) {
    const outcomes = await Promise.all(writes);
    const [first, ...others] = failures;
    failures = [];
    if (first) handler?.report(combine([first, ...others]));
    return outcomes.find((it) => !isStored(it)) ?? outcomes.find(({ ok }) => !ok) ?? outcomes[0] ?? STALE;
  }
  const collect = (failure: WriteFailure) => failures.push(failure);
  return settle(withFailureHandler(collect, start, { saves: handler?.saves }));
}
