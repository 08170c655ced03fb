/*
 * Checks that a date picked in a dialog that was opened before fresh data arrived changes only the
 * date. The test opens the edit form while the answer with a new title is held back, opens the
 * dialog, lets the answer in and only then picks a day. The saved offer must have both the new day
 * and the new title.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { openApp, untilQuiet } from '../../../../test/faults/faultTable';
import { joinOffers } from '../../../../test/seedOffers';

const { standIn } = globalThis;
const { store } = standIn;

type OnValueChange = (event: object, date: Date) => void;
const mockDialog: { onValueChange?: OnValueChange } = {};
/** Android's dialog keeps the handler that it was opened with. */
jest.mock('@react-native-community/datetimepicker', () => ({ onValueChange }: { onValueChange: OnValueChange }) => {
  // With `??=` the handlers of later renders are ignored, so the test calls the one from before
  // the answer.
  mockDialog.onValueChange ??= onValueChange;
  return null;
});
// The full file name loads DateInput.tsx itself, not a platform variant of it.
jest.mock('./DateInput', () => jest.requireActual('./DateInput.tsx'));

test('a date that is picked while another coach’s changes arrive leaves these alone', async () => {
  const { id: teamId } = joinOffers();
  const userId = store.find('users', { email: 'ann@example.com' })!.id;
  const [eventStartsAt, eventEndsAt] = ['2026-05-01T10:00:00Z', '2026-05-01T12:00:00Z'];
  const offer = store.add('matchOffers', {
    teamId,
    userId,
    title: 'Friendly',
    isOpen: true,
    eventStartsAt,
    eventEndsAt,
  });
  const matchOfferId = `${offer.id}`;
  const app = await openApp();
  await app.open('matchOfferDetail', { matchOfferId });
  await screen.findByText('Friendly');
  // Changed after the detail screen has loaded, so the app still knows the old title when the form
  // opens.
  store.update('matchOffers', offer, { title: 'Friendly at the lake' });
  const answer = standIn.holdNext(/getMatchOffer\b/);
  await app.openModal('editMatchOffer', { matchOfferId });
  await app.press(/^Match start at: /);
  await act(async () => answer());
  await screen.findByDisplayValue('Friendly at the lake');
  // A handler that wrote back the whole form as it was at opening would undo the title here.
  await act(async () => mockDialog.onValueChange!({}, new Date('2026-05-02T10:00:00Z')));
  await app.press('SAVE');
  await waitFor(() => expect(store.get('matchOffers', offer.id)!.eventStartsAt).toMatch('2026-05-02'));
  await untilQuiet();
  expect(store.get('matchOffers', offer.id)!.title).toBe('Friendly at the lake');
});
