/** The development stand-in for the server: one function from Request to Response, and the chat's socket. */

import { baseballPaths } from './baseball.ts';
import { graphql } from './graphql.ts';
import { createRouter } from './http.ts';
import { identity, userOf } from './identity.ts';
import { picture } from './png.ts';
import { createRealtime } from './realtime.ts';
import { recordPaths } from './records.ts';
import { demo } from './seed.ts';
import { createStore, type State } from './store.ts';
import { teamPaths } from './team.ts';

export type Options = { seed?: (now?: Date) => State; file?: string };
export function createStandIn({ seed = demo, file }: Options = {}) {
  const store = createStore(seed, file);
  const router = createRouter(store);
  const chat = createRealtime(userOf, () => {
    store.state.chat = chat.tree;
    store.save();
  });
  if (store.state.chat) chat.tree = store.state.chat;
  teamPaths(router);
  recordPaths(router);
  baseballPaths(router);

  /** {segment/}demo/photo-1.png or files/3: drawn or uploaded. */
  function image(path: string) {
    const kept = store.upload(Number(/files\/(\d+)$/.exec(path)?.[1]));
    const size = (side: string) => Number(new RegExp(`${side}_(\\d+)`).exec(path)?.[1] ?? 0);
    const width = size('w') || 640;
    const body = kept?.body ?? picture(path.split('/').pop()!, width, size('h') || Math.round(width * 0.75));
    return new Response(new Uint8Array(body), {
      headers: { 'content-type': kept?.type ?? 'image/png', 'cache-control': 'max-age=86400' },
    });
  }
  const calls: string[] = [];
  const refusals: [RegExp, number, unknown][] = [];
  return {
    store,
    chat,
    routes: router.routes,
    /** What was asked, in order, for tests to read. */
    calls,
    /** The next call that matches, as "POST /1/login", fails. */
    refuseNext(call: RegExp, status = 500, body: unknown = {}) {
      refusals.push([call, status, body]);
    },
    async fetch(request: Request): Promise<Response | undefined> {
      const { pathname } = new URL(request.url);
      const call = `${request.method} ${pathname}`;
      if (calls.push(call) > 1000) calls.shift();
      const at = refusals.findIndex(([wanted]) => wanted.test(call));
      if (at >= 0) {
        const [[, status, body]] = refusals.splice(at, 1);
        return Response.json(body, { status });
      }
      if (pathname.startsWith('/1/')) return router.answer(request);
      if (pathname === '/2/query') return graphql(store, router.userOf(request), request);
      if (pathname.includes('/image/upload/')) return image(pathname);
      if (pathname === '/terms.html')
        return new Response('<h1>Terms</h1>', { headers: { 'content-type': 'text/html' } });
      return identity(request);
    },
    reset() {
      store.reset();
      calls.length = refusals.length = 0;
      chat.tree = store.state.chat;
    },
  };
}
export type StandIn = ReturnType<typeof createStandIn>;
