// Serves the app and a stand-in with fresh demo data on a free port.
import http from 'node:http';
import { createStandIn } from '../standin/index.ts';
import { serve } from '../standin/node.ts';

/** Where the app's code comes from. */
export interface AppCode {
  answer: (request: http.IncomingMessage, response: http.ServerResponse) => void;
  /** Adds listeners to the server, such as for WebSocket upgrades. */
  attach?: (server: http.Server) => void;
  end?: () => void;
}

export async function serveApp(code: AppCode) {
  const standIn = createStandIn();
  const { attach, middleware } = serve(standIn);
  const server = http.createServer((request, response) =>
    middleware(request, response, () => code.answer(request, response)),
  );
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
