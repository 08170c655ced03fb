// The chat database's REST API: GET and PATCH of "/{path}.json?ns=…&auth=…".
import { readTokenUserId } from './auth.ts';
import type { Realtime } from './realtime.ts';

export async function handleChatRequest(chat: Realtime, request: Request): Promise<Response | undefined> {
  const { pathname, searchParams } = new URL(request.url);
  if (!pathname.endsWith('.json') || !searchParams.has('ns')) return undefined;
  const path = pathname.slice(0, -'.json'.length);
  const denied = () => Response.json({ error: 'Permission denied' }, { status: 401 });
  if (!readTokenUserId(searchParams.get('auth'))) return denied();
  if (request.method === 'GET') return Response.json(chat.get(path));
  const changes = await request.json();
  return chat.merge(path, changes) ? Response.json(changes) : denied();
}
