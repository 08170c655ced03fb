/*
 * Takes a schedule vote through the app in three sessions that share the data held by standIn. Ann
 * posts a question with two dates, the other members vote through direct requests, bob adds a
 * third date and votes, and ann closes the poll and turns the leading date into a game. The first
 * two sessions are unmounted before the next user's app is mounted, so that queries on the screen
 * find one app at a time.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { formatDay } from '@/utils/dates';
import { mountApp } from '../../../test/app';

const { standIn } = globalThis;
const QUESTION = 'Which Sunday suits you?';
const others = ['cy', 'dee', 'eve', 'fay', 'gus', 'hal', 'ida', 'jay', 'kit', 'lee', 'max'];

async function open(as: string) {
  const app = await mountApp({ as: `${as}@example.com` });
  await app.open('posts');
  return app;
}

test('from the question to the game', async () => {
  const ann = await open('ann');
  await ann.press('Add');
  await ann.press(/^Schedule/);
  await ann.press('Next');
  const sundays = await screen.findAllByRole('button', { name: /^Sunday/ });
  await ann.user.press(sundays[0]!);
  await screen.findByText('Please select at least two dates');
  // One date is not enough to go on: NEXT appears only after the second is pressed.
  expect(screen.queryByRole('button', { name: 'NEXT' })).toBeNull();
  await ann.user.press(sundays[1]!);
  await ann.press('NEXT');
  await ann.user.type(await screen.findByLabelText('Title'), QUESTION);
  await ann.press('Allow anyone to add', 'switch');
  await ann.press('POST');
  await screen.findByText(QUESTION);

  const post = ann.getState().posts.data[0]!;
  const [first, second] = post.choices;
  const path = `teams/${ann.getState().currentTeam.id}/posts/${post.id}/choices`;
  // Of the eleven names, indexes 0, 3, 6 and 9 vote for the first date and the other seven for the
  // second: 4 votes against 7.
  for (const [i, name] of others.entries())
    await standIn.as(`${name}@example.com`, 'POST', `${path}/${(i % 3 ? second : first)!.id.Int64}/votes`);
  await screen.unmount();

  const bob = await open('bob');
  await bob.press(QUESTION);
  await bob.press('Add Choice');
  await bob.press('Next');
  // The third Sunday, because ann's poll already holds the first two.
  await bob.user.press((await screen.findAllByRole('button', { name: /^Sunday/ }))[2]!);
  await bob.press('SAVE');
  await waitFor(() => expect(screen.getAllByRole('checkbox')).toHaveLength(3));
  // Bob's vote for the second date makes it 8 votes there and 12 voters in all.
  await bob.user.press(screen.getAllByRole('checkbox')[1]!);
  await waitFor(() => expect(screen.getAllByRole('button', { name: 'Voters: 12' })).toHaveLength(2));
  expect(screen.queryByRole('button', { name: 'CLOSE' })).toBeNull();
  await screen.unmount();

  const captain = await open('ann');
  await captain.press(QUESTION);
  await captain.press(/^Nonvoters/);
  await captain.press('REMIND');
  await captain.press('OK');
  await screen.findByText(/reminde/i);
  await captain.press('Back');
  await captain.press('CLOSE');
  await captain.press('OK');
  expect(await screen.findByText('Please select date to create event')).toBeOnTheScreen();
  expect(screen.queryByRole('button', { name: 'NEXT' })).toBeNull();
  // The 8 in the pattern is the count of votes on the second date: seven from the loop and one
  // from bob.
  await captain.press(new RegExp(`${formatDay(second!.date, '/')}.*8`));
  await captain.press('NEXT');
  await captain.user.type(await screen.findByLabelText('Title'), 'Game against the Foxes');
  await captain.press('Game', 'switch');
  await captain.press('SAVE');
  await captain.press('Save and Publish');
  await waitFor(() => expect(screen.queryByRole('heading', { name: 'Add Event' })).toBeNull());
  const game = standIn.store.find('events', { title: 'Game against the Foxes' });
  expect(game).toMatchObject({ eventType: 'game', allDay: true });
  expect(formatDay(game!.startsAt)).toBe(formatDay(second!.date));
});
