import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import type { Page } from 'playwright-core';
import type { FlowContext } from './flowContext.ts';
import { button, click, openWithoutWaits, press, sees, toggle } from './pageActions.ts';
import { tap } from './tap.ts';

const RESULT = /4 - 1/;

/** Presses a button that ends in a download, and returns the PNG's size and how many colours it has. */
async function takePicture(page: Page, name: string) {
  // The wait for the download is set up before the press, since an event that fires earlier would
  // be missed.
  const [download] = await Promise.all([page.waitForEvent('download'), press(page, name)]);
  const png = readFileSync(await download.path()).toString('base64');
  return page.evaluate(async (url) => {
    const picture = await createImageBitmap(await (await fetch(url)).blob());
    const { width, height } = picture;
    const canvas = new OffscreenCanvas(width, height).getContext('2d')!;
    canvas.drawImage(picture, 0, 0);
    // Each pixel's four bytes are read as one 32-bit number, so the set holds one entry per
    // distinct colour; a blank picture would give 1.
    return {
      width,
      height,
      colors: new Set(new Uint32Array(canvas.getImageData(0, 0, width, height).data.buffer)).size,
    };
  }, `data:image/png;base64,${png}`);
}

/** After a football game the coach draws and shares the formation, while a player likes the score and comments on it. */
export default async ({ open, standIn: { store } }: FlowContext) => {
  const { id: eventId, teamId } = store.find('events', { title: 'St. Johns Wanderers at home' })!;
  store.remove('formations', { eventId });
  const longNames = ['佐々木 健太郎', 'Maximilian Okonkwo'];
  for (const [i, name] of ['Dan Ochoa', 'Zoe Lind'].entries())
    store.update('members', store.find('members', { teamId, name })!, { name: longNames[i]! });
  // The member's page waits for counts of exactly 1 later, which older rows would spoil.
  for (const table of ['likes', 'comments'] as const) store.remove(table, { teamId });
  async function openScore(email: string) {
    const page = await openWithoutWaits(open, email);
    await page.getByRole('tab', { name: 'Scores' }).click();
    await click(page, RESULT);
    return page;
  }

  async function shareFormation() {
    const tom = await openScore('tom@example.com');
    await tom.getByRole('tab', { name: 'Formations' }).click();
    await click(tom, 'Edit Formations');
    await click(tom, 'Add: Mira Costa');
    for (const name of longNames) await click(tom, `Add: ${name}`);
    await button(tom, /^Mira Costa, Goals: 2/).hover();
    await tom.mouse.down();
    await tom.mouse.move(600, 300, { steps: 5 }); // off the pitch's right edge
    await tom.mouse.up();
    await press(tom, 'SAVE');
    for (const name of longNames) {
      await tom.getByRole('img', { name }).waitFor();
      const label = tom.getByText(name).last();
      // As in a browser that enlarges texts alone.
      await label.evaluate((it) => it.style.setProperty('font-size', '28px', 'important'));
      // offsetWidth ignores transforms, while the bounding rectangle includes them. A name laid
      // out 120 wide and scaled by 2/3 is drawn 80 wide and passes; one that is cut to 80 fails
      // the first test.
      const isWhole = (it: HTMLElement) => it.offsetWidth > 80 && it.getBoundingClientRect().width <= 80.5;
      await tom.waitForFunction(isWhole, (await label.elementHandle()) as never);
    }
    const playerId = store.find('members', { teamId, name: 'Mira Costa' })!.id;
    const { pointX, pointY } = store.find('formations', { eventId, playerId })!;
    // The mouse went far past the edge, but the stored place must be 308 of 390 across, about
    // 0.79, so the drop is held inside the pitch.
    assert.ok(Math.round(pointX! * 390) === 390 - 82 && pointY! < 0.4, `Dropped at ${pointX}, ${pointY}`);

    await tom.context().grantPermissions(['clipboard-read', 'clipboard-write']);
    const pitch = await takePicture(tom, 'Share');
    assert.ok(pitch.height === 1.5 * pitch.width && pitch.colors > 200, `Not a pitch: ${JSON.stringify(pitch)}`);
    await sees(tom, 'The picture was downloaded and its text copied.');
    assert.match(await tom.evaluate(() => navigator.clipboard.readText()), /^Eastbank Rovers 4 - 1 St\. Johns/);
  }
  async function reactAsMember() {
    const leo = await openScore('leo@example.com');
    await toggle(leo, 'Like');
    await click(leo, 'Comment');
    await leo.getByRole('textbox').fill('What a night');
    await click(leo, 'Send');
    // An empty field shows its placeholder, so this waits until the sent text has been cleared.
    await leo.getByRole('textbox').and(leo.locator(':placeholder-shown')).waitFor();
    await press(leo, 'Back');
    await button(leo, 'Comments: 1').waitFor();
    await button(leo, 'Likes: 1').waitFor();
    await tap(button(leo, 'St. Johns Wanderers').first());
    await button(leo, RESULT).waitFor();
  }
  await Promise.all([shareFormation(), reactAsMember()]);
};
