/*
 * Runs the football and futsal screens against the in-memory server of standIn, and checks both
 * what the pages show and which rows are left in its store. A test opens a game with
 * openFootballGame or openEditor, drives it with the helpers these return, and then compares the
 * board, the texts or the rows. Replies are held, refused or lost by a call made before the press
 * that sends the request, so the order of these lines matters. Totals are traced from the futsal
 * game's four goals, which give 1H 1 - 1, 2H 2 - 0 and FT 3 - 1.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { appConstants } from '@/config/appConstants';
import { openFinalScore } from '@/navigation/openers/openFinalScore';
import { startKeepScore } from '@/navigation/openers/startKeepScore';
import { capture } from '@/platform/viewShot';
import { untilQuiet } from '../../../test/faults/faultTable';
import { expectBoard, FOOTBALL, FUTSAL, openFootballGame } from '../../../test/football';

// Jest hoists this call above the imports, so the screens get the mocked capture too. Tests count
// its calls, or hook into the moment at which a picture is taken.
jest.mock('@/platform/viewShot', () => ({ capture: jest.fn(async () => '') }));

const { standIn } = globalThis;
const { store } = standIn;
/**
 * These go with /Add/ as the second argument of press, to tell the editor's add buttons apart by
 * position. Reordering those buttons means changing the numbers.
 */
const [ADD_GOAL, ADD_CARD, ADD_SUBSTITUTION] = [0, 1, 2];
/**
 * The row is looked up anew on each call, so a result is never stale. The "!" only quiets the
 * compiler: two tests rely on getting undefined for a game without a score.
 */
const scoreOf = ({ id }: { id: number }) => store.find('scores', { eventId: id })!;
/**
 * Unlike the getBy queries this doesn't throw when nothing matches, so it can assert absence. It
 * doesn't wait either: await something else on the page first, or a false may only mean that the
 * page is still loading.
 */
const isShown = (text: string | RegExp) => screen.queryAllByText(text).length > 0;
/**
 * Replaces the content of a field. The input is looked up again for each step, and the last match
 * wins when several fields carry the label.
 */
const type = async (
  user: { clear: (input: never) => unknown; type: (input: never, text: string) => unknown },
  label: string,
  text: string,
) => {
  // The label can also match elements that aren't fields, hence the filter. With no match at all
  // the query throws, and with no field among the matches it gives undefined; waitFor tries again
  // in both cases.
  const input = () =>
    screen
      .getAllByLabelText(label)
      .filter((it) => it.type === 'TextInput')
      .at(-1) as never;
  await waitFor(() => expect(input()).toBeDefined());
  await user.clear(input());
  // An empty text means that the field is just cleared.
  if (text) await user.type(input(), text);
};

/**
 * Resolves once the editor's "Extra Time" switch is there, so that a test can go on with the
 * editor at once.
 */
async function openEditor(options?: Parameters<typeof openFootballGame>[0]) {
  const app = await openFootballGame(options);
  await app.chooseInMenu('Edit Score');
  await app.sees('Extra Time');
  return app;
}

// The last column says whether the sport's page has a section for substitutions.
test.each([
  ['football', FOOTBALL, true],
  ['futsal', FUTSAL, false],
])('the %s page shows the game, and nothing to add', async (_, sportId, hasSubstitutions) => {
  const { sees } = await openFootballGame({
    sportId,
    // A stored shoot-out count alone must not bring up a "PK" row, which is expected to be absent
    // below.
    prepare: (game) => store.update('scores', scoreOf(game), { usPenaltyShootout: 4 }),
  });
  for (const text of ['A. Ken', 'Opponent', 'Cards', 'MVP', 'Dani Ortega', 'Dockside Hall', 'Starts At'])
    await sees(text);
  // This comes after the awaited texts on purpose: on a page that is still loading, the two
  // absences would prove nothing.
  expect(['Substitutions', 'PK', 'Add'].map(isShown)).toEqual([hasSubstitutions, false, false]);
});

