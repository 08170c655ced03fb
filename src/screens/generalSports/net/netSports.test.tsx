/*
 * Plays whole user flows on the pages of net and racket sports, and compares what the screen shows
 * with the requests in standIn.calls and the rows in its store. openGame and openSetEditor bring a
 * test to its starting page. Faults are set up before the press that is to meet them, because they
 * wait for the next request that matches. The volleyball match most tests use starts at 19–25,
 * 23–25, 20–25, with sets 4 and 5 empty.
 */
import { act, screen, waitFor, within } from '@testing-library/react-native';
import { appConstants } from '@/config/appConstants';
import * as settings from '../../../../standin/scores/settings';
import { untilQuiet } from '../../../../test/faults/faultTable';
import { mountSmallTeam } from '../../../../test/smallTeam';

const { standIn } = globalThis;
const { store } = standIn;

const VOLLEYBALL = 1000;
const TENNIS = 2025;
const US = 'Sunset Volleyball';

/**
 * Entry 0 of boxScores isn't a set. After the slice Set 1 has index 0, while a test that writes to
 * boxScores itself finds it at index 1.
 */
const setsOf = (eventId: number) => store.find('scores', { eventId })!.boxScores.slice(1);
const memberId = (name: string) => store.find('members', { name })!.id;
/**
 * A call's text starts with its HTTP method, so a pattern can tell PUT from GET. Patterns need to
 * be without the g flag, with which test() would go on from its last match.
 */
const sent = (pattern: RegExp) => standIn.calls.filter((call) => pattern.test(call));
const button = (name: string | RegExp) => screen.findByRole('button', { name });

/** Opens the game against that opponent from the scores tab. */
async function openGame(sportId: number, opponent: RegExp, options?: Parameters<typeof mountSmallTeam>[1]) {
  const app = await mountSmallTeam(sportId, options);
  await app.pressTab('Scores');
  // The name may stand on the screen more than once; the last one is pressed.
  await app.user.press((await screen.findAllByText(opponent)).at(-1)!);
  await screen.findByText('Matchup');
  return app;
}
async function openSetEditor() {
  const app = await openGame(VOLLEYBALL, /Harbor Spikers/);
  // Returned with the app, so that a test can leave the editor and open it anew.
  const edit = async () => {
    await app.press('Add');
    await app.press('Edit Score');
    await screen.findByText('Next Set');
  };
  await edit();
  return { ...app, edit };
}
/**
 * Must be called before the game is opened. The fields that are returned replace whole fields of
 * the setting, so a new statsCriteria list drops the criteria it doesn't repeat.
 */
function changeSetting(change: (setting: ReturnType<typeof settings.getScoreSetting>) => object) {
  // Taken out before the spy is set: a call through settings inside the mock would reach the mock
  // again and never end.
  const { getScoreSetting } = settings;
  jest
    .spyOn(settings, 'getScoreSetting')
    .mockImplementation((id) => ({ ...getScoreSetting(id), ...change(getScoreSetting(id)) }));
}
// Also puts back the constants from replaceProperty if a test fails before its own restore().
afterEach(() => jest.restoreAllMocks());

