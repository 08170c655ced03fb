import { act, screen, waitFor } from '@testing-library/react-native';
import { mountApp } from '../../../test/app';

const { standIn } = globalThis;

test('a team is reminded at the times that were chosen, and not at one that wasn’t', async () => {
  const { actions, open, user, getState } = await mountApp();
  const press = async (name: string | RegExp) => user.press((await screen.findAllByRole('button', { name })).at(0)!);
  // Index 0 is deleted again and again because the later rows move down; the page then starts with
  // a single "None" row.
  await act(async () => {
    while (getState().eventReminderSetting.formData.length) actions.deleteEventReminderSetting(0);
  });
  await open('reminderSetting');
  await press(/Notification None/);
  await press('2 hours before');
  await screen.findByText('Notification 1');
  await press('Add Notification');
  await press(/Please Select/);
  // The first row could read "None", but the picker of an added row doesn't offer it.
  expect(screen.queryByRole('button', { name: 'None' })).toBeNull();
  await press('Custom...');
  await press(/^Unit/);
  await press('days');
  await press(/^How many/);
  await press('3');
  await screen.findByText('3 days before');
  await press('DONE');
  await screen.findByText('Notification 2');
  // This third row is left without a time. The two rows expected below show that it isn't stored.
  await press('Add Notification');
  await press('SAVE');
  const { id: teamId } = getState().currentTeam;
  const kept = () => standIn.store.where('reminders', { teamId, type: 'event' });
  // The custom time of 3 days arrives as 3 × 24 = 72.
  await waitFor(() => expect(kept()).toMatchObject([{ interval: 2 }, { interval: 72 }]));
});

test('what another coach has set stays, whether the page has shown it or not', async () => {
  const { open, user, getState } = await mountApp();
  const { id: teamId } = getState().currentTeam;
  const { store } = standIn;
  store.remove('reminders', {});
  store.add('reminders', { teamId, type: 'equipment', interval: 24 });
  await open('reminderSetting');
  await screen.findByText('1 day before');
  await user.press(screen.getAllByRole('button', { name: /^Notification/ })[0]!);
  await user.press(await screen.findByRole('button', { name: '2 hours before' }));
  // Enters the store after the page has shown its rows, so saving the page's own list as it stands
  // would lose it.
  store.add('reminders', { teamId, type: 'event', interval: 168 });
  await user.press(await screen.findByRole('button', { name: 'SAVE' }));
  const kept = () => store.rows('reminders').map(({ type, interval }) => `${type} ${interval}`);
  // The rows are sorted as text, which puts "event 168" before "event 2".
  await waitFor(() => expect(kept().sort()).toEqual(['equipment 24', 'event 168', 'event 2']));
  // Only the event reminders were changed, so the equipment reminders must not be sent along.
  expect(standIn.calls.filter((call) => /PUT .*reminderSettings/.test(call))).toHaveLength(1);
});

test('a time that is chosen for a row that another coach takes out meanwhile is kept', async () => {
  const { store } = standIn;
  // The team's id comes from the store here, because the rows have to be seeded before the app
  // mounts and has a state to ask.
  const ids = { teamId: store.rows('teams')[0]!.id, type: 'event' } as const;
  store.remove('reminders', {});
  for (const interval of [24, 168]) store.add('reminders', { ...ids, interval });
  const { press, open, getState } = await mountApp();
  await waitFor(() => expect(getState().eventReminderSetting.data).toHaveLength(2));
  store.remove('reminders', { interval: 24 });
  // Has to be set before the page opens. It keeps back the answer without the 24-hour row, so that
  // the picker can still be opened on that row.
  const release = standIn.holdNext(/GET .*reminderSettings/);
  await open('reminderSetting');
  await press(/^Notification 1 1 day before/);
  await act(async () => release());
  await waitFor(() => expect(getState().eventReminderSetting.data).toHaveLength(1));
  // By now the row that the picker was opened for is gone from the data. The chosen time is kept
  // as a row of its own, after the 168.
  await press('2 hours before');
  await press('SAVE');
  await waitFor(() => expect(store.where('reminders', ids).map(({ interval }) => interval)).toEqual([168, 2]));
});

