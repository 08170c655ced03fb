import { screen, waitFor, within } from '@testing-library/react-native';
import { mountApp } from '../../../../test/app';
import { untilQuiet } from '../../../../test/faults/faultTable';

const { standIn } = globalThis;
const { store } = standIn;

/** A game with nine players and two substitutes, all of them guests, whose box score is being entered. */
async function scoreGame() {
  // The last game in the seeded events is used, and the lineup rows take their team from that same
  // row.
  const { teamId, id: gameId } = store.rows('events').findLast(({ eventType }) => eventType === 'game')!;
  const names = ['Abe', 'Bea', 'Col', 'Dot', 'Eli', 'Flo', 'Gil', 'Hope', 'Ivo', 'Jan', 'Kay'];
  const entries = names.map((playerName, i) => {
    // Abe to Ivo get batting order and position 1 to 9, so Flo, at index 5, has 6 for both. Jan
    // and Kay get 0 for both, which puts them on the bench.
    const place = { battingOrder: i < 9 ? i + 1 : 0, position: i < 9 ? i + 1 : 0 };
    return store.add('baseballLineups', { teamId, eventId: gameId, ours: true, playerName, ...place });
  });
  const entry = (name: string) => entries.find(({ playerName }) => playerName === name)!;
  // The rows are added before the app starts, so whatever it loads already includes them.
  const app = await mountApp();
  const press = app.pressEnabled;
  // Reads the store anew at each call, so it can be polled inside `waitFor`.
  const saved = () => store.where('baseballMoves', { eventId: gameId }).map(({ substitution }) => substitution);
  return {
    ...app,
    gameId,
    entry,
    press,
    saved,
    typeInning: async (text: string) => {
      // The field is emptied first, because pasting would otherwise add to an inning typed
      // earlier, as when '2' is corrected to '3'.
      await app.user.clear(await screen.findByLabelText('Inning'));
      await app.user.paste(screen.getByLabelText('Inning'), text);
    },
    routes: () => app.getState().route.names,
  };
}

test('a substitution says what is missing, is sent once after a lost reply, and adds the new player’s stat row', async () => {
  const { open, gameId, entry, press, saved, typeInning } = await scoreGame();
  // The stats screen is opened beneath the form, so that its tabs can show the new player once the
  // form has closed.
  await open('baseballEditBattingStats', { gameId, side: 'us' });
  await screen.findByRole('tab', { name: 'Abe' });
  await open('baseballAddSubstitution', { gameId, side: 'us', out: entry('Abe') });
  await press('SAVE');
  await screen.findByText('Choose both players.');
  await press(/^In /);
  await screen.findByText('Kay');
  // Bea is already in the batting order, so she can't come in. Kay, who has order 0, is offered.
  expect(screen.queryByText('Bea')).toBeNull();
  await press(/Jan/);
  await press('SAVE');
  await screen.findByText('Enter the inning.');
  // The letter is there on purpose: the stored inning is expected to be the number 6.
  await typeInning('6a');
  await press(/^Substitution Type/);
  await press('Relief Pitcher');
  await screen.findByRole('button', { name: 'Substitution Type Relief Pitcher' });
  // Neither of the two incomplete attempts may have reached the server.
  expect(standIn.calls.filter((call) => /POST .*substitutions/.test(call))).toEqual([]);

  // The reply is lost after the server has stored the row. A retry that simply sent it again would
  // leave two.
  standIn.failNext(/POST .*substitutions/, 'replyLost', /GET .*positionChanges/);
  await press('SAVE');
  await press('Retry');
  await screen.findByRole('tab', { name: 'Jan' });
  const tabs = screen.getAllByRole('tab').slice(0, 3);
  // Jan takes over Abe's batting order 1, so the tab stands between Abe and Bea, who bats second.
  expect(tabs.map((tab) => within(tab).getByText(/./).props.children)).toEqual(['Abe', 'Jan', 'Bea']);
  // `toEqual` on the whole list proves both that there is one row and that it has no further
  // fields. Batting order and position 1 come from Abe, and type 3 is the Relief Pitcher picked
  // above.
  expect(saved()).toEqual([
    {
      substitutionType: 3,
      out: entry('Abe').id,
      in: entry('Jan').id,
      battingOrder: 1,
      position: 1,
      inning: 6,
      outCount: 0,
      description: '',
      scoreType: 'box',
    },
  ]);
});

test('a kind that is corrected after a lost reply replaces the one that was stored', async () => {
  const { open, gameId, entry, press, saved, typeInning, routes } = await scoreGame();
  await open('baseballAddSubstitution', { gameId, side: 'us', out: entry('Abe') });
  await press(/^In /);
  await press(/Jan/);
  await typeInning('6');
  standIn.failNext(/POST .*substitutions/, 'replyLost', /GET .*positionChanges/);
  await press('SAVE');
  // Retry shows that the form has noticed the lost reply. The kind is changed only now, when the
  // first version is already stored.
  await screen.findByRole('button', { name: 'Retry' });
  await press(/^Substitution Type/);
  await press('Relief Pitcher');
  await screen.findByRole('button', { name: 'Substitution Type Relief Pitcher' });
  // The reply to the correction is lost too, but the form is expected to close without another
  // press.
  standIn.failNext(/POST .*substitutions/, 'replyLost');
  await press('SAVE');
  await waitFor(() => expect(routes()).toEqual(['feed']));
  // An array given to `toMatchObject` must match in length as well, so a leftover first version
  // would fail here.
  expect(saved()).toMatchObject([{ substitutionType: 3, in: entry('Jan').id }]);
});

