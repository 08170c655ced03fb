// The app as it stands in the working copy: the code comes from the development server (`npm start`; without one it is
// started and ended here).
import { spawn } from 'node:child_process';
import http from 'node:http';
import net from 'node:net';
import { setTimeout as wait } from 'node:timers/promises';
import { type AppCode, serveApp } from './serveApp.ts';

const port = Number(process.env.PORT ?? 8081);
const answers = () =>
  fetch(`http://localhost:${port}/status`).then(
    (reply) => reply.ok,
    () => false,
  );

/** Gives a way to end it. */
async function startMetro(): Promise<() => void> {
  if (await answers()) return () => {};
  const metro = spawn(process.execPath, ['node_modules/expo/bin/cli', 'start', '--port', String(port)], {
    env: { ...process.env, CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', EXPO_UNSTABLE_HEADLESS: '1' },
    stdio: ['ignore', 'ignore', 'inherit'],
  });
  while (!(await answers())) {
    if (metro.exitCode !== null) throw new Error('The development server did not start');
    await wait(200);
  }
  return () => void metro.kill();
}

export const devCode = async (): Promise<AppCode> => ({
  end: await startMetro(),
  answer(request, response) {
    const { url, method, headers } = request;
    const own = { ...headers, host: `localhost:${port}` };
    const forward = http.request({ port, path: url, method, headers: own }, (reply) => {
      response.writeHead(reply.statusCode ?? 500, reply.headers);
      reply.pipe(response);
    });
    forward.on('error', () => response.writeHead(502).end());
    request.pipe(forward);
  },
  // Without these sockets the page begins anew whenever the code of a screen is loaded.
  attach: (server) =>
    server.on('upgrade', ({ method, url, headers }, socket, head) => {
      const own = { ...headers, host: `localhost:${port}`, origin: `http://localhost:${port}` };
      const lines = Object.entries(own).map(([name, value]) => `${name}: ${value}`);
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
  const { url, close } = await serveApp(code);
  return {
    url,
    close() {
      close();
      code.end?.();
    },
  };
}
