// The phone's HTTP client and its sockets. Every request goes to the stand-in.
import type { Clock } from '../clock.ts';
import { standIn } from '../server.ts';
import { nativeClass } from './fallback.ts';

/** Sends an event from a native module to JavaScript. */
export type Emit = (event: string, payload: object) => void;

/**
 * Pairs, unlike an object, can hold one name twice, as a reply with two `set-cookie` headers
 * needs.
 */
type HeaderList = [string, string][];
type NativeHeaders = HeaderList | Record<string, string>;

interface Reply {
  status: number;
  headers: HeaderList;
  text: string;
}

/** Long enough for the app to draw its loading states. */
const LATENCY_MS = 20;

/** Keeps the session cookie, which `fetch` and XMLHttpRequest share on a phone. */
export function createHttpClient(clock: Clock, cookie: string) {
  async function askStandIn(request: Request): Promise<Reply> {
    // This runs when the delay is over, not when the app asks, so a request carries the newest
    // cookie known by then. It replaces a cookie header that the app set itself.
    request.headers.set('cookie', cookie);
    const reply = (await standIn.fetch(request)) ?? new Response(null, { status: 404 });
    // The last cookie of a reply wins, cut at the first semicolon: "sid=7; Path=/" is kept as
    // "sid=7". A reply that sets none leaves the current cookie in place.
    cookie = reply.headers.getSetCookie().at(-1)?.split(';')[0] ?? cookie;
    return { status: reply.status, headers: [...reply.headers], text: await reply.text() };
  }
  // The promise given to `clock.waitFor` settles after the caller's has been resolved, and it also
  // carries a failure of `askStandIn`. The caller's own promise has no way to reject.
  return (request: Request) =>
    new Promise<Reply>((resolve) => clock.after(LATENCY_MS, () => clock.waitFor(askStandIn(request).then(resolve))));
}
export type HttpClient = ReturnType<typeof createHttpClient>;

/** The Expo module under the global `fetch`. */
export function fetchModule(send: HttpClient) {
  // The link between the two classes: `NativeRequest` writes a reply under its response object,
  // and the getters of `NativeResponse` read it. The weak keys let a reply go together with its
  // response.
  const replies = new WeakMap<object, Reply>();

  class NativeResponse extends nativeClass() {
    /**
     * Undefined until the request's `start` has stored a reply, while `_rawHeaders` is an empty
     * list until then.
     */
    get status() {
      return replies.get(this)?.status;
    }
    get _rawHeaders() {
      return replies.get(this)?.headers ?? [];
    }
    async text() {
      return replies.get(this)?.text;
    }
  }

  class NativeRequest extends nativeClass() {
    #response: NativeResponse;

    constructor(response: NativeResponse) {
      super();
      this.#response = response;
    }

    async start(url: string, { method, headers }: { method: string; headers: HeaderList }, body?: Uint8Array) {
      // The promise of `start` settles only after the reply is stored, so whoever awaits it can
      // read the response at once.
      replies.set(this.#response, await send(new Request(url, { method, headers, body: body && Buffer.from(body) })));
    }
  }

  return { NativeRequest, NativeResponse };
}

interface FormPart {
  fieldName: string;
  string?: string;
  uri?: string;
  name?: string;
  type?: string;
}

interface XhrRequest {
  method: string;
  url: string;
  headers: NativeHeaders;
  data: { string?: string; uri?: string; formData?: FormPart[] };
}

/** The native side reads a file by its `uri`. Here a file's content is its `uri`. */
function bodyOf({ string, uri, formData }: XhrRequest['data']) {
  // An empty `string` still counts as the body, because `??` passes over only null and undefined.
  // With neither field the request has no body.
  if (!formData) return string ?? uri;
  const form = new FormData();
  for (const { fieldName, string, uri, name, type } of formData) {
    // Compared with undefined so that a field left empty is sent as an empty text instead of
    // ending in the error below.
    if (string !== undefined) form.append(fieldName, string);
    else if (uri && type) form.append(fieldName, new Blob([uri], { type }), name);
    else throw new Error(`The form's part "${fieldName}" is neither a text nor a file with a type`);
  }
  return form;
}

/** The module under XMLHttpRequest, which uploads use. */
export function networkingModule(send: HttpClient, emit: Emit) {
  // The events follow the life of an XMLHttpRequest: sent, status and headers, text, completed.
  // Each payload begins with the id, by which JavaScript finds the request, and the null at the
  // end means that there was no error.
  async function start(id: number, { method, url, headers, data }: XhrRequest) {
    const reply = await send(new Request(url, { method, headers, body: bodyOf(data) }));
    emit('didSendNetworkData', [id, 1, 1]);
    emit('didReceiveNetworkResponse', [id, reply.status, Object.fromEntries(reply.headers), url]);
    emit('didReceiveNetworkData', [id, reply.text]);
    emit('didCompleteNetworkResponse', [id, null]);
  }

  type IosArguments = [request: XhrRequest, onId: (id: number) => void];
  type AndroidArguments = [method: string, url: string, id: number, headers: HeaderList, data: XhrRequest['data']];
  // The platforms call `sendRequest` differently. iOS passes a request object and learns the id
  // from a callback; Android passes the method's name first and brings its own id.
  const isIos = (args: IosArguments | AndroidArguments): args is IosArguments => typeof args[0] === 'object';
  let lastId = 0;
  return {
    sendRequest(...args: IosArguments | AndroidArguments) {
      if (isIos(args)) {
        const [request, onId] = args;
        // The app must know the id before an event carries it, so the callback comes before
        // `start`. The first request gets 1.
        onId(++lastId);
        void start(lastId, request);
      } else {
        const [method, url, id, headers, data] = args;
        void start(id, { method, url, headers, data });
      }
    },
  };
}

/** Every socket leads to the stand-in's chat. */
export function webSocketModule(clock: Clock, emit: Emit) {
  const sockets = new Map<number, ReturnType<typeof standIn.connect>>();
  return {
    connect(url: string, _protocols: unknown, _options: unknown, id: number) {
      const emitSoon = (event: string, payload = {}) => clock.after(0, () => emit(event, { id, ...payload }));
      emitSoon('websocketOpen');
      const socket = standIn.connect(new URL(url).host, (data) => emitSoon('websocketMessage', { type: 'text', data }));
      sockets.set(id, socket);
    },
    // An id that was never connected is ignored, here and in `close`.
    send: (text: string, id: number) => sockets.get(id)?.receive(text),
    close: (_code: number, _reason: string, id: number) => sockets.get(id)?.close(),
  };
}
