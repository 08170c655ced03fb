/*
 * Drives the score pages of goal sports through the rendered app and checks both what is on screen
 * and which rows end up in the store. Each test opens a game, walks through lists, forms and
 * details by their labels, and then compares the stored points, cards or stats. Several tests
 * leave a form half filled or hold or fail a request, to pin down how unfinished entries are
 * resumed. The order of presses matters, as each one acts on the screen the previous one led to.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { BASKETBALL, findButton, HANDBALL, ICE_HOCKEY, openGoalGame, RUGBY, sees } from '../../../../test/goalGame';
import { tapPush } from '../../../../test/pushAndLinkMocks';

const { standIn } = globalThis;
const { store } = standIn;

/**
 * Where several inputs share a label, the last one in the tree is taken.
 */
const input = async (label: string | RegExp) => (await screen.findAllByLabelText(label)).at(-1)!;
/**
 * Ends with a blur, as when a user leaves the field; the input is looked up again because the
 * change may have re-rendered it.
 */
async function type(label: string | RegExp, text: string) {
  await fireEvent.changeText(await input(label), text);
  await fireEvent(await input(label), 'blur');
}
const toggle = async (name: string) => fireEvent.press(await screen.findByRole('switch', { name }));

test('points in bulk are added, corrected and deleted, and the score page follows', async () => {
  const { press, selectTab, back, routeName, memberId } = await openGoalGame(BASKETBALL);
  await selectTab('3Q');
  // Two presses of "One more" on a 2P row make 2 × 2 = 4 points from 2 shots, which is why the
  // emptied attempts show 2 again.
  await press(/2P Details/, 'Add', /^Player/, /Tama Reid/, 'Points: One more', 'Points: One more');
  await type('Shot Attempts', '');
  expect(await input('Shot Attempts')).toHaveDisplayValue('2');
  await type('Shot Attempts', '5');
  await press('SAVE');
  await sees('40 % (2/5)');
  expect(store.rows('points')).toMatchObject([{ period: 3, point: 4, attempts: 5, player: memberId('Tama Reid') }]);

  await press(/Tama Reid 4 \(2\/5\)/);
  await sees('Points: 4 (2/5)');
  // A third basket gives 6 points and 3 of 5 attempts, so 40 % becomes 60 %.
  await press('Edit', 'Points: One more', 'SAVE');
  await sees('60 % (3/5)');
  await waitFor(() => expect(routeName()).toBe('generalView'));
  // The entry belongs to the third quarter, so it must be absent here.
  await selectTab('1Q');
  expect(screen.queryByText('6 (3/5)')).toBeNull();
  await selectTab('FT');
  await back();
  await press(/^60 % 3 \/ 5 2P Details/, /3Q Tama Reid 6/, 'Delete');
  await sees('Are you sure you want to delete this 2P?');
  await press('OK');
  await sees('0 % (0/0)');
  expect(store.rows('points')).toEqual([]);
});

test('on a page over another form, a new entry that was left is gone on with, but not as one of another period', async () => {
  const { press, selectTab, back, openModal, getState, game } = await openGoalGame(RUGBY);
  // The score page is opened by a push on top of this form, so two forms are in play at once.
  await openModal('editEvent', { eventId: game.id });
  const { id } = store.find('scores', { eventId: game.id })!;
  await act(async () => tapPush({ teamId: `${getState().currentTeam.id}`, type: 'scores', id: `${id}` }));
  await press(/Card Details/, 'Add');
  await type('Notes', 'Late tackle');
  await back();
  await selectTab('2H');
  await press('Add');
  // The note was left in the first half, so a form for the second half starts empty, and leaving
  // that one must not discard the note.
  expect(await input('Notes')).toHaveDisplayValue('');
  await back();
  await selectTab('1H');
  await press('Add');
  expect(await input('Notes')).toHaveDisplayValue('Late tackle');
});

test.each(['once', 'while'])('an entry that was left can be gone on with %s the next one is saved', async (when) => {
  const { press, back } = await openGoalGame(RUGBY);
  await press(/Card Details/, 'Add');
  await type('Notes', 'Late tackle');
  await back();
  await press('Add');
  await type('Notes', 'Offside');
  // Set before SAVE, so that the reply is held back and the saving state can be observed until
  // answer is called.
  const answer = standIn.holdNext(/POST .*cards/);
  await press('SAVE');
  await sees(/^Saving/);
  const isSaved = () => waitFor(() => expect(store.rows('cards')).toMatchObject([{ description: 'Offside' }]));
  // In the "once" run the save completes before Continue is pressed; in the "while" run it is
  // still pending, and the reply comes only after the earlier note is back on screen.
  if (when === 'once') {
    answer();
    await isSaved();
  }
  await press('Continue');
  expect(await input('Notes')).toHaveDisplayValue('Late tackle');
  answer();
  await isSaved();
  await back();
  await waitFor(() => expect(screen.queryByText(/^Saving/)).toBeNull());
});

