// Takes screenshots:
//   npm run shots                                            the main screens
//   npm run shots -- teamSettings coupon                     these routes, by their keys in src/navigation/routeTable.ts
//   npm run shots -- addPost --modal                         shown as a modal
//   npm run shots -- goal --as tom@example.com --press Edit  the form of a goal of that person's team
//   npm run shots -- teamMember --params '{"teamMemberId":105}'   with these route parameters
//   npm run shots -- posts --run "actions.refreshPosts()"    after running this, with `actions` and `getState` in scope
//   npm run shots -- events --press "Past"                   after a press on that text; may be repeated
//   npm run shots -- feed --lang ja --theme light --size small
// Without --theme or --size there is one of each, without --lang English and Japanese. Without --as they show what Ann
// sees or, for a kind of entry that her team doesn't have, such as a goal, somebody whose team does. They are saved as
// shots/feed-ja-light-small.png and show the working copy with fresh demo data. It is quicker while `npm start` runs
// in another terminal.
import { mkdirSync } from 'node:fs';
import { parseArgs } from 'node:util';
import { routeTable } from '../src/navigation/routeTable.ts';
import { openBrowser } from './browser.ts';
import { devServer } from './devServer.ts';
import { introduced } from './introduced.ts';
import { openerOf, personFor, sampleParams } from './sampleParams.ts';

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    lang: { type: 'string' },
    theme: { type: 'string' },
    size: { type: 'string' },
    as: { type: 'string' },
    modal: { type: 'boolean' },
    params: { type: 'string', default: '{}' },
    run: { type: 'string' },
    press: { type: 'string', multiple: true, default: [] },
  },
});
const mainRoutes = ['feed', 'events', 'scores', 'stats', 'album', 'posts', 'settings', 'teamSettings'];
const tabs = mainRoutes.slice(0, 5);
const routes = positionals.length ? positionals : mainRoutes;
const unknown = routes.filter((route) => !Object.hasOwn(routeTable, route));
if (unknown.length) {
  console.error(`Not in src/navigation/routeTable.ts: ${unknown.join(', ')}`);
  process.exit(1);
}
const sizes = { large: { width: 390, height: 844 }, small: { width: 375, height: 667 } };
const chosenOrAll = <T extends string>(one: string | undefined, all: readonly T[]) =>
  all.filter((it) => !one || it === one);

/** A global of the app's development builds. */
declare const app: {
  actions: Record<string, (...args: unknown[]) => unknown>;
  getState: () => unknown;
  navigator: Record<'push' | 'showModal' | 'resetTo', (route: string, params?: object) => unknown>;
};

mkdirSync('shots', { recursive: true });
const [server, browser] = await Promise.all([devServer(), openBrowser()]);
const takeScreenshots = async (lang: string) => {
  const context = await browser.newContext({ viewport: sizes.large, locale: lang });
  const page = await context.newPage();
  await page.addInitScript(introduced);
  page.on('pageerror', (error) => console.error(`${lang}: ${error.message}`));
  page.on('console', (line) => {
    const text = line.text();
    if (line.type() === 'error' && !text.includes('WebSocket')) console.error(`${lang}: ${text.slice(0, 500)}`);
  });
  const spinner = page.locator('[role=progressbar]:not([aria-valuenow])').filter({ visible: true }).first();
  async function untilLoaded(route: string) {
    await page.waitForTimeout(300);
    await spinner.waitFor({ state: 'hidden' }).catch(() => console.error(`${lang}: ${route} is still loading`));
  }
  for (const route of routes) {
    const email = values.as ?? (mainRoutes.includes(route) ? 'ann@example.com' : personFor(server.standIn, route));
    await context.request.post(`${server.url}1/login`, { data: { email, password: 'demo' } });
    await page.goto(`${server.url}?lang=${lang}`, { timeout: 300_000 }); // the first build can take minutes
    await page.getByRole('tab').first().waitFor();
    if (values.run) {
      await page.evaluate(
        (code) => new Function('actions', 'getState', `return ${code}`)(app.actions, app.getState),
        values.run,
      );
    }
    const method = tabs.includes(route) ? 'resetTo' : values.modal ? 'showModal' : 'push';
    const given = JSON.parse(values.params) as object;
    const params = method === 'resetTo' ? undefined : { ...sampleParams(server.standIn, email, route), ...given };
    const open = (to: string) =>
      page.evaluate(([to, how, its]) => app.navigator[how](to, its), [to, method, params] as const);
    const opener = openerOf(route);
    if (opener) {
      await open(opener);
      await untilLoaded(opener);
    }
    await open(route);
    for (const text of values.press) await page.getByText(text).last().click();
    await untilLoaded(route);
    for (const theme of chosenOrAll(values.theme, ['light', 'dark'])) {
      await page.evaluate((name) => app.actions.setTheme!(name), `kolvane-${theme}`);
      for (const size of chosenOrAll(values.size, ['large', 'small'])) {
        await page.setViewportSize(sizes[size]);
        await page.waitForLoadState('networkidle');
        await page.waitForTimeout(300);
        const path = `shots/${route}-${lang}-${theme}-${size}.png`;
        await page.screenshot({ path });
        console.log(path);
      }
    }
  }
};
await Promise.all((values.lang ? [values.lang] : ['en', 'ja']).map(takeScreenshots));
await browser.close();
server.close();
process.exit();
