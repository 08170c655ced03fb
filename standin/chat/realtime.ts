// The chat's realtime database: speaks the wire protocol of its client SDK.
import { userOfToken } from './identity.ts';
import { type Query, read, select, split, type Tree, write } from './tree.ts';

interface Listen {
  path: string[];
  query?: Query;
  tag?: number;
  sent?: string;
}
/** What a client asks: a path, its data, a query. */
interface Body {
  p: string;
  d?: Tree;
  q?: Query;
  t?: number;
  cred?: string;
}
interface Request {
  r: number;
  a: string;
  b: Body;
}

export function createRealtime(changed: () => void = () => {}) {
  let tree: Tree = null;
  const clients = new Set<() => void>();
  const tell = () => {
    for (const push of clients) push();
    changed();
  };
  const put = (path: string, value: Tree | undefined) => {
    tree = write(tree, split(path), value);
  };

  function connect(host: string, send: (text: string) => void) {
    const listens = new Map<string, Listen>();
    let user: string | undefined;
    let parts: string[] = [];
    let missing = 0;
    const say = (t: 'c' | 'd', d: object) => send(JSON.stringify({ t, d }));
    /** A listener gets its whole window whenever that has changed; the SDK works out the events. */
    const push = () => {
      for (const listen of listens.values()) {
        const data = select(read(tree, listen.path), listen.query);
        const text = JSON.stringify(data);
        if (text === listen.sent) continue;
        listen.sent = text;
        say('d', { a: 'd', b: { p: listen.path.join('/'), d: data, t: listen.tag } });
      }
    };
    const key = ({ p, q }: Body) => p + JSON.stringify(q ?? 0);
    const signIn = ({ cred }: Body) => {
      user = userOfToken(cred);
      return user ? { auth: { uid: user } } : undefined;
    };
    const actions: Record<string, (body: Body) => unknown> = {
      auth: signIn,
      gauth: signIn,
      unauth: () => {
        user = undefined;
        return {};
      },
      s: () => ({}),
      q: (body) => {
        listens.set(key(body), { path: split(body.p), query: body.q, tag: body.t });
        push();
        return {};
      },
      n: (body) => {
        listens.delete(key(body));
        return {};
      },
      g: ({ p, q }) => select(read(tree, split(p)), q),
      // Pushed before the reply: else the client shows for a moment what was just deleted.
      p: ({ p, d }) => {
        put(p, d);
        tell();
        return {};
      },
      m: ({ p, d }) => {
        for (const [path, value] of Object.entries(d as Record<string, Tree>)) put(`${p}/${path}`, value);
        tell();
        return {};
      },
    };
    function answer({ r, a, b }: Request) {
      const action = actions[a];
      if (!action) throw new Error(`stand-in: realtime action "${a}" is not supported`);
      if (!user && 'qgpm'.includes(a)) {
        say('d', { r, b: { s: 'permission_denied', d: 'Permission denied' } });
        return;
      }
      const d = action(b);
      say('d', { r, b: d === undefined ? { s: 'invalid_token', d: 'Invalid token' } : { s: 'ok', d } });
    }

    clients.add(push);
    say('c', { t: 'h', d: { ts: Date.now(), v: '5', h: host, s: String(Date.now()) } });
    return {
      receive(text: string) {
        // A frame of digits: "0" keeps alive, "3" announces three parts.
        if (!missing && /^\d{1,6}$/.test(text)) {
          missing = Number(text);
          return;
        }
        parts.push(text);
        if (missing && --missing) return;
        const message = JSON.parse(parts.join('')) as { t: string; d: Request };
        parts = [];
        if (message.t === 'd') answer(message.d);
      },
      close() {
        clients.delete(push);
      },
    };
  }

  return {
    connect,
    get tree() {
      return tree;
    },
    /** The server's own writes. */
    put(path: string, value: Tree) {
      put(path, value);
      tell();
    },
    start(from: Tree) {
      tree = from;
      tell();
    },
  };
}
export type Realtime = ReturnType<typeof createRealtime>;