describe('the set editor', () => {
  test('a five-set match: the editor, the page, the card and the server agree', async () => {
    const { press, type, back, games } = await openSetEditor();
    expect(screen.getByLabelText('T: 0–3')).toBeOnTheScreen();
    expect(await button('Prev Set')).toBeDisabled();
    // Sets 1, 3 and 5 go to the own team and 2 and 4 to the opponent, hence 3–2.
    const sets = [
      [25, 20],
      [18, 25],
      [27, 25],
      [0, 25],
      [15, 13],
    ];
    for (const [i, [us, opponent]] of sets.entries()) {
      // The editor opens on Set 1, so there is no step before the first pair.
      if (i) await press('Next Set');
      // The leading zero must vanish: "025" is saved as 25. In Set 4 the own side isn't typed at
      // all, and must still be saved as 0 beside the opponent's 25.
      if (us) await type(US, `0${us}`);
      await type('Opponent', String(opponent));
    }
    expect(await button('Next Set')).toBeDisabled();
    expect(screen.getByLabelText('T: 3–2')).toBeOnTheScreen();
    await press('SAVE');
    await button(/^3 - 2 25 1S 20 .* 15 5S 13$/);
    expect(setsOf(games.lost)).toEqual(sets);
    await back();
    await screen.findByText('3 - 2');
  });

  test('Back keeps the saved sets, and SAVE without typing sends nothing', async () => {
    const { press, type, back, edit, isGone } = await openSetEditor();
    await press(/^Set 2/);
    // Only digits count: the sign, the point and the letter of "-2.5x" fall away and leave 25, and
    // an input without digits shows 0.
    for (const [typed, shown] of [
      ['', '0'],
      ['-', '0'],
      ['-2.5x', '25'],
    ]) {
      await type(US, typed!);
      expect(screen.getByLabelText(US)).toHaveDisplayValue(shown!);
    }
    expect(screen.getByLabelText('T: 0–2')).toBeOnTheScreen(); // 25 all counts for neither
    await back();
    // Back dropped the typed 25, so Set 2 is at 23–25 again.
    await button(/^0 - 3 19 1S 25 23 2S 25/);
    await edit();
    await button('Set 2: 23–25');
    await press('SAVE');
    await isGone('Next Set');
    // An unchanged editor closes on SAVE without a request.
    expect(sent(/PUT/)).toEqual([]);
  });

  test('a set that was typed by mistake can be emptied again, and the result follows', async () => {
    const { press, type, edit, games } = await openSetEditor();
    await press(/^Set 4/);
    await type(US, '25');
    await press('SAVE');
    // The single 25 makes Set 4 a won set, 25–0, and the result 1–3.
    await button(/^1 - 3 .* 25 4S 0 - 5S -$/);
    await edit();
    await press('Set 4: 25–0');
    // The opponent's 0 was never typed, so emptying the own side empties the set: it is stored as
    // [null, null] and not as 0–0, and the result falls back to 0–3.
    await type(US, '');
    await button('Set 4: -–-');
    await press('SAVE');
    await button(/^0 - 3 .* - 4S - - 5S -$/);
    expect(setsOf(games.lost)[3]).toEqual([null, null]);
  });

  test('a match whose sets are all emptied has no score again, and is offered for one', async () => {
    const { press, type, back } = await openSetEditor();
    // The three played sets are emptied on both sides; the other two are empty from the start.
    for (const set of [1, 2, 3]) {
      if (set > 1) await press('Next Set');
      for (const side of [US, 'Opponent']) await type(side, '');
    }
    await press('SAVE');
    await button(/^- - - /);
    await button('Keep Score');
    await back();
    // Without a score the match leaves the list of scores, and the wizard behind "Add Score"
    // offers it again.
    await waitFor(() => expect(screen.queryByText(/Harbor Spikers/)).toBeNull());
    await press('Add Score');
    await press('Get Started');
    await button(/Harbor Spikers/);
  });

  test('nothing can be typed, and lost, while the sets are being saved', async () => {
    const { press, type } = await openSetEditor();
    await type(US, '27');
    standIn.slowNext(/PUT .*boxScores/, 600);
    await press('SAVE');
    // The reply is still on its way here. The field must be gone by now, since the save no longer
    // takes in what is typed.
    expect(screen.queryByLabelText(US)).toBeNull();
    await button(/^1 - 2 27 1S 25/);
  });

  test('sets that meet an outage of seconds are saved by themselves', async () => {
    const { press, type, games } = await openSetEditor();
    const limit = jest.replaceProperty(appConstants, 'REPEAT_TIME', 40_000);
    await type(US, '27');
    // The PUT arrives and only its reply is lost, then requests for the score fail too. The long
    // REPEAT_TIME leaves room to get past them without a "Retry".
    standIn.failNext(/PUT .*boxScores/, 'replyLost', /GET .*score$/, /GET .*score$/);
    await press('SAVE');
    await screen.findByRole('button', { name: /^1 - 2 27 1S 25/ }, { timeout: 8000 });
    expect(screen.queryByText('Retry')).toBeNull();
    expect(setsOf(games.lost)[0]).toEqual([27, 25]);
    limit.restore();
  });

  test('what another scorer enters for the same set while its reply is missing stays', async () => {
    const { press, type, games } = await openSetEditor();
    const limit = jest.replaceProperty(appConstants, 'REPEAT_TIME', 40_000);
    await type(US, '27');
    standIn.failNext(/PUT .*boxScores/, 'replyLost', /GET .*score$/, /GET .*score$/);
    await press('SAVE');
    // The own 27–25 has to be stored before the other scorer's entry goes in, or the two would
    // come in the wrong order.
    await waitFor(() => expect(setsOf(games.lost)[0]).toEqual([27, 25]));
    const score = store.find('scores', { eventId: games.lost })!;
    store.update('scores', score, { boxScores: score.boxScores.with(1, [28, 26]) });
    // Sending 27–25 again would overwrite the newer 28–26, so the page has to take that over
    // instead.
    await screen.findByRole('button', { name: /^1 - 2 28 1S 26/ }, { timeout: 8000 });
    expect(setsOf(games.lost)[0]).toEqual([28, 26]);
    limit.restore();
  });

  test('an editor that waits for a slow connection says so, and is saved also if it is left; opened again, it goes on from there', async () => {
    const { press, type, back, edit, games } = await openSetEditor();
    // Brings the notice of a slow connection forward, so the test needn't wait for it. The cast is
    // for the type, which allows just the one number.
    const slow = jest.replaceProperty(appConstants, 'SLOW_SAVE', 50 as 5000);
    await type(US, '27');
    // The save asks for the score before it sends the sets, so holding this GET keeps it open
    // until release() is called.
    const release = standIn.holdNext(/GET .*score$/);
    await press('SAVE');
    await screen.findByText(/^The connection is slow/);
    await back();
    expect(screen.queryByText('Next Set')).toBeNull();
    await edit();
    // The editor goes on from the 27 that is still being saved, not from the 19 on the server.
    expect(screen.getByLabelText(US)).toHaveDisplayValue('27');
    await type(US, '19'); // it was right after all
    await type('Opponent', '29');
    await press('SAVE');
    await act(async () => release());
    // 19 is what the server had at the start. If the second save took it for unchanged, Set 1
    // would end as 27–29.
    await button(/^0 - 3 19 1S 29/);
    expect(setsOf(games.lost)[0]).toEqual([19, 29]);
    slow.restore();
  });

  test('an editor that was opened again while it was being saved still saves that if the first save fails', async () => {
    const { press, type, back, edit, games } = await openSetEditor();
    const slow = jest.replaceProperty(appConstants, 'SLOW_SAVE', 50 as 5000);
    await type(US, '27');
    const release = standIn.holdNext(/GET .*score$/);
    // Once the GET is released, the save gets as far as its PUT and fails there, with the editor
    // already open again.
    standIn.failNext(/PUT .*boxScores/, 'offline', /PUT .*boxScores/);
    await press('SAVE');
    await screen.findByText(/^The connection is slow/);
    await back();
    await edit();
    await act(async () => release());
    await button('Retry');
    await type('Opponent', '29');
    await press('SAVE');
    // Only the 29 was typed after the failure, so the 27 must have come over from the save that
    // failed.
    await button(/^0 - 3 27 1S 29/);
    expect(setsOf(games.lost)[0]).toEqual([27, 29]);
    slow.restore();
  });

  test('a late "Retry" over an editor that was opened anew leaves both its sets and those typed there', async () => {
    const { press, type, back, edit, games } = await openSetEditor();
    await type(US, '27');
    standIn.failNext(/PUT .*boxScores/, 'offline', /PUT .*boxScores/);
    await press('SAVE');
    await button('Retry');
    await back();
    await edit();
    // The button belongs to the failed save, while the editor below it is a new one.
    await press('Retry');
    // Waiting for the 27 makes sure that the retry has reached the field before the other side is
    // typed.
    await waitFor(() => expect(screen.getByLabelText(US)).toHaveDisplayValue('27'));
    await type('Opponent', '29');
    await press('SAVE');
    await button(/^0 - 3 27 1S 29/);
    expect(setsOf(games.lost)[0]).toEqual([27, 29]);
  });

  test('a set that was emptied without a connection, and corrected since, is emptied by no "Retry"', async () => {
    const { press, type, back, edit, games } = await openSetEditor();
    for (const side of [US, 'Opponent']) await type(side, '');
    standIn.failNext(/GET .*score$/, 'offline', /GET .*score$/);
    await press('SAVE');
    await button('Retry');
    await back();
    await edit();
    await type(US, '27');
    await press('SAVE');
    // The 25 comes from the server: the emptied opponent's side isn't brought back when the editor
    // opens anew. Saving this also settles the failed save, so no "Retry" is left that could empty
    // the set.
    await button(/^1 - 2 27 1S 25/);
    expect(screen.queryByText('Retry')).toBeNull();
    expect(setsOf(games.lost)[0]).toEqual([27, 25]);
  });

  test('sets that failed to save stay in the editor for the retry', async () => {
    const { press, type, games } = await openSetEditor();
    await type(US, '27');
    standIn.failNext(/PUT .*boxScores/, 'offline', /PUT .*boxScores/);
    await press('SAVE');
    await button('Retry');
    expect(screen.getByLabelText(US)).toHaveDisplayValue('27');
    // Nothing has reached the server yet. The 27 lives only in the editor until "Retry" sends it.
    expect(setsOf(games.lost)[0]).toEqual([19, 25]);
    await press('Retry');
    await button(/^1 - 2 27 1S 25/);
    expect(setsOf(games.lost)[0]).toEqual([27, 25]);
  });
});

