// Generates a collection's REST routes (list, create, read, update, delete) from a declaration.

import { type Field, type Row, type Table, tables } from '../tables.ts';
import { translate } from '../texts.ts';
import { isRecord } from './fieldTypes.ts';
import { HttpError, orNotFound, refuse } from './httpError.ts';
import type { Access, RequestContext, RestCall, Router } from './router.ts';

type Permission<Thing> = (thing: Thing, context: RequestContext) => boolean;

interface Resource<Name extends Table> {
  table: Name;
  /** Fields that aren't stored as they are sent. Those in the path never are. */
  computedFields?: Field<Name>[];
  /** Maps a row to the record that the app receives. */
  toRecord: (row: Row<Name>, context: RequestContext) => object;
  /** Fields that may not be empty. */
  requiredFields?: Field<Name>[];
  /** The field that lists are sorted by; the default is insertion order. */
  order?: Field<Name>;
  /** The last of that order comes first. */
  isDescending?: boolean;
  /** The fields that the query parameter `q` searches. */
  search?: Field<Name>[];
  /** Runs before a row is stored. Returns further fields to store, or throws to refuse. */
  beforeSave?: (row: Partial<Row<Name>>, call: RestCall, old?: Row<Name>) => Partial<Row<Name>> | undefined;
  /** Runs after a create or an update; `old` is absent on create. */
  afterSave?: (row: Row<Name>, call: RestCall, old?: Row<Name>) => void;
  /** Runs after a delete, to remove dependent rows. */
  afterRemove?: (row: Row<Name>, context: RequestContext) => void;
  mayChange?: Permission<Row<Name>>;
  mayRemove?: Permission<Row<Name>>;
  /** Filters the list. */
  where?: (row: Row<Name>, call: RestCall) => boolean;
  access?: Access;
  only?: ('GET' | 'POST' | 'PUT' | 'DELETE')[];
}

interface ListOptions<Thing> {
  order?: keyof Thing;
  isDescending?: boolean;
  search?: (keyof Thing)[];
}

/** Sorts the rows and applies the query parameters `q`, `reverse`, `offset` and `limit`. */
export function applyListQuery<Thing extends object>(
  rows: readonly Thing[],
  query: URLSearchParams,
  { order, isDescending = false, search = [] }: ListOptions<Thing> = {},
): Thing[] {
  const wanted = query.get('q')?.trim().toLowerCase();
  const kept = rows.filter(
    (row) => !wanted || search.some((field) => String(row[field]).toLowerCase().includes(wanted)),
  );
  if (order) kept.sort((a, b) => (a[order] < b[order] ? -1 : a[order] > b[order] ? 1 : 0));
  if ((query.get('reverse') === 'true') !== isDescending) kept.reverse();
  const from = Math.max(0, Number(query.get('offset')) || 0);
  return kept.slice(from, from + (Number(query.get('limit')) || Number.POSITIVE_INFINITY));
}

/** Parses these fields of a table from a request body. Unlike `readFields`, it omits the ones that are missing. */
export function readTableFields<Name extends Table>(
  table: Name,
  names: Field<Name>[],
  body: unknown,
): Partial<Row<Name>> {
  if (!isRecord(body)) return {};
  const kinds: Record<string, { read: (value: unknown) => unknown }> = tables[table];
  const named = (names as string[]).filter((name) => name in body);
  return Object.fromEntries(named.map((name) => [name, kinds[name]!.read(body[name])])) as Partial<Row<Name>>;
}

const isBlank = (value: unknown) => !(typeof value === 'string' ? value.trim() : value);

export function resource<Name extends Table>(router: Router, path: string, options: Resource<Name>) {
  const {
    table,
    computedFields = [],
    toRecord,
    requiredFields = [],
    beforeSave,
    afterSave,
    afterRemove,
    mayChange,
    mayRemove,
    where,
    access,
    only,
  } = options;
  const sentFields = (Object.keys(tables[table]) as Field<Name>[]).filter((name) => !computedFields.includes(name));
  const parent = ({ params }: RestCall) => {
    const { id: _, ...rest } = params as Record<string, unknown>;
    return rest as Partial<Row<Name>>;
  };
  const requireRow = ({ store, params }: RestCall) => orNotFound(store.find(table, params as Partial<Row<Name>>));
  const readInput = (call: RestCall, old?: Row<Name>) => {
    let row: Partial<Row<Name>> = { ...readTableFields(table, sentFields, call.body), ...parent(call) };
    row = { ...row, ...beforeSave?.(row, call, old) };
    const missing = requiredFields.filter((name) => isBlank(name in row ? row[name] : old?.[name]));
    const errors = missing.map((name) => ({ fieldNames: [name], message: translate(call.language, 'empty') }));
    if (errors.length) throw new HttpError(422, errors);
    return row;
  };
  const route = (method: 'GET' | 'POST' | 'PUT' | 'DELETE', at: string, handler: (call: RestCall) => unknown) => {
    if (!only || only.includes(method)) router.route(method, at, handler, access);
  };

  route('GET', path, (call) =>
    applyListQuery(
      call.store.where(table, parent(call)).filter((row) => where?.(row, call) ?? true),
      call.query,
      options,
    ).map((row) => toRecord(row, call)),
  );
  const create = (call: RestCall) => {
    const row = call.store.add(table, readInput(call));
    afterSave?.(row, call);
    return toRecord(orNotFound(call.store.get(table, row.id)), call);
  };
  route('POST', path, create);
  route('GET', `${path}/:id`, (call) => toRecord(requireRow(call), call));
  route('PUT', `${path}/:id`, (call) => {
    const old = requireRow(call);
    if (mayChange && !mayChange(old, call)) refuse(403);
    const row = call.store.update(table, old, readInput(call, old));
    afterSave?.(row, call, old);
    return toRecord(orNotFound(call.store.get(table, row.id)), call);
  });
  route('DELETE', `${path}/:id`, (call) => {
    const row = requireRow(call);
    const may = mayRemove ?? mayChange;
    if (may && !may(row, call)) refuse(403);
    call.store.remove(table, { id: row.id } as Partial<Row<Name>>);
    afterRemove?.(row, call);
  });
  return create;
}
