import type { SliceDefinition } from './slice';

/** The definition of a root key of the store: a slice, or what one of the functions below returns. */
export interface CatalogueEntry<S> {
  readonly definition: SliceDefinition<S>;
}

/** A slice that `change`, `reset`, `omit` and `push` may write too. */
export const form = <S>({ definition }: CatalogueEntry<S>): CatalogueEntry<S> & { form: true } => ({
  definition,
  form: true,
});

/** A value without a slice, written only by `change`. */
export const model = <S>(value: S): CatalogueEntry<S> & { form: true } => ({
  definition: { initial: () => value, reducers: {}, requestCounts: {} },
  form: true,
});

/** One of several keys that share a slice. It takes only the actions of its namespace. */
export const namespaced = <S>(
  { definition }: CatalogueEntry<S>,
  namespace: string,
): CatalogueEntry<S> & { namespace: string } => ({ definition, namespace });
