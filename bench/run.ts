// npm run bench: how the production build feels on a slow phone. One line a figure, with its aim where there is one.
//   npm run bench -- start tap    these figures only
//   npm run bench -- --built      the build that stands in dist/
import { execFileSync } from 'node:child_process';
import { parseArgs } from 'node:util';
import { openBrowser } from '../e2e/browser.ts';
import { site } from '../standin/site.ts';
import * as figures from './figures.ts';

const { values, positionals } = parseArgs({ allowPositionals: true, options: { built: { type: 'boolean' } } });
const build = (cwd: string, folder: string) =>
  execFileSync('expo', ['export', '-p', 'web', '--output-dir', folder], {
    cwd,
    env: { ...process.env, CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' },
    stdio: ['ignore', 'ignore', 'inherit'],
  });
if (!values.built) {
  build('.', 'dist');
  build('bench/bare', '../../dist/bare');
}

const [server, browser] = await Promise.all([site(), openBrowser()]);
const bench = { server, browser };
for (const [name, measure] of Object.entries(figures))
  if (!positionals.length || positionals.includes(name)) console.log(`${name}: ${await measure(bench)}`);
await browser.close();
server.close();
process.exit();
