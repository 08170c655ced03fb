import { act, screen, waitFor } from '@testing-library/react-native';
import { openFinalScore } from '@/navigation/openers/openFinalScore';
import { untilQuiet } from '../../../test/faults/faultTable';
import { type LacrosseApp, MEN, openLacrosseGame, WOMEN } from '../../../test/lacrosse';

/**
 * Shared by the tests. Expectations on whole tables, such as `store.rows('shots')`, count on a
 * table being empty when its test begins.
 */
const { standIn } = globalThis;
const { store } = standIn;
const idOf = (name: string) => store.find('members', { name })!.id;
/** The texts of a row, in their order. */
const row = (...texts: string[]) => new RegExp(`^${texts.map((it) => it.replace(/[.()]/g, '\\$&')).join('\\s*')}$`);
/**
 * The pattern spans the whole name of the button, so one text too many or too few fails the
 * search. Just dots and parentheses are escaped; another special character in a text would act as
 * part of the pattern.
 */
const seesRow = (...texts: string[]) => screen.findByRole('button', { name: row(...texts) });

/** Adds an entry from the list on show, and waits for its row. */
async function add(app: LacrosseApp, fill: () => Promise<unknown>, ...texts: string[]) {
  await app.press('Add');
  await fill();
  await app.press('SAVE');
  await seesRow(...texts);
}
/**
 * `run` has to end on the list it was given, because a single step back follows.
 */
async function inList(app: LacrosseApp, stat: string, run: () => Promise<unknown>) {
  await app.openList(stat);
  await run();
  await app.back();
}
/**
 * In milliseconds, for the two tests that enter every kind.
 */
const LONG = 60_000;

