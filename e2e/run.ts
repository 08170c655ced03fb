// Runs the end-to-end flows against the web build:
//   npm run e2e                    every flow
//   npm run e2e -- shell chat      these flows
//   npm run e2e -- shell --dev     against the development server, without a build: for writing a flow
//   npm run e2e -- shell --last    against the last build, even if the sources have changed
//   npm run e2e -- shell --show    in a visible browser
//
// A flow is a file e2e/<name>.flow.ts with one function:
//
//   import type { FlowContext } from './flowContext.ts';
//
//   export default async ({ open, standIn }: FlowContext) => {
//     const ann = await open('ann@example.com');
//     const bob = await open('bob@example.com');       a second person in a window of their own
//     await ann.getByRole('tab', { name: 'Events' }).click();
//     await bob.getByText('Film night').waitFor();     fails after twenty seconds
//   };
//
// Each flow has its own server with the whole demo (standin/demo). Windows are Playwright pages. Find elements by role,
// name or text. Wait for elements, not for a time; only a second tap at the same place needs 300 ms, or it counts as
// a double tap. A flow proves that a feature works end to end in the real build; edge cases belong in the unit
// tests. Keep it under 15 seconds. An error that the app throws in any window fails the flow too. A failed flow leaves a
// screenshot of each window in shots/.

import { globSync, mkdirSync, readFileSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { fileURLToPath } from 'node:url';
import { parseArgs, stripVTControlCharacters } from 'node:util';
import type { Browser } from 'playwright-core';
import { openBrowser } from './browser.ts';
import { devCode } from './devServer.ts';
import { createFlowContext, type Flow } from './flowContext.ts';
import type { AppCode } from './serveApp.ts';
import { buildWeb } from './webBuild.ts';

const FLOW_TIMEOUT_MS = 120_000;
const folder = fileURLToPath(new URL('.', import.meta.url));
const started = Date.now();
const seconds = (since: number) => `${((Date.now() - since) / 1000).toFixed(1)} s`;

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: { dev: { type: 'boolean' }, last: { type: 'boolean' }, show: { type: 'boolean' } },
});
const all = globSync('*.flow.ts', { cwd: folder })
  .map((file) => file.replace('.flow.ts', ''))
  .sort();
const unknown = positionals.filter((name) => !all.includes(name));
if (unknown.length) fail(new Error(`There is no flow ${unknown.join(', ')}, but ${all.join(', ')}`));
const names = positionals.length ? positionals : all;

/** The flow's lines in the stack, then the start of the error's message. */
function describeFailure(name: string, { stack = '', message }: Error) {
  const file = `${name}.flow.ts`;
  const code = readFileSync(folder + file, 'utf8').split('\n');
  const steps = [...stack.matchAll(new RegExp(`/${file.replaceAll('.', '\\.')}:(\\d+)`, 'g'))].map(([, line]) =>
    Number(line),
  );
  const where = steps.map((line) => `e2e/${file}:${line}  ${code[line - 1]?.trim()}`);
  const what = stripVTControlCharacters(message).trim().split('\n').slice(0, 8);
  return [...where.reverse(), ...what].map((line) => `    ${line.slice(0, 160)}`).join('\n');
}

/** Returns whether the flow passed. */
async function runFlow(browser: Browser, name: string, code: AppCode): Promise<boolean> {
  const since = Date.now();
  const { context, crash, windows, close } = await createFlowContext(browser, code);
  let timer: NodeJS.Timeout | undefined;
  const timeout = new Promise<never>((_, reject) => {
    timer = setTimeout(
      () => reject(new Error(`It takes more than ${FLOW_TIMEOUT_MS / 1000} seconds`)),
      FLOW_TIMEOUT_MS,
    );
  });
  try {
    const { default: flow } = (await import(`./${name}.flow.ts`)) as { default: Flow };
    await Promise.race([flow(context), crash, timeout]);
    console.log(`✓ ${name} (${seconds(since)})`);
    return true;
  } catch (error) {
    console.log(`✗ ${name} (${seconds(since)})\n${describeFailure(name, error as Error)}`);
    mkdirSync('shots', { recursive: true });
    for (const [i, { email = 'nobody', page }] of windows.entries()) {
      const path = `shots/failed-${name}-${i + 1}.png`;
      const isTaken = await page.screenshot({ path, timeout: 5000 }).catch(() => undefined);
      if (isTaken) console.log(`    what ${email} saw: ${path}`);
    }
    return false;
  } finally {
    clearTimeout(timer);
    await close();
  }
}

function fail(error: Error): never {
  console.error(error.message);
  process.exit(1);
}
const [code, browser] = await Promise.all([
  values.dev ? devCode() : buildWeb(values.last),
  openBrowser({ isVisible: values.show }),
]).catch(fail);
if (!values.dev) console.log(`The web build is ready (${seconds(started)})`);
const queue = [...names];
const results: boolean[] = [];
const worker = async () => {
  for (let name = queue.shift(); name; name = queue.shift()) results.push(await runFlow(browser, name, code));
};
// A flow keeps about two cores busy.
await Promise.all(Array.from({ length: Math.max(2, Math.floor(availableParallelism() / 2)) }, worker));
await browser.close();
code.end?.();
const failures = results.filter((passed) => !passed).length;
console.log(`${names.length - failures} of ${names.length} flows passed (${seconds(started)})`);
process.exit(failures ? 1 : 0);
