import { act, screen, waitFor } from '@testing-library/react-native';
import { mountApp } from '../../../../test/app';
import { markGuidesSeen } from '../../../../test/markGuidesSeen';
import { addOffer, joinOffers } from '../../../../test/seedOffers';

const { standIn } = globalThis;
beforeEach(markGuidesSeen);

/**
 * Seeds before mounting, so that the app finds the data from its first request on.
 */
function openApp() {
  joinOffers();
  return mountApp();
}
/**
 * The offers' titles in the order they appear. Only these three exact names are matched, so a
 * seeded offer with another title would go unnoticed.
 */
const titles = () => screen.queryAllByText(/^(Friendly|Cup|League)$/).map(({ props }) => props.children);

test('the button counts the results of the last change, and shows them', async () => {
  addOffer('Friendly', { gender: 'female' });
  addOffer('Cup', { gender: 'male' });
  addOffer('League', { gender: 'female', ageGroup: 'college' });
  const { open, back, press } = await openApp();
  await open('matchOffers');
  // The offer that was added last comes first.
  await waitFor(() => expect(titles()).toEqual(['League', 'Cup', 'Friendly']));
  await press('Filter');
  await screen.findByText('Show 3 Results');

  // Keeps back the reply to the next search, which is the estimate for Female. Until a count is
  // known, the button has to do without a number.
  const release = standIn.holdNext(/searchMatchOffers/);
  await press('Female', 'checkbox');
  await screen.findByText('Show Results');
  await press('College', 'checkbox');
  await screen.findByText('Show 1 Result');
  release(); // the slower reply to the first change finds two
  // Takes College away again, which leaves Female alone: League and Friendly match, so two.
  await press('College', 'checkbox');
  await screen.findByText('Show 2 Results');

  // Applying the filter now fails, and Retry has to search with that same filter.
  standIn.failNext(/searchMatchOffers/, 'offline');
  await press('Show 2 Results');
  await press('Retry');
  await waitFor(() => expect(titles()).toEqual(['League', 'Friendly']));

  // One group, gender, narrows the search, hence the 1.
  await press('Filter 1');
  await press('CLEAR ALL');
  await screen.findByText('Show 3 Results');
  await back();
  await press('Filter 1'); // what wasn't applied is gone
  await screen.findByText('Show 2 Results');
});

test('a filter that is opened again is not counted by the changes that were dropped', async () => {
  addOffer('Friendly', { gender: 'female' });
  addOffer('Cup', { gender: 'male' });
  const { open, back, press } = await openApp();
  await open('matchOffers');
  await waitFor(() => expect(titles()).toHaveLength(2));
  await press('Filter');
  // The estimate for Female is held over the closing and reopening of the filter, so its reply
  // arrives when the form no longer has that change.
  const release = standIn.holdNext(/searchMatchOffers/);
  await press('Female', 'checkbox');
  await back();
  await press('Filter');
  await screen.findByText('Show 2 Results');
  release();
  // Gives the late reply time to arrive. Without the wait the check below would pass before
  // anything could go wrong.
  await act(() => new Promise((done) => setTimeout(done, 100))); // the late reply, which finds one
  expect(screen.getByText('Show 2 Results')).toBeTruthy();
});

test('a filter that is continued after an interruption shows its results', async () => {
  addOffer('Friendly', { gender: 'female' });
  addOffer('Cup', { gender: 'male' });
  const { open, goHome, press } = await openApp();
  await open('matchOffers');
  await press('Filter');
  await press('Female', 'checkbox');
  // Leaves the filter without back, so the change is kept for Continue. The list may not be open
  // underneath then, and the filter has to bring it up itself.
  await goHome();
  await press('Continue');
  await press('Show 1 Result');
  await waitFor(() => expect(titles()).toEqual(['Friendly']));
});

test('a search without results can still be changed, and is repeated when the page opens again', async () => {
  const { open, back, press } = await openApp();
  await open('matchOffers');
  await screen.findByText('There is no match offer available');
  await press('Filter');
  await screen.findByText('Show 0 Result');
  await back();
  // The first back closes the filter and this one leaves the list, so opening it again has to
  // search anew to find the added offer.
  await back();
  addOffer('Friendly');
  await open('matchOffers');
  await screen.findByText('Friendly');
});

test('an offer whose page says that it is gone leaves the results', async () => {
  const offer = addOffer('Friendly');
  addOffer('Cup');
  const { open, back, press } = await openApp();
  await open('matchOffers');
  await waitFor(() => expect(titles()).toHaveLength(2));
  // Changes the server's record only. The app still lists the offer and learns of the deletion by
  // opening it.
  standIn.store.update('matchOffers', offer, { deletedAt: '2026-01-01T00:00:00Z' });
  await press(/Friendly.*TBD/);
  await screen.findByText('This match offer no longer exists.');
  // With a failing search, the offer can't have left the list through a fresh result; the page
  // that found it gone must have removed it.
  standIn.failNext(/searchMatchOffers/, 'offline');
  await back();
  expect(titles()).toEqual(['Cup']);
});

test('a team that is deleted takes its offers along, and leaves those of others in view', async () => {
  const { teamId } = addOffer('Friendly');
  addOffer('Cup');
  const { open } = await openApp();
  // Done on behalf of another user, before the list is opened.
  await standIn.as('lee@example.com', 'DELETE', `teams/${teamId}`);
  await open('matchOffers');
  await waitFor(() => expect(titles()).toEqual(['Cup']));
});