describe('the final score sheet', () => {
  test('from the feed it creates the result and leads to the score; a tap on that updates it', async () => {
    const { press, type, navigator, games } = await mountSmallTeam(VOLLEYBALL);
    await press('Keep Score');
    // "3x" counts as 3 and the emptied field as 0, which makes the 3 - 0 below.
    await type(US, '3x');
    await type('Net Gains', '');
    await press('SAVE');
    await press(/^3 - 0/);
    await type('Net Gains', '1');
    await press('SAVE');
    await button(/^3 - 1/);
    // The first save creates the score and the second changes the same one; a second POST would
    // mean two results for one game.
    expect(sent(/(POST|PUT) .*\/scores/).map((call) => call.split(' ')[0])).toEqual(['POST', 'PUT']);
    expect(store.find('scores', { eventId: games.unscored })).toMatchObject({ us: 3, opponent: 1 });
    // The sheet isn't left between the two pages, so Back from the score leads to the feed.
    expect(navigator.getCurrentRoutes().map(({ name }) => name)).toEqual(['feed', 'score']);
  });

  test('a result that is sent again leaves what another scorer has entered since', async () => {
    const { press, type, games } = await mountSmallTeam(VOLLEYBALL);
    const score = () => store.find('scores', { eventId: games.unscored })!;
    await press('Keep Score');
    await type(US, '1');
    await press('SAVE');
    await press(/^1 - 0/);
    await type(US, '2');
    const limit = jest.replaceProperty(appConstants, 'REPEAT_TIME', 40_000);
    standIn.failNext(/PUT .*scores/, 'replyLost', /GetGameFinalScore/i);
    await press('SAVE');
    // The 2 must have arrived before another scorer's 3 replaces it. Only then does the test show
    // that a repeat doesn't bring the 2 back.
    await waitFor(() => expect(score().us).toBe(2));
    store.update('scores', score(), { us: 3 });
    await screen.findByRole('button', { name: /^3 - 0/ }, { timeout: 8000 });
    expect(score().us).toBe(3);
    limit.restore();
  });

  // The failed 27–25 would make the match 1–2, and 2–3 is typed as the result after that. "Retry"
  // saves the sets, which sets the result to 1–2, and then has to put 2–3 back. The number is the
  // own side's result at the end: 2 if that works, 1 if it fails, 3 if another scorer enters 3–1
  // first.
  test.each([
    ['outlasts their "Retry"', 2],
    ['is named beside what they make if it can’t be put back', 1],
    ['gives way to what another scorer has typed before it could be put back', 3],
  ])('a result that was typed after sets had failed to save %s', async (_, us) => {
    const { press, type, back, openModal, isGone, actions, games } = await openSetEditor();
    const score = () => store.find('scores', { eventId: games.lost })!;
    await type(US, '27');
    standIn.failNext(/PUT .*boxScores/, 'offline', /GET .*score$/);
    await press('SAVE');
    await screen.findByText('The score was not saved.');
    await back();
    await openModal('editNetSportsFinalScore', { gameId: games.lost });
    await type(US, '2');
    await press('SAVE');
    await isGone('SAVE');
    // This lets the sets through and stops the request that would put the typed result back.
    if (us !== 2) standIn.failNext(/PUT .*scores/, 'offline', /GET .*score$/);
    await press('Retry');
    if (us !== 2) await screen.findByText('The score was not saved.');
    if (us === 1) {
      await act(() => actions.reloadScore(games.lost));
      await screen.findByText(/^2–3 and 1–2 were entered, which made it 1–2/);
    }
    if (us === 3) {
      store.update('scores', score(), { us, opponent: 1 });
      await press('Retry');
    }
    await isGone('Retry');
    await waitFor(() => expect(setsOf(games.lost)[0]).toEqual([27, 25]));
    // In this case the notice about the two results is meant to stay, so the checks below don't
    // apply.
    if (us === 1) return;
    await waitFor(() => expect(score()).toMatchObject({ us }));
    // A check that something is absent would pass too early while requests are still running.
    await untilQuiet();
    expect(screen.queryByText(/were entered/)).toBeNull();
  });

  test('"Keep Detailed Score" asks before it drops typed numbers, and opens the sets over the score', async () => {
    const { press, type, navigator } = await mountSmallTeam(VOLLEYBALL, { doubleTap: 300 });
    await press('Keep Score');
    await type(US, '2');
    await press('Keep Detailed Score');
    // Agrees to lose the typed 2; that it is never sent is checked at the end.
    await press('OK');
    await screen.findByText('Next Set');
    // The score lies beneath the set editor, so closing that leads to the score and not to the
    // feed.
    expect(navigator.getCurrentRoutes().map(({ name }) => name)).toEqual(['feed', 'score', 'editSetScore']);
    expect(sent(/(PUT|POST) .*scores/)).toEqual([]);
  });
});

