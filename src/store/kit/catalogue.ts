import type { Table } from './slice';

// What a row of the catalogue is: a slice as it stands, or one of these three.
export interface Row<S> {
  readonly table: Table<S>;
}

// A slice that `change` and its kin may write too.
export const form = <S>({ table }: Row<S>): Row<S> & { form: true } => ({ table, form: true });
// A value without a slice, written by `change` alone.
export const model = <S>(value: S): Row<S> & { form: true } => ({
  table: { initial: () => value, rows: {}, asked: {} },
  form: true,
});
// A slice that answers only to actions of its namespace.
export const named = <S>({ table }: Row<S>, namespace: string): Row<S> & { namespace: string } => ({
  table,
  namespace,
});
