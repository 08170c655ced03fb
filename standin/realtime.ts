/** The realtime database of the chat: a tree in memory that speaks the client SDK's wire protocol. */
type Json = any;
/**
 * `sp` and `ep` bound the keys, both inclusive; `l` limits their number, counted from the end when
 * `vf` is "r".
 */
type Query = { i?: string; sp?: string; ep?: string; l?: number; vf?: 'l' | 'r' };
/**
 * `sent` holds the JSON last sent for this listen, so that `push` can skip unchanged data.
 */
type Listen = { path: string[]; query?: Query; tag?: number; sent?: string };

const split = (path: string) => path.split('/').filter(Boolean).map(decodeURIComponent);
const isTree = (value: Json) => value !== null && typeof value === 'object';
/**
 * Gives NaN for whatever isn't a plain whole number of up to ten digits: "007" and "-0" count as
 * texts.
 */
const integer = (key: string) => (/^(0|-?[1-9]\d{0,9})$/.test(key) ? Number(key) : NaN);
/** The database's key order: whole numbers first, by size, then texts. */
export const byKey = (a: string, b: string) => {
  const [m, n] = [integer(a), integer(b)];
  // `m === m` is false only for NaN, so it asks whether the key is a number. "9" comes before
  // "10", and "10" before "a".
  return m === m ? (n === n ? m - n : -1) : n === n ? 1 : a < b ? -1 : a > b ? 1 : 0;
};

/** Fills in server time and increments; what is empty is not stored. */
function stored(value: Json, old: Json): Json {
  if (!isTree(value)) return value ?? null;
  const sv = value['.sv'];
  if (sv === 'timestamp') return Date.now();
  // An increment on anything but a number starts from 0: 5 with an increment of 2 becomes 7, a
  // missing value becomes 2.
  if (sv?.increment !== undefined) return (typeof old === 'number' ? old : 0) + sv.increment;
  // Emptiness travels upwards: { a: { b: null } } loses `b`, then `a`, and ends as null.
  const entries = Object.entries(value)
    .map(([k, v]) => [k, stored(v, old?.[k])])
    .filter(([, v]) => v !== null);
  return entries.length ? Object.fromEntries(entries) : null;
}
const read = (tree: Json, path: string[]) =>
  path.reduce((node, key) => (isTree(node) ? (node[key] ?? null) : null), tree);
/**
 * Returns a new tree and leaves the old one untouched, so the caller must keep the result. Writing
 * null deletes the key and any parent left empty: removing a/b from { a: { b: 1 } } gives null.
 */
function write(tree: Json, [key, ...rest]: string[], value: Json): Json {
  if (key === undefined) return stored(value, tree);
  const { [key]: old, ...others } = isTree(tree) ? tree : ({} as Json);
  const child = write(old ?? null, rest, value);
  const next = child === null ? others : { ...others, [key]: child };
  return Object.keys(next).length ? next : null;
}
function select(node: Json, query?: Query) {
  if (!query || !isTree(node)) return node;
  if (query.i && query.i !== '.key') throw new Error(`stand-in: order by ${query.i} is not supported`);
  let keys = Object.keys(node).sort(byKey);
  if (query.sp !== undefined) keys = keys.filter((k) => byKey(k, query.sp!) >= 0);
  if (query.ep !== undefined) keys = keys.filter((k) => byKey(k, query.ep!) <= 0);
  // The limit comes after the bounds and relies on the sorted keys.
  if (query.l) keys = query.vf === 'r' ? keys.slice(-query.l) : keys.slice(0, query.l);
  return keys.length ? Object.fromEntries(keys.map((k) => [k, node[k]])) : null;
}

export function createRealtime(userOf: (token: string) => string | undefined, changed = () => {}) {
  let tree: Json = null;
  const clients = new Set<() => void>();
  // Writes without notifying, so that `m` can make several changes and tell the clients once.
  // Whoever calls it has to call `tell` afterwards.
  const put = (path: string, value: Json) => {
    tree = write(tree, split(path), value);
  };
  const tell = () => {
    clients.forEach((push) => push());
    changed();
  };

  return {
    get tree() {
      return tree;
    },
    set tree(value: Json) {
      // The new tree is taken as it is, without the clean-up that `stored` does for other writes.
      tree = value;
      tell();
    },
    put(path: string, value: Json) {
      put(path, value);
      tell();
    },
    /** A connection: give it the texts of the socket, it answers through `send`. */
    connect(host: string, send: (text: string) => void) {
      // Keyed by path plus query, so one path can be listened to with several queries at once.
      const listens = new Map<string, Listen>();
      let user: string | undefined;
      let parts: string[] = [];
      let missing = 0;
      const say = (t: 'c' | 'd', d: Json) => send(JSON.stringify({ t, d }));
      const push = () =>
        listens.forEach((listen) => {
          const data = select(read(tree, listen.path), listen.query);
          const text = JSON.stringify(data);
          // `sent` starts undefined, so a new listen gets its first data even when that is null.
          if (text === listen.sent) return;
          listen.sent = text;
          say('d', { a: 'd', b: { p: listen.path.join('/'), d: data, t: listen.tag } });
        });
      const actions: Record<string, (b: Json) => Json> = {
        // An unknown token returns undefined, which `answer` turns into "invalid_token".
        auth: (b) => {
          user = userOf(b.cred);
          return user ? { auth: { uid: user } } : undefined;
        },
        unauth: () => {
          user = undefined;
          return {};
        },
        s: () => ({}),
        q: (b) => {
          listens.set(b.p + JSON.stringify(b.q ?? 0), { path: split(b.p), query: b.q, tag: b.t });
          // The data goes out before the reply that confirms the listen. Older listens of this
          // connection are compared as well but stay silent if unchanged.
          push();
          return {};
        },
        n: (b) => {
          listens.delete(b.p + JSON.stringify(b.q ?? 0));
          return {};
        },
        g: (b) => select(read(tree, split(b.p)), b.q),
        p: (b) => {
          put(b.p, b.d);
          tell();
          return {};
        },
        m: (b) => {
          for (const [path, value] of Object.entries(b.d)) put(`${b.p}/${path}`, value);
          tell();
          return {};
        },
      };
      actions.gauth = actions.auth;
      const answer = ({ r, a, b }: Json) => {
        if (!actions[a]) throw new Error(`stand-in: realtime action "${a}" is not supported`);
        // Listening, reading and writing need a signed-in user; the other actions work without
        // one.
        if (!user && 'qgpm'.includes(a)) return say('d', { r, b: { s: 'permission_denied', d: 'Permission denied' } });
        const d = actions[a](b);
        say('d', { r, b: d === undefined ? { s: 'invalid_token', d: 'Invalid token' } : { s: 'ok', d } });
      };
      // From here on each `tell` reaches this connection, until `close` removes it.
      clients.add(push);
      say('c', { t: 'h', d: { ts: Date.now(), v: '5', h: host, s: String(Date.now()) } });
      return {
        receive(text: string) {
          // Digits count as an announcement only while no parts are awaited; otherwise they belong
          // to a message.
          if (!missing && /^\d{1,6}$/.test(text)) {
            missing = Number(text);
            return;
          } // "0" keeps alive, "3" announces three parts
          parts.push(text);
          // After "3" the first two texts return here and the third brings the count to 0, so all
          // three are joined and parsed. An unannounced text is parsed at once.
          if (missing && --missing) return;
          const message = JSON.parse(parts.join(''));
          parts = [];
          if (message.t === 'd') answer(message.d);
        },
        close() {
          clients.delete(push);
        },
      };
    },
  };
}
