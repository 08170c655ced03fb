/*
 * Tests answering a game from its page, in the mounted app with standIn answering its requests.
 * openGame clears the game's attendances, walks from the list to the page and returns a reader of
 * the saved answers, so that tests can compare the checkboxes with what was stored. Tests make
 * standIn fail, delay or refuse a request, or change its store behind the app's back; a setup for
 * one request has to come before the tap that sends it.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { appConstants } from '@/config/appConstants';
import { mountApp } from '../../../../test/app';
import { markGuidesSeen } from '../../../../test/markGuidesSeen';

const { standIn } = globalThis;
const GAME = 'Rose Cup, second round: Harbor Hawks';

/** Opens, from the list, a game that nobody has answered yet. */
async function openGame(as?: string) {
  // The game has to be in the store already. Its old answers are removed before the app mounts, so
  // that each test starts from zero.
  const { id } = standIn.store.find('events', { title: GAME })!;
  standIn.store.remove('attendances', { eventId: id });
  await markGuidesSeen();
  const app = await mountApp({ as });
  await app.user.press(screen.getByRole('tab', { name: 'Events' }));
  await app.user.press(await screen.findByRole('tab', { name: 'List' }));
  await app.user.press(await screen.findByRole('button', { name: GAME }));
  await screen.findAllByRole('checkbox');
  // Reads the store afresh at each call and gives [name, going] pairs, so waitFor can poll it
  // until a save arrives.
  const answers = () =>
    standIn.store
      .where('attendances', { eventId: id })
      .map(({ teamMemberId, going }) => [standIn.store.get('members', teamMemberId)?.name, going]);
  return { ...app, id, answers };
}
/**
 * In these tests a parent's boxes carry the child's name before the answer, while a member who
 * answers alone has just "Going" and "Not Going".
 */
const box = (name: string) => screen.getByRole('checkbox', { name });

test('a parent answers for two children, a tap each, and the page counts them', async () => {
  const { user, answers } = await openGame();
  await user.press(box('Theo Baker: Going'));
  await user.press(box('Sam Baker: Not Going'));
  expect(box('Theo Baker: Going')).toBeChecked();
  expect(box('Sam Baker: Not Going')).toBeChecked();
  expect(box('Ann Baker: Going')).not.toBeChecked();
  await screen.findByRole('button', { name: 'Not Going: 1' });
  expect(answers()).toHaveLength(2);
});

test('a double tap gives an answer, and doesn’t withdraw it', async () => {
  const { user, answers } = await openGame();
  // Both presses fall on the same box. The first checks it, and the second would take the answer
  // back if it didn't count as part of a double tap within the delay set here.
  Object.assign(appConstants, { DOUBLE_TAP_DELAY: 300 });
  for (let taps = 0; taps < 2; taps++) {
    await user.press(box('Theo Baker: Going'));
    await waitFor(() => expect(box('Theo Baker: Going')).toBeEnabled());
  }
  expect(answers()).toEqual([['Theo Baker', true]]);
});

test('an answer that both parents give, or take back, at the same moment counts', async () => {
  const { user, answers, id } = await openGame();
  const { store } = standIn;
  const { id: teamMemberId, teamId } = store.find('members', { name: 'Theo Baker' })!;
  const theo = { teamId, teamMemberId, eventId: id, going: true };
  // The other parent's answer enters the store right after the app has fetched the family's
  // answers, so the app still believes there is none when it sends its own. One row must remain,
  // not two.
  standIn.afterNext(/GET .*myFamilyAttendances/, () => void store.add('attendances', theo));
  await user.press(box('Theo Baker: Going'));
  await waitFor(() => expect(answers()).toEqual([['Theo Baker', true]]));
  expect(box('Theo Baker: Going')).toBeChecked();

  // The reverse: the row is already gone when the app withdraws it, and the answer must still end
  // up withdrawn.
  standIn.afterNext(/GET .*myFamilyAttendances/, () => void store.remove('attendances', theo));
  await user.press(box('Theo Baker: Going'));
  await waitFor(() => expect(box('Theo Baker: Going')).toBeEnabled());
  await waitFor(() => expect(answers()).toEqual([]));
});

test('whoever answers an event that has just been moved reads its new time', async () => {
  const { user, id } = await openGame();
  const day = { startsAt: '2027-06-05T10:00:00Z', endsAt: '2027-06-05T12:00:00Z' };
  // Changed only after the page has loaded, so the app still holds the old time when the answer is
  // given.
  standIn.store.update('events', standIn.store.get('events', id)!, day);
  await user.press(box('Theo Baker: Going'));
  await screen.findByText(`The time of “${GAME}” has changed.`);
  await waitFor(() => expect(screen.getAllByText(/^2027\/06\/05 \(Sat\)/)).toHaveLength(2)); // on the page too
});

/**
 * Has to run before openGame, so that the app loads the event with its equipment flag set.
 */
function giveTheoTheTent() {
  const { store } = standIn;
  const { teamId, id: teamMemberId } = store.find('members', { name: 'Theo Baker' })!;
  store.add('equipments', { teamId, teamMemberId, name: 'Tent' });
  store.update('events', store.find('events', { title: GAME })!, { equipment: true });
}

