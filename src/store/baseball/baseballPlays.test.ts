/*
 * Drives the baseball recorder's store actions as a scorer's taps would, and checks both the
 * client's state and what the server has stored. `startRecording` signs in a store, prepares a
 * game and hands out helpers that chain the actions in the order in which the recorder expects
 * them, while `getRecorded` reads the stored plays back as short strings. All stores of one test
 * talk to the same `standIn` server, so a second `startRecording({ joins: true })` acts as another
 * scorer with a client state of their own. Network trouble is arranged on `standIn` before the
 * call that it is to hit. Work that goes on after an action has returned is awaited with `settled`
 * before it is checked.
 */
import { settled, signedIn } from '../../../test/signedIn';
import { textIfLacking } from '../scores/scoreSlice';
import { isRecorderBusy } from './baseballPlaysState';
import { givePosition, toLineupRow } from './lineupRows';
import { lineupKeys } from './lineups';
import type { BallTypeName, BaseballPlayCode } from './recorder/playRules';
import type { RunnerAnswer } from './recorder/runners';
import { selectRedo, selectSituation, selectUndo } from './recorder/selectors';
import { toRecordedMoment } from './substitutions';

/**
 * The handle on the server: its stored rows, the log of the calls that reached it, and the
 * switches that make the next matching call fail, wait or lose its reply.
 */
const { standIn } = globalThis;

/**
 * A game in which the opponent bats first. Players are named by their position and batting order. With `joins`, another
 * scorer opens the game as it is.
 */
async function startRecording({ joins = false } = {}) {
  // A second call within a test gives a second store, which knows nothing of the first one's
  // counted pitches or open failures. The tests with two scorers rest on this.
  const store = await signedIn();
  const { actions, getState } = store;
  const gameId = standIn.store.find('events', { eventType: 'game' })!.id;
  await actions.fetchEvent(gameId);
  // The first scorer has already saved settings and lineups. Saving them again would change the
  // game that the joining scorer is meant to find.
  if (!joins) {
    // `half: false` in the settings lets the opponent bat first. It isn't the `half` of a play:
    // there, true stands for the opponent's turn at bat and false for ours, as the checks after a
    // third out show.
    actions.change('baseballGameSettings.formData', { half: false, extraInnings: false, useDH: false });
    await actions.createBaseballGameSettings(gameId);
  }
  for (const side of ['us', 'opponent'] as const) {
    // Loaded for a joining scorer too, because `nameOf` and the substitutions read the players
    // from the store.
    await actions.fetchBaseballLineups(side, gameId);
    if (joins) continue;
    // Batting order and position are the same number, so "us 1" is our pitcher, "us 9" our right
    // fielder, and "opponent 3" bats third. Rows are later picked by index, which is one less than
    // the number: `data[8]` is player 9.
    const rows = [1, 2, 3, 4, 5, 6, 7, 8, 9].map((place) =>
      toLineupRow({
        id: 0,
        playerId: 0,
        playerName: `${side} ${place}`,
        playerProfileImage: '',
        number: '',
        battingOrder: place,
        position: place,
      }),
    );
    // The rows become edits in the store first; the save on the next line sends what is there. The
    // ids are still 0 here, and the tests tell players apart by the ids that they have afterwards.
    actions.setBaseballLineups(side, rows);
    await actions.updateBaseballLineups(side, gameId);
  }
  // Comes last, once both teams are saved. From here on `plays().subject` and `plays().lastPlay`
  // are there for the helpers and tests to read.
  await actions.fetchBaseballLastPlay(gameId);

  // A function rather than a value, so that a test that calls it after an action sees the new
  // state and not the one from the start.
  const plays = () => getState().baseballPlays;
  // Looks through both teams. An id that is in neither, such as that of an empty base, gives
  // undefined, which `bases` turns into "-".
  const nameOf = (id: number) =>
    [...getState().baseballLineups.data, ...getState().baseballOpponentLineups.data].find((row) => row.id === id)
      ?.playerName;
  return {
    ...store,
    plays,
    nameOf,
    // Balls before strikes, so "3-1" is three balls and one strike.
    count: () => {
      const { ball, strike } = selectSituation(getState());
      return `${ball}-${strike}`;
    },
    // One character for each of first, second and third base, in this order: "3-2" has batter 3 on
    // first, nobody on second and batter 2 on third. Only the opponent's prefix is cut off, which
    // suits the first half of an inning.
    bases: () => {
      const { firstBase, secondBase, thirdBase } = plays().lastPlay.next;
      return [firstBase, secondBase, thirdBase].map(({ id }) => nameOf(id)?.replace('opponent ', '') ?? '-').join('');
    },
    // Sets the pitches one by one and then confirms once. If none of them ends the at-bat, nothing
    // is stored and they are just counted; a hit such as "single" stops at the fielding step, and
    // the test has to go on from there.
    pitch(...codes: BaseballPlayCode[]) {
      for (const code of codes) actions.setBaseballResult(code);
      return actions.createBaseballPlays();
    },
    // Moves the runner on first base to second. The operation has to be set before its result, and
    // as the runner is safe, no fielders are asked for, so one confirmation is enough.
    steal() {
      const { firstBase: runner } = plays().lastPlay.next;
      actions.setBaserunningsOperation({ runner, origin: 1, destination: 2, safe: true });
      actions.setBaserunningsResult('stoleBase');
      return actions.createBaseballPlays();
    },
    // Goes through the steps of a batted ball: the result, the fielders, then one answer for each
    // runner who is asked about. `createBaseballPlays` closes each step, and the play is stored
    // once no question is left.
    async hit(code: BaseballPlayCode, ballType: BallTypeName, fielders: number[], answers: RunnerAnswer[] = []) {
      actions.selectBattingBallType(ballType);
      actions.setBaseballResult(code);
      await actions.createBaseballPlays();
      actions.setBaseballFielding(fielders);
      await actions.createBaseballPlays();
      for (const answer of answers) {
        // The open question is the option whose `safe` is still undefined. It is looked up anew in
        // every round, because the answer before it has changed the options. More answers than
        // questions would make this undefined.
        const asked = plays().baserunningsOption.find(({ safe }) => safe === undefined)!;
        actions.updateBaseballRunningOption(answer, asked);
        await actions.createBaseballPlays();
      }
      // The newest stored play, whoever entered it. If this scorer's own play was refused, another
      // scorer's play comes back here, which one test below makes use of.
      return getRecorded().at(-1);
    },
  };
}
/** The plays that the server has, in short: "single F8 2>3 1>2" with the fielders' credits and the runners' moves. */
function getRecorded() {
  // The server's numbers for a fielder's credit: "6A 4PO" is an assist by the shortstop and a
  // putout by the second baseman.
  const short = { 1: 'PO', 2: 'A', 3: 'E' } as Record<number, string>;
  return standIn.store.rows('baseballMoves').flatMap(({ play, undone }) => {
    // Moves without a play, such as substitutions, and undone plays are left out, so lengths and
    // `at(-1)` refer to plays that count.
    if (!play || undone) return [];
    const { battings, pitchings, fieldings, baserunnings } = play;
    // "18/1 6A 2PO 3>0x 2>3" reads: batting result 18 after one pitch, assist by 6, putout by 2,
    // the runner on third out at home (base 0, "x" for out), the one on second safe at third. A
    // stolen base has no batting result and begins with the slash: "/2 1>2".
    return [
      `${battings.map(({ result }) => result)}/${pitchings.length}`,
      ...fieldings.map(({ position, result }) => `${position.Int64}${short[result]}`),
      ...baserunnings.map(({ origin, destination, safe }) => `${origin}>${destination}${safe ? '' : 'x'}`),
    ].join(' ');
  });
}

test('pitches are only counted until they end the at-bat, and can be taken back', async () => {
  const { actions, plays, count, pitch, bases } = await startRecording();
  // Three fouls give two strikes, as the third leaves the count at two, and two balls make it 2-2.
  // Nothing has ended the at-bat, so the server has no play yet.
  await pitch('foulBall', 'foulBall', 'foulBall', 'ball', 'ball');
  expect([count(), getRecorded()]).toEqual(['2-2', []]);
  // Taken back from the newest: both balls go first (1-2, 0-2), then the third foul, which had
  // changed nothing (0-2), then the second (0-1). One foul remains.
  for (const expected of ['1-2', '0-2', '0-2', '0-1']) {
    actions.undoBaseballPitching();
    expect(count()).toBe(expected);
  }
  // An intentional ball counts like any other. With the foul that was left over these are five
  // pitches, hence "23/5" for the walk.
  await pitch('ball', 'intentionalBall', 'ball', 'ball');
  expect([bases(), count(), getRecorded()]).toEqual(['1--', '0-0', ['23/5']]);
  // The walk has moved the batter to first base, so the runners' animation is open until
  // `closeBaseballRunningAnimation`.
  expect(plays().layer).toBe('runners');
});

test('a bunt that is fouled at two strikes is a strikeout, any other foul is not', async () => {
  const { actions, count, pitch } = await startRecording();
  // The foul comes at two strikes and isn't a bunt, so the count stays at 0-2 and the at-bat goes
  // on.
  await pitch('calledStrike', 'swingMiss', 'foulBall');
  expect(count()).toBe('0-2');
  // The ball type has to be chosen before the foul, as it decides whether that ends the at-bat.
  // All four pitches are then stored with the strikeout: "22/4".
  actions.selectBattingBallType('bunt');
  await pitch('foulBall');
  expect(getRecorded()).toEqual(['22/4']);
});

test('only who records together with somebody else waits for the last play before each new one', async () => {
  const countReads = async (scorer: Awaited<ReturnType<typeof startRecording>>) => {
    // Reads that are still under way would land in the log after it is emptied and be counted for
    // the new play.
    await settled(scorer);
    standIn.calls.length = 0;
    await scorer.pitch('hitByPitch');
    return standIn.calls.filter((call) => /lastPlay/.test(call)).length;
  };
  const ann = await startRecording();
  await ann.pitch('hitByPitch'); // before a game's first play, everybody looks whether its lineups are still there
  ann.actions.closeBaseballRunningAnimation();
  // Nobody else has recorded yet as far as Ann's client knows, so her play goes out without a look
  // at the last one first.
  expect(await countReads(ann)).toBe(0);
  expect(await countReads(await startRecording({ joins: true }))).toBe(1);
  ann.actions.closeBaseballRunningAnimation();
  // Ann gets to know of the other scorer by seeing a play that isn't hers. From then on she looks
  // before each play, too.
  await ann.actions.followBaseballPlays(ann.plays().subject!);
  expect(await countReads(ann)).toBe(1);
  // Three plays by Ann and one by the other scorer. None was dropped or stored twice because of
  // the additional look.
  expect(getRecorded()).toHaveLength(4);
});

