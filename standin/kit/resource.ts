// Generates a collection's REST routes (list, create, read, update, delete) from a declaration.

import { type Field, type Row, type Table, tables } from '../tables.ts';
import { translate } from '../texts.ts';
import { isRecord } from './fieldTypes.ts';
import { HttpError, orNotFound, refuse } from './httpError.ts';
import type { Access, RequestContext, RestCall, Router } from './router.ts';

export type Right<Thing> = (thing: Thing, asking: RequestContext) => boolean;

interface Resource<Name extends Table> {
  table: Name;
  /** The fields that a request may set. */
  takes: Field<Name>[];
  /** Maps a row to the record that the app receives. */
  show: (row: Row<Name>, asking: RequestContext) => object;
  /** Fields that may not be empty. */
  need?: Field<Name>[];
  /** The field that lists are sorted by; the default is insertion order. */
  order?: Field<Name>;
  /** The fields that the query parameter `q` searches. */
  search?: Field<Name>[];
  /** Runs before a row is stored. Returns further fields to store, or throws to refuse. */
  saving?: (row: Partial<Row<Name>>, call: RestCall, old?: Row<Name>) => Partial<Row<Name>> | undefined;
  /** Runs after a create or an update; `old` is absent on create. */
  saved?: (row: Row<Name>, call: RestCall, old?: Row<Name>) => void;
  /** Runs after a delete, to remove dependent rows. */
  removed?: (row: Row<Name>, asking: RequestContext) => void;
  mayChange?: Right<Row<Name>>;
  mayRemove?: Right<Row<Name>>;
  /** Filters the list. */
  where?: (row: Row<Name>, call: RestCall) => boolean;
  who?: Access;
  only?: ('GET' | 'POST' | 'PUT' | 'DELETE')[];
}

/** Sorts the rows and applies the query parameters `q`, `reverse`, `offset` and `limit`. */
export function listed<Thing extends object>(
  rows: readonly Thing[],
  query: URLSearchParams,
  { order, search = [] }: { order?: keyof Thing; search?: (keyof Thing)[] } = {},
): Thing[] {
  const wanted = query.get('q')?.trim().toLowerCase();
  const kept = rows.filter(
    (row) => !wanted || search.some((field) => String(row[field]).toLowerCase().includes(wanted)),
  );
  if (order) kept.sort((a, b) => (a[order] < b[order] ? -1 : a[order] > b[order] ? 1 : 0));
  if (query.get('reverse') === 'true') kept.reverse();
  const from = Math.max(0, Number(query.get('offset')) || 0);
  return kept.slice(from, from + (Number(query.get('limit')) || Number.POSITIVE_INFINITY));
}

/** Parses these fields of a table from a request body. Unlike `readFields`, it omits the ones that are missing. */
export function given<Name extends Table>(table: Name, names: Field<Name>[], body: unknown): Partial<Row<Name>> {
  if (!isRecord(body)) return {};
  const kinds: Record<string, { read: (value: unknown) => unknown }> = tables[table];
  const named = (names as string[]).filter((name) => name in body);
  return Object.fromEntries(named.map((name) => [name, kinds[name]!.read(body[name])])) as Partial<Row<Name>>;
}

const isBlank = (value: unknown) => !(typeof value === 'string' ? value.trim() : value);

export function resource<Name extends Table>(router: Router, path: string, options: Resource<Name>) {
  const { table, takes, show, need = [], saving, saved, removed, mayChange, mayRemove, where, who, only } = options;
  const parent = ({ params }: RestCall) => {
    const { id: _, ...rest } = params as Record<string, unknown>;
    return rest as Partial<Row<Name>>;
  };
  const one = ({ store, params }: RestCall) => orNotFound(store.find(table, params as Partial<Row<Name>>));
  const take = (call: RestCall, old?: Row<Name>) => {
    let row: Partial<Row<Name>> = { ...given(table, takes, call.body), ...parent(call) };
    row = { ...row, ...saving?.(row, call, old) };
    const missing = need.filter((name) => isBlank(name in row ? row[name] : old?.[name]));
    const errors = missing.map((name) => ({ fieldNames: [name], message: translate(call.language, 'empty') }));
    if (errors.length) throw new HttpError(422, errors);
    return row;
  };
  const route = (method: 'GET' | 'POST' | 'PUT' | 'DELETE', at: string, handler: (call: RestCall) => unknown) => {
    if (!only || only.includes(method)) router.route(method, at, handler, who);
  };

  route('GET', path, (call) =>
    listed(
      call.store.where(table, parent(call)).filter((row) => where?.(row, call) ?? true),
      call.query,
      options,
    ).map((row) => show(row, call)),
  );
  const create = (call: RestCall) => {
    const row = call.store.add(table, take(call));
    saved?.(row, call);
    return show(orNotFound(call.store.get(table, row.id)), call);
  };
  route('POST', path, create);
  route('GET', `${path}/:id`, (call) => show(one(call), call));
  route('PUT', `${path}/:id`, (call) => {
    const old = one(call);
    if (mayChange && !mayChange(old, call)) refuse(403);
    const row = call.store.change(table, old, take(call, old));
    saved?.(row, call, old);
    return show(orNotFound(call.store.get(table, row.id)), call);
  });
  route('DELETE', `${path}/:id`, (call) => {
    const row = one(call);
    const may = mayRemove ?? mayChange;
    if (may && !may(row, call)) refuse(403);
    call.store.remove(table, { id: row.id } as Partial<Row<Name>>);
    removed?.(row, call);
  });
  return create;
}
