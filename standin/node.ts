// Puts the stand-in behind Node's HTTP server: Metro's in development, a plain one beside the exported web build.
import type { IncomingMessage, Server, ServerResponse } from 'node:http';
import { Readable } from 'node:stream';
import { pipeline } from 'node:stream/promises';
import { WebSocketServer } from 'ws';
import type { StandIn } from './index.ts';

function requestOf(req: IncomingMessage) {
  const headers = new Headers();
  for (const [name, value] of Object.entries(req.headers))
    if (value !== undefined && !name.startsWith(':')) headers.set(name, [value].flat().join(', '));
  const hasBody = req.method !== 'GET' && req.method !== 'HEAD';
  return new Request(`http://${req.headers.host}${req.url}`, {
    method: req.method,
    headers,
    ...(hasBody && { body: Readable.toWeb(req) as ReadableStream, duplex: 'half' }),
  });
}

async function send(reply: Response, res: ServerResponse) {
  res.statusCode = reply.status;
  reply.headers.forEach((value, name) => {
    if (name !== 'set-cookie') res.setHeader(name, value);
  });
  const cookies = reply.headers.getSetCookie();
  if (cookies.length) res.setHeader('set-cookie', cookies);
  if (reply.body) await pipeline(Readable.fromWeb(reply.body as Parameters<typeof Readable.fromWeb>[0]), res);
  else res.end();
}

export function serve(standIn: StandIn) {
  const sockets = new WebSocketServer({ noServer: true });
  sockets.on('connection', (socket, request) => {
    const line = standIn.connect(request.headers.host ?? 'localhost', (text) => socket.send(text));
    socket.on('message', (data) => line.receive(String(data)));
    socket.on('close', line.close);
  });
  const seen = new WeakSet<Server>();

  return {
    /** Takes the chat's sockets before the server's own upgrade listeners, which end what they don't know. */
    attach(server: Server) {
      if (seen.has(server)) return;
      seen.add(server);
      const others = server.listeners('upgrade');
      server.removeAllListeners('upgrade');
      server.on('upgrade', (request, socket, head) => {
        if (request.url?.startsWith('/.ws'))
          sockets.handleUpgrade(request, socket, head, (ws) => sockets.emit('connection', ws, request));
        else if (others.length) for (const listener of others) listener.call(server, request, socket, head);
        else socket.destroy();
      });
    },
    async middleware(req: IncomingMessage, res: ServerResponse, next: () => void) {
      try {
        const reply = await standIn.fetch(requestOf(req));
        if (reply) await send(reply, res);
        else next();
      } catch (error) {
        if ((error as { code?: string }).code === 'ERR_STREAM_PREMATURE_CLOSE') return; // the browser has gone
        // Thrown on, it would end the whole development server.
        console.error('stand-in:', error);
        if (!res.headersSent) res.writeHead(500);
        res.end();
      }
    },
  };
}
