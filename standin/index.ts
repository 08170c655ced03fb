// The development stand-in for the server: one function from Request to Response, and the chat's socket.
import { createRealtime } from './chat/realtime.ts';
import type { Tree } from './chat/tree.ts';
import type { Seeding } from './demo/club.ts';
import { seedDemo } from './demo/index.ts';
import { type Fault, type NetworkFault, toFaultResponse, whenAborted } from './kit/faults.ts';
import type { Operation } from './kit/graphql.ts';
import { createPersistence, hashState } from './kit/persistence.ts';
import { createStore, type StoreState } from './kit/store.ts';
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
const resolveMediaUrls = (text: string, origin: string) => text.replaceAll('"media:', `"${origin}/media/`);

function createSeededState(seed: Seed, now: Date): StoreState {
  const fresh = { store: createStore(), chat: createRealtime() };
  seed(fresh, now);
  return { ...fresh.store.snapshot(), chat: fresh.chat.tree };
}

export function createStandIn({ seed = seedDemo, file }: Options = {}) {
  const persistence = file ? createPersistence(file, hashState(createSeededState(seed, new Date(0)))) : undefined;
  const store = createStore(() => persistence?.save(store.snapshot));
  const chat = createRealtime(() => {
    store.state.chat = chat.tree;
    persistence?.save(store.snapshot);
  });
  const server = createServer({ store, chat, uploads: createUploads(store, file && `${file}.files`) });

  const calls: string[] = [];
  const faults: { call: RegExp; fault: Fault }[] = [];
  const delays: { call: RegExp; until: () => Promise<unknown> }[] = [];
  const takeMatching = <Item extends { call: RegExp }>(list: Item[], call: string) => {
    const index = list.findIndex((item) => item.call.test(call));
    return index < 0 ? undefined : list.splice(index, 1)[0];
  };

  function restore(state: StoreState) {
    store.restore(state);
    chat.restore(state.chat as Tree);
  }
  /** A seed tells of this week: tomorrow it is another. */
  const seededStates = new Map<Seed, { day: number; state: StoreState }>();
  function reset(nextSeed = seed) {
    const day = Math.floor(Date.now() / DAY);
    const cached = seededStates.get(nextSeed);
    const { state } = cached?.day === day ? cached : { state: createSeededState(nextSeed, new Date()) };
    seededStates.set(nextSeed, { day, state });
    restore(state);
    calls.length = faults.length = delays.length = 0;
  }
  const savedState = persistence?.load();
  if (savedState) restore(savedState);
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
      delays.push({ call, until: () => new Promise((resolve) => setTimeout(resolve, ms)) });
    },
    /** The same, but the reply waits until the returned function is called. */
    holdNext(call: RegExp) {
      let release = () => {};
      const released = new Promise<void>((resolve) => {
        release = resolve;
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
      const fault = takeMatching(faults, call)?.fault;
      const delay = takeMatching(delays, call);
      const reply = fault && fault !== 'replyLost' ? toFaultResponse(fault) : await server.handle(request, operation);
      await delay?.until();
      if (fault === 'unanswered') await whenAborted(request.signal);
      if (fault === 'offline' || fault === 'replyLost' || request.signal.aborted) throw new TypeError('fetch failed');
      if (!reply?.headers.get('content-type')?.startsWith('application/json')) return reply;
      return new Response(resolveMediaUrls(await reply.text(), origin), reply);
    },
    /** A connection of the chat: give it what the socket says, it answers through `send`. */
    connect: (host: string, send: (text: string) => void) =>
      chat.connect(host, (text) => send(resolveMediaUrls(text, `http://${host}`))),
  };
}
export type StandIn = ReturnType<typeof createStandIn>;
