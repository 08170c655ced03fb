// Brings a checkout up to date before anything runs: installs what package-lock.json names, then makes the generated
// files. Without dependencies of its own, for any Node from 20 on.
import { execSync } from 'node:child_process';
import { existsSync, statSync } from 'node:fs';

const changed = (path) => (existsSync(path) ? statSync(path).mtimeMs : 0);

process.chdir(new URL('..', import.meta.url).pathname);
if (changed('node_modules/.package-lock.json') < changed('package-lock.json')) {
  console.log('Installing packages…');
  execSync('npm ci', { stdio: 'inherit' });
}
await import('./prepare.mjs');