test('plays are recorded with their fielders and runners, who are asked about one by one', async () => {
  const { hit, bases, plays, actions } = await startRecording();
  // Batter 1 is on first after this. Nobody was on base, so no runner is asked about.
  expect(await hit('single', 'lineDrive', [8])).toBe('12/1');
  // The runner goes from first to third on the double without a question, as no answers are given
  // here and the play is stored all the same.
  expect(await hit('double', 'flyBall', [7])).toBe('13/1 1>3');
  // The runner on third is asked about first and is out at home, then the one on second, who is
  // safe at third. Batter 3 reaches first, which makes "3-2" with one out.
  expect(await hit('fieldersChoice', 'groundBall', [6, 2], ['out', 'safe'])).toBe('18/1 6A 2PO 3>0x 2>3');
  expect(bases()).toBe('3-2');
  // Only the runner on third needs an answer, and he scores. The runner on first is out as part of
  // the double play ("1>2x"). With the out from before that makes three, so the sides change.
  expect(await hit('doublePlay', 'groundBall', [6, 4, 3], ['safe'])).toBe('6/1 6A 4PO 4A 3PO 3>0 1>2x');
  expect(plays().lastPlay.next).toMatchObject({ inning: 1, half: false, totalRunsOpponent: 1 });
  // Goes back over the change of sides: the bases and the single out from before the double play
  // are there again.
  await actions.undoBaseballPlays();
  expect([bases(), plays().lastPlay.next.out]).toEqual(['3-2', 1]);
  await actions.redoBaseballPlays();
  expect(plays().lastPlay.next.half).toBe(false);
});

test('a runner is moved between pitches, with the pitches so far', async () => {
  const { actions, plays, hit, pitch, steal, bases, count } = await startRecording();
  await hit('single', 'groundBall', [9]);
  await pitch('ball', 'calledStrike');
  await steal();
  // The steal has taken both pitches along ("/2"), but the batter is still at bat, so the count
  // stays 1-1.
  expect([bases(), count(), getRecorded().at(-1)]).toEqual(['-1-', '1-1', '/2 1>2']);
  actions.setBaserunningsOperation({
    runner: plays().lastPlay.next.secondBase,
    origin: 2,
    destination: 3,
    safe: false,
  });
  actions.setBaserunningsResult('caughtStealing');
  await actions.createBaseballPlays();
  // A runner who is out needs fielders with credits, so this play stops at the fielding step where
  // a successful steal would have been stored.
  expect(plays().layer).toBe('fielding');
  actions.setBaseballFielding([2, 5]);
  await actions.createBaseballPlays();
  // "/0", because the two pitches went out with the steal before. Sending them again would count
  // them twice.
  expect([bases(), getRecorded().at(-1)]).toEqual(['---', '/0 2A 5PO 2>3x']);
});

test('an undone play gives its pitches back, until others are counted in their place', async () => {
  const { actions, getState, plays, hit, pitch, steal, count } = await startRecording();
  await hit('single', 'groundBall', [9]);
  await pitch('ball', 'calledStrike');
  await steal();
  await pitch('ball', 'ball');
  await hit('single', 'lineDrive', [8]);
  await actions.undoBaseballPlays();
  // The count includes the ball and the strike that belong to the steal, but only the two balls
  // that were thrown after it are in the recorder's hands again.
  expect([count(), plays().pitchings.length]).toEqual(['3-1', 2]);
  actions.undoBaseballPitching();
  await actions.undoBaseballPlays(); // the steal, with which the first two pitches were sent
  // With the steal undone, its two pitches are the unsent ones and the count is 1-1. The ball that
  // was left over from the later part is gone.
  expect([count(), plays().pitchings.length, selectRedo(getState())]).toEqual(['1-1', 2, 'play']);
  // A new pitch makes for a different course of the at-bat, so what was undone can't be brought
  // back any more.
  await pitch('ball');
  expect(selectRedo(getState())).toBeUndefined();
  await pitch('hitByPitch');
  // Four pitches: the two that came back from the steal, the new ball and the one that hit the
  // batter. The runner starts from first, as the steal no longer counts.
  expect(getRecorded()).toEqual(['12/1 ', '21/4 1>2'].map((play) => play.trim()));
});

test('pitches that a substitution has taken along come back with its undo', async () => {
  const { actions, getState, plays, pitch, count } = await startRecording();
  const gameId = plays().subject!;
  await pitch('ball', 'ball', 'calledStrike');
  // The opponent is at bat, so a pinch hitter comes from their lineup, here for their first
  // batter.
  const [out, incoming] = getState().baseballOpponentLineups.data;
  actions.openSubstitutionForm({}, { substitutionType: 1, out, in: incoming, inning: '1' });
  // The counted pitches are handed over with the substitution and are stored with it, along with
  // the play on which the change was based.
  await actions.createBaseballSubstitution(gameId, {
    pitchings: plays().pitchings,
    lastPlayId: plays().lastPlay.current.id,
  });
  await actions.reloadLastPlay();
  await pitch('ball');
  // Two balls and a strike are with the substitution and one ball is new. The count shows all
  // four, while the list of unsent pitches holds just the last.
  expect([count(), plays().pitchings.length]).toEqual(['3-1', 1]);
  // The ball after the substitution has to be taken back before the substitution itself is, just
  // as the "Undo" button would do it.
  actions.undoBaseballPitching();
  await actions.undoBaseballPlays();
  expect([count(), plays().pitchings.length]).toEqual(['2-1', 3]);
});

test('who saves a substitution again after another scorer has removed all plays is told so again', async () => {
  const { pitch, plays, ...store } = await startRecording();
  const gameId = plays().subject!;
  await pitch('hitByPitch');
  const [out, incoming] = store.getState().baseballOpponentLineups.data;
  // Fixed before the plays are removed, so that both attempts refer to a play that the server no
  // longer has.
  const moment = { pitchings: [], lastPlayId: plays().lastPlay.current.id };
  store.actions.openSubstitutionForm({}, { substitutionType: 1, out, in: incoming, inning: '1' });
  // Removed directly in the server's store, so the client isn't told and learns of it through the
  // refusal.
  standIn.store.remove('baseballMoves', { eventId: gameId });
  const message = expect.stringMatching(/removed the recorded plays/);
  // The second attempt comes after the client has settled and may know of the removal by then. The
  // same form is still based on the old play and has to be refused with the same message, not go
  // through.
  for (let attempt = 0; attempt < 2; attempt++) {
    const outcome = await store.actions.createBaseballSubstitution(gameId, moment);
    expect(outcome).toMatchObject({ ok: false, error: { message } });
    await settled(store);
  }
});

test('a substitution of which only the reply is lost counts as made', async () => {
  const { pitch, plays, actions, getState, requests } = await startRecording();
  const gameId = plays().subject!;
  await pitch('hitByPitch');
  const [out, incoming] = getState().baseballOpponentLineups.data;
  const moment = { pitchings: [], lastPlayId: plays().lastPlay.current.id };
  actions.openSubstitutionForm({}, { substitutionType: 1, out, in: incoming, inning: '1' });
  // Set up after the pitch, so that it hits the substitution: the server stores it, but the client
  // gets no reply.
  standIn.failNext(/POST .*substitutions/, 'replyLost');
  expect(await actions.createBaseballSubstitution(gameId, moment)).toMatchObject({ ok: true });
  expect(requests.openFailures.size).toBe(0);
});

test('a substitution that waits for a play on a dead line sends that again only once', async () => {
  const { pitch, plays, actions, getState, requests } = await startRecording();
  const [out, incoming] = getState().baseballOpponentLineups.data;
  // The line stays dead until the returned function is called, unlike `failNext`, which a single
  // call uses up.
  const reconnect = standIn.cutLine();
  await pitch('hitByPitch');
  const told: string[] = [];
  // Subscribed after the play has failed for the first time. Thus the one message about the play
  // in the list below stems from the attempt that the substitution makes.
  requests.failures.subscribe(({ text }) => told.push(text));
  const { subject, lastPlay, unsentPlay } = plays();
  actions.openSubstitutionForm({}, { substitutionType: 1, out, in: incoming, inning: '1' });
  // `unsentPlay` tells the substitution which play has to reach the server before it does.
  await actions.createBaseballSubstitution(subject!, { pitchings: [], lastPlayId: lastPlay.current.id, unsentPlay });
  // The play comes first, since the substitution waits for it. Had it been sent twice, its message
  // would be here twice.
  expect(told).toEqual(['The play was not saved.', '“Player Substitution” was not saved.']);
  reconnect();
});

describe('in a lineup without a right fielder', () => {
  const RIGHT = 9;
  async function openLineup() {
    const { actions, getState, plays, requests } = await startRecording();
    const gameId = plays().subject!;
    const rows = () => getState().baseballLineups.data;
    const save = () => actions.updateBaseballLineups('us', gameId);
    // The key identifies the former right fielder's row, whatever position it has in the meantime.
    const { key } = rows()[8]!;
    // Position 0 means that the player has none, so the lineup is saved without anybody in right
    // field.
    actions.setBaseballLineups(
      'us',
      rows().map((row) => (row.key === key ? { ...row, position: 0 } : row)),
    );
    await save();
    // A newcomer without a place in the batting order and not saved yet. `addNewcomer` puts him in
    // right field, the position that has just become free.
    const newcomer = { id: 0, playerId: 0, playerName: 'New', playerProfileImage: '', number: '', battingOrder: 0 };
    return {
      save,
      drop: () => actions.dropBaseballLineupEdits('us', gameId),
      addNewcomer: () => actions.setBaseballLineups('us', [...rows(), toLineupRow({ ...newcomer, position: RIGHT })]),
      /** Gives the position at once to the player who had it. */
      fill: () => actions.saveBaseballLineup('us', gameId, givePosition(rows(), key, RIGHT)),
      // A copy of the failures that are open at this moment. An entry holds the `retry` that
      // stands for the button in its message.
      failures: () => [...requests.openFailures.values()],
    };
  }

  test('whoever joins there keeps the position, as an older save of it is no longer offered', async () => {
    const { addNewcomer, failures, fill, save } = await openLineup();
    standIn.failNext(/PUT .*baseballLineups/, 'offline');
    // The former right fielder is given the position again, but the save doesn't arrive and leaves
    // its offer to retry.
    await fill();
    expect(failures()).toHaveLength(1);
    addNewcomer();
    await save();
    // Were the older save still offered, a tap on it would put the former player back in the
    // position that "New" has now.
    expect(failures()).toEqual([]);
    // Exactly one row of ours has the position, which is the newcomer's.
    expect(standIn.store.where('baseballLineups', { ours: true, position: RIGHT })).toMatchObject([
      { playerName: 'New' },
    ]);
  });

  test('a save that has failed keeps its "Retry" when the position is filled at once, but leaves that as it is', async () => {
    const { addNewcomer, drop, failures, fill, save } = await openLineup();
    addNewcomer();
    standIn.failNext(/PUT .*baseballLineups/, 'offline');
    // This time it is the newcomer's save that fails, and its edits are then dropped before the
    // position goes to the former player.
    await save();
    drop();
    await fill();
    // Sends the old lineup while right field is taken. It must not give one position to two
    // players.
    await failures()[0]!.retry();
    // The newcomer is saved after all, but without a position, because the one that he was meant
    // for has been filled since.
    expect(standIn.store.find('baseballLineups', { playerName: 'New' })).toMatchObject({ position: 0 });
    expect(standIn.store.find('baseballLineups', { ours: true, position: RIGHT })).toBeDefined();
  });
});

