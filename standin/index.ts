// The development stand-in for the server: one function from Request to Response, and the chat's socket.
import { createRealtime } from './chat/realtime.ts';
import type { Tree } from './chat/tree.ts';
import type { Seeding } from './demo/club.ts';
import { demo } from './demo/index.ts';
import { type Fault, faultyReply, type NetworkFault, whenAborted } from './kit/faults.ts';
import type { Operation } from './kit/graphql.ts';
import { savedIn, versionOf } from './kit/saved.ts';
import { createStore, type State } from './kit/store.ts';
import { createUploads } from './kit/uploads.ts';
import { createServer } from './server.ts';

/** Fills an empty store. */
type Seed = (server: Seeding, now: Date) => void;
export interface Options {
  /** What a fresh stand-in holds, and again after every reset. */
  seed?: Seed;
  /** Keeps everything over a restart. */
  file?: string;
}

const DAY = 86_400_000;
/** Hosted addresses are kept without the server's own, which differs between a phone and a browser. */
const located = (text: string, origin: string) => text.replaceAll('"media:', `"${origin}/media/`);

function freshState(seed: Seed, now: Date): State {
  const fresh = { store: createStore(), chat: createRealtime() };
  seed(fresh, now);
  return { ...fresh.store.keep(), chat: fresh.chat.tree };
}

export function createStandIn({ seed = demo, file }: Options = {}) {
  const saved = file ? savedIn(file, versionOf(freshState(seed, new Date(0)))) : undefined;
  const store = createStore(() => saved?.save(store.keep));
  const chat = createRealtime(() => {
    store.state.chat = chat.tree;
    saved?.save(store.keep);
  });
  const server = createServer({ store, chat, uploads: createUploads(store, file && `${file}.files`) });

  const calls: string[] = [];
  const faults: { call: RegExp; fault: Fault }[] = [];
  const delays: { call: RegExp; until: () => Promise<unknown> }[] = [];
  const taken = <Item extends { call: RegExp }>(list: Item[], call: string) => {
    const at = list.findIndex((item) => item.call.test(call));
    return at < 0 ? undefined : list.splice(at, 1)[0];
  };

  function begin(state: State) {
    store.start(state);
    chat.start(state.chat as Tree);
  }
  /** A seed tells of this week: tomorrow it is another. */
  const starts = new Map<Seed, { day: number; state: State }>();
  function reset(make = seed) {
    const day = Math.floor(Date.now() / DAY);
    const old = starts.get(make);
    const { state } = old?.day === day ? old : { state: freshState(make, new Date()) };
    starts.set(make, { day, state });
    begin(state);
    calls.length = faults.length = delays.length = 0;
  }
  const kept = saved?.load();
  if (kept) begin(kept);
  else reset();

  return {
    store,
    chat,
    reset,
    /** What was asked, in order: "POST /1/login", "POST /2/query likeEvent". */
    calls,
    /** The next call that matches, as it stands in `calls`, is refused with this status and JSON body. */
    refuseNext(call: RegExp, status = 500, body: object = {}) {
      faults.push({ call, fault: { status, body } });
    },
    /** The next call that matches meets this fault of the network. */
    failNext(call: RegExp, fault: NetworkFault) {
      faults.push({ call, fault });
    },
    /** The next call that matches is carried out at once, and answered late. */
    slowNext(call: RegExp, ms: number) {
      delays.push({ call, until: () => new Promise((done) => setTimeout(done, ms)) });
    },
    /** The same, but the reply waits until the returned function is called. */
    holdNext(call: RegExp) {
      let release = () => {};
      const released = new Promise<void>((done) => {
        release = done;
      });
      delays.push({ call, until: () => released });
      return release;
    },
    /** The cookie of a new session. */
    openSession(email: string) {
      const user = store.find('users', { email });
      if (!user) throw new Error(`nobody has the address ${email}`);
      return server.openSession(user.id);
    },
    /** Nothing for an address that isn't the server's. */
    async fetch(request: Request): Promise<Response | undefined> {
      const { pathname, origin } = new URL(request.url);
      const operation = pathname === '/2/query' ? ((await request.clone().json()) as Operation) : undefined;
      const call = [request.method, pathname, operation?.operationName].filter(Boolean).join(' ');
      if (calls.push(call) > 1000) calls.shift();
      const fault = taken(faults, call)?.fault;
      const delay = taken(delays, call);
      const reply = fault && fault !== 'replyLost' ? faultyReply(fault) : await server.answer(request, operation);
      await delay?.until();
      if (fault === 'unanswered') await whenAborted(request.signal);
      if (fault === 'offline' || fault === 'replyLost' || request.signal.aborted) throw new TypeError('fetch failed');
      if (!reply?.headers.get('content-type')?.startsWith('application/json')) return reply;
      return new Response(located(await reply.text(), origin), reply);
    },
    /** A connection of the chat: give it what the socket says, it answers through `send`. */
    connect: (host: string, send: (text: string) => void) =>
      chat.connect(host, (text) => send(located(text, `http://${host}`))),
  };
}
export type StandIn = ReturnType<typeof createStandIn>;
