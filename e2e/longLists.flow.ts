import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { seedLargeTeam } from '../standin/demo/large.ts';
import type { FlowContext } from './flowContext.ts';
import { openWithoutWaits } from './pageActions.ts';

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

/** Each row of a long list comes once and in its order, also after a pull to refresh. */
export default async ({ open, standIn }: FlowContext) => {
  standIn.reset(seedLargeTeam);
  const page = await openWithoutWaits(open, 'ann@example.com');
  const check = async (pattern: string, count: number) => {
    const rows = await readRows(page, pattern, count);
    assert.equal(rows.length, count);
    assert.deepEqual(rows, [...new Set(rows)].sort().reverse()); // the newest first
  };
  await page.getByRole('tab', { name: 'Scores' }).click();
  await page.getByRole('heading', { name: 'Tournament' }).waitFor();
  const games = standIn.store.rows('scores').length;
  await check('^\\d+/\\d+/\\d+', games);
  const refreshed = page.waitForResponse(/\/scores$/);
  await page.getByRole('button', { name: 'Refresh' }).filter({ visible: true }).last().press('Enter');
  await refreshed;
  await check('^\\d+/\\d+/\\d+', games);
};
