/*
 * Walks one window through the app, mostly by pressing a button and waiting for the heading it
 * leads to, so a wrong turn stops the flow near its cause. It ends with two tabs of one browser
 * context, which share their cookies. The locator of the log-in button serves twice: after the
 * failed downloads, and at the end for the first tab.
 */
import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import type { FlowContext } from './flowContext.ts';
import { tap } from './tap.ts';

/** A first visit: sign in, switch tabs and teams, go back and forward, reload, sign out, and sign in as somebody else in another tab. */
export default async ({ open, url }: FlowContext) => {
  const page = await open();
  const press = (name: string | RegExp) => tap(page.getByRole('button', { name, exact: true }));
  const back = async () => {
    await page.waitForTimeout(300); // sooner it would count as a double tap
    await page.goBack();
  };
  const swipe = async (from: number, to: number) => {
    await page.mouse.move(from, 500);
    await page.mouse.down();
    await page.mouse.move(to, 500, { steps: 5 });
    await page.mouse.up();
  };
  const sees = (name: string) => page.getByRole('heading', { name, exact: true }).waitFor();

  await press('Close');
  await press('Log In with Email');
  await page.getByPlaceholder('Email').fill('ann@example.com');
  await page.getByPlaceholder('Password').fill('demo');
  await press('Log In');
  await sees('Alder Park Comets');

  await page.getByRole('tab', { name: 'Events' }).click();
  await press('Close'); // the tab's welcome page
  await sees('Events');
  await swipe(4, 200);
  await press('Eastbank Rovers');
  await sees('Eastbank Rovers');

  await press('Menu');
  await press('Settings');
  await sees('Settings');
  await press(/^Account Settings/);
  await sees('Account Settings');
  await back();
  await sees('Settings');
  await page.goForward();
  await sees('Account Settings');
  await back();
  await back();
  await sees('Eastbank Rovers');

  await press('Menu');
  await press('Settings');
  await press(/^Account Settings/);
  await press('Update Email');
  await page.getByRole('textbox').last().fill('half');
  // The reload can't finish while the browser asks about the half-filled form. So the listener
  // comes first, the reload starts without an await, and it is awaited only after the question is
  // accepted; awaiting it sooner would hang.
  const question = page.waitForEvent('dialog');
  const reload = page.reload();
  assert.equal((await question).type(), 'beforeunload');
  await (await question).accept();
  await reload;
  await sees('Eastbank Rovers');
  for (const close of [() => swipe(200, 40), () => page.keyboard.press('Escape')]) {
    await press('Menu');
    await page.getByRole('button', { name: 'Logout' }).waitFor();
    await close();
    await page.getByRole('button', { name: 'Logout' }).waitFor({ state: 'detached' });
  }
  await press('Menu');
  await press('Logout');
  await press('Log In with Email');
  const lost = new Set<string>();
  await page.route(/\/en-\w+\.js$|\.ttf$/, (route) => {
    const file = route.request().url();
    // Each address fails once; a second request for it goes through, so the app recovers only if
    // it tries again.
    if (lost.has(file)) return route.continue();
    lost.add(file);
    return route.abort();
  });
  await page.reload(); // texts and icons don't arrive at first
  const signIn = page.getByRole('button', { name: 'Log In with Email' });
  await signIn.waitFor();
  await page.waitForFunction(() => [...document.fonts].every(({ status }) => status === 'loaded'));
  assert.equal(lost.size, 3);

  // Two tabs with a user each: what is typed in the first would be sent as the second's.
  const visit = async (tab: Page, email: string) => {
    // This request shares the cookies of the tab's context, so it signs in every tab of that
    // context.
    await tab.context().request.post(`${url}1/login`, { data: { email, password: 'demo' } });
    await tab.goto(url);
    await tab.getByRole('tab').first().waitFor();
  };
  await visit(page, 'ann@example.com');
  await visit(await page.context().newPage(), 'bob@example.com');
  // The second login replaced Ann's session, and her tab has to notice without being reloaded.
  await signIn.waitFor();
};