describe('stats', () => {
  // Empties the stats table, so that figures start from 0 / 0 and a test counts just its own
  // entries.
  const withoutStats = () => store.remove('stats', {});

  test("a team's entry is added, moved to the other side and deleted", async () => {
    const { press, type, back, user, isGone, bodiesOf } = await openGame(VOLLEYBALL, /Harbor Spikers/, {
      prepare: withoutStats,
    });
    await press(/^0 % 0 \/ 0 Attack/);
    await press('Switch Team');
    await press('Add');
    await user.type(await screen.findByPlaceholderText('Player name or number'), 'No. 9');
    await type('Success', '2');
    await type('Failure', '1');
    await press('SAVE');
    // Two successes and one failure: 2 of 3 is 67 %.
    await screen.findByText('67 %');
    const { id: opponentId } = store.find('opponents', { name: 'Harbor Spikers' })!;
    const counts = { success: 2, failure: 1, criterion: 100040, description: '' };
    // toEqual allows no further fields, so the body must not name a player of the own team.
    expect(bodiesOf(/POST .*stats/)[0]).toEqual({ opponentId, opponentPlayer: 'No. 9', ...counts });

    await press(/No\. 9/);
    await screen.findByText('Failure: 1');
    await press('Edit');
    await user.press(await screen.findByRole('switch', { name: 'Opponent' }));
    await press(/^Player/);
    await press(/Noor Aziz/);
    await press('SAVE');
    await isGone('SAVE');
    // After the change of sides the opponent's fields must be gone from the body, or the entry
    // would belong to both.
    expect(bodiesOf(/PUT .*stats/)[0]).toEqual({ player: memberId('Noor Aziz'), ...counts });
    await screen.findByText('67 %');
    await back();
    // The own side's figures come first in the row, so the 2 / 3 has moved over and the opponent
    // is back at zero.
    await press(/^67 % 2 \/ 3 Attack Details 0 % 0 \/ 0/);
    // The list still shows the opponent's side from before; the entry now stands on the other one.
    await press('Switch Team');
    await press(/Noor Aziz/);
    await press('Delete');
    await press('OK');
    await screen.findByText('0 %');
    expect(store.rows('stats')).toEqual([]);
  });

  test('a doubles match: a partner is added from the picker, and both sides get stats', async () => {
    const { press, type, back, isGone, games, bodiesOf } = await openGame(TENNIS, /Hilltop|Jamie Cole/, {
      prepare({ lost }) {
        withoutStats();
        // Takes the opponent's record off the match, which leaves its players to name that side.
        store.update('events', store.get('events', lost)!, { opponentId: 0, title: 'Hilltop doubles' });
      },
    });
    // Adds the partner to the match inside the player picker, then enters a stat for them.
    async function addStat(partner: RegExp, count: string) {
      await press('Add');
      await press(/^Player/);
      await screen.findByText(/^Select (Opponent )?Player$/);
      await press('Add');
      await press(partner);
      await press('NEXT');
      await isGone('NEXT');
      await press(partner);
      // After two presses the partner must be selected, or the stat would be saved without its
      // player.
      await press(partner);
      expect(await screen.findByRole('button', { name: partner, selected: true })).toBeOnTheScreen();
      await back();
      await type('Count', count);
      await press('SAVE');
      await button(new RegExp(`${partner.source} ${count}`));
    }
    await press(/Ace/);
    await addStat(/Beth Okafor/, '4');
    await press('Switch Team');
    await addStat(/Morgan Lee/, '2');
    // The list is on the opponent's side now and must not show the own side's entry.
    expect(screen.queryByText('Beth Okafor')).toBeNull();
    const opponentPlayerId = store.find('opponentMembers', { name: 'Morgan Lee' })!.id;
    expect(bodiesOf(/POST .*stats/)).toMatchObject([
      { player: memberId('Beth Okafor'), success: 4 },
      { opponentPlayerId, opponentPlayer: 'Morgan Lee', success: 2 },
    ]);
    await back();
    // The second number is the aces of both sides together, 4 + 2 = 6, and not the tries of one.
    await button(/4 \/ 6 .*Ace.* 2 \/ 6/);
    for (const name of ['Alice Moreau', 'Beth Okafor', 'Jamie Cole', 'Morgan Lee']) await screen.findByText(name);

    await press('Edit Score');
    await press(/^Set 2/);
    // In doubles the field of a side is labelled with both partners' names.
    await type('Alice Moreau Beth Okafor', '7');
    await press('SAVE');
    await isGone('Next Set');
    expect(await screen.findByLabelText('T: 1–1')).toBeOnTheScreen();
    expect(setsOf(games.lost)[1]).toEqual([7, 6]);
  });

  test('a single entry counts once, and is listed although it names no player', async () => {
    // The first criterion takes single entries without a player. The second has a name without a
    // text, so it gets no row, and "Details" is found just once.
    changeSetting(({ statsCriteria: [first] }) => ({
      statsCriteria: [
        { ...first, bulkEdit: false, player: false },
        { ...first, id: 1, name: 'noSuchText' },
      ],
    }));
    const { press, bodiesOf } = await openGame(TENNIS, /Hilltop|Jamie Cole/, { prepare: withoutStats });
    expect(await screen.findAllByText('Details')).toHaveLength(1);
    await press(/Ace/);
    await press('Add');
    await button(/^Player/);
    expect(screen.queryByLabelText('Count')).toBeNull();
    await press('SAVE');
    // Time 0, period 0 and no player, each with a text of its own, so the row can still be seen
    // and pressed.
    await button('00:00 FT Unspecified');
    expect(bodiesOf(/POST .*stats/)[0]).toEqual({ success: 1, criterion: 202540, description: '' });
  });
});

