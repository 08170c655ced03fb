import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import type { FlowContext } from './flowContext.ts';
import { button, click, openWithoutWaits, press, sees } from './pageActions.ts';

/** Drags the middle of a player or glove by so many points, as a finger would. */
async function drag(page: Page, name: string | RegExp, x: number, y: number) {
  await page.waitForFunction(() => !document.querySelector('[aria-modal]')); // a box that fades out still takes touches
  const box = (await button(page, name).last().boundingBox())!;
  const from = { x: box.x + box.width / 2, y: box.y + 20 };
  await page.mouse.move(from.x, from.y);
  await page.mouse.down();
  await page.mouse.move(from.x + x, from.y + y, { steps: 5 });
  await page.mouse.up();
}

/** A coach records two innings pitch by pitch, and ends the game. */
export default async ({ open, standIn: { store } }: FlowContext) => {
  const game = store.rows('events').find(({ title, startsAt }) => {
    return title === 'League game: River Foxes' && startsAt > new Date().toISOString();
  })!;
  const { teamId, id: eventId } = game;
  store.add('baseballGameSettings', { teamId, eventId, half: false });
  const positions = [8, 6, 9, 3, 5, 7, 4, 2, 1, 0, 0];
  for (const ours of [true, false])
    positions.forEach((position, i) => {
      const playerName = `${ours ? 'Comet' : 'Fox'} ${i + 1}`;
      store.add('baseballLineups', { teamId, eventId, ours, playerName, battingOrder: i < 9 ? i + 1 : 0, position });
    });
  const score = store.find('scores', { eventId }) ?? store.add('scores', { teamId, eventId });

  const path = `teams/${teamId}/scores/${score.id}`;
  const ann = await openWithoutWaits((email) => open(email, { path }), 'ann@example.com');
  await press(ann, 'Edit');
  await click(ann, /Play-by-Play/);
  const pitch = async (...choices: string[]) => {
    await click(ann, 'PITCH');
    for (const choice of choices) await click(ann, choice);
  };
  /** Gives the ball to these fielders in turn. */
  const field = async (...fielders: string[]) => {
    for (const fielder of fielders) await drag(ann, fielder, 12, 30);
    if (fielders.length > 1) await click(ann, 'DONE');
  };
  /** Waits for the inning, the count and the bases in the top bar. */
  const shows = (state: string) => ann.getByLabel(state, { exact: true }).waitFor();

  // The visitors: a triple, a run on a single, a stolen base, an error, a runner caught stealing and two strikeouts.
  await pitch('Ball', 'Called Strike');
  await shows('TOP 1ST, Ball 1, Strike 1, Out 0');
  // The count outlasts a reload, so the browser doesn't ask before that.
  assert.ok(await ann.evaluate(() => dispatchEvent(new Event('beforeunload', { cancelable: true }))));
  for (const choice of ['Ball In Play', 'Line Drive', 'Triple']) await click(ann, choice);
  await sees(ann, /^Drag glove/);
  await ann.getByRole('switch').last().click();
  await click(ann, 'OK');
  await field('CF');
  await sees(ann, /^Drag runner/);
  await ann.getByRole('switch').last().click();
  await click(ann, 'OK');
  await shows('TOP 1ST, Ball 0, Strike 0, Out 0, Third Base');
  await pitch('Ball In Play', 'Ground Ball', 'Single');
  await field('RF');
  await click(ann, /^Safe, Fox 1/);
  await shows('TOP 1ST, Ball 0, Strike 0, Out 0, First Base');
  await drag(ann, /^First Base, Fox 2/, -95, -120);
  await click(ann, 'Stole Base');
  await shows('TOP 1ST, Ball 0, Strike 0, Out 0, Second Base');
  await pitch('Ball In Play', 'Ground Ball', 'Error');
  await field('SS', '1B');
  await click(ann, /^1B/);
  await shows('TOP 1ST, Ball 0, Strike 0, Out 0, First Base, Third Base');
  await drag(ann, /^First Base, Fox 3/, -95, -60);
  await click(ann, 'Caught Stealing');
  await field('C', 'SS');
  await shows('TOP 1ST, Ball 0, Strike 0, Out 1, Third Base');
  for (const out of [2, 3]) {
    await pitch('Called Strike', 'Swing & Miss', 'Called Strike');
    await shows(out === 2 ? 'TOP 1ST, Ball 0, Strike 0, Out 2, Third Base' : 'BOT 1ST, Ball 0, Strike 0, Out 0');
  }

  // The home team: a single, a double play, a home run that is taken back and put in again, and a pinch hitter.
  await pitch('Ball In Play', 'Fly Ball', 'Single');
  await field('LF');
  await shows('BOT 1ST, Ball 0, Strike 0, Out 0, First Base');
  await pitch('Ball In Play', 'Ground Ball', 'Batter Out', 'Double Play');
  await field('SS', '2B', '1B');
  await shows('BOT 1ST, Ball 0, Strike 0, Out 2');
  await pitch('Ball In Play', 'Fly Ball', 'Home Run', 'Home Run CF');
  await ann.getByLabel('Alder Park Comets 1').waitFor();
  await press(ann, 'Undo');
  await ann.getByLabel('Alder Park Comets 0').waitFor();
  await press(ann, 'Redo');
  await ann.getByLabel('Alder Park Comets 1').waitFor();
  await click(ann, /^AB Comet 4/);
  await press(ann, 'Pinch Hitter');
  await click(ann, /^In\b/);
  await click(ann, /Comet 10$/);
  await press(ann, 'SAVE');
  await click(ann, /^AB Comet 10/);
  await click(ann, 'Cancel');
  await pitch('Called Strike', 'Swing & Miss', 'Called Strike');
  await shows('TOP 2ND, Ball 0, Strike 0, Out 0');

  // In the field he takes the place that is free. A new pitcher comes in, and the game is called off.
  await click(ann, '1B');
  await click(ann, /Comet 10$/);
  await press(ann, 'SAVE');
  await button(ann, '1B, Comet 10').waitFor();
  assert.equal(
    store.find('baseballLineups', { eventId, playerName: 'Comet 4' })?.position,
    3,
    'he began the game there',
  );
  await click(ann, 'P, Comet 9');
  await press(ann, 'Relief Pitcher');
  await click(ann, /^In\b/);
  await click(ann, /Comet 11$/);
  await press(ann, 'SAVE');
  await button(ann, 'P, Comet 11').waitFor();
  await press(ann, 'More actions');
  await ann.getByRole('menuitem', { name: 'Game Over' }).click();
  await press(ann, 'DONE');
  // On a small phone too, the line score of nine innings begins with the first.
  store.update('scores', score, { runCorrections: Array<[number, number]>(10).fill([0, 0]) });
  const small = await open('ann@example.com', { path, size: { width: 320, height: 640 } });
  const firstInning = small.getByLabel(/^Inning 1:/);
  await firstInning.waitFor();
  assert.ok((await firstInning.boundingBox())!.x >= 0);
  // The server has each batter's result and the changes between them, by their codes.
  const moves = store.where('baseballMoves', { eventId });
  const results = moves.map(({ play, substitution }) =>
    substitution ? `change ${substitution.substitutionType}` : play?.battings[0]?.result,
  );
  assert.deepEqual(results, [
    14,
    12,
    undefined,
    16,
    undefined,
    22,
    22,
    12,
    6,
    20,
    'change 1',
    22,
    'change 5',
    'change 3',
  ]);
};
