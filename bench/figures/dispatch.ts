import { type Phone, push, readHome, withPhone } from '../phone.ts';
import { aim, type Figure, median } from '../report.ts';
import { app, appScreens } from '../sites.ts';

/** Milliseconds for a change of the team's record, which every top bar and most screens read, with React's render. */
const timeReadKey = ({ page }: Phone) =>
  page.evaluate(async () => {
    const { actions, getState } = screenProps();
    const run = async (count: number) => {
      const from = performance.now();
      for (let i = 1; i <= count; i++) {
        actions.setCurrentTeam!({ ...getState().currentTeam, name: `Team ${i} of ${count}` });
        await Promise.resolve(); // React renders a store's change in a microtask
      }
      const time = performance.now() - from;
      if (!document.body.textContent.includes(`Team ${count} of ${count}`)) throw new Error('Nothing was rendered');
      return time / count;
    };
    await run(20); // warm-up
    return run(100);
  });

/** Microseconds for a change of a key that no mounted screen reads. */
async function timeUnreadKey({ page }: Phone) {
  const times = await page.evaluate(() => {
    const { actions } = screenProps();
    const run = (count: number) => {
      const from = performance.now();
      for (let i = 1; i <= count; i++) actions.change!('period', i);
      return ((performance.now() - from) * 1000) / count;
    };
    run(5000); // warm-up
    return Array.from({ length: 5 }, () => run(10_000));
  });
  return median(times); // the first runs after many renders are slow
}

/** The cost of one dispatch, with the home screen alone and with twenty screens over it. */
export const dispatch: Figure = (bench) =>
  withPhone(bench, app, async (phone) => {
    await readHome(phone, app);
    const alone = { read: await timeReadKey(phone), unread: await timeUnreadKey(phone) };
    const screens = (['settings', 'teamMembers', 'posts'] as const).map((route) => [route, appScreens[route]] as const);
    for (let i = 19; i >= 0; i--) await push(phone, ...screens[i % screens.length]!); // ends on Settings, which shows the name
    const stacked = { read: await timeReadKey(phone), unread: await timeUnreadKey(phone) };
    return [
      `a key that screens read, with the render: ${stacked.read.toFixed(1)} ms with 20 screens open, ${alone.read.toFixed(1)} ms with one`,
      `a key that none reads: ${stacked.unread.toFixed(1)} µs with 20 screens open, ${alone.unread.toFixed(1)} µs with one ${aim(stacked.unread, 10)}`,
    ];
  });
