// What `read` and `write` share. docs/requests.md explains both.
import { errors, SessionEndedError } from '@/api/errors';
import { checkStatus, isResponse } from '@/api/rest';
import { valueAt, withValueAt } from './forms';
import type { PendingRequest, RequestContext, WriteIdentity } from './requestContext';
import { lowerBusyFlags } from './rootActions';
import { createScope, type Scope } from './scope';
import { type Action, type AnySlice, type Subject, subjectOf } from './slice';
import type { Actions, Dispatch, RootState } from './types';
import type { SendInfo } from './write';

export type ActionName<T> = Exclude<keyof T, 'definition'> & string;
/** The `data` that the action of this name stores. */
export type DataOf<T, Name> = Name extends keyof T
  ? T[Name] extends (fields: infer Fields) => Action
    ? Fields extends { data: infer D }
      ? D
      : unknown
    : unknown
  : never;

/**
 * For a `send` of several steps: the data of a step that others follow. Rejects if the session has changed meanwhile, so
 * that none of them is sent.
 */
export interface ReadReply {
  <Body>(reply: Response | Promise<Response>): Promise<Body>;
  <Data>(reply: Promise<Data>): Promise<Data>;
  /**
   * The same for the step with which everything is saved, if `send` goes on with its data. It rejects too, but the write
   * then counts as saved, unless `isLast` says that a step has yet to follow.
   */
  last: <Data>(reply: Response | Promise<Response | Data>, isLast?: (data: Data) => boolean) => Promise<Data>;
  /** The same for what a save reads before it sends anything. If that fails, the server can't have stored the save. */
  first: <Data>(read: () => Promise<Response | Data>) => Promise<Data>;
}
/** For a step that another has to follow. */
export function withoutLast({ first, last }: ReadReply): ReadReply {
  const read = <Data>(reply: Response | Promise<Response | Data>) => last<Data>(reply, () => false);
  return Object.assign(read, { first, last: read });
}
export type Send<T, Ok> = (state: RootState, readReply: ReadReply, info: SendInfo) => Promise<Response | DataOf<T, Ok>>;

/** A request's options, in the order in which they are used. */
export interface RequestOptions<T, Begin, Ok> {
  /** While this is falsy nothing happens at all. */
  when?: (state: RootState) => unknown;
  /** The id of the record that the request is about, for a slice that holds one record or rows about one. */
  subject?: (state: RootState) => Subject | undefined;
  /** The action that is dispatched first. */
  begin?: Begin extends ActionName<T> ? Begin : Begin & { 'no such action': Begin };
  /**
   * While this is falsy nothing is sent, and `fail` gets a 404. A write is then reported as failed, and its "Retry" looks
   * again. If it needs the current team, the request belongs to that team and has no effect on the store after a team
   * switch.
   */
  need?: (state: RootState) => unknown;
  /** Its actions reach the slice even after a team switch. Only for one that keeps its `subject` then. */
  outlastsTeam?: boolean;
  /**
   * For a write whose `begin` shows at once. Its actions also reach the slice after it was cleared and has loaded again, and
   * what was read of its `subject`, once the slice has turned to another record.
   */
  outlastsPage?: boolean;
  /** Gets the state as it was after `begin`, also at a retry. Returns the reply, or the data itself. */
  send: string extends Begin ? Send<T, Ok> : Ok extends keyof T ? Send<T, Ok> : { 'no such action': Ok };
  /** Gets the reply as `data`. Default: BEGIN_SUCCESS. */
  ok?: Ok & ActionName<T>;
  /** Further fields of all these actions. */
  with?: { namespace?: string; [field: string]: unknown };
  /** Follow-ups after success; a promise is awaited. Use only this `actions` and `dispatch`: they stop with the scope. */
  then?: (reply: DataOf<T, Ok>, actions: Actions, dispatch: Dispatch, before: RootState) => unknown;
  /** Gets `error`, and that of a write `mayBeStored` too. Default: BEGIN_FAIL. */
  fail?: ActionName<T>;
  /**
   * Dispatched last, after success and failure alike. That of a write also if the slice was cleared or put back meanwhile:
   * with `request`, it takes back only what its own `begin` has noted.
   */
  end?: ActionName<T>;
}

/** `isUnsent`: the server can't have stored it. Without that, it may have, although no reply came. */
export type Reply<Data> = { ok: true; data: Data } | { ok: false; error: unknown; isUnsent?: boolean };

let requestCount = 0;

