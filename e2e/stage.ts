// What a flow plays on: a server with fresh demo data for it alone, and a window for each person in it.
import type { Browser, Page } from 'playwright-core';
import type { StandIn } from '../standin/index.ts';
import { type AppCode, serveApp } from './serveApp.ts';

interface WindowOptions {
  /** Behind the app's address: '?lang=ja', or a link, as 'teams/101/events/301'. */
  path?: string;
  /** A phone's size, where none is given. */
  size?: { width: number; height: number };
}

export interface Stage {
  /** The app's address, with a slash at its end. */
  url: string;
  /** Looks into the server, and makes it slow or fail (standin/README.md). */
  standIn: StandIn;
  /** A window of its own with the app in it: signed in as that person, with the tabs in view, or as nobody. */
  open: (email?: string, options?: WindowOptions) => Promise<Page>;
}
export type Flow = (stage: Stage) => Promise<void>;

const PATIENCE = 10_000;

export async function createStage(browser: Browser, code: AppCode) {
  const { url, standIn, close } = await serveApp(code);
  const windows: { email?: string; page: Page }[] = [];
  let fail: (error: Error) => void;
  /** Never comes to an end but by an error in one of the windows. */
  const crash = new Promise<never>((_, reject) => {
    fail = reject;
  });
  crash.catch(() => {});

  async function open(email?: string, { path = '', size = { width: 390, height: 844 } }: WindowOptions = {}) {
    const context = await browser.newContext({ viewport: size, locale: 'en-US', timezoneId: 'Asia/Tokyo' });
    context.setDefaultTimeout(PATIENCE);
    const page = await context.newPage();
    windows.push({ email, page });
    page.on('pageerror', ({ message }) => fail(new Error(`The app of ${email ?? 'nobody'} threw: ${message}`)));
    if (email) await context.request.post(`${url}1/login`, { data: { email, password: 'demo' } });
    await page.goto(url + path);
    if (email) await page.getByRole('tab').first().waitFor();
    return page;
  }

  const stage: Stage = { url, standIn, open };
  return {
    stage,
    crash,
    windows,
    async close() {
      await Promise.all(windows.map(({ page }) => page.context().close()));
      close();
    },
  };
}
