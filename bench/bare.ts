// The bare page of the same stack, in a folder of its own because nothing of the app may get into it.
import { execFileSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import type { AppCode } from '../e2e/serveApp.ts';
import { filesOf } from '../e2e/webBuild.ts';

const folder = new URL('../node_modules/.cache/bench', import.meta.url).pathname;

export function buildBare(): AppCode {
  if (!existsSync(`${folder}/bare/index.html`))
    execFileSync('expo', ['export', '-p', 'web', '--output-dir', `${folder}/bare`], {
      cwd: new URL('bare', import.meta.url).pathname,
      env: { ...process.env, CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' },
      stdio: ['ignore', 'ignore', 'inherit'],
    });
  return { answer: filesOf(folder) };
}
