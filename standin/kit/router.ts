// REST paths, sessions and bodies.
import { randomUUID } from 'node:crypto';
import type { Realtime } from '../chat/realtime.ts';
import { blank, type Row } from '../tables.ts';
import { type Language, languageOf } from '../texts.ts';
import { refuse } from './refusal.ts';
import type { Store } from './store.ts';
import type { Uploads } from './uploads.ts';

/** Who asks, and in which team: what a record may depend on, over REST and GraphQL alike. */
export interface Asking {
  store: Store;
  uploads: Uploads;
  chat: Realtime;
  /** With the id 0 when nobody is signed in. */
  user: Row<'users'>;
  /** 0 outside of a team. */
  teamId: number;
  language: Language;
}

type Names<Path extends string> = Path extends `${infer First}/${infer Rest}`
  ? Names<First> | Names<Rest>
  : Path extends `${string}:${infer Name}`
    ? Name
    : never;
/** "teams/:teamId/topics/:name" gives {teamId: number, name: string}. */
type Params<Path extends string> = { [Name in Names<Path>]: Name extends 'id' | `${string}Id` ? number : string };

export interface Call<Named = object> extends Asking {
  params: Named;
  query: URLSearchParams;
  body: unknown;
  request: Request;
}
/** "member": of the team in the path. */
export type Who = 'anyone' | 'user' | 'member' | 'administrator';
interface Route {
  method: string;
  path: RegExp;
  handler: (call: never) => unknown;
  who: Who;
}

const isId = (name: string) => /^id$|Id$/.test(name);

/** Clients write special letters of a file's name as %-codes, or as they are. */
function nameOf({ name }: File) {
  try {
    return decodeURIComponent(name);
  } catch {
    return name;
  }
}

/** Form fields by name; a repeated field gives a list, in order, and a file its record. */
async function readForm(request: Request, uploads: Uploads) {
  const body: Record<string, unknown> = {};
  // React Native's types hide that a FormData can be walked through.
  const form = (await request.formData()) as unknown as Iterable<[string, string | File]>;
  for (const [name, part] of form) {
    const value = typeof part === 'string' ? part : await uploads.keep(part, nameOf(part));
    body[name] = name in body ? [body[name], value].flat() : value;
  }
  return body;
}

async function readBody(request: Request, uploads: Uploads): Promise<unknown> {
  if (request.method === 'GET') return undefined;
  const type = request.headers.get('content-type') ?? '';
  if (type.startsWith('multipart/')) return readForm(request, uploads);
  if (/^(image|video|application\/(pdf|octet-stream))/.test(type)) return uploads.keep(await request.blob(), 'file');
  const text = await request.text();
  try {
    return text ? JSON.parse(text) : {};
  } catch {
    return refuse(400, 'The body is not JSON');
  }
}

/** What the server works with, whoever asks. */
export type Server = Pick<Asking, 'store' | 'uploads' | 'chat'>;

export function createRouter(server: Server) {
  const { store, uploads } = server;
  const routes: Route[] = [];
  const nobody = { ...blank('users'), id: 0 };

  /** `path`: "teams/:teamId/events/:id"; names ending in "id" are whole numbers. */
  function route<Path extends string>(
    method: string,
    path: Path,
    handler: (call: Call<Params<Path>>) => unknown,
    who: Who = path.includes(':teamId') ? 'member' : 'user',
  ) {
    const source = path
      .replaceAll('.', '\\.')
      .replace(/:(\w+)/g, (_, name) => (isId(name) ? `(?<${name}>\\d+)` : `(?<${name}>[^/]+?)`));
    routes.push({ method, path: new RegExp(`^/1/${source}/?$`), handler, who });
  }

  const sessionOf = (request: Request) =>
    /(?:^|;\s*)session=([\w-]+)/.exec(request.headers.get('cookie') ?? '')?.[1] ?? '';
  const userOf = (request: Request) =>
    store.get('users', store.find('sessions', { key: sessionOf(request) })?.userId ?? 0) ?? nobody;

  const askingOf = (request: Request, teamId: number): Asking => ({
    ...server,
    user: userOf(request),
    teamId,
    language: languageOf(request.headers.get('accept-language')),
  });

  function check(who: Who, { user, teamId }: Asking) {
    if (who === 'anyone') return;
    if (!user.id) refuse(401, 'Sign in first');
    if (who === 'user') return;
    const member = store.where('members', { userId: user.id, teamId }).find(({ leftAt }) => !leftAt);
    if (!member) refuse(store.get('teams', teamId) ? 403 : 404);
    if (who === 'administrator' && member.role !== 'administrator') refuse(403);
  }

  async function answer(request: Request): Promise<Response> {
    const { pathname, searchParams: query } = new URL(request.url);
    const hit = routes.find(({ method, path }) => method === request.method && path.test(pathname));
    if (!hit) {
      console.warn(`stand-in: no ${request.method} ${pathname}`);
      return Response.json({}, { status: 501 });
    }
    const params: Record<string, string | number> = Object.fromEntries(
      Object.entries(hit.path.exec(pathname)?.groups ?? {}).map(([name, value]) => [
        name,
        isId(name) ? Number(value) : decodeURIComponent(value),
      ]),
    );
    const asking = askingOf(request, Number(params.teamId ?? 0));
    check(hit.who, asking);
    const call = { ...asking, params, query, body: await readBody(request, uploads), request };
    const reply = await (hit.handler as (call: Call) => unknown)(call);
    if (reply instanceof Response) return reply;
    return reply === undefined ? new Response(null, { status: 204 }) : Response.json(reply);
  }

  return {
    route,
    askingOf,
    answer,
    /** A new session of this user, as the cookie to send. */
    openSession(userId: number): string {
      return `session=${store.add('sessions', { userId, key: randomUUID() }).key}`;
    },
    closeSession(request: Request) {
      store.remove('sessions', { key: sessionOf(request) });
    },
  };
}
export type Router = ReturnType<typeof createRouter>;
