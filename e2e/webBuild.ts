// The web build as its users get it, made anew only when something that goes into it has changed.
import { spawn } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, globSync, readdirSync, renameSync, rmSync, statSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { extname, join } from 'node:path';
import type { AppCode } from './serveApp.ts';

const root = new URL('..', import.meta.url).pathname;
const cache = `${root}node_modules/.cache/e2e/`;
const sources = [
  'src/**/*',
  'public/*',
  'index.ts',
  'app.json',
  'babel.config.js',
  'metro.config.js',
  'package-lock.json',
];
/** Another run may still play with an older one. */
const KEPT = 4;
const MAKING = '-making';

/** Tests are no part of the build. */
function stateOfSources(): string {
  const hash = createHash('sha256');
  for (const path of sources.flatMap((pattern) => globSync(pattern, { cwd: root })).sort()) {
    const { mtimeMs, size } = statSync(root + path);
    if (!/\.test\.tsx?$/.test(path)) hash.update(`${path} ${mtimeMs} ${size}\n`);
  }
  return hash.digest('hex').slice(0, 12);
}

/** The builds that are there, the newest first. */
const builds = () => {
  const folders = existsSync(cache) ? readdirSync(cache).filter((name) => !name.endsWith(MAKING)) : [];
  return folders.map((name) => cache + name).sort((a, b) => statSync(b).mtimeMs - statSync(a).mtimeMs);
};

/** Gives the build's folder. */
async function build(): Promise<string> {
  const folder = cache + stateOfSources();
  if (existsSync(folder)) return folder;
  for (const old of builds().slice(KEPT)) rmSync(old, { recursive: true });
  const making = `${folder}-${process.pid}${MAKING}`;
  const expo = spawn(process.execPath, ['node_modules/expo/bin/cli', 'export', '-p', 'web', '--output-dir', making], {
    cwd: root,
    env: { ...process.env, CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' },
  });
  const said: string[] = [];
  for (const stream of [expo.stdout, expo.stderr]) stream.on('data', (part) => void said.push(String(part)));
  const code = await new Promise((done) => expo.on('close', done));
  if (code) {
    rmSync(making, { recursive: true, force: true });
    throw new Error(`The web build failed:\n${said.join('')}`);
  }
  if (existsSync(folder))
    rmSync(making, { recursive: true }); // another run was quicker
  else renameSync(making, folder);
  return folder;
}

const types: Record<string, string> = {
  '.html': 'text/html',
  '.js': 'text/javascript',
  '.json': 'application/json',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
};

/** Answers with the build's files; any other address is the app's own. */
export const filesOf =
  (folder: string): AppCode['answer'] =>
  async (request, response) => {
    const { pathname } = new URL(request.url ?? '/', 'http://localhost');
    const isFile = extname(pathname) !== '';
    try {
      const name = join('/', isFile ? decodeURIComponent(pathname) : 'index.html');
      const bytes = await readFile(folder + name);
      response.setHeader('content-type', types[extname(name)] ?? 'application/octet-stream').end(bytes);
    } catch {
      response.writeHead(404).end();
    }
  };

/** The newest build there is will do where `isOld`. */
export const buildWeb = async (isOld = false): Promise<AppCode> => ({
  answer: filesOf((isOld && builds()[0]) || (await build())),
});
