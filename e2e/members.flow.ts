/*
 * Signs in an administrator and a person without a team side by side, and passes the turn between
 * them. The newcomer is turned away, is then invited by email, gets in with the same button and
 * changes a number, which the administrator finds in the member list. A double tap is tried in
 * between.
 */
import type { Page } from 'playwright-core';
import type { FlowContext } from './flowContext.ts';
import { tap } from './tap.ts';

/** An administrator invites somebody, who then sees the team; the others see that person's profile edits. */
export default async ({ open, url }: FlowContext) => {
  const press = (page: Page, name: string | RegExp) => tap(page.getByRole('button', { name, exact: true }).last());
  const sees = (page: Page, text: string | RegExp) => page.getByText(text).last().waitFor();

  const [ann, pat] = await Promise.all([open('ann@example.com'), open()]);
  // Requests made through the page share its cookies, so the reload starts signed in.
  await pat.request.post(`${url}1/login`, { data: { email: 'pat@example.com', password: 'demo' } });
  await pat.reload();
  await press(pat, 'Check');
  await sees(pat, 'The application has not been approved yet');

  await press(ann, 'Menu');
  await press(ann, 'Invite Team Members');
  await press(ann, /^Invite by.Email/);
  await press(ann, 'OK');
  await ann.getByRole('textbox', { name: 'Email' }).first().fill('pat@example.com');
  await press(ann, 'DONE');
  await sees(ann, 'Invitations sent: 1');
  await press(ann, 'Back');

  // The second tap of a double tap opens nothing on the page that the first has opened.
  await press(ann, 'Menu');
  await press(ann, 'Team Settings');
  await ann.waitForTimeout(500); // it slides in
  const row = ann.getByRole('button', { name: /^Members/ }).last();
  const { x = 0, y = 0 } = (await row.boundingBox()) ?? {};
  for (let taps = 0; taps < 2; taps++) {
    // The mouse clicks a fixed point, so the second click hits whatever lies there by then; a
    // press by name would look for the button again.
    await ann.mouse.click(x + 100, y + 30);
    await ann.waitForTimeout(150);
  }
  // count does not wait, so a page opened by mistake gets time to appear first.
  await ann.waitForTimeout(500);
  if (await ann.getByText('Rex Young').count()) throw new Error('The double tap has led on to the guests');
  await press(ann, 'Back');
  await press(ann, 'Back');

  await press(pat, 'Check');
  await press(pat, 'Skip Tutorial');
  await press(pat, 'Menu');
  await press(pat, /^Team Members/);
  await press(pat, /^Pat Quinn/);
  await press(pat, 'Edit');
  await pat.getByRole('textbox', { name: 'Number' }).fill('42');
  await press(pat, 'SAVE');
  await sees(pat, /^42$/);

  await press(ann, 'Menu');
  await press(ann, /^Team Members/);
  await press(ann, /Pat Quinn.*42/);
  await sees(ann, 'pat@example.com');
};