test("players that failed to load aren't shown as missing", async () => {
  // prepare sets the refusal up before the game is opened, so it meets the first request for the
  // opponent's players.
  const prepare = () => standIn.refuseNext(/GET .*opponentPlayers/, 503);
  const { press } = await openGame(TENNIS, /Hilltop|Jamie Cole/, { prepare });
  await button('Retry');
  // "TBD" would claim that the side has no player yet, though the request merely failed.
  expect(screen.queryByText('TBD')).toBeNull();
  await press('Retry');
  await screen.findByText('Jamie Cole');
});

test('a team without stats criteria gets the board of sets, and a way to the opponent', async () => {
  // Without criteria a team game gets SetScoreCard, whose opponent is a link on the score page.
  changeSetting(() => ({ statsCriteria: [] }));
  const { press, navigator } = await openGame(VOLLEYBALL, /Harbor Spikers/);
  for (const column of ['Set 1: 19–25', 'Set 3: 20–25', 'Set 5: -–-', 'T: 0–3']) await screen.findByLabelText(column);
  await press(/Harbor Spikers$/);
  expect(navigator.getCurrentRoutes().at(-1)!.name).toBe('opponent');
});

test("the wizard's page has one progress bar, and neither likes nor the final score sheet", async () => {
  const app = await mountSmallTeam(VOLLEYBALL);
  await act(() => app.actions.fetchEvent(app.games.lost));
  await app.open('generalSportsKeepScore');
  // Waits for the figures first: on a page that is still empty the checks for absent buttons would
  // prove nothing.
  await screen.findByText('Attack');
  expect(screen.root!.queryAll(({ props }) => props['aria-valuemax'] === 9)).toHaveLength(1);
  expect(screen.queryByRole('button', { name: /^0 - 3|Like/ })).toBeNull();
});