test('MVPs of a futsal game that come late move nothing, and are in its shared picture', async () => {
  // Reads the headings in the order in which they are rendered, so that a section that moves
  // changes the list.
  const sections = () => screen.getAllByText(/^(Goals|Cards|Game Details|MVP)$/).map(({ children }) => children[0]);
  let release = () => {};
  const { press } = await openFootballGame({
    sportId: FUTSAL,
    prepare: () => {
      // The hold is set in prepare, so that it is in place before the page asks for the MVPs. The
      // function it returns lets the reply through.
      release = standIn.holdNext(/getGameMostValuablePlayers/);
    },
  });
  const page = ['Goals', 'Cards', 'Game Details', 'MVP'];
  expect(sections()).toEqual(page);
  // The spy still calls through while its argument is worked out, so the clock is set one second
  // past the present and stands still there. The held reply is thus late by the clock as well.
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 1000);
  release();
  await screen.findByRole('button', { name: 'Dani Ortega' });
  expect(sections()).toEqual(page);

  let withPicture: unknown[] = [];
  // The picture's own sections are on the screen only while it is being taken, so they are
  // recorded from inside capture.
  jest.mocked(capture).mockImplementationOnce(async () => {
    withPicture = sections();
    return '';
  });
  await press('Share');
  await press("Team's website");
  // Seven headings: three of the picture, which leaves out "Game Details", followed by the four of
  // the page behind it.
  await waitFor(() => expect(withPicture).toEqual(['Goals', 'Cards', 'MVP', ...page]));
  // Once the picture is taken, its sections have to go again and leave the page's four.
  await waitFor(() => expect(sections()).toEqual(page));
});

test('a page that is left before its picture is taken leaves the next one to be shared', async () => {
  const { press, navigator, open, game } = await openFootballGame({
    sportId: FUTSAL,
    prepare: (row) => store.update('events', row, { publishLevel: 'private' }),
  });
  // The press and the pop share one act with nothing awaited between them, so the page is gone
  // before the sharing can finish. The awaiting press helper would leave it time to get further.
  await act(async () => {
    fireEvent.press(screen.getAllByRole('button', { name: 'Share' }).at(-1)!);
    navigator.pop();
  });
  await open('score', { gameId: game.id });
  await screen.findByLabelText(/^FT /);
  // Forgets any call that the first page still made, so that the expectation below can be met only
  // by the second one.
  jest.mocked(capture).mockClear();
  await press('Share');
  await waitFor(() => expect(capture).toHaveBeenCalled());
});

test("a game without a season offers it in the game's editor, which saves it", async () => {
  const { press, game, sees } = await openFootballGame({
    // A seasonId of 0 is how an event without a season is stored.
    prepare: (game) => store.update('events', game, { seasonId: 0 }),
  });
  await press(/^Season/);
  await press(/This season/);
  await press('SAVE');
  // This button doesn't come up in every case, so it is pressed only if it is already there.
  if (isShown(/^Save and/)) await press(/^Save and/);
  await waitFor(() => expect(store.get('events', game.id)!.seasonId).toBe(store.rows('seasons')[0]!.id));
  await sees('Game Details');
  await screen.findByRole('button', { name: /This season/ });
});

// Waiting for "Edit Score" shows that the menu is open, which gives the two missing items their
// meaning. Deleting the score has to take its goals along but leave the event.
test("a member can't edit the game, and deletes only its score", async () => {
  const { press, user, game, sees } = await openFootballGame({ as: 'sal@example.com' });
  await press('More actions');
  await sees('Edit Score');
  expect(['Edit Game Details', 'Edit Privacy'].map(isShown)).toEqual([false, false]);
  await user.press(screen.getByText('Delete Score'));
  await press('OK');
  await waitFor(() => expect(store.where('goals', { eventId: game.id })).toEqual([]));
  expect(store.get('events', game.id)).toBeDefined();
  expect(scoreOf(game)).toBeUndefined();
});

