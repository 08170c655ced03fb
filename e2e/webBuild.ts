// The production web build. It is cached, and rebuilt only when one of its sources has changed.

import { spawn } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, globSync, readdirSync, renameSync, rmSync, statSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { extname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { buildEnv } from './buildEnv.ts';
import type { AppCode } from './serveApp.ts';

const root = fileURLToPath(new URL('..', import.meta.url));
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
/** Another run may still be using an older build. */
const BUILDS_TO_KEEP = 4;
const UNFINISHED_SUFFIX = '-making';

/** Leaves out test files, which don't affect the build. */
function hashSources(): string {
  const hash = createHash('sha256');
  for (const path of sources.flatMap((pattern) => globSync(pattern, { cwd: root })).sort()) {
    const { mtimeMs, size } = statSync(root + path);
    if (!/\.test\.tsx?$/.test(path)) hash.update(`${path} ${mtimeMs} ${size}\n`);
  }
  return hash.digest('hex').slice(0, 12);
}

/** Newest first. */
const cachedBuilds = () => {
  const folders = existsSync(cache) ? readdirSync(cache).filter((name) => !name.endsWith(UNFINISHED_SUFFIX)) : [];
  return folders.map((name) => cache + name).sort((a, b) => statSync(b).mtimeMs - statSync(a).mtimeMs);
};

/** Returns the build's folder. */
async function build(): Promise<string> {
  const folder = cache + hashSources();
  if (existsSync(folder)) return folder;
  for (const old of cachedBuilds().slice(BUILDS_TO_KEEP)) rmSync(old, { recursive: true });
  const unfinished = `${folder}-${process.pid}${UNFINISHED_SUFFIX}`;
  const expo = spawn(
    process.execPath,
    ['node_modules/expo/bin/cli', 'export', '-p', 'web', '--output-dir', unfinished],
    {
      cwd: root,
      env: buildEnv(),
    },
  );
  const output: string[] = [];
  for (const stream of [expo.stdout, expo.stderr]) stream.on('data', (part) => void output.push(String(part)));
  const code = await new Promise((done) => expo.on('close', done));
  if (code) {
    rmSync(unfinished, { recursive: true, force: true });
    throw new Error(`The web build failed:\n${output.join('')}`);
  }
  if (existsSync(folder))
    rmSync(unfinished, { recursive: true }); // another run was quicker
  else renameSync(unfinished, folder);
  return folder;
}

const contentTypes: Record<string, string> = {
  '.html': 'text/html',
  '.js': 'text/javascript',
  '.json': 'application/json',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
};

/** Serves the build's files, and index.html for any path without an extension. */
export const filesOf =
  (folder: string): AppCode['answer'] =>
  async (request, response) => {
    const { pathname } = new URL(request.url ?? '/', 'http://localhost');
    const isFile = extname(pathname) !== '';
    try {
      const name = join('/', isFile ? decodeURIComponent(pathname) : 'index.html');
      const bytes = await readFile(folder + name);
      response.setHeader('content-type', contentTypes[extname(name)] ?? 'application/octet-stream').end(bytes);
    } catch {
      response.writeHead(404).end();
    }
  };

/** With `reuseLast`, takes the newest cached build even if the sources have changed. */
export const buildWeb = async (reuseLast = false): Promise<AppCode> => ({
  answer: filesOf((reuseLast && cachedBuilds()[0]) || (await build())),
});
