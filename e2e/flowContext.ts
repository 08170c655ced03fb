// What a flow is given: its own server with fresh demo data, and a browser window for each person.
import type { Browser, Page } from 'playwright-core';
import type { StandIn } from '../standin/index.ts';
import { type AppCode, serveApp } from './serveApp.ts';

interface WindowOptions {
  /** Appended to the app's URL: '?lang=ja', or a link such as 'teams/101/events/301'. */
  path?: string;
  /** Defaults to a phone's size. */
  size?: { width: number; height: number };
}

export interface FlowContext {
  /** The app's URL, with a trailing slash. */
  url: string;
  /** Reads the server's data, and makes requests slow or fail (standin/README.md). */
  standIn: StandIn;
  /** Opens the app in a new window. With an email, signs that person in and waits for the tab bar. */
  open: (email?: string, options?: WindowOptions) => Promise<Page>;
}
export type Flow = (context: FlowContext) => Promise<void>;

const ACTION_TIMEOUT_MS = 20_000;

export async function createFlowContext(browser: Browser, code: AppCode) {
  const { url, standIn, close } = await serveApp(code);
  const windows: { email?: string; page: Page }[] = [];
  let fail: (error: Error) => void;
  /** Rejects when the app throws in any window. Never resolves. */
  const crash = new Promise<never>((_, reject) => {
    fail = reject;
  });
  crash.catch(() => {});

  async function open(email?: string, { path = '', size = { width: 390, height: 844 } }: WindowOptions = {}) {
    const context = await browser.newContext({ viewport: size, locale: 'en-US', timezoneId: 'Asia/Tokyo' });
    context.setDefaultTimeout(ACTION_TIMEOUT_MS);
    const page = await context.newPage();
    windows.push({ email, page });
    page.on('pageerror', ({ message }) => fail(new Error(`The app of ${email ?? 'nobody'} threw: ${message}`)));
    if (email) await context.request.post(`${url}1/login`, { data: { email, password: 'demo' } });
    await page.goto(url + path);
    if (email) await page.getByRole('tab').first().waitFor();
    return page;
  }

  const context: FlowContext = { url, standIn, open };
  return {
    context,
    crash,
    windows,
    async close() {
      await Promise.all(windows.map(({ page }) => page.context().close()));
      close();
    },
  };
}
