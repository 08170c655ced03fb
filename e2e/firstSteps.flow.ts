/*
 * Leads two new accounts from the first screen to membership of the same team, in separate
 * windows. Steps that don't depend on each other run at the same time: the two sign-ups, and later
 * Nora's tutorial beside Omar's request. Between them the order is fixed, since the team must
 * exist before Omar can find it, and his request must be sent before Nora can approve it.
 */
import type { Page } from 'playwright-core';
import type { FlowContext } from './flowContext.ts';
import { tap } from './tap.ts';

/** Two people sign up: one creates a team, the other joins it. */
export default async ({ open, standIn, url }: FlowContext) => {
  const press = (page: Page, name: string | RegExp) => tap(page.getByRole('button', { name, exact: true }));
  // fill() fails if two text boxes carry the same name, so the name must be unique on the current
  // screen.
  const type = (page: Page, name: string, text: string) => page.getByRole('textbox', { name, exact: true }).fill(text);
  const sees = (page: Page, text: string | RegExp) => page.getByText(text).first().waitFor();

  async function signUp(email: string, name: string) {
    // Without an email nobody is signed in, and the window has its own cookies and storage, so the
    // two sign-ups don't disturb each other.
    const page = await open();
    for (let i = 0; i < 4; i++) await press(page, 'Next');
    await press(page, 'Get Started');
    await press(page, 'Log In with Email');
    await page.getByRole('textbox', { name: 'Email' }).waitFor();
    await page.waitForTimeout(300); // no faster than a person: the browser adds a way back a moment later
    await page.goBack();
    await press(page, 'Sign Up with Email');
    await type(page, 'Email', email);
    await type(page, 'Password', 'long enough');
    await type(page, 'Name', name);
    await press(page, 'Sign Up');
    await press(page, 'Agree');
    await sees(page, 'Thanks for signing up!');
    // The mail is looked up after the thanks are shown, when the sign-up has been answered, and
    // its address is fetched before the login. The URL already ends in a slash.
    await page.request.get(`${url}mails/${standIn.store.find('mails', { to: email })!.key}`);
    await press(page, 'Close');
    await type(page, 'Email', email);
    await type(page, 'Password', 'long enough');
    await press(page, 'Log In');
    await sees(page, name);
    return page;
  }

  const [nora, omar] = await Promise.all([
    signUp('nora@example.com', 'Nora New'),
    signUp('omar@example.com', 'Omar Other'),
  ]);
  await nora.reload(); // onboarding resumes after a restart
  await press(nora, 'Create Team');
  await type(nora, 'Name', 'Harbor Gulls');
  await press(nora, 'NEXT');
  await type(nora, 'Find your sports...', 'baseb');
  await nora.getByText('Baseball', { exact: true }).click();
  await press(nora, 'NEXT');
  await type(nora, 'Location', 'osa');
  await nora.getByText(/^Osaka/).click();
  await press(nora, 'NEXT');
  await sees(nora, "Your team's website is auto-generated.");
  await press(nora, 'NEXT');
  await press(nora, 'OK');
  await sees(nora, 'Please add your team members.');
  await press(nora, 'DONE');

  // The hints have to come up in this order, and OK leads from one to the next.
  const takeTutorial = async () => {
    await press(nora, 'Start Tutorial');
    for (const hint of [/the tasks/, /your team schedule/, /past game results/, /leaderboard/, /photos/]) {
      await sees(nora, hint);
      await press(nora, 'OK');
    }
    await press(nora, /^Access drawer menu/);
    await sees(nora, /^Manage your team members/);
    await press(nora, 'OK');
  };
  const join = async () => {
    await press(omar, /^Join Team/);
    await type(omar, 'Find your team name or ID...', 'gulls');
    await omar.getByText('Harbor Gulls').click();
    await press(omar, 'Join');
    await press(omar, 'OK');
    await sees(omar, 'Request to join this team has been sent');
    // The request must outlast a restart: Omar goes on from the reloaded page with Check.
    await omar.reload();
  };
  await Promise.all([takeTutorial(), join()]);

  await press(nora, 'Menu');
  await press(nora, 'Team Settings');
  await nora.getByText(/Applications/).click();
  await nora.getByText('Omar Other').click();
  await press(nora, 'Approve');
  await press(nora, 'OK');
  // Omar presses Check just once, so the approval has to be complete before he does.
  await sees(nora, /^Approved/);

  await press(omar, 'Check');
  await sees(omar, /have joined/);
  await press(omar, 'Skip Tutorial');
  await omar.getByRole('tab', { name: 'Events' }).click();
};