test('a time for which other coaches have left no room is named when the form is continued, and isn’t saved', async () => {
  const { open, user, back, getState } = await mountApp();
  const { store } = standIn;
  const ids = { teamId: getState().currentTeam.id!, type: 'event' } as const;
  store.remove('reminders', {});
  store.add('reminders', { ...ids, interval: 24 });
  const press = async (name: string | RegExp) => user.press((await screen.findAllByRole('button', { name })).at(0)!);
  const changeTo = async (time: string) => {
    await open('reminderSetting');
    await press(/^Notification 1 1 day before/);
    await press(time);
  };
  // This change is left unsaved by going back, and "Continue" offers it again further down.
  await changeTo('1 week before');
  await back();
  // Together with the 24 from above this makes three rows, the most that are allowed.
  for (const interval of [48, 72]) store.add('reminders', { ...ids, interval });
  await changeTo('2 hours before');
  await press('SAVE');
  // Brings the unsaved week back on top of the saved 2, 48 and 72, where it would be a fourth
  // reminder.
  await press('Continue');
  await screen.findByText(/There can only be 3 notifications/);
  await press('SAVE');
  await screen.findByText('“1 week before” was not saved.');
  // The 2 stands in the place of the 24, which was changed and not removed.
  expect(store.where('reminders', ids).map(({ interval }) => interval)).toEqual([2, 48, 72]);
});

test('reminders that can’t be loaded are told, and can’t be saved before they are there', async () => {
  standIn.failNext(/GET .*reminderSettings/, 'offline');
  const { open, user } = await mountApp();
  // One failure was set before the app mounted; these two meet the requests made when the page
  // opens. None is left for "Retry".
  standIn.failNext(/GET .*reminderSettings/, 'offline');
  standIn.failNext(/GET .*reminderSettings/, 'offline');
  await open('reminderSetting');
  await screen.findByText('Network request failed');
  expect(screen.getByRole('button', { name: 'SAVE' })).toBeDisabled();
  await user.press(screen.getByRole('button', { name: 'Retry' }));
  await waitFor(() => expect(screen.getByRole('button', { name: 'SAVE' })).toBeEnabled());
});

test('a double tap on SAVE presses nothing beneath it, and both kinds are sent again by one "Retry"', async () => {
  // With a window this long, the press that follows SAVE still counts as the second tap, however
  // slowly the test runs.
  const { actions, open, user, getState } = await mountApp({ doubleTap: 60_000 });
  await open('reminderSetting');
  await act(async () => {
    actions.changeEventReminderSetting(0, 5);
    actions.changeEquipmentReminderSetting(0, 5);
  });
  // Enough for two failed attempts at each of the two kinds, so that the requests sent by "Retry"
  // get through.
  for (let i = 0; i < 4; i++) standIn.failNext(/PUT .*reminderSettings/, 'offline');
  await user.press(await screen.findByRole('button', { name: 'SAVE' }));
  await user.press(await screen.findByRole('button', { name: /^Chat Rooms/ }));
  expect(getState().route.names).toEqual(['feed']);
  await screen.findByText('The event reminders were not saved. The equipment reminders were not saved.');
  await user.press(screen.getByRole('button', { name: 'Retry' }));
  await waitFor(() => expect(standIn.store.where('reminders', { interval: 5 })).toHaveLength(2));
});

test('of two kinds of which one was not saved, the stored one can be taken out when the page is opened again', async () => {
  const { open, user, getState } = await mountApp();
  const { store } = standIn;
  store.remove('reminders', {});
  store.add('reminders', { teamId: getState().currentTeam.id!, type: 'equipment', interval: 24 });
  // `at` chooses among buttons of the same name: 0 is the first, in the event section, and -1 the
  // last, in the equipment section.
  const press = async (name: string | RegExp, at = 0) =>
    user.press((await screen.findAllByRole('button', { name })).at(at)!);
  await open('reminderSetting');
  await screen.findByText('1 day before');
  await press(/^Notification/);
  await press('2 hours before');
  await press('Add Notification', -1);
  await press(/Please Select/);
  await press('1 week before');
  // Only the first PUT is refused. That is the one for the event reminders, as the rows expected
  // below show.
  standIn.refuseNext(/PUT .*reminderSettings/, 400);
  await press('SAVE');
  const kept = () => store.rows('reminders').map(({ type, interval }) => `${type} ${interval}`);
  await waitFor(() => expect(kept()).toEqual(['equipment 24', 'equipment 168']));
  await open('reminderSetting');
  await press(/^Remove: Notification 2/, -1);
  await press('SAVE');
  // The second save does two things: it sends the event reminder that was refused before, and
  // takes out the stored 168.
  await waitFor(() => expect(kept().sort()).toEqual(['equipment 24', 'event 2']));
});
