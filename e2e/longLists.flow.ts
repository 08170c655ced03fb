import assert from 'node:assert/strict';
import type { Locator, Page } from 'playwright-core';
import { seedLargeTeam } from '../standin/demo/large.ts';
import type { FlowContext } from './flowContext.ts';
import { button, openWithoutWaits, press, sees } from './pageActions.ts';

/** Scrolls the list in view to its end, behind `count` rows. Returns what matches `pattern` in each row, from the top. */
const readRows = (page: Page, pattern: string, count: number) =>
  page.evaluate(
    async ([text, expected]) => {
      let list = document.elementFromPoint(innerWidth / 2, innerHeight / 2)!;
      while (!/auto|scroll/.test(getComputedStyle(list).overflowY)) list = list.parentElement!;
      const found = new Map<number, string | undefined>();
      const hasGap = () => found.size <= Math.max(...found.keys());
      // On a busy machine a row can pass before it is drawn, so the list is read again.
      for (let times = 0; times < 5 && (!times || hasGap()); times++) {
        list.scrollTop = 0;
        const patience = () => (found.size < expected ? 5000 : 500); // a busy machine is slow to load a page
        for (let lastNews = Date.now(); Date.now() < lastNews + patience(); list.scrollTop += innerHeight / 2) {
          await new Promise((done) => setTimeout(done, 30));
          const isAtEnd = list.scrollTop + list.clientHeight >= list.scrollHeight - 1;
          if (!isAtEnd) lastNews = Date.now();
          for (const row of list.querySelectorAll<HTMLElement>('[data-cell]')) {
            const index = Number(row.style.zIndex); // the rows are in any order
            if (!found.has(index)) lastNews = Date.now();
            found.set(index, row.textContent.match(text)?.[0]);
          }
        }
      }
      return [...found].sort(([a], [b]) => a - b).map(([, match]) => match);
    },
    [pattern, count] as const,
  );

/**
 * What colleagues post while one of the posts is open comes above the list, and moves none that is in view. If that post is
 * deleted, the next one takes its place.
 */
async function checkPlaces(page: Page, { store }: FlowContext['standIn']) {
  await press(page, 'Menu');
  await press(page, 'Posts');
  await sees(page, 'News number 499');
  const [title = '', index, shift] = await page.evaluate(async () => {
    const rowInView = () =>
      document.elementFromPoint(innerWidth / 2, innerHeight / 2)!.closest<HTMLElement>('[data-cell]');
    let list: HTMLElement = rowInView()!;
    while (!/auto|scroll/.test(getComputedStyle(list).overflowY)) list = list.parentElement!;
    const { top } = list.getBoundingClientRect();
    list.scrollTop = 3200;
    while (!rowInView() || !document.querySelector('[role=search]')) await new Promise(requestAnimationFrame);
    return [
      rowInView()!.textContent.match(/News number \d+/)?.[0],
      Number(rowInView()!.style.zIndex),
      list.getBoundingClientRect().top - top,
    ] as const;
  });
  assert.equal(shift, 0); // the search field comes over the rows
  const rowAt = (nth: number, hasText = title) =>
    page.locator(`[data-cell][style*="z-index: ${nth};"]`, { hasText }).filter({ visible: true });
  const placeOf = async (row: Locator, text: string) => {
    await row.getByText(text).hover(); // waits until it takes a click, and may scroll anywhere meanwhile
    await row.evaluate((element) => {
      let list = element.parentElement!;
      while (!/auto|scroll/.test(getComputedStyle(list).overflowY)) list = list.parentElement!;
      list.scrollTop += element.getBoundingClientRect().top - 250; // leaves the end of the row before it in view
    });
    return (await row.boundingBox())!.y;
  };
  /** A click would first scroll to the row, if the machine is busy. */
  const pressWithoutScroll = (target: Locator) => target.dispatchEvent('click');
  let place = await placeOf(rowAt(index), title);
  const { id: aboutId, teamId, userId } = store.find('posts', { title })!;
  store.add('likes', { teamId, about: 'post', aboutId, userId });
  const added = 12;
  for (let i = 0; i < added; i++) store.add('posts', { teamId, userId, title: 'Just posted', content: '' });
  await pressWithoutScroll(rowAt(index).getByText(title));
  await page.getByRole('heading', { name: 'Post' }).waitFor();
  await press(page, 'Back');
  await rowAt(index + added).waitFor();
  const isInPlace = async (row: Locator) => Math.abs((await row.boundingBox())!.y - place) < 2; // row heights are rounded
  assert.ok(await isInPlace(rowAt(index + added)));
  await pressWithoutScroll(button(page, `More actions: ${title}`).last());
  await page.getByText('Delete', { exact: true }).click();
  await press(page, 'OK');
  const number = Number(title.match(/\d+/));
  const nextTitle = `News number ${number - 1}`;
  const next = rowAt(index + added, nextTitle);
  await next.waitFor();
  assert.ok(await isInPlace(next));
  // The first post in view goes while another comes, so that the next one is as far down the list as before.
  const first = `News number ${number + 1}`;
  place = await placeOf(next, nextTitle);
  store.remove('posts', { title: first });
  store.add('posts', { teamId, userId, title: 'Just posted', content: '' });
  store.add('likes', { teamId, about: 'post', aboutId: store.find('posts', { title: nextTitle })!.id, userId });
  await pressWithoutScroll(next.getByText(nextTitle));
  await page.getByRole('heading', { name: 'Post' }).waitFor();
  await press(page, 'Back');
  await page.getByText(first).waitFor({ state: 'detached' });
  assert.ok(await isInPlace(next));
  await next.hover();
  for (let i = 0; i < 20; i++) await page.mouse.wheel(0, -600);
  await rowAt(0, 'Just posted').waitFor();

  // One that comes while the list is at its top is in view there, and moves none when the list is scrolled down later.
  const addPost = async (newTitle: string) => {
    for (const { id } of store.where('posts', { title: 'Just posted' }))
      store.add('likes', { teamId, about: 'post', aboutId: id, userId });
    store.add('posts', { teamId, userId, title: newTitle, content: '' });
    await pressWithoutScroll(rowAt(1, 'Just posted').getByText('Just posted'));
    await page.getByRole('heading', { name: 'Post', exact: true }).waitFor();
    await press(page, 'Back');
  };
  await addPost('Newer');
  const scrolled = await rowAt(0, 'Newer').evaluate(async (element) => {
    let list = element.parentElement!;
    while (!/auto|scroll/.test(getComputedStyle(list).overflowY)) list = list.parentElement!;
    for (let i = 0; i < 15; i++) {
      list.scrollTop += 20;
      await new Promise(requestAnimationFrame);
    }
    return list.scrollTop;
  });
  assert.equal(scrolled, 300);
  // The ad in view stays with its post, and so does what is below it.
  place = (await rowAt(1, 'Just posted').boundingBox())!.y;
  await addPost('Newest');
  await rowAt(0, 'Newest').waitFor();
  assert.ok(await isInPlace(rowAt(2, 'Just posted')));
}

