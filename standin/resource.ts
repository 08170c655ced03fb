/** A collection declared as data: one statement gives its list, create, read, change and delete paths. */
import type { Field } from './fields.ts';
import { type Call, found, type Router, refuse } from './http.ts';
import type { Row } from './store.ts';

export type Options = {
  table: string;
  /** Fields a new record must have. */
  need?: string[];
  /** Field to sort the list by. */
  order?: string;
  /** Which rows a list request asks for, beside `q`. */
  where?: (row: Row, call: Call) => boolean;
  /** Fields of the reply that are worked out, not stored. */
  also?: (row: Row, call: Call) => object;
  /** Runs before a record is stored; may change it or refuse. */
  saving?: (row: Row, call: Call, old?: Row) => void;
  /** Tables whose rows go with a deleted record, each with the field that names it. */
  owns?: Record<string, string>;
  /** Roles that may write; all members when absent. */
  role?: string;
};
export type Resource = { show: (row: Row, call: Call) => any; list: (call: Call, rows?: Row[]) => any[] };

export function resource(router: Router, path: string, fields: Record<string, Field>, options: Options): Resource {
  const { table, need = [], order, where, also, saving, owns = {}, role } = options;
  const show = (row: Row, call: Call) => {
    const reply: Row = { id: row.id, createdAt: row.createdAt };
    for (const name in fields) reply[name] = fields[name].write(row[name]);
    return Object.assign(reply, also?.(row, call));
  };
  const list = (call: Call, rows?: Row[]) => {
    const { store, params, query } = call;
    const q = query.get('q')?.toLowerCase() ?? '';
    const kept = (rows ?? store.where(table, params)).filter(
      (row) =>
        (!q || `${row.title ?? ''} ${row.name ?? ''} ${row.content ?? ''}`.toLowerCase().includes(q)) &&
        (where?.(row, call) ?? true),
    );
    if (order) kept.sort((a, b) => (a[order] < b[order] ? -1 : 1));
    if (query.get('reverse') === 'true') kept.reverse();
    const offset = Math.max(0, Number(query.get('offset') ?? 0));
    return kept.slice(offset, offset + Number(query.get('limit') ?? Infinity)).map((row) => show(row, call));
  };
  const take = (call: Call, old?: Row) => {
    const { store, params, body, user } = call;
    if (role && store.find('members', { teamId: params.teamId, userId: user.id })?.role !== role)
      refuse(403, 'Not allowed');
    const given = Object.entries(fields)
      .map(([name, field]) => [name, field.read(body[name])])
      .filter(([name, value]) => name in body || (!old && value !== undefined));
    const row = { ...old, ...Object.fromEntries(given), ...params } as Row;
    if (fields.files)
      row.files = [
        ...(old?.files ?? []).filter(
          (f: Row) =>
            !String(body.deleteFiles ?? '')
              .split(',')
              .includes(String(f.id)),
        ),
        ...[body.files ?? []].flat(),
      ];
    for (const name of need) if (!row[name]) refuse(400, `"${name}" is missing`);
    saving?.(row, call, old);
    return row;
  };
  const one = (call: Call) => found(call.store.find(table, call.params));
  router.route('GET', path, (call) => list(call));
  router.route('POST', path, (call) => show(call.store.add(table, take(call)), call));
  router.route('GET', `${path}/:id`, (call) => show(one(call), call));
  router.route('PUT', `${path}/:id`, (call) => {
    const old = one(call);
    return show(Object.assign(old, take(call, old)), call);
  });
  router.route('DELETE', `${path}/:id`, (call) => {
    const { id } = one(call);
    call.store.remove(table, call.params);
    for (const [child, key] of Object.entries(owns)) call.store.remove(child, { [key]: id });
  });
  return { show, list };
}

/** One record a parent has: settings. Without `initial` a missing one is refused with 404. */
export function single(router: Router, path: string, fields: Record<string, Field>, table: string, initial?: object) {
  const show = (row: object) =>
    Object.fromEntries(Object.entries(fields).map(([name, field]) => [name, field.write((row as any)[name])]));
  router.route('GET', path, ({ store, params }) => show(store.find(table, params) ?? found(initial)));
  const write = ({ store, params, body }: Call) => {
    const row = store.find(table, params) ?? store.add(table, { ...initial, ...params });
    for (const name in fields) if (name in body) row[name] = fields[name].read(body[name]);
    return show(row);
  };
  router.route('POST', path, write);
  router.route('PUT', path, write);
}

/** A list that is always written whole; a row keeps its id as long as its `key` stays. */
export function sheet(
  router: Router,
  path: string,
  fields: Record<string, Field>,
  table: string,
  key: (row: Row) => unknown,
  also: (row: Row, call: Call) => object = () => ({}),
) {
  const show = (call: Call) =>
    call.store
      .where(table, call.params)
      .map((row) => ({
        id: row.id,
        ...Object.fromEntries(Object.entries(fields).map(([n, f]) => [n, f.write(row[n])])),
        ...also(row, call),
      }));
  const write = (call: Call) => {
    const { store, params, body } = call;
    const old = store.where(table, params);
    store.remove(table, params);
    for (const given of body) {
      const row = Object.fromEntries(Object.entries(fields).map(([n, f]) => [n, f.read(given[n])])) as Row;
      store.add(table, {
        ...row,
        ...params,
        ...(old.find((o) => key(o) === key(row)) && { id: old.find((o) => key(o) === key(row))!.id }),
      });
    }
    return show(call);
  };
  router.route('GET', path, show);
  router.route('PUT', path, write);
  router.route('POST', path, write);
}
