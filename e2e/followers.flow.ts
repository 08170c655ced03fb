/*
 * Follows the number of followers through one administrator's window. The list starts at 3, stands
 * at 4 after the invitation, 5 with Vic Stone approved, 6 with Ned Fox added, and 5 again once Vic
 * is removed. A new step that adds or removes someone shifts the numbers after it.
 */
import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import type { FlowContext } from './flowContext.ts';
import { readQRCode } from './readQRCode.ts';
import { tap } from './tap.ts';

/** An administrator invites by e-mail and by QR code, approves, adds and removes followers; the counts follow. */
export default async ({ open }: FlowContext) => {
  const ann = await open('ann@example.com');
  // exact applies to strings; a regular expression matches as it is written.
  const button = (name: string | RegExp) => ann.getByRole('button', { name, exact: true }).last();
  const press = (name: string | RegExp) => tap(button(name));
  const sees = (text: string | RegExp) => ann.getByText(text).last().waitFor();

  await press('Menu');
  await press('Team Settings');
  await button(/^Follower Candidates\s*2/).waitFor();
  await press(/^Followers\s*3/);

  await press('Add');
  await press(/^Invite by Email/);
  await ann.getByRole('textbox', { name: 'Email' }).first().fill('grandma@example.com');
  await press('SAVE');
  await sees('Invitations sent: 1');

  await press(/^Share QR Code/);
  await press('Public Team Information');
  await press('OK');
  // The first press led to the question about making the team public. It must be gone before the
  // second press, which leads to the code.
  await ann.getByRole('heading', { name: 'Make your team public' }).waitFor({ state: 'detached' });
  await press(/^Share QR Code/);
  const [download] = await Promise.all([ann.waitForEvent('download'), press('Download')]);
  const png = readFileSync(await download.path()).toString('base64');
  // readQRCode gets SVG markup here, so the downloaded PNG is embedded in it and fills the whole
  // view box.
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1 1"><image width="1" height="1" href="data:image/png;base64,${png}"/></svg>`;
  assert.match(await readQRCode(picture, 840), /^https:\/\/www\.fenwix\.example\/teams\/\d+$/);
  await ann.keyboard.press('Escape');
  await button('Download').waitFor({ state: 'detached' });
  await press('Close');
  await sees('Followers(4)');

  await press(/^Vic Stone/);
  // The first press leads to the requests, the second to Vic's own; the heading in between keeps
  // them apart.
  await sees('Follower Requests(1)');
  await press(/^Vic Stone/);
  await press('Approve');
  await sees('Approved follower application from Vic Stone');
  await press('Back');
  await sees('Followers(5)');

  await press('Add to Followers: Ned Fox');
  await sees('Followers(6)');

  await press(/^Vic Stone/);
  await press('Remove from Follower');
  await press('OK');
  await sees('Followers(5)');

  await press('Back');
  // The settings screen must show the new counts on return, not those it had at the start.
  await button(/^Followers\s*5/).waitFor();
  await button(/^Follower Candidates\s*1/).waitFor();
};