// Walks one goal through its forms while two switches and a shoot-out count are still unsaved. The
// board is compared after each change, so a goal's save that reset the editor would show up as a
// lost ET or PK row.
test('adding, correcting and deleting a goal corrects every total, and keeps the unsaved switches', async () => {
  const { press, toggle, back, sees, game, user } = await openEditor({ sportId: FUTSAL });
  await toggle('Extra Time');
  await toggle('Penalty Shootout');
  await type(user, 'Dockside Futsal', '4');
  await type(user, 'Five Alive', '');
  // The halves and the shoot-out stay the same throughout; only the first extra time and the total
  // vary. The cleared count shows as "-", and the 4 of the shoot-out never enters the total.
  const board = (extraTime: string, total: string) =>
    expectBoard('1H 1 - 1', '2H 2 - 0', `ET1 ${extraTime}`, 'ET2 0 - 0', 'PK 4 - -', `FT ${total}`);

  await press(/Add/, ADD_GOAL);
  // An assist is offered only after a scorer has been chosen, and the scorer is then left out of
  // the choices for it.
  expect(isShown('Assist')).toBe(false);
  await press(/^Goal/);
  await press(/Jon Weller/);
  await press(/^Assist/);
  await sees('Select Assist');
  expect(isShown('Jon Weller')).toBe(false);
  await press(/Rui Lima/);
  await press(/^Half/);
  await press('First Half Extra Time');
  // An own goal counts for the other side: 3 - 1 becomes 3 - 2, and the extra time 0 - 1.
  await toggle('Own Goal');
  await press('SAVE');
  await board('0 - 1', '3 - 2');

  await press(/Jon \(OG\)/);
  await press('Edit');
  // Now it is the opponent's own goal, so it changes sides: the extra time turns to 1 - 0 and the
  // total to 4 - 1. Jon and the assisting Rui have to disappear with the switch.
  await toggle('Opponent Goal');
  await press('SAVE');
  await sees('Opponent (OG)');
  await back();
  await board('1 - 0', '4 - 1');
  expect(['Jon (OG)', 'A. Rui'].map(isShown)).toEqual([false, false]);

  // Switching back doesn't restore the scorer who was dropped, so the goal is "Unspecified" from
  // here on. Deleting it returns the total to 3 - 1.
  await press(/Opponent \(OG\)/);
  await press('Edit');
  await toggle('Opponent Goal');
  await press('SAVE');
  await sees('Unspecified (OG)');
  await back();
  await press(/Unspecified \(OG\)/);
  await press('Delete');
  await press('OK');
  await board('0 - 0', '3 - 1');

  // Only this SAVE stores the switches. The count that was left empty is stored as 0.
  await press('SAVE');
  await sees('Game Details');
  expect(scoreOf(game)).toMatchObject({ extraTime: true, usPenaltyShootout: 4, opponentPenaltyShootout: 0 });
  expect(screen.getAllByText('PK')).toHaveLength(2);
});

test("the editor's SAVE doesn't keep a goal in the total that was deleted while it was under way", async () => {
  const { press, sees, game } = await openEditor({ sportId: FUTSAL });
  // Both the game's page and the editor have read the score. The next to read it is SAVE.
  await waitFor(() => expect(standIn.calls.filter((call) => call.endsWith('/score'))).toHaveLength(2));
  // Holds the reading of the score that SAVE makes, which leaves a gap in which the goals can
  // vanish.
  const release = standIn.holdNext(/GET .*\/score$/);
  await press('SAVE');
  // The disabled button shows that the save is under way. Removing the goals any sooner would test
  // an ordinary reload instead.
  await waitFor(() => expect(screen.getByRole('button', { name: 'SAVE' })).toBeDisabled());
  store.remove('goals', { eventId: game.id });
  release();
  await sees('Game Details');
  // A save that used the score read earlier would leave FT at 3 - 1.
  await expectBoard('1H 0 - 0', '2H 0 - 0', 'FT 0 - 0');
});

