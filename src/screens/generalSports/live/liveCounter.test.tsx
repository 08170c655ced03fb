import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { storage } from '@/api/storage';
import { hideSnackbars } from '@/components/feedback/snackbar';
import { appConstants } from '@/config/appConstants';
import { openScore } from '@/navigation/openers/openScore';
import { mountApp } from '../../../../test/app';
import { untilQuiet } from '../../../../test/faults/faultTable';
import {
  BASKETBALL,
  findButton,
  HANDBALL,
  ICE_HOCKEY,
  openGoalGame,
  RUGBY,
  sees,
  THEM,
  US,
} from '../../../../test/goalGame';
import { tapPush } from '../../../../test/pushAndLinkMocks';

const { standIn } = globalThis;
const { store } = standIn;

/**
 * Returns once "0 - 0" shows, so a test can tap at once. `idle` waits until `scoreEntry.saving` is
 * empty, which means that nothing is under way, not that all went well: a play whose sending has
 * failed leaves that list too and shows up under "Not saved".
 */
async function openCounter(sportId = HANDBALL, options?: Parameters<typeof openGoalGame>[1]) {
  const app = await openGoalGame(sportId, options);
  await app.openModal('playByPlay', { gameId: app.game.id, isModal: true });
  await sees('0 - 0');
  return { ...app, idle: () => waitFor(() => expect(app.getState().scoreEntry.saving).toEqual([])) };
}
/** Another scorer's. */
function enterBlock(
  { game, getState }: Pick<Awaited<ReturnType<typeof openCounter>>, 'game' | 'getState'>,
  period = 1,
) {
  // The id comes from the loaded settings, so the counter must be open first. With the opponent's
  // id and period 1, the row equals what a tap on the opponent's "Block" in the first period
  // sends. Many tests below rest on that likeness. The request goes past the app, which learns of
  // the row when it next loads the score.
  const criterion = getState().scoreSetting.data.statsCriteria!.find(({ name }) => name === 'block')!.id;
  const body = { period, success: 1, opponentId: game.opponentId, criterion };
  return standIn.as('rugby@example.com', 'POST', `teams/${game.teamId}/events/${game.id}/stats`, body);
}
/**
 * Functions, not values, so that each use reads the rows as they are at that moment. Several tests
 * compare them in the order in which they were stored.
 */
const stats = () => store.rows('stats');
const points = () => store.rows('points');
/** How a play whose sending has failed is looked for: at once, and before it is sent once more. */
const lookUps = [/GET .*score$/, /GET .*score$/];
/**
 * A call is listed as soon as it is made, even while its reply is held back. Tests use this to
 * wait until a request is out before they release its answer.
 */
const callsOf = (call: RegExp) => standIn.calls.filter((it) => call.test(it));

test('points, misses and stats of both sides land in the period whose tab shows, also after a reload', async () => {
  const { press, selectTab, actions, game, memberId, idle, getState, routeName } = await openCounter(BASKETBALL);
  await press(`3P: ${US}`, /Tama Reid/, '+3P');
  await sees(`3P has been added to ${US}`);
  await selectTab('3Q');
  // Loads the score anew and sets the shared `period` to 0 while the tab still shows 3Q. The plays
  // that follow must go by the tab: they are expected in period 3.
  await act(async () => {
    await actions.fetchScoreWithEvents(game.id);
    actions.change('period', 0);
  });
  await press(`2P: ${US}`, /Assign Later/, 'Miss');
  await sees(`${US} missed 2P`);
  // One play of each kind: a basket of the opponent needs no player, a stat of the own side needs
  // one and "Confirm", and a stat of the opponent is recorded by the first tap. The score becomes
  // 3 - 2, from the 3P made before and this 2P; the miss adds nothing.
  await press(`2P: ${THEM}`, '+2P', `Steal: ${US}`, /Huw Bevan/, 'Confirm', `Block: ${THEM}`);
  await sees('3 - 2');
  await idle();
  const { opponentId } = game;
  // "Assign Later" is stored as player 0, and a play of the own side as opponent 0. A miss is
  // still one attempt, with 0 points.
  expect(points()).toMatchObject([
    { period: 1, point: 3, attempts: 1, player: memberId('Tama Reid'), opponentId: 0 },
    { period: 3, point: 0, attempts: 1, player: 0, opponentId: 0 },
    { period: 3, point: 2, attempts: 1, opponentId },
  ]);
  expect(stats()).toMatchObject([
    { period: 3, success: 1, player: memberId('Huw Bevan'), opponentId: 0 },
    { period: 3, success: 1, opponentId },
  ]);

  await press('DONE');
  await waitFor(() => expect(getState().scores.data[0]).toBeDefined());
  expect(routeName()).toBe('score');
  expect(callsOf(/notify/)).toHaveLength(1);
  // The own side missed its single 2P, which gives 0 of 1, and the opponent made its one, which
  // gives 1 of 1. The score page must show this without being loaded by hand.
  await findButton(/^0 % 0 \/ 1 2P Details 100 % 1 \/ 1$/);
});

test('the last period is followed by extra time, which has no points yet', async () => {
  const { press, selectTab, idle } = await openCounter();
  // `period` is the index in the list, not the stored period: at index 0 the tab is 2H, the score
  // becomes 0 - 1 and the row gets period 2. Extra time goes on counting from there, so ET1 is 3
  // and ET2 is 4.
  for (const [period, tab] of ['2H', 'ET1', 'ET2'].entries()) {
    await selectTab(tab);
    await press(`Goal: ${THEM}`, '+1P');
    await sees(`0 - ${period + 1}`);
  }
  await idle();
  expect(points().map(({ period }) => period)).toEqual([2, 3, 4]);
});