test('a late "Retry" of a lineup that was to drop the plays leaves players where the recorder has moved them since', async () => {
  const { actions, getState, plays, pitch, requests } = await startRecording();
  const gameId = plays().subject!;
  await pitch('hitByPitch');
  await actions.fetchBaseballPlaysByGameId(gameId);
  const rows = getState().baseballLineups.data;
  // Index 3 is the player at position 4, index 5 the one at position 6.
  const [, , , second, , shortstop] = rows;
  // Swaps second base with third and left field with centre; the other positions have no entry and
  // stay as they are.
  const swap: Record<number, number> = { 4: 5, 5: 4, 7: 8, 8: 7 };
  const edited = rows.map((row) => ({ ...row, position: swap[row.position] ?? row.position }));
  actions.setBaseballLineups('us', edited);
  const reconnect = standIn.cutLine();
  // The third argument lets this save drop the recorded plays. The line is dead, so it fails and
  // leaves a "Retry" with the edited lineup.
  await actions.updateBaseballLineups('us', gameId, true);
  reconnect();
  // Without the edits the recorder works with the saved positions again, from which the next
  // change starts.
  actions.dropBaseballLineupEdits('us', gameId);
  actions.openSubstitutionForm({}, { out: second, in: shortstop, inning: '1' });
  // The second baseman and the shortstop change places. This is newer than the lineup that waits
  // for its "Retry".
  await actions.createBaseballChangePosition(gameId, toRecordedMoment(getState()));
  // The late retry must bring in only what doesn't clash with the change made since.
  for (const failure of requests.openFailures.values()) await failure.retry();
  await actions.reloadLastPlay();
  const { secondBaseman, thirdBaseman, shortstop: moved, leftFielder, centerFielder } = plays().lastPlay.next;
  const places = [secondBaseman, thirdBaseman, moved, leftFielder, centerFielder];
  // Numbers are the players' original positions. Players 6 and 4 stay where the recorder has put
  // them, so player 5 keeps third base instead of taking part in the old swap, while 8 and 7 do
  // change places.
  expect(places.map(({ id }) => rows.findIndex((row) => row.id === id) + 1)).toEqual([6, 5, 4, 8, 7]);
});

test('the count stays when a fielder is moved in the middle of an at-bat', async () => {
  const { actions, getState, plays, hit, pitch, count } = await startRecording();
  await hit('single', 'groundBall', [9]);
  await pitch('ball', 'calledStrike');
  const { data: fielders } = getState().baseballLineups;
  // Right fielder 9 takes over position 8 at once, while two pitches are counted but not yet
  // stored.
  await actions.saveBaseballLineup('us', plays().subject!, givePosition(fielders, fielders[8]!.key, 8));
  const { id } = plays().lastPlay.current;
  await actions.reloadLastPlay();
  // Makes sure that the move really has brought a new last play. Otherwise the unchanged count
  // below would prove nothing.
  expect(plays().lastPlay.current.id).not.toBe(id);
  expect(count()).toBe('1-1');
});

test('after the third out nobody is asked about the other runners', async () => {
  const { actions, plays, hit, pitch } = await startRecording();
  await pitch('calledStrike', 'calledStrike', 'calledStrike');
  await pitch('calledStrike', 'calledStrike', 'calledStrike');
  await pitch('hitByPitch');
  await pitch('hitByPitch');
  // Batters 3 and 4 are on base with two outs. The first answer is the third out, so the play is
  // stored although only one of the two runners has been asked about.
  await hit('fieldersChoice', 'groundBall', [6, 4], ['out']);
  expect(plays().lastPlay.next.half).toBe(false);
  actions.closeBaseballRunningAnimation();
  // With the animation closed no step is left open: there is no question about the remaining
  // runner.
  expect(plays().layer).toBeNull();
});

test('a half inning ends while a play is being entered, which goes with it', async () => {
  const { actions, plays, pitch } = await startRecording();
  // The single stops at the fielding step, so the play is half entered when the inning is ended.
  await pitch('ball', 'single');
  expect(plays().layer).toBe('fielding');
  await actions.createBaseballEndHalfInning();
  // The half-entered single and the ball before it are both gone. If they stayed, they would be
  // credited to the other team's first batter.
  expect(plays()).toMatchObject({ layer: null, play: '', pitchings: [], lastPlay: { next: { half: false } } });
});

describe('the score page’s copy of a game', () => {
  async function openScore() {
    const scorer = await startRecording();
    const { actions, getState, plays } = scorer;
    const gameId = plays().subject!;
    // Loaded before there is a play, so what the tests see afterwards has been carried on by the
    // client itself.
    await actions.fetchScore(gameId);
    // Changes the server's score, if any fields are given, and loads it anew. Without fields it
    // fetches the server's own result, against which the client's copy is checked.
    const load = (fields = {}) => {
      standIn.store.update('scores', standIn.store.find('scores', { eventId: gameId })!, fields);
      return actions.reloadScore(gameId);
    };
    const shown = () => {
      const { scores, usRun, opponentRun } = getState().score.data!;
      // The first row of `scores` isn't an inning and is cut off.
      return { innings: scores.slice(1), usRun, opponentRun, text: textIfLacking(getState()) };
    };
    return { ...scorer, load, shown };
  }

  test('has a run that came with the third out', async () => {
    const { pitch, hit, steal, load, shown } = await openScore();
    // Two strikeouts, so that the next out ends the half inning.
    for (const _ of ['first', 'second']) await pitch('calledStrike', 'calledStrike', 'calledStrike');
    await hit('triple', 'lineDrive', [8]);
    await pitch('hitByPitch');
    await steal();
    // Batter 3 scores from third, and batter 4 is then out at third base as the third out. The run
    // has to count all the same.
    await hit('fieldersChoice', 'groundBall', [6, 5], ['safe', 'out']);
    // Taken before the reload, as this is what the client has worked out from the play alone.
    const recorded = shown();
    expect(recorded).toMatchObject({ innings: [[1, 0]], opponentRun: 1 });
    await load();
    // `shown()` runs after the reload here, so this compares the client's own figures with the
    // server's.
    expect(recorded).toEqual(shown());
  });

  test('has the innings that were played, also one without runs, but not the next', async () => {
    const { actions, pitch, load, shown } = await openScore();
    const end = () => actions.createBaseballEndHalfInning();
    // The check follows each step: a batter on base without a run, the end of the first half, then
    // the end of the whole inning, after which the second must not appear yet.
    for (const play of [() => pitch('hitByPitch'), end, end]) {
      await play();
      const recorded = shown();
      await load();
      expect(recorded).toEqual(shown());
    }
  });

  test('has the first play’s run in place of typed ones, and keeps corrected ones until it has loaded', async () => {
    const { hit, load, shown } = await openScore();
    // Three innings as somebody has typed them, without plays behind them.
    await load({
      new: false,
      boxScores: [
        [5, 0],
        [3, 0],
        [2, 0],
      ],
    });
    await hit('homeRun', 'flyBall', [8]);
    // One recorded home run replaces all three typed innings, including those that haven't been
    // played by the record. There is nothing to reload yet, so `text` is undefined.
    expect(shown()).toEqual({ innings: [[1, 0]], usRun: 0, opponentRun: 1, text: undefined });
    await load({
      runCorrections: [
        [3, 0],
        [3, 0],
      ],
    });
    await hit('homeRun', 'flyBall', [8]);
    // Nothing is loaded after this second home run. The text that was undefined before now says
    // so, and the figures include the corrections.
    expect(shown()).toMatchObject({ innings: [[4, 0]], opponentRun: 4, text: expect.stringMatching(/^Saved changes/) });
  });
});

test('a tiebreaker can be started again once the plays before it were changed', async () => {
  const { actions, getState, plays, pitch } = await startRecording();
  await actions.createBaseballEndHalfInning();
  await actions.createBaseballEndHalfInning();
  // Both halves of the first inning are over, so the tiebreaker starts with the second one and
  // puts a runner on second base.
  await actions.startBaseballTiebreaker(plays().subject!);
  expect([plays().lastPlay.next.secondBase.id > 0, getState().baseballTiebreaker.data.inning]).toEqual([true, 2]);
  await actions.undoBaseballPlays();
  // Undoing the start keeps the tiebreaker, as the undone play could still be brought back.
  expect(getState().baseballTiebreaker.data.inning).toBe(2);
  await pitch('hitByPitch');
  // A different play has taken its place, so the tiebreaker is cleared. With its inning back at 0
  // it can be started anew.
  expect(getState().baseballTiebreaker.data.inning).toBe(0);
});

test('a tiebreaker keeps what another scorer has set', async () => {
  const { actions, plays } = await startRecording();
  const gameId = plays().subject!;
  await actions.createBaseballEndHalfInning();
  await actions.createBaseballEndHalfInning();
  await actions.fetchBaseballTiebreaker(gameId);
  // The form is filled before the other scorer's tiebreaker exists, so it knows nothing of the out
  // and the runner that come next.
  actions.setBaseballTiebreakerFormData(gameId);
  standIn.store.add('tiebreakers', { eventId: gameId, inning: 2, out: 1, secondBase: true });
  // The only field that is changed here. Just this one may overrule what the server has.
  actions.change('baseballTiebreaker.formData.strike', 2);
  await actions.startBaseballTiebreaker(gameId);
  // The out is the other scorer's, the two strikes are from this form. Sending the whole form
  // would have reset the out.
  expect(plays().lastPlay.next).toMatchObject({ out: 1, strike: 2 });
});

test('counted pitches are still there after a look at another game', async () => {
  const { actions, plays, pitch, count } = await startRecording();
  const gameId = plays().subject!;
  await pitch('ball', 'ball', 'calledStrike');
  await actions.fetchBaseballPlaysByGameId(gameId + 1);
  // The other game has its own count. The unsent pitches must neither show up there nor be lost.
  expect(count()).toBe('0-0');
  await actions.fetchBaseballLastPlay(gameId);
  expect(count()).toBe('2-1');
});

