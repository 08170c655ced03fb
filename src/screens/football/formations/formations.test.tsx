/*
 * Checks the formation editor by working the app as a coach would and then reading the rows in
 * `standIn`'s store; the geometry functions are also called directly with numbers. Most tests
 * start with `openFormations`, open the editor, place players with their Add buttons and save.
 * Lost replies, failures and delays are arranged for the next matching request, so they have to be
 * set before the press that sends it. Other coaches act through the store or through requests of
 * their own, past the app's state.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Dimensions, StyleSheet } from 'react-native';
import { untilQuiet } from '../../../../test/faults/faultTable';
import { openFootballGame } from '../../../../test/football';
import { markGuidesSeen } from '../../../../test/markGuidesSeen';
import { tapPush } from '../../../../test/pushAndLinkMocks';
import { touch } from '../../../../test/touch';
import { formationLayout, getDefaultPosition, standApart } from './formationLayout';

/**
 * `failNext` and `holdNext` take a pattern for the request they apply to. `holdNext` returns a
 * function that lets the held answer go, which is how a test picks what happens before it arrives.
 */
const { standIn } = globalThis;
const { store } = standIn;

/**
 * Taken from the same window as the screens, so that expected places can be worked out from its
 * width, height and item height.
 */
const layout = formationLayout(Dimensions.get('window'));
/**
 * Throws for an unknown name, so a misspelt one can't pass as a player who isn't stored.
 */
const memberId = (name: string) => store.find('members', { name })!.id;
/**
 * Reduced to three fields so that `toEqual` can compare whole rows without their other columns.
 */
const savedPlaces = (eventId: number) =>
  store.where('formations', { eventId }).map(({ playerId, pointX, pointY }) => ({ playerId, pointX, pointY }));

/** Dani, who scored twice, stands alone in the middle. */
async function openFormations(beforeLoad = () => {}) {
  // `beforeLoad` runs last in `prepare`, so it can still take away the row added here or arrange
  // for the first load to fail.
  const app = await openFootballGame({
    prepare({ id: eventId, teamId }) {
      store.remove('formations', { eventId });
      store.add('formations', { teamId, eventId, playerId: memberId('Dani Ortega'), pointX: 0.5, pointY: 0.5 });
      beforeLoad();
    },
  });
  await app.user.press(screen.getByRole('tab', { name: 'Formations' }));
  const edit = () => app.open('editFormation', { gameId: app.game.id });
  return { ...app, edit };
}

/**
 * Searches the serialised tree for `scrollEnabled` set to false with `style` right after it, so
 * the order of these props matters. The replacer leaves out `refreshControl` and all that is in
 * it.
 */
const isScrollingLocked = () =>
  JSON.stringify(screen.toJSON(), (key, value) => (key === 'refreshControl' ? undefined : value)).includes(
    '"scrollEnabled":false,"style"',
  );

// A pitch 375 wide is 562.5 high with players 75 high. The goalkeeper stands at (375 − 82) / 375 /
// 2 = 0.3907 and 1 − 75 / 562.5 = 0.8667. Football has places for counts 0 to 10 and futsal for 0
// to 4; beyond these, both coordinates are 0.5 − 50 / 375 = 0.3667.
test.each([
  ['football', 0, 0.3907, 0.8667],
  ['football', 4, 0.7813, 0.7],
  ['football', 10, 0.5209, 0.2],
  ['football', 11, 0.3667, 0.3667],
  ['futsal', 3, 0.6, 0.4],
  ['futsal', 5, 0.3667, 0.3667],
] as const)('in %s, the player after %i others is placed at %d, %d', (kind, count, x, y) => {
  // Three digits allow a difference below 0.0005, enough for the rounding in the table.
  const place = getDefaultPosition(formationLayout({ width: 375, height: 667 }), kind, count);
  expect(place).toEqual({ pointX: expect.closeTo(x, 3), pointY: expect.closeTo(y, 3) });
});

