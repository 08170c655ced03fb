/*
 * Walks through the life of a team's own offers in the mounted app: finding them, closing one,
 * deleting it. A second offer of the same team and user stays untouched throughout, to show that
 * each step reaches only the offer it was meant for.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { mountApp } from '../../../../test/app';
import { markGuidesSeen } from '../../../../test/markGuidesSeen';
import { addOffer, joinOffers } from '../../../../test/seedOffers';

const { store } = globalThis.standIn;

test('a team finds its offers among its events, closes one and deletes another', async () => {
  const { id: teamId } = joinOffers();
  const userId = store.find('users', { email: 'ann@example.com' })!.id;
  const cup = addOffer('Cup', {}, { teamId, userId });
  const friendly = addOffer('Friendly', {}, { teamId, userId });
  await markGuidesSeen();
  const { back, user, press } = await mountApp();
  await user.press(await screen.findByRole('tab', { name: 'Events' }));
  await user.press(await screen.findByRole('tab', { name: 'List' }));
  await user.press(await screen.findByText('Offers'));
  await screen.findByText('Friendly');

  // Both cards have such a menu, so the offer's title in the button's name is what tells them
  // apart.
  await press('More actions: Cup');
  await press('Edit Status');
  await user.press(await screen.findByRole('radio', { name: /^Closed/ }));
  await back();
  await press('Continue');
  await press('Save');
  await screen.findByText('Closed');
  // Looks in the store and not on the screen, and at both offers: closing the cup must leave the
  // friendly open.
  expect([cup, friendly].map(({ id }) => store.get('matchOffers', id)?.isOpen)).toEqual([false, true]);

  await press('More actions: Cup');
  await press('Delete');
  await press('OK');
  await waitFor(() => expect(screen.queryByText('Cup')).toBeNull());
  expect(screen.getByText('Friendly')).toBeTruthy();
});
