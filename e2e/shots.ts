// Pictures of screens, for looking at them:
//   npm run shots                                            the main screens
//   npm run shots -- teamSettings coupon                     these routes, by their keys in src/screens/kit/routeTable.ts
//   npm run shots -- addPost --modal                         shown as a modal
//   npm run shots -- event --run "actions.fetchEvent(301)"   after this, with `actions` and `getState` at hand
//   npm run shots -- event --press "Comments"                after a press on that text; may be repeated
//   npm run shots -- feed --lang ja --theme light --size small
// Without --theme or --size there is one of each, without --lang English and Japanese. They land in shots/, as
// feed-ja-light-small.png. They show the working copy as it stands, with fresh demo data. Quicker while `npm start` runs
// in another terminal.
import { mkdirSync } from 'node:fs';
import { parseArgs } from 'node:util';
import { openBrowser } from './browser.ts';
import { devServer } from './devServer.ts';
import { introduced } from './introduced.ts';

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    lang: { type: 'string' },
    theme: { type: 'string' },
    size: { type: 'string' },
    as: { type: 'string', default: 'ann@example.com' },
    modal: { type: 'boolean' },
    run: { type: 'string' },
    press: { type: 'string', multiple: true, default: [] },
  },
});
const main = ['feed', 'events', 'scores', 'stats', 'album', 'posts', 'settings', 'teamSettings'];
const tabs = main.slice(0, 5);
const routes = positionals.length ? positionals : main;
const sizes = { large: { width: 390, height: 844 }, small: { width: 375, height: 667 } };
const asked = <T extends string>(one: string | undefined, all: readonly T[]) => all.filter((it) => !one || it === one);

/** What the app gives the console in development. */
declare const app: {
  actions: Record<string, (...args: unknown[]) => unknown>;
  getState: () => unknown;
  navigator: Record<'push' | 'showModal' | 'resetTo', (route: string) => unknown>;
};

mkdirSync('shots', { recursive: true });
const [server, browser] = await Promise.all([devServer(), openBrowser()]);
const shoot = async (lang: string) => {
  const context = await browser.newContext({ viewport: sizes.large, locale: lang });
  const page = await context.newPage();
  await page.addInitScript(introduced);
  page.on('pageerror', (error) => console.error(`${lang}: ${error.message}`));
  page.on('console', (line) => {
    const text = line.text();
    if (line.type() === 'error' && !text.includes('WebSocket')) console.error(`${lang}: ${text.slice(0, 500)}`);
  });
  await context.request.post(`${server.url}1/login`, { data: { email: values.as, password: 'demo' } });
  await page.goto(`${server.url}?lang=${lang}`);
  for (const route of routes) {
    await page.getByRole('tab').first().waitFor();
    if (values.run) {
      await page.evaluate(
        (code) => new Function('actions', 'getState', `return ${code}`)(app.actions, app.getState),
        values.run,
      );
    }
    const way = tabs.includes(route) ? 'resetTo' : values.modal ? 'showModal' : 'push';
    await page.evaluate(([to, how]) => app.navigator[how](to), [route, way] as const);
    for (const text of values.press) await page.getByText(text).last().click();
    for (const theme of asked(values.theme, ['light', 'dark'])) {
      await page.evaluate((name) => app.actions.setTheme!(name), `kolvane-${theme}`);
      for (const size of asked(values.size, ['large', 'small'])) {
        await page.setViewportSize(sizes[size]);
        await page.waitForLoadState('networkidle');
        await page.waitForTimeout(300);
        const path = `shots/${route}-${lang}-${theme}-${size}.png`;
        await page.screenshot({ path });
        console.log(path);
      }
    }
    if (route !== routes.at(-1)) await page.reload();
  }
};
await Promise.all((values.lang ? [values.lang] : ['en', 'ja']).map(shoot));
await browser.close();
server.close();
process.exit();
