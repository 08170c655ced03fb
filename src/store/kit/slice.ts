import { valueAt, withValueAt } from './forms';

export interface Action {
  readonly type: string;
}

/** Fields that the kit reads on any action. */
export interface ActionMeta {
  /** Which of several keys that share a slice the action is for. */
  namespace?: string;
  /** Sets the slice's subject. If it held another record, that record's data is dropped first. */
  subject?: Subject;
  /** What the slice held of that record before. It is there again. */
  earlier?: object | undefined;
  /** The slice ignores the action while it holds another record than this. What it held of this one before takes it. */
  forSubject?: Subject;
  /** The fields that it leaves as they are: see `fieldsBeingSaved`. */
  keeps?: readonly (readonly [field: string, name: string])[];
  /** A request has dispatched it, not the user. */
  isOfRequest?: true;
  /** The number of that request. */
  request?: number;
  /** When the server's reply to it came, which the action brings. */
  receivedAt?: number;
}

/** The id of the record that a slice holds, or that its rows are about. */
export type Subject = number | string;
export const subjectOf = (state: unknown) => (state as { subject?: Subject } | undefined)?.subject;

/** Either the fields that the action changes, or a function that returns the next state. */
type Reducer<S, Fields> = (S extends object ? Partial<S> : never) | ((state: S, action: Fields) => S);
export type ActionCreator<Fields> = unknown extends Fields
  ? (meta?: ActionMeta) => Action
  : (fields: Fields & ActionMeta) => Action & Fields;

export interface SliceDefinition<S> {
  readonly initial: () => S;
  /** By action type. */
  readonly reducers: Readonly<Record<string, (state: S, action: Action) => S>>;
  /** By namespace. Replacing an entry cancels the requests that began under the old one. */
  readonly requestCounts: Record<string, Record<string, number>>;
}
type Slice<S, P> = { readonly [K in keyof P]: ActionCreator<P[K]> } & {
  readonly definition: SliceDefinition<S>;
};
export interface AnySlice {
  readonly definition: Pick<SliceDefinition<unknown>, 'requestCounts'> & {
    readonly reducers: Readonly<Record<string, (state: never, action: Action) => unknown>>;
  };
}

/** Changes fields. Unlike a spread, it lets the compiler find misspelt ones. */
export const set = <S>(state: S, fields: NoInfer<Partial<S>>): S => ({ ...state, ...fields });

/** A reducer that sets these fields and stores the action's `data`. */
export const storeData =
  <S extends { data: unknown }>(fields: NoInfer<Partial<S>>) =>
  (state: S, action: { data: S['data'] }): S =>
    set(state, { ...fields, data: action.data, updatedAt: Date.now() });

/** A reducer that sets these fields and stores the action's `error`. */
export const storeError =
  <S>(fields: NoInfer<Partial<S>>) =>
  (state: S, action: { error: unknown }): S =>
    set(state, { ...fields, error: action.error });

/** Marks a reducer that starts the slice over, as `initial` does: replies under way no longer land in it. */
export const cancelsRequests = <S, A>(reducer: (state: S, action: A) => S): ((state: S, action: A) => S) =>
  Object.assign(reducer, { cancelsRequests: true });

/** The flags that say a request is under way. The kit lowers them when the request that raised them was dropped. */
export const BUSY_FLAGS = [
  'loading',
  'refreshing',
  'refresh',
  'creating',
  'updating',
  'publishChanging',
  'deleting',
  'voting',
];

export function withoutBusyFlags<S>(state: S): S {
  const raised = BUSY_FLAGS.filter((flag) => (state as Record<string, unknown> | undefined)?.[flag]);
  return raised.length ? { ...state, ...Object.fromEntries(raised.map((flag) => [flag, false])) } : state;
}

/** The fields that describe a slice's subject. Forms and settings in the same slice stay when the subject changes. */
const SUBJECT_FIELDS = [
  'data',
  'record',
  'careerStatsDataSource',
  'isStored',
  'loaded',
  'error',
  'updatedAt',
  'pageInfo',
  'total',
  'rowsFilter',
  'query',
  // of a lineup
  'backupData',
  'replaceable',
  'substitution',
  'unconfirmed',
  'sent',
  // of a game's result
  'isOutdated',
  // of an event's comments
  'isLatestBatch',
  // of a tournament's scores
  'scores',
  'offset',
  'hasNextPage',
  'moreError',
];

/** The slice with what another state of it has of its subject. */
function withSubjectData<S>(state: S, from: object): S {
  const fields = SUBJECT_FIELDS.filter((field) => field in (state as object) || field in from);
  const data = fields.map((field) => [field, (from as Record<string, unknown>)[field]]);
  return { ...withoutBusyFlags(state), ...Object.fromEntries(data) };
}

/** Makes a slice: an action creator for each reducer. `types` names the action types that aren't "kolvane/NAME/KEY". */
export function slice<S, P>(
  name: string,
  initial: () => S,
  reducers: { [K in keyof P]: Reducer<S, P[K]> },
  types: { [K in keyof NoInfer<P>]?: string } = {},
): Slice<S, P> {
  const requestCounts: SliceDefinition<S>['requestCounts'] = {};
  const creators: Record<string, unknown> = {};
  const byType: Record<string, (state: S, action: Action & ActionMeta) => S> = {};
  for (const key in reducers) {
    const type = types[key] ?? `kolvane/${name}/${key}`;
    const reducer = reducers[key] as Partial<S> | ((state: S, action: Action) => S);
    const reduce = typeof reducer === 'function' ? reducer : (state: S) => set(state, reducer);
    const startsOver = reducer === initial || 'cancelsRequests' in reduce;
    creators[key] = (fields?: object) => ({ ...fields, type });
    byType[type] = (state, action) => {
      const current = subjectOf(state);
      if (action.forSubject && current && action.forSubject !== current) return state;
      const isOtherSubject = !!action.subject && action.subject !== current;
      if (startsOver || isOtherSubject) requestCounts[action.namespace ?? ''] = {};
      const before = isOtherSubject || action.earlier ? withSubjectData(state, action.earlier ?? initial()!) : state;
      const reduced = (action.keeps ?? []).reduce(
        (s, path) => withValueAt(s, path, valueAt(before, path)) as S,
        reduce(before, action),
      );
      const next = action.earlier ? { ...withoutBusyFlags(reduced), loaded: true } : reduced;
      // A reducer may name the subject itself, as for a record that has just been created.
      if (subjectOf(next) && subjectOf(next) !== current) return next;
      const subject = action.subject || (startsOver ? undefined : current);
      return subject === subjectOf(next) ? next : { ...next, subject };
    };
  }
  return Object.assign(creators, { definition: { initial, reducers: byType, requestCounts } }) as unknown as Slice<
    S,
    P
  >;
}
