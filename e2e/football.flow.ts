import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import type { Page } from 'playwright-core';
import { introduced } from './introduced.ts';
import type { Stage } from './stage.ts';
import { tap } from './tap.ts';

const ADD = { goal: 0, card: 1, substitution: 2, mvp: 3 };
const RESULT = /3 - 3\s*4 PK 2/;

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });
const click = (page: Page, name: string | RegExp) => button(page, name).last().click();
/** For the top bar's buttons, which ignore a quick second tap. */
const press = (page: Page, name: string | RegExp) => tap(button(page, name).last());
const toggle = (page: Page, name: string) => page.getByRole('switch', { name }).last().click();
const sees = (page: Page, text: string | RegExp) => page.getByText(text).filter({ visible: true }).last().waitFor();
const seesBoard = (page: Page, ...columns: string[]) =>
  Promise.all(columns.map((name) => page.getByRole('group', { name, exact: true }).waitFor()));

/** Presses a button that ends in a download, and returns the PNG's size and how many colours it has. */
async function takePicture(page: Page, name: string) {
  const [download] = await Promise.all([page.waitForEvent('download'), press(page, name)]);
  const png = readFileSync(await download.path()).toString('base64');
  return page.evaluate(async (url) => {
    const picture = await createImageBitmap(await (await fetch(url)).blob());
    const { width, height } = picture;
    const canvas = new OffscreenCanvas(width, height).getContext('2d')!;
    canvas.drawImage(picture, 0, 0);
    return {
      width,
      height,
      colors: new Set(new Uint32Array(canvas.getImageData(0, 0, width, height).data.buffer)).size,
    };
  }, `data:image/png;base64,${png}`);
}

