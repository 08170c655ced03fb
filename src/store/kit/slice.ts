export interface Action {
  readonly type: string;
}

// A row of a slice's table says what the action of its name does:
//   an object    these fields change;
//   a function   the whole next state, mostly set(state, {...}); `initial` is such a function too.
export type Row<S, Fields> = (S extends object ? Partial<S> : never) | ((state: S, action: Fields) => S);
export type Creator<Fields> = unknown extends Fields ? () => Action : (fields: Fields) => Action & Fields;
export interface Table<S> {
  readonly initial: () => S;
  readonly rows: Readonly<Record<string, (state: S, action: Action) => S>>; // by action type
  readonly asked: Record<string, Record<string, number>>; // reads under way, see request.ts
}
export type Slice<S, P> = { readonly [K in keyof P]: Creator<P[K]> } & { readonly table: Table<S> };

// Changes fields. Unlike a bare spread it lets the compiler find misspelt ones.
export const set = <S>(state: S, fields: NoInfer<Partial<S>>): S => ({ ...state, ...fields });
// Rows for what comes back: they change these fields, and keep the action's `data` or `error`.
export const takes =
  <S extends { data: unknown }>(fields: NoInfer<Partial<S>>) =>
  (state: S, action: { data: S['data'] }): S =>
    set(state, { ...fields, data: action.data, updatedAt: Date.now() });
export const fails =
  <S>(fields: NoInfer<Partial<S>>) =>
  (state: S, action: { error: unknown }): S =>
    set(state, { ...fields, error: action.error });

/** Marks a row that turns the slice to something else, like `initial` does: replies under way are no longer wanted. */
export const anew = <S, A>(row: (state: S, action: A) => S): ((state: S, action: A) => S) =>
  Object.assign(row, { anew: true });

// `types` gives the action types that are not "kolvane/NAME/ROW".
export function slice<S, P>(
  name: string,
  initial: () => S,
  rows: { [K in keyof P]: Row<S, P[K]> },
  types: { [K in keyof NoInfer<P>]?: string } = {},
): Slice<S, P> {
  const asked: Table<S>['asked'] = {};
  const creators: Record<string, unknown> = {};
  const byType: Record<string, (state: S, action: Action & { namespace?: string }) => S> = {};
  for (const key in rows) {
    const type = types[key] ?? `kolvane/${name}/${key}`;
    const row = rows[key] as Partial<S> | ((state: S, action: Action) => S);
    creators[key] = (fields?: object) => ({ ...fields, type });
    const next = typeof row === 'function' ? row : (state: S) => set(state, row);
    byType[type] = next;
    if (row === initial || 'anew' in next)
      byType[type] = (state, action) => {
        asked[action.namespace ?? ''] = {}; // replies under way are no longer wanted
        return next(state, action);
      };
  }
  return Object.assign(creators, { table: { initial, rows: byType, asked } }) as unknown as Slice<S, P>;
}