describe('two scorers of one game', () => {
  async function startTogether() {
    const ann = await startRecording();
    // Ann's single is stored before the second scorer joins, so both begin with batter 1 on first,
    // and the pitcher has thrown one pitch.
    await ann.hit('single', 'groundBall', [9]);
    return [ann, await startRecording({ joins: true })] as const;
  }

  test.each(['after the other', 'at the same moment'])('a play that both enter %s is stored once', async (how) => {
    const [ann, bob] = await startTogether();
    // Both count the same two pitches in their own clients. Counted pitches aren't sent, so
    // neither sees the other's.
    await Promise.all([ann, bob].map(({ pitch }) => pitch('ball', 'calledStrike')));
    // At the same moment, neither of them can see the other's play before sending their own.
    if (how === 'at the same moment') await Promise.all([ann, bob].map(({ pitch }) => pitch('hitByPitch')));
    else for (const { pitch } of [ann, bob]) await pitch('hitByPitch');
    // "21/3" has one scorer's pitches: the ball, the strike and the one that hit the batter. They
    // aren't added up to six.
    expect(getRecorded()).toEqual(['12/1', '21/3 1>2']);
    for (const { bases, count } of [ann, bob]) expect([bases(), count()]).toEqual(['21-', '0-0']);
    // The one whose play was stored needs no notice; the other one is told that it was there
    // already.
    expect([ann, bob].filter(({ plays }) => plays().interruption)).toHaveLength(1);
    for (const { actions, getState, plays } of [ann, bob]) {
      actions.closeBaseballRunningAnimation();
      await actions.followBaseballPlays(plays().subject!);
      expect(selectRedo(getState())).toBeUndefined(); // it would store the play again
    }
  });

  test.each([
    ['a hit batter', ['12/1', '21/1 1>2'], '21-'],
    ['a stolen base', ['12/1', '/0 1>2'], '-1-'],
  ])(
    '%s that both enter at the same moment is stored once, also if one reply is lost',
    async (what, recorded, bases) => {
      const [ann, bob] = await startTogether();
      const enter = ({ pitch, steal }: typeof ann) => (what === 'a hit batter' ? pitch('hitByPitch') : steal());
      // Bob's play is stored first. Ann hasn't looked since and enters hers from the old state of
      // the game.
      await enter(bob);
      // Hits Ann's play, so besides being the second of two equal ones, it also gets no reply.
      standIn.failNext(/POST /, 'replyLost');
      await enter(ann);
      await settled(ann);
      expect([getRecorded(), ann.bases()]).toEqual([recorded, bases]);
      // Both clients end up with the same state, not just with the same bases.
      expect(ann.plays().lastPlay.next).toEqual(bob.plays().lastPlay.next);
      expect(ann.requests.openFailures.size).toBe(0);
    },
  );

  test.each([
    ['relief pitcher', 'us', 'createBaseballSubstitution'],
    ['pinch hitter', 'opponent', 'createBaseballSubstitution'],
    ['change of positions', 'us', 'createBaseballChangePosition'],
  ] as const)('a %s whom both enter before they know of each other is stored once', async (_, side, create) => {
    const scorers = [await startRecording(), await startRecording({ joins: true })];
    for (const { pitch } of scorers) await pitch('ball', 'calledStrike');
    const enter = ({ actions, getState, plays }: (typeof scorers)[number]) => {
      // The same two players for both scorers, so the two changes are equal, though neither scorer
      // knows of the other's.
      const [out, incoming] = getState()[lineupKeys[side]].data;
      actions.openSubstitutionForm({}, { out, in: incoming, inning: '1' });
      return actions[create](plays().subject!, toRecordedMoment(getState()));
    };
    // Neither change waits for the other. The server has to recognize the second as the one that
    // it already has.
    await Promise.all(scorers.map(enter));
    for (const scorer of scorers) await settled(scorer);
    const [stored, ...others] = standIn.store.rows('baseballMoves');
    expect(others).toEqual([]);
    for (const { actions } of scorers) await actions.reloadLastPlay();
    // As it was until the second one was removed.
    standIn.store.add('baseballMoves', { eventId: stored!.eventId, substitution: stored!.substitution });
    for (const { actions, count, plays } of scorers) {
      await actions.followBaseballPlays(plays().subject!);
      // Even with the change in the list twice, the two counted pitches stay, and nobody is told
      // of something new.
      expect([count(), plays().interruption]).toEqual(['1-1', undefined]);
    }
  });

  test('a change of positions that was taken back can be made again, and nobody waits if the other scorer has gone on', async () => {
    const [ann, bob] = await startTogether();
    const { actions, getState, plays } = ann;
    const gameId = plays().subject!;
    const [, , , second, , shortstop] = getState().baseballLineups.data;
    const moveSecond = async (position: number) => {
      // `in` stands for the shortstop's row, but with the position that the second baseman is to
      // have: 6 moves him, 4 brings him back.
      actions.openSubstitutionForm({}, { out: second, in: { ...shortstop!, position }, inning: '1' });
      await actions.createBaseballChangePosition(gameId, toRecordedMoment(getState()));
    };
    // Moving there and back leaves two stored changes and the positions from the start.
    for (const position of [6, 4]) {
      await moveSecond(position);
      await settled(ann);
    }
    // Bob follows and plays on right after Ann's next change has arrived, so her own last play is
    // outdated by the time she looks.
    standIn.afterNext(/POST .*substitutions/, async () => {
      await bob.actions.followBaseballPlays(gameId);
      await bob.pitch('hitByPitch');
    });
    // Held back so that the test can look at the recorder while this answer is still outstanding.
    const answer = standIn.holdNext(/GET .*positionChanges/);
    await moveSecond(6);
    while (!standIn.calls.some((call) => /positionChanges/.test(call)))
      await new Promise((done) => setTimeout(done, 5));
    // The check for an equal change goes on in the background and must not keep the scorer from
    // entering plays.
    expect(isRecorderBusy(getState())).toBe(false);
    answer();
    await settled(ann);
    // There, back and there again. The third change equals the first, but must not be taken for
    // it.
    expect(standIn.store.rows('baseballMoves').filter(({ substitution }) => substitution)).toHaveLength(3);
  });

  test('if one has missed a pitch and enters a stolen base, their count stands', async () => {
    const [ann, bob] = await startTogether();
    // Ann has 1-2. Bob hasn't seen the ball and has 0-2, and his two strikes go out with the
    // stolen base.
    await ann.pitch('ball', 'calledStrike', 'calledStrike');
    await bob.pitch('calledStrike', 'calledStrike');
    await bob.steal();
    await ann.actions.followBaseballPlays(ann.plays().subject!);
    // What is stored counts: Ann takes over Bob's 0-2, and her ball, which was thrown before the
    // steal by her record, isn't added to it.
    expect([ann.bases(), ann.count()]).toEqual(['-1-', '0-2']);
  });

  test('a play that no longer fits isn’t stored, and its pitches come back if the other one is undone', async () => {
    const [ann, bob] = await startTogether();
    const failures: unknown[] = [];
    bob.requests.failures.subscribe(({ error }) => failures.push(error));
    await bob.pitch('ball', 'calledStrike');
    await ann.pitch('hitByPitch');
    // Bob's groundout for batter 2 can't follow Ann's hit batter, who is the same man. It is
    // refused, so the newest stored play is Ann's.
    expect(await bob.hit('outAt1st', 'groundBall', [6, 3])).toBe('21/1 1>2');
    await settled(bob);
    // Bob sees the game as Ann's play has left it, and the count belongs to the next batter. He
    // was told once, with the code for a conflict.
    expect([bob.bases(), bob.count(), failures]).toMatchObject(['21-', '0-0', [{ code: 409 }]]);
    // A play that was refused is not one that was undone, so it isn't offered for "Redo".
    expect(selectRedo(bob.getState())).toBeUndefined();
    await bob.actions.undoBaseballPlays();
    // With Ann's play gone, batter 2 is up again, and the ball and strike that Bob had counted for
    // him apply once more.
    expect([bob.bases(), bob.count()]).toEqual(['1--', '1-1']);
  });

  test.each([
    ['looks', ({ actions, plays }) => actions.followBaseballPlays(plays().subject!)],
    ['taps "Undo"', ({ actions }) => actions.undoBaseballPlays()],
    ['enters another play', ({ pitch }) => pitch('hitByPitch')],
  ] satisfies [string, (ann: Awaited<ReturnType<typeof startRecording>>) => Promise<unknown>][])(
    'a new lineup that drops the plays drops their pitches too, when the scorer next %s',
    async (_, goOn) => {
      const ann = await startRecording();
      const gameId = ann.plays().subject!;
      await ann.pitch('calledStrike', 'calledStrike', 'calledStrike');
      await ann.pitch('hitByPitch');
      ann.actions.closeBaseballRunningAnimation();
      const bob = await startRecording({ joins: true });
      const { data } = bob.getState().baseballLineups;
      bob.actions.setBaseballLineups('us', givePosition(data, data[8]!.key, 8));
      // The last argument drops the recorded plays together with the old lineup.
      await bob.actions.updateBaseballLineups('us', gameId, true);
      await goOn(ann);
      await settled(ann);
      // Neither the pitches of the strikeout nor that of the hit batter may come back, as they
      // would after an ordinary undo.
      expect([getRecorded(), ann.count()]).toEqual([[], '0-0']);
      await ann.pitch('ball');
      await ann.actions.followBaseballPlays(gameId);
      // A pitch that is counted after the restart belongs to the new game and survives the next
      // look.
      expect(ann.count()).toBe('1-0');
    },
  );

  test.each([
    ['it', 'has noticed that while entering the next one', 1],
    ['it', 'enters the next one before noticing', 1],
    ['it and the next one', 'has noticed that while entering another', 2],
    ['it and the next one', 'enters another before noticing', 2],
    ['it', 'enters the next one at that moment', 1],
  ])('the first play’s pitches come back if somebody undoes %s, and its scorer %s', async (_, moment, count) => {
    const ann = await startRecording();
    await ann.pitch('calledStrike', 'ball');
    // The first play has the strike and the ball in front of its own pitch; a second one, if there
    // is any, has just the pitch that hits the batter.
    for (let play = 0; play < count; play++) {
      await ann.pitch('hitByPitch');
      ann.actions.closeBaseballRunningAnimation();
    }
    const bob = await startRecording({ joins: true });
    // Ann is in the middle of her next play when its basis is taken away.
    await ann.pitch('single');
    const undo = async () => {
      for (let play = 0; play < count; play++) await bob.actions.undoBaseballPlays();
    };
    const isAtOnce = moment.endsWith('at that moment');
    if (!isAtOnce) await undo();
    if (moment.startsWith('has noticed')) await ann.actions.followBaseballPlays(ann.plays().subject!);
    ann.actions.setBaseballFielding([8]);
    // Holds the look that Ann's client takes before it sends the play, so that the undo falls
    // exactly between her tap and the answer.
    const answer = isAtOnce && standIn.holdNext(/GET .*lastPlay/);
    const entered = ann.actions.createBaseballPlays();
    if (answer) {
      await undo();
      answer();
    }
    await entered;
    await settled(ann);
    // The single that was being entered isn't stored, as it was for a later batter. The strike and
    // the ball of the first batter are back, without the pitch that hit him.
    expect([getRecorded(), ann.count()]).toEqual([[], '1-1']);
  });

  test.each([
    ['its scorer', 4],
    ['the other', 4],
    ['the other, who has joined since,', 3],
  ])('both see the count of a strikeout again that %s undoes, and its %i pitches are stored', async (who, pitches) => {
    const [ann, early] = await startTogether();
    // A second foul at two strikes changes only the number of pitches, not the count. With it the
    // strikeout has five pitches, without it four; the undo takes the last one off.
    const fouls = pitches === 4 ? (['foulBall'] as const) : [];
    await ann.pitch('ball', 'calledStrike', 'foulBall', ...fouls, 'swingMiss');
    ann.actions.closeBaseballRunningAnimation();
    const bob = who.includes('joined') ? await startRecording({ joins: true }) : early;
    const look = ({ actions, plays }: typeof ann) => actions.followBaseballPlays(plays().subject!);
    await look(bob);
    await (who === 'its scorer' ? ann : bob).actions.undoBaseballPlays();
    for (const scorer of [ann, bob]) {
      await look(scorer);
      // The same count for both numbers of pitches, so the pitch count is checked too. It is one
      // higher because of the pitch that was hit for the single.
      expect([scorer.count(), selectSituation(scorer.getState()).pitchCount]).toEqual(['1-2', pitches + 1]);
    }
    await bob.pitch('hitByPitch');
    // The pitches that came back plus the one that hits the batter. Bob sends them although he
    // hadn't counted them himself.
    expect(getRecorded().at(-1)).toBe(`21/${pitches + 1} 1>2`);
    await look(ann);
    expect(ann.plays().interruption).toMatchObject({ isAlwaysTold: false }); // none of her pitches is missing
  });

  test.each(['both changes', 'only the second change'])(
    'pitches to the next batter stay if the other undoes the play before them and enters another, and %s can be seen',
    async (seen) => {
      const [ann, bob] = await startTogether();
      const look = ({ actions, plays }: typeof ann) => actions.followBaseballPlays(plays().subject!);
      await ann.pitch('hitByPitch');
      ann.actions.closeBaseballRunningAnimation();
      // These two are for batter 3, who is up only because batter 2 was hit.
      await ann.pitch('ball', 'calledStrike');
      await look(bob);
      await bob.actions.undoBaseballPlays();
      // Without this look Ann sees just one new play in place of another and never the state in
      // between, in which batter 2 was up again.
      if (seen === 'both changes') await look(ann);
      await bob.pitch('ball', 'hitByPitch');
      await look(ann);
      // Batter 3 is up again after Bob's corrected play, so the ball and strike for him still
      // hold.
      expect([ann.bases(), ann.count()]).toEqual(['21-', '1-1']);
      await ann.pitch('hitByPitch');
      // Bob's corrected play has his own two pitches; Ann's has her two from before and the new
      // one.
      expect(getRecorded()).toEqual(['12/1', '21/2 1>2', '21/3 2>3 1>2']);
    },
  );

  test('pitches to the next batter don’t come back once the at-bat before them has gone on', async () => {
    const [ann, bob] = await startTogether();
    await ann.pitch('hitByPitch');
    ann.actions.closeBaseballRunningAnimation();
    // A ball for batter 3, which loses its batter when Bob undoes the play before it.
    await ann.pitch('ball');
    await bob.actions.followBaseballPlays(bob.plays().subject!);
    await bob.actions.undoBaseballPlays();
    await ann.actions.followBaseballPlays(ann.plays().subject!);
    await ann.pitch('calledStrike');
    await ann.steal();
    await ann.pitch('hitByPitch');
    // Batter 2 was up again, and a steal has been stored in his at-bat. When he is hit after all,
    // batter 3 begins at 0-0, and the old ball isn't brought back.
    expect([getRecorded(), ann.count()]).toEqual([['12/1', '/1 1>2', '21/1'], '0-0']);
  });

  test('a dropped foul that is undone leaves no strike', async () => {
    const [ann, bob] = await startTogether();
    await ann.hit('foulBallError', 'flyBall', [3]);
    await bob.actions.followBaseballPlays(bob.plays().subject!);
    // A dropped foul is stored as a play of its own, but the batter stays and gets a strike.
    expect(bob.count()).toBe('0-1');
    await bob.actions.undoBaseballPlays();
    expect(bob.count()).toBe('0-0');
  });

  test('fouls on two strikes that go with a relief pitcher aren’t sent again by the other', async () => {
    const [ann, bob] = await startTogether();
    ann.actions.closeBaseballRunningAnimation();
    await bob.pitch('calledStrike', 'calledStrike');
    await bob.steal();
    await ann.actions.followBaseballPlays(ann.plays().subject!);
    // Both count the same two fouls at two strikes. The count stays 0-2, so it can't tell whether
    // they have been stored, just their number can.
    for (const { pitch } of [ann, bob]) await pitch('foulBall', 'foulBall');
    const [out, , incoming] = bob.getState().baseballLineups.data;
    bob.actions.openSubstitutionForm({}, { substitutionType: 3, out, in: incoming, inning: '1' });
    // Bob's two fouls are stored with the relief pitcher.
    await bob.actions.createBaseballSubstitution(bob.plays().subject!, { pitchings: bob.plays().pitchings });
    await ann.actions.followBaseballPlays(ann.plays().subject!);
    await ann.pitch('hitByPitch');
    // One pitch only: Ann's client has recognized her two fouls as those that came with the
    // substitution.
    expect(getRecorded().at(-1)).toBe('21/1');
  });

  test('a play that was stored twice leaves no pitches to those who have seen it twice', async () => {
    const [ann, bob] = await startTogether();
    for (const { pitch } of [ann, bob]) await pitch('ball', 'calledStrike');
    await bob.pitch('hitByPitch');
    // Ann's play is stored a second time, since neither the reply nor the look after it tells her
    // that Bob's is there already.
    standIn.failNext(/POST .*plays/, 'replyLost');
    standIn.failNext(/GET .*lastPlay/, 'offline');
    await ann.pitch('hitByPitch');
    // Joins while the play is in the list twice, and thus first sees a state that has one batter
    // too many.
    const joined = await startRecording({ joins: true });
    bob.actions.closeBaseballRunningAnimation();
    for (const { actions, plays } of [bob, joined]) await actions.followBaseballPlays(plays().subject!);
    // The second copy is taken out again. Its pitches must not be treated like those of an undone
    // play, which would show up as a count for the next batter.
    expect([getRecorded().length, joined.bases(), joined.count()]).toEqual([2, '21-', '0-0']);
  });

  test('a strikeout isn’t stored if another scorer has undone the stolen base before it, but its pitches stay', async () => {
    const [ann, bob] = await startTogether();
    await ann.pitch('ball', 'calledStrike');
    await ann.steal();
    await bob.actions.followBaseballPlays(bob.plays().subject!);
    await bob.actions.undoBaseballPlays();
    // Completes the strikeout for Ann, who doesn't know yet that the steal is gone.
    await ann.pitch('calledStrike', 'swingMiss');
    await settled(ann);
    // One ball and two strikes stay, with the last strike left off, so the batter is still up and
    // Ann can enter the end of the at-bat again.
    expect([getRecorded(), ann.count()]).toEqual([['12/1'], '1-2']);
  });

  test('"Redo" brings back a play that another scorer had undone and redone before it was undone here', async () => {
    const [ann, bob] = await startTogether();
    ann.actions.closeBaseballRunningAnimation();
    await bob.actions.undoBaseballPlays();
    await ann.actions.followBaseballPlays(ann.plays().subject!);
    // The same play counts again, after Ann's client has seen it as undone. Her own undo must
    // offer it anew.
    await bob.actions.redoBaseballPlays();
    await ann.actions.reloadLastPlay();
    await ann.actions.undoBaseballPlays();
    expect(selectRedo(ann.getState())).toBe('play');
  });

  test.each(['after the other', 'at the same moment'])('a play that both undo %s is the only one', async (how) => {
    const [ann, bob] = await startTogether();
    await ann.pitch('hitByPitch');
    await bob.actions.reloadLastPlay();
    if (how === 'at the same moment') await Promise.all([ann, bob].map(({ actions }) => actions.undoBaseballPlays()));
    else for (const { actions } of [ann, bob]) await actions.undoBaseballPlays();
    // Only the hit batter is undone. If the second undo were carried out for itself, it would take
    // the single away, too.
    expect([getRecorded(), ann.bases(), bob.bases()]).toEqual([['12/1'], '1--', '1--']);
  });

  test.each([
    ['sees it', true],
    ['enters the next play at once', false],
  ])('a play that both enter counts once, also if one stays offline after it and the other %s', async (_, isSeen) => {
    const [ann, bob] = await startTogether();
    await bob.pitch('hitByPitch');
    standIn.failNext(/POST .*plays/, 'replyLost');
    standIn.failNext(/GET .*lastPlay/, 'offline');
    await ann.pitch('hitByPitch');
    // The single and two copies of the hit batter. Ann is offline after her play and can't clear
    // hers up.
    expect(getRecorded()).toHaveLength(3);
    bob.actions.closeBaseballRunningAnimation();
    if (isSeen) await bob.actions.followBaseballPlays(bob.plays().subject!);
    await bob.pitch('intentionalWalk');
    const recorded = ['12/1', '21/1 1>2', '24/0 2>3 1>2'];
    // The second copy is gone by the time the walk is in, which starts from the right bases:
    // batter 2 goes to second, batter 1 to third.
    expect([getRecorded(), bob.bases()]).toEqual([recorded, '321']);
    await ann.actions.followBaseballPlays(ann.plays().subject!);
    // Ann catches up without an open failure: her play counts as stored, though the copy that
    // remains may be Bob's.
    expect([getRecorded(), ann.bases(), ann.requests.openFailures.size]).toEqual([recorded, '321', 0]);
  });

  test.each([
    ['a play', /POST .*plays/, '321'],
    ['an undo', /undo/, '1--'],
  ])('%s whose reply was lost is found again after the other has played on', async (what, call, bases) => {
    const [ann, bob] = await startTogether();
    standIn.failNext(call, 'replyLost');
    // The look after the lost reply fails as well, so Ann can't tell yet whether her change has
    // arrived.
    standIn.failNext(/GET .*lastPlay/, 'offline');
    await (what === 'a play' ? ann.pitch('hitByPitch') : ann.actions.undoBaseballPlays());
    await bob.actions.followBaseballPlays(bob.plays().subject!);
    await bob.pitch('hitByPitch');
    await ann.actions.followBaseballPlays(ann.plays().subject!);
    // After the play, batter 3 loads the bases. After the undo, batter 1 is up again and is the
    // one who is hit, so he alone is on first.
    expect([ann.bases(), bob.bases(), ann.requests.openFailures.size]).toEqual([bases, bases, 0]);
  });

  test('a half inning that both end at the same moment ends once', async () => {
    const [ann, bob] = await startTogether();
    // Ann's call comes second, but her client still shows the half inning that Bob has ended, so
    // hers means the same end.
    for (const { actions } of [bob, ann]) await actions.createBaseballEndHalfInning();
    for (const { actions, plays, getState } of [bob, ann]) {
      await actions.followBaseballPlays(plays().subject!);
      expect(plays().lastPlay.next).toMatchObject({ inning: 1, half: false });
      expect(selectRedo(getState())).toBeUndefined();
    }
    expect(ann.requests.openFailures.size).toBe(0);
    await ann.actions.createBaseballEndHalfInning(); // the next one, this time
    await bob.actions.followBaseballPlays(bob.plays().subject!);
    expect(bob.plays().lastPlay.next).toMatchObject({ inning: 2, half: true });
  });

  test('lists that have counted a run twice follow when the second play is taken back', async () => {
    const [ann, bob] = await startTogether();
    // The list of scores has many games; this picks the opponent's runs in the one being recorded.
    const isRecorded = ({ gameId }: { gameId: number }) => gameId === bob.plays().subject;
    const runs = () => bob.getState().scores.data.flatMap(({ scores }) => scores.filter(isRecorded))[0]?.opponent;
    const hitHomeRun = async ({ actions, pitch }: typeof ann) => {
      await pitch('homeRun');
      actions.setBaseballFielding([8], null, '8');
      await actions.createBaseballPlays();
    };
    await hitHomeRun(bob);
    bob.actions.closeBaseballRunningAnimation();
    standIn.failNext(/POST .*plays/, 'replyLost');
    standIn.failNext(/GET .*lastPlay/, 'offline');
    await hitHomeRun(ann);
    await bob.actions.fetchScores();
    // The home run with a runner on first brings two runs, and with the second copy stored the
    // list shows four.
    expect(runs()).toBe(4);
    await bob.actions.followBaseballPlays(bob.plays().subject!);
    await settled(bob);
    // The list wasn't fetched again by the test. It has to follow once Bob's client finds the copy
    // and has it taken back.
    expect(runs()).toBe(2);
  });

  test.each(['', ', also if the first reply is lost'])(
    'half innings that two scorers end one after the other are both over%s',
    async (how) => {
      const [ann, bob] = await startTogether();
      // An empty `how` is the case in which nothing fails.
      if (how) standIn.failNext(/POST /, 'replyLost');
      if (how) standIn.failNext(/GET .*lastPlay/, 'offline');
      await ann.actions.createBaseballEndHalfInning();
      await settled(ann);
      // Bob has seen that the first half is over before he ends one. That makes his the second
      // half, unlike two scorers who end the same one.
      await bob.actions.followBaseballPlays(bob.plays().subject!);
      await bob.actions.createBaseballEndHalfInning();
      for (const { actions, plays } of [ann, bob]) {
        await actions.followBaseballPlays(plays().subject!);
        expect(plays().lastPlay.next).toMatchObject({ inning: 2, half: true });
      }
    },
  );

  test.each(['after the other', 'at the same moment'])('a fielder whom both replace %s leaves once', async (how) => {
    const [ann, bob] = await startTogether();
    const replace = ({ actions, getState, plays }: typeof ann) => {
      const [out, , , incoming] = getState().baseballLineups.data;
      actions.openSubstitutionForm({}, { substitutionType: 3, out, in: incoming, inning: '1' });
      const moment = { pitchings: [], lastPlayId: plays().lastPlay.current.id };
      return actions.createBaseballSubstitution(plays().subject!, moment);
    };
    const saved = how === 'at the same moment' ? await Promise.all([ann, bob].map(replace)) : [];
    if (!saved.length) for (const scorer of [ann, bob]) saved.push(await replace(scorer));
    // The second scorer also gets an ok, as the change that they wanted is in the game.
    expect(saved).toMatchObject([{ ok: true }, { ok: true }]);
    for (const scorer of [ann, bob]) await settled(scorer);
    expect(standIn.store.where('baseballMoves', {}).filter(({ substitution }) => substitution)).toHaveLength(1);
  });

  test.each([
    ['relief pitcher', 3, 'pitcher', 0, 'us 1, us 1, us 9, us 9, us 9'],
    ['pinch hitter', 1, 'batter', 3, 'us 1, us 1, us 1, us 1, us 1'],
  ] as const)(
    'a %s whom the other brings in takes over the count',
    async (_, substitutionType, place, pitches, pitchers) => {
      const [ann, bob] = await startTogether();
      const gameId = ann.plays().subject!;
      await ann.pitch('ball', 'calledStrike');
      const { baseballLineups, baseballOpponentLineups } = bob.getState();
      const { data } = place === 'pitcher' ? baseballLineups : baseballOpponentLineups;
      // Whoever pitches or bats right now by Bob's state, so that the change is one for the
      // running at-bat.
      const out = data.find(({ id }) => id === bob.plays().lastPlay.next[place].id);
      bob.actions.openSubstitutionForm({}, { substitutionType, out, in: data[8], inning: '1' });
      // Bob has counted nothing himself and sends no pitches along. Ann's two have to survive on
      // her side alone.
      await bob.actions.createBaseballSubstitution(gameId, { pitchings: [] });
      await ann.actions.followBaseballPlays(gameId);
      expect([ann.count(), ann.plays().interruption]).toEqual(['1-1', undefined]);
      // A new pitcher starts at 0. With a new batter, the same pitcher stays at 3: the one for the
      // single and Ann's two.
      expect(selectSituation(ann.getState()).pitchCount).toBe(pitches);
      await ann.pitch('ball', 'ball', 'ball');
      const { pitchings } = standIn.store.rows('baseballMoves').at(-1)!.play!;
      // Three more balls complete the walk. The first two pitches stay with "us 1", even if "us 9"
      // has come in for the rest.
      expect(pitchings.map(({ pitcher }) => ann.nameOf(pitcher)).join(', ')).toBe(pitchers);
    },
  );

  test('a pitch that the other hasn’t counted yet stays when a relief pitcher comes in after the one before, and when he is undone', async () => {
    const [ann, bob] = await startTogether();
    await ann.pitch('ball', 'calledStrike');
    await bob.pitch('ball');
    const [out, , incoming] = bob.getState().baseballLineups.data;
    bob.actions.openSubstitutionForm({}, { substitutionType: 3, out, in: incoming, inning: '1' });
    const { pitchings } = bob.plays();
    await bob.actions.createBaseballSubstitution(bob.plays().subject!, { pitchings });
    await ann.actions.followBaseballPlays(ann.plays().subject!);
    // Bob's ball is stored with the substitution and Ann's strike isn't. Her count needs both.
    expect(ann.count()).toBe('1-1');
    await bob.actions.undoBaseballPlays();
    await ann.actions.followBaseballPlays(ann.plays().subject!);
    // The undo gives the stored ball back, and the strike still follows it: three pitches with the
    // single's, none lost or doubled.
    expect([ann.count(), selectSituation(ann.getState()).pitchCount]).toEqual(['1-1', 3]);
  });

  test.each([0, 2])(
    'a hit that is entered while the other brings in a relief pitcher, with %i of its pitches, is saved after that',
    async (count) => {
      const [ann, bob] = await startTogether();
      // The double is open at the fielding step with both of Ann's pitches in front of it.
      await ann.pitch('ball', 'calledStrike', 'double');
      if (count) await bob.pitch('ball', 'calledStrike');
      const [out, , incoming] = bob.getState().baseballLineups.data;
      bob.actions.openSubstitutionForm({}, { substitutionType: 3, out, in: incoming, inning: '1' });
      const { pitchings } = bob.plays();
      await bob.actions.createBaseballSubstitution(bob.plays().subject!, { pitchings });
      ann.actions.setBaseballFielding([8]);
      await ann.actions.createBaseballPlays();
      await settled(ann);
      // The hit has three pitches; those that the substitution has taken along are left out, which
      // makes "13/3" for none and "13/1" for two of them.
      expect([getRecorded(), ann.bases()]).toEqual([['12/1', `13/${3 - count} 1>3`], '-21']);
      expect(ann.requests.openFailures.size).toBe(0);
    },
  );

  test('a player who comes back before the next out isn’t taken for one whose change is stored already', async () => {
    const [ann, bob] = await startTogether();
    const gameId = ann.plays().subject!;
    const [starter, , , reliever] = ann.getState().baseballLineups.data;
    const replace = (out: typeof starter, incoming: typeof starter) => {
      ann.actions.openSubstitutionForm({}, { substitutionType: 3, out, in: incoming, inning: '1' });
      const moment = { pitchings: [], lastPlayId: ann.plays().lastPlay.current.id };
      return ann.actions.createBaseballSubstitution(gameId, moment);
    };
    await replace(starter, reliever);
    await settled(ann);
    await bob.actions.followBaseballPlays(gameId);
    await bob.pitch('hitByPitch');
    // Ann hasn't seen Bob's play, so her change is based on an outdated one. It must be refused
    // rather than counted as stored merely because the same two players have changed before.
    expect(await replace(reliever, starter)).toMatchObject({ ok: false, error: { code: 409 } });
    await settled(ann);
    // After the refusal Ann's client is up to date, and the same change goes through as a second
    // one.
    expect(await replace(reliever, starter)).toMatchObject({ ok: true });
    expect(standIn.store.where('baseballMoves', {}).filter(({ substitution }) => substitution)).toHaveLength(2);
  });
});

