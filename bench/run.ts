// Measures the production web build against the stand-in, with the processor slowed four times and 150 ms of latency.
// Most figures are compared with the baseline page (baseline/index.jsx), measured in turns with the app: times swing with the
// machine's load, so compare runs by their ratios and counts.
//   npm run bench -- start open    only these figures
//   npm run bench -- --last        use the newest existing build
import { parseArgs } from 'node:util';
import { openBrowser } from '../e2e/browser.ts';
import { type AppCode, serveApp } from '../e2e/serveApp.ts';
import { buildWeb } from '../e2e/webBuild.ts';
import { buildBaseline } from './buildBaseline.ts';
import { counter } from './figures/counter.ts';
import { dispatch } from './figures/dispatch.ts';
import { fling } from './figures/fling.ts';
import { heap } from './figures/heap.ts';
import { open } from './figures/open.ts';
import { recorder } from './figures/recorder.ts';
import { script, start, trips } from './figures/start.ts';
import { stats } from './figures/stats.ts';
import { tabs } from './figures/tabs.ts';
import { createNetwork } from './network.ts';
import type { Figure } from './report.ts';

const figures: Record<string, Figure> = {
  start,
  trips,
  script,
  open,
  fling,
  heap,
  dispatch,
  counter,
  recorder,
  stats,
  tabs,
};

const { values, positionals } = parseArgs({ allowPositionals: true, options: { last: { type: 'boolean' } } });
const unknown = positionals.filter((name) => !(name in figures));
if (unknown.length) throw new Error(`No figure ${unknown.join(', ')}. There are: ${Object.keys(figures).join(', ')}`);

const app = await buildWeb(values.last);
const baseline = buildBaseline();
const code: AppCode = {
  answer(request, response) {
    const { url = '' } = request;
    if (/_expo|assets/.test(url)) response.setHeader('cache-control', 'max-age=31536000, immutable');
    (url.startsWith('/baseline/') ? baseline : app).answer(request, response);
  },
};
const network = createNetwork();
const [server, browser] = await Promise.all([serveApp(code, network.delay), openBrowser()]);
for (const [name, measure] of Object.entries(figures)) {
  if (positionals.length && !positionals.includes(name)) continue;
  server.standIn.reset();
  const lines = await measure({ server, browser, network }).catch((error: Error) => {
    process.exitCode = 1;
    return [`FAILED: ${error.message.split('\n')[0]}`];
  });
  console.log([name, ...lines].join('\n  '));
}
await browser.close();
server.close();
process.exit();