test(
  'a women’s game with an entry of every kind',
  async () => {
    const app = await openLacrosseGame(WOMEN);
    const { press, pick, type, toggle } = app;
    // The chosen period carries over to the lists and new entries. That is why the rows below have
    // no period under their time, and the stored shots have period 2.
    await press('2Q', 'tab');
    await inList(app, 'Shot', async () => {
      await add(
        app,
        async () => {
          await pick('Shot', 'Bob Cole');
          await pick('Assist 1', 'Cy Diaz');
          // Opens the shooter's picker again: the shooter is marked, and the member already chosen
          // for the assist is not offered.
          await press(/^Shot\s*Bob Cole/);
          await screen.findByRole('button', { name: /Bob Cole/, selected: true });
          expect(screen.queryByRole('button', { name: /Cy Diaz/ })).toBeNull();
          await app.back();
          await type('Time, Min', '2');
          await type('Time, Sec', '5');
          await toggle('Success');
          // A goal is on target by definition, so the switch is on and locked.
          expect(screen.getByRole('switch', { name: 'On Target', checked: true })).toBeDisabled();
          expect(screen.queryByText('Man Advantage')).toBeNull();
        },
        '02:05',
        'Bob Cole',
        'A. Cy Diaz',
        'Made (1)',
      );
      // The opponent's shooter is typed as text, while the goalie who faced the shot is picked
      // from our members.
      await press('Switch Team');
      await add(
        app,
        async () => {
          await type('Shot', '9');
          await toggle('On Target');
          await pick('Goalie', 'Cy Diaz');
        },
        '00:00',
        '9',
        'Missed',
      );
      // Turns back to our side, since the chosen side outlasts the list and the next entries are
      // meant to be ours.
      await press('Switch Team');
    });
    await inList(app, 'Draw', () =>
      add(
        app,
        async () => {
          await pick('Player', 'Bob Cole');
          await pick('Picked up by', 'Cy Diaz');
        },
        '00:00',
        'Bob Cole',
        'Picked up by Cy Diaz',
        'Won',
      ),
    );
    // Neither the letter nor the leading zeros survive: the row has to read 7.
    await inList(app, 'Ground Ball', () => add(app, () => type('Count', '0x07'), 'Unspecified', '7'));
    await inList(app, 'Possession', () =>
      add(
        app,
        async () => {
          // 75 seconds are taken as 01:15. With no end time yet the form can't be saved; an end of
          // 03:00 then gives 180 - 75 = 105 seconds, shown as 01'45".
          await type('Starts At, Sec', '75');
          expect(screen.queryByRole('button', { name: 'SAVE' })).toBeNull();
          await screen.findByText('The end time must be after the start time.');
          await type('Ends At, Min', '3');
        },
        '01:15 - 03:00',
        `01'45"`,
      ),
    );
    await inList(app, 'Intercept', () => add(app, () => type('Success', '2'), 'Unspecified', '2', '0'));
    await inList(app, 'Clear', () =>
      add(
        app,
        async () => {
          await type('Success', '2');
          await type('Failure', '1');
        },
        'Unspecified',
        '2',
        '1',
      ),
    );
    await inList(app, 'Foul', () =>
      add(
        app,
        async () => {
          await press(/^Foul Type/);
          await press('Goal Circle', 'tab');
          await press('Crease violation');
        },
        '00:00',
        'Unspecified',
        'Crease violation',
      ),
    );
    // Nothing is added here. The save comes from the opponent's shot above, which named Cy Diaz as
    // goalie, so the list has no Add button and the opponent's side is empty.
    await inList(app, 'Save', async () => {
      await screen.findByText('Cy Diaz');
      expect(screen.queryByRole('button', { name: 'Add' })).toBeNull();
      await press('Switch Team');
      expect(screen.queryByText('Cy Diaz')).toBeNull();
    });

    // The array must match in length, but each row is compared on the named fields alone. The time
    // 125 is the 2 minutes and 5 seconds typed above.
    expect(store.rows('shots')).toMatchObject([
      { period: 2, time: 125, shootTeamMemberId: idOf('Bob Cole'), opponentId: 0, onTarget: true },
      { period: 2, goalieTeamMemberId: idOf('Cy Diaz'), opponentId: app.opponentId },
    ]);
    // A count left blank is stored as null, although the list showed it as 0.
    expect(store.rows('intercepts')).toMatchObject([{ successCount: 2, failureCount: null }]);
    // Our figures stand before the label and the opponent's after it.
    await seesRow('100 %', '1 / 1', 'Shot', 'Details', '0 %', '0 / 1');
    await seesRow('100 %', `01'45"`, 'Possession', 'Details', '0 %', `00'00"`);
    // 2 successes and 1 failure make 2 / 3, rounded to 67 %.
    await seesRow('67 %', '2 / 3', 'Clear', 'Details', '0 %', '0 / 0');
    // All entries were made in the second quarter, so the first has to stay at zero.
    await press('1Q', 'tab');
    await seesRow('0 %', '0 / 0', 'Shot', 'Details', '0 %', '0 / 0');
    await press(/^1\s*-\s*0/);
    expect(await screen.findByLabelText('Herons')).toHaveDisplayValue('0');
  },
  LONG,
);

