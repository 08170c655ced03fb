/** The stand-in inside a test: the app's own fetch and WebSocket reach it without a socket. */
import { createStandIn, type Options } from './index.ts';

export function inProcess(options?: Options) {
  const standIn = createStandIn(options);
  let cookie = '';
  const scope = globalThis as any;
  scope.fetch = async (url: string | Request, init?: RequestInit) => {
    const request = new Request(url, init);
    if (cookie) request.headers.set('cookie', cookie);
    const reply = (await standIn.fetch(request)) ?? new Response('', { status: 404 });
    for (const line of reply.headers.getSetCookie()) cookie = line.split(';')[0];
    return reply;
  };
  scope.WebSocket = class {
    onopen?: () => void;
    onmessage?: (event: { data: string }) => void;
    onclose?: () => void;
    line?: ReturnType<typeof standIn.chat.connect>;
    constructor() {
      setTimeout(() => {
        this.onopen?.();
        this.line = standIn.chat.connect('localhost', (data) => setTimeout(() => this.onmessage?.({ data }), 0));
      }, 0);
    }
    send(text: string) {
      this.line?.receive(text);
    }
    close() {
      this.line?.close();
      this.onclose?.();
    }
  };
  return standIn;
}
