import { gzipSync } from 'node:zlib';
import { type Bench, openPhone, type Phone, push, showsTabs } from './phone.ts';

const median = (numbers: number[]) => numbers.sort((a, b) => a - b)[numbers.length >> 1]!;
const ms = (number: number) => `${Math.round(number)} ms`;
const against = (value: number, aim: number) => (value > aim ? ' MISSED' : '');

/** From the address to the first screen with its content, beside a bare page of the same stack. */
export async function start(bench: Bench) {
  const app: number[] = [];
  const bare: number[] = [];
  for (let i = 0; i < 5; i++) {
    const phone = await openPhone(bench);
    app.push(await showsTabs(phone.page));
    await phone.close();
    const other = await openPhone(bench, 'bare/index.html');
    bare.push(
      await other.page.evaluate(() => painted(() => document.getElementById('root')?.textContent?.includes('Bare'))),
    );
    await other.close();
  }
  const ratio = median(app) / median(bare);
  return `${ms(median(app))}, ${ratio.toFixed(1)} times the bare page's ${ms(median(bare))} (aim 2)${against(ratio, 2)}`;
}

/** From the touch of a tab to the first frame with its screen. */
export async function tap(bench: Bench) {
  const phone = await openPhone(bench);
  const { page } = phone;
  await showsTabs(page);
  const times: number[] = [];
  for (const name of ['Events', 'Home', 'Events', 'Album', 'Home', 'Events', 'Home']) {
    const tapped = page.evaluate(
      (tab) =>
        new Promise<number>((done) => {
          const isShown = () => document.querySelector('[role=tab][aria-selected=true]')?.textContent?.includes(tab);
          const begin = async () => {
            const from = performance.now();
            done((await painted(() => isShown() && isQuiet())) - from);
          };
          addEventListener('pointerdown', begin, { capture: true, once: true });
        }),
      name,
    );
    await page.getByRole('tab', { name }).tap();
    times.push(await tapped);
    await page.waitForTimeout(400);
  }
  await phone.close();
  const [first = 0, ...later] = times;
  const usual = median(later);
  return `${ms(usual)} until the next screen is painted, ${ms(first)} the first time (aim 100 ms)${against(usual, 100)}`;
}

const ROWS = 500;
/** The slowest frame while a long list is flung. */
export async function fling(bench: Bench) {
  const { store } = bench.server.standIn;
  const { id: userId } = store.find('users', { email: 'ann@example.com' })!;
  const { teamId } = store.find('members', { userId })!;
  for (let i = 0; i < ROWS; i++) store.add('members', { teamId, name: `Member ${i}`, memberType: 'player' });
  const phone = await openPhone(bench);
  const { page, devtools } = phone;
  await showsTabs(page);
  await push(phone, 'teamMembers');
  if (!(await page.getByText('Member 1', { exact: true }).count())) {
    await phone.close();
    return 'no list to fling yet';
  }
  const frames = page.evaluate(async () => {
    const times = [performance.now()];
    const until = times[0]! + 4000;
    while (times.at(-1)! < until) times.push(await new Promise(requestAnimationFrame));
    return times.slice(1).map((time, i) => time - times[i]!);
  });
  await devtools.send('Input.synthesizeScrollGesture', { x: 195, y: 600, yDistance: -16_000, speed: 5000 });
  const slow = (await frames).filter((time) => time > 50);
  await phone.close();
  return `${slow.length} frames over 50 ms in a list of ${ROWS}, the longest ${ms(Math.max(0, ...slow))} (aim 0)${against(slow.length, 0)}`;
}

/** What stays behind when screens are opened and left again and again. */
export async function heap(bench: Bench) {
  const phone = await openPhone(bench);
  const { page, devtools } = phone;
  await showsTabs(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  const used = async () => {
    await devtools.send('HeapProfiler.collectGarbage');
    return (await devtools.send('Runtime.getHeapUsage')).usedSize / 1e6;
  };
  const rounds = async (many: number) => {
    for (let i = 0; i < many; i++) {
      await push(phone, 'settings');
      await page.evaluate(() => screenProps().navigator.pop());
    }
    await page.waitForTimeout(500);
    return used();
  };
  const before = await rounds(20);
  const after = await rounds(180);
  await phone.close();
  const growth = (after / before - 1) * 100;
  return `${before.toFixed(1)} MB after 20 rounds, ${growth.toFixed(1)} % more after 200 (aim 10)${against(growth, 10)}`;
}

/** Script that is loaded until the first screen shows. */
export async function script(bench: Bench) {
  const sizeOf = async (phone: Phone) => {
    const addresses = await phone.page.evaluate(() =>
      performance
        .getEntriesByType('resource')
        .map(({ name }) => name)
        .filter((name) => name.endsWith('.js')),
    );
    const scripts = await Promise.all(addresses.map(async (address) => (await fetch(address)).arrayBuffer()));
    await phone.close();
    return scripts.reduce((sum, script) => sum + gzipSync(new Uint8Array(script)).length, 0) / 1000;
  };
  const app = await openPhone(bench);
  await showsTabs(app.page);
  const bare = await openPhone(bench, 'bare/index.html');
  await bare.page.evaluate(() => painted(() => document.getElementById('root')?.textContent?.includes('Bare')));
  const [own, least] = [await sizeOf(app), await sizeOf(bare)];
  return `${own.toFixed()} kB compressed before the first screen, the bare page's ${least.toFixed()} kB`;
}

const SCREENS = ['event', 'post', 'teamMembers', 'settings'];
/** One change of one key, with twenty screens open. */
export async function dispatch(bench: Bench) {
  const phone = await openPhone(bench);
  await showsTabs(phone.page);
  for (let i = 0; i < 20; i++) await push(phone, SCREENS[i % SCREENS.length]!);
  const microseconds = await phone.page.evaluate(() => {
    const { actions } = screenProps();
    const run = (many: number) => {
      const from = performance.now();
      for (let i = 1; i <= many; i++) actions.change!('period', i);
      return ((performance.now() - from) * 1000) / many;
    };
    run(5000);
    return run(20_000);
  });
  await phone.close();
  return `${microseconds.toFixed(1)} µs with 20 screens open (aim 10)${against(microseconds, 10)}`;
}