test('who has left the page is still told to hand over the equipment once "Retry" has saved the answer', async () => {
  giveTheoTheTent();
  const { user, back } = await openGame();
  standIn.failNext(/POST .*attendances/, 'offline', /GET .*myFamilyAttendances/);
  await user.press(box('Theo Baker: Not Going'));
  await screen.findByRole('button', { name: 'Retry' });
  // The page is left before the answer is saved, so neither Retry nor the equipment message may
  // depend on it being mounted.
  await back();
  await user.press(screen.getByRole('button', { name: 'Retry' }));
  await screen.findByText('You have important equipment!');
});

test('an answer that the server refuses is put right, and given again with one tap', async () => {
  giveTheoTheTent();
  const { user, answers } = await openGame();
  // Both refusals must be spent before Retry is pressed, or that attempt would be refused too.
  for (let i = 0; i < 2; i++) standIn.refuseNext(/POST .*attendances/, 503, { message: 'Out for a while' });
  await user.press(box('Theo Baker: Going'));
  await screen.findByText(`The answer of Theo Baker to “${GAME}” was not saved.`);
  expect(box('Theo Baker: Going')).not.toBeChecked();
  await user.press(screen.getByRole('button', { name: 'Retry' }));
  await screen.findByRole('button', { name: 'Going: 1' });
  await screen.findByText(/don't forget "Tent"/);
  expect(box('Theo Baker: Going')).toBeChecked();
  expect(answers()).toHaveLength(1);
});

test.each([
  ['ann@example.com', 'Theo Baker: '],
  ['bob@example.com', ''],
])('after two answers on a dead line, "Retry" saves the last one: %s', async (email, name) => {
  const { user, answers } = await openGame(email);
  const reconnect = standIn.cutLine();
  await user.press(box(`${name}Going`));
  await screen.findByRole('button', { name: 'Retry' });
  await user.press(box(`${name}Not Going`));
  // Waits until the second answer has failed as well; reconnecting sooner could let it through
  // without Retry.
  await waitFor(() => expect(box(`${name}Not Going`)).not.toBeChecked());
  reconnect();
  await user.press(screen.getByRole('button', { name: 'Retry' }));
  // One row with false: the first answer must not be saved along with it. The name differs between
  // the two users, hence expect.anything().
  await waitFor(() => expect(answers()).toEqual([[expect.anything(), false]]));
});

test.each([
  ['ann@example.com', 'Theo Baker: '],
  ['bob@example.com', ''],
])('an answer of which only the reply is lost counts, and so does its withdrawal: %s', async (email, name) => {
  const { user, answers } = await openGame(email);
  // The server keeps the answer though the app gets no reply, so the box must stay checked and no
  // Retry may be offered.
  standIn.failNext(/POST .*attendances/, 'replyLost');
  await user.press(box(`${name}Going`));
  await screen.findByRole('button', { name: 'Going: 1' });
  expect(box(`${name}Going`)).toBeChecked();
  standIn.failNext(/PUT .*attendances/, 'replyLost');
  await user.press(box(`${name}Going`));
  await screen.findByRole('button', { name: 'Going: 0' });
  expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull();
  expect(answers()).toEqual([]);
});

test('a double tap is one answer, and the same tap later takes it back', async () => {
  const { user, answers } = await openGame('bob@example.com');
  // Keeps the first request under way while the second tap arrives, so that the test covers a tap
  // on an answer not yet confirmed.
  standIn.slowNext(/POST .*attendances/, 300);
  await user.press(box('Going'));
  await user.press(box('Going'));
  expect(box('Going')).toBeChecked();
  await waitFor(() => expect(answers()).toHaveLength(1));
  await screen.findByRole('button', { name: 'Going: 1' });
  await user.press(box('Going'));
  expect(box('Going')).not.toBeChecked();
  await waitFor(() => expect(answers()).toHaveLength(0));
});

test.each([
  ['counts', 'Not Going', false],
  ['that is refused leaves the first one', 'Going', true],
])("a correction of a child's answer that is still on its way %s", async (_, shown, going) => {
  const { user, answers } = await openGame();
  standIn.slowNext(/POST .*attendances/, 300);
  // The correction goes out as a PUT. In the second case it is refused, so the box shows "Not
  // Going" at first and then returns to "Going", the answer that the delayed POST saved.
  if (going) standIn.refuseNext(/PUT .*attendances/, 409);
  await user.press(box('Theo Baker: Going'));
  await user.press(box('Theo Baker: Not Going'));
  expect(box('Theo Baker: Not Going')).toBeChecked();
  if (going) await screen.findByText(/The answer of Theo Baker .* was not saved/);
  await screen.findByRole('button', { name: `${shown}: 1` });
  await waitFor(() => expect(answers()).toEqual([['Theo Baker', going]]));
  expect(box(`Theo Baker: ${shown}`)).toBeChecked();
});

test('an answer to an event that somebody has just deleted says so, and the event leaves the app', async () => {
  const { user, id, back, getState } = await openGame();
  // The app still shows the game, so the tap answers an event that the server no longer has.
  standIn.store.remove('events', { id });
  await user.press(box('Theo Baker: Going'));
  await screen.findByText(`The answer of Theo Baker to “${GAME}” was not saved.`);
  await waitFor(() => expect(screen.queryByRole('checkbox')).toBeNull());
  await back();
  expect(screen.queryByRole('button', { name: GAME })).toBeNull();
  expect(getState().upcomingEvents.data.map((event) => event.id)).not.toContain(id);
});
