/*
 * Enters three games at once, each in the window of a different team, against one shared store.
 * Each goes through the same wizard: startGame stops at step 7, where sets can be entered, and
 * finishGame goes on from there to the score page. The volleyball and tennis games enter their
 * sets in the wizard, while the kendo game is finished without a score and gets its bouts
 * afterwards. Results are looked up by team, so the games can run side by side without reading
 * each other's rows.
 */
import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import type { FlowContext } from './flowContext.ts';
import { introduced } from './introduced.ts';
import { tap } from './tap.ts';

type Name = string | RegExp;

/**
 * A string must be the whole name, so "1 - 1 1 - 1" doesn't match a longer score; a RegExp may
 * match a part.
 */
const button = (page: Page, name: Name) => page.getByRole('button', { name, exact: true }).last();
const click = (page: Page, name: Name) => button(page, name).click();
/** For the top bar's buttons and for those that open a picker, which ignore a quick second tap. */
const press = (page: Page, name: Name) => tap(button(page, name));
const sees = (page: Page, text: Name) => page.getByText(text).filter({ visible: true }).last().waitFor();

/** Goes from the tab bar to the wizard's score step. `picks` has the people to tap, by the number of their step. */
async function startGame(page: Page, picks: Record<number, string[]>) {
  await page.evaluate(introduced);
  await page.getByRole('tab', { name: 'Scores' }).click();
  await press(page, 'Add Score');
  await click(page, 'Get Started');
  await press(page, 'Add New Game');
  // Waiting for the step's number keeps NEXT from being pressed twice on one step. Steps without
  // picks are left as they are.
  for (let step = 1; step < 7; step++) {
    await sees(page, `(${step}/9)`);
    for (const name of picks[step] ?? []) await click(page, new RegExp(name));
    await press(page, 'NEXT');
  }
  await sees(page, '(7/9)');
}

/**
 * Must begin at step 7, with any form for the sets closed.
 */
async function finishGame(page: Page) {
  for (const step of [7, 8]) {
    await sees(page, `(${step}/9)`);
    await press(page, 'NEXT');
  }
  await press(page, 'DONE');
  await press(page, 'View Score');
  await page.getByRole('tab', { name: 'Matchup' }).waitFor();
}

/** "25-20 18-25" is two sets, with our points first. */
async function enterSets(page: Page, line: string) {
  await click(page, 'Edit Score');
  // For "25-20 18-25", the first pass fills 25 and 20 into the first two boxes, and the second
  // presses Next Set before it fills 18 and 25.
  for (const [i, set] of line.split(' ').entries()) {
    if (i) await click(page, 'Next Set');
    for (const [side, points] of set.split('-').entries()) await page.getByRole('textbox').nth(side).fill(points);
  }
  await press(page, 'SAVE');
  // The form has to be gone before the wizard's own buttons are used again.
  await button(page, 'Next Set').waitFor({ state: 'hidden' });
}

/** Three matches from the tab bar through the wizard. The score page, the list's card and the server agree on each. */
export default async ({ open, standIn: { store } }: FlowContext) => {
  const lastScoreOf = (name: string) => store.where('scores', { teamId: store.find('teams', { name })!.id }).at(-1)!;
  // The first pair is not a set and is left out; the pairs [25, 20] and [18, 25] after it become
  // "25-20 18-25".
  const setsOf = (team: string) =>
    lastScoreOf(team)
      .boxScores.slice(1)
      .map((pair) => pair.join('-'))
      .join(' ');

  async function fiveSets() {
    // We win the first, third and fifth sets, hence 3 - 2. The fourth has a zero, which must be
    // kept as a score.
    const sets = '25-20 18-25 27-25 0-25 15-13';
    const page = await open('volleyball@example.com');
    await startGame(page, { 6: ['Noor Aziz'] });
    await click(page, 'Add');
    await enterSets(page, sets);
    await finishGame(page);
    await button(page, /^3 - 2 25 1S 20 .* 15 5S 13$/).waitFor();
    await press(page, 'Back');
    await sees(page, '3 - 2');
    assert.equal(setsOf('Sunset Volleyball'), sets);
  }

  async function doubles() {
    // One set won and two lost, hence 1–2.
    const sets = '6-4 3-6 5-7';
    const page = await open('tennis@example.com');
    await startGame(page, { 3: ['Beth Okafor', 'Cara Lind'], 4: ['Jamie Cole', 'Morgan Lee'] });
    await enterSets(page, sets);
    await finishGame(page);
    await page.getByLabel('T: 1–2').waitFor();
    for (const name of ['Beth Okafor', 'Cara Lind', 'Jamie Cole', 'Morgan Lee']) await sees(page, name);
    await press(page, 'Back');
    await button(page, /Cara.*1.*Morgan.*2/).waitFor();
    assert.equal(setsOf('Maple Court Tennis'), sets);
  }

  async function teamMatch() {
    const page = await open('kendo@example.com');
    const choose = async (row: RegExp, choice: Name) => {
      await press(page, row);
      await press(page, choice);
    };
    await startGame(page, { 3: ['Sho Murata', 'Dae Park'], 4: ['Ben Ames', 'Taro Imai'] });
    await finishGame(page);
    await press(page, /^Competition Type/);
    await sees(page, 'Edit Score Settings');
    await choose(/^Competition Type/, 'Team');
    await page.getByRole('switch', { name: 'Extra Period' }).click();
    await press(page, 'SAVE');

    // Level after five bouts, of which the server adds the last four.
    const { teamId, eventId } = lastScoreOf('Pine Gate Kendo');
    const scoreMethod = store.find('points', { teamId })!.scoreMethod;
    // Adds a bout, opens it by its player and label, and picks the method of a point. The point's
    // form stays open, so the caller can still change its side and must press SAVE and then Back.
    async function fight(bout: string, player: string, opponent: string, method: string) {
      await click(page, 'Add Matchup');
      await choose(/^Player/, new RegExp(player));
      await choose(/^Opponent/, new RegExp(opponent));
      await press(page, 'SAVE');
      await click(page, new RegExp(`^${player} ${bout} Details`));
      await click(page, 'Add Score');
      await choose(/^Method/, new RegExp(method));
    }
    await fight('1', 'Sho Murata', 'Ben Ames', 'Men');
    // This gives the first point to the opponent. The row added for period 4 is ours, which makes
    // it 1 - 1.
    await page.getByRole('switch', { name: 'Opponent' }).click();
    for (const period of [2, 3, 4, 5]) store.add('matchups', { teamId, eventId, period });
    store.add('points', { teamId, eventId, period: 4, scoreMethod, point: 1, success: true });
    await press(page, 'SAVE');
    await press(page, 'Back');
    await button(page, '1 - 1 1 - 1').waitFor();
    // Without the switch the point is ours, so 1 - 1 becomes 2 - 1, with the extra period shown
    // apart as 1 E 0.
    await fight('Extra Period', 'Dae Park', 'Taro Imai', 'Kote');
    await press(page, 'SAVE');
    await press(page, 'Back');
    await button(page, '2 - 1 1 - 1 1 E 0').waitFor();
    await button(page, 'Dae Park K Extra Period Details Taro Imai').waitFor();
    await press(page, 'Back');
    await button(page, /Park ?2.*Imai ?1/).waitFor();
    // Five bouts came before, so the extra one is stored as period 6.
    assert.equal(store.find('matchups', { eventId, period: 6 })!.extraPeriod, true);
  }

  await Promise.all([fiveSets(), doubles(), teamMatch()]);
};