test('a match names its players on the home feed too, and has their stats', async () => {
  const { user, openScore, games } = await mountSmallTeam(TENNIS);
  await button(/Alice Moreau.*Jamie Cole/);
  await openScore(games.lost);
  // The search is narrowed to the tabs beside "Matchup", so a "Stats" tab elsewhere on the screen
  // isn't pressed.
  const tabs = within((await screen.findByRole('tab', { name: 'Matchup' })).parent!);
  await user.press(tabs.getByRole('tab', { name: 'Stats' }));
  await screen.findByText('ACE');
  // More than one, since the name already stands on the page apart from the stats.
  expect(screen.getAllByText('Alice Moreau').length).toBeGreaterThan(1);
});

test('in the wizard, correcting a set keeps the recap that was typed, and a failed reload offers a retry', async () => {
  const app = await mountSmallTeam(TENNIS);
  const { press, type, back, user } = app;
  await act(() => app.actions.fetchEvent(app.games.lost));
  await app.open('individualSportsKeepScore');
  await press('NEXT');
  await user.type(await screen.findByPlaceholderText('Wrap up how the game went'), 'Close');
  await back();
  await press('Edit Score');
  await type('Alice Moreau', '7');
  // The save of the set meets the failing request for the score, which is where the "Retry" comes
  // from.
  standIn.failNext(/GET .*\/score$/, 'offline', /GET .*\/score$/);
  await press('SAVE');
  await press('Retry');
  await screen.findByLabelText('T: 1–1');
  await press('NEXT');
  // The recap was typed but not saved, so neither the correction nor the retry may reset the
  // wizard's draft.
  expect(await screen.findByDisplayValue('Close')).toBeOnTheScreen();
});

