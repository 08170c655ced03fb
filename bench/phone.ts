// A slow phone with somebody signed in, and what the measurements do on it.
import type { Browser, CDPSession, Page } from 'playwright-core';
import { introduced } from '../e2e/introduced.ts';
import type { serveApp } from '../e2e/serveApp.ts';

export interface Bench {
  server: Awaited<ReturnType<typeof serveApp>>;
  browser: Browser;
}
export interface Phone {
  page: Page;
  devtools: CDPSession;
  close: () => Promise<void>;
}

const SLOWNESS = 4;

export async function openPhone({ server, browser }: Bench, path = ''): Promise<Phone> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true, locale: 'en' });
  await context.request.post(`${server.url}1/login`, { data: { email: 'ann@example.com', password: 'demo' } });
  const page = await context.newPage();
  const devtools = await context.newCDPSession(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWNESS });
  await page.addInitScript(introduced);
  await page.addInitScript(helpers);
  await page.goto(server.url + path, { waitUntil: 'commit' });
  return { page, devtools, close: () => context.close() };
}

/** What a screen is given, found in the running app: the build shows it nowhere. */
interface ScreenProps {
  navigator: Record<'push' | 'pop', (route?: string) => Promise<void>>;
  actions: Record<string, (...args: unknown[]) => unknown>;
}
declare global {
  /** The time of the first frame that shows what `is` looks for. */
  var painted: (is: () => unknown) => Promise<number>;
  /** Whether nothing in sight is still loading. */
  var isQuiet: () => boolean;
  var screenProps: () => ScreenProps;
}

function helpers() {
  const frame = () => new Promise(requestAnimationFrame);
  globalThis.painted = async (is) => {
    const patience = performance.now() + 20_000;
    while (!is()) {
      await frame();
      if (performance.now() > patience) throw new Error(`Never shown: ${document.body.textContent?.slice(0, 200)}`);
    }
    await frame();
    return performance.now();
  };
  // By their styles: asking for places would lay the page out at every frame.
  globalThis.isQuiet = () =>
    [...document.querySelectorAll('[role=progressbar]')].every((one) => one.closest('[style*="display: none"]'));
  globalThis.screenProps = () => {
    interface Fiber {
      memoizedProps?: Partial<ScreenProps>;
      child?: Fiber;
      sibling?: Fiber;
    }
    const root = document.getElementById('root') as unknown as Record<string, { stateNode: { current: Fiber } }>;
    const key = Object.keys(root).find((name) => name.startsWith('__reactContainer'))!;
    const fibers = [root[key]!.stateNode.current];
    for (const { memoizedProps, child, sibling } of fibers) {
      if (memoizedProps?.navigator && memoizedProps.actions) return memoizedProps as ScreenProps;
      fibers.push(...[sibling, child].filter((fiber) => !!fiber));
    }
    throw new Error('No screen is shown');
  };
}

/** The path of the bare page. */
export const BARE = 'bare/index.html';
export const showsBare = ({ page }: Phone) =>
  page.evaluate(() => painted(() => document.querySelector('#root [role=button]')));

export const showsTabs = ({ page }: Phone) =>
  page.evaluate(() => painted(() => document.querySelector('[role=tab]') && isQuiet()));

/** Opens a screen over the present one, and waits until it is drawn. */
export async function push({ page }: Phone, route: string) {
  await page.evaluate(async (to) => {
    await screenProps().navigator.push(to);
    await painted(isQuiet);
  }, route);
  await page.waitForTimeout(350); // a double tap doesn't count
}
