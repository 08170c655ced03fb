// Serves the app and a stand-in with fresh demo data on a free port.
import http from 'node:http';
import { createStandIn } from '../standin/index.ts';
import { createNodeAdapter } from '../standin/node.ts';

/** Where the app's code comes from. */
export interface AppCode {
  answer: (request: http.IncomingMessage, response: http.ServerResponse) => void;
  /** Adds listeners to the server, such as for WebSocket upgrades. */
  attach?: (server: http.Server) => void;
  end?: () => void;
}

/** Every request waits for `delay` before it is answered. */
export async function serveApp(code: AppCode, delay?: (request: http.IncomingMessage) => Promise<unknown>) {
  const standIn = createStandIn();
  const { attach, middleware } = createNodeAdapter(standIn);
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
