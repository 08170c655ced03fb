// The development stand-in for the server: a fetch handler, the chat's socket, and fault injection for tests.
import { createRealtime } from './chat/realtime.ts';
import type { Tree } from './chat/tree.ts';
import type { SeedContext } from './demo/demoTeam.ts';
import { seedDemo } from './demo/index.ts';
import { type Fault, type NetworkFault, toFaultResponse, whenAborted } from './kit/faults.ts';
import type { Operation } from './kit/graphql.ts';
import { createPersistence, hashState } from './kit/persistence.ts';
import { createStore, type StoreState } from './kit/store.ts';
import { createUploads, resolveMediaUrls, shortenMediaUrls } from './kit/uploads.ts';
import { createServer } from './server.ts';

/** Fills an empty store. */
type Seed = (server: SeedContext, now: Date) => void;
export interface Options {
  /** The initial data, which every reset restores. */
  seed?: Seed;
  /** Keeps the data across restarts. */
  folder?: string;
}

const DAY = 86_400_000;

function createSeededState(seed: Seed, now: Date): StoreState {
  const fresh = { store: createStore(), chat: createRealtime() };
  seed(fresh, now);
  return { ...fresh.store.snapshot(), chat: fresh.chat.tree };
}

export function createStandIn({ seed = seedDemo, folder }: Options = {}) {
  const persistence = folder ? createPersistence(folder, hashState(createSeededState(seed, new Date(0)))) : undefined;
  const store = createStore(() => persistence?.save(store.snapshot));
  const chat = createRealtime(() => {
    store.state.chat = chat.tree;
    persistence?.save(store.snapshot);
  });
  const server = createServer({ store, chat, uploads: createUploads(store, folder && `${folder}/uploads`) });

  const calls: string[] = [];
  const faults: { call: RegExp; fault: Fault; next?: RegExp[] }[] = [];
  const delays: { call: RegExp; until: () => Promise<unknown> }[] = [];
  /** The line is dead, or will be once a call that matches `after` was answered. */
  let cut: { after?: RegExp } | undefined;
  const takeMatching = <Item extends { call: RegExp }>(list: Item[], call: string) => {
    const index = list.findIndex((item) => item.call.test(call));
    return index < 0 ? undefined : list.splice(index, 1)[0];
  };

  function restore(state: StoreState) {
    store.restore(state);
    chat.restore(state.chat as Tree);
  }
  /** Cached for one day only, because seeds date their data relative to today. */
  const seededStates = new Map<Seed, { day: number; state: StoreState }>();
  function reset(nextSeed = seed) {
    const day = Math.floor(Date.now() / DAY);
    const cached = seededStates.get(nextSeed);
    const { state } = cached?.day === day ? cached : { state: createSeededState(nextSeed, new Date()) };
    seededStates.set(nextSeed, { day, state });
    restore(state);
    calls.length = faults.length = delays.length = 0;
    cut = undefined;
  }
  const savedState = persistence?.load();
  if (savedState) restore(savedState);
  else reset();

  return {
    store,
    chat,
    reset,
    /** The log of requests, in order: "POST /1/login", "POST /2/query likeEvent". */
    calls,
    /** Refuses the next matching call with this status and JSON body. Patterns match the entries of `calls`. */
    refuseNext(call: RegExp, status = 500, body: object = {}) {
      faults.push({ call, fault: { status, body } });
    },
    /**
     * Makes the next matching call fail with this network fault. The connection can stay dead after that: the calls that
     * then match `next`, one after the other, are offline.
     */
    failNext(call: RegExp, fault: NetworkFault, ...next: RegExp[]) {
      faults.push({ call, fault, next });
    },
    /** Nothing gets through any more, or once a call that matches `after` was answered. The returned function ends that. */
    cutLine(after?: RegExp) {
      cut = { after };
      return () => {
        cut = undefined;
      };
    },
    /** Carries out the next matching call at once, but delays its reply. */
    slowNext(call: RegExp, ms: number) {
      delays.push({ call, until: () => new Promise((resolve) => setTimeout(resolve, ms)) });
    },
    /** Like `slowNext`, but the reply waits until the returned function is called. */
    holdNext(call: RegExp) {
      let release = () => {};
      const released = new Promise<void>((resolve) => {
        release = resolve;
      });
      delays.push({ call, until: () => released });
      return release;
    },
    /** Runs `change` once the next matching call has been carried out, while its reply is on its way. */
    afterNext(call: RegExp, change: () => unknown) {
      delays.push({ call, until: async () => change() });
    },
    /** Returns the cookie of a new session for this user. */
    openSession(email: string) {
      const user = store.find('users', { email });
      if (!user) throw new Error(`nobody has the address ${email}`);
      return server.openSession(user.id);
    },
    /** Resolves with undefined for a URL that the stand-in doesn't serve. */
    async fetch(request: Request): Promise<Response | undefined> {
      const { pathname, origin } = new URL(request.url);
      const operation = pathname === '/2/query' ? ((await request.clone().json()) as Operation) : undefined;
      const call = [request.method, pathname, operation?.operationName].filter(Boolean).join(' ');
      if (calls.push(call) > 1000) calls.shift();
      if (cut && !cut.after) throw new TypeError('fetch failed');
      const { fault, next: [first, ...later] = [] } = takeMatching(faults, call) ?? {};
      if (first) faults.push({ call: first, fault: 'offline', next: later });
      const delay = takeMatching(delays, call);
      const reply = fault && fault !== 'replyLost' ? toFaultResponse(fault) : await server.handle(request, operation);
      if (delay) await Promise.race([delay.until(), whenAborted(request.signal)]);
      if (fault === 'unanswered') await whenAborted(request.signal);
      if (fault === 'offline' || fault === 'replyLost' || request.signal.aborted) throw new TypeError('fetch failed');
      if (cut?.after?.test(call)) cut = {};
      if (!reply?.headers.get('content-type')?.startsWith('application/json')) return reply;
      return new Response(resolveMediaUrls(await reply.text(), origin), reply);
    },
    /** Opens a chat connection. Pass incoming frames to its `receive`; it replies through `send`. */
    connect(host: string, send: (text: string) => void) {
      const origin = `http://${host}`;
      const { receive, close } = chat.connect(host, send, (json) => resolveMediaUrls(json, origin));
      return { receive: (text: string) => receive(shortenMediaUrls(text, origin)), close };
    },
  };
}
export type StandIn = ReturnType<typeof createStandIn>;
