import { getErrorMessage, isGone, isPassing, NetworkError, SessionEndedError } from '@/api/errors';
import { appConstants } from '@/config/appConstants';
import { type TextKey, translateDynamic } from '@/i18n/t';
import { shallowEqual } from '@/utils/shallowEqual';
import { inTime, waitAtMost } from '@/utils/waitAtMost';
import type { RecordKind, ShownKind } from '../shownRecords';
import { draftOf, markDraft } from './drafts';
import { findEarlierAttempts } from './earlierAttempts';
import { getFailureHandler, runWithHandler, tellUser, type WriteFailure } from './failures';
import {
  closeOverwritten,
  findOpenFailure,
  findTwin,
  forgetUnanswered,
  hasCommonTarget,
  inQueue,
  openFailure,
  watchStored,
  withSwapped,
} from './otherWrites';
import { isStored, type Outcome, STALE } from './outcome';
import {
  createAttempt,
  type DataOf,
  getReply,
  type ReadReply,
  type Reply,
  type RequestOptions,
  type Send,
  teamOf,
} from './request';
import type { WriteIdentity } from './requestContext';
import { fieldsBeingSaved, toSentForm } from './sentForms';
import type { AnySlice } from './slice';
import type { Actions, Dispatch, FormPath, RootState, Thunk } from './types';

/** Between the attempts at what is sent often. */
const REPEAT_PAUSE_MS = 1500;

export type WriteThunk<Data = unknown> = Thunk<Promise<Outcome<Data>>>;

/** What may have changed since the form has closed. */
export interface FollowUp {
  /** The user has sent no newer value of the same. */
  isNewest: () => boolean;
  isSignedIn: () => boolean;
  /** Nothing of others' changes is known to be missing, so a sign-out needn't wait for the rest. */
  allowLogout: () => unknown;
}

type PutBack = (stored: never) => unknown;

/** What a `send` is told about the other writes. */
export interface SendInfo {
  /** The values to write: its `overwrites` less those that a later write has replaced. */
  targets: readonly string[];
  /** An attempt at the same has failed. The server may have stored it all the same, so look there first. */
  mayBeStored: boolean;
  /**
   * The store as it was at each attempt that may have been stored, the oldest first. After the first, the user may have
   * changed the form. If none is known, it is this attempt's.
   */
  attempts: readonly [RootState, ...RootState[]];
  /** When the user sent the oldest of them. */
  firstSentAt: number;
  /** Whether all `attempts` have sent what this one sends. */
  isUnchanged: boolean;
  /**
   * For what goes on behind, once the form has closed. If it resolves with something, that was saved, and whatever shows the
   * record loads again.
   */
  followUp: (work: (now: FollowUp) => Promise<unknown>) => void;
  /** What attempts without a reply may have undone of others' changes: `sendMerged` notes it, and puts it back later. */
  undone: { all: () => readonly PutBack[]; add: (putBack: PutBack) => unknown };
  /** Whether another write is known to have saved the record of this id. The loaded lists may not have it yet. */
  isOther: (id: number | string) => boolean;
}

/**
 * How it gets along with other writes. Only the recipes in `writeRecipes.ts` and `editRecord` set these; `draft`, `form` and
 * `swaps` are also set by writes that look for their record, or merge it, in a way of their own.
 */
interface RecipeOptions {
  /** For writes that are meant to repeat, like votes: those of one queue are never joined, and go out one by one. */
  queue?: (state: RootState) => string;
  /** Its input is emptied when it is sent. Whoever sends the same again has typed it again, so it isn't joined. */
  emptiesInput?: boolean;
  /**
   * Names the values that it replaces; "events/12" includes "events/12/title". Unless the server refuses it, an older write
   * of only those values is no longer offered for a retry, which would undo it.
   */
  overwrites?: (state: RootState) => string | readonly string[];
  /**
   * Those of these that are one change, and are replaced together: who was taken out of a list and then who came instead, or
   * all that a deletion has removed.
   */
  swaps?: (state: RootState) => readonly (readonly string[])[];
  /** Where the store holds the new record that it creates. What the same form has sent before counts as an attempt at it. */
  draft?: FormPath;
  /** `send` has more to do once the server has this, such as uploads. So it is sent again if `find` has seen it. */
  hasFurtherSteps?: true;
  /** Where the store holds the form over a stored record: see `findLastSave`. */
  form?: FormPath;
}