test('two players change positions; the change is listed for both, and can be deleted', async () => {
  const { open, gameId, entry, press, saved, typeInning, routes } = await scoreGame();
  await open('baseballChangePosition', { gameId, side: 'us', out: entry('Abe') });
  await press('To Please Select...');
  await screen.findByText('Bea');
  // Abe is the one leaving his position, so he isn't offered as his own counterpart.
  expect(screen.queryByText('Abe')).toBeNull();
  await press(/Flo/);
  // The labels show the positions held before the change: Abe has 1, shown as P, and Flo has 6,
  // shown as SS.
  await screen.findByRole('button', { name: 'From Abe P' });
  await screen.findByRole('button', { name: 'To Flo SS' });
  await typeInning('2');
  standIn.failNext(/POST .*substitutions/, 'replyLost', /GET .*positionChanges/);
  await press('SAVE');
  await screen.findByRole('button', { name: 'Retry' });
  // The server has it all the same, and the correction replaces it.
  await typeInning('3');
  await press(/^Out Count/);
  await press('2 Out');
  await screen.findByRole('button', { name: 'Out Count 2 Out' });
  await press('SAVE');
  await waitFor(() => expect(routes()).toEqual(['feed']));
  // One row describes the whole exchange. Its position 6 is the one Abe moves to, and inning 3
  // shows that the corrected version has replaced the one with inning 2.
  expect(saved()).toMatchObject([
    { substitutionType: 5, out: entry('Abe').id, in: entry('Flo').id, position: 6, inning: 3 },
  ]);

  await open('baseballChangePositions', { gameId, playerId: entry('Flo').id });
  // Seen from Flo's side, the same row leads to P, the position Abe gave up.
  expect(await screen.findByText(/^(Top|Bottom) 3rd 2 Out → P$/)).toBeVisible();
  // DONE appears once an entry has been selected, so nothing can be deleted before that.
  expect(screen.queryByRole('button', { name: 'DONE' })).toBeNull();
  await press(/^Flo/);
  await press('DONE');
  await waitFor(() => expect(saved()).toEqual([]));
});

/** The form is filled to bring in Kay for Bea. Another scorer has just brought her in for `out`. */
async function bringInKay(out: string) {
  const game = await scoreGame();
  const { open, gameId, entry, press, typeInning } = game;
  await open('baseballAddSubstitution', { gameId, side: 'us', out: entry('Bea') });
  await press(/^In /);
  await press(/Kay/);
  await typeInning('4');
  // Added after the form has been filled, so the form doesn't know of it when SAVE is pressed.
  // Inning and incoming player agree with the form; whether `out` does too decides between a
  // duplicate and a conflict.
  store.add('baseballMoves', {
    eventId: gameId,
    box: true,
    substitution: { substitutionType: 1, out: entry(out).id, in: entry('Kay').id, inning: 4, outCount: 0 },
  });
  return game;
}

test('a substitution that another scorer has just entered too counts as saved', async () => {
  // Both scorers took Bea out for Kay in inning 4, so there is nothing left to save and the form
  // closes.
  const { press, routes } = await bringInKay('Bea');
  await press('SAVE');
  await untilQuiet();
  expect(routes()).toEqual(['feed']);
  expect(screen.queryByText(/has been in the game/)).toBeNull();
});

test('a refused substitution whose form was closed opens again as it was', async () => {
  // Here Kay has already come in for Col, so bringing her in for Bea contradicts the stored row
  // and is refused.
  const { back, press } = await bringInKay('Col');
  // Holding the answer back lets the form be closed while the request is still under way.
  // `answer()` then delivers the refusal to a user who has left the form.
  const answer = standIn.holdNext(/POST .*substitutions/);
  await press('SAVE');
  await back();
  answer();
  await press('Edit');
  await screen.findByRole('button', { name: 'Out Bea' });
  await screen.findByRole('button', { name: 'In Kay' });
  // The typed inning has to survive as well as the two players.
  expect(screen.getByLabelText('Inning').props.value).toBe('4');
});

test('the recorder gives the moment, which can’t be edited, and the pitches of the at-bat', async () => {
  const { open, gameId, entry, press, saved } = await scoreGame();
  const pitchings = [{ pitcher: entry('Abe').id, result: 1 }];
  // Inning, outs and kind come from the recorder instead of the user. Type 2 is the one shown as
  // Pinch Runner.
  const recorded = { inning: 5, outCount: 2, substitutionType: 2, playId: 12, pitchings, lastPlayId: 0 } as const;
  await open('baseballAddSubstitution', { gameId, side: 'us', out: entry('Gil'), recorded });
  await screen.findByText('Pinch Runner');
  expect(screen.queryByLabelText('Inning')).toBeNull();
  await press(/^In /);
  await press(/Jan/);
  await press('SAVE');
  await waitFor(() =>
    expect(saved()).toMatchObject([{ substitutionType: 2, inning: 5, outCount: 2, playId: 12, pitchings }]),
  );
  // A substitution entered by hand carries `scoreType: 'box'`, as in the first test. One from the
  // recorder must not have the field at all.
  expect(saved()[0]).not.toHaveProperty('scoreType');
});

test('while the bench is empty, players can be added to it', async () => {
  const { open, gameId, press, routes } = await scoreGame();
  // All seeded rows have `ours: true`, so the opponent's bench is empty.
  await open('baseballAddSubstitution', { gameId, side: 'opponent' });
  await press(/^In /);
  await screen.findByText('You have no Substitution players');
  await press('Add');
  expect(routes().at(-1)).toBe('addBaseballOpponentBenchMembers');
});