/** A cup tie, from the tab bar to the shared picture: 2–0, 2–2, 3–3 after extra time, 4–2 on penalties. */
export default async ({ open, standIn: { store } }: Stage) => {
  const tom = await open('tom@example.com');
  await tom.evaluate(introduced);
  const add = (kind: keyof typeof ADD) => button(tom, 'Add').nth(ADD[kind]).click();
  const choose = async (row: RegExp, choice: string | RegExp) => {
    await click(tom, row);
    await click(tom, choice);
  };

  await tom.getByRole('tab', { name: 'Scores' }).click();
  await press(tom, 'Add Score');
  await click(tom, 'Get Started');
  await press(tom, 'Add New Game');
  for (const loaded of ['(1/10)', 'Eastbank Pitch 1', 'Union 04', 'Autumn round', 'City Division 3']) {
    await sees(tom, loaded);
    await press(tom, 'NEXT');
  }
  for (const name of [/^Leo Marsh/, /^Mira Costa/, /^Iris Blum/]) await click(tom, name);
  await press(tom, 'NEXT');
  await sees(tom, '(7/10)');

  // The plain goals come from the server. One is in the wrong half, and one was never scored.
  const { id: eventId, teamId, opponentId, title } = store.rows('events').at(-1)!;
  const opponent = store.get('opponents', opponentId)!.name;
  const memberId = (name: string) => store.find('members', { teamId, name })!.id;
  const [mira, theirs] = [{ goalTeamMemberId: memberId('Mira Costa') }, { opponentId, opponentGoal: true }];
  for (const goal of [
    { period: 0, time: 31, ...mira },
    { period: 0, time: 25, ...theirs },
    { period: 1, time: 44, ...mira },
    { period: 2, time: 9, ...mira },
    { period: 3, time: 14, ...theirs },
  ])
    store.add('goals', { teamId, eventId, ...goal });

  await add('goal');
  await choose(/^Goal/, /^Leo Marsh/);
  await toggle(tom, 'Penalty Kick');
  await press(tom, 'SAVE');
  await add('goal');
  await choose(/^Goal/, /^Iris Blum/);
  await choose(/^Half/, 'Second Half');
  await toggle(tom, 'Own Goal');
  await press(tom, 'SAVE');
  await seesBoard(tom, 'FT 4 - 3');
  await click(tom, /1H 25'/);
  await click(tom, 'Edit');
  await choose(/^Half/, 'Second Half');
  await press(tom, 'SAVE');
  await sees(tom, "2H 25'");
  await button(tom, 'Delete').waitFor();
  await press(tom, 'Back');
  await click(tom, /2H 44'/);
  await click(tom, 'Delete');
  await click(tom, 'OK');

  await add('card');
  await choose(/^Card(?! Type)/, /^Mira Costa/);
  await press(tom, 'SAVE');
  await add('substitution');
  await choose(/^Out/, /^Leo Marsh/);
  await press(tom, 'SAVE');
  await add('mvp');
  await choose(/^MVP/, /^Mira Costa/);
  await press(tom, 'SAVE');
  await toggle(tom, 'Extra Time');
  await toggle(tom, 'Penalty Shootout');
  await tom.getByRole('textbox').nth(0).fill('4');
  await tom.getByRole('textbox').nth(1).fill('2');
  await press(tom, 'NEXT');
  await sees(tom, '(8/10)');
  await press(tom, 'NEXT');
  await sees(tom, 'Confirm Score');
  await press(tom, 'NEXT');
  await press(tom, 'DONE');
  await press(tom, 'View Score');
  await button(tom, 'More actions').waitFor();
  await seesBoard(tom, '1H 2 - 0', '2H 0 - 2', 'ET1 1 - 0', 'ET2 0 - 1', 'PK 4 - 2', 'FT 3 - 3');
  for (const entry of [/^Leo \(PK\)/, /Iris \(OG\)/, /Mira Costa Yellow/, /Leo Marsh ▶/, 'Mira Costa'])
    await button(tom, entry).waitFor();

  async function shareFormation() {
    await tom.getByRole('tab', { name: 'Formations' }).click();
    await click(tom, 'Edit Formations');
    await click(tom, 'Add: Mira Costa');
    await click(tom, 'Add: Iris Blum');
    await button(tom, /^Mira Costa, Goals: 2/).hover();
    await tom.mouse.down();
    await tom.mouse.move(600, 300, { steps: 5 }); // off the pitch's right edge
    await tom.mouse.up();
    await press(tom, 'SAVE');
    await tom.getByRole('img', { name: 'Iris Blum' }).waitFor();
    const { pointX, pointY } = store.find('formations', { eventId, playerId: memberId('Mira Costa') })!;
    assert.ok(Math.round(pointX! * 390) === 390 - 82 && pointY! < 0.4, `Dropped at ${pointX}, ${pointY}`);
    const pitch = await takePicture(tom, 'Share');
    assert.ok(pitch.height === 1.5 * pitch.width && pitch.colors > 200, `Not a pitch: ${JSON.stringify(pitch)}`);
  }
  async function reactAsMember() {
    const leo = await open('leo@example.com');
    await leo.evaluate(introduced);
    await button(leo, new RegExp(`Eastbank Rovers 3 .*${opponent} 3$`)).waitFor(); // the home feed's widget
    await leo.getByRole('tab', { name: 'Scores' }).click();
    await click(leo, RESULT);
    await toggle(leo, 'Like');
    await click(leo, 'Comment');
    await leo.getByRole('textbox').fill('What a night');
    await click(leo, 'Send');
    await leo.getByRole('textbox').and(leo.locator(':placeholder-shown')).waitFor();
    await press(leo, 'Back');
    await button(leo, 'Comments: 1').waitFor();
    await button(leo, 'Likes: 1').waitFor();
    await button(leo, opponent).first().click();
    await button(leo, RESULT).waitFor();
    await leo.getByRole('tab', { name: 'Events' }).click();
    await click(leo, new RegExp(title));
    await Promise.all([sees(leo, '3 (4)'), sees(leo, '3 (2)')]);
  }
  await Promise.all([shareFormation(), reactAsMember()]);
};
