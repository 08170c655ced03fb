import { checkStatus, errors, isReply } from '@/api/rest';
import { lostFailure } from './lostFailure';
import { alike } from './reducer';
import type { Action, Table } from './slice';
import type { Actions, Dispatch, RootState, Thunk } from './types';

type AnySlice = { table: Pick<Table<unknown>, 'asked'> };
type Rows<T> = Exclude<keyof T, 'table'> & string;
/** What a row calls `data`: the reply that it stores. */
type Data<T, Row> = Row extends keyof T
  ? T[Row] extends (fields: infer Fields) => Action
    ? Fields extends { data: infer D }
      ? D
      : undefined
    : undefined
  : never;

type Send<T, Ok> = (state: RootState) => Promise<Response | Data<T, Ok>>;

/** A call to the server as data, its steps in the order in which they happen. */
interface Call<T, Begin, Ok> {
  /** Without it nothing happens at all. */
  when?: (state: RootState) => unknown;
  /** This row first. */
  begin?: Begin & Rows<T>;
  /** Without it nothing is sent, and `refuse` takes a 404. */
  need?: (state: RootState) => unknown;
  send: string extends Begin ? Send<T, Ok> : Ok extends keyof T ? Send<T, Ok> : { 'no such row': Ok };
  /** Takes the reply as `data`; mostly left out: BEGIN_SUCCESS. */
  ok?: Ok & Rows<T>;
  /** Further fields of every action here. */
  with?: { namespace?: string; [field: string]: unknown };
  /** What follows success; a promise is waited for. */
  then?: (reply: Data<T, Ok>, actions: Actions, dispatch: Dispatch, before: RootState) => unknown;
  /** Takes `error`; mostly left out: BEGIN_FAIL. */
  fail?: Rows<T>;
  /** Runs after `fail`. */
  otherwise?: (error: unknown, actions: Actions) => unknown;
  /** Mostly left out: `fail`; null for silence. */
  refuse?: Rows<T> | null;
  /** After success and failure alike. */
  end?: Rows<T>;
}

interface Read<T, Begin, Ok> extends Call<T, Begin, Ok> {
  /** A further page is dropped with the first page that it follows, not by other further pages. */
  follows?: Rows<T>;
}

interface Write<T, Begin, Ok> extends Call<T, Begin, Ok> {
  /** What was sent, or a list of it. When it has changed by the time of the reply, `tidy` leaves the form alone. */
  form?: (state: RootState) => unknown;
  /** Clears the form that was sent. */
  tidy?: (actions: Actions, dispatch: Dispatch) => unknown;
}

type Creators = Record<string, (fields?: object) => Action>;

function rowsOf<T, Begin extends string, Ok extends string>(steps: Call<T, Begin, Ok>) {
  const { begin } = steps;
  const ok = steps.ok ?? (begin && `${begin}_SUCCESS`);
  const fail = steps.fail ?? (begin && `${begin}_FAIL`);
  return { ok, fail, refuse: steps.refuse === undefined ? fail : steps.refuse };
}

/** Begins a call; gives the state to send from, or nothing where the call is not made. */
function start<T extends AnySlice, Begin extends string, Ok extends string>(
  slice: T,
  steps: Call<T, Begin, Ok>,
  dispatch: Dispatch,
  getState: () => RootState,
) {
  const say = (row: string | null | undefined, fields?: object) => {
    if (row) dispatch((slice as unknown as Creators)[row]!({ ...steps.with, ...fields }));
  };
  if (steps.when && !steps.when(getState())) return { say };
  say(steps.begin);
  const state = getState();
  if (!steps.need || steps.need(state)) return { say, state };
  say(rowsOf(steps).refuse, { error: errors(404) });
  return { say };
}

/** What came back: the data, or why there are none. */
async function replyTo<T, Begin extends string, Ok extends string>(
  steps: Call<T, Begin, Ok>,
  state: RootState,
  dispatch: Dispatch,
): Promise<{ data: Data<T, Ok>; error?: undefined } | { data?: undefined; error: unknown }> {
  try {
    const answer = await (steps.send as Send<T, Ok>)(state);
    return { data: (isReply(answer) ? await checkStatus(answer, dispatch) : answer) as Data<T, Ok> };
  } catch (error) {
    return { error };
  }
}

/**
 * Asks for something. The reply is dropped when a newer read for the same row has begun or the slice was cleared, and
 * when it is about a team that is no longer the current one: the slice then counts as not loaded.
 */
export const read =
  <T extends AnySlice, Begin extends string, Ok extends string = `${Begin}_SUCCESS`>(
    slice: T,
    steps: Read<T, Begin, Ok>,
  ): Thunk =>
  async (dispatch, getState, actions) => {
    const { say, state } = start(slice, steps, dispatch, getState);
    if (!state) return;
    const { ok, fail } = rowsOf(steps);
    const wanted = ticket(slice, steps.with?.namespace, steps.follows ?? ok ?? '', !steps.follows);
    const reply = await replyTo(steps, state, dispatch);
    if (!wanted()) return;
    if (isAboutTeam(steps, state) && getState().currentTeam.id !== state.currentTeam.id) {
      say(fail, { error: undefined });
    } else if ('error' in reply) {
      say(fail, { error: reply.error });
      steps.otherwise?.(reply.error, actions);
    } else {
      say(ok, { data: reply.data, receivedAt: Date.now() });
      await steps.then?.(reply.data, actions, dispatch, state);
    }
    if (wanted()) say(steps.end);
  };

function ticket({ table: { asked } }: AnySlice, namespace = '', row: string, isNew: boolean) {
  asked[namespace] ??= {};
  const rows = asked[namespace];
  if (isNew) rows[row] = (rows[row] ?? 0) + 1;
  const mine = rows[row];
  return () => asked[namespace] === rows && rows[row] === mine;
}

/** Whether the call could not be made without a current team. */
const isAboutTeam = <T, Begin, Ok>({ need }: Call<T, Begin, Ok>, state: RootState) =>
  need !== undefined && !need({ ...state, currentTeam: {} as RootState['currentTeam'] });

/**
 * Changes something. Every reply counts, but one that comes after its form was cleared or filled anew leaves the form
 * alone. A failure that comes after its screen has closed is told with a way to send the same request again.
 */
export const write =
  <T extends AnySlice, Begin extends string, Ok extends string = `${Begin}_SUCCESS`>(
    slice: T,
    steps: Write<T, Begin, Ok>,
  ): Thunk =>
  async (dispatch, getState, actions) => {
    const { say, state } = start(slice, steps, dispatch, getState);
    if (!state) return;
    const { ok, fail } = rowsOf(steps);
    const untouched = ticket(slice, steps.with?.namespace, '', false);
    const failed = lostFailure();
    const send = async () => {
      const reply = await replyTo(steps, state, dispatch);
      if ('error' in reply) {
        if (untouched()) say(fail, { error: reply.error });
        steps.otherwise?.(reply.error, actions);
        failed(reply.error, again);
      } else {
        if (untouched()) say(ok, { data: reply.data, receivedAt: Date.now() });
        if (untouched() && alike(steps.form?.(getState()), steps.form?.(state))) steps.tidy?.(actions, dispatch);
        await steps.then?.(reply.data, actions, dispatch, state);
      }
      if (untouched()) say(steps.end);
    };
    const again = () => {
      if (untouched()) say(steps.begin);
      return send();
    };
    await send();
  };