test(
  'a men’s game with an entry of every kind, entered from the opponent’s side',
  async () => {
    const app = await openLacrosseGame(MEN, { startsAt: '2018-06-01T10:00:00Z', endsAt: '2018-06-01T12:00:00Z' });
    const { press, pick, type, toggle, back } = app;
    await press('3Q', 'tab');
    await app.open('selectTeam', { gameId: app.gameId });
    await press('Herons');
    // A page for one side ends each row with its percentage, which is what the pattern looks for.
    expect((await screen.findAllByRole('button', { name: /%$/ })).length).toBe(5);

    await press(/^Shot/);
    await add(
      app,
      async () => {
        await toggle('Success');
        await toggle('Man Advantage');
      },
      '00:00',
      'Unspecified',
      'Made (1)',
    );
    await back();
    await press(/^Face-Off/);
    await add(
      app,
      async () => {
        // Fills in our pickup first and then turns the result round, so that both pickup rows are
        // used. The opponent must be typed before the second pickup field appears.
        await pick('Player', 'Bob Cole');
        await pick('Ground Ball Pickup', 'Cy Diaz');
        await toggle('Won');
        await type('Opponent', '12');
        await type('Ground Ball Pickup', '7');
      },
      '00:00',
      '12',
      'GB. 7',
      'Won',
    );
    await press('Switch Team');
    // The same entry seen from our side: the result is turned round, and Cy Diaz is gone because a
    // lost face-off keeps the opponent's pickup alone.
    await press(row('00:00', 'Bob Cole', 'Lost'));
    await screen.findByText('12 (Ground Ball Pickup 7)');
    await back();
    // Back to the opponent's side, which the remaining entries rely on.
    await press('Switch Team');
    await back();
    await press(/^Ground Ball/);
    await add(
      app,
      async () => {
        await type('Player', '4');
        await type('Count', '3');
      },
      '4',
      '3',
    );
    await back();
    await press(/^Clear/);
    await add(app, () => type('Failure', '1'), 'Unspecified', '0', '1');
    await back();
    await press(/^Foul/);
    await add(
      app,
      async () => {
        await press(/^Foul Type/);
        // Minor is a category of the women's game and has no tab here.
        expect(screen.queryByText('Minor')).toBeNull();
        await press('Offside');
      },
      '00:00',
      'Unspecified',
      'Offside',
    );
    await back();

    await seesRow('Shot', '100 %');
    await press('Switch Team');
    await seesRow('Shot', '0 %');
    // Each table holds exactly one row. The face-off has the opponent's id too, because it was
    // begun from the opponent's list.
    for (const table of ['shots', 'faceOffs', 'groundBalls', 'clears', 'fouls'] as const)
      expect(store.rows(table)).toMatchObject([{ period: 3, opponentId: app.opponentId }]);
    expect(store.rows('shots')[0]!.extraMan).toBe(true);
  },
  LONG,
);

test('a goal is given to the other side and then deleted, and the result follows', async () => {
  const app = await openLacrosseGame(WOMEN);
  const { press, toggle, back } = app;
  const result = () => [app.getState().score.data?.us, app.getState().score.data?.opponent];
  await app.openList('Shot');
  await press('Switch Team');
  await add(app, () => toggle('Success'), '00:00', '1Q', 'Unspecified', 'Made (1)');
  expect(result()).toEqual([0, 1]);

  await press(/Made/);
  await press('Edit');
  // Switching this off makes the shot ours, so the shooter is now picked from the members and the
  // goal moves from [0, 1] to [1, 0].
  await toggle('Opponent Shot');
  await app.pick('Shot', 'Bob Cole');
  await press('SAVE');
  // The Delete button belongs to the entry's page, so finding it shows that the form has closed.
  await screen.findByRole('button', { name: 'Delete' });
  await screen.findByText('Bob Cole');
  expect(result()).toEqual([1, 0]);

  await press('Delete');
  await press('OK');
  await waitFor(() => expect(result()).toEqual([0, 0]));
  await back();
  await seesRow('0 %', '0 / 0', 'Shot', 'Details', '0 %', '0 / 0');
});

test('a women’s game before 2019 has halves; extra time gets a tab, and the whole game’s counts are read-only sums', async () => {
  const app = await openLacrosseGame(WOMEN, { startsAt: '2018-06-01T10:00:00Z', endsAt: '2018-06-01T12:00:00Z' });
  await app.openList('Ground Ball');
  await add(app, () => app.type('Count', '2'), 'Unspecified', '2');
  expect(screen.queryByRole('tab', { name: 'ET1' })).toBeNull();
  // The list stands on the whole game, so the new row reads 2 + 3 = 5 and not 3. The entry's own
  // row appears on the extra time tab, which didn't exist before.
  await add(
    app,
    async () => {
      await app.pick('Half', 'Extra Time 1');
      await seesRow('Half', 'Extra Time 1');
      await app.type('Count', '3');
    },
    'Unspecified',
    '5',
  );
  await app.press(row('Unspecified', '5'));
  await screen.findByText('Count: 5');
  // The sum has period 0, so it opens but can't be edited.
  expect(screen.queryByRole('button', { name: 'Edit' })).toBeNull();
  await app.back();
  await app.press('ET1', 'tab');
  await app.press(row('Unspecified', '3'));
  await screen.findByRole('button', { name: 'Edit' });
});

