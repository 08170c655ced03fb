/*
 * Drives the lineup editors, pickers and store actions for baseball and softball against the
 * `standIn` server and compares what the user sees with what its tables hold. A test begins with
 * `manageGame`, directly or through `failWithHitter`: it fills the shared `store` and then mounts
 * the app, so the first load already meets those rows. Rows that a test writes to `store`
 * afterwards play the part of another coach or scorer. Faults and held replies have to be queued
 * on `standIn` before the step that makes the matching request. The earlier tests mostly go
 * through the screens, while many later ones call the actions directly to control the timing of
 * saves.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { put } from '@/api/rest';
import { addGuest, renameRow } from '@/store/baseball/lineupRows';
import type { Row } from '../../../../standin/tables';
import { mountApp } from '../../../../test/app';
import { signInAgain, untilQuiet } from '../../../../test/faults/faultTable';
import { markGuidesSeen } from '../../../../test/markGuidesSeen';
import { measureViews } from '../../../../test/measureViews';
import { tapPush } from '../../../../test/pushAndLinkMocks';

/**
 * Read once when the module loads, so the global has to be in place before that. `store` is the
 * same set of tables that the server answers from, which lets a test check a save without asking
 * the app.
 */
const { standIn } = globalThis;
const { store } = standIn;
const BASEBALL = 6;
const SOFTBALL = 10000;

interface Options {
  /**
   * Ends up in the row of game settings, not in the lineup. `saved` can therefore contradict it,
   * and some tests do that on purpose.
   */
  useDH?: boolean;
  sportId?: number;
  /** Our saved lineup: names with their batting order and position. */
  saved?: readonly (readonly [name: string, order: number, position: number])[];
  /**
   * Runs after the saved rows exist and before the app is mounted, so it can look up their ids and
   * its own changes are part of the first load.
   */
  prepare?: (game: Row<'events'>) => void;
}

/** Signs in as the manager of a team whose next game has no score yet. */
async function manageGame({ useDH = false, sportId = BASEBALL, saved = [], prepare }: Options = {}) {
  // The last game in table order, which leaves other games for `addLineupWithHitter` and
  // `otherGameOf` to find.
  const game = store.rows('events').findLast(({ eventType }) => eventType === 'game')!;
  const { teamId, id: eventId } = game;
  // The sport decides how the player who only fields is shown and stored, so it has to be set
  // before the app loads the team.
  store.update('teams', store.get('teams', teamId)!, { sportId });
  store.add('baseballGameSettings', { teamId, eventId, half: true, useDH });
  for (const [playerName, battingOrder, position] of saved) {
    // A name that equals a member's links the row to that member. "Guest" matches nobody and gets
    // 0, which marks a player without membership.
    const player = store.find('members', { teamId, name: playerName })?.id ?? 0;
    store.add('baseballLineups', {
      teamId,
      eventId,
      ours: true,
      player,
      playerName,
      number: '',
      battingOrder,
      position,
    });
  }
  // Has to stay between the saved rows and the mount: earlier, `prepare` would find no lineup, and
  // later, the app might already have loaded without its changes.
  prepare?.(game);
  measureViews();
  const app = await mountApp();
  const press = app.pressEnabled;
  return {
    ...app,
    game,
    press,
    /** Chooses an item of the menu of the floating button. */
    choose: async (item: string) => {
      await press('Add');
      await press(item);
    },
    type: async (label: string, text: string) => {
      // A function rather than a value, because the fields have to be looked up again after a wait
      // or a change. The filter drops other elements that carry the same label.
      const fields = () => screen.queryAllByLabelText(label).filter(({ type }) => type === 'TextInput');
      await waitFor(() => expect(fields()).toHaveLength(1)); // the last sheet may still be closing
      // The field is cleared first because it may hold the old name of a player who is being
      // renamed.
      await app.user.clear(fields()[0]!);
      await app.user.paste(fields()[0]!, text);
    },
    // Reads the server's table, not the state of the app. The triples have the shape of
    // `Options.saved`, so both can be compared directly. Ids are left out: tests about the
    // identity of a player have to read them separately.
    savedLineup: (ours = true) =>
      store
        .where('baseballLineups', { eventId, ours })
        .map(({ playerName, battingOrder, position }) => [playerName, battingOrder, position]),
  };
}
/** To the team's game before this one. */
function addLineupWithHitter({ teamId, startsAt }: Row<'events'>) {
  // Takes the first game in table order that starts before the given one, which needn't be the
  // nearest. The lineup goes there as what "Restore from Previous Lineups" can find.
  const earlier = store.rows('events').find((event) => event.eventType === 'game' && event.startsAt < startsAt)!;
  const common = { teamId, eventId: earlier.id, ours: true };
  // Lee fields at 1 without batting (order 0), and Kim bats first without fielding (position 10).
  // Restored into a game without a designated hitter, this has to become Lee 1/1 and Kim 0/0, on
  // the bench.
  store.add('baseballLineups', { ...common, playerName: 'Lee', battingOrder: 0, position: 1 });
  store.add('baseballLineups', { ...common, playerName: 'Kim', battingOrder: 1, position: 10 });
}
/**
 * Throws if no row can be moved, so `names()` can't be used to check for an empty lineup.
 */
const handles = () => screen.getAllByRole('button', { name: /^Move / });
/** The players in the order in which they are listed. */
const names = () => handles().map(({ props }) => props['aria-label'].slice('Move '.length));
/**
 * Rows are moved and removed through their accessibility actions, which needs no simulated
 * dragging.
 */
const runAction = (element: ReturnType<typeof screen.getByRole>, actionName: string) =>
  fireEvent(element, 'accessibilityAction', { nativeEvent: { actionName } });
/**
 * Moves by one place and doesn't wait for the handle to appear, so a test has to await the list
 * first. The name is the whole label: a player shown with a number needs that too.
 */
const moveUp = (name: string) => runAction(screen.getByRole('button', { name: `Move ${name}` }), 'up');
/**
 * Takes a pattern because the row's label starts with its place. `/^3.*Dee Evans/` thus also
 * checks where the player stands.
 */
const remove = (name: RegExp) => runAction(screen.getByRole('button', { name }), 'action');

// `letter` marks the first pick on the button, and `position` is what the state holds for that
// player. Baseball gives 1, while softball leaves 0 although the player is marked F.
test.each([
  ['baseball', BASEBALL, 'P', 1],
  ['softball', SOFTBALL, 'F', 0],
])('%s: with a designated hitter, the first pick fields and the others bat', async (_, sportId, letter, position) => {
  const { open, game, getState, press, type } = await manageGame({
    useDH: true,
    sportId,
    // Leaves just the members whose names start with one of these prefixes, so the picker has a
    // short, known list. A member without a name counts as unlisted and goes too.
    prepare({ teamId }) {
      const isListed = ({ name = '' }) => /^(Ann|Cy|Dee|Eve|Fay|Gus)/.test(name);
      for (const member of store.where('members', { teamId })) if (!isListed(member)) store.remove('members', member);
    },
  });
  await open('baseballLineups', { gameId: game.id, mode: 'PlayByPlay' });
  await press('Add Team Member to Lineups');
  // The first pick becomes the player who only fields, so the next two get the batting places 1
  // and 2 instead of 2 and 3.
  for (const name of [/Cy Diaz/, /Dee Evans/, /Eve Ford/]) await press(name);
  screen.getByRole('button', { name: new RegExp(`^${letter}.*Cy Diaz`) });
  // A second press takes the pick back and frees place 1. Eve stays at 2, so the next one picked
  // has to fill the gap rather than go to the end.
  await press(/^1.*Dee Evans/);
  await press(/Gus Hall/); // takes the place that is free again

  await press('Add');
  await type('Name', 'Tess Ray');
  await press('OK');
  // A new guest isn't picked by being created. This press puts them behind Eve, at 3.
  await press(/Tess Ray/);
  await press('DONE');
  await waitFor(() => expect(names()).toEqual(['Cy Diaz #3', 'Gus Hall #14', 'Eve Ford #5', 'Tess Ray']));
  // From place 3 to 2, which pushes Eve to 3. The fielding player keeps order 0 and isn't counted.
  await moveUp('Tess Ray');
  // Nothing has been saved at this point, so the order is read from the state of the app and not
  // from the table.
  expect(
    getState().baseballLineups.data.map(({ playerName, ...row }) => [playerName, row.battingOrder, row.position]),
  ).toEqual([
    ['Cy Diaz', 0, position],
    ['Gus Hall', 1, 0],
    ['Tess Ray', 2, 0],
    ['Eve Ford', 3, 0],
  ]);
  // There are three batters here, fewer than the nine that the message asks for, so the editor has
  // to stay where it is.
  await press('NEXT');
  await screen.findByText('Please set 9 or more for batting orders');
});

