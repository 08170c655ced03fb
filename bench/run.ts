// npm run bench: how the production build feels in a browser whose processor is slowed four times, against the stand-in.
// One line a figure, with its aim where there is one, and beside it what a bare page of the same stack takes in the same
// run: compare runs by that.
//   npm run bench -- start tap    these figures only
//   npm run bench -- --last       with the newest build there is
import { parseArgs } from 'node:util';
import { openBrowser } from '../e2e/browser.ts';
import { type AppCode, serveApp } from '../e2e/serveApp.ts';
import { buildWeb } from '../e2e/webBuild.ts';
import { buildBare } from './bare.ts';
import { figures } from './figures.ts';

const { values, positionals } = parseArgs({ allowPositionals: true, options: { last: { type: 'boolean' } } });
const app = await buildWeb(values.last);
const bare = await buildBare();
const code: AppCode = {
  answer(request, response) {
    const { url = '' } = request;
    if (/_expo|assets/.test(url)) response.setHeader('cache-control', 'max-age=31536000, immutable');
    (url.startsWith('/bare/') ? bare : app).answer(request, response);
  },
};
const [server, browser] = await Promise.all([serveApp(code), openBrowser()]);
for (const [name, measure] of Object.entries(figures)) {
  if (positionals.length && !positionals.includes(name)) continue;
  server.standIn.reset();
  const told = await measure({ server, browser }).catch((error: Error) => `FAILED: ${error.message.split('\n')[0]}`);
  console.log(`${name}: ${told}`);
}
await browser.close();
server.close();
process.exit();
