import type { Page } from 'playwright-core';
import type { FlowContext } from './flowContext.ts';
import { tap } from './tap.ts';

const QUESTION = 'Which Sunday suits you?';
const GAME = 'Game against the Foxes';
const others = ['cy', 'dee', 'eve', 'fay', 'gus', 'hal', 'ida', 'jay', 'kit', 'lee', 'max'];

/** A captain asks the team for a day; the day that most can make becomes a game. */
export default async ({ open, standIn, url }: FlowContext) => {
  const press = (page: Page, name: string | RegExp) => tap(page.getByRole('button', { name, exact: true }).last());
  const toggle = (page: Page, name: string) => page.getByRole('switch', { name }).click();
  const type = (page: Page, name: string, text: string) => page.getByRole('textbox', { name, exact: true }).fill(text);
  const sees = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).first().waitFor();
  // Counts from 0 among the Sundays on show. Ann takes 0 and 1 and Bob takes 2, so that his choice
  // is a new day.
  const sunday = (page: Page, nth: number) =>
    page
      .getByRole('button', { name: /^Sunday/ })
      .nth(nth)
      .click();
  const openBoard = async (page: Page) => {
    await press(page, 'Menu');
    await press(page, 'Posts');
    await sees(page, 'More'); // of the first post
  };

  const [ann, bob] = await Promise.all([open('ann@example.com'), open('bob@example.com')]);
  await openBoard(ann);
  await press(ann, 'Add');
  await press(ann, /^Schedule/);
  await press(ann, 'Next');
  await sunday(ann, 0);
  await sunday(ann, 1);
  await press(ann, 'NEXT');
  await type(ann, 'Title', QUESTION);
  await toggle(ann, 'Allow anyone to add');
  await press(ann, 'POST');
  await press(ann, QUESTION);
  await sees(ann, 'Voters: 0');

  const { id: postId, teamId } = standIn.store.find('posts', { title: QUESTION })!;
  const [first, second] = standIn.store.where('choices', { postId });
  const vote = (name: string, { id }: { id: number }) =>
    fetch(`${url}1/teams/${teamId}/posts/${postId}/choices/${id}/votes`, {
      method: 'POST',
      headers: { cookie: standIn.openSession(`${name}@example.com`) },
    });
  // Indexes 0, 3, 6 and 9 vote for the first day and the other seven for the second: 4 to 7.
  await Promise.all(others.map((name, i) => vote(name, (i % 3 ? second : first)!)));

  await openBoard(bob);
  await bob.mouse.move(195, 400);
  await bob.mouse.wheel(0, -300); // pull to refresh, with a mouse wheel
  await press(bob, QUESTION);
  await press(bob, 'Add Choice');
  await press(bob, 'Next');
  await sunday(bob, 2);
  await press(bob, 'SAVE');
  // The third box is the day Bob added; once it is there, the choices are complete and he votes
  // for the second.
  await bob.getByRole('checkbox').nth(2).waitFor();
  await bob.getByRole('checkbox').nth(1).click();
  // The eleven votes from above and Bob's own.
  await sees(bob, 'Voters: 12');

  await press(ann, 'Back');
  await press(ann, QUESTION);
  await sees(ann, 'Voters: 12');
  await press(ann, /^Nonvoters/);
  await press(ann, 'REMIND');
  await press(ann, 'OK');
  await ann.getByText('Reminders sent: 5').first().waitFor();
  await press(ann, 'Back');
  await press(ann, 'CLOSE');
  await press(ann, 'OK');
  // The day with 8 votes wins: seven from the requests and Bob's. The pattern finds it by the
  // number at its end, whatever its date.
  await press(ann, /^20.* 8$/);
  await press(ann, 'NEXT');
  await type(ann, 'Title', GAME);
  await toggle(ann, 'Game');
  await press(ann, 'SAVE');
  await press(ann, 'Save and Publish');

  await ann.getByRole('heading', { name: 'Select Event Date' }).waitFor();

  const game = standIn.store.find('events', { title: GAME })!;
  // Bob opens the game by its address, which shows that it was published to others than Ann.
  await bob.goto(`${url}teams/${teamId}/events/${game.id}`);
  await bob.getByRole('heading', { name: GAME }).waitFor();
};