test.each(['picker', 'form'])(
  'who has typed stats is taken out of a game in its %s only after a question',
  async (way) => {
    const { press, open, openModal, games } = await mountSmallTeam(TENNIS);
    const ids = { eventId: games.won, teamId: store.get('events', games.won)!.teamId };
    const { id: playerId } = store.find('lineups', ids)!;
    // The question depends on this row: it gives the player who is about to be removed a stat that
    // would be lost.
    store.add('playerStats', { ...ids, playerId, goalie: false, name: 'winner', difference: 3 });
    // Puts the other player in before the first is taken out.
    const swap = async () => {
      await press(/^Beth Okafor/);
      await press('Remove: Alice Moreau');
    };
    if (way === 'picker') {
      await open('individualSportsAddPlayers', { gameId: games.won });
      await swap();
      await press('NEXT');
    } else {
      await openModal('editEvent', { eventId: games.won });
      await press(/^Players/);
      await swap();
      await press('Back');
      await press('SAVE');
    }
    await screen.findByText(/will be lost:\s+• Stats: Alice Moreau/);
    // Until the question is answered the player must still be in the lineup; the removal follows
    // only after "OK".
    expect(store.get('lineups', playerId)).toBeDefined();
    await press('OK');
    await waitFor(() => expect(store.get('lineups', playerId)).toBeUndefined());
  },
);