test('who was placed in an editor whose save has failed isn’t taken out by the save of the one beneath', async () => {
  const { back, edit, game, getState, press, user } = await openFormations();
  await edit();
  await press('Add: Ken Abe');
  // The push opens the same game above the first editor, so that two editors of one formation are
  // on the stack.
  await act(async () => tapPush({ teamId: `${game.teamId}`, type: 'events', id: `${game.id}` }));
  await edit();
  await press('Add: Rui Lima');
  standIn.failNext(/PUT .*formations/, 'replyLost');
  // Both apply to the same request: its reply is lost, but the app learns of this only when
  // `answer` is called.
  const answer = standIn.holdNext(/PUT .*formations/);
  await press('SAVE');
  // Leaves the pushed game and the editor above it, so that the failure arrives when the first
  // editor is in front.
  while (getState().route.names.includes('event')) await back();
  await act(async () => answer());
  await screen.findByRole('button', { name: 'Retry' });
  await press('SAVE');
  await user.press(await screen.findByRole('button', { name: 'Retry' }));
  const placed = () => store.where('formations', { eventId: game.id }).map(({ playerId }) => playerId);
  // Dani was stored from the start; Ken and Rui come from different editors, and neither may
  // replace the other.
  await waitFor(() => expect(placed()).toHaveLength(3));
  expect(placed()).toEqual(expect.arrayContaining(['Ken Abe', 'Rui Lima'].map(memberId)));
});

/** Each is placed in an editor of its own, whose save fails slowly once the next one is open. */
async function placeOnBadLine(fault: 'offline' | 'replyLost', names: readonly string[], followsPush = false) {
  await markGuidesSeen();
  const app = await openFormations();
  const { teamId, id } = app.game;
  await app.edit();
  for (const name of names) {
    await app.press(`Add: ${name}`);
    // Arranged anew for each name, since a fault hits one request only. The answer is let go after
    // the next editor has opened.
    standIn.failNext(/PUT .*formations/, fault);
    const answer = standIn.holdNext(/PUT .*formations/);
    await app.press('SAVE');
    await app.back();
    await app.edit();
    // With a push, the failure arrives while another page covers that editor; the page is left
    // again before the next name.
    if (followsPush) await act(async () => tapPush({ teamId: `${teamId}`, type: 'events', id: `${id}` }));
    await act(async () => answer());
    await untilQuiet();
    if (followsPush) await app.back();
  }
  const placed = () => store.where('formations', { eventId: app.game.id }).map(({ playerId }) => playerId);
  // Sorted on both sides, as only who is stored matters here, not in what order.
  const findPlaced = (...all: string[]) =>
    waitFor(() => expect(placed().sort()).toEqual(['Dani Ortega', ...all].map(memberId).sort()));
  return { ...app, findPlaced };
}

test('who is taken out after two saves without a reply isn’t on the pitch any more', async () => {
  const { press, findPlaced } = await placeOnBadLine('replyLost', ['Ken Abe', 'Rui Lima']);
  // A touch that is lifted without moving counts as a tap and opens the player's menu. The pattern
  // starts with the name, so it doesn't match the Add button.
  await (await touch(/^Rui Lima/)).lift();
  await press('Return to Sub');
  await screen.findByRole('button', { name: 'Add: Rui Lima' });
  await press('SAVE');
  await findPlaced('Ken Abe');
});

test.each([false, true])(
  'who was placed in two saves that have failed is stored with the next one, also after a push: %s',
  async (followsPush) => {
    // Nothing is arranged for the save below, so it is the first to get through and has to carry
    // the players of both failed ones.
    const { press, findPlaced } = await placeOnBadLine('offline', ['Ken Abe', 'Rui Lima'], followsPush);
    await press('SAVE');
    await findPlaced('Ken Abe', 'Rui Lima');
  },
);