test('a correction that was left outlasts that of an entry of another kind with the same id', async () => {
  const { press, back, actions, game } = await openGoalGame(RUGBY);
  const lists = [/Drop Goals? Details/, /Card Details/];
  for (const list of lists) {
    await press(list, 'Add', /^Player/, /Tama Reid/, 'SAVE');
    await findButton(/Tama Reid/);
    await back();
  }
  const [goal, card] = [store.rows('points')[0]!, store.rows('cards')[0]!];
  store.remove('cards', { id: card.id });
  // Gives the card the goal's id, so that corrections told apart by id alone would overwrite each
  // other.
  store.add('cards', { ...card, id: goal.id });
  // The store was changed behind the app's back, so the score is loaded again to bring in the new
  // id.
  await act(async () => void (await actions.refreshScore(game.id)));
  for (const [i, list] of lists.entries()) {
    await press(list, /Tama Reid/, 'Edit');
    await type('Notes', `Note ${i}`);
    // Only the first pass leaves its form, going back through three screens to the score page; the
    // second stays on the form so that SAVE below applies to the card.
    if (!i) for (const _ of ['form', 'entry', 'list']) await back();
  }
  await press('SAVE');
  await waitFor(() => expect(store.rows('cards')).toMatchObject([{ description: 'Note 1' }]));
  await press('Continue');
  expect(await input('Notes')).toHaveDisplayValue('Note 0');
});

test('a single point has its time, assists and outcome', async () => {
  const { press, memberId } = await openGoalGame(ICE_HOCKEY);
  await press(/Goal Details/, 'Add');
  await findButton(/^Player/);
  expect(screen.queryByText('Assist 1')).toBeNull();
  await press(/^Player/, /Tama Reid/, /^Assist 1/);
  // Waiting for another player first proves the list is shown, so the scorer's absence on the next
  // line means something.
  await findButton(/^Huw Bevan/);
  expect(screen.queryByRole('button', { name: /^Tama Reid/ })).toBeNull();
  await press(/^Huw Bevan/, /^Assist 2/, /^Finn Casey/);
  await type(/^Time, min/i, '1');
  // Seconds above 59 carry over: 1 × 60 + 75 = 135, shown as 02:15.
  await type(/^Time, sec/i, '75');
  // A made goal is on target by definition, so the switch is locked until Success is turned off
  // below.
  expect(screen.getByRole('switch', { name: 'On Target', checked: true })).toBeDisabled();
  await press('SAVE', /02:15 1P Tama Reid A. Huw Bevan, Finn Casey Made/);
  await sees('On Target');
  expect(store.rows('points')).toMatchObject([{ point: 1, time: 135, attempts: 0, assist1: memberId('Huw Bevan') }]);

  await press('Edit');
  await toggle('Success');
  await toggle('On Target');
  await press('SAVE', /Tama Reid.* Missed/);
  await sees('Not On Target');
});

test("the list turns to the opponent's side, where its card is listed, also after an interruption and a failed save", async () => {
  const { press, selectTab, game, back } = await openGoalGame(RUGBY);
  await press(/Card Details/, 'Add');
  await toggle('Opponent');
  await type('Player', 'No. 4');
  await selectTab('Home');
  await press('Continue');
  // The POST and two score requests are made to fail, so the entry has to get through by way of
  // Retry.
  standIn.failNext(/POST .*cards/, 'replyLost', /GET .*score$/, /GET .*score$/);
  await press('SAVE', 'Retry');
  await findButton(/00:00 1H No. 4/);
  // An array match also compares length, so this shows that the retry left one card and not two.
  expect(store.rows('cards')).toMatchObject([{ opponentId: game.opponentId, opponentPlayer: 'No. 4', count: 1 }]);
  await press('Switch Team');
  expect(screen.queryByText('No. 4')).toBeNull();
  await back();
  // The single card is the opponent's: 0 of 1 for the own side, 1 of 1 for the other.
  await findButton(/^0 % 0 \/ 1 Card Details 100 % 1 \/ 1$/);
});

test('cards in bulk have a count in place of a time, and an empty count is 1', async () => {
  const { press, back } = await openGoalGame(28);
  await press(/Card Details/, 'Add', /^Player/, /Tama Reid/);
  await type('Count', '3');
  expect(screen.queryByText('Time')).toBeNull();
  await press('SAVE', /Tama Reid.* 3$/);
  await sees('Count: 3');
  await press('Edit');
  // Clearing the earlier 3 must store 1, not 0 and not the old count.
  await type('Count', '');
  await press('SAVE');
  await findButton(/Tama Reid.* 1$/);
  expect(store.rows('cards')).toMatchObject([{ count: 1, period: 1, time: 0 }]);
  await back();
  await findButton(/^100 % 1 \/ 1 Card Details/);
});

test('saves are entered with the shots on target, and stored with the goals conceded', async () => {
  const { press } = await openGoalGame(HANDBALL);
  await press(/Save Details/, 'Add', /^Goalie/, /Huw Bevan/);
  await type('Saves', '5');
  expect(await input('Shots On Target')).toHaveDisplayValue('5');
  await type('Shots On Target', '7');
  await press('SAVE');
  await sees('71 %');
  // The form takes shots on target, the row takes goals conceded: 7 − 5 = 2, and 5 / 7 gives 71 %.
  // Editing adds them up to 7 again.
  expect(store.rows('stats')).toMatchObject([{ success: 5, failure: 2, period: 1 }]);
  await press(/Huw Bevan 5/, 'Edit');
  expect(await input('Shots On Target')).toHaveDisplayValue('7');
});

// Unlike for cards, an empty count is 0 here, and the sign and trailing letter of "-3x" are
// dropped.
test.each([
  ['', 0],
  ['-3x', 3],
])('the count "%s" is saved as %d', async (typed, success) => {
  const { press } = await openGoalGame(HANDBALL);
  await press(/Block Details/, 'Add');
  await type('Count', typed);
  await press('SAVE');
  await findButton(new RegExp(`Unspecified ${success}$`));
  expect(store.rows('stats')).toMatchObject([{ success, failure: 0 }]);
});
