/*
 * Checks that a form asks its date inputs again before each attempt to save, the retry of a failed
 * one included. The real input is replaced by one that registers a check and draws nothing, and
 * the test decides through a flag whether that check passes.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { useContext, useEffect } from 'react';
import { FormHostContext } from '@/navigation/useOwnForm';
import { openApp, untilQuiet } from '../../../../test/faults/faultTable';

const { standIn } = globalThis;

/**
 * Read when the check runs, so the test can flip it without a new render.
 */
let isWrong = false;
function MockDateInput() {
  const { addCheck } = useContext(FormHostContext)!;
  // addCheck returns the function that removes the check, which the effect uses as its cleanup.
  useEffect(() => addCheck(() => !isWrong), [addCheck]);
  return null;
}
// Jest moves this call above the imports. The mock is a function declaration, so it exists by
// then.
jest.mock('./DateInput', () => ({ DateInput: MockDateInput }));

test('a date that is wrong by then stops the save and its retry', async () => {
  const { id } = standIn.store.find('events', { title: 'Season picnic' })!;
  const title = () => standIn.store.get('events', id)!.title;
  const app = await openApp();
  await app.openModal('editEvent', { eventId: id });
  await untilQuiet();
  await app.user.type(screen.getByLabelText('Title'), ' again');
  // The first save fails, which brings up the Retry button.
  standIn.refuseNext(/PUT .*events/, 503);
  await app.press('SAVE');
  await screen.findByRole('button', { name: 'Retry' });
  isWrong = true;
  await app.press('Retry');
  await untilQuiet();
  await app.press('SAVE');
  await untilQuiet();
  expect(title()).toBe('Season picnic');
  isWrong = false;
  await app.press('SAVE');
  await waitFor(() => expect(title()).toBe('Season picnic again'));
});
