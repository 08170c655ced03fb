import { SessionEndedError } from '@/api/errors';
import { type TextKey, translateDynamic } from '@/i18n/t';
import { createEmitter } from '@/utils/observable';
import { shallowEqual } from '@/utils/shallowEqual';
import { getFailureHandler, type WriteFailure } from './failures';
import {
  createAttempt,
  type DataOf,
  getReply,
  type ReadReply,
  type RequestOptions,
  type Send,
  teamOf,
} from './request';
import type { RequestContext, WriteIdentity } from './requestContext';
import { STALE } from './scope';
import type { Action, AnySlice } from './slice';
import type { Actions, Dispatch, RootState, Thunk } from './types';

/** How a write ended. `isStale`: it wasn't made, or its session or team is gone; the caller has nothing more to do. */
export type Outcome<Data> = { ok: true; data: Data } | { ok: false; error: unknown; isStale?: true };
export type WriteThunk<Data = unknown> = Thunk<Promise<Outcome<Data>>>;

/** What a `resend` is told about the other writes of its record. */
export interface ResendInfo {
  /**
   * The values to write: its `overwrites` less those that a later write has replaced, and those of its record whose
   * last write had failed when it began. The server may hold either value of these, and the user has seen only one.
   */
  targets: readonly string[];
  /** An attempt at the same has failed, and nothing else has changed the record since. */
  mayBeStored: boolean;
  /** Whether the record of this id is known to come from an earlier write. The loaded lists may not have it yet. */
  isSaved: (id: number | string) => boolean;
}

interface WriteOptions<T, Begin, Ok> extends RequestOptions<T, Begin, Ok> {
  /**
   * The ids and form values that are sent. A write with the same input as one under way is a second tap, and joins it.
   * Compared by identity, so list values from the state, not new objects.
   */
  input: (state: RootState) => readonly unknown[];
  /** Tells the user what was not saved. Null only where nobody asked for the write, or a screen shows the slice's error. */
  failureText: TextKey | ((state: RootState) => string) | null;
  /** For writes that are meant to repeat, like votes: those of one queue are never joined, and go out one by one. */
  queue?: (state: RootState) => string;
  /** Names the record that it changes. Writes about one record go out one by one. */
  record?: (state: RootState) => string;
  /**
   * Names the values that it replaces; "events/12" includes "events/12/title". Once it has succeeded, an older write of
   * only those values is no longer offered for a retry, which would undo it.
   */
  overwrites?: (state: RootState) => string | readonly string[];
  /**
   * Used in place of `send` where the server may hold something else than the write was made for: at a retry, after a
   * write of the same value has failed, and after any write of the same `record`. It reads the server's state first.
   */
  resend?: (state: RootState, readReply: ReadReply, info: ResendInfo) => ReturnType<Send<T, Ok>>;
  /** After success: an action that brings an open form up to date with what was saved. `editRecord` provides it. */
  syncForm?: (now: RootState, sent: RootState) => Action | undefined;
  /** Runs after success, unless the input has changed or the slice was turned to something else meanwhile. */
  clearForm?: (actions: Actions, dispatch: Dispatch) => unknown;
}

/**
 * Changes something on the server, and resolves with the outcome once `then` has run. A failure is reported with a way
 * to retry. The slice is left alone if it was cleared or holds another subject; `then` still runs, unless the session or
 * team has changed.
 */
