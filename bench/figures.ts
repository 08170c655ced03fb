import { gzipSync } from 'node:zlib';
import { large } from '../standin/demo/large.ts';
import { BARE, type Bench, openPhone, type Phone, push, showsBare, showsTabs } from './phone.ts';

const median = (numbers: number[]) => numbers.sort((a, b) => a - b)[numbers.length >> 1]!;
const ms = (number: number) => `${Math.round(number)} ms`;
const against = (value: number, aim: number) => (value > aim ? ' MISSED' : '');

/** On the first visit, and when the browser has kept the code, which phones have from the beginning. */
async function starts(phone: Phone, shows: (phone: Phone) => Promise<number>) {
  const times = [await shows(phone)];
  while (times.length < 4) {
    await phone.page.waitForTimeout(1500); // the browser keeps code when it has time
    await phone.page.reload({ waitUntil: 'commit' });
    times.push(await shows(phone));
  }
  await phone.close();
  return { first: times[0]!, later: times.at(-1)! };
}

/** From the address to the first screen with its content. */
async function start(bench: Bench) {
  const app: { first: number; later: number }[] = [];
  const bare: typeof app = [];
  for (let i = 0; i < 3; i++) {
    app.push(await starts(await openPhone(bench), showsTabs));
    bare.push(await starts(await openPhone(bench, BARE), showsBare));
  }
  const tell = (which: 'first' | 'later') => {
    const [own, least] = [app, bare].map((times) => median(times.map((time) => time[which])));
    const ratio = own! / least!;
    return `${ms(own!)}, ${ratio.toFixed(1)} times the bare page's ${ms(least!)} (aim 2)${against(ratio, 2)}`;
  };
  return `${tell('first')}; later ${tell('later')}`;
}

/** From a touch to the first frame that shows what it leads to. */
async function tapped({ page }: Phone, role: 'tab' | 'button', name: string, shows: string): Promise<number> {
  const time = page.evaluate(
    (selector) =>
      new Promise<number>((done, fail) => {
        const begin = () => {
          const from = performance.now();
          painted(() => document.querySelector(selector) && isQuiet()).then((at) => done(at - from), fail);
        };
        addEventListener('pointerdown', begin, { capture: true, once: true });
      }),
    shows,
  );
  await Promise.all([time, page.getByRole(role, { name, exact: true }).tap()]);
  return time;
}

/** From the touch of a tab to the first frame with its screen. */
async function tap(bench: Bench) {
  const phone = await openPhone(bench);
  await showsTabs(phone);
  const times: number[] = [];
  for (const name of ['Events', 'Home', 'Events', 'Album', 'Home', 'Events', 'Home']) {
    times.push(await tapped(phone, 'tab', name, `[role=tab][aria-selected=true][aria-label="${name}"]`));
    await phone.page.waitForTimeout(400); // a double tap doesn't count
  }
  await phone.close();
  const other = await openPhone(bench, BARE);
  await showsBare(other);
  const bare = await tapped(other, 'button', 'Bare', '#root div > div > div');
  await other.close();
  const [first = 0, ...later] = times;
  const usual = median(later);
  return `${ms(usual)} until the next tab is painted, ${ms(first)} the first time, the bare page's list ${ms(bare)} (aim 100 ms)${against(usual, 100)}`;
}

/** The slow frames while the list that is shown is flung. */
async function flung({ page, devtools }: Phone) {
  const frames = page.evaluate(async () => {
    const times = [performance.now()];
    const until = times[0]! + 4000;
    while (times.at(-1)! < until) times.push(await new Promise(requestAnimationFrame));
    return times.slice(1).map((time, i) => time - times[i]!);
  });
  await devtools.send('Input.synthesizeScrollGesture', { x: 195, y: 600, yDistance: -16_000, speed: 5000 });
  const slow = (await frames).filter((time) => time > 50);
  return { count: slow.length, told: slow.length ? `${slow.length}, the longest ${ms(Math.max(...slow))}` : 'none' };
}