test('who is taken out after a lost reply, in an editor that was left and gone on with, isn’t on the pitch any more', async () => {
  const { edit, press, back, game } = await openFormations();
  await edit();
  await press('Add: Ken Abe');
  standIn.failNext(/PUT .*formations/, 'replyLost');
  await press('SAVE');
  await screen.findByRole('button', { name: 'Retry' });
  await back();
  // Should the formation be loaded again on the way back in, that fails, so the editor has to go
  // on with what it kept.
  standIn.failNext(/GET .*formations/, 'offline');
  await press('Continue');
  await (await touch(/^Ken Abe/)).lift();
  await press('Return to Sub');
  await screen.findByRole('button', { name: 'Add: Ken Abe' });
  await press('SAVE');
  // The array has to match in length too, so this also proves that Ken is gone.
  await waitFor(() => expect(savedPlaces(game.id)).toMatchObject([{ playerId: memberId('Dani Ortega') }]));
});

test('a score that is deleted just after its lineup and formation were saved stays deleted', async () => {
  const { edit, press, game, actions } = await openFormations();
  const { id: gameId, teamId } = game;
  await edit();
  await press('Add: Ken Abe');
  await press('SAVE');
  await untilQuiet();
  // Makes sure that there is something to delete; otherwise the empty results at the end would
  // prove nothing.
  expect(savedPlaces(gameId)).toHaveLength(2);
  const ken = { id: memberId('Ken Abe'), userName: 'Ken Abe', selected: false };
  await act(() => actions.updateLineups({ id: 0, gameId }, [ken])); // as for a game that had no score
  // Sent as another user, so the app isn't told of the deletion and could bring the score back
  // with a late request.
  await standIn.as('sal@example.com', 'DELETE', `teams/${teamId}/events/${gameId}/score`);
  await act(() => new Promise((done) => setTimeout(done, 3500))); // until both have been looked at twice
  expect(savedPlaces(gameId)).toEqual([]);
  expect(store.where('scores', { eventId: gameId })).toEqual([]);
});

test('nobody is covered by a player who was put on the same spot', () => {
  const phone = formationLayout({ width: 375, height: 667 });
  // Counts 0 to 10 are the 4-4-2; 11, 12 and 13 all get the same spare spot.
  const lineup = Array.from({ length: 14 }, (_, count) => getDefaultPosition(phone, 'football', count));
  // The second goalkeeper finds no row that is clear by 0.135, so the smaller distance decides: he
  // is drawn one row up, at 0.8667 − 0.135 = 0.7317, where nobody is within 0.05.
  const substitutes = [0, 3, 6, 10].map((count) => lineup[count]!);
  const drawn = standApart([...lineup, ...substitutes]);
  // The first twelve have nobody drawn before them on their spot and must not move. Of the other
  // two on the spare spot, one goes up and one down.
  expect(drawn.slice(0, 12)).toEqual(lineup.slice(0, 12));
  for (const [i, { pointX, pointY }] of drawn.entries()) {
    // Moved players reach 1 − 0.135 = 0.865 at most; 0.87 also admits the goalkeeper's own 0.8667.
    expect(pointY >= 0 && pointY <= 0.87).toBe(true);
    // Everyone is near themselves, so a list of just that player means that nobody else is.
    const near = drawn.filter((it) => Math.hypot(it.pointX - pointX, it.pointY - pointY) < 0.05);
    expect(near).toEqual([drawn[i]]);
  }
});

