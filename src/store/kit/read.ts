import {
  type ActionName,
  createAttempt,
  type DataOf,
  getReply,
  type RequestOptions,
  type Send,
  teamOf,
} from './request';
import type { AnySlice } from './slice';
import type { Thunk } from './types';

interface ReadOptions<T, Begin, Ok> extends RequestOptions<T, Begin, Ok> {
  /** For a further page: the success action of the first page. It is dropped with that one, not by other pages. */
  follows?: ActionName<T>;
}

/**
 * Loads something into a slice. The reply is dropped when a newer read with the same success action has begun, when the
 * slice was cleared or turned to another subject, and when the session or team has changed. A read with `begin` turns
 * the slice to its subject; one without is only made if the slice holds that subject already.
 */
export const read =
  <T extends AnySlice, Begin extends string, Ok extends string = `${Begin}_SUCCESS`>(
    slice: T,
    options: ReadOptions<T, Begin, Ok>,
  ): Thunk<Promise<void>> =>
  async (_dispatch, getState, _actions, context) => {
    if (options.when && !options.when(getState())) return;
    const subject = options.subject?.(getState()) || undefined;
    const meta = subject ? { subject } : {};
    const attempt = createAttempt(context, slice, options, { meta, teamId: teamOf(options, getState()) });
    const { scope, emit } = attempt;
    if (subject && !options.begin && subject !== attempt.currentSubject()) return;
    emit(options.begin);
    const state = getState();
    if (attempt.checkNeed(state)) return;

    const isWanted = attempt.requestToken(options.follows ?? attempt.ok ?? '', !options.follows);
    const finish = attempt.track(isWanted);
    if (context.sendReadsAfter) {
      await context.sendReadsAfter;
      if (!isWanted()) return finish(true);
    }
    const reply = await getReply(context, scope, options.send as Send<T, Ok>, state);
    if (!isWanted()) return finish(true);
    if (reply.ok) {
      const data = reply.data as DataOf<T, Ok>;
      emit(attempt.ok, { data, receivedAt: Date.now() });
      finish(false);
      await options.then?.(data, scope.actions, scope.dispatch, state);
    } else {
      emit(attempt.fail, { error: reply.error });
      finish(false);
      options.otherwise?.(reply.error, scope.actions, scope.dispatch);
    }
    if (isWanted()) emit(options.end);
  };
