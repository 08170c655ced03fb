// Serves the working copy through the development server: that of `npm start` if it is running, else one started here.
import { spawn } from 'node:child_process';
import { realpathSync } from 'node:fs';
import http from 'node:http';
import net from 'node:net';
import { setTimeout as wait } from 'node:timers/promises';
import { type AppCode, serveApp } from './serveApp.ts';

const port = Number(process.env.PORT ?? 8081);
const folder = encodeURI(realpathSync('.'));
/** Another clone's may have the port. */
const isMetroRunning = () =>
  fetch(`http://localhost:${port}/status`).then(
    ({ headers }) => headers.get('x-react-native-project-root') === folder,
    () => false,
  );

/** Returns a function that stops it. */
async function startMetro(): Promise<() => void> {
  if (await isMetroRunning()) return () => {};
  const metro = spawn(process.execPath, ['node_modules/expo/bin/cli', 'start', '--port', String(port)], {
    env: { ...process.env, CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', EXPO_UNSTABLE_HEADLESS: '1' },
    stdio: ['ignore', 'ignore', 'inherit'],
  });
  process.once('exit', () => metro.kill()); // also after an error: `npm start` would take it for its own
  while (!(await isMetroRunning())) {
    if (metro.exitCode !== null)
      throw new Error(`The development server did not start. Is port ${port} taken? Set PORT.`);
    await wait(200);
  }
  return () => void metro.kill();
}

export const devCode = async (): Promise<AppCode> => ({
  end: await startMetro(),
  answer(request, response) {
    const { url, method, headers } = request;
    const metroHeaders = { ...headers, host: `localhost:${port}` };
    const forward = http.request({ port, path: url, method, headers: metroHeaders }, (reply) => {
      response.writeHead(reply.statusCode ?? 500, reply.headers);
      reply.pipe(response);
    });
    forward.on('error', () => response.writeHead(502).end());
    request.pipe(forward);
  },
  // Without Metro's sockets the page reloads whenever a screen's code is loaded.
  attach: (server) =>
    server.on('upgrade', ({ method, url, headers }, socket, head) => {
      const metroHeaders = { ...headers, host: `localhost:${port}`, origin: `http://localhost:${port}` };
      const lines = Object.entries(metroHeaders).map(([name, value]) => `${name}: ${value}`);
      const metro = net.connect(port, 'localhost', () => {
        metro.write(`${method} ${url} HTTP/1.1\r\n${lines.join('\r\n')}\r\n\r\n`);
        metro.write(head);
        socket.pipe(metro).pipe(socket);
      });
      for (const end of [metro, socket]) end.on('error', () => [metro, socket].forEach((one) => void one.destroy()));
    }),
});

export async function devServer() {
  const code = await devCode();
  const { url, standIn, close } = await serveApp(code);
  return {
    url,
    standIn,
    close() {
      close();
      code.end?.();
    },
  };
}
