// biome-ignore-all lint/style/noRestrictedImports: the store's types are derived from all slices
import type { catalogue } from '../catalogue';
import type * as slices from '../slices';
import type { CatalogueEntry } from './catalogueEntries';
import type { RequestContext } from './requestContext';
import type { Action } from './slice';

type Catalogue = typeof catalogue;
/**
 * A key's state is inferred from its catalogue entry; one that is no CatalogueEntry becomes never.
 */
export type RootState = { [K in keyof Catalogue]: Catalogue[K] extends CatalogueEntry<infer S> ? S : never };

export interface Dispatch {
  <A extends Action>(action: A): A;
  <R>(thunk: Thunk<R>): R;
}
export type Thunk<R = Promise<unknown>> = (
  dispatch: Dispatch,
  getState: () => RootState,
  actions: Actions,
  requests: RequestContext,
) => R;

/** The slices' action creators, bound: each returns what `dispatch` returns. */
type Bound<T> = {
  /**
   * A creator that returns a thunk is typed by the thunk's own result, such as a promise; a plain
   * action keeps its type.
   */
  [K in keyof T]: T[K] extends (...args: infer Args) => infer R
    ? (...args: Args) => R extends Thunk<infer V> ? V : R
    : never;
};
export type Actions = Bound<typeof slices>;

export type FormKey = { [K in keyof Catalogue]: Catalogue[K] extends { form: true } ? K : never }[keyof Catalogue];
/**
 * Only the key before the first dot or bracket is checked; the rest may be any string.
 */
export type FormPath = FormKey | `${FormKey}${'.' | '['}${string}`;
