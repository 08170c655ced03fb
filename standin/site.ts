/** node standin/site.ts [port]: the exported web build with its stand-in, for browser tests. */
import http from 'node:http';
import handler from 'serve-handler';
import { createStandIn } from './index.ts';
import { serve } from './node.ts';

export function site(port = 0, standIn = createStandIn()) {
  const { attach, middleware } = serve(standIn);
  const server = http.createServer((req, res) =>
    middleware(req, res, () =>
      handler(req, res, { public: 'dist', rewrites: [{ source: '**', destination: '/index.html' }] }),
    ),
  );
  attach(server);
  return new Promise<{ url: string; standIn: typeof standIn; close: () => void }>((done) =>
    server.listen(port, () =>
      done({
        url: `http://localhost:${(server.address() as any).port}/`,
        standIn,
        close: () => {
          server.closeAllConnections();
          server.close();
        },
      }),
    ),
  );
}
if (import.meta.main) console.log((await site(Number(process.argv[2] ?? 0))).url);