type Repetition = 'once' | 'often' | false;

interface FailedWrite {
  /** The server may have stored it, as only the reply may be missing. */
  mayBeStored: boolean;
  /** For `noteInForm`. */
  identity: WriteIdentity;
}
export type AfterFailedWrite = (
  error: unknown,
  actions: Actions,
  dispatch: Dispatch,
  before: RootState,
  failed: FailedWrite,
) => unknown;

interface WriteOptions<T, Begin, Ok> extends RequestOptions<T, Begin, Ok>, RecipeOptions {
  /**
   * Gives the missing reply, if the server has what was sent. This is asked before the write is said to have failed, and then
   * behind that message: see `onStored`. Deletions ask too: see `watchStored`.
   */
  find?: (
    state: RootState,
    readReply: ReadReply,
    info: SendInfo,
  ) => Promise<Response | DataOf<T, Ok> | false | null | undefined>;
  /** The kinds of record that it changes. What shows them follows: see `store/shownRecords.ts`. */
  changes?: ShownKind | readonly ShownKind[];
  /** Lists that can't load it say that they may lack it, as with a new record. For a game's result. */
  isAwaited?: boolean;
  /**
   * The ids and form values that are sent. A write with the same input as one under way is a second tap, and joins it.
   * Compared by identity, so list values from the state, not new objects.
   */
  input: (state: RootState) => readonly unknown[];
  /**
   * Tells the user what was not saved. A function is called when the write has failed, with the state that was sent. Null
   * only where nobody asked for the write, or a screen shows the slice's error.
   */
  failureText: TextKey | ((state: RootState) => string) | null;
  /**
   * For a deletion: the kind of the `subject`, or true if it deletes something else. A slow one shows "Deleting…". After a
   * passing error it is sent again: once at once, and then behind the open message that it has failed, which may be untrue.
   */
  deletes?: RecordKind | true;
  /**
   * For what else does no more if it is sent twice, and for a deletion of what may come back. After a passing error it is
   * sent again, as only the reply may be lost:
   * - 'once': once more at once.
   * - 'often': for a while before there is a message. For what is recorded during a game.
   */
  canRepeat?: Repetition | ((state: RootState) => Repetition);
  /** If the session runs out before it is sent, the app keeps it, and sends it once its user is back. */
  outlastsSession?: boolean;
  /** An earlier run of the app has failed to save it. It counts as failed here too, and is sent by its "Retry". */
  waitsForRetry?: boolean;
  /**
   * Names the record that it changes: writes about one record go out one by one. Default: the first of `overwrites`, or the
   * `draft`.
   */
  record?: (state: RootState) => string;
  /** Runs after success, unless the input has changed or the slice was turned to something else meanwhile. */
  clearForm?: (actions: Actions, dispatch: Dispatch) => unknown;
  /** Follow-ups after `fail`. */
  otherwise?: AfterFailedWrite;
}

/** Without `deletes`, a deletion doesn’t compile. */
type SaysIfDeletes<Begin> = Begin extends `DELETE${string}` ? { deletes: unknown } : unknown;

/**
 * Changes something on the server, and resolves with the outcome once `then` has run. A failure is reported with a way
 * to retry. The slice is left alone if it was cleared or holds another subject; `then` still runs, unless the session or
 * team has changed.
 */
