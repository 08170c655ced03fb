/*
 * Enters a whole baseball game by hand and checks the result on the score page and in the store.
 * The order of the steps is that of the app's own form: lineup, batting order, positions, runs,
 * awards, then the players' figures. Numbers typed early are checked much later, so a changed run,
 * figure or player has to be followed down to the last assertions.
 */
import assert from 'node:assert/strict';
import type { FlowContext } from './flowContext.ts';
import { button, click, openWithoutWaits, press, sees } from './pageActions.ts';

const PITCHER = 'Jay Kim';
/**
 * These seven and the two Sams make nine batters. The pitcher is not among them, because the DH
 * switch is on. The order matters: Hal Ito comes first, Ida Jones second and Ann Baker third until
 * the drag.
 */
const BATTERS = ['Hal Ito', 'Ida Jones', 'Ann Baker', 'Kit Lopez', 'Dee Evans', 'Gus Hall', 'Eve Ford'];

/** A box score, from a game without a score to its score page. Two guests are both called Sam. */
export default async ({ open, standIn: { store } }: FlowContext) => {
  const ann = await openWithoutWaits(open, 'ann@example.com');
  await ann.getByRole('tab', { name: 'Scores' }).click();
  await press(ann, 'Add Score');
  await click(ann, 'Get Started');
  await click(ann, /League game: Hill Bears/);
  await click(ann, /^Box Score/);

  await ann.getByRole('radio', { name: 'Hill Bears, Bottom' }).click();
  await ann.getByRole('switch', { name: 'DH' }).click();
  await press(ann, 'NEXT');

  await click(ann, 'Add Team Member to Lineups');
  for (const name of [PITCHER, ...BATTERS]) await click(ann, new RegExp(`^${name}`));
  // The shirt number is what tells the two Sams apart, here and in the lookups below.
  for (const number of ['41', '42']) {
    await click(ann, 'Add');
    await ann.getByRole('textbox', { name: 'Name' }).fill('Sam');
    await ann.getByRole('textbox', { name: 'Number' }).fill(number);
    await click(ann, 'OK');
    await click(ann, new RegExp(`^Sam.*#${number}`));
  }
  await press(ann, 'DONE');

  const handle = (name: string) => button(ann, `Move ${name}`);
  // Ida's row is measured before the mouse goes down, while the list is at rest. Ann Baker is
  // dropped at its middle and so moves from third to second, the battingOrder of 2 asserted at the
  // end.
  const { y, height } = (await handle('Ida Jones #18').boundingBox())!;
  await handle('Ann Baker #7').hover();
  await ann.mouse.down();
  await ann.waitForTimeout(150); // a shorter touch would scroll the list
  await ann.mouse.move(370, y + height / 2, { steps: 8 });
  await ann.mouse.up();
  await press(ann, 'NEXT');

  // The pitcher has his position, so the first batter is shown first.
  for (const position of ['2B', 'SS', '3B', 'C', '1B', 'RF', 'CF', 'LF', 'DH']) await click(ann, position);
  await press(ann, 'NEXT');
  await click(ann, 'Continue');

  await click(ann, /^Set Placeholder Player/);
  await press(ann, 'NEXT');
  await click(ann, 'C');
  await press(ann, 'NEXT');

  // Two runs in the bottom of the 1st and one in the top of the 8th give the 1–2 that the score
  // page must show.
  await click(ann, /^BOT 1ST: One more/);
  await click(ann, /^BOT 1ST: One more/);
  // Seven clicks lead from inning 1 to inning 8.
  for (let inning = 1; inning < 8; inning++) await click(ann, 'Next INN');
  await click(ann, /^TOP 8TH: One more/);
  await click(ann, /^Win/);
  await click(ann, /^P Jay Kim/);
  await press(ann, 'DONE');
  await click(ann, /^MVP/);
  await click(ann, /^MVP/);
  await click(ann, /^Sam.*42/);
  await press(ann, 'DONE');
  await press(ann, 'NEXT');

  const enter = async (line: Record<string, number>) => {
    for (const [stat, count] of Object.entries(line))
      await ann.getByRole('textbox', { name: stat, exact: true }).last().fill(`${count}`);
    await press(ann, 'DONE');
  };
  await click(ann, /^9 Sam/);
  // 2 hits in 4 at bats give the .500 on the Stats tab.
  await enter({ PA: 4, AB: 4, H: 2, RBI: 1, HR: 1 });
  await ann.getByRole('tab', { name: 'Pitching' }).click();
  await ann.waitForTimeout(320); // the table has just come up
  await click(ann, /Jay Kim/);
  // 7 innings and 2 outs are shown as 7.2 but count as 7⅔, so one earned run gives 1 × 9 ÷ 7.667 =
  // 1.17.
  await enter({ 'IP: Inning': 7, 'IP: Out Count': 2, R: 1, ER: 1 });
  await ann.waitForTimeout(320); // after DONE
  await button(ann, 'NEXT').last().dblclick(); // its second tap must not close the question
  await click(ann, 'Skip');

  for (const column of ['Inning 1: 0–2', 'Inning 8: 1–X', 'R: 1–2'])
    await ann.getByLabel(column, { exact: true }).waitFor();
  await ann.getByRole('group', { name: 'Win: Jay Kim' }).waitFor();
  await ann.getByRole('group', { name: 'HR, Alder Park Comets: Sam' }).waitFor();
  await button(ann, 'Sam').waitFor(); // the MVP
  await ann.getByRole('tab', { name: 'Stats' }).first().click();
  await sees(ann, '.500');
  await ann.getByRole('tab', { name: 'Recap' }).focus();
  await ann.keyboard.press('Tab'); // past the hidden page beside this one
  await ann.locator('[role=tab]:focus', { hasText: 'Batting' }).waitFor();
  await ann.getByRole('tab', { name: 'Pitching' }).click();
  await Promise.all([sees(ann, '7.2'), sees(ann, '1.17')]);
  // Looks up by name and number, since the name Sam alone would fit two rows.
  const entry = (playerName: string, number: string) => store.find('baseballLineups', { playerName, number })!;
  assert.equal(entry('Ann Baker', '7').battingOrder, 2, 'The dragged batter');
  // Position 4 is second base in baseball's numbering: 2B was the first position clicked, and Hal
  // Ito the first batter.
  assert.equal(entry('Hal Ito', '1').position, 4, 'The first batter');
  const { figures } = store.find('boxScoreRows', { player: entry('Sam', '42').id, list: 'batting' })!;
  assert.equal(figures.HR, 1, "The second Sam's home run");
};
