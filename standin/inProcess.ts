// Runs the stand-in inside a test, replacing the global fetch and WebSocket so that no network is needed.
import { seedDemo } from './demo/index.ts';
import { createStandIn, type Options } from './index.ts';

export function installStandIn(options?: Options) {
  const standIn = createStandIn(options);
  let cookie = '';
  async function request(url: string | URL | Request, init?: RequestInit, sessionCookie = cookie) {
    const outgoing = new Request(url, init);
    if (sessionCookie) outgoing.headers.set('cookie', sessionCookie);
    return (await standIn.fetch(outgoing)) ?? new Response('', { status: 404 });
  }

  const sockets = new Set<Socket>();
  let areSocketsDown = false;
  class Socket {
    onopen?: () => void;
    onmessage?: (event: { data: string }) => void;
    onclose?: () => void;
    connection?: ReturnType<typeof standIn.connect>;
    constructor() {
      sockets.add(this);
      const deliver = (data: string) => setTimeout(() => sockets.has(this) && this.onmessage?.({ data }), 0);
      setTimeout(() => {
        if (areSocketsDown || !sockets.has(this)) return this.close();
        this.onopen?.();
        this.connection = standIn.connect('localhost:8081', deliver);
      }, 0);
    }
    send(text: string) {
      if (sockets.has(this)) this.connection?.receive(text);
    }
    close() {
      if (!sockets.delete(this)) return;
      this.connection?.close();
      this.onclose?.();
    }
  }
  Object.assign(globalThis, {
    WebSocket: Socket,
    async fetch(url: string | URL | Request, init?: RequestInit) {
      const reply = await request(url, init);
      for (const setCookie of reply.headers.getSetCookie()) cookie = setCookie.split(';')[0] ?? '';
      return reply;
    },
  });

  return Object.assign(standIn, {
    /** Replaces the data with the full demo, until the next reset. */
    loadDemo: () => standIn.reset(seedDemo),
    /** Cuts the chat's connection, with the replies that are under way, until the returned function is called. */
    dropSockets() {
      areSocketsDown = true;
      for (const socket of sockets) socket.close();
      return () => {
        areSocketsDown = false;
      };
    },
    /** The app's following requests come from this user. */
    signIn(email: string) {
      cookie = standIn.openSession(email);
    },
    /** Sends a request as another user: `as('bob@example.com', 'POST', 'teams/1/posts', {…})`. */
    async as(email: string, method: string, path: string, body?: object): Promise<unknown> {
      const init = body && { body: JSON.stringify(body), headers: { 'content-type': 'application/json' } };
      const reply = await request(`http://localhost/1/${path}`, { method, ...init }, standIn.openSession(email));
      if (!reply.ok) throw new Error(`${method} ${path}: ${reply.status} ${await reply.text()}`);
      return reply.status === 204 ? undefined : reply.json();
    },
  });
}
