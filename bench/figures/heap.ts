import { openBrowser } from '../../e2e/browser.ts';
import { DOUBLE_TAP_MS, type Phone, readHome, withPhone } from '../phone.ts';
import { aim, type Figure } from '../report.ts';
import { app, appScreens } from '../sites.ts';

/** Opens and closes screens, and resolves with the heap's size in MB. */
async function heapAfter({ page, devtools }: Phone, rounds: number) {
  // One call for all rounds: the browser keeps every script that it is sent, and that would be measured too.
  await page.evaluate(
    async ([count, screens, pause]) => {
      for (let i = 0; i < count; i++) {
        const route = i % 2 ? 'settings' : 'teamMembers';
        await pushScreen(route);
        await whenPainted(screens[route]);
        await new Promise((resolve) => setTimeout(resolve, pause));
        await screenProps().navigator.pop();
      }
    },
    [rounds, appScreens, DOUBLE_TAP_MS] as const,
  );
  await devtools.send('HeapProfiler.collectGarbage');
  return (await devtools.send('Runtime.getHeapUsage')).usedSize / 1e6;
}

/** How much memory stays in use when screens are opened and closed again and again. */
export const heap: Figure = async (bench) => {
  // A browser compiles more and more functions to machine code, which would be measured too. Phones don't.
  const browser = await openBrowser({ flags: ['--js-flags=--jitless'] });
  const measure = async (phone: Phone) => {
    await readHome(phone, app);
    const before = await heapAfter(phone, 20);
    const growth = ((await heapAfter(phone, 180)) / before - 1) * 100;
    return [`${before.toFixed(1)} MB after 20 rounds, ${growth.toFixed(1)} % more after 200 ${aim(growth, 2)}`];
  };
  return withPhone({ ...bench, browser }, app, measure, 1).finally(() => browser.close());
};