test('an opponent of placeholders and guests of the same name; a failed save keeps them', async () => {
  const { open, game, choose, press, type, savedLineup } = await manageGame();
  await open('baseballOpponentLineups', { gameId: game.id, mode: 'BoxScore' });
  await choose('Set Placeholder Player');
  // PlayerI is the ninth and last placeholder. Waiting for it makes sure that the guests who
  // follow get the places 10, 11 and 12.
  await screen.findByText('PlayerI');
  // Three guests who differ in their number alone. An edit that looked its player up by name would
  // hit the wrong one.
  for (const number of ['5', '6', '7']) {
    await choose('Create opponent member and add to lineups');
    await type('Name', 'Sam');
    await type('Number', number);
    await press('OK');
  }
  // Opens the second Sam. Just the name is retyped below, so number 6 has to survive and the row
  // becomes "Kim #6".
  await press(/^11.*Sam #6/);
  await type('Name', 'Kim');
  await press('OK');
  await remove(/^12.*Sam #7/);
  expect(names().slice(-3)).toEqual(['PlayerI', 'Sam #5', 'Kim #6']);

  // The pattern names the opponent's path, so a save of our own lineup would not use up the
  // refusal.
  standIn.refuseNext(/PUT .*baseballOpponentLineups/);
  // Leaves the positions out, and the lineup is saved by this. That is why the guests end with
  // position 0, and why the refused request shows "Retry" here.
  await press('Skip');
  await press('Retry');
  await screen.findByText('Scoreboard');
  // After nine placeholders the two remaining guests bat tenth and eleventh. The removed one must
  // not have come back with the retry.
  expect(savedLineup(false).slice(-2)).toEqual([
    ['Sam', 10, 0],
    ['Kim', 11, 0],
  ]);
});

test('the lineup of a saved game: only a change that its recorded plays depend on asks before they are reset', async () => {
  // Two guests of the same name, so a rename has to be tied to the row and not to "Guest".
  const saved = [
    ['Guest', 1, 1],
    ['Guest', 2, 2],
    ['Eve Ford', 3, 8],
  ] as const;
  const { open, game, press, type, savedLineup } = await manageGame({
    saved,
    // One recorded play, there before the app loads. Its row shows later whether a save has reset
    // the plays.
    prepare: ({ id: eventId }) => store.add('baseballMoves', { eventId }),
  });
  const edit = async () => {
    await open('baseballLineupsPositions', { gameId: game.id });
    await screen.findByRole('tab', { name: 'Batting Order' });
  };
  const countPlays = () => store.where('baseballMoves', { eventId: game.id }).length;

  await edit();
  await press(/^2.*Guest/);
  await type('Name', 'Sam');
  await press('OK');
  await press('SAVE');
  await waitFor(() => expect(savedLineup()[1]).toEqual(['Sam', 2, 2]));
  // The editor has to be gone before it is opened again below. Otherwise the next wait for its tab
  // would be met by the old one.
  await waitFor(() => expect(screen.queryByRole('tab', { name: 'Batting Order' })).toBeNull());
  // A new name changes neither order nor position, so the plays still fit and nothing was asked.
  expect(countPlays()).toBe(1);

  await edit();
  // Changes the batting order, which the plays do depend on. The first answer, "Cancel", must
  // leave both the lineup and the plays alone, and the edit must still be there for the second
  // "SAVE".
  await moveUp('Sam');
  await press('SAVE');
  await press('Cancel');
  expect(savedLineup()[0]).toEqual(['Guest', 1, 1]);
  await press('SAVE');
  await press('OK');
  // Sam now bats first but keeps position 2: moving a player changes the order, not the place in
  // the field.
  await waitFor(() => expect(savedLineup()[0]).toEqual(['Sam', 1, 2]));
  expect(countPlays()).toBe(0);
});

test('a lineup is replaced unasked only if nobody loses stats or credits with it', async () => {
  const { open, game, choose, goHome, press, savedLineup } = await manageGame({
    saved: [
      ['Cy Diaz', 1, 1],
      ['Dee Evans', 2, 2],
      ['Eve Ford', 3, 8],
    ],
    prepare(game) {
      const { id: eventId, teamId } = game;
      // Relies on the rows coming back in the order in which `saved` lists them. They exist
      // already, because `prepare` runs after they were added.
      const [cy, dee] = store.where('baseballLineups', { eventId });
      // The win refers to the row of the lineup, while the batting stats below refer to the
      // member. The warning has to find the player's name by either kind of id.
      store.add('scores', { teamId, eventId, new: false, win: cy!.id });
      store.add('boxScoreRows', { eventId, list: 'batting', player: dee!.id, figures: { AB: 3, H: 3 } });
      addLineupWithHitter(game);
    },
  });
  const edit = async () => {
    await open('baseballLineupsPositions', { gameId: game.id });
    await screen.findByRole('button', { name: 'Move Eve Ford' });
  };
  // Moving a player takes nobody out, so the win and the stats stay attached and the save goes
  // through without a question.
  await edit();
  await moveUp('Eve Ford');
  await press('SAVE');
  await waitFor(() => expect(savedLineup()[1]).toEqual(['Eve Ford', 2, 8]));
  await waitFor(() => expect(screen.queryByRole('tab', { name: 'Batting Order' })).toBeNull());

  await edit();
  // Dee is third since the save above. With her row the stats would go, and the warning names them
  // but not Cy's win, as he stays.
  await remove(/^3.*Dee Evans/);
  await press('SAVE');
  await screen.findByText(/will be lost: • Stats: Dee Evans Are/);
  await press('Cancel');
  // Replacing the lineup concerns more than removing one player: the batting order and the win are
  // now listed as well. Their owners might be in the earlier lineup, hence the condition in the
  // text.
  await choose('Restore from Previous Lineups');
  // `String.raw` keeps the backslashes, so the parentheses reach the pattern as literal characters
  // and not as a group.
  const unless = String.raw`\(unless in the previous lineup\)`;
  await screen.findByText(
    new RegExp(`will be lost: • Batting Order • Win: Cy Diaz ${unless} • Stats: Dee Evans ${unless} Are`),
  );
  await press('Cancel');
  // Both warnings were cancelled, so the removal of Dee was not stored either.
  expect(savedLineup()).toHaveLength(3);
  // Written straight to the table, after the app has loaded. The next question shows whether the
  // app asks for the plays again before it warns.
  store.add('baseballMoves', { eventId: game.id });
  await choose('Restore from Previous Lineups');
  // The stats go with the plays.
  await screen.findByText(new RegExp(`Win: Cy Diaz ${unless} • Stats: Dee Evans • The recorded plays Are`));
  await press('OK');
  // That game had a designated hitter, and this one has none.
  await waitFor(() =>
    expect(savedLineup()).toEqual([
      ['Lee', 1, 1],
      ['Kim', 0, 0],
    ]),
  );
  // With the restore stored there is no unfinished edit, so the home screen must not offer to go
  // on with one.
  await goHome();
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

test.each([
  ['NEXT', 'the session ends'],
  ['NEXT', 'the connection is lost'],
  ['SAVE', 'the session ends'],
  ['SAVE', 'a reply is lost'],
])('%s has everybody bat if %s while a lineup with a designated hitter is being restored', async (button, cut) => {
  // The game has no designated hitter while the earlier one has. The server copies the rows as
  // they were, so the app has to make Lee bat, even if it never sees the reply.
  const { open, game, choose, press, savedLineup, actions } = await manageGame({
    saved: [['Cy Diaz', 1, 1]],
    prepare: addLineupWithHitter,
  });
  // "NEXT" and "SAVE" belong to different editors, so the button under test decides which route is
  // opened.
  const openLineup = async (player: string) => {
    if (button === 'NEXT') await open('baseballLineups', { gameId: game.id, mode: 'BoxScore' });
    else await open('baseballLineupsPositions', { gameId: game.id });
    await screen.findByRole('button', { name: `Move ${player}` });
  };
  await openLineup('Cy Diaz');
  // Holds back the reply, not the work. The wait for two rows below proves that the server has
  // already replaced the lineup while the app still knows nothing of it.
  const reply = standIn.holdNext(/GET .*restoreBaseballLineups/);
  await choose('Restore from Previous Lineups');
  await waitFor(() => expect(savedLineup()).toHaveLength(2));
  if (cut === 'the session ends') {
    await signInAgain(actions, reply);
    await openLineup('Lee');
  } else {
    // Patterns are case-sensitive, so this one doesn't match "restoreBaseballLineups". Each of the
    // two requests therefore needs a fault of its own.
    standIn.failNext(/GET .*baseballLineups/, 'offline');
    const isLost = cut === 'the connection is lost';
    if (isLost) standIn.failNext(/GET .*restoreBaseballLineups/, 'offline');
    // Released after the faults are queued. In the other order the app could make its next request
    // before they are in place.
    reply();
    if (isLost) await screen.findByText('The previous lineup was not restored.');
    else await screen.findByRole('button', { name: 'Move Lee' });
  }
  await press(button);
  if (button === 'NEXT') await press('NEXT'); // with the positions
  await untilQuiet();
  // Lee moves from 0 to 1, and Kim, whose position 10 doesn't exist in this game, goes to the
  // bench as 0/0. The copy with the hitter must not be what remains stored.
  expect(savedLineup()).toEqual([
    ['Lee', 1, 1],
    ['Kim', 0, 0],
  ]);
});

// Each list holds the moves of one visit to the editor. The first visit is left with the back
// button, and the second is saved.
test.each([
  ['another player', ['Eve Ford'], ['Dee Evans']],
  ['the same player', ['Eve Ford', 'Fay Green'], ['Dee Evans']],
])(
  'a lineup that the back button has closed is over once %s was moved and saved in an editor that was opened anew',
  async (_, ...moves) => {
    const { open, back, game, press, savedLineup } = await manageGame({
      saved: [
        ['Cy Diaz', 1, 1],
        ['Dee Evans', 2, 2],
        ['Eve Ford', 3, 8],
        ['Fay Green', 4, 7],
      ],
    });
    for (const names of moves) {
      await open('baseballLineupsPositions', { gameId: game.id });
      await screen.findByRole('button', { name: `Move ${names[0]}` });
      // Lets the requests of the opening finish, so that a late reply can't replace the rows after
      // they were moved.
      await untilQuiet();
      for (const name of names) await moveUp(name);
      // Compared by identity, which marks the first round even if two lists had the same content.
      if (names === moves[0]) await back();
    }
    await press('SAVE');
    // One step takes Dee from second to first only if the editor started from the saved order. In
    // the abandoned one Dee was third or fourth and would have reached no more than second.
    await waitFor(() => expect(savedLineup()[0]).toEqual(['Dee Evans', 1, 2]));
    // "Continue" must be gone as well as "SAVE": the save also ends the edit that the back button
    // had left open.
    await waitFor(() => expect(screen.queryByRole('button', { name: /SAVE|Continue/ })).toBeNull());
  },
);

test.each(['is saved', 'turns out to be stored'])(
  'so is one that a push has closed, once it %s in the set-up of the game',
  async (end) => {
    const { open, game, press, savedLineup } = await manageGame({
      saved: [
        ['Cy Diaz', 1, 1],
        ['Dee Evans', 2, 2],
        ['Eve Ford', 3, 8],
      ],
    });
    const tapOnPush = () => act(async () => tapPush({ teamId: `${game.teamId}` }));
    // Here the second visit goes on from the first: Eve moves from 3 to 2, a push closes the
    // editor, and the next step takes her from 2 to 1.
    for (const isLeft of [true, false]) {
      await open('baseballLineups', { gameId: game.id, mode: 'BoxScore' });
      await screen.findByRole('button', { name: 'Move Eve Ford' });
      await untilQuiet();
      await moveUp('Eve Ford');
      if (isLeft) await tapOnPush();
    }
    if (end === 'turns out to be stored') {
      // The server stores the lineup and only its reply gets lost, so the app shows a failure for
      // something that has succeeded. The `i` flag makes the pattern independent of how the path
      // is capitalised.
      standIn.failNext(/PUT .*lineups/i, 'replyLost');
      for (const button of ['NEXT', 'NEXT']) await press(button);
      await screen.findByRole('button', { name: 'Retry' });
      // Closes the editor while the outcome is still open. "Continue" has to lead back to it, and
      // the next "NEXT" finds out that the lineup is already stored.
      await tapOnPush();
      await press('Continue');
      await press('NEXT');
    } else for (const button of ['NEXT', 'NEXT']) await press(button);
    await waitFor(() => expect(savedLineup()[0]).toEqual(['Eve Ford', 1, 8]));
    // Another push after the end. If the edit still counted as unfinished, it would be offered
    // again from here.
    await tapOnPush();
    await untilQuiet();
    expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
  },
);

test.each(['baseballLineups', 'baseballLineupsPositions'] as const)(
  'so is one that its user has put back (%s)',
  async (last) => {
    const { open, game } = await manageGame({
      saved: [
        ['Cy Diaz', 1, 1],
        ['Dee Evans', 2, 2],
      ],
    });
    // The first step makes it Dee, Cy, and the second brings back Cy, Dee. That equals the table,
    // so there is nothing left to save or to go on with, even though the user did edit.
    for (const [route, name] of [
      ['baseballLineups', 'Dee Evans'],
      [last, 'Cy Diaz'],
    ] as const) {
      await open(route, { gameId: game.id, mode: 'BoxScore' });
      await screen.findByRole('button', { name: `Move ${name}` });
      await untilQuiet();
      await moveUp(name);
      // Both visits end by a push and not by a save, so it is the comparison with the saved lineup
      // that has to end the edit.
      await act(async () => tapPush({ teamId: `${game.teamId}` }));
    }
    await untilQuiet();
    expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
  },
);

test('the opponent’s lineup that a push has closed can be gone on with once ours is saved', async () => {
  const { open, game, choose, press, savedLineup } = await manageGame({
    saved: [
      ['Cy Diaz', 1, 1],
      ['Dee Evans', 2, 2],
    ],
  });
  await open('baseballOpponentLineups', { gameId: game.id, mode: 'BoxScore' });
  await choose('Set Placeholder Player');
  await screen.findByText('PlayerI');
  // Leaves the opponent's placeholders unsaved. The save of our lineup below must not clear them,
  // so both sides need their own record of an unfinished edit.
  await act(async () => tapPush({ teamId: `${game.teamId}` }));
  await open('baseballLineupsPositions', { gameId: game.id });
  await screen.findByRole('button', { name: 'Move Dee Evans' });
  await moveUp('Dee Evans');
  await press('SAVE');
  await waitFor(() => expect(savedLineup()[0]).toEqual(['Dee Evans', 1, 2]));
  // Appears after our own save, and has to lead to the opponent's lineup rather than to ours.
  await press('Continue');
  await screen.findByText('PlayerI');
});

test('a position that was given before the back button is still there after a save of the batting order', async () => {
  const { open, back, game, press, savedLineup } = await manageGame({
    saved: [
      ['Cy Diaz', 1, 1],
      ['Dee Evans', 2, 2],
      ['Eve Ford', 3, 8],
    ],
  });
  await open('baseballLineupsPositions', { gameId: game.id, tab: 'positions' });
  // Gives the first player position 6, without saving it.
  await press('SS');
  await back();
  await open('baseballLineupsPositions', { gameId: game.id });
  await screen.findByRole('button', { name: 'Move Eve Ford' });
  await moveUp('Eve Ford');
  // The first "SAVE" stores the new batting order, "Continue" returns to the position left behind
  // by the back button, and the second "SAVE" stores that.
  for (const button of ['SAVE', 'Continue', 'SAVE']) await press(button);
  // Both edits have to be in the result: Cy has 6 from the first visit, and Eve is second from the
  // other one. Dee moves to 3 and keeps position 2.
  await waitFor(() =>
    expect(savedLineup()).toEqual([
      ['Cy Diaz', 1, 6],
      ['Eve Ford', 2, 8],
      ['Dee Evans', 3, 2],
    ]),
  );
  await waitFor(() => expect(screen.queryByRole('button', { name: /SAVE|Continue/ })).toBeNull());
});

test('a lineup doesn’t wait for the recorded plays: while they are unknown, SAVE asks before it drops them', async () => {
  const { open, game, press, savedLineup } = await manageGame({
    saved: [
      ['Cy Diaz', 1, 1],
      ['Dee Evans', 2, 2],
    ],
  });
  // Several failures, so that a repeated load doesn't find the plays after all. They have to
  // remain unknown until "SAVE" is pressed.
  for (let i = 0; i < 5; i++) standIn.failNext(/GET .*plays/, 'offline');
  await open('baseballLineupsPositions', { gameId: game.id });
  await screen.findByRole('button', { name: 'Move Dee Evans' });
  await untilQuiet();
  await moveUp('Dee Evans');
  await press('SAVE');
  // The table holds no plays in this test. The warning comes because the app can't know that, and
  // silence would risk dropping them unasked.
  await screen.findByText(/will be lost: • The recorded plays/);
  await press('OK');
  await waitFor(() => expect(savedLineup()[0]).toEqual(['Dee Evans', 1, 2]));
});

test('a restore that was cut off is made up for, also if the recorded plays load only later', async () => {
  // The rows have a hitter (order 1, position 10) although the game is played without one. This is
  // the state that an interrupted restore leaves in the table.
  const { open, game, actions, getState } = await manageGame({
    saved: [
      ['Cy Diaz', 0, 1],
      ['Dee Evans', 1, 10],
    ],
  });
  for (let i = 0; i < 5; i++) standIn.failNext(/GET .*plays/, 'offline');
  await open('baseballLineupsPositions', { gameId: game.id });
  await screen.findByRole('button', { name: 'Move Dee Evans' });
  await untilQuiet();
  // Fetches again until one load gets through. It ends because every failed request uses up one of
  // the five queued faults.
  while (!getState().baseballPlays.loaded) await act(() => actions.fetchBaseballPlaysByGameId(game.id));
  await screen.findByRole('button', { name: 'Move Dee Evans' });
  // Cy fields at 1 and had order 0. In a game without a designated hitter he has to bat, so 0
  // becomes 1 although the user has edited nothing.
  expect(getState().baseballLineups.data[0]).toMatchObject({ playerName: 'Cy Diaz', battingOrder: 1 });
});

test.each([
  ['save', 'SAVE', /PUT .*baseballLineups/],
  ['restore', 'Restore from Previous Lineups', /GET .*restoreBaseballLineups/],
])('a late "Retry" of a failed %s keeps the plays that another scorer has recorded since', async (what, name, call) => {
  const { open, back, game, choose, press, savedLineup } = await manageGame({
    saved: [
      ['Cy Diaz', 1, 1],
      ['Dee Evans', 2, 2],
    ],
    prepare(event) {
      addLineupWithHitter(event);
      store.add('baseballMoves', { eventId: event.id });
    },
  });
  await open('baseballLineupsPositions', { gameId: game.id });
  await screen.findByRole('button', { name: 'Move Dee Evans' });
  await untilQuiet();
  const isSave = what === 'save';
  // The restore hands over its pattern a second time, so that the request fails more than once
  // before "Retry" is offered. The save needs one failure.
  standIn.failNext(call, 'offline', ...(isSave ? [] : [call]));
  if (isSave) await moveUp('Dee Evans');
  await (isSave ? press : choose)(name);
  await screen.findByText(/will be lost: • The recorded plays/);
  // Consent to losing the one play that exists now. It must not be stretched to the play that is
  // added further down, before the retry.
  await press('OK');
  await screen.findByRole('button', { name: 'Retry' });
  // Makes the retry of a save run without its editor. The restore is retried with the page still
  // open.
  if (isSave) await back();
  store.add('baseballMoves', { eventId: game.id });
  await press('Retry');
  await untilQuiet();
  // A restore would replace the players that the new play refers to, so it stops with a message. A
  // save can still store the order, and leaves the plays alone.
  if (!isSave) await screen.findByText(/^Plays have been recorded since/);
  // Both plays are still there: the one that the user agreed to lose and the one recorded since.
  expect(store.where('baseballMoves', { eventId: game.id })).toHaveLength(2);
  expect(savedLineup()[0]).toEqual(isSave ? ['Dee Evans', 1, 2] : ['Cy Diaz', 1, 1]);
});

test('restoring a lineup asks before it drops the plays that another scorer has begun to record', async () => {
  const { open, game, choose, savedLineup } = await manageGame({
    saved: [['Cy Diaz', 1, 1]],
    prepare: addLineupWithHitter,
  });
  await open('baseballLineupsPositions', { gameId: game.id });
  await screen.findByRole('button', { name: 'Move Cy Diaz' });
  // Lets the app load that there are no plays. The row added next is then news to it, and the
  // restore has to ask the server again before it replaces anything.
  await untilQuiet();
  store.add('baseballMoves', { eventId: game.id });
  await choose('Restore from Previous Lineups');
  await screen.findByText(/will be lost: • The recorded plays/);
  // The question is still open, so the single saved row has to be untouched.
  expect(savedLineup()).toHaveLength(1);
});

test.each([
  ['and nothing is lost: it is restored', false],
  ['and another scorer has begun to record: the user is told', true],
])('the page is closed while a lineup is being restored, %s', async (_, isRecorded) => {
  const { open, back, game, choose, savedLineup } = await manageGame({
    saved: [['Cy Diaz', 1, 1]],
    prepare: addLineupWithHitter,
  });
  await open('baseballLineupsPositions', { gameId: game.id });
  await screen.findByRole('button', { name: 'Move Cy Diaz' });
  await untilQuiet();
  if (isRecorded) store.add('baseballMoves', { eventId: game.id });
  const reply = standIn.holdNext(/GET .*plays/);
  // Empties the log in place, as the server goes on writing to the same array. The wait below must
  // see the request of the restore, not the one from opening the page.
  standIn.calls.length = 0;
  await choose('Restore from Previous Lineups');
  await waitFor(() => expect(standIn.calls.join()).toMatch('plays'));
  // The check for plays is still waiting for its reply. The page that could show a question is
  // gone when the answer arrives.
  await back();
  await act(async () => reply());
  // Nobody can be asked any more, so the restore is given up with a message instead of dropping
  // the plays.
  if (isRecorded) await screen.findByText('The previous lineup was not restored.');
  // Two rows are the earlier lineup, and one is the lineup that was there before.
  await waitFor(() => expect(savedLineup()).toHaveLength(isRecorded ? 1 : 2));
});

test('a designated hitter whom another coach has set up since stays', async () => {
  const { open, back, game, press, savedLineup } = await manageGame({ saved: [['Cy Diaz', 1, 1]] });
  const edit = () => open('baseballLineupsPositions', { gameId: game.id });
  // This first visit lets the app learn that the game has no designated hitter. That knowledge is
  // out of date after the changes below.
  await edit();
  await screen.findByRole('button', { name: 'Move Cy Diaz' });
  await back();
  const { id: eventId, teamId } = game;
  store.update('baseballGameSettings', store.find('baseballGameSettings', { eventId })!, { useDH: true });
  store.remove('baseballLineups', { eventId });
  const common = { teamId, eventId, ours: true };
  store.add('baseballLineups', { ...common, playerName: 'Lee', battingOrder: 0, position: 1 });
  store.add('baseballLineups', { ...common, playerName: 'Kim', battingOrder: 1, position: 10 });
  // The lineup arrives before the new settings do. In between, the app sees a hitter in a game
  // that it still takes to have none, and must not correct that yet.
  const reply = standIn.holdNext(/GET .*baseballGameSettings/);
  await edit();
  await screen.findByRole('button', { name: 'Move Lee' });
  await act(async () => reply());
  await untilQuiet();
  // Would store a wrong correction if one had been made, so the rows are compared after a real
  // save and not just on the screen.
  await press('SAVE');
  await untilQuiet();
  expect(savedLineup()).toEqual([
    ['Lee', 0, 1],
    ['Kim', 1, 10],
  ]);
});

test('a restored lineup keeps its designated hitter if another coach has given this game one since', async () => {
  const { open, back, game, choose, savedLineup } = await manageGame({ prepare: addLineupWithHitter });
  const edit = async () => {
    await open('baseballLineupsPositions', { gameId: game.id });
    await screen.findByText('You have no lineups');
  };
  // The visit before the change leaves the old settings in the app, so the restore has to work
  // with the ones loaded on the second visit.
  await edit();
  await back();
  store.update('baseballGameSettings', store.find('baseballGameSettings', { eventId: game.id })!, { useDH: true });
  await edit();
  await untilQuiet();
  await choose('Restore from Previous Lineups');
  await screen.findByRole('button', { name: 'Move Lee' });
  await untilQuiet();
  // The same rows that other tests expect to become 1/1 and 0/0. Here the game has a designated
  // hitter by now, so they stay as they were copied.
  expect(savedLineup()).toEqual([
    ['Lee', 0, 1],
    ['Kim', 1, 10],
  ]);
});

test('what others have saved since the lineup was opened stays', async () => {
  const { open, game, press, type, savedLineup } = await manageGame({
    saved: [
      ['Cy Diaz', 1, 1],
      ['Guest', 2, 2],
      ['Eve Ford', 3, 8],
    ],
  });
  await open('baseballLineupsPositions', { gameId: game.id });
  await press(/^2.*Guest/);
  await type('Name', 'Sam');
  await press('OK');
  // Skips the first two rows and takes the third, which is Eve's.
  const [, , eve] = store.where('baseballLineups', { eventId: game.id });
  store.update('baseballLineups', eve!, { position: 9 });
  // A copy of Eve's row for a new player: without an id it is added as a row of its own, and
  // `player: 0` makes it a guest.
  store.add('baseballLineups', { ...eve, id: undefined, player: 0, playerName: 'Kim', battingOrder: 4, position: 8 });
  // What the editor shows still has Eve at 8 and no Kim. Sending that as it stands would undo both
  // changes, so the save may only carry over what its user has edited.
  await press('SAVE');
  await waitFor(() =>
    expect(savedLineup()).toEqual([
      ['Cy Diaz', 1, 1],
      ['Sam', 2, 2],
      ['Eve Ford', 3, 9],
      ['Kim', 4, 8],
    ]),
  );
});

/**
 * Matches a request for a single row by the digit after the slash. The patterns that end in `$`
 * match the whole lineup instead, so the two kinds of request can be told apart.
 */
const RENAMING = /PUT .*baseballLineups\/\d/;
// Every case picks a different moment within one save for the other coach's request. The nested
// `afterNext` waits for the rename first and then for the read that follows it.
test.each<[when: string, theySave: (save: () => unknown) => void]>([
  ['before a guest is renamed', (save) => standIn.afterNext(/GET .*baseballLineups$/, save)],
  ['after that', (save) => standIn.afterNext(RENAMING, save)],
  [
    'before the rest is sent',
    (save) => standIn.afterNext(RENAMING, () => standIn.afterNext(/GET .*baseballLineups$/, save)),
  ],
  ['afterwards', (save) => standIn.afterNext(/PUT .*baseballLineups$/, save)],
])('two who save the lineup at the same moment don’t undo each other’s changes: %s', async (_, theySave) => {
  const { game, actions, getState, savedLineup } = await manageGame({
    saved: [
      ['Cy Diaz', 1, 1],
      ['Guest', 2, 2],
      ['Eve Ford', 3, 8],
    ],
  });
  const { id: eventId, teamId } = game;
  // What the other coach has on the screen, taken before either of them saves.
  const asTheyHaveReadIt = store.where('baseballLineups', { eventId });
  await act(async () => actions.fetchBaseballLineups('us', eventId));
  const rows = getState().baseballLineups.data;
  // The row is addressed by its key, as the name is just what changes.
  const renamed = renameRow(rows, rows[1]!.key, { name: 'Sam', number: '' });
  // Kim goes to the end as batter 4 without a position. The save thus contains a rename as well as
  // a new row.
  const edited = addGuest(renamed, { name: 'Kim', number: '' }, { useDH: false, isSoftball: false });
  // Only registers the other save. It runs while `saveBaseballLineup` below is under way.
  theySave(() =>
    put(
      `teams/${teamId}/events/${eventId}/baseballLineups`,
      asTheyHaveReadIt.map(({ player, position, ...entry }) => ({
        ...entry,
        player: { Int64: player, Valid: !!player },
        position: position === 8 ? 9 : position,
      })),
    ),
  );
  await act(() => actions.saveBaseballLineup('us', eventId, edited));
  await waitFor(() =>
    expect(savedLineup()).toEqual([
      ['Cy Diaz', 1, 1],
      ['Sam', 2, 2],
      ['Eve Ford', 3, 9],
      ['Kim', 4, 0],
    ]),
  );
});

test.each([
  ['good', false],
  ['interrupted', true],
])(
  'who enters a lineup at the same moment as another coach is told once that theirs stays: %s line',
  async (_, isCut) => {
    const { game, actions, savedLineup } = await manageGame();
    const { id: eventId, teamId } = game;
    await act(async () => actions.fetchBaseballLineups('us', eventId));
    await act(() => actions.restoreBaseballLineups('us', eventId)); // there is no earlier one
    const rows = addGuest([], { name: 'Lee', number: '' }, { useDH: false, isSoftball: false });
    // The first save succeeds and is replaced right afterwards, as if another coach had sent their
    // first lineup a moment later.
    standIn.afterNext(/PUT .*baseballLineups/, () => {
      store.remove('baseballLineups', { eventId });
      store.add('baseballLineups', { teamId, eventId, ours: true, playerName: 'Kim', battingOrder: 1, position: 2 });
      // Also breaks the next save, by which the app puts its players back. Trying that again must
      // not show the message a second time.
      if (isCut) standIn.failNext(/PUT .*baseballLineups/, 'offline');
    });
    await act(() => actions.saveBaseballLineup('us', eventId, rows));
    await screen.findByText(/^Somebody else has entered one/);
    await act(() => new Promise((done) => setTimeout(done, 3500))); // the app looks twice more
    // Counted after the waiting time, since a repeated message could come with a later look.
    expect(screen.getAllByText(/^Somebody else/)).toHaveLength(1);
    // The other lineup keeps its places, and the lost one isn't thrown away: Lee goes onto the
    // bench as 0/0.
    expect(savedLineup()).toEqual([
      ['Kim', 1, 2],
      ['Lee', 0, 0],
    ]);
  },
);

test.each(['before', 'after'])(
  'who enters a lineup and saves again at once is told if another coach’s has taken its place just %s that',
  async (when) => {
    const { game, actions, getState, savedLineup } = await manageGame();
    const { id: eventId, teamId } = game;
    // Reads the rows anew for each call, so the second save contains Lee as well as Max.
    const add = (name: string) =>
      act(() => {
        const rows = addGuest(
          getState().baseballLineups.data,
          { name, number: '' },
          { useDH: false, isSoftball: false },
        );
        return actions.saveBaseballLineup('us', eventId, rows);
      });
    function replace() {
      store.remove('baseballLineups', { eventId });
      store.add('baseballLineups', { teamId, eventId, ours: true, playerName: 'Kim', battingOrder: 1, position: 2 });
    }
    await act(async () => actions.fetchBaseballLineups('us', eventId));
    // In this case the other lineup arrives between the two saves, and in the other case after the
    // second one. Either way the first save's check is still to come.
    if (when === 'before') standIn.afterNext(/PUT .*baseballLineups/, replace);
    standIn.slowNext(/PUT .*baseballLineups/, 500); // it is looked at again after as long as it took
    await add('Lee');
    if (when === 'after') standIn.afterNext(/PUT .*baseballLineups/, replace);
    await add('Max');
    await screen.findByText(/^Somebody else has entered one/, {}, { timeout: 4000 });
    // Long enough for the checks of both saves, which together must give one message and not two.
    await act(() => new Promise((done) => setTimeout(done, 4000)));
    expect(screen.getAllByText(/^Somebody else/)).toHaveLength(1);
    expect(savedLineup()[0]).toEqual(['Kim', 1, 2]);
    // Only the first place is compared exactly. The order of the two displaced players is left
    // open.
    expect(savedLineup().map(([name]) => name)).toEqual(expect.arrayContaining(['Lee', 'Max']));
  },
);

const otherGameOf = (eventId: number) =>
  store.rows('events').find(({ eventType, id }) => eventType === 'game' && id !== eventId)!.id;
test.each(['renames a guest', 'saves positions', 'saves positions and opens another game'])(
  'who %s just after entering a lineup isn’t told of somebody else',
  async (what) => {
    const { game, actions, getState } = await manageGame();
    await act(async () => actions.fetchBaseballLineups('us', game.id));
    const rows = addGuest([], { name: 'Lee', number: '' }, { useDH: false, isSoftball: false });
    await act(() => actions.saveBaseballLineup('us', game.id, rows));
    // The guest as the app holds them after the save. The following edit must be tied to this row
    // and not to the one built by `addGuest`.
    const [guest] = getState().baseballLineups.data;
    if (what === 'renames a guest')
      await act(() => actions.updateBaseballSingleLineup('us', game.id, guest!, { name: 'Max', number: '' }));
    else {
      await act(() => actions.saveBaseballLineup('us', game.id, [{ ...guest!, position: 3 }]));
      // Replaces the lineup in the state while the first game's save is still to be looked at. Its
      // check must not compare the other game's rows with it.
      if (what !== 'saves positions') await act(async () => actions.fetchBaseballLineups('us', otherGameOf(game.id)));
    }
    await act(() => new Promise((done) => setTimeout(done, 3500)));
    // The stored lineup differs from what was first sent, but through the same user's own later
    // save. That has to be recognised as theirs.
    expect(screen.queryByText(/^Somebody else/)).toBeNull();
  },
);

test('who saves another game’s lineup before somebody else’s takes the place of theirs finds only their own players on the bench', async () => {
  const { game, actions, savedLineup } = await manageGame();
  const { id: eventId, teamId } = game;
  const enter = async (gameId: number, name: string) => {
    await act(async () => actions.fetchBaseballLineups('us', gameId));
    const rows = addGuest([], { name, number: '' }, { useDH: false, isSoftball: false });
    await act(() => actions.saveBaseballLineup('us', gameId, rows));
  };
  // The saves follow each other quickly, so the check of the first one is still pending when the
  // second game's lineup is stored.
  await enter(eventId, 'Lee');
  await enter(otherGameOf(eventId), 'Max');
  await act(async () => actions.fetchBaseballLineups('us', eventId));
  store.remove('baseballLineups', { eventId });
  store.add('baseballLineups', { teamId, eventId, ours: true, playerName: 'Kim', battingOrder: 1, position: 2 });
  await screen.findByText(/^Somebody else has entered one/, {}, { timeout: 4000 });
  await untilQuiet();
  // Lee was entered in this game and goes onto the bench. Max belongs to the other one and must
  // not turn up here.
  expect(savedLineup()).toEqual([
    ['Kim', 1, 2],
    ['Lee', 0, 0],
  ]);
});

test.each([
  ['is back once they have changed theirs back', false, [1, 2, 9]],
  ['stays away in the game that has begun, where it would count as a play', true, [2, 1, 8]],
])('what a coach’s save without a reply has undone of another’s lineup %s', async (_, hasBegun, positions) => {
  const { game, actions, getState, press, savedLineup } = await manageGame({
    saved: [
      ['Cy Diaz', 1, 1],
      ['Dee Evans', 2, 2],
      ['Eve Ford', 3, 8],
    ],
  });
  const { id: eventId } = game;
  // Assigns positions by the index of the row and saves through the state, as the editor does. It
  // needs as many positions as there are rows.
  const place = (...positions: number[]) =>
    act(async () => {
      const rows = getState().baseballLineups.data.map((row, i) => ({ ...row, position: positions[i]! }));
      actions.setBaseballLineups('us', rows);
      await actions.updateBaseballLineups('us', eventId);
    });
  await act(async () => actions.fetchBaseballLineups('us', eventId));
  // Eve changes from 8 to 9 just after the save has read the lineup. What it then sends still has
  // 8, and so undoes the change.
  standIn.afterNext(/GET .*baseballLineups$/, () =>
    store.update('baseballLineups', store.find('baseballLineups', { eventId, playerName: 'Eve Ford' })!, {
      position: 9,
    }),
  );
  // The undoing save is stored without the app learning of it, and the read that could tell is
  // refused. The app is left unsure of what the table holds.
  standIn.failNext(/PUT .*baseballLineups/, 'replyLost');
  standIn.afterNext(/PUT .*baseballLineups/, () => standIn.refuseNext(/GET .*baseballLineups$/, 400));
  await place(2, 1, 8);
  expect(savedLineup().map((row) => row[2])).toEqual([2, 1, 8]);
  if (hasBegun) {
    store.add('baseballMoves', { eventId });
    await press('Retry');
    await untilQuiet();
  } else await place(1, 2, 8);
  // Once a play is recorded, giving Eve 9 again would be a change during the game, so the retry
  // leaves 2, 1, 8.
  expect(savedLineup().map((row) => row[2])).toEqual(positions);
  // One play or none, the same number as before: neither way may the save add or drop a play.
  expect(store.where('baseballMoves', { eventId })).toHaveLength(Number(hasBegun));
});

test('a save isn’t repeated if the user has changed something back since', async () => {
  const { game, actions, getState } = await manageGame({
    saved: [
      ['Cy Diaz', 1, 1],
      ['Eve Ford', 2, 8],
    ],
  });
  await act(async () => actions.fetchBaseballLineups('us', game.id));
  const place = async (...positions: number[]) => {
    const rows = getState().baseballLineups.data.map((row, i) => ({ ...row, position: positions[i]! }));
    await act(() => actions.saveBaseballLineup('us', game.id, rows));
  };
  // Cy goes to 7 and, in the next save, back to 1, while Eve goes from 8 to 9. A check that still
  // held on to the first save would find its 7 missing and send it once more.
  await place(7, 8);
  await place(1, 9);
  await act(() => new Promise((done) => setTimeout(done, 1100))); // until both saves have been looked at once more
  await untilQuiet();
  // A third request would be that repetition. Renames and reads don't matter here, as the test
  // makes none of the former and filters out the latter.
  expect(standIn.calls.filter((call) => /PUT .*baseballLineups/.test(call))).toHaveLength(2);
});

test('who gives up the designated hitter just after saving the lineups is neither overruled nor told of somebody else', async () => {
  const { game, actions, getState, savedLineup } = await manageGame({ useDH: true, saved: [['Cy Diaz', 1, 3]] });
  const rules = { useDH: true, isSoftball: false };
  for (const side of ['us', 'opponent'] as const) {
    await act(async () => actions.fetchBaseballLineups(side, game.id));
    const { data } = getState()[side === 'us' ? 'baseballLineups' : 'baseballOpponentLineups'];
    // With a designated hitter the first guest added takes the free place of the pitcher, position
    // 1 with order 0. Lee then bats behind whoever is there.
    const rows = ['Kim', 'Lee'].reduce((all, name) => addGuest(all, { name, number: '' }, rules), data);
    const withHitter = rows.map((row) => (row.playerName === 'Lee' ? { ...row, position: 10 } : row));
    await act(() => actions.saveBaseballLineup(side, game.id, withHitter));
  }
  await act(async () => actions.fetchBaseballGameSettings(game.id));
  // The form has to be filled from the current settings before one field is changed, and the
  // update sends the form. These steps depend on their order.
  await act(async () => {
    actions.setBaseballGameSettingsFormData(game.id);
    actions.change('baseballGameSettings.formData.useDH', false);
    await actions.updateBaseballGameSettings(game.id);
  });
  await act(() => new Promise((done) => setTimeout(done, 3500))); // until the lineups have been looked at twice
  // Kim takes over the hitter's place in the batting order: Kim goes from 0/1 to 2/1, and Lee from
  // 2/10 to 0/0. The checks of the earlier saves must not bring the hitter back.
  expect(savedLineup()).toEqual([
    ['Cy Diaz', 1, 3],
    ['Kim', 2, 1],
    ['Lee', 0, 0],
  ]);
  expect(savedLineup(false)).toEqual([
    ['Kim', 1, 1],
    ['Lee', 0, 0],
  ]);
  expect(screen.queryByText(/^Somebody else/)).toBeNull();
});

/** Max comes as the pitcher, who doesn't bat, and Kim as a batter. The lineup isn't saved, and its "Retry" is offered. */
async function failWithHitter(fault: 'offline' | 'replyLost', saved: Options['saved']) {
  const app = await manageGame({ useDH: true, saved });
  const { game, actions, getState } = app;
  await act(async () => actions.fetchBaseballGameSettings(game.id));
  await act(async () => actions.fetchBaseballLineups('us', game.id));
  // Drops the player who only fields, so that the place is free for Max. Without this he would be
  // added as one more batter.
  const others = getState().baseballLineups.data.filter(({ isFP }) => !isFP);
  const rules = { useDH: true, isSoftball: false };
  const rows = ['Max', 'Kim'].reduce((all, name) => addGuest(all, { name, number: '' }, rules), others);
  // Queued after the loads and right before the save. With "offline" the table stays as it was,
  // whereas "replyLost" stores the lineup and hides that.
  standIn.failNext(/PUT .*baseballLineups/, fault);
  await act(() => actions.saveBaseballLineup('us', game.id, rows));
  return app;
}
const withHitter = [
  ['Cy Diaz', 0, 1],
  ['Eve Ford', 1, 10],
] as const;

test.each([
  [
    'another pitcher bats in that one’s place',
    'offline',
    withHitter,
    [
      ['Max', 1, 1],
      ['Kim', 2, 0],
      ['Eve Ford', 0, 0],
    ],
  ],
  [
    'one that was stored all the same isn’t somebody else’s',
    'replyLost',
    [],
    [
      ['Kim', 1, 0],
      ['Max', 2, 1],
    ],
  ],
  [
    'nor is the first one',
    'offline',
    [],
    [
      ['Kim', 1, 0],
      ['Max', 2, 1],
    ],
  ],
] as const)(
  'a lineup that failed to save has no designated hitter if the game is played without one since: %s',
  async (_, fault, saved, expected) => {
    const { game, actions, press, savedLineup } = await failWithHitter(fault, saved);
    // The failed lineup still contains its order-0 pitcher. Its retry has to follow the settings
    // as they are now, not as they were when it was built.
    await act(async () => {
      actions.setBaseballGameSettingsFormData(game.id);
      actions.change('baseballGameSettings.formData.useDH', false);
      await actions.updateBaseballGameSettings(game.id);
    });
    await press('Retry');
    await act(() => new Promise((done) => setTimeout(done, 3500))); // until the lineup has been looked at twice
    // In the cases that start empty there is no hitter whose place could be taken over. Kim
    // therefore stays first, and Max bats behind as 2.
    expect(savedLineup()).toEqual(expected);
    expect(screen.queryByText(/^Somebody else/)).toBeNull();
  },
);

test('a lineup that failed to save keeps its designated hitter while the game’s settings can’t load', async () => {
  const { game, actions, getState, press, savedLineup } = await failWithHitter('offline', withHitter);
  const rules = { useDH: true, isSoftball: false };
  const rows = addGuest(getState().baseballLineups.data, { name: 'Lee', number: '' }, rules);
  // A second save, after the queued fault is used up. Lee gets place 2, which Kim had in the
  // failed one.
  await act(() => actions.saveBaseballLineup('us', game.id, rows));
  standIn.failNext(/GET .*baseballGameSettings/, 'offline');
  await act(async () => {
    // Takes away the settings, and the failed load keeps them unknown. The retry must not read
    // that as a game without a designated hitter.
    actions.clearBaseballGameSettings(); // as after another team
    await actions.fetchBaseballGameSettings(game.id);
  });
  await press('Retry');
  await untilQuiet();
  // Max keeps order 0 and Eve position 10. Kim comes back behind Lee, as 3.
  expect(savedLineup()).toEqual([
    ['Max', 0, 1],
    ['Eve Ford', 1, 10],
    ['Lee', 2, 0],
    ['Kim', 3, 0],
  ]);
});

test('guests keep their own stats when they are renamed and change places, also two of the same name', async () => {
  const guests = ['PlayerA', 'PlayerB', 'Kim', 'Kim', 'Max'];
  const { open, game, press, type } = await manageGame({ saved: guests.map((name, i) => [name, i + 1, 0] as const) });
  // Stats hang on the id of a row, so the ids show whether a saved guest is still the same one,
  // whatever the name says.
  const getIds = () => store.where('baseballLineups', { eventId: game.id, ours: true }).map(({ id }) => id);
  const [a, b, kim, otherKim] = getIds();
  await open('baseballLineupsPositions', { gameId: game.id });
  await remove(/^5.*Max/);
  for (const [old, name] of [
    [/^1.*PlayerA/, 'Lee'],
    [/^2.*PlayerB/, 'Max'], // like the one who was removed
  ] as const) {
    await press(old);
    await type('Name', name);
    await press('OK');
  }
  await moveUp('Max');
  // Addressed by place, since both handles read "Move Kim". Index 3 is the fourth player, who
  // moves to third.
  await runAction(handles()[3]!, 'up'); // the other Kim
  await press('SAVE');
  // Max is the former PlayerB and must have that id, not the one of the removed Max. The two Kims
  // have to swap ids, although their names look unchanged.
  await waitFor(() => expect(getIds()).toEqual([b, a, otherKim, kim]));
});

test('a new guest whose save got no reply is the same player after a retry', async () => {
  const { press, game, getState, actions } = await manageGame({ saved: [['Max', 1, 1]] });
  const getIds = () => store.where('baseballLineups', { eventId: game.id }).map(({ id }) => id);
  await act(async () => actions.fetchBaseballLineups('us', game.id));
  const rules = { useDH: false, isSoftball: false };
  standIn.failNext(/PUT .*baseballLineups/, 'replyLost');
  await act(async () => {
    const rows = addGuest(getState().baseballLineups.data, { name: 'Kim', number: '' }, rules);
    await actions.saveBaseballLineup('us', game.id, rows);
  });
  // Taken before the retry. The reply was lost but the row is stored, so Kim has an id that the
  // app doesn't know yet.
  const ids = getIds();
  await press('Retry');
  // Waits until the app has taken over the saved lineup with both players. The ids are compared
  // after that, because a retry that added Kim anew would change them.
  await waitFor(() => expect(getState().baseballLineups.backupData).toHaveLength(2));
  expect(getIds()).toEqual(ids);
});

test.each(['in view', 'under a push'])(
  'a batter who is moved back after a lost reply is saved so: the save failed %s',
  async (where) => {
    const { openModal, press, game, savedLineup, back, getState } = await manageGame({
      saved: [
        ['Cy Diaz', 1, 1],
        ['Dee Evans', 2, 2],
      ],
    });
    await markGuidesSeen();
    await openModal('baseballLineupsPositions', { gameId: game.id });
    await screen.findByRole('button', { name: 'Move Dee Evans' });
    await untilQuiet();
    await moveUp('Dee Evans');
    // Both apply to the same request: the lineup is stored, its answer is held back, and when it
    // is released it arrives as a failure.
    standIn.failNext(/PUT .*lineups/i, 'replyLost');
    const answer = standIn.holdNext(/PUT .*lineups/i);
    await press('SAVE');
    await untilQuiet();
    if (where === 'under a push')
      await act(async () => tapPush({ teamId: `${game.teamId}`, type: 'events', id: `${game.id}` }));
    await act(async () => answer());
    await untilQuiet();
    // The server has the moved order while the app believes that the save failed. Moving back now
    // makes a lineup equal to the one that was loaded, but not to the stored one.
    expect(savedLineup()[0]).toEqual(['Dee Evans', 1, 2]);
    // Keeps the app from finding out what is stored before the batter has been moved back.
    const reconnect = standIn.cutLine();
    if (where === 'under a push') await back();
    await moveUp('Cy Diaz');
    reconnect();
    await press('SAVE');
    // The editor was opened as a modal, so its closing leaves the feed alone. This shows that the
    // save was accepted.
    await waitFor(() => expect(getState().route.names).toEqual(['feed']));
    // The original order has to be sent although it looks unchanged. Otherwise the first save
    // would remain in the table.
    expect(savedLineup()[0]).toEqual(['Cy Diaz', 1, 1]);
  },
);

test('a player who was taken out stays out if "Retry" has saved that after the editor was left', async () => {
  const { open, game, press, back, savedLineup } = await manageGame({
    saved: [
      ['Cy Diaz', 1, 1],
      ['Dee Evans', 2, 2],
      ['Eve Ford', 3, 8],
    ],
  });
  const edit = async () => {
    await open('baseballLineupsPositions', { gameId: game.id });
    await screen.findByRole('button', { name: 'Move Dee Evans' });
    await untilQuiet();
  };
  await edit();
  await remove(/^3.*Eve Ford/);
  standIn.failNext(/PUT .*baseballLineups/, 'offline');
  await press('SAVE');
  await screen.findByRole('button', { name: 'Retry' });
  // The retry below has no editor to update, so the next one must not open with what the old one
  // had loaded.
  await back();
  await press('Retry');
  await waitFor(() => expect(savedLineup()).toHaveLength(2));
  await edit();
  await moveUp('Dee Evans');
  await press('SAVE');
  await waitFor(() => expect(savedLineup()[0]).toEqual(['Dee Evans', 1, 2]));
  // Moving Dee and saving again must not send Eve along from an outdated list.
  expect(savedLineup()).toHaveLength(2);
});

test('a "Retry" of a name and number that were typed in the recorder leaves what was corrected in the lineup since', async () => {
  const { game, actions, getState, press } = await manageGame({ saved: [['Guest', 1, 1]] });
  // Saves the way the lineup editor does, through the state and the whole lineup, while the failed
  // request was for a single player.
  const correct = (player: { name: string; number: string }) =>
    act(async () => {
      const [guest] = getState().baseballLineups.data;
      actions.setBaseballLineups('us', renameRow([guest!], guest!.key, player));
      await actions.updateBaseballLineups('us', game.id);
    });
  await act(async () => actions.fetchBaseballLineups('us', game.id));
  standIn.failNext(/PUT .*baseballLineups/, 'offline');
  await act(async () => {
    const [guest] = getState().baseballLineups.data;
    await actions.updateBaseballSingleLineup('us', game.id, guest!, { name: 'Sam', number: '7' });
  });
  // Changes the number only, as the name in the table is still "Guest". The retry may then set the
  // name to "Sam" but must not replace 8 by its older 7.
  await correct({ name: 'Guest', number: '8' });
  await press('Retry');
  await waitFor(() => expect(store.find('baseballLineups', { eventId: game.id })).toMatchObject({ playerName: 'Sam' }));
  expect(store.find('baseballLineups', { eventId: game.id })).toMatchObject({ number: '8' });
});

test('a "Retry" of a guest’s new name finds them if somebody has entered them again since', async () => {
  const { game, actions, getState, press } = await manageGame({ saved: [['Guest', 1, 1]] });
  await act(async () => actions.fetchBaseballLineups('us', game.id));
  standIn.failNext(/PUT .*baseballLineups/, 'replyLost');
  const [guest] = getState().baseballLineups.data;
  await act(() => actions.updateBaseballSingleLineup('us', game.id, guest!, { name: 'Sam', number: '' }));
  // Adds the same entry again under a new id. The retry still refers to the old row, and has to
  // find the guest by what the entry says.
  const { id: _, ...entry } = store.find('baseballLineups', { eventId: game.id, playerName: 'Sam' })!;
  store.remove('baseballLineups', { eventId: game.id });
  store.add('baseballLineups', entry);
  await press('Retry');
  await untilQuiet();
  // Without that, the retry would end in a message that the name was not saved, though the table
  // has it.
  expect(screen.queryByText(/not saved/)).toBeNull();
  expect(getState().baseballLineups.replaceable).toMatchObject([{ playerName: 'Sam' }]); // as the recorder lists them
});

test('a "Retry" of a lineup leaves a name that was typed in the recorder since; a later lineup withdraws it', async () => {
  const { game, actions, getState, press } = await manageGame({
    saved: [
      ['Guest', 1, 1],
      ['Kim', 2, 2],
    ],
  });
  const rows = () => getState().baseballLineups.data;
  // `place` counts the rows from 0. The rows are read when the call is made, so a later edit
  // starts from what the app shows by then.
  const saveLineup = (place: number, player: { name: string; number: string }) =>
    act(async () => {
      actions.setBaseballLineups('us', renameRow(rows(), rows()[place]!.key, player));
      await actions.updateBaseballLineups('us', game.id);
    });
  // Cuts the whole connection for the time of the save, so later requests of the same save fail
  // too. Dropping the edits leaves the failed save with its "Retry" but takes the new name out of
  // the list.
  const failToSave: typeof saveLineup = async (...edit) => {
    const reconnect = standIn.cutLine();
    await saveLineup(...edit);
    reconnect();
    await act(async () => actions.dropBaseballLineupEdits('us', game.id)); // as when its form closes
  };
  const savedNames = () =>
    store.where('baseballLineups', { eventId: game.id }).map(({ playerName, number }) => `${playerName} ${number}`);
  await act(async () => actions.fetchBaseballLineups('us', game.id));
  await failToSave(0, { name: 'Sam', number: '7' });
  await act(() => actions.updateBaseballSingleLineup('us', game.id, rows()[0]!, { name: 'Lee', number: '' }));
  await press('Retry');
  // The name typed later wins over "Sam", while number 7, which that edit left empty, still comes
  // from the retry.
  await waitFor(() => expect(savedNames()).toEqual(['Lee 7', 'Kim ']));

  await failToSave(0, { name: 'Max', number: '7' });
  await failToSave(1, { name: 'Joe', number: '' });
  // A lineup that does get saved replaces the offers of the two failed ones. "Max" and "Joe" are
  // gone for good, and the first row stays "Lee 7".
  await saveLineup(1, { name: 'Kim', number: '8' });
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull());
  expect(savedNames()).toEqual(['Lee 7', 'Kim 8']);
});

test('substitutes are saved at once, and a retry doesn’t add them twice', async () => {
  const { open, game, press, savedLineup } = await manageGame({
    saved: [['Cy Diaz', 1, 1]],
    // Without the answers about attendance nobody is moved to the top of the picker.
    prepare: ({ id: eventId }) => store.remove('attendances', { eventId }), // whoever is coming is listed first
  });
  await open('addBaseballBenchMembers', { gameId: game.id });
  await press(/Dee Evans/);
  await press(/Eve Ford/);
  expect(screen.queryByRole('button', { name: /Cy Diaz/ })).toBeNull();
  standIn.failNext(/PUT .*baseballLineups/, 'offline');
  await press('DONE');
  await press('Retry');
  // The exact comparison would fail on a substitute who was stored twice. Both come as 0/0,
  // without a place in the order or the field.
  await waitFor(() =>
    expect(savedLineup()).toEqual([
      ['Cy Diaz', 1, 1],
      ['Dee Evans', 0, 0],
      ['Eve Ford', 0, 0],
    ]),
  );
});

test('who was picked before a push of another team is saved, also if the list can’t be loaded again', async () => {
  const owls = (await standIn.as('ann@example.com', 'POST', 'teams', {
    name: 'Night Owls',
    sportId: 2,
  })) as Row<'teams'>;
  const { open, game, press, savedLineup } = await manageGame({ saved: [['Cy Diaz', 1, 1]] });
  await open('addBaseballBenchMembers', { gameId: game.id });
  await press(/Dee Evans/);
  // The push belongs to another team, so the app leaves this one and its picker. "Continue" has to
  // bring back the team as well as the ticks.
  await act(async () => tapPush({ teamId: `${owls.id}` }));
  standIn.failNext(/GET .*rosters/, 'offline');
  await press('Continue');
  // The list itself is missing here, and "DONE" has to work with the player who was ticked before.
  await screen.findByText('Retry');
  await press('DONE');
  await waitFor(() => expect(savedLineup()).toContainEqual(['Dee Evans', 0, 0]));
});

test('who was renamed since the tick goes onto the bench by the new name, and who was removed not at all', async () => {
  const { actions, open, game, press, savedLineup } = await manageGame({ saved: [['Cy Diaz', 1, 1]] });
  await open('addBaseballBenchMembers', { gameId: game.id });
  await press(/Dee Evans/);
  await press(/Eve Ford/);
  store.remove('members', { teamId: game.teamId, name: 'Dee Evans' });
  store.update('members', store.find('members', { teamId: game.teamId, name: 'Eve Ford' })!, { name: 'Eve Marsh' });
  // Brings the changes into the picker while its ticks stand. These have to follow the member, not
  // the name that was shown.
  await act(() => actions.fetchBaseballRosters(game.id));
  await press('DONE');
  // Cy and one substitute. A third row would mean that the removed member was saved as well.
  await waitFor(() => expect(savedLineup()).toHaveLength(2));
  expect(savedLineup()).toContainEqual(['Eve Marsh', 0, 0]);
});

test('a failed load of the members offers another try, and a failed restore keeps the lineup', async () => {
  const { open, game, choose, press, back } = await manageGame({ saved: [['Cy Diaz', 1, 1]] });
  await open('baseballLineups', { gameId: game.id, mode: 'PlayByPlay' });
  standIn.refuseNext(/GET .*restoreBaseballLineups/);
  await choose('Restore from Previous Lineups');
  await screen.findByText('The previous lineup was not restored.');
  await press('Dismiss');
  expect(names()).toEqual(['Cy Diaz']);

  // Affects the picker that opens next and not the lineup beneath it, which has to be unchanged
  // after going back.
  standIn.refuseNext(/GET .*rosters/);
  await choose('Add Team Member to Lineups');
  await press('Retry');
  await screen.findByRole('button', { name: /Dee Evans/ });
  await back();
  expect(names()).toEqual(['Cy Diaz']);
});

test('a failed restore offers another try only if that can help, and only until the lineup is edited', async () => {
  const { open, game, choose, press } = await manageGame({ saved: [['Cy Diaz', 1, 1]] });
  const failure = 'The previous lineup was not restored.';
  await open('baseballLineups', { gameId: game.id, mode: 'BoxScore' });
  await choose('Restore from Previous Lineups');
  await screen.findByText(failure); // there is no earlier lineup
  // A repetition would get the same answer, so only "Dismiss" makes sense here.
  expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull();
  await press('Dismiss');

  // Two failures, because one may be made up for by the app before the user gets to see anything.
  for (let attempt = 0; attempt < 2; attempt++) standIn.failNext(/GET .*restoreBaseballLineups/, 'offline');
  await choose('Restore from Previous Lineups');
  await screen.findByRole('button', { name: 'Retry' });
  // A retry from here on would overwrite this edit, so the offer has to disappear with the first
  // change.
  await remove(/^1.*Cy Diaz/);
  await waitFor(() => expect(screen.queryByText(failure)).toBeNull());
});

// The two patterns stop a save at its beginning, before anything is stored, and at its end, when
// the table already has it. Closing the editor must not matter in either case.
test.each([
  ['first', /GET .*(plays|baseballLineups)/],
  ['last', /PUT .*baseballLineups/],
])('an editor that is closed while a save waits for its %s reply opens again with what was saved', async (_, slow) => {
  const { open, game, press, back, savedLineup } = await manageGame({
    saved: [
      ['Cy Diaz', 1, 1],
      ['Dee Evans', 2, 2],
    ],
  });
  const edit = async () => {
    await open('baseballLineupsPositions', { gameId: game.id });
    await screen.findByRole('tab', { name: 'Batting Order' });
  };
  await edit();
  await untilQuiet();
  await moveUp('Dee Evans');
  // Queued after the editor has finished loading. Earlier, the first pattern would catch the
  // requests of the opening.
  const release = standIn.holdNext(slow);
  await press('SAVE');
  await back();
  release();
  await waitFor(() => expect(savedLineup()[0]).toEqual(['Dee Evans', 1, 2]));
  await edit();
  // Waits for the list to be right, as the editor may have to load it first.
  await waitFor(() => expect(names()).toEqual(['Dee Evans', 'Cy Diaz']));
});

test('"Retry" saves the lineup with the players that are being picked for it', async () => {
  const { open, game, press, choose, savedLineup } = await manageGame({
    saved: [
      ['Cy Diaz', 1, 1],
      ['Dee Evans', 2, 2],
    ],
  });
  await open('baseballLineupsPositions', { gameId: game.id });
  await screen.findByRole('tab', { name: 'Batting Order' });
  await moveUp('Dee Evans');
  standIn.failNext(/PUT .*baseballLineups/, 'offline');
  await press('SAVE');
  await screen.findByText('Retry');
  await choose('Add Team Member to Lineups');
  // Ticked but not confirmed with "DONE". The retry has to include Hal behind the two batters.
  await press(/Hal Ito/);
  await press('Retry');
  await waitFor(() => expect(savedLineup().map(([name]) => name)).toEqual(['Dee Evans', 'Cy Diaz', 'Hal Ito']));
});

test('who was ticked before the back button bats behind who has got that place since', async () => {
  const { actions, open, game, press, choose, back } = await manageGame();
  await open('baseballLineups', { gameId: game.id, mode: 'BoxScore' });
  await press('Add Team Member to Lineups');
  for (const name of [/Cy Diaz/, /Dee Evans/]) await press(name);
  await back();
  const rows = addGuest([], { name: 'Lee', number: '' }, { useDH: false, isSoftball: false });
  // Puts Lee into place 1 while the picker is closed. The kept ticks were shown as 1 and 2 before
  // and have to become 2 and 3.
  await act(async () => actions.setBaseballLineups('us', rows));
  await choose('Add Team Member to Lineups');
  await press('DONE');
  await screen.findByRole('button', { name: /^3.*Dee Evans/ });
  for (const name of [/^1.*Lee/, /^2.*Cy Diaz/]) screen.getByRole('button', { name });
});

test('a batting order in the making outlasts a look at another game’s', async () => {
  const { open, game, press, back } = await manageGame();
  const other = store.rows('events').find(({ id, eventType }) => eventType === 'game' && id !== game.id)!;
  await open('baseballLineups', { gameId: game.id, mode: 'PlayByPlay' });
  await press('Add Team Member to Lineups');
  for (const name of [/Cy Diaz/, /Dee Evans/]) await press(name);
  await press('DONE');
  await back();
  await open('baseballLineupsPositions', { gameId: other.id });
  // The other game's lineup is empty and has taken the place of this one on the screen. The
  // unsaved order has to be kept apart from it.
  await screen.findByText('You have no lineups');
  await back();
  await open('baseballLineups', { gameId: game.id, mode: 'PlayByPlay' });
  await waitFor(() => expect(names()).toEqual(['Cy Diaz #3', 'Dee Evans #21']));
});

test('substitutes that a retry has saved after the picker closed stay in the lineup, and nothing is left to go on with', async () => {
  const { open, game, press, back, savedLineup } = await manageGame({ saved: [['Cy Diaz', 1, 1]] });
  await open('baseballLineups', { gameId: game.id, mode: 'BoxScore' });
  await screen.findByRole('button', { name: 'Move Cy Diaz' });
  // Opens on top of the lineup, which stays mounted below and has to show the substitute when the
  // picker has gone.
  await open('addBaseballBenchMembers', { gameId: game.id });
  await press(/Dee Evans/);
  standIn.failNext(/PUT .*baseballLineups/, 'offline');
  await press('DONE');
  await screen.findByText('Retry');
  await back();
  await press('Retry');
  await waitFor(() => expect(savedLineup()).toHaveLength(2));
  await waitFor(() => expect(names()).toEqual(['Cy Diaz', 'Dee Evans #21']));
  // Leaves the lineup as well. The substitute is stored, so the difference from what was first
  // loaded must not count as an unfinished edit.
  await back();
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

test('a failed load of the game offers another try to the opponent’s picker', async () => {
  const { open, game, press } = await manageGame();
  const past = '2020-05-01T10:00:00Z'; // no list has it
  const { id: gameId } = store.add('events', { ...game, id: undefined, startsAt: past, endsAt: past });
  // The pattern ends after the id, so it refuses the request for this one game and not that for a
  // list of games.
  standIn.refuseNext(/GET .*events\/\d+$/);
  await open('baseballSelectOpponentLineups', { gameId });
  await press('Retry');
  await screen.findByRole('button', { name: 'Add' });
});

test('a lineup that is opened again while it is being saved waits for that, and can be put back', async () => {
  const saved = [['Ann', 1, 1] as const, ['Bob', 2, 2] as const];
  const { open, game, press, back, savedLineup } = await manageGame({ saved });
  // Without an argument it opens the test's own game, and with one that of the given row.
  const edit = ({ id } = game) => open('baseballLineupsPositions', { gameId: id });
  await edit();
  await screen.findByRole('button', { name: 'Move Bob' });
  await moveUp('Bob');
  // Stops the save before it has sent anything, so the table still has the old order while the
  // editor is closed and opened again.
  const release = standIn.holdNext(/GET .*baseballLineups/); // the save's own
  await press('SAVE');
  await back();
  await edit(store.rows('events').find(({ id, eventType }) => eventType === 'game' && id !== game.id)); // the slice then misses the save's reply
  await untilQuiet();
  await back();
  await edit();
  // Showing the old order here would let the user edit a lineup that is about to change.
  await screen.findByLabelText('Loading');
  expect(screen.queryByRole('button', { name: 'Move Bob' })).toBeNull();
  await act(async () => release());
  await screen.findByRole('button', { name: 'Move Bob' });
  expect(names()).toEqual(['Bob', 'Ann']);
  // Restores the order from before the first save. It has to be compared with what was saved last,
  // otherwise it would pass for unchanged and "Bob" would stay first.
  await moveUp('Ann');
  await press('SAVE');
  await waitFor(() =>
    expect(savedLineup().map(([name, order]) => [name, order])).toEqual([
      ['Ann', 1],
      ['Bob', 2],
    ]),
  );
});

test('a lineup that opens while another game’s last save is awaited keeps showing', async () => {
  const saved = [['Ann', 1, 1] as const, ['Bob', 2, 2] as const];
  const { open, game, press, back, getState } = await manageGame({ saved });
  const other = store.rows('events').find(({ id, eventType }) => eventType === 'game' && id !== game.id)!;
  const edit = (id: number) => open('baseballLineupsPositions', { gameId: id });
  await edit(game.id);
  await screen.findByRole('button', { name: 'Move Bob' });
  await moveUp('Bob');
  const release = standIn.holdNext(/GET .*baseballLineups/);
  await press('SAVE');
  await back();
  // This visit starts to wait for the save and is left before that ends. Its waiting must not
  // carry over to the next game's page.
  await edit(game.id); // waits
  await screen.findByLabelText('Loading');
  await back();
  await edit(other.id);
  await untilQuiet();
  // `subject` is the id of the game whose lineup the state holds.
  expect(getState().baseballLineups.subject).toBe(other.id);
  expect(screen.queryByLabelText('Loading')).toBeNull();
  await act(async () => release());
  await untilQuiet();
  // The late reply belongs to the first game. It must neither take over the state nor bring back
  // the loading sign on the page now shown.
  expect([getState().baseballLineups.subject === other.id, !!screen.queryByLabelText('Loading')]).toEqual([
    true,
    false,
  ]);
});
