import { setTimeout as wait } from 'node:timers/promises';
import { gzipSync } from 'node:zlib';
import { type Bench, type Phone, waitFor, withPhone } from '../phone.ts';
import { aim, compareTimes, type Figure, inTurns } from '../report.ts';
import { app, baseline, type Site } from '../sites.ts';

/** Chrome caches a script's compiled code only after it has run twice. */
const RELOADS = 3;

const timeStarts = (bench: Bench, site: Site) =>
  withPhone(bench, site, async (phone) => {
    const firstVisit = await waitFor(phone, site.home);
    let cached = firstVisit;
    for (let i = 0; i < RELOADS; i++) {
      await wait(1500); // the cache is written when the browser is idle
      await phone.page.reload({ waitUntil: 'commit' });
      cached = await waitFor(phone, site.home);
    }
    return { firstVisit, cached };
  });

/** The time until the home screen shows its content. Phones always have the code, like a browser that cached it. */
export const start: Figure = async (bench) => {
  const times = await inTurns(
    5,
    () => timeStarts(bench, app),
    () => timeStarts(bench, baseline),
  );
  const compare = (visit: 'firstVisit' | 'cached') =>
    compareTimes(
      times.app.map((run) => run[visit]),
      times.baseline.map((run) => run[visit]),
    );
  return [`first visit: ${compare('firstVisit')}`, `code cached: ${compare('cached')}`];
};

/** After this long without a new call, the page is taken to be waiting for replies. */
const IDLE_MS = 400;
const MAX_ROUNDS = 30;

/** Runs in the page. Otherwise the app would give up on a held call, such as the ads', and that trip wouldn't count. */
function disableTimeLimits() {
  const { setTimeout } = window;
  const shortOnly = (run: TimerHandler, delay = 0, ...args: unknown[]) =>
    delay < 1000 ? setTimeout(run, delay, ...args) : 0;
  Object.assign(window, { setTimeout: shortOnly });
}

/** Answers the waiting calls round by round, so the count doesn't depend on the machine's speed. */
async function countRoundTrips(bench: Bench, site: Site) {
  const { network } = bench;
  network.hold();
  const count = withPhone(
    bench,
    site,
    async ({ page }) => {
      await page.evaluate(disableTimeLimits);
      const callsPerTrip: number[] = [];
      for (let round = 0; round < MAX_ROUNDS; round++) {
        const waiting = network.heldCount();
        await wait(IDLE_MS);
        if (await page.evaluate((it) => isShown(it), site.home)) return callsPerTrip;
        if (!waiting || waiting !== network.heldCount()) continue;
        callsPerTrip.push(waiting);
        network.release();
      }
      throw new Error('The home screen never showed its content');
    },
    1,
  );
  return count.finally(() => network.resume());
}

/** The round trips to the server before the home screen shows its content. */
export const trips: Figure = async (bench) => {
  const own = await countRoundTrips(bench, app);
  const baselineTrips = await countRoundTrips(bench, baseline);
  return [
    `${own.length} round trips, with ${own.join(' + ')} calls; the baseline ${baselineTrips.length} ${aim(own.length, 3)}`,
  ];
};

/** The scripts that the page had requested by then. */
export async function fetchScripts({ page }: Phone, until: number): Promise<string[]> {
  const urls = await page.evaluate(
    (time) =>
      performance
        .getEntriesByType('resource')
        .filter(({ name, startTime }) => name.endsWith('.js') && startTime < time)
        .map(({ name }) => name),
    until,
  );
  return Promise.all(urls.map(async (url) => (await fetch(url)).text()));
}

const MAX_SCRIPT_KB = 600;

const weighScripts = (bench: Bench, site: Site) =>
  withPhone(bench, site, async (phone) => {
    const scripts = await fetchScripts(phone, await waitFor(phone, site.home));
    const bytes = scripts.reduce((sum, script) => sum + gzipSync(script).length, 0);
    return { kB: Math.round(bytes / 1000), files: scripts.length };
  });

/** The compressed size of the scripts that are requested before the home screen shows its content. */
export const script: Figure = async (bench) => {
  const own = await weighScripts(bench, app);
  const { kB } = await weighScripts(bench, baseline);
  return [`${own.kB} kB in ${own.files} files; the baseline ${kB} kB ${aim(own.kB, MAX_SCRIPT_KB)}`];
};
