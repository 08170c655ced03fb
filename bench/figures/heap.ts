import { openBrowser } from '../../e2e/browser.ts';
import { type Phone, push, readHome, waitFor, withPhone } from '../phone.ts';
import { aim, type Figure } from '../report.ts';
import { app, appScreens } from '../sites.ts';

/** Opens and closes screens, and resolves with the heap's size in MB. */
async function heapAfter(phone: Phone, rounds: number) {
  for (let i = 0; i < rounds; i++) {
    const route = i % 2 ? 'settings' : 'teamMembers';
    await push(phone, route, appScreens[route]);
    await phone.page.goBack();
    await waitFor(phone, app.home);
  }
  await phone.devtools.send('HeapProfiler.collectGarbage');
  return (await phone.devtools.send('Runtime.getHeapUsage')).usedSize / 1e6;
}

/** Waits until the code of all screens is there. That begins 15 seconds after the start. */
async function allCode({ page }: Phone) {
  const isLoading = () => page.waitForEvent('requestfinished', { timeout: 17_000 }).then(Boolean, () => false);
  while (await isLoading());
}

/** How much memory stays in use when screens are opened and closed again and again. */
export const heap: Figure = async (bench) => {
  // A browser compiles more and more functions to machine code, which would be measured too. Phones don't.
  const browser = await openBrowser({ flags: ['--js-flags=--jitless'] });
  const measure = async (phone: Phone) => {
    await readHome(phone, app);
    await allCode(phone);
    const before = await heapAfter(phone, 20);
    const growth = ((await heapAfter(phone, 180)) / before - 1) * 100;
    return [`${before.toFixed(1)} MB after 20 rounds, ${growth.toFixed(1)} % more after 200 ${aim(growth, 2)}`];
  };
  return withPhone({ ...bench, browser }, app, measure, 1).finally(() => browser.close());
};
