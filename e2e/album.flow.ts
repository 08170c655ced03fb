import { deepEqual, ok } from 'node:assert';
import { readFileSync } from 'node:fs';
import type { Page } from 'playwright-core';
import type { FlowContext } from './flowContext.ts';
import { tap } from './tap.ts';

const PHOTOS = 30;

/** A parent uploads the photos and a video of a game; another member finds them under its opponent. */
export default async ({ open, standIn: { store } }: FlowContext) => {
  const press = (page: Page, name: string | RegExp) => tap(page.getByRole('button', { name, exact: true }).last());
  async function openAlbum(email: string) {
    const page = await open(email);
    await page.evaluate(() => localStorage.setItem('WELCOME_ALBUM', '1'));
    await page.getByRole('tab', { name: 'Album' }).click();
    return page;
  }
  const ann = await openAlbum('ann@example.com');
  await press(ann, 'Add Photos & Videos');
  await press(ann, 'OK');

  const photo = readFileSync('src/img/app/favicon.png');
  // The wait starts before the press, or a chooser that opens at once would be missed.
  const [chooser] = await Promise.all([ann.waitForEvent('filechooser'), press(ann, 'Choose Photos & Videos')]);
  await chooser.setFiles([
    ...Array.from({ length: PHOTOS }, (_, i) => ({ name: `${i}.png`, mimeType: 'image/png', buffer: photo })),
    { name: 'clip.mp4', mimeType: 'video/mp4', buffer: readFileSync('standin/pictures/clip.mp4') },
    { name: 'broken.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('no picture') },
  ]);
  await ann.getByText(/could not be read.*broken\.jpg/).waitFor();
  await press(ann, 'Dismiss');

  const { id: userId } = store.find('users', { email: 'ann@example.com' })!;
  const { teamId } = store.find('members', { userId })!;
  const game = store
    .where('events', { teamId })
    .findLast(({ opponentId, endsAt }) => opponentId && Date.parse(endsAt) < Date.now())!;
  await press(ann, 'Add Media to Existing Event');
  await tap(ann.getByRole('button').filter({ hasText: game.title }).first());
  await press(ann, 'Team Only');
  // 31 is the 30 photos plus the clip, without broken.jpg, so a change to PHOTOS must be made here
  // too.
  const toast = ann.getByText(/^Uploading media\.\.\. \d+\/31$/).last();
  await toast.waitFor();
  // The store is read once the toast has gone, not while files are still on their way.
  await toast.waitFor({ state: 'detached' });
  const uploaded = store.where('albumFiles', { eventId: game.id }).filter((file) => file.uploadId && file.sentAt);
  // The clip was chosen after the photos, so its row is expected last, with the 4 seconds that Bob
  // may see as 00:04.
  deepEqual([uploaded.length, uploaded.at(-1)?.duration], [PHOTOS + 1, 4]);

  const bob = await openAlbum('bob@example.com');
  await press(bob, store.get('opponents', game.opponentId)!.name);
  await bob
    .getByText(/^(Processing|00:04)$/)
    .filter({ visible: true })
    .first()
    .waitFor(); // the video
  await tap(bob.getByRole('button', { name: /^photo, / }).first());
  await bob.getByRole('switch', { name: 'Like' }).first().waitFor();
  // decode() rejects if the picture cannot be decoded, and a width of 0 fails the check.
  ok(
    await bob
      .locator('img[src$="photo.jpg"]:visible')
      .first()
      .evaluate((it: HTMLImageElement) => it.decode().then(() => it.naturalWidth)),
  );
};