export const write =
  <T extends AnySlice, Begin extends string, Ok extends string = `${Begin}_SUCCESS`>(
    slice: T,
    options: WriteOptions<T, Begin, Ok> & SaysIfDeletes<Begin>,
  ): WriteThunk<DataOf<T, Ok>> =>
  async (dispatch, getState, _actions, context) => {
    type Result = Outcome<DataOf<T, Ok>>;
    if (options.when && !options.when(getState())) return STALE;
    if (options.draft) markDraft(context, options.draft);
    const before = getState();
    const { deletes } = options;
    const removedKind = deletes === true ? undefined : deletes;
    const canRepeat = typeof options.canRepeat === 'function' ? options.canRepeat(before) : options.canRepeat;
    const repetition = canRepeat || (deletes && 'later');
    const ownHandler = getFailureHandler();
    const subject = options.subject?.(before) || undefined;
    const teamId = teamOf(options, before);
    const newAttempt = () =>
      createAttempt(context, slice, options, { meta: subject ? { forSubject: subject } : {}, teamId });

    const first = newAttempt();
    const queue = options.queue?.(before);
    const values = [options.overwrites?.(before) ?? []].flat();
    const targets = deletes ? values : withSwapped(context, teamId, values);
    const draft = options.draft && draftOf(before, options.draft);
    const record = options.record?.(before) ?? targets[0] ?? draft?.name;
    const changes = [options.changes ?? [], removedKind ?? []].flat();
    const identity: WriteIdentity = {
      kind: `${first.key}/${options.begin}/${first.ok}`,
      teamId,
      input: [subject, ...options.input(before)],
      sentFrom: before,
      changes,
      files: draft && before.files.data,
      draft,
      form: options.form && toSentForm(before, options.form),
      targets,
      swaps: options.swaps?.(before),
      order: ++context.writeCount,
      madeAt: Date.now(),
      isDeletion: !!deletes,
      isSilent: !options.failureText,
      findReply: options.find && !options.form ? () => findReply() : undefined,
    };
    const twin = queue || options.emptiesInput ? undefined : findTwin(context.pendingWrites, identity);
    // A value that was set, changed and is now set again is no second tap.
    const isNewest = (it: WriteIdentity) =>
      ![...context.pendingWrites.keys()].some((other) => other.order > it.order && hasCommonTarget(other, it));
    const isJoined = twin && isNewest(twin);
    ownHandler?.saves?.add(isJoined ? twin : identity);
    if (isJoined) return context.pendingWrites.get(twin) as Promise<Result>;
    const { newestWrites } = context.historyOf(teamId);
    for (const it of targets) newestWrites.set(it, identity.order);

    first.emit(options.begin);
    const state = getState();
    // The same write again is a retry, also after its failure was dismissed.
    const openTwin = queue ? undefined : findOpenFailure(context, identity);
    openTwin?.close();

    const { failureText } = options;
    const toText = () =>
      typeof failureText === 'function' ? failureText(state) : failureText && translateDynamic(failureText);
    const refusal = first.checkNeed(state);
    const refuse = (error: unknown): Result => {
      // What it needs may be there by then, but not in another team.
      const again = async () =>
        first.scope.isCurrent() ? runWithHandler(ownHandler, () => dispatch(write(slice, options))) : refuse(error);
      const text = toText();
      if (text)
        (ownHandler?.report ?? context.failures.emit)(openFailure(context, identity, text, new NetworkError(), again));
      return { ok: false, error };
    };
    if (refusal) {
      first.emit(options.end);
      return refuse(refusal);
    }
    const { session } = context;
    const isUntouched = options.outlastsPage ? first.scope.isCurrent : first.requestToken('', false);
    /** An attempt has left for the server, and got no reply. */
    let isUnanswered = false;
    const deletion = deletes && watchStored(context, identity);

    const findAttempts = (isRetry: boolean) =>
      findEarlierAttempts(context, {
        identity,
        state,
        input: options.input,
        isTap: !!queue,
        record,
        isRetry,
        tellRefused(error) {
          const text = toText();
          if (text) dispatch(tellUser(text, getErrorMessage(error)));
        },
      });
    /** An older record that looks the same only counts once the user has asked to send this again. */
    async function findReply() {
      if (!options.find || !isUnanswered) return undefined;
      const info = { ...findAttempts(false).info, mayBeStored: false };
      const find = (s: RootState, readReply: ReadReply) => options.find!(s, readReply, info);
      const found = await getReply(context, first.scope, find, state);
      return found.ok && found.data ? found : undefined;
    }

    /** With `isWanted`, it is only sent if that holds when its turn comes, and its failure isn't told. */
    async function run(attempt: typeof first, isRetry: boolean, isWanted?: () => boolean): Promise<Result> {
      const { scope, emit } = attempt;
      const finish = attempt.track(isUntouched);
      const startedAt = Date.now();
      const answer = await inQueue(context, queue ?? record, async (): Promise<Reply<unknown>> => {
        if (!scope.isSameSession()) return { ...STALE, error: new SessionEndedError() };
        if (isWanted && !isWanted()) return STALE;
        if (options.waitsForRetry && !isRetry) return { ok: false, error: new NetworkError() };
        const { info, note } = findAttempts(isRetry);
        const send = options.send as Send<T, Ok>;
        const sendWith = async (it: SendInfo) => {
          const reply = await getReply<unknown>(context, scope, (s, readReply) => send(s, readReply, it), state);
          isUnanswered ||= !reply.ok && isPassing(reply.error) && !reply.isUnsent;
          return reply;
        };
        // Those that have long waited for their turn get some time too.
        const giveUpAt = Math.max(startedAt + appConstants.REPEAT_TIME, Date.now() + appConstants.REPEAT_TIME / 4);
        if (deletion) await deletion.look();
        let result = await sendWith(info);
        const mayHelp = () => !result.ok && isPassing(result.error) && scope.isSameSession();
        // What an earlier attempt has stored may have been changed by this one.
        const attempts = info.attempts.includes(state) ? info.attempts : ([...info.attempts, state] as const);
        const repeat = async () => {
          if (mayHelp()) result = await sendWith({ ...info, mayBeStored: true, attempts });
        };
        const found = !repetition && mayHelp() && (await inTime(findReply()));
        // Sent again, it takes its further steps, and puts back what it has undone of others' changes.
        if (found && !options.hasFurtherSteps && !info.undone.all().length) result = found;
        else if (repetition || found) await repeat();
        while (repetition === 'often' && mayHelp() && Date.now() < giveUpAt) {
          await new Promise((done) => setTimeout(done, REPEAT_PAUSE_MS));
          await repeat();
        }
        if (!result.ok && removedKind && isGone(result.error)) result = { ok: true, data: undefined };
        note(result, isUnanswered);
        if (deletion && result.ok) void deletion.closeDeleted();
        return result;
      });
      context.pendingWrites.delete(identity);
      // Of a form that is saved by several writes, one may have had nothing to change.
      const hadNothingToSend = options.overwrites && !targets.length;
      const isKept = options.outlastsSession && !context.hasLoggedOut;
      const isNothingLost = !scope.isSameSession() && (hadNothingToSend || isKept);
      const reply: Reply<unknown> = !answer.ok && isNothingLost ? { ok: true, data: undefined } : answer;
      const lands = isUntouched();

      if (!reply.ok) {
        const mayBeStored = isUnanswered && isPassing(reply.error);
        const failed = { error: reply.error, mayBeStored };
        if (mayBeStored) attempt.noteInHeldForms(identity, attempt.fail, failed);
        if (lands && !isWanted) emit(attempt.fail, failed);
        finish(!lands);
        if (isWanted) return reply;
        // Somebody else has deleted the record, or changed it in the meantime. Or only the replies to its deletion are lost.
        if (scope.isSameSession() && (identity.isDeletion || !isPassing(reply.error)))
          context.freshness.changed(changes, { teamId });
        if (scope.isCurrent())
          options.otherwise?.(reply.error, scope.actions, scope.dispatch, state, { mayBeStored, identity });
        emit(options.end);
        const text = !identity.isOverwritten && toText();
        // The last choice counts, so this "Retry" stands for those of older ones.
        if (text && isPassing(reply.error) && !deletes) closeOverwritten(context, identity);
        if (text) report(text, reply.error, scope.isSameSession());
        return scope.isCurrent() ? reply : STALE;
      }

      const data = reply.data as DataOf<T, Ok>;
      const isSameForm =
        lands &&
        (!subject || subject === (attempt.currentSubject() ?? subject)) &&
        shallowEqual(options.input(getState()), options.input(state));
      if (lands) emit(attempt.ok, { data, receivedAt: Date.now(), keeps: fieldsBeingSaved(context, first.key) });
      else if (subject) attempt.noteInEarlier(attempt.ok, { data });
      finish(!lands);
      if (scope.isSameSession()) {
        forgetUnanswered(context, identity);
        closeOverwritten(context, identity);
        // Also after a team switch: the list of the user's teams shows a team's new name.
        // The reply to a read that is under way may be older than this write.
        const isBeingRead = [...context.pendingRequests].some(({ key }) => key === first.key);
        context.freshness.changed(changes, {
          teamId,
          subject,
          reply: data,
          key: isBeingRead ? undefined : first.key,
          isRemoved: !!removedKind,
          isNew: !!draft || options.isAwaited,
        });
      }
      if (draft) context.lateWrites.set(draft, { identity, sentFrom: state });
      if (!scope.isCurrent()) return { ...STALE, isSaved: true, data };
      if (isSameForm) options.clearForm?.(scope.actions, scope.dispatch);
      await options.then?.(data, scope.actions, scope.dispatch, state);
      emit(options.end);
      return { ok: true, data };
    }

    function report(text: string, error: unknown, isSameSession: boolean) {
      const { user } = getState().auth;
      const isTold = !ownHandler || ownHandler.outlastsSession;
      const isAuthorBack = isTold && !!user && user.id === before.auth.user?.id;
      if (isSameSession || isAuthorBack) {
        const failure = openFailure(context, identity, text, error, retry, lookBehind);
        (ownHandler?.report ?? context.failures.emit)(failure);
        // A form that reports it by itself is still open, and wouldn't learn of a later success.
        if (!ownHandler && repetition === 'later' && isPassing(error)) void repeatBehind(failure);
      }
      // Its author hasn't signed in again yet, and neither has anybody else.
      else if (context.session === session + 1) context.lostWrites.emit(text, identity.kind);
    }
    /**
     * Sends it again behind its message. Who has read long ago that the record wasn't deleted, or edits it since, may want
     * to keep it.
     */
    function repeatBehind(failure: WriteFailure) {
      const isBeingEdited = () => subject && removedKind && context.isBeingEdited(removedKind, subject);
      return whileOpen(failure, async (isOpen) => {
        const isWanted = () => isOpen() && !isBeingEdited();
        if (!isWanted()) return true;
        const outcome = await run(newAttempt(), true, isWanted);
        if (isStored(outcome)) failure.close();
        return !outcome.ok && !isPassing(outcome.error);
      });
    }
    /** If only the reply is missing, the message is untrue, and other pages show what was saved. */
    async function lookBehind(failure: WriteFailure, onStored: () => unknown) {
      if (!options.find || repetition || !isUnanswered || !isPassing(failure.error)) return;
      await whileOpen(failure, async (isOpen) => {
        const isStored = !!(await findReply());
        if (isStored && isOpen()) onStored();
        return isStored;
      });
    }
    /** Runs `attempt` once the server has answered something else, and then less and less often, until it returns true. */
    async function whileOpen(failure: WriteFailure, attempt: (isOpen: () => boolean) => Promise<boolean>) {
      const closed = new Promise<void>(failure.onClose);
      const endsAt = Date.now() + appConstants.MAX_REPEAT_TIME;
      const isOpen = () => context.openFailures.get(identity) === failure && Date.now() < endsAt;
      for (let delay: number = appConstants.REPEAT_DELAY; isOpen(); delay *= 2) {
        const answered = context.nextAnswer();
        await waitAtMost(closed, delay);
        await Promise.race([closed, answered]);
        if (!isOpen() || (await attempt(isOpen))) return;
      }
    }
    function start(attempt: typeof first, isRetry: boolean) {
      const outcome = run(attempt, isRetry);
      context.pendingWrites.set(identity, outcome);
      // The screen of one in a `queue` shows by itself that it is being sent.
      if (deletes && !queue) context.waits.emit(outcome, 'label.deleting');
      return outcome;
    }
    function retry(attempt = newAttempt()): Promise<Result> {
      // A newer value that is on its way would be replaced by this one.
      const newer = [...context.pendingWrites].filter(
        ([it]) => it.order > identity.order && hasCommonTarget(it, identity),
      );
      if (!newer.length) {
        if (isUntouched()) attempt.emit(options.begin);
        return start(attempt, true);
      }
      const outcome = Promise.all(newer.map(([, saving]) => saving)).then((): Result | Promise<Result> => {
        if (!identity.isOverwritten) return retry(attempt);
        context.pendingWrites.delete(identity);
        return { ok: false, error: undefined };
      });
      context.pendingWrites.set(identity, outcome);
      return outcome;
    }
    return start(first, !!openTwin);
  };