test('a player whom another coach puts on the same spot meanwhile stands beside ours', async () => {
  const { edit, press, game, getState } = await openFormations();
  await edit();
  await press('Add: Ken Abe');
  // Ken's place is still unsaved, so it is read from the form, where the player added last comes
  // last. Rui then gets exactly the same numbers.
  const { pointX, pointY } = getState().formations.formData.at(-1)!;
  const ids = { teamId: game.teamId, eventId: game.id };
  store.add('formations', { ...ids, playerId: memberId('Rui Lima'), pointX, pointY });
  await press('SAVE');
  const stylesOf = (role: 'img' | 'button') =>
    Promise.all(
      ['Ken Abe', 'Rui Lima'].map(async (name) => {
        const { props } = await screen.findByRole(role, { name });
        return StyleSheet.flatten(props.style);
      }),
    );
  const tops = (await stylesOf('img')).map(({ top }) => top);
  // One row is 0.135 of the pitch's height, about 65 points on a pitch only 480 high, so 50 tells
  // a real step from a small shift.
  expect(Math.abs(tops[0] - tops[1])).toBeGreaterThan(50);
  await edit();
  const [ken, rui] = await stylesOf('button');
  // In the editor the places are compared by `transform`, not by `top` as in the view.
  expect(ken.transform).not.toEqual(rui.transform);
  // Rui was never in this editor's form, yet its save must leave his row alone.
  expect(savedPlaces(game.id)).toHaveLength(3);
});

test('a drag reaches the store only when it ends, also if it is taken away, and stops at the edges', async () => {
  const { edit, press, getState, game, sees } = await openFormations();
  await sees('x2');
  await edit();
  await press('Add: Ken Abe');

  const dani = await touch(/^Dani Ortega/);
  // Compared by identity below: the state has to be the very same object, not just an equal one.
  const before = getState();
  // Each position counts from where the touch began, so only the last one, 60 to the right and 90
  // up, remains.
  for (const x of [10, 5000, 60]) await dani.moveTo(x, -90);
  expect(getState()).toBe(before);
  expect(isScrollingLocked()).toBe(true);
  // The system ends the touch instead of the finger. The place reached so far is kept and the page
  // can scroll again.
  await dani.takeAway();
  expect(isScrollingLocked()).toBe(false);
  const again = await touch(/^Dani Ortega/);
  // Starts from the kept place: 60 − 30 leaves the 30 points expected at the end.
  await again.moveTo(-30, 0);
  await again.lift();
  const ken = await touch(/^Ken Abe/);
  // Far past the lower left corner, so the place is held at x = 0 and at the pitch's height less
  // the player's.
  await ken.moveTo(-5000, 5000);
  await ken.lift();
  // A drag must not be taken for a tap, which would have opened the menu.
  expect(screen.queryByText('Return to Sub')).toBeNull();

  standIn.failNext(/PUT .*formations/, 'offline');
  await press('SAVE');
  await sees('The formation was not saved.');
  await press(/^retry$/i);
  await screen.findByRole('img', { name: 'Ken Abe' });
  const { width, height, itemHeight } = layout;
  expect(savedPlaces(game.id)).toEqual([
    {
      playerId: memberId('Dani Ortega'),
      pointX: expect.closeTo(0.5 + 30 / width, 5),
      pointY: expect.closeTo(0.5 - 90 / height, 5),
    },
    { playerId: memberId('Ken Abe'), pointX: 0, pointY: expect.closeTo(1 - itemHeight / height, 5) },
  ]);
});

test('a goal that is half entered from the editor is there again once it is opened anew', async () => {
  const { edit, press, back } = await openFormations();
  await edit();
  async function addGoal() {
    await fireEvent(await screen.findByRole('button', { name: /^Dani Ortega/ }), 'accessibilityTap');
    await press('Add Goal');
    await screen.findByRole('button', { name: /^Goal.*Dani Ortega/ });
  }
  await addGoal();
  // The last field is that of the form just opened, should another one be mounted beneath it.
  await fireEvent.changeText(screen.getAllByLabelText('Notes').at(-1)!, 'A header');
  await back();
  await addGoal();
  await screen.findByDisplayValue('A header');
});

