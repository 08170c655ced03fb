// node standin/site.ts [port]: the exported web build with its stand-in, for browser tests.
import { existsSync, readFileSync, statSync } from 'node:fs';
import { createServer, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname, join, normalize } from 'node:path';
import { createStandIn } from './index.ts';
import { serve } from './node.ts';

/**
 * Serves the build in `dist` over HTTP, with `middleware` seeing each request first and `sendFile`
 * as its fallback. `site` starts the server and hands back its URL and a way to stop it.
 */
const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript',
  '.css': 'text/css',
  '.json': 'application/json',
  '.png': 'image/png',
  '.ico': 'image/x-icon',
  '.ttf': 'font/ttf',
  '.svg': 'image/svg+xml',
};

/** A file of the build; every other address is the app's own page. */
function sendFile(url: string, res: ServerResponse) {
  const wanted = join('dist', normalize(decodeURIComponent(new URL(url, 'http://localhost').pathname)));
  // Paths of the app's own screens have no file and get the index page. `dist` is relative, so the
  // working directory must be its parent.
  const file = existsSync(wanted) && statSync(wanted).isFile() ? wanted : 'dist/index.html';
  res.writeHead(200, { 'content-type': types[extname(file)] ?? 'application/octet-stream' });
  res.end(readFileSync(file));
}

export async function site(port = 0, standIn = createStandIn()) {
  const { attach, middleware } = serve(standIn);
  const server = createServer((req, res) => middleware(req, res, () => sendFile(req.url ?? '/', res)));
  attach(server);
  // Port 0 lets the system choose a free port, which is known only once listening has begun.
  await new Promise<void>((done) => server.listen(port, done));
  return {
    url: `http://localhost:${(server.address() as AddressInfo).port}/`,
    standIn,
    close: () => {
      // Open keep-alive connections could otherwise hold up the shutdown.
      server.closeAllConnections();
      server.close();
    },
  };
}
if (import.meta.main) console.log((await site(Number(process.argv[2] ?? 0))).url);
