/*
 * Checks that the "no event" text of an earlier search gives way to the loading state as soon as
 * the next search runs.
 */
import { act, screen } from '@testing-library/react-native';
import { mountApp } from '../../../../test/app';
import { untilQuiet } from '../../../../test/faults/faultTable';

const { standIn } = globalThis;

test('a search that is under way after one without results doesn’t say yet that there is no event', async () => {
  const { open, user } = await mountApp();
  await open('selectEventInForm', {});
  await untilQuiet();
  const field = screen.getByLabelText('Enter Event...');
  await user.paste(field, 'zzz');
  await screen.findByText(/^There is no event/);
  // Holds the answer back, so that the state during the search can be looked at.
  const answer = standIn.holdNext(/searchEvent/);
  await user.clear(field);
  await screen.findByLabelText('Loading');
  expect(screen.queryByText(/^There is no event/)).toBeNull();
  await act(async () => answer());
  await screen.findAllByText('Evening practice');
});