test('cards and substitutions are listed with their players', async () => {
  const { press, toggle, sees, game } = await openEditor();
  await press(/Add/, ADD_CARD);
  await toggle('Opponent Card');
  await press(/^Card Type/);
  await press('Red');
  // The choice must have reached the form before SAVE is pressed, so the test waits until the
  // field shows it. The time of the substitution below is awaited for the same reason.
  await screen.findByRole('button', { name: /^Card Type.*Red/ });
  await press('SAVE');
  await screen.findByLabelText('Red');

  // Only the player who goes out is chosen, so the one who comes in has to be listed as
  // "Unspecified". The half is left at its default, the first.
  await press(/Add/, ADD_SUBSTITUTION);
  await press(/^Out/);
  await press(/Leo Brandt/);
  await press(/^Time/);
  await press("60'");
  await screen.findByRole('button', { name: /^Time.*60'/ });
  await press('SAVE');
  await press(/1H 60'/);
  await sees('Unspecified (In)');
  await sees('Leo Brandt (Out)');
  expect(store.find('cards', { eventId: game.id, cardType: 'red' })).toMatchObject({ opponentId: game.opponentId });
});

test('a goal whose reply is lost counts once, and a failed reload is not passed off as the score', async () => {
  const { press, game } = await openEditor({ sportId: FUTSAL });
  await press(/Add/, ADD_GOAL);
  // With "replyLost" the goal is stored although the app never hears of it. Sending it again
  // blindly would make six goals; the four of the game and this one make five.
  standIn.failNext(/POST .*goals/, 'replyLost');
  await press('SAVE');
  await expectBoard('1H 2 - 1', '2H 2 - 0', 'FT 4 - 1');
  expect(isShown(/was not saved/)).toBe(false);
  expect(store.where('goals', { eventId: game.id })).toHaveLength(5);

  // The first goal must be finished with, or the failures set next could hit its requests rather
  // than those of the second goal.
  await waitFor(() => expect(isShown('Saving…')).toBe(false));
  await press(/Add/, ADD_GOAL);
  // The goal itself gets through this time, but two readings of the score fail. The board may show
  // the new total only after the retry has read it: 5 - 1, without a third goal being sent.
  standIn.failNext(/GET .*\/score$/, 'offline', /GET .*\/score$/);
  await press('SAVE');
  await press(/^retry$/i);
  await expectBoard('1H 3 - 1', '2H 2 - 0', 'FT 5 - 1');
});

test('a goal that is deleted after a lost reply is no longer offered for a "Retry"', async () => {
  const { press, actions, game } = await openEditor({ sportId: FUTSAL });
  await press(/Add/, ADD_GOAL);
  // Besides the lost reply, two readings of the score fail, so the app can't find out whether the
  // goal has arrived and has to offer "Retry".
  standIn.failNext(/POST .*goals/, 'replyLost', /GET .*score$/, /GET .*score$/);
  await press('SAVE');
  await screen.findByRole('button', { name: 'Retry' });
  // This reading succeeds and brings the stored goal into the list, where it can be opened and
  // deleted. The pending "Retry" must go with it, or it could enter the goal again.
  await act(() => actions.reloadScore(game.id));
  await press(/Unspecified/);
  await press('Delete');
  await press('OK');
  await waitFor(() => expect(isShown('Retry')).toBe(false));
  expect(store.where('goals', { eventId: game.id })).toHaveLength(4);
});

test('a goal with its minute isn’t doubted after a lost reply, although others have entered goals too', async () => {
  // The cast is there because the constant has the literal type 2000; at run time the value is 0
  // until it is restored at the end.
  const time = jest.replaceProperty(appConstants, 'SAME_PLAY_TIME', 0 as 2000);
  const { press } = await openEditor({ sportId: FUTSAL });
  await press(/Add/, ADD_GOAL);
  await press(/^Time/);
  await press("12'");
  await screen.findByRole('button', { name: /^Time.*12'/ });
  standIn.failNext(/POST .*goals/, 'replyLost');
  await press('SAVE');
  await expectBoard('1H 2 - 1', '2H 2 - 0', 'FT 4 - 1');
  // The one new goal has been counted, 4 - 1, so there must be no notice that it may be missing.
  expect(isShown(/missing/)).toBe(false);
  time.restore();
});

test('a goal that was begun in the editor can be gone on with after the back button', async () => {
  const { back, press, sees } = await openEditor({ sportId: FUTSAL });
  await press(/Add/, ADD_GOAL);
  await press(/^Goal/);
  await press(/Jon Weller/);
  await back();
  await back();
  // After the two steps back, "Continue" has to lead to a form that still holds the chosen scorer.
  await press('Continue');
  await sees('Jon Weller');
});

test('the editor of a game that somebody else has deleted offers no new score', async () => {
  const { press, sees, game } = await openEditor({ sportId: FUTSAL });
  await press(/Add/, ADD_GOAL);
  await press(/^Time/);
  await press("12'");
  // Waits for the list of minutes to close: "13'" is on the screen only as one of its choices.
  await waitFor(() => expect(isShown("13'")).toBe(false));
  // The deletion goes through the server as a request of another user, so this app learns of it
  // only from the reply to its own save.
  await standIn.as('futsal@example.com', 'DELETE', `teams/${game.teamId}/events/${game.id}`);
  await press('SAVE');
  // The notice names the goal by its half and minute, so the user can tell what was lost.
  await sees(/^“Goal · .*First Half · 12'” was not saved/);
  await waitFor(() => expect(screen.getAllByText('This game has been deleted.')).toHaveLength(2)); // its notice and the goal's
  expect(isShown('Start New Score')).toBe(false);
});

test('the confirmation keeps the recap through the editor, drops its unsaved edits, and waits for its save', async () => {
  const app = await openFootballGame();
  const { press, toggle, sees, user } = app;
  await app.goHome();
  await act(async () => startKeepScore(app));
  // Presses NEXT on steps 1 to 8 and so ends on step 9, the confirmation. Only steps 6 to 8 are
  // given an entry on the way.
  for (let step = 1; step < 9; step++) {
    await sees(`Add Score (${step}/10)`);
    await waitFor(() => expect(screen.queryByLabelText('Loading')).toBeNull());
    if (step === 6) await press(/Ken Abe/);
    if (step === 7) await toggle('Extra Time');
    if (step === 8) await type(user, 'Wrap up how the game went', 'Tight');
    await press('NEXT');
  }
  // The ET rows come from the switch in step 7. They have to go once the editor saves it as off.
  await expectBoard('1H 0 - 0', '2H 0 - 0', 'ET1 0 - 0', 'ET2 0 - 0', 'FT 0 - 0');
  await press('Edit Score');
  await toggle('Extra Time');
  await press('SAVE');
  await sees('Confirm Score');
  await expectBoard('1H 0 - 0', '2H 0 - 0', 'FT 0 - 0');
  await press('Edit Score');
  // This switch is left unsaved when the editor is closed, so the stored score must still have no
  // shoot-out at the end.
  await toggle('Penalty Shootout');
  await press('Close');

  // A refused reading is tried a second time by the app itself, so it takes two refusals for the
  // message to show. NEXT then has to stay on step 9 until it is pressed again.
  for (const _ of [1, 2]) standIn.refuseNext(/GET .*score/, 503, { message: 'Back in a minute' });
  await press('NEXT');
  await sees('Back in a minute');
  await sees('Add Score (9/10)');
  await press('NEXT');
  await sees('Add Score (10/10)');
  expect(store.rows('scores').at(-1)).toMatchObject({ recap: 'Tight', extraTime: false, penaltyShootout: false });
});

test('a game without a score has no result, but a button to enter it', async () => {
  const { press, user } = await openFootballGame({
    prepare({ id: eventId }) {
      // The entries have to go along with the score, or goals would be left that belong to none.
      for (const table of ['scores', 'goals', 'cards', 'substitutions'] as const) store.remove(table, { eventId });
    },
  });
  await expectBoard('1H - - -', '2H - - -', 'FT - - -');
  // No result is not the same as 0 - 0: without a score the board shows dashes, and no lone "0"
  // may appear anywhere. Saving the sheet, even with an emptied count, then makes it 0 - 0.
  expect(isShown('0')).toBe(false);
  await press('Keep Score');
  await type(user, 'Five Alive', '');
  await press('SAVE');
  await expectBoard('1H 0 - 0', '2H 0 - 0', 'FT 0 - 0');
  expect(isShown('Keep Score')).toBe(false);
});

describe('the final score sheet', () => {
  test('from the home feed it creates the result and opens its score; an empty count is 0', async () => {
    const app = await openFootballGame();
    const { press, toggle, user, sees, getState } = app;
    // The event needs an opponent and no score, so that the sheet has to create the result rather
    // than update one.
    const unscored = store.rows('events').find((event) => event.opponentId && !scoreOf(event))!;
    await app.goHome();
    await act(async () => openFinalScore(app, unscored.id));
    await type(user, 'Dockside Futsal', '');
    await toggle('Penalty Shootout');
    // With the shoot-out on, a second field has this label. The type helper takes the last one, so
    // the 5 lands in PK and not in FT, and the "x" is dropped.
    await type(user, 'Dockside Futsal', '5x');
    await press('SAVE');
    await sees('Game Details');
    await expectBoard('1H 0 - 0', '2H 0 - 0', 'PK 5 - 0', 'FT 0 - 0');
    // The sheet must not stay in the stack between the feed and the score it has opened.
    expect(getState().route.names).toEqual(['feed', 'score']);
  });

  test('from the score card it updates the result, and asks before dropping an edit for the details', async () => {
    const { press, user, sees, getState } = await openFootballGame({ sportId: FUTSAL });
    const openSheet = async () => user.press(await screen.findByHintText('Final Score'));
    await openSheet();
    await type(user, 'Dockside Futsal', '7');
    await press('SAVE');
    // The typed 7 replaces the sum of the goals, 1 + 2 = 3, in FT only; the halves go on showing
    // what was entered.
    await expectBoard('1H 1 - 1', '2H 2 - 0', 'FT 7 - 1');
    expect(getState().route.names).toEqual(['feed', 'score']);

    await openSheet();
    // The unsaved 8 makes the sheet ask first, and "Cancel" stays on it. Typing the saved 7 again
    // leaves nothing to lose, so the second press leads straight to the editor.
    await type(user, 'Dockside Futsal', '8');
    await press('Keep Detailed Score');
    await press('Cancel');
    await type(user, 'Dockside Futsal', '7');
    await press('Keep Detailed Score');
    await sees('Extra Time');
  });

  // One typed total is above the goals' sum of 3 and one below it, so neither direction may be
  // corrected. Deleting the opponent's only goal then brings back the counted total, 3 - 0.
  test.each(['7', '2'])('a total typed as %s holds until a goal is deleted', async (typed) => {
    const { press, user } = await openFootballGame({ sportId: FUTSAL });
    await user.press(await screen.findByHintText('Final Score'));
    await type(user, 'Dockside Futsal', typed);
    await type(user, 'Five Alive', '4');
    await press('SAVE');
    await expectBoard('1H 1 - 1', '2H 2 - 0', `FT ${typed} - 4`);
    await press(/1H .*Opponent/);
    await press('Delete');
    await press('OK');
    await expectBoard('1H 1 - 0', '2H 2 - 0', 'FT 3 - 0');
  });
});

test('the editor stays in view if its game can’t be loaded again after another one was looked at', async () => {
  // Live reloading is put off to once a minute, so that it neither uses up the failures below nor
  // reloads the game in between.
  const interval = jest.replaceProperty(appConstants, 'LIVE_SCORE_INTERVAL', 60_000 as 5000);
  const { open, press, sees } = await openEditor({
    // Copies the event without its id, so that the store gives the second game one of its own.
    prepare: ({ id: _, ...fields }) => void store.add('events', fields),
  });
  const other = store.rows('events').at(-1)!;
  await open('score', { gameId: other.id });
  await waitFor(() => expect(screen.queryByText('Extra Time')).toBeNull());
  // More failures than one reading needs, so that repeated attempts fail as well.
  for (let i = 0; i < 9; i++) standIn.failNext(/GET .*scores/, 'offline');
  await press('Back');
  await sees('Extra Time');
  interval.restore();
});

// The first button saves, and the others lead back to the typed text if the form has closed by
// then.
test.each([
  ['notes of a card', 'editCard', 'Notes', ['SAVE', 'Edit']], // its form closes at once
  ['result', 'editFootballFinalScore', 'Dockside Futsal', ['SAVE']],
] as const)('the %s can still be read if somebody else has deleted the game', async (_, form, label, buttons) => {
  const { game, open, press, sees, user } = await openFootballGame();
  await open(form, { gameId: game.id, entryId: store.rows('cards')[0]!.id });
  await type(user, label, '77');
  // Removed behind the app's back, so the open form still believes in the game when SAVE is
  // pressed.
  store.remove('events', { id: game.id });
  await press(buttons[0]);
  await sees(/not saved/);
  for (const button of buttons.slice(1)) await press(button);
  await untilQuiet();
  expect(screen.getByLabelText(label)).toHaveDisplayValue('77');
});

// The last column is the number of goals left of the four: one more, the same, or one fewer.
test.each([
  ['entered', 'POST', 5],
  ['corrected', 'PUT', 4],
  ['deleted', 'DELETE', 3],
] as const)(
  'the result that was typed since outlasts a goal that is %s late, and not the next one',
  async (_, method, goals) => {
    const { game, open, press, toggle, user, sees } = await openFootballGame({ sportId: FUTSAL });
    const entry = { gameId: game.id, entryId: store.rows('goals')[0]!.id };
    // Each is sent once more at once.
    const fail = (call: RegExp) => [1, 2].forEach(() => void standIn.refuseNext(call, 503));
    const addGoal = async () => {
      await open('editScore', { gameId: game.id });
      await press(/Add/, ADD_GOAL);
      await press('SAVE');
    };
    // The goal is refused twice and waits for "Retry", while the final score that is typed next
    // goes through at once.
    fail(new RegExp(`${method} .*goals`));
    if (method === 'POST') await addGoal();
    else await open(method === 'PUT' ? 'editGoal' : 'goal', entry);
    if (method === 'PUT') {
      await toggle('Penalty Kick');
      await press('SAVE');
    }
    if (method === 'DELETE') for (const button of ['Delete', 'OK']) await press(button);
    await sees('Retry');

    await open('editFootballFinalScore', { gameId: game.id });
    await type(user, 'Dockside Futsal', '7');
    await press('SAVE');
    await waitFor(() => expect(scoreOf(game).us).toBe(7));
    fail(/PUT .*scores/); // the goal arrives, and the result only with another "Retry"
    // The first "Retry" stores the goal, which clears the typed total to null, but putting the 7
    // back is refused twice. The second one has only the result left to send, and the 7 returns.
    for (const us of [null, 7]) {
      await press('Retry');
      await untilQuiet();
      expect(scoreOf(game).us).toBe(us);
    }
    expect(store.where('goals', { eventId: game.id })).toHaveLength(goals);
    // A goal that is entered after the typed result replaces it for good, so the total is counted
    // again.
    await addGoal();
    await waitFor(() => expect(scoreOf(game).us).toBeNull());
  },
);

// The first "Retry" fails while a typed 7 is stored, so the app may have taken note of it. By the
// second one a newer goal has cleared it, and the late deletion must leave it cleared.
test('a goal that is deleted late doesn’t bring back a result that another goal has replaced', async () => {
  const { game, open, press, sees } = await openFootballGame({ sportId: FUTSAL });
  const { id, ...fields } = store.rows('goals')[0]!;
  const fail = () => [1, 2].forEach(() => void standIn.refuseNext(/DELETE .*goals/, 503));
  fail();
  await open('goal', { gameId: game.id, entryId: id });
  for (const button of ['Delete', 'OK']) await press(button);
  await sees('Retry');
  // Another scorer types the result, and later enters a goal.
  store.update('scores', scoreOf(game), { us: 7, opponent: 1 });
  fail();
  await press('Retry');
  await untilQuiet();
  store.add('goals', fields);
  // Writing to the store directly doesn't clear the typed total as a goal's request does, so it is
  // done by hand here.
  store.update('scores', scoreOf(game), { us: null, opponent: null });
  await press('Retry');
  await waitFor(() => expect(store.get('goals', id)).toBeUndefined());
  // Putting the result back would be a request of its own after the deletion, so the check has to
  // wait until none is left.
  await untilQuiet();
  expect(scoreOf(game).us).toBeNull();
});

// Differs from the test above in that no goal replaces the result; it is simply gone again. The
// app has to go by what is stored at the second "Retry", not by the 7 it could see at the first.
test('a typed result that was taken back isn’t put back by the second “Retry” of a goal', async () => {
  const { game, open, press, sees } = await openFootballGame({ sportId: FUTSAL });
  const refuseGoal = () => [1, 2].forEach(() => void standIn.refuseNext(/DELETE .*goals/, 503)); // it is sent twice
  refuseGoal();
  await open('goal', { gameId: game.id, entryId: store.rows('goals')[0]!.id });
  await press('Delete');
  await press('OK');
  await sees('Retry');
  store.update('scores', scoreOf(game), { us: 7, opponent: 1 });
  refuseGoal();
  await press('Retry');
  await untilQuiet();
  store.update('scores', scoreOf(game), { us: null, opponent: null });
  await press('Retry');
  // One of the four goals is deleted, which shows that the second "Retry" has got through.
  await waitFor(() => expect(store.where('goals', { eventId: game.id })).toHaveLength(3));
  await untilQuiet();
  expect(scoreOf(game).us).toBeNull();
});
