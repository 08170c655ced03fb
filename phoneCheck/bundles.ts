import { execFile } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { dirname, join } from 'node:path';
import { promisify } from 'node:util';
import { Script } from 'node:vm';
import { buildEnv } from '../e2e/buildEnv.ts';
import type { Platform } from './app.ts';

const run = promisify(execFile);
const DIST = 'node_modules/.cache/phoneCheck';

/**
 * Exports the production bundles as JavaScript, since Node can't run Hermes bytecode, and unminified, so that an error
 * names its function.
 */
export async function exportBundles(platforms: readonly Platform[]) {
  const options = ['--no-bytecode', '--no-minify', '--output-dir', DIST, ...platforms.flatMap((it) => ['-p', it])];
  await run(process.execPath, ['node_modules/expo/bin/cli', 'export', ...options], { env: buildEnv() });
}

function bundlePath(platform: Platform): string {
  const { fileMetadata } = JSON.parse(readFileSync(join(DIST, 'metadata.json'), 'utf8'));
  if (!fileMetadata[platform]) throw new Error(`The last export has no bundle for ${platform}`);
  return join(DIST, fileMetadata[platform].bundle);
}

/** The exported file of an image or font. */
export const assetPath = (hash: string) => join(DIST, 'assets', hash);

/** Compiled once and run at every launch. */
export function loadBundle(platform: Platform): Script {
  const filename = bundlePath(platform);
  return new Script(readFileSync(filename, 'utf8'), { filename });
}

/** Runs React Native's Hermes compiler, which rejects some syntax that Node accepts. Returns its complaints. */
export async function compileWithHermes(platform: Platform): Promise<string[]> {
  const reactNative = createRequire(import.meta.resolve('react-native/package.json'));
  const folder = dirname(reactNative.resolve('hermes-compiler/package.json'));
  const compiler = join(folder, 'hermesc', process.platform === 'darwin' ? 'osx-bin' : 'linux64-bin', 'hermesc');
  // The compiler replaces its output file, so this must never be /dev/null.
  const output = join(DIST, `${platform}.hbc`);
  try {
    await run(compiler, ['-O0', '-w', '-emit-binary', '-out', output, bundlePath(platform)]);
    return [];
  } catch (error) {
    return [`Hermes can't compile the bundle. ${(error as Error).message.slice(0, 2000)}`];
  }
}