test('without an opponent its shot is refused with a reason, while a draw is saved', async () => {
  const app = await openLacrosseGame(WOMEN, { opponentId: 0 });
  await app.openList('Draw');
  await app.press('Switch Team');
  // The untouched form counts as won by us, which the opponent's list shows as Lost.
  await add(app, async () => {}, '00:00', '1Q', 'Unspecified', 'Lost');
  await app.back();
  await app.openList('Shot');
  await app.press('Add');
  await app.press('SAVE');
  await screen.findByText(/opponent/);
  // The refusal must leave nothing behind in the store.
  expect(store.rows('shots')).toEqual([]);
});

test('foul types that failed to load can be loaded again, and the chosen one is marked', async () => {
  const app = await openLacrosseGame(WOMEN);
  await app.openList('Foul');
  await app.press('Add');
  // Set before the picker opens, because the picker asks for the types as soon as it is mounted.
  standIn.failNext(/foulTypes/, 'offline');
  await app.press(/^Foul Type/);
  await app.press('Retry');
  await app.press('Warding');
  await app.press(/^Foul Type\s*Warding/);
  await screen.findByRole('button', { name: 'Warding', selected: true });
});

describe('the final score sheet', () => {
  const totals = /^-\s*-\s*-/; // nothing is entered yet

  test('saves digits only, an empty total as 0, and the card shows it', async () => {
    const app = await openLacrosseGame(WOMEN);
    await app.press(totals);
    // The letter is dropped, which leaves 12.
    await app.type('Herons', '1x2');
    await app.type(store.rows('teams')[0]!.name, '');
    await app.press('SAVE');
    await screen.findByRole('button', { name: /^0\s*-\s*12/ });
    expect(store.where('scores', { eventId: app.gameId })).toMatchObject([{ us: 0, opponent: 12 }]);
    // Saving goes back to the score screen already on the stack; a second one would make this 2.
    expect(app.navigator.getCurrentRoutes().filter(({ name }) => name === 'score')).toHaveLength(1);
  });

  test('opened from elsewhere, it ends on the game’s score', async () => {
    const app = await openLacrosseGame(MEN);
    // Leaves the game first, so the sheet is not opened from its score screen.
    await app.goHome();
    await act(async () => void openFinalScore(app, app.gameId));
    await app.type('Herons', '4');
    await app.press('SAVE');
    await screen.findByRole('button', { name: /^0\s*-\s*4/ });
  });

  test('asks before it discards a changed total', async () => {
    const app = await openLacrosseGame(WOMEN);
    await app.press(totals);
    await app.type('Herons', '3');
    await app.press('Keep Detailed Score');
    await app.press('Cancel');
    // `00` amounts to the untouched total, so this time the sheet closes without asking, and the
    // card still shows dashes.
    await app.type('Herons', '00');
    await app.press('Keep Detailed Score');
    await screen.findByRole('button', { name: totals });
  });

  test('can’t be saved after a failed load, until that is retried', async () => {
    const app = await openLacrosseGame(WOMEN);
    await screen.findByRole('button', { name: totals });
    // Requests still under way have to finish first, so that the failure set up next meets the
    // sheet's own load.
    await untilQuiet();
    standIn.failNext(/getGameFinalScore/, 'offline');
    await app.press(totals);
    await screen.findByRole('button', { name: 'Retry' });
    expect(screen.getByRole('button', { name: 'SAVE' })).toBeDisabled();
    await app.press('Retry');
    await screen.findByLabelText('Herons');
  });
});
