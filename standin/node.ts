/** Puts the stand-in behind Node's HTTP server: Metro's in development, a plain one beside the exported web build. */
import type { IncomingMessage, Server, ServerResponse } from 'node:http';
import { Readable } from 'node:stream';
import { pipeline } from 'node:stream/promises';
import { WebSocketServer } from 'ws';
import type { StandIn } from './index.ts';

export function serve(standIn: StandIn) {
  const sockets = new WebSocketServer({ noServer: true });
  sockets.on('connection', (socket, request) => {
    const line = standIn.chat.connect(request.headers.host!, (text) => socket.send(text));
    socket.on('message', (data) => line.receive(String(data)));
    socket.on('close', line.close);
  });
  const seen = new WeakSet<Server>();
  /** Takes the chat's sockets before the server's own upgrade listeners, which end what they don't know. */
  function attach(server: Server) {
    if (seen.has(server)) return;
    seen.add(server);
    const others = server.listeners('upgrade');
    server.removeAllListeners('upgrade');
    server.on('upgrade', (request, socket, head) => {
      if (request.url!.startsWith('/.ws'))
        sockets.handleUpgrade(request, socket, head, (ws) => sockets.emit('connection', ws, request));
      else if (others.length) others.forEach((listener) => listener.call(server, request, socket, head));
      else socket.destroy();
    });
  }
  return {
    attach,
    async middleware(req: IncomingMessage, res: ServerResponse, next: () => void) {
      const body = req.method === 'GET' || req.method === 'HEAD' ? undefined : Readable.toWeb(req);
      const request = new Request(`http://${req.headers.host}${req.url}`, {
        method: req.method,
        headers: req.headers as any,
        body: body as any,
        duplex: 'half',
      } as any);
      const reply = await standIn.fetch(request).catch((error) => {
        console.error(error);
        return new Response('{}', { status: 500 });
      }); // else it ends the whole dev server
      if (!reply) return next();
      res.statusCode = reply.status;
      reply.headers.forEach((value, name) => {
        if (name !== 'set-cookie') res.setHeader(name, value);
      });
      const cookies = reply.headers.getSetCookie();
      if (cookies.length) res.setHeader('set-cookie', cookies);
      if (reply.body) await pipeline(Readable.fromWeb(reply.body as any), res).catch(() => {});
      else res.end();
    },
  };
}
