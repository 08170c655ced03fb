// A collection declared as data: one statement gives its list, create, read, change and delete paths.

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
  /** The record as the app reads it. */
  show: (row: Row<Name>, asking: RequestContext) => object;
  /** Fields that may not be empty. */
  need?: Field<Name>[];
  /** The field that lists are sorted by; without one they keep the order in which the rows came. */
  order?: Field<Name>;
  /** Fields that `q` looks through. */
  search?: Field<Name>[];
  /** Runs before a row is stored: adds to it, or refuses. */
  saving?: (row: Partial<Row<Name>>, call: RestCall, old?: Row<Name>) => Partial<Row<Name>> | undefined;
  /** After a write: what follows from it. */
  saved?: (row: Row<Name>, call: RestCall, old?: Row<Name>) => void;
  /** After a deletion: what else goes. */
  removed?: (row: Row<Name>, asking: RequestContext) => void;
  mayChange?: Right<Row<Name>>;
  mayRemove?: Right<Row<Name>>;
  /** Which rows a list shows. */
  where?: (row: Row<Name>, call: RestCall) => boolean;
  who?: Access;
  only?: ('GET' | 'POST' | 'PUT' | 'DELETE')[];
}

/** The part of a list that a request asks for. */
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

/** What a body says of a table's fields; the ones that it doesn't name are left out. */
export function given<Name extends Table>(table: Name, names: Field<Name>[], body: unknown): Partial<Row<Name>> {
  if (!isRecord(body)) return {};
  const kinds: Record<string, { read: (value: unknown) => unknown }> = tables[table];
  const named = (names as string[]).filter((name) => name in body);
  return Object.fromEntries(named.map((name) => [name, kinds[name]!.read(body[name])])) as Partial<Row<Name>>;
}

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
    for (const name of need)
      if (!(name in row ? row[name] : old?.[name]))
        throw new HttpError(400, { message: translate(call.language, 'empty'), fieldNames: [name] });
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
