import { act, screen, waitFor } from '@testing-library/react-native';
import { mountApp } from '../../../test/app';

test('a team is reminded at the times that were chosen, and not at one that wasn’t', async () => {
  const { actions, open, user, getState } = await mountApp();
  const press = async (name: string | RegExp) => user.press((await screen.findAllByRole('button', { name })).at(0)!);
  await act(async () => {
    while (getState().eventReminderSetting.formData.length) actions.deleteEventReminderSetting(0);
  });
  await open('reminderSetting');
  await press(/Notification None/);
  await press('2 hours before');
  await screen.findByText('Notification 1');
  await press('Add Notification');
  await press(/Please Select/);
  expect(screen.queryByRole('button', { name: 'None' })).toBeNull();
  await press('Custom...');
  await press(/^Unit/);
  await press('days');
  await press(/^How many/);
  await press('3');
  await screen.findByText('3 days before');
  await press('DONE');
  await screen.findByText('Notification 2');
  await press('Add Notification');
  await press('SAVE');
  const { id: teamId } = getState().currentTeam;
  const kept = () => globalThis.standIn.store.where('reminders', { teamId, type: 'event' });
  await waitFor(() => expect(kept()).toMatchObject([{ interval: 2 }, { interval: 72 }]));
});

test('reminders that could not be loaded can’t be saved over the server’s, and can be loaded again', async () => {
  globalThis.standIn.failNext(/GET .*reminderSettings/, 'offline');
  const { open, user } = await mountApp();
  await open('reminderSetting');
  expect(await screen.findByRole('button', { name: 'SAVE' })).toBeDisabled();
  await user.press(await screen.findByRole('button', { name: 'Retry' }));
  await waitFor(() => expect(screen.getByRole('button', { name: 'SAVE' })).toBeEnabled());
});

test('a double tap on SAVE presses nothing beneath it, and each kind that fails has its own Retry', async () => {
  const { standIn } = globalThis;
  const { open, user, getState } = await mountApp({ doubleTap: 60_000 });
  await open('reminderSetting');
  standIn.failNext(/PUT .*reminderSettings/, 'offline');
  standIn.failNext(/PUT .*reminderSettings/, 'offline');
  await user.press(await screen.findByRole('button', { name: 'SAVE' }));
  await user.press(await screen.findByRole('button', { name: /^Chat Rooms/ }));
  expect(getState().route.names).toEqual(['feed']);
  await screen.findByText('The event reminders were not saved.');
  await screen.findByText('The equipment reminders were not saved.');
  expect(screen.getAllByRole('button', { name: 'Retry' })).toHaveLength(2);
});