/** Shift and Tab lead from the row in the middle to each one above it, though rows are mounted in any order. */
async function checkKeyboard(page: Page) {
  await page.waitForFunction(() => {
    const at = (y: number) => document.elementFromPoint(innerWidth / 2, y)?.closest('[data-cell]');
    const row = at(innerHeight / 2) ?? at(innerHeight / 2 + 20); // the first may be between two rows
    row?.querySelector<HTMLElement>('[tabindex], button')?.focus();
    return !!row;
  });
  const places = new Set<number>();
  for (let i = 0; i < 20; i++) {
    places.add(
      await page.evaluate(() => Number(document.activeElement!.closest<HTMLElement>('[data-cell]')?.style.zIndex)),
    );
    await page.keyboard.press('Shift+Tab', { delay: 100 }); // as fast as people press it, so that the rows above are drawn
  }
  const [first = 0] = places;
  assert.deepEqual(
    [...places],
    Array.from(places, (_, i) => first - i),
  );
}

/** Each row of a long list comes once and in its order, also after a pull to refresh and by the keyboard. */
export default async ({ open, standIn }: FlowContext) => {
  standIn.reset(seedLargeTeam);
  const page = await openWithoutWaits(open, 'ann@example.com');
  await checkPlaces(page, standIn);
  const check = async (pattern: string, count: number) => {
    const rows = await readRows(page, pattern, count);
    assert.equal(rows.length, count);
    assert.deepEqual(rows, [...new Set(rows)].sort().reverse()); // the newest first
  };
  await page.getByRole('tab', { name: 'Scores' }).click();
  const firstTitle = page.getByRole('heading', { name: 'Tournament' });
  await firstTitle.waitFor();
  const games = standIn.store.rows('scores').length;
  await check('^\\d+/\\d+/\\d+', games);
  const reply = standIn.holdNext(/GET .*\/scores$/);
  const refreshed = page.waitForResponse(/\/scores$/);
  await page.getByRole('button', { name: 'Refresh' }).filter({ visible: true }).last().press('Enter');
  const spinner = page.getByRole('progressbar').filter({ visible: true });
  await spinner.waitFor();
  const place = await firstTitle.boundingBox();
  reply();
  await refreshed;
  await spinner.waitFor({ state: 'detached' });
  assert.deepEqual(await firstTitle.boundingBox(), place); // the spinner takes no room
  await check('^\\d+/\\d+/\\d+', games);

  await checkKeyboard(page);

  // The search field stays while its filter is pressed, and the list while the window shrinks.
  await page.setViewportSize({ width: 844, height: 390 });
  await page.getByRole('tab', { name: 'Events' }).click();
  await page.getByRole('tab', { name: 'List', exact: true }).click();
  await page.getByRole('button', { name: /^Comment: League game 300/ }).waitFor();
  await page.setViewportSize({ width: 390, height: 844 });
  await page.mouse.move(195, 500);
  await page.mouse.wheel(0, 600);
  await page.getByRole('textbox', { name: 'Search' }).click();
  await press(page, 'Filter');
  await sees(page, 'Games');
};
