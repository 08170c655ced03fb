import { act, screen, waitFor } from '@testing-library/react-native';
import { mountApp } from '../../../test/app';
import { markGuidesSeen } from '../../../test/markGuidesSeen';

const { standIn } = globalThis;
const { store } = standIn;
/**
 * Looks in the server's rows and not in the app's state, so a match proves that the change was
 * sent.
 */
const thing = (name: string) => store.find('equipments', { name });

/**
 * The guides are marked as seen before the app mounts, so that they do not get in the tests' way.
 */
async function start() {
  await markGuidesSeen();
  const app = await mountApp();
  const openList = () => app.open('equipments');
  return { ...app, openList };
}

test('the team’s first equipment gets an owner, and the owner can be taken away', async () => {
  // Loops over a copy, since rows are removed on the way.
  for (const { id } of store.rows('equipments').slice()) store.remove('equipments', { id });
  const { user, press, openList } = await start();
  await openList();
  await press('Add First Equipment');
  await user.type(await screen.findByLabelText('Equipment Name'), 'Catcher’s mask');
  // Bob is picked, then tapped again, which takes him away and brings back the prompt to select.
  // The third tap picks him once more, so the item is saved with an owner.
  await press(/^Owner/);
  await press(/Bob Cole/);
  await press(/^Owner.*Bob Cole/);
  await press(/Bob Cole/);
  await press(/^Owner.*Please Select/);
  await press(/Bob Cole/);
  await press('SAVE');
  await press(/Catcher’s mask.*Bob Cole/);
  const bob = store.find('members', { name: 'Bob Cole' });
  expect(thing('Catcher’s mask')).toMatchObject({ teamMemberId: bob?.id, required: false });
});

test('what was not saved can be sent again; what is deleted leaves the list', async () => {
  const { user, press, open, openList } = await start();
  const { id, name } = store.rows('equipments')[0]!;
  await openList();
  // The pattern ends in an id, so it holds the request for the single item and not the one for the
  // list.
  const reply = standIn.holdNext(/GET .*equipments\/\d+$/);
  await open('equipment', { equipmentId: id }); // as a link does
  expect(screen.queryByRole('button', { name: 'More actions' })).toBeNull(); // it would do nothing yet
  reply();
  await press('More actions');
  await press('Edit');
  await user.type(await screen.findByLabelText('Equipment Name'), ' 2');
  // Refuses just the next save, so the retry gets through.
  standIn.refuseNext(/PUT .*equipments/, 503, { message: 'Back in a minute' });
  await press('SAVE');
  await screen.findByText('Back in a minute');
  await press('Retry');
  await screen.findByText(`${name} 2`);
  await press('More actions');
  // Holding the reply keeps the deletion message on screen long enough to be found.
  const release = standIn.holdNext(/DELETE .*equipments/);
  await press('Delete');
  await press('OK');
  await screen.findByText('Deleting…');
  release();
  // After the release the row must leave the server, the message must go, and the list must drop
  // the item.
  await waitFor(() => expect(thing(`${name} 2`)).toBeUndefined());
  await waitFor(() => expect(screen.queryByText('Deleting…')).toBeNull());
  await waitFor(() => expect(screen.queryByText(`${name} 2`)).toBeNull());
});

test('the page shows what another coach has changed since the list was loaded', async () => {
  const { press, openList } = await start();
  const item = store.rows('equipments')[0]!;
  await openList();
  await screen.findByText(item.name);
  // Changed on the server after the list was loaded, so the text can appear only if the page
  // fetches the item afresh.
  store.update('equipments', item, { description: 'In the blue bag' });
  await press(new RegExp(item.name));
  await screen.findByText('In the blue bag');
});

test('an event’s equipment is ready when its owner comes', async () => {
  const { press, actions, getState, open, back } = await start();
  const ann = store.find('members', { name: 'Ann Baker' })!;
  const event = store.rows('events').find(({ startsAt }) => Date.parse(startsAt) > Date.now())!;
  // Without any answers the owner's attendance is open, so the new item starts out as unconfirmed.
  store.remove('attendances', { eventId: event.id });
  store.update('events', event, { equipment: true });
  store.add('equipments', { teamId: event.teamId, name: 'Scoreboard', teamMemberId: ann.id, required: true });
  // The rows were changed behind the app's back, so the app has to fetch the event and the
  // family's answers again.
  await act(() => actions.fetchEvent(event.id));
  await act(() => actions.fetchMyFamilyAttendances(event.id));
  await open('event', { eventId: event.id });
  await press(/^Unconfirmed/);
  await screen.findByText('Scoreboard');
  await back();
  await act(() => actions.createMyFamilyAttendance(event.id, getState().myFamilyAttendances.data[0]!, true));
  // The pattern asks for a count that starts with 1 to 9, so it waits until the answer has moved
  // something to ready.
  await press(/^Ready: [1-9]/);
  await screen.findByRole('button', { name: /Scoreboard/ });
  // The page must open on the tab that matches the status pressed.
  expect(screen.getByRole('tab', { name: 'Ready' })).toBeSelected();
});
