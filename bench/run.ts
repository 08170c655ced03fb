// npm run bench: how the production build feels on a slow phone. One line a figure, with its aim where there is one.
// With --built the build that stands in dist/ is measured.
import { execFileSync } from 'node:child_process';
import { parseArgs } from 'node:util';
import { openBrowser } from '../e2e/browser.ts';
import { site } from '../standin/site.ts';
import { dispatchCost, flungList, heapGrowth, scriptSize, start, tap } from './figures.ts';

const { values } = parseArgs({ options: { built: { type: 'boolean' } } });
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
for (const figure of [start, tap, flungList, heapGrowth, scriptSize, dispatchCost]) console.log(await figure(bench));
await browser.close();
server.close();
process.exit();