test('opened again, it begins in the last period with a play, unless the score page shows another', async () => {
  const { press, selectTab, openModal, actions, game, getState, idle } = await openCounter();
  const enterOther = async (period: number) => {
    await enterBlock({ game, getState }, period);
    // Without the reload, the app wouldn't know of the other scorer's play when the counter is
    // opened again, and couldn't begin in its period.
    await act(async () => actions.reloadScore(game.id));
  };
  // Closes the counter and hands back the function that opens it, so that a test can do something
  // on the score page in between, such as choosing the tab 1H.
  const reopen = async () => {
    await press('Close');
    await findButton(/Goal Details/);
    return () => openModal('playByPlay', { gameId: game.id, isModal: true });
  };
  await enterOther(3);
  await (await reopen())();
  await enterOther(4); // by another scorer, who must not move the tab under this one's finger
  await press(`Block: ${THEM}`);
  await idle();

  const openFrom = await reopen();
  await selectTab('1H');
  await openFrom();
  await press(`Block: ${THEM}`);
  await idle();
  // In order: the other scorer's play in 3; theirs in 4, which came while the counter was open;
  // the tap that followed, still in 3 where the counter had begun; and the last tap in 1, because
  // the score page showed 1H when the counter was opened.
  expect(stats().map(({ period }) => period)).toEqual([3, 4, 3, 1]);
});

test('the picker needs a player or "Assign Later", and records once', async () => {
  const { press, idle } = await openCounter();
  // Looks the button up at every call, since its state changes with the row that is chosen.
  const canRecord = () => !screen.getByRole('button', { name: '+1P' }).props.accessibilityState.disabled;
  await press(`Goal: ${US}`);
  await findButton('+1P');
  expect(canRecord()).toBe(false);
  // A tap on the chosen row takes the choice back, while a tap on another row moves it. So Tama
  // Reid twice ends with nobody, but Assign Later, Huw Bevan, Assign Later stays enabled until
  // that last row is tapped again.
  for (const [row, isEnabled] of [
    [/Tama Reid/, true],
    [/Tama Reid/, false],
    [/Assign Later/, true],
    [/Huw Bevan/, true],
    [/Assign Later/, true],
    [/Assign Later/, false],
  ] as const) {
    await press(row);
    expect(canRecord()).toBe(isEnabled);
  }
  await press('Add Lineups', /Marc Duval/, 'SAVE');
  // The lineup sheet has a row with the same name. Until it is gone, the next press could hit that
  // row instead of the one in the picker.
  await waitFor(() => expect(screen.queryByText('SAVE')).toBeNull());
  await press(/Marc Duval/);
  // Takes the handler once and calls it twice within one `act`, so the second call comes before
  // the screen is drawn again. A button that merely became disabled or vanished after the first
  // tap would still let two points through.
  const made = await findButton('+1P');
  const { onClick } = made.props as { onClick: (event: object) => void };
  await act(async () => {
    for (let tap = 1; tap <= 2; tap++) onClick({ stopPropagation() {} });
  });
  await idle();
  expect(points()).toHaveLength(1);
});

test('back leaves the picker and not the counter, and the next play starts with nobody chosen', async () => {
  const { press, back, routeName } = await openCounter();
  // Both ways out are tried, the device's back and the picker's own button, each after a row was
  // chosen. The second round then finds "+1P" disabled, which shows that the choice of the first
  // round is gone; the "Steal" after the loop shows the same for a stat.
  for (const [row, leave] of [
    [/Tama Reid/, back],
    [/Assign Later/, () => press('Back')],
  ] as const) {
    await press(`Goal: ${US}`);
    expect(await findButton('+1P')).toBeDisabled();
    expect(screen.queryByRole('button', { name: /^DONE|^Block/ })).toBeNull();
    await press(row);
    await leave();
    await findButton('DONE');
    expect(screen.queryByText('+1P')).toBeNull();
  }
  await press(`Steal: ${US}`);
  expect(await findButton('Confirm')).toBeDisabled();
  expect([routeName(), points()]).toEqual(['playByPlay', []]);
});

