// The stand-in inside a test: the app's own fetch and WebSocket reach it without a socket.
import { demo } from './demo/index.ts';
import { createStandIn, type Options } from './index.ts';

export function inProcess(options?: Options) {
  const standIn = createStandIn(options);
  let cookie = '';
  async function request(url: string | URL | Request, init?: RequestInit, as = cookie) {
    const asked = new Request(url, init);
    if (as) asked.headers.set('cookie', as);
    return (await standIn.fetch(asked)) ?? new Response('', { status: 404 });
  }

  class Socket {
    onopen?: () => void;
    onmessage?: (event: { data: string }) => void;
    onclose?: () => void;
    line?: ReturnType<typeof standIn.connect>;
    constructor() {
      setTimeout(() => {
        this.onopen?.();
        this.line = standIn.connect('localhost', (data) => setTimeout(() => this.onmessage?.({ data }), 0));
      }, 0);
    }
    send(text: string) {
      this.line?.receive(text);
    }
    close() {
      this.line?.close();
      this.onclose?.();
    }
  }
  Object.assign(globalThis, {
    WebSocket: Socket,
    async fetch(url: string | URL | Request, init?: RequestInit) {
      const reply = await request(url, init);
      for (const line of reply.headers.getSetCookie()) cookie = line.split(';')[0] ?? '';
      return reply;
    },
  });

  return Object.assign(standIn, {
    /** Begins anew with the whole demo, until the next reset. */
    loadDemo: () => standIn.reset(demo),
    /** The app's next request comes from this user. */
    signIn(email: string) {
      cookie = standIn.openSession(email);
    },
    /** Somebody else does something meanwhile: `as('bob@example.com', 'POST', 'teams/1/posts', {…})`. */
    async as(email: string, method: string, path: string, body?: object): Promise<unknown> {
      const sent = body && { body: JSON.stringify(body), headers: { 'content-type': 'application/json' } };
      const reply = await request(`http://localhost/1/${path}`, { method, ...sent }, standIn.openSession(email));
      if (!reply.ok) throw new Error(`${method} ${path}: ${reply.status} ${await reply.text()}`);
      return reply.status === 204 ? undefined : reply.json();
    },
  });
}