/** One attempt at a request. A retry belongs to the team of the first one. */
export function createAttempt<T extends AnySlice, Begin extends string, Ok extends string>(
  context: RequestContext,
  slice: T,
  options: RequestOptions<T, Begin, Ok>,
  { meta, teamId }: { meta: object; teamId: number | undefined },
) {
  const { begin } = options;
  const ok = options.ok ?? (begin && `${begin}_SUCCESS`);
  const fail = options.fail ?? (begin && `${begin}_FAIL`);
  const namespace = options.with?.namespace;
  const key = context.keyOf(slice, namespace);
  const scope = createScope(context, teamId);
  const sliceScope = options.outlastsTeam ? createScope(context, undefined) : scope;

  const request = ++requestCount;
  function toAction(name: string, fields?: object) {
    const creators = slice as unknown as Record<string, (fields: object) => Action>;
    return creators[name]!({ ...options.with, ...meta, ...fields, request, isOfRequest: true });
  }
  function emit(name: string | null | undefined, fields?: object) {
    if (!name) return;
    if (options.outlastsPage) {
      context.earlierRecords.follow(toAction(name, fields));
      const { loaded } = context.getState()[key as keyof RootState] as { loaded?: boolean };
      if (!loaded) return; // it is about to load, and an error would stand in place of the record
    }
    sliceScope.dispatch(toAction(name, fields));
  }

  return {
    ok,
    fail,
    key,
    scope,
    emit,
    /** What this action notes in the slice also holds for a form over it that is covered, or was left. */
    noteInHeldForms(save: WriteIdentity, name: string | undefined, fields: object) {
      if (!name || !key) return;
      const action = toAction(name, fields);
      const reduce = slice.definition.reducers[action.type]!;
      const note = (s: RootState) => withValueAt(s, [key], reduce(valueAt(s, [key]) as never, action)) as RootState;
      context.formNotes.emit(key, note, save);
    },
    /** The slice has turned to another record. What it held of this one takes the action. */
    noteInEarlier(name: string | undefined, fields: object) {
      if (name) context.earlierRecords.follow(toAction(name, fields));
    },
    currentSubject: () => key && subjectOf(context.getState()[key as keyof RootState]),

    /** Dispatches `refuse` and returns its error if `need` isn't met. */
    checkNeed(state: RootState, refuse: string | null | undefined = fail) {
      if (!options.need || options.need(state)) return undefined;
      const error = errors(404);
      emit(refuse, { error });
      return error;
    },

    /**
     * Returns a function that tells whether the reply may still land: the scope is current, the slice was not started
     * over, and no newer request has taken over the counter of this name.
     */
    requestToken(name: string, takesOver: boolean) {
      const { requestCounts } = slice.definition;
      requestCounts[namespace ?? ''] ??= {};
      const counts = requestCounts[namespace ?? '']!;
      if (takesOver) counts[name] = (counts[name] ?? 0) + 1;
      const mine = counts[name];
      return () => sliceScope.isCurrent() && requestCounts[namespace ?? ''] === counts && counts[name] === mine;
    },

    /** Registers the request as under way. Returns the function to call when its reply is in. */
    track(isWanted: () => boolean, furtherPageOf?: string) {
      let end = () => {};
      const ended = new Promise<void>((resolve) => {
        end = resolve;
      });
      const request: PendingRequest = { key, isWanted, ended, furtherPageOf };
      context.pendingRequests.add(request);
      return (wasDropped: boolean) => {
        context.pendingRequests.delete(request);
        end();
        context.requestEnds.emit();
        // A dropped request never lowers the flags that it raised, so the last wanted one does it here.
        const others = [...context.pendingRequests].filter((it) => it.key === key);
        if (!key || !(wasDropped || others.length || request.lowersBusyFlags)) return;
        const wanted = others.filter((it) => it.isWanted());
        for (const other of wanted) other.lowersBusyFlags ||= wasDropped || request.lowersBusyFlags;
        if (!wanted.length) context.dispatch(lowerBusyFlags(key));
      };
    },
  };
}

/** The current team's id, if the request can't be made without one. */
export const teamOf = ({ need }: { need?: (state: RootState) => unknown }, state: RootState) =>
  need && !need({ ...state, currentTeam: {} }) ? state.currentTeam.id : undefined;

/** Sends, and never rejects. A 401 signs the user out, unless the session that sent the request is over already. */
export async function getReply<Data>(
  context: RequestContext,
  scope: Scope,
  send: (state: RootState, readReply: ReadReply) => Promise<Response | Data>,
  state: RootState,
): Promise<Reply<Data>> {
  let savedLate: Reply<Data> | undefined;
  let isReading = false;
  let hasSent = false;
  let firstError: unknown;
  const readLast: ReadReply['last'] = async <Step>(
    reply: Response | Promise<Response | Step>,
    isLast = (_: Step) => true,
  ) => {
    hasSent ||= !isReading;
    const readData = async () => {
      const answer = await reply;
      return (isResponse(answer) ? await checkStatus(answer) : answer) as Step;
    };
    const data = await readData().catch((error: unknown) => {
      throw scope.isSameSession() ? error : new SessionEndedError(); // a caller may go on after "not found"
    });
    if (scope.isSameSession()) return data;
    if (isLast(data)) savedLate = { ok: true, data: data as unknown as Data };
    throw new SessionEndedError();
  };
  async function readFirst<Step>(read: () => Promise<Response | Step>) {
    isReading = true;
    try {
      return await readLast(read(), () => false);
    } catch (error) {
      firstError = error;
      throw error;
    } finally {
      isReading = false;
    }
  }
  const readReply: ReadReply = Object.assign(
    <Step>(reply: Response | Promise<Response | Step>) => readLast<Step>(reply, () => false),
    { last: readLast, first: readFirst },
  );
  try {
    const answer = await send(state, readReply);
    const data = (isResponse(answer) ? await checkStatus(answer) : answer) as Data;
    context.answers.emit();
    return { ok: true, data };
  } catch (error) {
    if (savedLate) return savedLate;
    if (error instanceof SessionEndedError && scope.isSameSession()) expireSession(context);
    return { ok: false, error, isUnsent: (!hasSent && error === firstError) || undefined };
  }
}

/** The failed writes that were waiting for a retry end with the session, and the user is told. */
export function expireSession(context: RequestContext) {
  const failures = [...context.openFailures];
  context.bindActions(context.dispatch).endSession();
  for (const [{ kind }, { text }] of failures) context.lostWrites.emit(text, kind);
}
