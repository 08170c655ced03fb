// The chat database's REST API: GET and PATCH of "/{path}.json?ns=…&auth=…".
import { shortenMediaUrls } from '../kit/uploads.ts';
import { readTokenUserId } from './auth.ts';
import type { Realtime } from './realtime.ts';

/**
 * Resolves to undefined when the path does not end in ".json" or "ns" is missing, which differs
 * from a refusal: that is a 401 response.
 */
export async function handleChatRequest(chat: Realtime, request: Request): Promise<Response | undefined> {
  const { origin, pathname, searchParams } = new URL(request.url);
  if (!pathname.endsWith('.json') || !searchParams.has('ns')) return undefined;
  const path = decodeURIComponent(pathname.slice(0, -'.json'.length));
  const user = readTokenUserId(searchParams.get('auth'));
  // Methods other than GET are handled as a merge.
  const reply = request.method === 'GET' ? chat.read(user, path) : await merge();
  return reply === undefined ? Response.json({ error: 'Permission denied' }, { status: 401 }) : Response.json(reply);

  async function merge() {
    const changes = JSON.parse(shortenMediaUrls(await request.text(), origin));
    // The reply echoes the changes as sent, so a ".sv" placeholder comes back unresolved although
    // the tree holds its value.
    return chat.merge(user, path, changes) ? changes : undefined;
  }
}