test('unsaved places outlast a goal and a link to another game', async () => {
  const { edit, press, back, game, sees } = await openFormations();
  await sees('x2');
  await edit();
  await press('Add: Ken Abe');
  await (await touch(/^Ken Abe/)).lift();
  await press('Add Goal');
  await screen.findByRole('button', { name: /^Goal.*Ken Abe/ });
  // Saves the goal alone. Ken's place is still unsaved when the editor shows his new label.
  await press('SAVE');
  await screen.findByRole('button', { name: 'Ken Abe, Goals: 1' });
  await fireEvent(screen.getByRole('button', { name: /^Dani Ortega/ }), 'accessibilityTap'); // of VoiceOver
  await press('Return to Sub');
  await screen.findByRole('button', { name: 'Add: Dani Ortega' });

  const other = store.rows('scores').find(({ eventId }) => eventId !== game.id)!;
  // Noted before the visit, to show that the unsaved places don't end up in the other game.
  const otherPlaces = savedPlaces(other.eventId);
  await act(async () => tapPush({ teamId: String(game.teamId), type: 'scores', id: String(other.id) }));
  await sees('Game Details');
  await back();
  await press('SAVE');
  await screen.findByRole('img', { name: 'Ken Abe, Goals: 1' });
  // Ken was placed and Dani taken out before the push, and the one save after it stores both
  // changes.
  expect(savedPlaces(game.id)).toMatchObject([{ playerId: memberId('Ken Abe') }]);
  expect(savedPlaces(other.eventId)).toEqual(otherPlaces);
});

test('a formation that failed to load is not taken for an empty one; who was placed and not saved can still be', async () => {
  const { press, back, sees, game } = await openFormations(() => {
    store.remove('formations', {});
    // Hits the first load, so the app can't yet know that the formation is empty.
    standIn.failNext(/GET .*formations/, 'offline');
  });
  await screen.findByText(/^retry$/i);
  // Editing is offered only after a load that worked, so that nobody starts from a wrongly empty
  // pitch.
  expect(screen.queryByText('Edit Formations')).toBeNull();
  await press(/^retry$/i);
  await press('Edit Formations');
  await press('Add: Ken Abe');
  await back();
  await press('Edit Formations');
  await press('Add: Rui Lima');
  await press('SAVE');
  // Ken was left unsaved in the earlier editor and must not slip in with Rui's save.
  await waitFor(() => expect(savedPlaces(game.id)).toMatchObject([{ playerId: memberId('Rui Lima') }]));
  await sees('Formations');
  // Takes up what was left, so the next save adds Ken to the stored Rui.
  await press('Continue');
  await press('SAVE');
  await waitFor(() => expect(savedPlaces(game.id)).toHaveLength(2));
  await waitFor(() => expect(screen.queryByText('SAVE')).toBeNull());
  expect(screen.queryByText('Continue')).toBeNull();
});

test("a slow load that began before the save doesn't bring the old formation back", async () => {
  const { edit, press, sees, game, actions } = await openFormations();
  await sees('x2');
  await edit();
  await press('Add: Ken Abe');
  const release = standIn.holdNext(/GET .*formations/);
  let slowLoad: unknown;
  await act(async () => {
    // Kept, not awaited: the request is held, and waiting for it here would never end.
    slowLoad = actions.fetchFormations(game.id);
  });
  await press('SAVE');
  await screen.findByRole('img', { name: 'Ken Abe' });
  // The old load finishes only now, after the save, and its result must not replace the newer
  // formation.
  await act(async () => {
    release();
    await slowLoad;
  });
  expect(screen.getByRole('img', { name: 'Ken Abe' })).toBeOnTheScreen();
});