export const write =
  <T extends AnySlice, Begin extends string, Ok extends string = `${Begin}_SUCCESS`>(
    slice: T,
    options: WriteOptions<T, Begin, Ok>,
  ): WriteThunk<DataOf<T, Ok>> =>
  async (_dispatch, getState, _actions, context) => {
    type Result = Outcome<DataOf<T, Ok>>;
    const before = getState();
    if (options.when && !options.when(before)) return STALE;
    const handleFailure = getFailureHandler() ?? context.failures.emit;
    const subject = options.subject?.(before) || undefined;
    const teamId = teamOf(options, before);
    const newAttempt = () =>
      createAttempt(context, slice, options, { meta: subject ? { forSubject: subject } : {}, teamId });

    const first = newAttempt();
    const queue = options.queue?.(before);
    const record = options.record?.(before);
    const history = context.historyOf(teamId);
    const identity: WriteIdentity = {
      kind: `${first.key}/${options.begin}/${first.ok}`,
      teamId,
      record,
      input: [subject, ...options.input(before)],
      targets: [options.overwrites?.(before) ?? []].flat(),
      doubtfulTargets: record ? [...history.unconfirmed].filter((target) => target.startsWith(`${record}/`)) : [],
      order: 0,
    };
    const twin = queue ? undefined : findTwin(context.pendingWrites, identity);
    if (twin) return twin as Promise<Result>;

    first.emit(options.begin);
    const state = getState();
    const refusal = first.checkNeed(state);
    if (refusal) return { ok: false, error: refusal };
    // The same write again is a retry, also after its failure was dismissed.
    const openTwin = queue ? undefined : findTwin(context.openFailures, identity);
    openTwin?.close();
    const failedTwin = findTwin(history.failedWrites, identity);
    if (failedTwin) history.failedWrites.delete(failedTwin);

    const { failureText } = options;
    const text = typeof failureText === 'function' ? failureText(state) : failureText && translateDynamic(failureText);
    const { session } = context;
    const isUntouched = first.requestToken('', false);

    async function run(attempt: typeof first, isRetry: boolean): Promise<Result> {
      const { scope, emit } = attempt;
      const finish = attempt.track(isUntouched);
      const reply = await inQueue(context, queue ?? record, async () => {
        if (!scope.isSameSession()) return { ...STALE, error: new SessionEndedError() };
        const { resend, send } = options;
        const targets = [...identity.targets, ...identity.doubtfulTargets];
        const hasFailed = isRetry || targets.some((target) => history.unconfirmed.has(target));
        const readsFirst = resend && (hasFailed || (record && history.records.has(record)));
        const info = {
          targets,
          mayBeStored: hasFailed && !identity.isOvertaken,
          isSaved: (id: number | string) => history.savedRecords.has(`${identity.kind}/${id}`),
        };
        if (record) history.records.add(record);
        const result = await getReply<unknown>(
          context,
          scope,
          readsFirst ? (s, readReply) => resend(s, readReply, info) : (send as Send<T, Ok>),
          state,
        );
        for (const target of targets) history.unconfirmed[result.ok ? 'delete' : 'add'](target);
        if (result.ok) {
          history.failedWrites.delete(identity);
          history.savedRecords.add(`${identity.kind}/${(result.data as { id?: unknown } | undefined)?.id}`);
        } else if (options.resend && !options.overwrites && !queue) history.failedWrites.set(identity, identity);
        return result;
      });
      context.pendingWrites.delete(identity);
      const lands = isUntouched();

      if (!reply.ok) {
        if (lands) emit(attempt.fail, { error: reply.error });
        finish(!lands);
        if (scope.isCurrent()) options.otherwise?.(reply.error, scope.actions, scope.dispatch);
        if (lands) emit(options.end);
        if (text && !identity.isOverwritten) report(text, reply.error, scope.isSameSession());
        return scope.isCurrent() ? reply : STALE;
      }

      const data = reply.data as DataOf<T, Ok>;
      const isSameForm =
        lands &&
        (!subject || subject === (attempt.currentSubject() ?? subject)) &&
        shallowEqual(options.input(getState()), options.input(state));
      if (lands) emit(attempt.ok, { data, receivedAt: Date.now() });
      finish(!lands);
      if (scope.isSameSession()) closeOverwritten(context, identity);
      if (!scope.isCurrent()) return STALE;
      const sync = options.syncForm?.(getState(), state);
      if (sync) scope.dispatch(sync);
      if (isSameForm) options.clearForm?.(scope.actions, scope.dispatch);
      await options.then?.(data, scope.actions, scope.dispatch, state);
      if (isUntouched()) emit(options.end);
      return { ok: true, data };
    }

    function report(text: string, error: unknown, isSameSession: boolean) {
      if (isSameSession) handleFailure(openFailure(context, identity, text, error, retry));
      // Its author hasn't signed in again yet, and neither has anybody else.
      else if (context.session === session + 1) context.lostWrites.emit(text);
    }
    function start(attempt: typeof first, isRetry: boolean) {
      identity.order = ++context.writeCount;
      const outcome = run(attempt, isRetry);
      context.pendingWrites.set(identity, outcome);
      return outcome;
    }
    function retry() {
      const attempt = newAttempt();
      if (isUntouched()) attempt.emit(options.begin);
      return start(attempt, true);
    }
    return start(first, !!(openTwin ?? failedTwin));
  };

function findTwin<Value>(writes: ReadonlyMap<WriteIdentity, Value>, { kind, teamId, input }: WriteIdentity) {
  for (const [other, value] of writes)
    if (other.kind === kind && other.teamId === teamId && shallowEqual(other.input, input)) return value;
  return undefined;
}

/** Runs `send` at once, or after the queue's last write has its reply. */
function inQueue<R>({ queues }: RequestContext, name: string | undefined, send: () => Promise<R>): Promise<R> {
  if (!name) return send();
  const sent = queues.get(name)?.then(send) ?? send();
  queues.set(name, sent);
  void sent.then(() => queues.get(name) === sent && queues.delete(name));
  return sent;
}

function openFailure(
  { openFailures }: RequestContext,
  identity: WriteIdentity,
  text: string,
  error: unknown,
  retry: WriteFailure['retry'],
): WriteFailure {
  const closed = createEmitter();
  const isOpen = () => openFailures.get(identity) === failure;
  const failure: WriteFailure = {
    text,
    error,
    async retry() {
      if (!isOpen()) return STALE;
      failure.close();
      return retry();
    },
    close() {
      if (!isOpen()) return;
      openFailures.delete(identity);
      closed.emit();
    },
    onClose: closed.subscribe,
  };
  openFailures.set(identity, failure);
  return failure;
}

/** Takes what `saved` has replaced out of the older writes, and closes the failures of which nothing is left. */
function closeOverwritten({ openFailures, pendingWrites }: RequestContext, saved: WriteIdentity) {
  const isReplaced = (target: string) => saved.targets.some((it) => target === it || target.startsWith(`${it}/`));
  for (const other of [...openFailures.keys(), ...pendingWrites.keys()]) {
    if (other.order > saved.order || other.teamId !== saved.teamId || !other.targets.length) continue;
    if (other.record && other.record === saved.record) other.isOvertaken = true;
    other.targets = other.targets.filter((target) => !isReplaced(target));
    other.doubtfulTargets = other.doubtfulTargets.filter((target) => !isReplaced(target));
    other.isOverwritten = !other.targets.length;
    if (other.isOverwritten) openFailures.get(other)?.close();
  }
}
