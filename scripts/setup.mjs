// Brings a checkout up to date before anything runs: installs what package-lock.json names, then generates files.
// It imports no package before the install, and runs on Node 20 or later.
import { execSync } from 'node:child_process';
import { existsSync, statSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

const modifiedAt = (path) => (existsSync(path) ? statSync(path).mtimeMs : 0);

process.chdir(fileURLToPath(new URL('..', import.meta.url)));
if (modifiedAt('node_modules/.package-lock.json') < modifiedAt('package-lock.json')) {
  console.log('Installing packages. This takes a few minutes, and happens only the first time and after updates.');
  execSync('npm ci', { stdio: 'inherit' });
}
await import('./prepare.mjs');
