/*
 * Takes one match offer through its whole exchange between two pages: created, found by filter,
 * discussed, applied for and approved, then cancelled by the host, rejected on a second
 * application and withdrawn by the applicant on a third. The pages work in parallel while the
 * offer is made and the filter set. From there on they take turns, so the order of the steps
 * matters.
 */
import type { Page } from 'playwright-core';
import type { FlowContext } from './flowContext.ts';
import { button, openWithoutWaits, press, sees } from './pageActions.ts';
import { tap } from './tap.ts';

const TITLE = 'Friendly on the bay';

/** The date of the Sunday after next, in Japan. */
function sundayAfterNext() {
  // Nine hours are added so that the UTC methods give Japan's calendar: Saturday 20:00 UTC is
  // already Sunday 05:00 there.
  const date = new Date(Date.now() + 9 * 60 * 60_000);
  // Sunday is day 0, so the step is 8 to 14 days. From Wednesday the 10th it is 14 - 3 = 11, which
  // gives Sunday the 21st; setUTCDate carries over the end of a month.
  date.setUTCDate(date.getUTCDate() + 14 - date.getUTCDay());
  return date.toISOString().slice(0, 10);
}

/** Two Japanese teams: Yuki's offers a game, Shin's finds it and applies, and they agree on it in the chat. */
export default async ({ open }: FlowContext) => {
  const [yuki, shin] = await Promise.all([
    openWithoutWaits(open, 'yuki@example.com'),
    openWithoutWaits(open, 'shin@example.com'),
  ]);
  const pressTab = (page: Page, name: string | RegExp) => tap(page.getByRole('tab', { name, exact: true }).last());
  const write = (page: Page, name: string, text: string) => page.getByRole('textbox', { name }).last().fill(text);

  const offer = async () => {
    await pressTab(yuki, 'Events');
    await press(yuki, 'Add Event');
    await pressTab(yuki, 'Match Offer');
    await write(yuki, 'Title', TITLE);
    await yuki.getByLabel(/^Match start at: /).fill(sundayAfterNext());
    await press(yuki, 'SAVE');
    await sees(yuki, 'Match offer has been successfully created');
    await pressTab(yuki, 'List');
    await pressTab(yuki, 'Offers');
  };
  const filter = async () => {
    await press(shin, 'Menu');
    await press(shin, /^Match Offers/);
    await press(shin, 'Filter');
    // The label with the unfiltered count, such as Show 12 Results, is kept so that its
    // disappearance shows that the filters have worked. They must therefore change the count.
    const all = (await button(shin, /^Show \d+ Results?$/).textContent())!;
    await shin.getByRole('slider').click({ position: { x: 80, y: 10 } });
    // The offer's date is a Sunday, so it passes this filter.
    await shin.getByRole('checkbox', { name: 'Sun' }).click();
    await shin.getByRole('checkbox', { name: 'Recreational' }).click();
    await button(shin, all).waitFor({ state: 'detached' });
  };
  await Promise.all([offer(), filter()]);
  // The results are opened after both halves are done, so the new offer exists by then.
  await press(shin, /^Show \d+ Results?$/);
  await press(shin, new RegExp(TITLE));

  await press(shin, 'Comment');
  await write(shin, 'Write a comment...', 'Which ball?');
  await press(shin, 'Send');
  await sees(shin, 'Which ball?');
  await press(shin, 'Back');
  await sees(shin, 'Comments: 1');
  const apply = async () => {
    await press(shin, 'Apply');
    await press(shin, 'OK');
    await press(shin, 'Close');
    // The host looks for the application next, so it must have gone through first.
    await button(shin, 'Already Applied').waitFor();
  };
  await apply();

  await press(yuki, TITLE);
  await press(yuki, 'Comment');
  await sees(yuki, 'Which ball?');
  await write(yuki, 'Write a comment...', 'A size 3.');
  await press(yuki, 'Send');
  await press(yuki, 'Back');
  await press(yuki, /^Unconfirmed\s*1/);
  await press(yuki, /川崎サンダース/);
  await press(yuki, 'Approve Match');
  await press(yuki, 'OK');
  await press(yuki, 'Chat with Opponent');
  await write(yuki, 'Type a message...', 'See you on Sunday!');
  await press(yuki, 'Send');

  await press(shin, 'Back');
  await press(shin, 'Team Profile');
  await pressTab(shin, /^Applied/);
  /** The page doesn't follow what the host does while it is open. */
  const reopen = async () => {
    await press(shin, 'Back');
    await press(shin, new RegExp(TITLE));
  };
  await press(shin, new RegExp(TITLE));
  await press(shin, 'Chat with Opponent');
  await sees(shin, 'See you on Sunday!');
  await press(shin, 'Back');

  await press(yuki, 'Close');
  await press(yuki, 'Cancel');
  await press(yuki, 'OK');
  // Shin's page shows the change when it is reopened, so the cancellation has to be through before
  // that.
  await yuki.getByText('Application Details').first().waitFor({ state: 'detached' });
  await reopen();
  await apply();

  await press(yuki, 'Back');
  await press(yuki, /^Unconfirmed\s*1/);
  await press(yuki, /川崎サンダース/);
  await press(yuki, 'Reject Match');
  await press(yuki, 'OK');
  await sees(yuki, 'There is no unconfirmed application');
  await reopen();
  await apply();
  await press(shin, 'Already Applied');
  await press(shin, 'Cancel Your Application');
  await button(shin, 'Apply').waitFor();
};
