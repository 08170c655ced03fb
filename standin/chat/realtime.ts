// The chat's realtime database, speaking the wire protocol of its client SDK.
import { readTokenUserId } from './auth.ts';
import { mayRead, mayWrite } from './rules.ts';
import { applyQuery, hashTree, type Query, readPath, splitPath, type Tree, writePath } from './tree.ts';

interface Subscription {
  path: string[];
  query?: Query;
  tag?: number;
  lastSent?: string;
}
/** p: path, d: data, q: query, t: the query's tag, cred: auth token, h: the hash that a transaction expects. */
interface RequestBody {
  p: string;
  d?: Tree;
  q?: Query;
  t?: number;
  cred?: string;
  h?: string;
}
interface RealtimeRequest {
  r: number;
  a: string;
  b: RequestBody;
}

export function createRealtime(onChange: () => void = () => {}) {
  let tree: Tree = null;
  const clients = new Map<() => void, Map<string, Subscription>>();
  const pushToClients = () => {
    for (const pushChanges of clients.keys()) pushChanges();
  };
  const broadcast = () => {
    pushToClients();
    onChange();
  };

  /** Writes values by path for a user: all of them, or none and false if the rules refuse one. */
  function write(uid: string | undefined, changes: Record<string, Tree | undefined>) {
    const entries = Object.entries(changes).map(([path, value]) => [splitPath(path), value] as const);
    const next = entries.reduce((now, [path, value]) => writePath(now, path, value), tree);
    if (!entries.every(([path]) => mayWrite(uid, tree, next, path))) return false;
    tree = next;
    broadcast();
    return true;
  }
  const merge = (uid: string | undefined, path: string, changes: Record<string, Tree>) =>
    write(uid, Object.fromEntries(Object.entries(changes).map(([key, value]) => [`${path}/${key}`, value])));
  const read = (uid: string | undefined, path: string) =>
    mayRead(uid, tree, splitPath(path)) ? readPath(tree, splitPath(path)) : undefined;

  /** `toWire` turns stored JSON into what this client gets. */
  function connect(host: string, send: (text: string) => void, toWire: (json: string) => string) {
    const subscriptions = new Map<string, Subscription>();
    /** What to write when this connection ends, by path. */
    const lastWrites = new Map<string, Tree | undefined>();
    let user: string | undefined;
    let frames: string[] = [];
    let pendingFrames = 0;
    const sendMessage = (t: 'c' | 'd', d: object) => send(toWire(JSON.stringify({ t, d })));
    const hashAt = (path: string) => hashTree(JSON.parse(toWire(JSON.stringify(readPath(tree, splitPath(path))))));
    /** Sends each subscription its whole result when that has changed; the SDK derives the child events. */
    const pushChanges = () => {
      for (const subscription of subscriptions.values()) {
        const data = applyQuery(readPath(tree, subscription.path), subscription.query);
        const text = JSON.stringify(data);
        if (text === subscription.lastSent) continue;
        subscription.lastSent = text;
        sendMessage('d', { a: 'd', b: { p: subscription.path.join('/'), d: data, t: subscription.tag } });
      }
    };
    const subscriptionKey = ({ p, q }: RequestBody) => p + JSON.stringify(q ?? 0);
    const signIn = ({ cred }: RequestBody) => {
      user = readTokenUserId(cred);
      return user ? { auth: { uid: user } } : undefined;
    };
    /** Undefined refuses the request. */
    const actions: Record<string, (body: RequestBody) => unknown> = {
      auth: signIn,
      gauth: signIn,
      unauth: () => {
        user = undefined;
        return {};
      },
      s: () => ({}),
      q: (body) => {
        if (read(user, body.p) === undefined) return undefined;
        subscriptions.set(subscriptionKey(body), { path: splitPath(body.p), query: body.q, tag: body.t });
        pushChanges();
        return {};
      },
      n: (body) => {
        subscriptions.delete(subscriptionKey(body));
        return {};
      },
      g: ({ p, q }) => {
        const value = read(user, p);
        return value === undefined ? undefined : applyQuery(value, q);
      },
      // Both broadcast before replying, or the client would briefly show what it just deleted.
      p: ({ p, d }) => (write(user, { [p]: d }) ? {} : undefined),
      m: ({ p, d }) => (merge(user, p, d as Record<string, Tree>) ? {} : undefined),
      o: ({ p, d }) => {
        lastWrites.set(p, d);
        return {};
      },
    };
    function handleRequest({ r, a, b }: RealtimeRequest) {
      const action = actions[a];
      if (!action) throw new Error(`stand-in: realtime action "${a}" is not supported`);
      if (a === 'p' && b.h !== undefined && b.h !== hashAt(b.p)) {
        sendMessage('d', { r, b: { s: 'datastale', d: 'Transaction hash does not match' } });
        return;
      }
      const d = action(b);
      sendMessage('d', { r, b: d === undefined ? { s: 'permission_denied', d: 'Permission denied' } : { s: 'ok', d } });
    }

    clients.set(pushChanges, subscriptions);
    sendMessage('c', { t: 'h', d: { ts: Date.now(), v: '5', h: host, s: String(Date.now()) } });
    return {
      receive(text: string) {
        // A frame of only digits is a keep-alive ("0") or the number of frames in the next message ("3").
        if (!pendingFrames && /^\d{1,6}$/.test(text)) {
          pendingFrames = Number(text);
          return;
        }
        frames.push(text);
        if (pendingFrames && --pendingFrames) return;
        const message = JSON.parse(frames.join('')) as { t: string; d: RealtimeRequest };
        frames = [];
        if (message.t === 'd') handleRequest(message.d);
      },
      close() {
        clients.delete(pushChanges);
        for (const [path, value] of lastWrites) write(user, { [path]: value });
      },
    };
  }

  return {
    connect,
    get tree() {
      return tree;
    },
    /** A write by the server itself, which no rule refuses. */
    put(path: string, value: Tree) {
      tree = writePath(tree, splitPath(path), value);
      broadcast();
    },
    /** These two are for a user. They give undefined or false for what the rules refuse. */
    read,
    merge,
    get: (path: string) => readPath(tree, splitPath(path)),
    /** The paths that the connected clients listen to. */
    listeners: () => [...clients.values()].flatMap((it) => [...it.values()].map(({ path }) => path.join('/'))),
    restore(snapshot: Tree) {
      tree = snapshot;
      pushToClients();
    },
  };
}
export type Realtime = ReturnType<typeof createRealtime>;