/** Frames over 50 ms while long lists are flung: a team of 1,000 with 500 posts and 600 events. */
async function fling(bench: Bench) {
  bench.server.standIn.reset(large);
  const results: string[] = [];
  let sum = 0;
  for (const route of ['teamMembers', 'posts', 'events']) {
    const phone = await openPhone(bench);
    await showsTabs(phone);
    if (route === 'events') await tapped(phone, 'tab', 'Events', '[role=tab][aria-selected=true][aria-label=Events]');
    else await push(phone, route);
    const { count, told } = await flung(phone);
    await phone.close();
    results.push(`${route} ${told}`);
    sum += count;
  }
  const bare = await openPhone(bench, BARE);
  await showsBare(bare);
  await tapped(bare, 'button', 'Bare', '#root div > div > div');
  results.push(`the bare page's 500 words ${(await flung(bare)).told}`);
  await bare.close();
  return `frames over 50 ms: ${results.join('; ')} (aim none)${against(sum, 0)}`;
}

/** What stays behind when screens are opened and left again and again. */
async function heap(bench: Bench) {
  const phone = await openPhone(bench);
  const { page, devtools } = phone;
  await showsTabs(phone);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  const used = async () => {
    await devtools.send('HeapProfiler.collectGarbage');
    return (await devtools.send('Runtime.getHeapUsage')).usedSize / 1e6;
  };
  // In one call: the browser keeps what it is told to run, and that would be measured too.
  const rounds = async (many: number) => {
    await page.evaluate(async (count) => {
      for (let i = 0; i < count; i++) {
        const { navigator } = screenProps();
        await navigator.push(i % 2 ? 'settings' : 'teamMembers');
        await painted(isQuiet);
        await new Promise((done) => setTimeout(done, 350)); // a double tap doesn't count
        await navigator.pop();
      }
    }, many);
    return used();
  };
  const before = await rounds(20);
  const after = await rounds(180);
  await phone.close();
  const growth = (after / before - 1) * 100;
  return `${before.toFixed(1)} MB after 20 rounds, ${growth.toFixed(1)} % more after 200 (aim 10)${against(growth, 10)}`;
}

/** Script that is loaded until the first screen shows. */
async function script(bench: Bench) {
  const sizeOf = async ({ page, close }: Phone) => {
    const addresses = await page.evaluate(() =>
      performance
        .getEntriesByType('resource')
        .map(({ name }) => name)
        .filter((name) => name.endsWith('.js')),
    );
    const scripts = await Promise.all(addresses.map(async (address) => (await fetch(address)).arrayBuffer()));
    await close();
    return scripts.reduce((sum, one) => sum + gzipSync(new Uint8Array(one)).length, 0) / 1000;
  };
  const [app, bare] = [await openPhone(bench), await openPhone(bench, BARE)];
  await showsTabs(app);
  await showsBare(bare);
  const [own, least] = [await sizeOf(app), await sizeOf(bare)];
  return `${own.toFixed()} kB compressed before the first screen, the bare page's ${least.toFixed()} kB`;
}

const SCREENS = ['teamMembers', 'settings', 'posts', 'teamSettings'];
/** One change of one key, with twenty screens open. */
async function dispatch(bench: Bench) {
  const phone = await openPhone(bench);
  await showsTabs(phone);
  const measure = () =>
    phone.page.evaluate(() => {
      const { actions } = screenProps();
      const run = (many: number) => {
        const from = performance.now();
        for (let i = 1; i <= many; i++) actions.change!('period', i);
        return ((performance.now() - from) * 1000) / many;
      };
      run(5000);
      return run(20_000);
    });
  const alone = await measure();
  for (let i = 0; i < 20; i++) await push(phone, SCREENS[i % SCREENS.length]!);
  const many = await measure();
  await phone.close();
  return `${many.toFixed(1)} µs with 20 screens open, ${alone.toFixed(1)} µs with the first alone (aim 10)${against(many, 10)}`;
}

export const figures: Record<string, (bench: Bench) => Promise<string>> = { start, script, tap, fling, heap, dispatch };
