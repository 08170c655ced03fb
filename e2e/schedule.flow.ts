/*
 * Follows one game through the windows of several people on one server, which must agree on its
 * numbers. Ann's count is read once, two of her family are set to not going, and the lower count
 * is then awaited in her window, in Bob's and again in hers after a reload. In between, the code
 * measures whether the calendar moves as it opens or while a game is viewed. The double tap comes
 * last, because Ann's window stays offline from there on.
 */
import type { Page } from 'playwright-core';
import type { FlowContext } from './flowContext.ts';
import { introduced } from './introduced.ts';
import { tap } from './tap.ts';

const GAME = 'League game: River Foxes';

/** How far the heading of the day after so many days moves in the second after the calendar has opened. */
const findMove = (page: Page, days: number) =>
  page.evaluate(async (after) => {
    const date = new Date(Date.now() + after * 86_400_000);
    const day = date.toLocaleDateString('en-US', { month: 'long', day: 'numeric' });
    const places: number[] = [];
    // There is no end until the heading first shows, so measuring can start before the calendar is
    // opened. From then on, each frame adds a place for one second: tops of 200, 212 and 205 give
    // a move of 12.
    for (let end = Number.POSITIVE_INFINITY; performance.now() < end; await new Promise(requestAnimationFrame)) {
      const heading = document.querySelector(`[data-cell] [aria-label$="${day}"]`);
      if (!heading) continue;
      if (!places.length) end = performance.now() + 1000;
      places.push(heading.getBoundingClientRect().top);
    }
    return Math.max(...places) - Math.min(...places);
  }, days);

/** A parent answers for the family, and everybody sees the same numbers. */
export default async ({ open }: FlowContext) => {
  const press = (page: Page, name: string | RegExp) => tap(page.getByRole('button', { name }).last());
  const openGame = async (page: Page) => {
    await page.getByRole('tab', { name: 'Events' }).click();
    await press(page, 'Close'); // the introduction
    await press(page, new RegExp(GAME));
  };
  // The ^ keeps "Not Going: 3" out when "Going" is asked for. Number turns the match in "Going:
  // 9", an array of one string, into 9.
  const count = async (page: Page, name: string) =>
    Number(
      (await page.getByRole('button', { name: new RegExp(`^${name}: `) }).getAttribute('aria-label'))?.match(/\d+/),
    );
  const answer = (page: Page, name: string) => page.getByRole('checkbox', { name }).click();

  const [ann, bob] = await Promise.all([open('ann@example.com'), open('bob@example.com')]);
  const [move] = await Promise.all([findMove(ann, 1), openGame(ann), openGame(bob)]);
  if (move > 60) throw new Error(`The calendar opens ${move} points off`); // a forecast that comes late takes a line
  const tablet = await open('mia@example.com');
  await tablet.setViewportSize({ width: 820, height: 1180 });
  const [tabletMove] = await Promise.all([findMove(tablet, 0), tablet.getByRole('tab', { name: 'Events' }).click()]);
  if (tabletMove) throw new Error(`On a tablet, today moves by ${tabletMove} points`);
  // The count is read only once Sam's answer is there. If it is 9, it must become 7 after both
  // changes.
  await ann.getByRole('checkbox', { name: 'Sam Baker: Going', checked: true }).waitFor();
  const going = await count(ann, 'Going');
  await answer(ann, 'Theo Baker: Not Going');
  await answer(ann, 'Sam Baker: Not Going');
  const numbers = { name: `Going: ${going - 2}`, exact: true };
  await ann.getByRole('button', numbers).waitFor();

  // The wait starts before the click, or a quick download could be missed.
  const file = ann.waitForEvent('download');
  await press(ann, 'More actions');
  await ann.getByRole('menuitem', { name: 'Export' }).click();
  const name = (await file).suggestedFilename();
  if (!name.endsWith('.ics')) throw new Error(`Not a calendar's file: ${name}`);

  await press(bob, 'Back');
  // The list is where it was when he left it.
  const nextGame = bob.getByRole('button', { name: /^\d.*Rose Cup, second round/ });
  const placeOf = async () => (await nextGame.boundingBox())?.y;
  await bob.mouse.move(195, 500);
  // Scrolls at least once, so that the list is moved even if the card already exists, and at most
  // 20 times in all.
  for (let i = 0; !i || (i < 20 && !(await nextGame.count())); i++) {
    await bob.mouse.wheel(0, 300);
    await bob.waitForTimeout(200);
  }
  await bob.getByRole('button', { name: 'Today' }).waitFor();
  // Else the tap would scroll, if the card is cut off or below that button.
  await nextGame.evaluate((card) => card.scrollIntoView({ block: 'center' }));
  const place = await placeOf();
  await nextGame.click();
  await press(bob, 'Back');
  if ((await placeOf()) !== place) throw new Error(`The list moved from ${place} to ${await placeOf()}`);
  await press(bob, 'Today');
  await press(bob, new RegExp(GAME));
  await bob.getByRole('button', numbers).waitFor();
  await ann.evaluate(introduced);
  await ann.reload();
  await press(ann, new RegExp(GAME));
  await ann.getByRole('button', numbers).waitFor();

  // The second tap of a double tap leaves the next message alone, which has come up there.
  await ann.context().setOffline(true);
  const dismiss = ann.getByRole('button', { name: 'Dismiss' });
  for (const [i, name] of ['Ann', 'Theo', 'Sam'].entries()) {
    await answer(ann, `${name} Baker: Going`);
    await dismiss.nth(i).waitFor();
  }
  await ann.setViewportSize({ width: 375, height: 667 });
  await ann.waitForTimeout(300);
  const { x, y, width, height } = (await dismiss.first().boundingBox())!;
  // Clicks at fixed coordinates, since a locator would go on to the next message after the first
  // is gone. Two of the three messages must remain; one would mean that both clicks counted.
  for (let i = 0; i < 2; i++) {
    await ann.mouse.click(x + width / 2, y + height / 2);
    await ann.waitForTimeout(100);
  }
  if ((await dismiss.count()) !== 2) throw new Error('A double tap has dismissed two messages');
};
