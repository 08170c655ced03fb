import { isGone, isOutOfReach, isPassing } from '@/api/errors';
import type { ReloadState } from './loads';
import { reload } from './reload';
import {
  type ActionName,
  createAttempt,
  type DataOf,
  getReply,
  type RequestOptions,
  type Send,
  teamOf,
} from './request';
import type { PendingRequest } from './requestContext';
import { fieldsBeingSaved } from './sentForms';
import { showKnown } from './showKnown';
import { type AnySlice, subjectOf } from './slice';
import type { Actions, Dispatch, RootState, Thunk } from './types';

interface ReadOptions<T, Begin, Ok> extends RequestOptions<T, Begin, Ok> {
  /** Used in place of `send` for a reload without a spinner. A list that comes in pages then loads all rows that it has. */
  sendAgain?: Send<T, Ok>;
  /** Whoever loads the open record again is told if that fails. Else it is only tried again by itself. */
  showsFailure?: boolean;
  /** The slice keeps further pages that have come during a quiet reload, which then needn't be made again. */
  keepsFurtherPages?: boolean;
  /** Takes the place of `fail` while `need` isn't met. Null for no action. */
  refuse?: ActionName<T> | null;
  /** Follow-ups after `fail`. */
  otherwise?: (error: unknown, actions: Actions, dispatch: Dispatch, before: RootState) => unknown;
}

/**
 * Loads something into a slice. The reply is dropped when a newer read with the same success action has begun, when the
 * slice was cleared or turned to another subject, and when the session or team has changed. A read with `begin` turns
 * the slice to its subject; one without is only made if the slice holds that subject already.
 */
export const read =
  <T extends AnySlice, Begin extends string, Ok extends string = `${Begin}_SUCCESS`>(
    slice: T,
    given: ReadOptions<T, Begin, Ok>,
  ): Thunk<Promise<void>> =>
  async (dispatch, getState, _actions, context) => {
    if (given.when && !given.when(getState())) return;
    const askedFor = given.subject?.(getState()) || undefined;
    const teamId = teamOf(given, getState());
    const key = context.keyOf(slice, given.with?.namespace);
    const subject = key && askedFor ? context.earlierRecords.idOf(key, askedFor) : askedFor;
    const meta = subject ? { subject } : {};
    const heldNow = () => getState()[key as keyof RootState] as Partial<ReloadState<unknown>> | undefined;
    const isKnown =
      given.begin === 'LOAD' && !!subject && !!key && showKnown(context, slice, given, { key, subject, teamId });
    const held = heldNow();
    const isSilent = !!key && context.freshness.isSilent(key);
    const isQuiet =
      (context.readsQuietly || isKnown) && (held?.loaded || (isSilent && !!held?.error)) && subjectOf(held) === subject;
    const options = isQuiet ? quietly(given) : given;
    const attempt = createAttempt(context, slice, options, { meta, teamId });
    const { scope, emit } = attempt;
    if (subject && !options.begin && subject !== attempt.currentSubject()) return;
    const isFurtherPage = attempt.ok === 'LOAD_MORE_SUCCESS';
    if (isFurtherPage && (held?.loading || held?.refreshing)) return; // it would follow rows that are being replaced
    const furtherPageOf = isFurtherPage ? JSON.stringify([key, subject, options.with]) : undefined;
    // A list asks for its next page whenever it is drawn near its end.
    const isUnderWay = (it: PendingRequest) => it.furtherPageOf === furtherPageOf && it.isWanted();
    if (isFurtherPage && [...context.pendingRequests].some(isUnderWay)) return;
    emit(options.begin);
    const state = getState();
    if (attempt.checkNeed(state, options.refuse)) return;
    if (key && attempt.ok === 'LOAD_SUCCESS')
      context.freshness.noteLoad(key, { teamId, subject, again: () => dispatch(read(slice, given)) });

    // Further pages are dropped when their list begins anew, not by each other or a quiet reload.
    if (attempt.ok === 'LOAD_SUCCESS' && !isQuiet) attempt.requestToken('newList', true);
    const isWanted = attempt.requestToken(isFurtherPage ? 'newList' : (attempt.ok ?? ''), !isFurtherPage);
    // A further page and a quiet reload lack each other's rows: the one that comes second is asked for again.
    const [own, other] = isFurtherPage ? ['furtherPage', 'reload'] : ['reload', 'furtherPage'];
    const hasSameRows = attempt.requestToken(other, false);
    const isLastToEnd = attempt.requestToken(options.end ?? '', !!options.end);
    const finish = attempt.track(isWanted, furtherPageOf);
    const keeps = fieldsBeingSaved(context, key);
    if (context.sendReadsAfter) {
      await context.sendReadsAfter;
      if (!isWanted()) return finish(true);
    }
    const reply = await getReply(context, scope, options.send as never, state);
    if (!isWanted()) return finish(true);
    if ((isFurtherPage || (isQuiet && !given.keepsFurtherPages)) && !hasSameRows()) {
      finish(true);
      const askAgain = () => dispatch(read(slice, given));
      return isQuiet ? dispatch(reload(askAgain)) : askAgain();
    }
    if (reply.ok) {
      const data = reply.data as DataOf<T, Ok>;
      emit(attempt.ok, { data, receivedAt: Date.now(), keeps: keeps ?? fieldsBeingSaved(context, key) });
      attempt.requestToken(own, true);
      finish(false);
      if (key) context.freshness.loaded(key);
      if (key && askedFor) context.earlierRecords.noteLoaded(key, askedFor, subjectOf(heldNow()));
      await options.then?.(data, scope.actions, scope.dispatch, state);
    } else {
      const isRecordGone = !!subject && isGone(reply.error);
      if (!isQuiet || (subject && isOutOfReach(reply.error))) emit(attempt.fail, { error: reply.error });
      finish(false);
      /** The page may not say that it has failed, as what was read before is still in view. */
      const isTriedAgain = isQuiet || (!!subject && !!heldNow()?.loaded) || isSilent;
      if (key && isRecordGone) context.freshness.gone(key, subject);
      else if (key && isTriedAgain && isPassing(reply.error)) context.freshness.loadFailed(key);
      options.otherwise?.(reply.error, scope.actions, scope.dispatch, state);
      if (teamId && !isRecordGone && !isPassing(reply.error)) void scope.actions.checkMembership();
    }
    if (isLastToEnd()) emit(options.end); // another read may have begun during `then`
  };

/**
 * The read without its flags: what is on the screen stays there until the reply comes, and if none does. Only that the
 * record is gone, or may not be seen any more, is stored as a failure.
 */
const quietly = <T extends AnySlice, Begin, Ok>(options: ReadOptions<T, Begin, Ok>): ReadOptions<T, Begin, Ok> => ({
  ...options,
  begin: undefined,
  ok: options.ok ?? (`${options.begin}_SUCCESS` as Ok & ActionName<T>),
  send: (options.sendAgain ?? options.send) as typeof options.send,
  fail: options.fail ?? (options.begin && (`${options.begin}_FAIL` as ActionName<T>)),
  refuse: null,
  otherwise: undefined,
  end: undefined,
});