test("the editor can't be swiped back, and keeps its players after a failed save", async () => {
  const { edit, press, sees, game } = await openFormations();
  await sees('x2');
  // Looks for elements whose `gestureEnabled` is exactly false; those that leave it unset don't
  // count.
  const unswipeable = () => screen.container.queryAll(({ props }) => props.gestureEnabled === false);
  expect(unswipeable()).toHaveLength(0);
  await edit();
  await press('Add: Ken Abe');
  expect(unswipeable()).toHaveLength(1);

  standIn.failNext(/PUT .*formations/, 'offline');
  await press('SAVE');
  await sees(/formation was not saved/i);
  // Added after the failure: the retry has to send the form as it is now, not as it was at the
  // first attempt.
  await press('Add: Rui Lima');
  await press(/^retry$/i);
  await screen.findByRole('img', { name: 'Rui Lima' });
  expect(savedPlaces(game.id)).toHaveLength(3);
});

describe('an editor that is opened again while it is being saved waits for that', () => {
  async function reopen(arrange = () => {}) {
    const app = await openFormations();
    await app.sees('x2');
    await app.edit();
    await app.press('Add: Ken Abe');
    // Runs after Ken is placed and before SAVE, so a fault set here hits this save.
    arrange();
    const release = standIn.holdNext(/GET .*formations/); // the save's own
    await app.press('SAVE');
    await app.back();
    await app.edit();
    await screen.findByText('Saving…');
    await act(async () => release());
    return app;
  }
  const savedPlayers = ({ id }: { id: number }) => savedPlaces(id).map(({ playerId }) => playerId);

  test('and shows what it has stored, which can be put back', async () => {
    const { press, game } = await reopen();
    await fireEvent(await screen.findByRole('button', { name: /^Ken Abe/ }), 'accessibilityTap');
    await press('Return to Sub');
    await screen.findByRole('button', { name: 'Add: Ken Abe' });
    // Taking a player out changes only the form; the row remains until the next save.
    expect(savedPlayers(game)).toContain(memberId('Ken Abe'));
    await press('SAVE');
    await waitFor(() => expect(savedPlayers(game)).toEqual([memberId('Dani Ortega')]));
  });

  test('or else saves that too', async () => {
    const { press, sees, game } = await reopen(() => standIn.failNext(/PUT .*formations/, 'offline'));
    await sees(/formation was not saved/i);
    await press('SAVE');
    // Compared in order: Dani's row was there first and stays in front of Ken's.
    await waitFor(() => expect(savedPlayers(game)).toEqual(['Dani Ortega', 'Ken Abe'].map(memberId)));
  });
});

test('a player who was sent without a reply can be taken out again', async () => {
  const { edit, press, sees, game } = await openFormations();
  await sees('x2');
  await edit();
  await press('Add: Ken Abe');
  standIn.failNext(/PUT .*formations/, 'replyLost');
  // The app can't tell whether Ken was stored, so taking him out has to be sent even though no
  // save of him succeeded.
  await press('SAVE');
  await sees(/formation was not saved/i);
  await fireEvent(screen.getByRole('button', { name: /^Ken Abe/ }), 'accessibilityTap');
  await press('Return to Sub');
  await screen.findByRole('button', { name: 'Add: Ken Abe' });
  await press('SAVE');
  await waitFor(() => expect(savedPlaces(game.id)).toMatchObject([{ playerId: memberId('Dani Ortega') }]));
});

test('a formation isn’t said to be saved for a score that another coach has deleted meanwhile, but is once they begin a new one', async () => {
  const { edit, press, sees, game } = await openFormations();
  await edit();
  await press('Add: Ken Abe');
  const path = `teams/${game.teamId}/events/${game.id}/score`;
  await standIn.as('futsal@example.com', 'DELETE', path);
  await press('SAVE');
  await sees('The formation was not saved.');
  await sees('This game’s score has been deleted.');
  // The refused save must not leave places behind for a score that is gone.
  expect(savedPlaces(game.id)).toEqual([]);
  await standIn.as('futsal@example.com', 'GET', path); // begins one
  await press('SAVE');
  // Dani went with the deleted score and isn't sent again; only Ken, who was placed here, begins
  // the new formation.
  await waitFor(() => expect(savedPlaces(game.id)).toMatchObject([{ playerId: memberId('Ken Abe') }]));
});
