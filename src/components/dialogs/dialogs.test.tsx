/*
 * Checks how snackbars, action sheets and confirm boxes behave over time: which messages wait,
 * when a choice runs, and what a second tap does. `renderComponent(null)` supplies the hosts, so
 * the tests drive the plain functions and read the result from the screen. State changes go
 * through `act`, and tests about durations switch to fake timers.
 */
import { act, fireEvent, screen, userEvent, waitFor, within } from '@testing-library/react-native';
import { renderComponent } from '../../../test/renderComponent';
import { showSnackbar } from '../feedback/snackbar';
import { confirm, showActionSheet } from './dialogs';

const user = userEvent.setup();
/**
 * Lists the visible messages in screen order. `getByText` throws unless exactly one text matches,
 * so this suits messages whose status element holds a single text.
 */
const shownTexts = () => screen.queryAllByRole('status').map((status) => within(status).getByText(/./).children[0]);

test('a message that offers something waits for the user, others make way for the next', async () => {
  await renderComponent(null);
  const run = jest.fn();
  await act(async () => {
    showSnackbar('Saved');
    showSnackbar('The server is busy.', { action: { text: 'retry', run } });
    showSnackbar('Sent');
  });
  // "Saved" had nothing to wait for and gave way, while the message with an action stays beside
  // the later "Sent".
  expect(shownTexts()).toEqual(['The server is busy.', 'Sent']);
  await user.press(screen.getByRole('button', { name: 'Retry' }));
  expect(run).toHaveBeenCalledTimes(1);
  expect(screen.getByRole('status')).toHaveTextContent('Sent');
});

test('a message that gives a reason leaves time to read it', async () => {
  jest.useFakeTimers();
  await renderComponent(null);
  await act(async () => void showSnackbar('The play was not saved.', { detail: 'The half inning is over.' }));
  await act(async () => jest.advanceTimersByTime(8000));
  expect(screen.getByText('The half inning is over.')).toBeOnTheScreen();
  // 8000 + 4000 ms makes 12 seconds in all, by which time the message must have gone.
  await act(async () => jest.advanceTimersByTime(4000));
  expect(screen.queryByRole('status')).toBeNull();
  jest.useRealTimers();
});

test('messages that stay leave the rows of an open menu free, and stand on the page afterwards', async () => {
  jest.useFakeTimers();
  await renderComponent(null);
  await act(async () => showActionSheet('Photo', [{ text: 'Camera', run() {} }]));
  await act(async () => {
    for (const name of ['Kim', 'Lee']) showSnackbar(`${name} was not saved.`, { stays: true });
    showSnackbar('Sent');
  });
  // With the sheet open just the newest staying message shows; Kim's is held back and returns once
  // the sheet has closed.
  expect(shownTexts()).toEqual(['Lee was not saved.', 'Sent']);
  await act(async () => jest.advanceTimersByTime(12_000));
  expect(shownTexts()).toEqual([]);
  await user.press(screen.getByRole('button', { name: 'Cancel' }));
  await waitFor(() => expect(shownTexts()).toEqual(['Lee was not saved.', 'Kim was not saved.']));
  jest.useRealTimers();
});

test('a second tap on "OK" does nothing, and a follow-up question shows', async () => {
  await renderComponent(null);
  const run = jest.fn(() => confirm('Tell the others?', () => {}));
  await act(async () => confirm('Delete this post?', run, { yes: 'delete' }));
  const yes = screen.getByRole('button', { name: 'Delete' });
  await user.press(yes);
  // Presses the same element again while the box fades out; `run` must not open a second question.
  await user.press(yes);
  expect(run).toHaveBeenCalledTimes(1);
  await waitFor(() => expect(screen.queryByText('Delete this post?')).toBeNull());
  expect(screen.getByText('Tell the others?')).toBeOnTheScreen();
});

test('what was chosen in a sheet is done, also if its user goes back while that closes', async () => {
  await renderComponent(null);
  const run = jest.fn();
  await act(async () => showActionSheet('Message', [{ text: 'Copy Text', run }]));
  const sheet = screen.getByLabelText('Message');
  await user.press(screen.getByRole('button', { name: 'Copy Text' }));
  // Goes back after the choice but before the sheet has gone, which must not drop the pending
  // `run`.
  await fireEvent(sheet, 'accessibilityEscape');
  await waitFor(() => expect(run).toHaveBeenCalledTimes(1));
});
