// A slow phone with a signed-in user, and what the measurements do on it.
import type { Browser, CDPSession, Locator, Page } from 'playwright-core';
import { introduced } from '../e2e/introduced.ts';
import type { serveApp } from '../e2e/serveApp.ts';
import type { Network } from './network.ts';
import { type Content, installPageHelpers } from './pageHelpers.ts';
import type { Site } from './sites.ts';

export interface Bench {
  server: Awaited<ReturnType<typeof serveApp>>;
  browser: Browser;
  network: Network;
}

export interface Phone {
  page: Page;
  devtools: CDPSession;
}

const CPU_SLOWDOWN = 4;
/** How long a user looks at the home screen before the first tap. */
const READING_MS = 2500;
/** The navigator ignores a second call within 300 ms, as a double tap. */
export const DOUBLE_TAP_MS = 350;

/** Opens the site with an empty cache, and closes it after `measure`. */
export async function withPhone<T>(
  { server, browser }: Bench,
  site: Site,
  measure: (phone: Phone) => Promise<T>,
  slowdown = CPU_SLOWDOWN,
): Promise<T> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true, locale: 'en' });
  try {
    await context.request.post(`${server.url}1/login`, {
      data: { email: site.email ?? 'ann@example.com', password: 'demo' },
    });
    const page = await context.newPage();
    const devtools = await context.newCDPSession(page);
    await devtools.send('Emulation.setCPUThrottlingRate', { rate: slowdown });
    await page.addInitScript(introduced);
    await page.addInitScript(installPageHelpers);
    await page.goto(server.url + site.path, { waitUntil: 'commit' });
    return await measure({ page, devtools });
  } finally {
    await context.close();
  }
}

/** Resolves with the time since the page began to load. */
export const waitFor = ({ page }: Phone, content: Content) => page.evaluate((it) => whenPainted(it), content);

export async function readHome(phone: Phone, site: Site) {
  await waitFor(phone, site.home);
  await phone.page.waitForTimeout(READING_MS);
}

/** Resolves with the time from the touch until the content is painted. */
export const tapTab = (phone: Phone, name: string, content: Content) =>
  tap(phone, phone.page.locator(`[role=tab][aria-label="${name}"]`), content);

/** Taps an element that is in view. Resolves with the time from the touch until the content is painted. */
export async function tap({ page, devtools }: Phone, element: Locator, content: Content) {
  const box = (await element.boundingBox())!;
  const measurement = await page.evaluateHandle(
    (it) => ({
      time: new Promise<number>((resolve, reject) => {
        const begin = ({ timeStamp }: Event) => whenPainted(it).then((at) => resolve(at - timeStamp), reject);
        addEventListener('pointerdown', begin, { capture: true, once: true });
      }),
    }),
    content,
  );
  // Playwright's own tap runs checks in the page, which would be measured too.
  const touchPoints = [{ x: box.x + box.width / 2, y: box.y + box.height / 2 }];
  await Promise.all([
    devtools.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints }),
    devtools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] }),
  ]);
  const time = await measurement.evaluate((it) => it.time);
  await page.waitForTimeout(DOUBLE_TAP_MS);
  return time;
}

/** Resolves with the time from the push until the content is painted. */
export async function push({ page }: Phone, route: string, content: Content, params?: object) {
  const time = await page.evaluate(
    async ([to, it, given]) => {
      const push = findPush(); // looks through the whole page
      const from = performance.now();
      await push(to, given);
      return (await whenPainted(it)) - from;
    },
    [route, content, params] as const,
  );
  await page.waitForTimeout(DOUBLE_TAP_MS);
  return time;
}
