// Connects the stand-in to a Node HTTP server: Metro's in development, or the one that serves the web export.
import type { IncomingMessage, Server, ServerResponse } from 'node:http';
import { Readable } from 'node:stream';
import { pipeline } from 'node:stream/promises';
import { WebSocketServer } from 'ws';
import type { StandIn } from './index.ts';

function toRequest(req: IncomingMessage) {
  const headers = new Headers();
  // HTTP/2 pseudo-headers such as ":path" are skipped because Headers throws on a name with a
  // colon. Repeated headers that Node gives as an array become one value joined by commas.
  for (const [name, value] of Object.entries(req.headers))
    if (value !== undefined && !name.startsWith(':')) headers.set(name, [value].flat().join(', '));
  // The Request constructor throws if GET or HEAD has a body, and it accepts a stream as body only
  // together with duplex "half".
  const hasBody = req.method !== 'GET' && req.method !== 'HEAD';
  return new Request(`http://${req.headers.host}${req.url}`, {
    method: req.method,
    headers,
    ...(hasBody && { body: Readable.toWeb(req) as ReadableStream, duplex: 'half' }),
  });
}

async function writeResponse(reply: Response, res: ServerResponse) {
  res.statusCode = reply.status;
  // Iterating gives each Set-Cookie separately under the same name, and setHeader replaces the
  // earlier value, so just the last cookie would survive. They are set below as an array instead.
  reply.headers.forEach((value, name) => {
    if (name !== 'set-cookie') res.setHeader(name, value);
  });
  const cookies = reply.headers.getSetCookie();
  if (cookies.length) res.setHeader('set-cookie', cookies);
  // Waits until the body is written. If the browser disconnects meanwhile, pipeline rejects and
  // the middleware's catch handles it.
  if (reply.body) await pipeline(Readable.fromWeb(reply.body as Parameters<typeof Readable.fromWeb>[0]), res);
  else res.end();
}

export function createNodeAdapter(standIn: StandIn) {
  // With noServer it listens to nothing itself; attach passes it the upgrades that belong to the
  // chat.
  const sockets = new WebSocketServer({ noServer: true });
  sockets.on('connection', (socket, request) => {
    const connection = standIn.connect(request.headers.host ?? 'localhost', (text) => socket.send(text));
    socket.on('message', (data) => connection.receive(String(data)));
    socket.on('close', connection.close);
  });
  // Attaching twice would make the handler wrap itself as one of the other listeners. Being weak,
  // the set doesn't keep closed servers in memory.
  const attachedServers = new WeakSet<Server>();

  return {
    /** Handles the chat's WebSocket upgrades before the server's own listeners, which close unknown sockets. */
    attach(server: Server) {
      if (attachedServers.has(server)) return;
      attachedServers.add(server);
      // These have to be read before they are removed, as the new handler calls them for paths
      // that aren't the chat's. Listeners added after this point aren't wrapped and run beside it.
      const otherListeners = server.listeners('upgrade');
      server.removeAllListeners('upgrade');
      server.on('upgrade', (request, socket, head) => {
        // Once an upgrade has a listener, Node leaves the socket to it. Without other listeners,
        // an unknown path must therefore be closed here or it would stay open.
        if (request.url?.startsWith('/.ws'))
          sockets.handleUpgrade(request, socket, head, (ws) => sockets.emit('connection', ws, request));
        else if (otherListeners.length)
          for (const listener of otherListeners) listener.call(server, request, socket, head);
        else socket.destroy();
      });
    },
    async middleware(req: IncomingMessage, res: ServerResponse, next: () => void) {
      try {
        const reply = await standIn.fetch(toRequest(req));
        if (reply) await writeResponse(reply, res);
        else next();
      } catch (error) {
        const { code = '' } = error as { code?: string };
        if (['ERR_STREAM_PREMATURE_CLOSE', 'ERR_STREAM_UNABLE_TO_PIPE'].includes(code)) return; // the browser has gone
        // Thrown on, it would end the whole development server.
        console.error('stand-in:', error);
        // When part of the reply has already gone out, the status can't change any more and the
        // response is just ended.
        if (!res.headersSent) res.writeHead(500);
        res.end();
      }
    },
  };
}
