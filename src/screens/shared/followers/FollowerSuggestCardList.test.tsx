/*
 * Checks the two limits of the strip of suggestions with a real store: above twenty it ends in
 * "See All", and below two it disappears. showCards adds the candidates, signs in and renders the
 * strip alone.
 */
import { render, screen, userEvent, waitFor } from '@testing-library/react-native';
import type { Navigator } from '@/navigation/screen';
import { StoreContext } from '@/store/kit/hooks';
import { addCandidate } from '../../../../test/seedFollowers';
import { signedIn } from '../../../../test/signedIn';
import { FollowerSuggestCardList } from './FollowerSuggestCardList';

async function showCards(count: number) {
  for (let i = 1; i <= count; i++) addCandidate('suggestion', `Fan ${i}`);
  const store = await signedIn();
  // The navigator is empty, so these tests can't press anything that navigates.
  await render(
    <StoreContext value={store}>
      <FollowerSuggestCardList isShowSeeAllButton actions={store.actions} navigator={{} as Navigator} />
    </StoreContext>,
  );
  return store;
}
const press = async (name: string) => userEvent.press(await screen.findByRole('button', { name }));

test('more than twenty suggestions end in "See All", fewer in "Invite"', async () => {
  await showCards(21);
  // One is the link in the heading, the other the button of the last card.
  await waitFor(() => expect(screen.getAllByText('See All')).toHaveLength(2));
  expect(screen.queryByText('Fan 21')).toBeNull();
  // Twenty are left, which all fit, so the 21st appears and "Invite" takes the place of "See All".
  await press('Remove: Fan 1');
  await screen.findByText('Fan 21');
  expect(screen.queryByText('See All')).toBeNull();
  expect(screen.getByText('Invite')).toBeOnTheScreen();
});

test('the strip goes when one suggestion is left, and the team’s count follows', async () => {
  const { getState } = await showCards(2);
  await waitFor(() => expect(screen.getAllByText(/^Fan/)).toHaveLength(2));
  await press('Add to Followers: Fan 1');
  // The one that is left is below the minimum of two, so nothing at all is rendered.
  await waitFor(() => expect(getState().currentTeam.followersCount).toBe(1));
  expect(screen.toJSON()).toBeNull();
});
