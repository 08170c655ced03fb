import type { SliceDefinition } from './slice';

/** The definition of a root key of the store: a slice, or what one of the functions below returns. */
export interface CatalogueEntry<S> {
  readonly definition: SliceDefinition<S>;
}

/** How a form's slice tells what its user has changed, if it has no `formOriginal`. */
export interface FormSliceTraits<S> {
  /** The user has typed nothing, or has put it back. What was sent without a reply counts as typed. */
  isUnedited: (form: S) => boolean;
  /** The form's values are those of `before`, whatever is known about the server by now. */
  isAsBefore: (form: S, before: S) => boolean;
}

/** A slice that `change`, `reset`, `omit` and `push` may write too. */
export const form = <S>(
  { definition }: CatalogueEntry<S>,
  traits?: FormSliceTraits<NoInfer<S>>,
): CatalogueEntry<S> & { form: true; traits?: FormSliceTraits<S> } => ({ definition, form: true, traits });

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