describe('on a bad network', () => {
  const isPlay = /(POST|PUT) .*plays/;
  /** The server carries out the call, but neither its reply nor that of the reload after it arrives. */
  async function loseReplies(call: RegExp, tap: () => Promise<unknown>) {
    // Emptied so that the loop below waits for this call and doesn't find an earlier one of the
    // same kind.
    standIn.calls.length = 0;
    const release = standIn.holdNext(call);
    standIn.failNext(call, 'replyLost');
    const tapped = tap();
    while (!standIn.calls.some((it) => call.test(it))) await new Promise((done) => setTimeout(done, 1));
    // Set only once the call has arrived. Otherwise a look that the client takes before sending
    // could use it up, and the reload afterwards would get through.
    standIn.failNext(/GET .*lastPlay/, 'offline');
    release();
    await tapped;
  }

  test('a play that fails keeps its pitches, and can be sent again or entered anew', async () => {
    const { count, pitch, requests, plays } = await startRecording();
    const retries: (() => Promise<unknown>)[] = [];
    requests.failures.subscribe(({ retry }) => retries.push(retry));
    await pitch('ball', 'ball', 'ball');
    standIn.failNext(isPlay, 'offline');
    await pitch('ball');
    // The fourth ball is left off again, so the walk can be entered anew; the three balls before
    // it are kept and no step is open.
    expect([count(), plays().layer, getRecorded()]).toEqual(['3-0', null, []]);
    await retries[0]!();
    expect([count(), getRecorded()]).toEqual(['0-0', ['23/4']]);
    // The same "Retry" tapped again must not store a second walk.
    await retries[0]!();
    expect(getRecorded()).toHaveLength(1);

    for (const play of ['hitByPitch', 'intentionalWalk'] as const) {
      // Both plays are for the same batter: the second corrects the first, which hasn't reached
      // the server.
      standIn.failNext(isPlay, 'offline');
      await pitch(play);
    }
    expect(requests.openFailures.size).toBe(1); // the corrected play's
    await retries.at(-1)!();
    // The intentional walk has no pitch of its own and stands alone, without the hit batter that
    // it has replaced.
    expect(getRecorded()).toEqual(['23/4', '24/0 1>2']);
  });

  /** Between two pitches, on a line that is dead for that moment. */
  async function failToSteal({ actions, plays, hit, pitch }: Awaited<ReturnType<typeof startRecording>>, safe = true) {
    await hit('single', 'groundBall', [9]);
    await pitch('ball', 'calledStrike', 'calledStrike');
    const { firstBase: runner } = plays().lastPlay.next;
    actions.setBaserunningsOperation({ runner, origin: 1, destination: 2, safe });
    actions.setBaserunningsResult(safe ? 'stoleBase' : 'caughtStealing');
    // A runner who is out needs the fielders as well before the play can be sent at all.
    if (!safe) actions.setBaseballFielding([2, 4]);
    standIn.failNext(isPlay, 'offline');
    await actions.createBaseballPlays();
  }
  test.each([
    ['stolen base', 'strikeout', 'is back', ['/3 1>2', '22/3'], '-1-'],
    ['stolen base', 'strikeout', 'is still dead', ['/3 1>2', '22/3'], '-1-'],
    ['stolen base', 'walk', 'is back', ['/3 1>2', '23/3'], '21-'],
    ['caught stealing', 'walk', 'is still dead', ['/3 2A 4PO 1>2x', '23/3'], '2--'],
  ])('a %s that failed is saved with the %s after it, when the line %s', async (steal, end, line, recorded, bases) => {
    const ann = await startRecording();
    await failToSteal(ann, steal === 'stolen base');
    const failures = line === 'is back' ? 0 : 1;
    // With the line still dead, the play that ends the at-bat fails too, and a single failure
    // stands for both.
    if (failures) standIn.failNext(isPlay, 'offline');
    // The count is 1-2. Three more balls make a walk, while two fouls leave it at two strikes and
    // the miss ends it.
    const [pitch, last] = end === 'walk' ? (['ball', 'ball'] as const) : (['foulBall', 'swingMiss'] as const);
    await ann.pitch(pitch, pitch, last);
    expect(ann.requests.openFailures.size).toBe(failures);
    await ann.pitch('foulBall'); // to the next batter
    // One retry has to bring both plays to the server, and in their order, since the second starts
    // from the bases after the first.
    for (const { retry } of ann.requests.openFailures.values()) await retry();
    // The steal has the three pitches before it and the end of the at-bat the three after it. The
    // foul counts for the next batter.
    expect([getRecorded(), ann.bases(), ann.count()]).toEqual([['12/1', ...recorded], bases, '0-1']);
    ann.actions.undoBaseballPitching();
    await ann.actions.undoBaseballPlays();
    // Undoing the walk or strikeout leaves the count just before its last pitch, including those
    // that were sent with the steal.
    expect(ann.count()).toBe(end === 'walk' ? '3-2' : '1-2');
  });

  // Does what the button offers at that moment, so that a test doesn't have to know whether a
  // pitch or a play comes next.
  const tapUndo = ({ actions, getState }: Awaited<ReturnType<typeof startRecording>>) =>
    selectUndo(getState()) === 'pitch' ? actions.undoBaseballPitching() : actions.undoBaseballPlays();
  test('"Undo" takes back a stolen base that failed; then what was before it', async () => {
    const ann = await startRecording();
    const { hit, pitch, steal, requests, bases, count } = ann;
    await hit('single', 'groundBall', [9]);
    await pitch('ball', 'calledStrike');
    standIn.failNext(isPlay, 'offline');
    await steal();
    await pitch('ball');
    await tapUndo(ann);
    // The first tap only takes the later ball. The failed steal is still in force, with its
    // message open.
    expect([count(), requests.openFailures.size]).toEqual(['1-1', 1]);
    await tapUndo(ann);
    // Now the steal itself is withdrawn, message included, and its ball and strike are unsent
    // again.
    expect([bases(), count(), requests.openFailures.size]).toEqual(['1--', '1-1', 0]);
    // One tap each for the strike, the ball and the single, which shows that the failed play has
    // left no gap in the order.
    for (const _ of ['strike', 'ball', 'single']) await tapUndo(ann);
    expect([getRecorded(), bases(), count()]).toEqual([[], '---', '0-0']);
  });
  test('"Undo" takes back only the last of two plays that failed, and "Redo" brings nothing back before the other is saved', async () => {
    const ann = await startRecording();
    const { actions, getState, pitch, steal, requests } = ann;
    for (const _ of [1, 2]) await pitch('hitByPitch');
    // Leaves something to redo, to which the plays that fail next must not lead back.
    await actions.undoBaseballPlays();
    for (const enter of [steal, () => pitch('hitByPitch')]) {
      standIn.failNext(isPlay, 'offline');
      await enter();
    }
    await tapUndo(ann);
    await settled(ann);
    // The hit batter is gone and the steal still waits. A redo now would build on a play that the
    // server doesn't have yet.
    expect([requests.openFailures.size, selectRedo(getState())]).toEqual([1, undefined]);
    for (const { retry } of requests.openFailures.values()) await retry();
    expect(getRecorded()).toEqual(['21/1', '/0 1>2']);
  });
  // The error for a change that was held to be lost but turns out to be the scorer's own and
  // stored.
  const arrived = { isOwn: true, message: expect.stringMatching(/Your previous change/) };
  test.each([
    ['a look at the game', 2, []],
    ['a strikeout', 2, ['strikeout']],
    ['the first again', 2, ['steal']],
    ['a strikeout, if only the last was undone', 1, ['strikeout']],
    ['a strikeout that fails at first', 2, ['strikeout', 'offline']],
  ])('two failed plays that were undone, but are stored, are named with %s', async (_, undos, next) => {
    const ann = await startRecording();
    const { actions, pitch, steal, plays, requests } = ann;
    let isTold = false;
    // Remembers whether the notice was shown at any time, because it may be gone again by the end.
    ann.watch(() => (isTold ||= !!plays().interruption?.isAlwaysTold));
    await pitch('hitByPitch');
    // Both plays are stored on the server, while the client takes them for failed.
    for (const enter of [steal, () => pitch('hitByPitch')]) await loseReplies(isPlay, enter);
    // Undoes them in the client. The server still has both, which is what the scorer needs to be
    // told.
    for (let i = 0; i < undos; i++) await tapUndo(ann);
    if (next[0] === 'steal') await steal();
    if (next[1]) standIn.failNext(/GET .*lastPlay/, 'offline', /GET .*lastPlay/);
    if (next[0] === 'strikeout') await pitch('calledStrike', 'calledStrike', 'calledStrike');
    if (next[0] !== 'strikeout' || next[1]) await actions.followBaseballPlays(plays().subject!);
    await settled(ann);
    const errors = [...requests.openFailures.values()].map(({ error }) => error);
    expect(errors).toMatchObject(next.length ? [arrived] : []);
    // The news comes by one of two ways: as the error of the next play or, if there is none, as a
    // notice at the look.
    expect(isTold).toBe(!next.length); // else the message would come twice
    // The new play isn't stored on top of them, and the scorer's own plays aren't put down to
    // somebody else.
    expect([getRecorded(), ann.bases(), plays().hasOtherScorers]).toEqual([['21/1', '/0 1>2', '21/1'], '21-', false]);
    await tapUndo(ann);
    expect(getRecorded()).toEqual(['21/1', '/0 1>2']);
  });
  // The second steal equals the first but has the ball with it, hence "/1". It must be sent in
  // this later form, and once only.
  test('a stolen base that was undone, and entered again with another pitch, is saved with the strikeout after it', async () => {
    const ann = await startRecording();
    await ann.pitch('hitByPitch');
    for (const isUndone of [true, false]) {
      standIn.failNext(isPlay, 'offline', /GET .*lastPlay/);
      await ann.steal();
      await settled(ann);
      if (isUndone) await tapUndo(ann);
      if (isUndone) await ann.pitch('ball');
    }
    await ann.pitch('calledStrike', 'calledStrike', 'calledStrike');
    expect([getRecorded(), ann.bases()]).toEqual([['21/1', '/1 1>2', '22/3'], '-1-']);
  });
  test('a hit that was entered with another fielder after it had failed isn’t taken for the stored one', async () => {
    const ann = await startRecording();
    await loseReplies(isPlay, () => ann.hit('outAt1st', 'groundBall', [6, 3]));
    // Fielder 4 instead of 6. The play differs from the stored one, so it can't count as its
    // repetition, and the scorer is told that the first has arrived.
    await ann.hit('outAt1st', 'groundBall', [4, 3]);
    await settled(ann);
    expect([...ann.requests.openFailures.values()]).toMatchObject([{ error: arrived }]);
    expect(getRecorded()).toEqual(['3/1 6A 3PO']);
  });

  test.each([
    ['enters it', 'look', ['12/1', '/0 1>2']],
    ['has recorded before and enters it', 'strikeout', ['12/1', '22/3', '/0 1>2']],
    ['enters it after a strikeout', 'strikeout', ['12/1', '22/3', '/0 1>2']],
  ])('a stolen base that failed and was undone stays if another scorer %s', async (how, next, recorded) => {
    const ann = await startRecording();
    await ann.hit('single', 'groundBall', [9]);
    const bob = await startRecording({ joins: true });
    const isKnown = how === 'has recorded before and enters it';
    // Ann gets to know of Bob through this strikeout, which changes what her client does first
    // when she steals.
    if (isKnown) await bob.pitch('calledStrike', 'calledStrike', 'calledStrike');
    ann.actions.closeBaseballRunningAnimation();
    await ann.actions.followBaseballPlays(ann.plays().subject!);
    // Knowing of another scorer, her client looks at the last play before it sends, so it is that
    // look which has to fail. Otherwise it is the play itself.
    standIn.failNext(isKnown ? /GET .*lastPlay/ : isPlay, 'offline');
    standIn.failNext(/GET .*lastPlay/, 'offline'); // the look after it
    await ann.steal();
    await settled(ann);
    await tapUndo(ann);
    if (how === 'enters it after a strikeout') await bob.pitch('calledStrike', 'calledStrike', 'calledStrike');
    await bob.steal();
    if (next === 'look') {
      await ann.actions.followBaseballPlays(ann.plays().subject!);
      expect(ann.plays().interruption).toMatchObject({ isAlwaysTold: true }); // its scorer reads why it is on the field again
    } else await ann.pitch('calledStrike', 'calledStrike', 'calledStrike');
    await settled(ann);
    // The one steal in the list is Bob's. Ann's undo applied to hers, which was never stored, and
    // must not take his away.
    expect([getRecorded(), ann.bases()]).toEqual([recorded, '-1-']);
  });

  test('a hit after a stolen base that failed has to be entered again, as only its scorer knows where the runner went', async () => {
    const ann = await startRecording();
    await failToSteal(ann);
    await ann.pitch('foulBall');
    await ann.hit('single', 'lineDrive', [8]);
    await settled(ann);
    const message = expect.stringMatching(/Your previous change/);
    expect([...ann.requests.openFailures.values()]).toMatchObject([{ error: { message } }]);
    // The steal is saved late with its three pitches, and the hit is refused. The foul stays
    // counted, so the batter is still at 1-2.
    expect([getRecorded(), ann.count()]).toEqual([['12/1', '/3 1>2'], '1-2']);
    // Two pitches: the foul and the one that is hit. The runner now starts from second base, where
    // the late steal has put him.
    expect(await ann.hit('single', 'lineDrive', [8])).toBe('12/2 2>3');
  });

  test('the count stays when another scorer’s pinch hitter comes in after a stolen base that failed', async () => {
    const ann = await startRecording();
    await failToSteal(ann);
    // Brings the count from 1-2 to 3-2, with the steal and its pitches still unsent.
    await ann.pitch('ball', 'foulBall', 'ball');
    const bob = await startRecording({ joins: true });
    const [, out, , incoming] = bob.getState().baseballOpponentLineups.data;
    bob.actions.openSubstitutionForm({}, { substitutionType: 1, out, in: incoming, inning: '1' });
    await bob.actions.createBaseballSubstitution(bob.plays().subject!, { pitchings: [] });
    await ann.pitch('ball');
    await settled(ann);
    // The steal gets through, but the walk was meant for the batter who has left, so it isn't
    // stored. Its last ball is left off and 3-2 stays for his replacement.
    expect([getRecorded(), ann.bases(), ann.count()]).toEqual([['12/1', '/3 1>2'], '-1-', '3-2']);
  });

  test('two strikes before a relief pitcher are stored once, with a stolen base whose reply is lost', async () => {
    const ann = await startRecording();
    await ann.hit('single', 'groundBall', [9]);
    await ann.pitch('calledStrike', 'calledStrike');
    const bob = await startRecording({ joins: true });
    const [out, incoming] = bob.getState().baseballLineups.data;
    bob.actions.openSubstitutionForm({}, { substitutionType: 3, out, in: incoming, inning: '1' });
    // The relief pitcher takes none of Ann's two strikes along, so they are still hers to send.
    await bob.actions.createBaseballSubstitution(bob.plays().subject!, { pitchings: [] });
    ann.actions.closeBaseballRunningAnimation();
    await ann.actions.followBaseballPlays(ann.plays().subject!);
    await loseReplies(isPlay, ann.steal);
    await ann.pitch('ball', 'calledStrike');
    await settled(ann);
    // The strikes go with the steal, which was stored despite the lost reply. The strikeout has
    // just the two pitches after it.
    expect([getRecorded(), ann.count()]).toEqual([['12/1', '/2 1>2', '22/2'], '0-0']);
  });

  test('pitches to a batter whose at-bat another scorer ends don’t move to the next one while an earlier play waits', async () => {
    const ann = await startRecording();
    const bob = await startRecording({ joins: true });
    const follow = () => ann.actions.followBaseballPlays(ann.plays().subject!);
    standIn.failNext(isPlay, 'offline');
    // Ann's strikeout of batter 1 waits unsent, so her client is one play ahead of the server
    // while Bob records something else for him.
    await ann.pitch('calledStrike', 'calledStrike', 'calledStrike');
    for (const _ of [1, 2]) await bob.pitch('hitByPitch');
    standIn.failNext(/GET .*plays$/, 'offline');
    await follow();
    await ann.pitch('calledStrike', 'ball', 'calledStrike');
    await bob.pitch('hitByPitch');
    await follow();
    // Ann's ball and two strikes were for the batter whom Bob has put on base meanwhile. The next
    // one begins at 0-0.
    expect([ann.bases(), ann.count()]).toEqual(['321', '0-0']);
  });

  test.each(['retried', 'entered again', 'looked for'])(
    'a play whose reply was lost is stored once if it is %s',
    async (how) => {
      const { actions, pitch, plays, requests, bases } = await startRecording();
      let retry = async (): Promise<unknown> => undefined;
      requests.failures.subscribe((failure) => {
        retry = failure.retry;
      });
      await loseReplies(isPlay, () => pitch('hitByPitch'));
      if (how === 'retried') await retry();
      else if (how === 'looked for') await actions.followBaseballPlays(plays().subject!);
      else await pitch('hitByPitch');
      expect([bases(), getRecorded(), requests.openFailures.size]).toEqual(['1--', ['21/1'], 0]);
      await actions.fetchBaseballLastPlay(standIn.store.find('events', { eventType: 'game' })!.id);
      // The same kind of play for the next batter is a new one and must not be mistaken for the
      // one whose reply was lost.
      await pitch('hitByPitch');
      expect(getRecorded()).toHaveLength(2);
    },
  );

  test.each(['retried', 'looked for'])(
    'pitches that were counted after a failed play belong to the next batter once it is %s',
    async (how) => {
      const { actions, nameOf, count, pitch, plays, requests } = await startRecording();
      const strikeOut = () => pitch('calledStrike', 'foulBall', 'swingMiss');
      for (const _ of [1, 2]) await strikeOut();
      if (how === 'retried') standIn.failNext(isPlay, 'offline');
      await (how === 'retried' ? strikeOut() : loseReplies(isPlay, strikeOut));
      // The third strikeout ends the half inning, so these balls are for the other team's first
      // batter even though the play hasn't been confirmed.
      await pitch('ball', 'ball');
      if (how === 'retried') for (const failure of requests.openFailures.values()) await failure.retry();
      else await actions.followBaseballPlays(plays().subject!);
      expect([getRecorded(), count()]).toEqual([['22/3', '22/3', '22/3'], '2-0']);
      // The sides have changed, so the pitches have to be credited to the opponent's pitcher and
      // not to ours.
      expect(plays().pitchings.map(({ pitcher }) => nameOf(pitcher))).toEqual(['opponent 1', 'opponent 1']);
      for (const _ of [1, 2]) actions.undoBaseballPitching();
      await actions.undoBaseballPlays();
      // Back at the third batter, two strikes are left once the last one is taken off.
      expect(count()).toBe('0-2');
    },
  );

  test('an undo that seemed to fail, but was stored, can be redone after its message was closed', async () => {
    const { actions, getState, pitch, plays, requests, bases } = await startRecording();
    await pitch('hitByPitch');
    actions.closeBaseballRunningAnimation();
    await loseReplies(/undo/, actions.undoBaseballPlays);
    // Closing the message gives up the retry, but it must not make the client forget that the undo
    // may have been carried out.
    for (const failure of requests.openFailures.values()) failure.close();
    await actions.followBaseballPlays(plays().subject!);
    expect([bases(), selectRedo(getState())]).toEqual(['---', 'play']);
  });

  test.each([
    ['play', isPlay],
    ['undo', /undo/],
    ['redo', /redo/],
  ])('who records alone isn’t told of somebody else after the reply to their %s was lost', async (what, call) => {
    const { actions, pitch, plays, requests } = await startRecording();
    for (const _ of [1, 2]) await pitch('hitByPitch');
    // There has to be something undone before a redo can be tapped.
    if (what === 'redo') await actions.undoBaseballPlays();
    const taps = {
      play: () => pitch('hitByPitch'),
      undo: actions.undoBaseballPlays,
      redo: actions.redoBaseballPlays,
    };
    await loseReplies(call, taps[what as keyof typeof taps]);
    for (const failure of requests.openFailures.values()) failure.close();
    await Promise.resolve(); // a dismissed play is forgotten
    if (what === 'undo') await actions.followBaseballPlays(plays().subject!);
    else expect(await actions.undoBaseballPlays()).toMatchObject({ error: { isOwn: true } });
    // The change that turns up later is the scorer's own. Taking it for another scorer's would
    // make each further play wait for a look.
    expect([!!plays().hasOtherScorers, plays().interruption?.isOwn]).toEqual([false, what === 'undo' || undefined]);
  });

  test.each([
    ['brings back the play that it has offered, also after an undo whose reply was lost', 3, 0],
    ['brings nothing back that another scorer has undone meanwhile', 1, 1],
  ])('"Redo" %s', async (_, recorded, failures) => {
    const { actions, pitch, requests } = await startRecording();
    for (const _ of [1, 2, 3]) await pitch('hitByPitch');
    await actions.undoBaseballPlays();
    // In one case the second undo is another scorer's, in the other it is the scorer's own with
    // its reply lost.
    if (failures) await (await startRecording({ joins: true })).actions.undoBaseballPlays();
    else await loseReplies(/undo/, actions.undoBaseballPlays);
    await actions.redoBaseballPlays();
    // In the first case all three plays count again, as the redo concerns the play that was on
    // offer before the lost undo. In the second it is refused and one play is left.
    expect([getRecorded().length, requests.openFailures.size]).toEqual([recorded, failures]);
  });

  test.each([
    ['a play', '1--', undefined],
    ['a play and its undo', '---', 'play'],
  ])('a slow reload doesn’t take back what was stored meanwhile: %s', async (what, onBases, redo) => {
    const { actions, getState, pitch, bases } = await startRecording();
    // The reload is sent before the play but answered after it, so its answer is older than what
    // the client knows by then.
    const release = standIn.holdNext(/GET .*lastPlay/);
    const reloaded = actions.reloadLastPlay();
    await pitch('hitByPitch');
    if (what !== 'a play') await actions.undoBaseballPlays();
    release();
    await reloaded;
    // The late answer must neither remove the stored play nor bring back the undone one or its
    // redo.
    expect([bases(), selectRedo(getState())]).toEqual([onBases, redo]);
  });

  test('a second tap sends nothing, and a failed undo leaves the recorder usable', async () => {
    const { actions, pitch, bases } = await startRecording();
    // The second call stands for an impatient tap while the first is still under way.
    await Promise.all([pitch('hitByPitch'), actions.createBaseballPlays()]);
    expect(getRecorded()).toHaveLength(1);
    await loseReplies(/undo/, actions.undoBaseballPlays);
    // The undo was carried out, only its reply was lost. The second tap must end in the same state
    // and not leave the recorder blocked.
    await actions.undoBaseballPlays();
    expect([bases(), getRecorded()]).toEqual(['---', []]);
    await pitch('hitByPitch');
    expect(bases()).toBe('1--');
  });
});
