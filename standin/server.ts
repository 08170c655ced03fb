// Dispatches a request by URL to REST, GraphQL, media files or one of the external services.
import { handleMailPage, htmlPage } from './account/mail.ts';
import { markFileUploaded } from './album/files.ts';
import { handleChatAuth } from './chat/auth.ts';
import { handleChatRequest } from './chat/rest.ts';
import { demoAccounts } from './demo/accounts.ts';
import { resolvers, routeGroups } from './features.ts';
import { executeOperation, type Operation } from './kit/graphql.ts';
import { HttpError } from './kit/httpError.ts';
import { type Backend, createRouter } from './kit/router.ts';
import { createPictures } from './pictures/serve.ts';
import { decideAds } from './services/ads.ts';
import { handleHelpDesk } from './services/helpDesk.ts';
import { parseLanguage, translate } from './texts.ts';

/**
 * Joins one backend to its routes and pictures and returns the function that answers requests.
 * Each request runs down the tests in `dispatch`, where the first match replies and undefined at
 * the end means that nobody took it. `handle` wraps this and turns errors into responses.
 */
export function createServer(backend: Backend) {
  const { store, uploads } = backend;
  const servePicture = createPictures(uploads);
  const router = createRouter(backend);
  for (const registerRoutes of routeGroups) registerRoutes(router);

  /** Stores the bytes that are PUT to a URL from `uploads.reserve`. */
  async function receiveUpload(request: Request) {
    // For `/media/12/a.png` this is `12/a.png`: `parseInt` stops at the slash and yields the id
    // 12, while the whole path makes up the file's `media:` URL.
    const path = new URL(request.url).pathname.replace('/media/', '');
    if (!uploads.write(Number.parseInt(path, 10), await request.bytes())) return new Response('', { status: 404 });
    markFileUploaded(store, `media:${path}`);
    return new Response('');
  }

  // The order of tests counts. REST paths win even when an `operation` is passed, and an operation
  // is then run whatever its URL.
  async function dispatch(request: Request, operation?: Operation): Promise<Response | undefined> {
    const url = new URL(request.url);
    const { pathname } = url;
    if (pathname.startsWith('/1/')) return router.handle(request);
    if (operation) {
      const context = router.createContext(request, Number(request.headers.get('kv-teamid') ?? 0));
      return executeOperation(resolvers, context, operation);
    }
    if (pathname.endsWith('/api/v2')) return Response.json(decideAds(store, await request.json()));
    if (pathname === '/demo/accounts') return Response.json(demoAccounts);
    if (pathname === '/terms.html') return htmlPage('Terms of service', '<p>Play fair. Bring the ball back.</p>');
    if (pathname === '/privacy.html')
      return htmlPage('Privacy policy', '<p>What is said in the dugout stays there.</p>');
    if (pathname.startsWith('/hc/')) {
      // Splitting `/hc/en/x` gives an empty part, `hc`, `en` and `x`, so the language is at index
      // 2.
      const language = parseLanguage(pathname.split('/')[2]);
      return htmlPage(translate(language, 'helpTitle'), `<p>${translate(language, 'helpText')}</p>`);
    }
    if (pathname === '/terms_point.html') return htmlPage('Team points', '<p>One card for each team.</p>');
    // Has to precede the next test, which would take a PUT for a picture request.
    if (pathname.startsWith('/media/') && request.method === 'PUT') return receiveUpload(request);
    if (pathname.startsWith('/media/') || pathname.includes('/image/upload/'))
      return servePicture(pathname, request.headers.get('range'));
    const chatReply = await handleChatRequest(backend.chat, request);
    if (chatReply) return chatReply;
    // `??` moves on only at null or undefined. The help desk is awaited because a pending promise
    // is neither, and would end the chain. It recognises requests by method and the end of the
    // path alone, so it stands behind the more specific tests.
    return handleMailPage(store, url) ?? (await handleHelpDesk(store, uploads, request)) ?? handleChatAuth(request);
  }

  return {
    /** Resolves with undefined for a URL that the stand-in doesn't serve. */
    async handle(request: Request, operation?: Operation): Promise<Response | undefined> {
      try {
        // Without `await`, a rejected promise would leave the `try` before the `catch` could see
        // it.
        return await dispatch(request, operation);
      } catch (error) {
        // An `HttpError` carries its own status and body; anything else is logged and answered
        // with 500.
        if (error instanceof HttpError) return Response.json(error.body, { status: error.status });
        console.error('stand-in:', request.method, request.url, error);
        return Response.json({}, { status: 500 });
      }
    },
    openSession: router.openSession,
  };
}
