// Who answers which address: the REST and GraphQL interfaces, hosted files, and the services beside the server.
import { mailPage, page } from './account/mail.ts';
import { fileArrived } from './album/files.ts';
import { identity } from './chat/identity.ts';
import { demoAccounts } from './demo/accounts.ts';
import { paths, resolvers } from './features.ts';
import { answerOperation, type Operation } from './kit/graphql.ts';
import { Refusal } from './kit/refusal.ts';
import { createRouter, type Server } from './kit/router.ts';
import { createPictures } from './pictures/serve.ts';
import { decide } from './services/ads.ts';
import { helpDesk } from './services/helpDesk.ts';

export function createServer(server: Server) {
  const { store, uploads } = server;
  const pictures = createPictures(uploads);
  const router = createRouter(server);
  for (const add of paths) add(router);

  /** The bytes of a file, at the address that was handed out for them. */
  async function take(request: Request) {
    const path = new URL(request.url).pathname.replace('/media/', '');
    if (!uploads.write(Number.parseInt(path, 10), await request.bytes())) return new Response('', { status: 404 });
    fileArrived(store, `media:${path}`);
    return new Response('');
  }

  async function answer(request: Request, operation?: Operation): Promise<Response | undefined> {
    const url = new URL(request.url);
    const { pathname } = url;
    if (pathname.startsWith('/1/')) return router.answer(request);
    if (operation) {
      const asking = router.askingOf(request, Number(request.headers.get('kv-teamid') ?? 0));
      return answerOperation(resolvers, asking, operation);
    }
    if (pathname.endsWith('/api/v2')) return Response.json(decide(await request.json()));
    if (pathname === '/demo/accounts') return Response.json(demoAccounts);
    if (pathname === '/terms.html') return page('Terms of service', '<p>Play fair. Bring the ball back.</p>');
    if (pathname.startsWith('/media/') && request.method === 'PUT') return take(request);
    if (pathname.startsWith('/media/') || pathname.includes('/image/upload/'))
      return pictures(pathname, request.headers.get('range'));
    return mailPage(store, url) ?? (await helpDesk(store, uploads, request)) ?? identity(request);
  }

  return {
    /** Nothing for an address that isn't the server's. */
    async answer(request: Request, operation?: Operation): Promise<Response | undefined> {
      try {
        return await answer(request, operation);
      } catch (error) {
        if (error instanceof Refusal) return Response.json(error.body, { status: error.status });
        console.error('stand-in:', request.method, request.url, error);
        return Response.json({}, { status: 500 });
      }
    },
    openSession: router.openSession,
  };
}