test('the picker outlasts a push, also while the last play is being sent', async () => {
  const { press, game, idle } = await openCounter(BASKETBALL);
  const goHome = () => act(async () => tapPush({ teamId: `${game.teamId}` }));
  // Holds the 3P's reply, so that the picker of the 2P is open while the earlier play is still
  // being sent. The push then leads away, the reply comes in, and "Continue" brings the picker
  // back with "Assign Later" still chosen: "+2P" works without another choice.
  const release = standIn.holdNext(/POST .*points/);
  await press(`3P: ${US}`, /Tama Reid/, '+3P', `2P: ${US}`, /Assign Later/);
  await goHome();
  release();
  await press('Continue', '+2P');
  await idle();
  expect(points().map(({ point }) => point)).toEqual([3, 2]);
  await goHome();
  // With no picker left open there is nothing to go on with, so the second push must not offer it.
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

test('a player who is taken out of the lineup is no longer chosen', async () => {
  const { press } = await openCounter();
  await press(`Goal: ${US}`, /Tama Reid/, 'Add Lineups');
  await findButton(/Marc Duval/);
  await press(/Tama Reid/, 'SAVE');
  await waitFor(() => expect(screen.queryByText('Tama Reid')).toBeNull());
  expect(await findButton('+1P')).toBeDisabled();
});

test("the counter stays in its period while another game's score is opened over it", async () => {
  const { press, selectTab, open, back, game, idle } = await openCounter();
  // Copies the game without its id, so that the store gives the copy another one. It needs a score
  // row of its own to be opened on the score page.
  const other = store.add('events', { ...game, id: undefined });
  store.add('scores', { teamId: game.teamId, eventId: other.id });
  await selectTab('2H');
  await open('score', { gameId: other.id });
  await findButton(/Goal Details/);
  await back();
  await press(`Block: ${THEM}`);
  await idle();
  expect(stats()).toMatchObject([{ eventId: game.id, period: 2 }]);
});

test('a method that always scores offers no miss', async () => {
  const { press } = await openCounter(RUGBY);
  await press(`Try: ${THEM}`);
  // Waits for the picker first. Before it is drawn, "Miss" would be absent for any method and the
  // next check would prove nothing.
  await findButton('+5P');
  expect(screen.queryByText('Miss')).toBeNull();
});

test('a goal counts as a shot on target, and a miss does not', async () => {
  const { press, idle } = await openCounter(ICE_HOCKEY);
  await press(`Goal: ${THEM}`, '+1P', `Goal: ${THEM}`, 'Miss');
  await idle();
  expect(points()).toMatchObject([
    { success: true, onTarget: true },
    { success: false, onTarget: false },
  ]);
});

test('without an opponent, its buttons record nothing', async () => {
  const { press } = await openCounter(HANDBALL, { hasOpponent: false });
  // Without an opponent, no name follows the colon in the button's label, hence the pattern that
  // ends there.
  await press(/^Block:\s*$/);
  await sees(/This game has no opponent yet/);
  expect(stats()).toEqual([]);
});

test('taps count while an earlier one is being sent, and DONE notifies the team only after them', async () => {
  const { press } = await openCounter();
  // With the first Block unanswered, the second one and the goal have to wait. All three count as
  // being saved, and the message names the latest of them.
  const release = standIn.holdNext(/POST .*stats/);
  await press(`Block: ${THEM}`, `Block: ${THEM}`, `Goal: ${THEM}`, '+1P');
  await sees(`Saving “Goal · ${THEM} · 1H”…`);
  await sees('Being saved: 3');
  await press('DONE');
  expect(callsOf(/notify/)).toEqual([]);
  release();
  await waitFor(() => expect(callsOf(/notify/)).toHaveLength(1));
  // Read right after the notification, without waiting for the plays. If it went out ahead of one
  // of them, a row would be missing here.
  expect([stats().length, points().length]).toEqual([2, 1]);
});

describe('CANCEL', () => {
  test('deletes the last play alone, and says so only when it has', async () => {
    const { press } = await openCounter();
    await press(`Goal: ${THEM}`, '+1P', `Goal: ${US}`, /Assign Later/, 'Miss');
    await sees(`${US} missed Goal`);
    // Both the DELETE and its repeat have to fail. If the second one got through, the play would
    // be taken back without the user's "Retry" and the message wouldn't show.
    standIn.failNext(/DELETE .*points/, 'offline', /DELETE .*points/);
    await press('CANCEL');
    await sees(`“Goal · Miss · ${US} · 1H” was not cancelled.`);
    expect(screen.queryByText(/^Cancelled/)).toBeNull();
    await press('Retry');
    await sees(`Cancelled Goal Miss for ${US}`);
    // The goal of the opponent, tapped first, is what remains. The miss would have been a row with
    // 0 points.
    expect(points()).toMatchObject([{ point: 1 }]);
  });

  test('ignores the second half of a double tap, and is gone after four seconds', async () => {
    const { press } = await openCounter();
    // With a minute as the limit, the tap on "CANCEL" right after "Block" counts as the second
    // half of a double tap, however slow the test runs. The play must therefore stay, while the
    // button still goes away in its own time.
    Object.assign(appConstants, { DOUBLE_TAP_DELAY: 60_000 });
    await press(`Block: ${THEM}`, 'CANCEL');
    await sees(`Block has been added to ${THEM}`);
    await waitFor(() => expect(screen.queryByText('CANCEL')).toBeNull(), { timeout: 6000 });
    expect(stats()).toHaveLength(1);
  }, 20_000);

  test('takes back a play that is being sent, and never sends one that is waiting', async () => {
    const { press, idle } = await openCounter();
    // The Block has reached the server, which already has its row, but the app doesn't know yet.
    // So it must be deleted once the reply is in. The Steal waits behind it and is dropped before
    // it is sent, which leaves one POST of a stat in all. The goal, tapped last, must still get
    // through.
    const release = standIn.holdNext(/POST .*stats/);
    await press(`Block: ${THEM}`, 'CANCEL', `Steal: ${THEM}`, 'CANCEL', `Goal: ${THEM}`, '+1P');
    expect(stats()).toHaveLength(1);
    release();
    await sees('0 - 1');
    await idle();
    expect(stats()).toEqual([]);
    expect(callsOf(/POST .*stats/)).toHaveLength(1);
  });

  test.each([
    ['without a connection', () => standIn.failNext(/GET .*score$/, 'offline')],
    ['after somebody has deleted the score', () => store.remove('scores', {})],
  ])('of a play that was never sent is done, also %s', async (_, prepare) => {
    const { press, idle } = await openCounter();
    // The play's sending begins with a read of the score, and that is held back here. When
    // "CANCEL" is pressed, no POST has gone out, so there is nothing to delete, and neither a
    // failed read nor a missing score may turn this into an error.
    const release = standIn.holdNext(/GET .*score$/);
    prepare();
    await press(`Block: ${THEM}`, 'CANCEL');
    release();
    await sees(`Cancelled Block for ${THEM}`);
    await idle();
    expect([callsOf(/POST .*stats/), screen.queryByText(/was not cancelled/)]).toEqual([[], null]);
  });

  test('is named on the sign-in page if the session ends before the server has taken the play back', async () => {
    const { press, actions } = await openCounter();
    // The server stores the Block but its reply comes after the session has ended, when the app
    // can no longer delete it. The row stays, and the user has to be told on the page they have
    // landed on.
    const release = standIn.holdNext(/POST .*stats/);
    await press(`Block: ${THEM}`, 'CANCEL');
    await act(async () => actions.endSession());
    release();
    await sees(`“Block · ${THEM} · First Half” was not cancelled.`);
    expect(stats()).toHaveLength(1);
  });

  test.each(['replyLost', 'offline'] as const)('takes back a play whose sending then fails: %s', async (fault) => {
    const { press, idle, game, actions } = await openCounter();
    // Keeps the first Block under way, so that the second one waits. That leaves time to find its
    // "CANCEL" and to wrap `fetch` before its own request goes out.
    const release = standIn.holdNext(/POST .*stats/);
    await press(`Block: ${THEM}`);
    standIn.failNext(/POST .*stats/, fault, ...lookUps);
    await press(`Block: ${THEM}`);
    // The request is out by the time of the tap.
    const cancel = await findButton('CANCEL');
    const realFetch = globalThis.fetch;
    jest.spyOn(globalThis, 'fetch').mockImplementation((to, request) => {
      const reply = realFetch(to, request);
      // Taps "CANCEL" after the real request has been started, so the play can no longer be
      // dropped as one that was never sent. Its reply is then lost or its sending fails, and the
      // look-ups fail too, so the app can't tell whether there is a row to delete.
      if (request?.method === 'POST' && String(to).endsWith('/stats')) void fireEvent.press(cancel);
      return reply;
    });
    release();
    await sees(/was not cancelled/);
    jest.restoreAllMocks();
    const [first] = stats();
    await act(() => actions.refreshScore(game.id)); // if it shows the play, that is still to be taken back
    await press('Retry');
    await sees(`Cancelled Block for ${THEM}`);
    await idle();
    // After a lost reply there were two equal rows, after "offline" one. Either way the first play
    // must be the one that stays, and comparing the whole row shows that it wasn't swapped for its
    // twin.
    expect(stats()).toEqual([first]);
  });
});

test('a failed play that can’t be looked up doesn’t keep the next one waiting', async () => {
  // Lets a look-up give up after 50 ms. The cast satisfies the type checker, as the constant's
  // type is the literal 5000; other tests do the same.
  const limit = jest.replaceProperty(appConstants, 'LOOK_UP_TIMEOUT', 50 as 5000);
  const { press, idle } = await openCounter();
  const answer = standIn.holdNext(/POST .*stats/);
  standIn.refuseNext(/POST .*stats/, 503);
  await press(`Block: ${THEM}`);
  await waitFor(() => expect(callsOf(/POST .*stats/)).toHaveLength(1));
  const release = standIn.holdNext(/GET .*score$/);
  answer();
  await press(`Block: ${THEM}`);
  // The read of the score is still held back at this point. Both plays must be stored nonetheless,
  // which works only if the look-up is given up.
  await waitFor(() => expect(stats()).toHaveLength(2));
  release();
  await idle();
  // Checked again after the late answer has come in, as that must not cause a third sending.
  expect(stats()).toHaveLength(2);
  limit.restore();
});

test('plays that are tapped during an outage of seconds are saved by themselves, in their order, and count once', async () => {
  const { press, idle, getState } = await openCounter();
  const limit = jest.replaceProperty(appConstants, 'REPEAT_TIME', 40_000);
  // The Block is stored but its reply is lost, and three reads of the score fail after it. The app
  // has to go on trying until a read shows the row, and then must not send it again. The Steal has
  // to wait all that time, so that the stored order is block, steal.
  standIn.failNext(/POST .*stats/, 'replyLost', ...lookUps, ...lookUps.slice(1));
  await press(`Block: ${THEM}`, `Steal: ${THEM}`);
  await sees('Being saved: 2');
  await idle();
  expect(screen.queryByText(/ot saved/)).toBeNull();
  const { statsCriteria = [] } = getState().scoreSetting.data;
  const stored = stats().map(({ criterion }) => statsCriteria.find(({ id }) => id === criterion)?.name);
  expect(stored).toEqual(['block', 'steal']);
  limit.restore();
});

test('every failed tap can be retried, also after the counter closes, and counts once', async () => {
  const { press, idle } = await openCounter();
  // Each tap fails in its sending and in both look-ups, so all five are called unsaved. Yet those
  // whose reply was lost are on the server, and a later "Retry" must find them there instead of
  // adding them twice.
  for (const fault of ['offline', 'offline', 'replyLost', 'htmlError', 'replyLost'] as const) {
    standIn.failNext(/POST .*stats/, fault, ...lookUps);
    await press(`Block: ${THEM}`);
  }
  const failures = () => screen.queryAllByText(`“Block · ${THEM} · 1H” was not saved.`);
  await press('Not saved: 5');
  expect(failures()).toHaveLength(5);
  expect(screen.queryByText(/has been added/)).toBeNull();

  for (let i = 0; i < 4; i++) standIn.failNext(/GET .*score/, 'offline'); // for two plays, each sent twice
  await press('Retry All');
  await idle();
  await sees('Not saved: 2');
  // Three of the five plays are on the server now. The two that are left are those whose reads
  // failed just before; the second "Retry All", pressed on the score page, brings the count to 5.
  expect(stats()).toHaveLength(3);
  await press('Close');
  await sees(/^Not saved: 2/);
  await press('Retry All');
  await waitFor(() => expect(stats()).toHaveLength(5));
  await findButton(/Block Details 100 % 5 \/ 5$/);
  expect(screen.queryByText(/ot saved/)).toBeNull();
});

test('closed on a dead line, it doesn’t leave the score page speaking of saved changes', async () => {
  const { press } = await openCounter();
  standIn.cutLine();
  await press(`Block: ${THEM}`, 'DONE');
  await sees(/was not saved/);
  // A message that must not appear can be ruled out only when no request is left that could still
  // bring it.
  await untilQuiet();
  expect(screen.queryByText(/^Saved changes/)).toBeNull();
});

test('a play is no longer called unsaved once the score shows it, and no "Retry" brings it back', async () => {
  const { press, idle, game } = await openCounter();
  // Two equal plays, of which the first is stored and the second is not. When the Steal loads the
  // score, its one Block can stand for one of them, so a single message remains.
  for (const fault of ['replyLost', 'offline'] as const) {
    standIn.failNext(/POST .*stats/, fault, ...lookUps);
    await press(`Block: ${THEM}`);
    await idle();
  }
  await sees('Not saved: 2');
  await press(`Steal: ${THEM}`); // loads the score
  await sees(`“Block · ${THEM} · 1H” was not saved.`);
  await idle();
  const [arrived, steal] = stats();
  // Deletes the row that had stood for a play. "Retry" must send just the other one: the Steal and
  // one new Block are expected, not two Blocks.
  await standIn.as('rugby@example.com', 'DELETE', `teams/${game.teamId}/events/${game.id}/stats/${arrived!.id}`);
  await press('Retry');
  await idle();
  expect(stats()).toMatchObject([steal, { criterion: arrived!.criterion }]);
  expect(screen.queryByText(/ot saved|missing/)).toBeNull();
});

test('a play that hasn’t arrived isn’t taken for an equal one that is on its way while the score is loaded', async () => {
  const { press, idle, game, actions } = await openCounter();
  standIn.failNext(/POST .*stats/, 'offline', ...lookUps);
  await press(`Block: ${THEM}`);
  await idle();
  // The second Block is stored while its reply is held back. The score that is loaded now shows
  // one Block, which belongs to this play and not to the failed first one. If the first were
  // crossed off for it, its "Retry" would be gone and one play would be lost.
  const release = standIn.holdNext(/POST .*stats/);
  await press(`Block: ${THEM}`);
  await waitFor(() => expect(stats()).toHaveLength(1));
  await act(() => actions.refreshScore(game.id));
  release();
  await idle();
  await press('Retry');
  await waitFor(() => expect(stats()).toHaveLength(2));
});

describe('when the phone ends the app', () => {
  /** What the device holds then, as the next start finds it. */
  async function restart({ press, openModal, game }: Awaited<ReturnType<typeof openCounter>>) {
    // Read before the counter closes, because closing it and hiding its messages empties the list
    // on the device, as is checked below.
    const plays = (await storage.get<{ key: string }[]>('unsavedPlays'))!;
    await press('Close');
    await act(async () => hideSnackbars({ all: true }));
    expect(await storage.get('unsavedPlays')).toEqual([]);
    // Puts the plays back as if another run of the app had left them. They get other keys, since
    // this run has already dropped the old ones.
    await storage.save(
      'unsavedPlays',
      plays.map((it) => ({ ...it, key: `${it.key}2`, run: 'ended' })),
    );
    await openModal('playByPlay', { gameId: game.id, isModal: true });
  }

  test('plays that weren’t saved are there again with the game’s counter, and count once', async () => {
    const app = await openCounter();
    const { press, idle } = app;
    await press(`Goal: ${US}`, /Assign Later/, '+1P');
    await idle();
    expect(await storage.get('unsavedPlays')).toEqual([]);
    standIn.failNext(/POST .*points/, 'replyLost', ...lookUps);
    await press(`Goal: ${US}`, /Tama Reid/, '+1P');
    await idle();
    standIn.failNext(/POST .*stats/, 'offline', ...lookUps);
    await press(`Block: ${THEM}`);
    await idle();
    await sees('Not saved: 2');
    await restart(app);
    const time = jest.replaceProperty(appConstants, 'SAME_PLAY_TIME', 0 as 2000);
    await sees(`“Block · ${THEM} · 1H” was not saved.`); // the goal has arrived
    await press('Retry');
    await sees('2 - 0');
    await idle();
    expect([points().length, stats().length]).toEqual([2, 1]);
    expect(screen.queryByText(/ot saved|missing/)).toBeNull();
    expect(await storage.get('unsavedPlays')).toEqual([]);
    time.restore();
  });

  test('a play that wasn’t taken back yet still can be', async () => {
    const app = await openCounter();
    const { press, idle } = app;
    // Two equal Blocks, so that the end can show that the cancelled one alone is deleted. After
    // the restart, the play must be offered for cancelling again, not for saving.
    await press(`Block: ${THEM}`, `Block: ${THEM}`);
    await sees(`Block has been added to ${THEM}`);
    standIn.failNext(/DELETE .*stats/, 'offline', /DELETE .*stats/);
    await press('CANCEL');
    await sees(/was not cancelled/);
    await restart(app);
    await sees(`“Block · ${THEM} · 1H” was not cancelled.`);
    await press('Retry');
    await sees(`Cancelled Block for ${THEM}`);
    await idle();
    expect(stats()).toHaveLength(1);
  });

  /** Without the counter: only the device knows of the plays. */
  async function startAnew() {
    // The list is read before the app is unmounted and written after, so that the app that ends
    // can't change what the next one finds. The next start is by the same user, as left plays are
    // looked up by user and game.
    const plays = (await storage.get<{ key: string }[]>('unsavedPlays'))!;
    await screen.unmount();
    await storage.save(
      'unsavedPlays',
      plays.map((it) => ({ ...it, key: `${it.key}2`, run: 'ended' })),
    );
    return mountApp({ as: 'rugby@example.com' });
  }

  test('the game’s page names the plays that weren’t saved, and leads to their "Retry"', async () => {
    const { press, game, idle } = await openCounter();
    for (const fault of ['offline', 'replyLost'] as const) {
      standIn.failNext(/POST .*stats/, fault, ...lookUps);
      await press(`Block: ${THEM}`);
      await idle();
    }
    const app = await startAnew();
    await act(async () => openScore(app, { gameId: game.id }));
    await sees('Not saved: 1'); // the second has arrived, and counts for one of the two
    await sees(`Block · ${THEM} · 1H`);
    await press('Continue');
    await findButton('Retry');
    expect(screen.queryByText('Not saved: 1')).toBeNull(); // it doesn't cover the counter
    await press('Retry');
    await waitFor(() => expect(stats()).toHaveLength(2));
    await idle();
    await press('Close');
    await findButton(/Block Details 100 % 2 \/ 2$/);
    expect(screen.queryByText(/ot saved/)).toBeNull();
  });

  test.each([5000, 50])(
    'a play that had arrived stays away once another scorer deletes it, also if the game’s page follows (every %s ms)',
    async (time) => {
      const interval = jest.replaceProperty(appConstants, 'LIVE_SCORE_INTERVAL', time as 5000);
      const { press, game, idle } = await openCounter();
      standIn.failNext(/POST .*stats/, 'replyLost', ...lookUps);
      await press(`Block: ${THEM}`);
      await idle();
      const app = await startAnew();
      await act(async () => openScore(app, { gameId: game.id }));
      await findButton(/Block Details 100 % 1 \/ 1$/);
      const path = `teams/${game.teamId}/events/${game.id}/stats/${stats()[0]!.id}`;
      await standIn.as('rugby@example.com', 'DELETE', path);
      // At 50 ms the page loads the score again by itself, so the test waits until it no longer
      // shows the Block. At 5000 ms it needn't have noticed. In both cases the play was forgotten
      // when the page first showed it, so the counter must neither offer nor send it.
      if (time === 50) await waitFor(() => expect(screen.queryByText(/1 \/ 1$/)).toBeNull());
      await app.openModal('playByPlay', { gameId: game.id, isModal: true });
      await findButton(`Block: ${THEM}`);
      // Asks the new app for its state, since `idle` keeps the `getState` of the one that was
      // unmounted.
      await waitFor(() => expect(app.getState().scoreEntry.saving).toEqual([]));
      expect(screen.queryByText(/ot saved|missing/)).toBeNull();
      expect(stats()).toEqual([]);
      expect(await storage.get('unsavedPlays')).toEqual([]);
      interval.restore();
    },
  );

  test('a play that may be another scorer’s equal one is named', async () => {
    const { press, idle, ...ended } = await openCounter();
    standIn.failNext(/POST .*stats/, 'offline', ...lookUps);
    await press(`Block: ${THEM}`);
    await idle();
    // The play itself has not arrived, but the score shows two equal ones. One is taken for it,
    // and the other, which no play of this scorer accounts for, makes that doubtful. The user is
    // then told instead of being offered a "Retry".
    for (let i = 0; i < 2; i++) await enterBlock(ended);
    const app = await startAnew();
    await act(async () => openScore(app, { gameId: ended.game.id }));
    await sees(/another scorer entered the same, one may be missing/);
    await sees(`Block · ${THEM} · 1H`);
    expect(screen.queryByText(/ot saved/)).toBeNull();
  });

  test.each(['before the app ends', 'before the counter is opened', 'after the counter is opened'])(
    'a play that had arrived isn’t added again once it was corrected in its list %s',
    async (moment) => {
      const { press, game, idle } = await openCounter();
      // Changes the count of the stored Block from 1 to 2 in its list. From then on the row no
      // longer looks like the play that was sent, so the app must remember which row it was or it
      // would add the play again.
      async function correct() {
        await press(/Block Details/, 'Switch Team', /Unspecified 1$/, 'Edit');
        fireEvent.changeText(await screen.findByLabelText('Count'), '2');
        await press('SAVE');
        await waitFor(() => expect(stats()).toMatchObject([{ success: 2 }]));
        await idle();
      }
      standIn.failNext(/POST .*stats/, 'replyLost', ...lookUps);
      await press(`Block: ${THEM}`);
      await idle();
      standIn.failNext(/POST .*stats/, 'offline', ...lookUps);
      await press(`Block: ${THEM}`);
      await idle();
      if (moment === 'before the app ends') {
        await press('Close');
        await correct();
      }
      const app = await startAnew();
      await act(async () => openScore(app, { gameId: game.id }));
      const openAgain = () => app.openModal('playByPlay', { gameId: game.id, isModal: true });
      if (moment === 'after the counter is opened') {
        await openAgain();
        await sees(/was not saved/);
        await press('Close');
      }
      // The correction comes before or after the counter is opened for the first time. In the
      // latter case the counter isn't opened again, and "Retry" is pressed on the score page. In
      // all three cases one Block of 1 must join the corrected one, for the play that had failed.
      if (moment !== 'before the app ends') await correct();
      if (moment !== 'after the counter is opened') await openAgain();
      await press('Retry');
      await waitFor(() => expect(stats()).toMatchObject([{ success: 2 }, { success: 1 }]));
      await waitFor(() => expect(screen.queryByText(/ot saved/)).toBeNull());
    },
  );

  test.each([true, false])(
    'of two equal plays that had arrived, the second can be corrected in its list, and each counts once (app ended: %s)',
    async (isEnded) => {
      const { press, game, idle } = await openCounter();
      for (let i = 0; i < 2; i++) {
        standIn.failNext(/POST .*stats/, 'replyLost', ...lookUps);
        await press(`Block: ${THEM}`);
        await idle();
      }
      await press('Close');
      // `false` if the app goes on running. Then the steps below work on the score page that the
      // closed counter has left.
      const app = isEnded && (await startAnew());
      if (app) await act(async () => openScore(app, { gameId: game.id }));
      await press(/Block Details/, 'Switch Team', /Unspecified 1$/, 'Edit');
      fireEvent.changeText(await screen.findByLabelText('Count'), '2');
      await press('SAVE');
      await waitFor(() => expect(stats()).toMatchObject([{ success: 1 }, { success: 2 }]));
      if (app) await app.openModal('playByPlay', { gameId: game.id, isModal: true });
      await idle();
      await waitFor(() => expect(screen.queryByText(/ot saved/)).toBeNull());
      expect(stats()).toHaveLength(2);
    },
  );

  test('an equal play that was saved since isn’t taken for the one that is offered', async () => {
    const { press, game, idle } = await openCounter();
    standIn.failNext(/POST .*stats/, 'offline', ...lookUps);
    await press(`Block: ${THEM}`);
    await idle();
    // This one gets through, so the single row on the server is its own. The next start must not
    // take it for the first play, although side, period and kind are the same: "Retry" has to
    // bring the rows to two.
    await press(`Block: ${THEM}`);
    await waitFor(() => expect(stats()).toHaveLength(1));
    await idle();
    const app = await startAnew();
    await app.openModal('playByPlay', { gameId: game.id, isModal: true });
    await press('Retry');
    await waitFor(() => expect(stats()).toHaveLength(2));
  });

  test('a play that was still being sent when the session ended is offered, also if its user was back at once', async () => {
    const { press, actions } = await openCounter();
    // The session ends before the Block has been posted, as it waits for this read. The same user
    // is back before the reply, which must not let the play vanish between the two sessions.
    const release = standIn.holdNext(/GET .*score$/);
    await press(`Block: ${THEM}`);
    await act(async () => actions.endSession());
    standIn.signIn('rugby@example.com');
    await act(() => actions.fetchMe());
    await act(async () => release());
    await press('Retry');
    await waitFor(() => expect(stats()).toHaveLength(1));
  });

  test('a play that is offered again outlasts the end of the session, and goes to its own team', async () => {
    const app = await openCounter();
    const { press, actions, openModal, game, getState } = app;
    standIn.failNext(/POST .*stats/, 'offline', ...lookUps);
    await press(`Block: ${THEM}`);
    await sees(/was not saved/);
    await restart(app);
    await sees(/was not saved/);
    await act(async () => actions.endSession());
    await waitFor(() => expect(screen.queryByText(/was not saved/)).toBeNull());
    standIn.signIn('rugby@example.com');
    await act(() => actions.fetchMe());
    await openModal('playByPlay', { gameId: game.id, isModal: true });
    await sees(/was not saved/);
    await press('Close');
    // Makes another team the current one while the message is still open. The play must be sent to
    // the team of its game, not to the one that is current when "Retry" is pressed.
    await standIn.as('rugby@example.com', 'POST', 'teams', { name: 'Night Owls', sportId: 2 });
    await act(() => actions.fetchMyTeams());
    const other = getState().myTeams.data.find(({ name }) => name === 'Night Owls')!;
    await act(() => actions.setCurrentTeamIfNeeded(other));
    await press('Retry');
    await waitFor(() => expect(stats()).toMatchObject([{ teamId: game.teamId }]));
  });
});

describe('another scorer', () => {
  test.each([false, true])(
    'is suspected of goals that arrive while the final score is typed only if one of them is theirs: %s',
    async (isTheirs) => {
      const { press, idle, game, getState, openModal, routeName } = await openCounter();
      await openModal('finalScore', { gameId: game.id });
      await fireEvent.changeText((await screen.findAllByPlaceholderText('0'))[0]!, '4');
      await press('DONE');
      await waitFor(() => expect(routeName()).not.toBe('finalScore'));
      // Keeps the scorer's own goal under way while the opponent's final score is typed. The other
      // scorer's goal, if there is one, arrives in the same read.
      const answer = standIn.holdNext(/GET .*score$/);
      await press(`Goal: ${THEM}`, '+1P', 'DONE');
      await openModal('finalScore', { gameId: game.id });
      await fireEvent.changeText((await screen.findAllByLabelText('Opponent')).at(-1)!, '3');
      const goal = { scoreMethod: HANDBALL * 100 + 1, period: 1, point: 1, success: true, opponentId: game.opponentId };
      const path = `teams/${game.teamId}/events/${game.id}/points`;
      if (isTheirs) await standIn.as('rugby@example.com', 'POST', path, goal);
      answer();
      await idle();
      // Waits until the form knows of the goals that have arrived: 1 for the opponent if just the
      // own goal has, 2 if the other scorer's has too. In the second case alone must "DONE" ask
      // first.
      await waitFor(() => expect(getState().scoreForm.original.boxScores[1]).toEqual([4, isTheirs ? 2 : 1]));
      await press('DONE');
      if (isTheirs) {
        await sees(/was saved meanwhile/);
        await press('OK');
      }
      await waitFor(() => expect(routeName()).toBe('score'));
      expect(screen.queryByText(/were entered/)).toBeNull(); // they know already
    },
  );

  test('who enters equal plays while the connection is dead adds to them', async () => {
    const { press, idle, ...app } = await openCounter();
    await press(`Block: ${THEM}`);
    await idle();
    // Four failures of whatever request comes next, which leaves both Blocks unsaved. With the one
    // stored before and the other scorer's, "Retry All" must end at 1 + 1 + 2 = 4.
    for (let i = 0; i < 4; i++) standIn.failNext(/./, 'offline');
    await press(`Block: ${THEM}`, `Block: ${THEM}`);
    await sees('Not saved: 2');
    await enterBlock(app);
    await press('Retry All');
    await waitFor(() => expect(stats()).toHaveLength(4));
    await idle();
    expect(stats()).toHaveLength(4);
  });

  test('who enters an equal play after one that has twice not arrived adds to it', async () => {
    const { press, idle, ...app } = await openCounter();
    await press(`Block: ${THEM}`);
    await idle();
    // The first sending and the look-up after it fail, and the second sending is refused. The
    // score could be read since and lacked the play, so the Block that the other scorer enters
    // afterwards can't be it. "Retry" must add a third row.
    standIn.failNext(/POST .*stats/, 'offline', lookUps[0]!);
    standIn.refuseNext(/POST .*stats/, 503);
    await press(`Block: ${THEM}`);
    await sees(/was not saved/);
    await enterBlock(app);
    await press('Retry');
    await idle();
    expect(stats()).toHaveLength(3);
  });

  test('who enters an equal play a minute after one that didn’t arrive adds to it', async () => {
    const { press, idle, ...app } = await openCounter();
    standIn.failNext(/POST .*stats/, 'offline', ...lookUps);
    await press(`Block: ${THEM}`);
    await idle();
    const later = Date.now() + 61_000;
    // The clock is ahead just for this one load: a score read a minute after the sending still
    // lacks the play, which settles that it didn't arrive. The equal row that is entered next must
    // then not be taken for it.
    const clock = jest.spyOn(Date, 'now').mockImplementation(() => later);
    await act(() => app.actions.refreshScore(app.game.id));
    clock.mockRestore();
    await enterBlock(app);
    await act(() => app.actions.refreshScore(app.game.id));
    await press('Retry');
    await idle();
    expect(stats()).toHaveLength(2);
  });

  const MAY_BE_MISSING = /another scorer entered the same, one may be missing/;
  test('who enters an equal play just as one doesn’t arrive may have the only one, which is said', async () => {
    // At 0, a quick look-up no longer clears the other scorer. The next test keeps the usual time
    // and expects no message.
    const time = jest.replaceProperty(appConstants, 'SAME_PLAY_TIME', 0 as 2000);
    const { press, idle, ...app } = await openCounter();
    await enterBlock(app);
    for (const count of [2, 3]) {
      // The own Block is refused, but the answer is held until the other scorer's has been stored.
      // The look-up then finds a new equal row and can't tell whose it is. So the play counts as
      // saved with a warning, and the rows grow by one a round: 1, 2, 3.
      const answer = standIn.holdNext(/POST .*stats/);
      standIn.refuseNext(/POST .*stats/, 503);
      // Calls add up over the rounds, so each round waits for one more than there were before.
      const sent = callsOf(/POST .*stats/).length;
      await press(`Block: ${THEM}`);
      await waitFor(() => expect(callsOf(/POST .*stats/)).toHaveLength(sent + 1));
      await enterBlock(app);
      answer();
      await idle();
      expect(await screen.findAllByText(MAY_BE_MISSING)).toHaveLength(1);
      await sees(`Block · ${THEM} · 1H`);
      expect(stats()).toHaveLength(count);
    }
    time.restore();
  });

  test('isn’t suspected if it is found out within seconds that only the reply was lost', async () => {
    const { press, idle, ...app } = await openCounter();
    await enterBlock(app);
    standIn.failNext(/POST .*stats/, 'replyLost');
    await press(`Block: ${THEM}`);
    await idle();
    expect(stats()).toHaveLength(2);
    expect(screen.queryByText(MAY_BE_MISSING)).toBeNull();
  });

  test('isn’t suspected where only replies are lost, and the other one counts for the other side', async () => {
    const time = jest.replaceProperty(appConstants, 'SAME_PLAY_TIME', 0 as 2000);
    const { press, idle, game } = await openCounter();
    await press(`Goal: ${THEM}`, '+1P');
    await idle();
    const path = `teams/${game.teamId}/events/${game.id}/points`;
    const { scoreMethod } = points()[0]!;
    // Has no opponent's id, so it counts for the own side and makes the score 1 - 1. Though its
    // method, period and points equal those of the opponent's goal, it must raise no suspicion.
    await standIn.as('rugby@example.com', 'POST', path, { scoreMethod, period: 1, point: 1, success: true });
    standIn.failNext(/POST .*points/, 'replyLost', ...lookUps);
    await press(`Goal: ${THEM}`, 'Miss');
    await sees(/was not saved/);
    standIn.failNext(/POST .*points/, 'replyLost');
    await press(`Goal: ${THEM}`, '+1P');
    await sees('1 - 2');
    await idle();
    // The opponent's two goals and its miss, and the other scorer's goal. The miss was stored
    // although its reply was lost, and it stops being called unsaved once the score is loaded for
    // the last goal.
    expect(points()).toHaveLength(4);
    expect(screen.queryByText(/ot saved|missing/)).toBeNull();
    time.restore();
  });

  test('shows up without a tap', async () => {
    const interval = jest.replaceProperty(appConstants, 'LIVE_SCORE_INTERVAL', 50 as 5000);
    const { game } = await openCounter();
    const answer = standIn.holdNext(/GET .*score$/);
    const reads = callsOf(/GET .*score$/).length;
    // In 300 ms the interval of 50 ms would come round several times. As the first read is still
    // unanswered, no further one may start.
    await act(() => new Promise((done) => setTimeout(done, 300)));
    expect(callsOf(/GET .*score$/)).toHaveLength(reads + 1); // a slow line has no room for more
    answer();
    await standIn.as('rugby@example.com', 'POST', `teams/${game.teamId}/events/${game.id}/points`, {
      ...{ period: 1, point: 1, success: true, opponentId: game.opponentId },
    });
    await sees('0 - 1');
    interval.restore();
  });

  test('who deletes the score keeps it deleted, until the scorer begins a new one', async () => {
    const { press, game, idle } = await openCounter();
    const lineup = store.rows('lineups').map(({ teamMemberId }) => teamMemberId);
    await standIn.as('rugby@example.com', 'DELETE', `teams/${game.teamId}/events/${game.id}/score`);
    await press(`Block: ${THEM}`, `Goal: ${US}`, /Tama Reid/, '+1P');
    await sees('This game’s score has been deleted.');
    await sees('Not saved: 2');
    // A late play must not bring the deleted score back, so nothing at all is stored. For the same
    // reason "Retry All" isn't offered, and "Start New Score" is the way on.
    expect([store.rows('scores'), stats(), points()]).toEqual([[], [], []]);
    expect(screen.queryByText('Retry All')).toBeNull();

    await press('Start New Score');
    await sees('1 - 0');
    await idle();
    expect([stats().length, points().length]).toEqual([1, 1]);
    // The new score gets the same players as the deleted one had, in the same order, and the two
    // waiting plays are sent to it.
    expect(store.rows('lineups').map(({ teamMemberId }) => teamMemberId)).toEqual(lineup);
    expect(screen.queryByText(/deleted|Not saved/)).toBeNull();
  });

  test('who deletes the score and begins a new one leaves the scorer’s late plays to be sent there', async () => {
    const interval = jest.replaceProperty(appConstants, 'LIVE_SCORE_INTERVAL', 50 as 5000);
    const { press, game, idle } = await openCounter();
    const path = `teams/${game.teamId}/events/${game.id}/score`;
    await standIn.as('rugby@example.com', 'DELETE', path);
    await press(`Block: ${THEM}`, `Goal: ${US}`, /Tama Reid/, '+1P');
    await sees('Not saved: 2');
    // The other scorer's read is what begins the new score. From then on the late plays can be
    // sent with "Retry All", without a "Start New Score" of one's own.
    await standIn.as('rugby@example.com', 'GET', path);
    await press('Retry All');
    await sees('1 - 0');
    await idle();
    expect([stats().length, points().length]).toEqual([1, 1]);
    interval.restore();
  });

  test('who deletes the score gets its lineup back, also if the scorer goes on to another team meanwhile', async () => {
    const { press, game, actions, getState } = await openCounter();
    await standIn.as('rugby@example.com', 'DELETE', `teams/${game.teamId}/events/${game.id}/score`);
    await press(`Block: ${THEM}`);
    const release = standIn.holdNext(/GET .*score$/);
    await press('Start New Score');
    // Switches the team while the read for the new score is held back. The three players must be
    // put back all the same.
    await act(async () => actions.setCurrentTeam({ ...getState().myTeams.data[0]!, id: game.teamId + 1 }));
    release();
    await waitFor(() => expect(store.rows('lineups')).toHaveLength(3));
  });
});

test('a double tap on a stat of the opponent counts once', async () => {
  const { press } = await openCounter();
  // Stretches the limit to a minute, so that the second tap falls within it on a slow machine too.
  Object.assign(appConstants, { DOUBLE_TAP_DELAY: 60_000 });
  await press(`Block: ${THEM}`, `Block: ${THEM}`);
  await sees(`Block has been added to ${THEM}`);
  expect(stats()).toHaveLength(1);
});

test('the member sheet adds a player to the lineup, and the point to the score form', async () => {
  const { actions, getState, navigator, press, memberId } = await openGoalGame(RUGBY);
  const handleClose = jest.fn();
  await act(async () => {
    actions.setScoreFormData(getState().score.data!);
    actions.change('scoreForm.data.us', 7);
    await navigator.showBottomModal('SelectMemberModal', { scoreMethod: { name: 'try', point: 5 }, handleClose });
  });
  await press(/Marc Duval/);
  await waitFor(() => expect(store.rows('lineups')).toHaveLength(4));
  expect(handleClose).toHaveBeenCalledTimes(1);
  expect(getState().scoreEntry.formData.player).toMatchObject({ teamMemberId: memberId('Marc Duval') });
  // The form had 7 points for the own side, and the try adds 5, which makes 12. Choosing the
  // player also enlarges the lineup from 3 to 4 and closes the sheet once.
  expect(getState().scoreForm.data.us).toBe(12);
});
