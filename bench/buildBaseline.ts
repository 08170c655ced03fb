// Builds the baseline page. It is a project of its own so that none of the app's code gets into it.

import { execFileSync } from 'node:child_process';
import { existsSync, statSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import type { AppCode } from '../e2e/serveApp.ts';
import { filesOf } from '../e2e/webBuild.ts';

const pathOf = (relative: string) => fileURLToPath(new URL(relative, import.meta.url));
const cache = pathOf('../node_modules/.cache/bench');
const modifiedAt = (path: string) => (existsSync(path) ? statSync(path).mtimeMs : 0);

export function buildBaseline(): AppCode {
  const builtAt = modifiedAt(`${cache}/baseline/index.html`);
  if (['baseline/index.jsx', '../package-lock.json'].some((source) => modifiedAt(pathOf(source)) > builtAt))
    execFileSync('expo', ['export', '-p', 'web', '--output-dir', `${cache}/baseline`], {
      cwd: pathOf('baseline'),
      env: { ...process.env, CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' },
      stdio: ['ignore', 'ignore', 'inherit'],
    });
  return { answer: filesOf(cache) };
}
