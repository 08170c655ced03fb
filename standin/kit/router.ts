// The REST router: matches routes, checks sessions and access, and parses bodies.
import { randomUUID } from 'node:crypto';
import type { Realtime } from '../chat/realtime.ts';
import { defaultRow, type Row } from '../tables.ts';
import { type Language, parseLanguage } from '../texts.ts';
import { refuse } from './httpError.ts';
import type { Store } from './store.ts';
import type { Uploads } from './uploads.ts';

/** What every REST handler and GraphQL resolver receives. */
export interface RequestContext {
  store: Store;
  uploads: Uploads;
  chat: Realtime;
  /** Has the id 0 when nobody is signed in. */
  user: Row<'users'>;
  /** 0 if the request names no team. */
  teamId: number;
  language: Language;
}

type ParamNames<Path extends string> = Path extends `${infer First}/${infer Rest}`
  ? ParamNames<First> | ParamNames<Rest>
  : Path extends `${string}:${infer Name}`
    ? Name
    : never;
/** "teams/:teamId/topics/:name" gives {teamId: number, name: string}. */
type PathParams<Path extends string> = {
  [Name in ParamNames<Path>]: Name extends 'id' | `${string}Id` ? number : string;
};

export interface RestCall<Params = object> extends RequestContext {
  params: Params;
  query: URLSearchParams;
  body: unknown;
  request: Request;
}
/** Who may call a route. "member" and "administrator" refer to the path's `:teamId`. */
export type Access = 'anyone' | 'user' | 'member' | 'administrator';
interface Route {
  method: string;
  path: RegExp;
  handler: (call: never) => unknown;
  access: Access;
}

const isId = (name: string) => /^id$|Id$/.test(name);

/** Some clients percent-encode file names and others don't. */
function decodeFileName({ name }: File) {
  try {
    return decodeURIComponent(name);
  } catch {
    return name;
  }
}

/** A repeated field becomes a list, in order. A file is saved and becomes a `StoredFile`. */
async function readForm(request: Request, uploads: Uploads) {
  const body: Record<string, unknown> = {};
  // React Native's types don't declare FormData as iterable.
  const form = (await request.formData()) as unknown as Iterable<[string, string | File]>;
  for (const [name, part] of form) {
    const value = typeof part === 'string' ? part : await uploads.save(part, decodeFileName(part));
    body[name] = name in body ? [body[name], value].flat() : value;
  }
  return body;
}

async function readBody(request: Request, uploads: Uploads): Promise<unknown> {
  if (request.method === 'GET') return undefined;
  const type = request.headers.get('content-type') ?? '';
  if (type.startsWith('multipart/')) return readForm(request, uploads);
  if (/^(image|video|application\/(pdf|octet-stream))/.test(type)) return uploads.save(await request.blob(), 'file');
  const text = await request.text();
  try {
    return text ? JSON.parse(text) : {};
  } catch {
    return refuse(400, 'The body is not JSON');
  }
}

/** The part of the context that all requests share. */
export type Backend = Pick<RequestContext, 'store' | 'uploads' | 'chat'>;

export function createRouter(backend: Backend) {
  const { store, uploads } = backend;
  const routes: Route[] = [];
  const anonymousUser = { ...defaultRow('users'), id: 0 };

  /** `path` is like "teams/:teamId/events/:id". Parameters named `id` or `…Id` are parsed as integers. */
  function route<Path extends string>(
    method: string,
    path: Path,
    handler: (call: RestCall<PathParams<Path>>) => unknown,
    access: Access = path.includes(':teamId') ? 'member' : 'user',
  ) {
    const source = path
      .replaceAll('.', '\\.')
      .replace(/:(\w+)/g, (_, name) => (isId(name) ? `(?<${name}>\\d+)` : `(?<${name}>[^/]+?)`));
    routes.push({ method, path: new RegExp(`^/1/${source}/?$`), handler, access });
  }

  const readSessionKey = (request: Request) =>
    /(?:^|;\s*)session=([\w-]+)/.exec(request.headers.get('cookie') ?? '')?.[1] ?? '';
  const findUser = (request: Request) =>
    store.get('users', store.find('sessions', { key: readSessionKey(request) })?.userId ?? 0) ?? anonymousUser;

  const createContext = (request: Request, teamId: number): RequestContext => ({
    ...backend,
    user: findUser(request),
    teamId,
    language: parseLanguage(request.headers.get('accept-language')),
  });

  function checkAccess(access: Access, { user, teamId }: RequestContext) {
    if (access === 'anyone') return;
    if (!user.id) refuse(401, 'Sign in first');
    if (access === 'user') return;
    const member = store.where('members', { userId: user.id, teamId }).find(({ leftAt }) => !leftAt);
    if (!member) refuse(store.get('teams', teamId) ? 403 : 404);
    if (access === 'administrator' && member.role !== 'administrator') refuse(403);
  }

  async function handle(request: Request): Promise<Response> {
    const { pathname, searchParams: query } = new URL(request.url);
    const matched = routes.find(({ method, path }) => method === request.method && path.test(pathname));
    if (!matched) {
      console.warn(`stand-in: no ${request.method} ${pathname}`);
      return Response.json({}, { status: 501 });
    }
    const params: Record<string, string | number> = Object.fromEntries(
      Object.entries(matched.path.exec(pathname)?.groups ?? {}).map(([name, value]) => [
        name,
        isId(name) ? Number(value) : decodeURIComponent(value),
      ]),
    );
    const context = createContext(request, Number(params.teamId ?? 0));
    checkAccess(matched.access, context);
    // Nothing can be entered for an event that somebody has deleted.
    if (params.eventId && request.method !== 'GET' && !store.get('events', Number(params.eventId))) refuse(404);
    const call = { ...context, params, query, body: await readBody(request, uploads), request };
    const reply = await (matched.handler as (call: RestCall) => unknown)(call);
    if (reply instanceof Response) return reply;
    return reply === undefined ? new Response(null, { status: 204 }) : Response.json(reply);
  }

  return {
    route,
    createContext,
    handle,
    /** Returns the new session's cookie. */
    openSession(userId: number): string {
      return `session=${store.add('sessions', { userId, key: randomUUID() }).key}`;
    },
    closeSession(request: Request) {
      store.remove('sessions', { key: readSessionKey(request) });
    },
  };
}
export type Router = ReturnType<typeof createRouter>;
