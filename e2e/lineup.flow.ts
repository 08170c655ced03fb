/*
 * Moves two batters in a finished game's lineup and checks the stored order against the one
 * expected. The order is read from the store, not the page, before the drags and again after the
 * save. Both kinds of drag aim through findHandle, at the middle of a handle.
 */
import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import type { FlowContext } from './flowContext.ts';
import { button, click, openWithoutWaits, press } from './pageActions.ts';

const HOLD_MS = 150;

/** Where a batter's handle is. */
async function findHandle(page: Page, name: string) {
  const box = (await button(page, new RegExp(`^Move ${name}`)).boundingBox())!;
  return { x: box.x + box.width / 2, y: box.y + box.height / 2 };
}
async function dragWithMouse(page: Page, name: string, onto: string) {
  // Both handles are measured before the press, because rows may shift once a drag is under way.
  const [from, to] = [await findHandle(page, name), await findHandle(page, onto)];
  await page.mouse.move(from.x, from.y);
  await page.mouse.down();
  await page.waitForTimeout(HOLD_MS);
  await page.mouse.move(to.x, to.y, { steps: 5 });
  await page.mouse.up();
}
async function dragWithFinger(page: Page, name: string, onto: string) {
  const [from, to] = [await findHandle(page, name), await findHandle(page, onto)];
  // Playwright's own touchscreen can tap but not drag, so the touches go through Chromium's
  // DevTools protocol.
  const screen = await page.context().newCDPSession(page);
  await screen.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [from] });
  await page.waitForTimeout(HOLD_MS);
  for (const y of [(from.y + to.y) / 2, to.y])
    await screen.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: [{ x: to.x, y }] });
  await screen.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

/** A coach corrects the batting order of a finished game, with the mouse and by finger. */
export default async ({ open, standIn: { store } }: FlowContext) => {
  const game = store.find('events', { title: 'League game: Harbor Hawks' })!;
  const readOrder = () =>
    store
      .where('baseballLineups', { eventId: game.id, ours: true })
      .filter(({ battingOrder }) => battingOrder)
      .sort((a, b) => a.battingOrder - b.battingOrder)
      .map(({ playerName }) => playerName);
  const [first, second, third, fourth, ...others] = readOrder() as [string, string, string, string];

  const ann = await openWithoutWaits(open, 'ann@example.com');
  await ann.getByRole('tab', { name: 'Scores' }).click();
  await click(ann, /^\d.*Harbor Hawks/);
  await press(ann, 'More actions');
  await ann.getByRole('menuitem', { name: 'My Team Lineups' }).click();
  // With the batters as 1 2 3 4, the first drag gives 2 3 1 4 and the second 4 2 3 1: a batter
  // takes the place it is dropped on and the others close up.
  await dragWithMouse(ann, first, third);
  await dragWithFinger(ann, fourth, second);
  await press(ann, 'SAVE');
  await click(ann, 'OK');
  // The store is read once SAVE has gone, or it might still hold the old order.
  await button(ann, 'SAVE').waitFor({ state: 'detached' });
  assert.deepEqual(readOrder(), [fourth, second, third, first, ...others]);
};
