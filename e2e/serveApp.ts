// The app on a server of its own, with fresh demo data.
import http from 'node:http';
import { createStandIn } from '../standin/index.ts';
import { serve } from '../standin/node.ts';

/** Where the app's code comes from. */
export interface AppCode {
  answer: (request: http.IncomingMessage, response: http.ServerResponse) => void;
  /** For what else it needs of the server. */
  attach?: (server: http.Server) => void;
  end?: () => void;
}

/** Every request waits for `delay` before it is answered. */
export async function serveApp(code: AppCode, delay?: (request: http.IncomingMessage) => Promise<unknown>) {
  const standIn = createStandIn();
  const { attach, middleware } = serve(standIn);
  const server = http.createServer(async (request, response) => {
    if (delay) await delay(request);
    if (!response.destroyed) await middleware(request, response, () => code.answer(request, response));
  });
  code.attach?.(server);
  attach(server);
  await new Promise<void>((done) => server.listen(0, done));
  const { port } = server.address() as { port: number };
  return {
    url: `http://localhost:${port}/`,
    standIn,
    close() {
      server.closeAllConnections();
      server.close();
    },
  };
}
