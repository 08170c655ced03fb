/** Paths, sessions and bodies: one function from Request to Response. */
import { randomUUID } from 'node:crypto';
import type { Row, Store } from './store.ts';

/**
 * Turns a Request into a Response by matching its path to a registered route and handing that
 * route's handler one Call. createRouter keeps the route list and the session functions in one
 * closure over the store. answer checks the path, the sign-in and the team membership in that
 * order, then reads the body and runs the handler. A Refusal thrown after the route is found
 * becomes a reply with its status and body.
 */
export type Call = {
  store: Store;
  params: Record<string, any>;
  query: URLSearchParams;
  body: any;
  user: Row;
  request: Request;
};
type Handler = (call: Call) => unknown;
type Route = { method: string; path: RegExp; handler: Handler; open: boolean };

/** A refusal; its body is what the app reads. */
export class Refusal extends Error {
  status: number;
  body: unknown;
  constructor(status: number, body: unknown = {}) {
    super(`refused: ${status}`);
    this.status = status;
    this.body = body;
  }
}
/**
 * Typed never because it throws, so it can stand where a value is expected, as in found.
 */
export const refuse = (status: number, message?: string): never => {
  throw new Refusal(status, message ? { message } : {});
};
export const found = <T>(row: T | undefined): T => row ?? refuse(404, 'Not found');

/** Form fields by name; a repeated field gives a list, in order; a file is kept and gives its record. */
async function read(request: Request, store: Store): Promise<any> {
  if (request.method === 'GET') return undefined;
  if (request.headers.get('content-type')?.startsWith('multipart/')) {
    const body: Record<string, any> = {};
    // forEach does not wait for async callbacks, so the parts are gathered first and files are
    // then kept one by one, in order.
    const parts: [string, any][] = [];
    ((await request.formData()) as any).forEach((value: any, name: string) => parts.push([name, value])); // React Native's types know no other way
    for (const [name, part] of parts) {
      const value = typeof part === 'string' ? part : await store.keep(part);
      // A single part stays a bare value, and flat keeps later ones from nesting: a, then [a, b],
      // then [a, b, c].
      body[name] = name in body ? [body[name], value].flat() : value;
    }
    return body;
  }
  if (/^(image|video|application\/(pdf|octet-stream))/.test(request.headers.get('content-type') ?? ''))
    return request.blob();
  const text = await request.text();
  try {
    return text ? JSON.parse(text) : {};
  } catch {
    return refuse(400, 'The body is not JSON');
  }
}

export function createRouter(store: Store) {
  const routes: Route[] = [];
  /** `path`: "teams/:teamId/events/:id"; names ending in "id" match whole numbers. */
  const route = (method: string, path: string, handler: Handler, open = false) => {
    // Names ending in id take digits alone: teams/:teamId/events/:id matches /1/teams/7/events/12,
    // and answer turns 7 and 12 into numbers.
    const source = path.replace(/:(\w+)/g, (_, name) => (/id$/i.test(name) ? `(?<${name}>\\d+)` : `(?<${name}>[^/]+)`));
    routes.push({ method, path: new RegExp(`^/1/${source}/?$`), handler, open });
  };
  const sessionOf = (request: Request) =>
    /(?:^|;\s*)session=([\w-]+)/.exec(request.headers.get('cookie') ?? '')?.[1] ?? '';
  const userOf = (request: Request) => store.find('users', { id: store.state.sessions[sessionOf(request)] ?? 0 });

  async function answer(request: Request): Promise<Response> {
    const url = new URL(request.url);
    // Matches by path alone first, to tell a wrong method (405) from an unknown path (404).
    const hits = routes.filter((r) => r.path.test(url.pathname));
    const hit = hits.find((r) => r.method === request.method);
    if (!hit) {
      console.warn(`stand-in: no ${request.method} ${url.pathname}`);
      return Response.json({ message: 'No such path' }, { status: hits.length ? 405 : 404 });
    }
    try {
      const user = userOf(request);
      if (!user && !hit.open) refuse(401, 'Sign in first');
      const groups = Object.entries(hit.path.exec(url.pathname)!.groups ?? {});
      const params = Object.fromEntries(
        groups.map(([k, v]) => [k, /id$/i.test(k) ? Number(v) : decodeURIComponent(v)]),
      );
      // Any route with teamId in its path gets the membership check here, without asking for it.
      if (params.teamId && !store.find('members', { teamId: params.teamId, userId: user!.id }))
        refuse(403, 'Not a member of this team');
      // The body is read while this argument is built, after the checks above, so a request they
      // refuse stores no files.
      const reply = await hit.handler({
        store,
        params,
        query: url.searchParams,
        body: await read(request, store),
        user: user!,
        request,
      });
      if (request.method !== 'GET') store.save();
      // A handler may return a ready Response; undefined gives an empty 204, while null is sent as
      // JSON.
      return reply instanceof Response
        ? reply
        : reply === undefined
          ? new Response(null, { status: 204 })
          : Response.json(reply);
    } catch (error) {
      if (error instanceof Refusal) return Response.json(error.body, { status: error.status });
      console.error('stand-in:', request.method, url.pathname, error);
      return Response.json({ message: String(error) }, { status: 500 });
    }
  }
  return {
    route,
    routes,
    answer,
    userOf,
    signIn(userId: number, reply: unknown) {
      const session = randomUUID();
      // Not saved at this point: the session is saved by answer, once a handler for a method other
      // than GET has returned.
      store.state.sessions[session] = userId;
      return Response.json(reply, {
        headers: { 'set-cookie': `session=${session}; Path=/; HttpOnly; SameSite=Lax; Max-Age=31536000` },
      });
    },
    signOut(request: Request) {
      // Removing the entry ends the session even if the cookie is sent again; Max-Age=0 makes the
      // browser drop the cookie.
      delete store.state.sessions[sessionOf(request)];
      return new Response(null, { status: 204, headers: { 'set-cookie': 'session=; Path=/; Max-Age=0' } });
    },
  };
}
export type Router = ReturnType<typeof createRouter>;
