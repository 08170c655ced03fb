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
