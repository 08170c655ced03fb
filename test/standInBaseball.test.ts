/** How the stand-in keeps a baseball game's lineups, box score and substitutions. */
const { standIn } = globalThis;
/**
 * Calls on the store change or read rows directly, whereas `send` goes through a request as a
 * signed-in user would.
 */
const { store } = standIn;

/** The test team's next game, which has neither lineups nor a score. */
function startGame() {
  // The last row of the type game fixes the event for the whole test. The data must hold at least
  // one game, as an undefined result would fail on destructuring.
  const { teamId, id, opponentId } = store.rows('events').findLast(({ eventType }) => eventType === 'game')!;
  // Paths are relative to the event, so an empty path asks for the event itself.
  const send = (method: string, path: string, body?: object) =>
    standIn.as('ann@example.com', method, `teams/${teamId}/events/${id}/${path}`, body);
  return { teamId, id, opponentId, send };
}

type Saved = { id: number; playerName: string }[];
/** "Kim#7 2 6" wears number 7, bats second and plays at short. An id after "@" makes the player a member. */
const toEntry = (text: string) => {
  // The name is matched lazily, so it stops before "#", "@" or the last two numbers. "Kim@11 1 2"
  // gives Kim, no number, member 11, batting order 1, position 2. A text of another form yields
  // null and throws here.
  const [, playerName, number, member, battingOrder, position] = /^([^#@]+?)(?:#(\d+))?(?:@(\d+))? (\d+) (\d+)$/.exec(
    text,
  )!;
  // A guest has no id after "@" and becomes { Valid: false, Int64: 0 }.
  const player = { Valid: !!member, Int64: Number(member ?? 0) };
  return { player, playerName, number: number ?? '', battingOrder: Number(battingOrder), position: Number(position) };
};

// `kept` has an item for each entry of the second lineup: the index in the first lineup of the
// entry whose id it has, or null for a new id. When B and A change places, B had index 1 and A
// index 0, so [1, 0]. Tom@11 keeps index 0 under another name because the member's id decides.
test.each<[change: string, before: string[], after: string[], kept: (number | null)[]]>([
  ['nothing', ['A 1 1', 'B 2 2'], ['A 1 1', 'B 2 2'], [0, 1]],
  ['two guests change places in the order', ['A 1 1', 'B 2 2'], ['B 1 2', 'A 2 1'], [1, 0]],
  ['two guests swap positions', ['A 1 1', 'B 2 2'], ['A 1 2', 'B 2 1'], [0, 1]],
  ['two of the same name, told apart by number', ['Kim#1 1 1', 'Kim#2 2 2'], ['Kim#2 1 1', 'Kim#1 2 2'], [1, 0]],
  ['a guest takes the place of another', ['A 1 1', 'B 2 2'], ['Tom 1 1', 'B 2 2'], [null, 1]],
  ['a guest from the bench starts', ['A 1 1', 'B 0 0'], ['B 1 1', 'A 0 0'], [1, 0]],
  ['members go by their id', ['Kim@11 1 1', 'Kim@12 2 2'], ['Kim@12 1 1', 'Tom@11 2 2'], [1, 0]],
  ['a member takes a guest’s place', ['A 1 1', 'B 2 2'], ['Kim@11 1 1', 'B 2 2'], [null, 1]],
])('a lineup that is sent again keeps its entries’ ids: %s', async (_, before, after, kept) => {
  const { send } = startGame();
  const save = async (lineup: string[]) => (await send('PUT', 'baseballLineups', lineup.map(toEntry))) as Saved;
  // The ids are taken in the order of the reply, which must be that of the lineup sent, or the
  // indexes in `kept` would mean other players.
  const oldIds = (await save(before)).map(({ id }) => id);
  const saved = await save(after);
  expect(saved.map(({ playerName }) => playerName)).toEqual(after.map((text) => toEntry(text).playerName));
  // An id that the first save didn't give out becomes null instead of the -1 of `indexOf`.
  const keptIndexes = saved.map(({ id }) => (oldIds.includes(id) ? oldIds.indexOf(id) : null));
  expect(keptIndexes).toEqual(kept);
});

type Row = Record<string, unknown> & { playerId: number; playerName: string };
interface Score {
  /**
   * Pairs of our runs and the opponent's. The first pair holds the totals, and the innings follow.
   */
  scores: (number | null)[][];
  stats: Record<'batting' | 'pitching' | 'fielding', Row[]>;
}
const readScore = async (send: ReturnType<typeof startGame>['send']) => (await send('GET', 'score')) as Score;

/** Nine a side, by name only, with two on our bench; the opponent bats first. */
async function startBoxScore() {
  const game = startGame();
  const { send } = game;
  // One number serves as both batting order and position, so "U6 6 6" bats sixth and is the
  // shortstop, and U1 and T1 are the pitchers.
  const nine = (side: string) => Array.from({ length: 9 }, (_, i) => `${side}${i + 1} ${i + 1} ${i + 1}`);
  // The opponent's entries carry the same value under the key `opponentPlayer`.
  const toTheirs = ({ player, ...entry }: ReturnType<typeof toEntry>) => ({ ...entry, opponentPlayer: player });
  await send('POST', 'baseballGameSettings', { half: false });
  // Batting order 0 and position 0 put Sub and Aid on the bench.
  const ours = (await send('PUT', 'baseballLineups', [...nine('U'), 'Sub 0 0', 'Aid 0 0'].map(toEntry))) as Saved;
  const theirs = (await send('PUT', 'baseballOpponentLineups', nine('T').map(toEntry).map(toTheirs))) as Saved;
  // Looks in both lineups by name, which works because no name occurs twice among them. An unknown
  // name throws.
  const idOf = (name: string) => [...ours, ...theirs].find(({ playerName }) => playerName === name)!.id;
  // Reads the score anew at each call, so it shows what the last request has left.
  const names = async (list: keyof Score['stats']) => (await readScore(send)).stats[list].map((row) => row.playerName);
  return { ...game, idOf, names };
}

test('a box score by hand: rows from the lineups, rates, innings in thirds, removed rows', async () => {
  const { send, idOf, names } = await startBoxScore();
  const { stats } = await readScore(send);
  expect(stats.batting.map(({ playerName }) => playerName).join()).toBe(
    'T1,T2,T3,T4,T5,T6,T7,T8,T9,U1,U2,U3,U4,U5,U6,U7,U8,U9',
  );
  // Only those at position 1 get a pitching row. The fielding rows are nine for each side, with
  // none for the bench.
  expect([await names('pitching'), stats.fielding.length]).toEqual([['T1', 'U1'], 18]);

  const put = async (path: string, rows: object[]) => (await send('PUT', path, rows)) as Row[];
  const player = idOf('U1');
  const [batter] = await put('boxScoreBattings', [
    { player, PA: 6, AB: 4, H: 2, '2B': 1, HR: 1, BB: 1, SF: 1, 'AB/RISP': 3, 'H/RISP': 1 },
  ]);
  // AVG is 2/4. OBP is (2 H + 1 BB) / (4 AB + 1 BB + 1 SF) = 3/6. SLG counts the double as 2 bases
  // and the home run as 4, so 6/4 = 1.5, and 1/3 becomes 0.333.
  expect(batter).toMatchObject({ AVG: 0.5, OBP: 0.5, SLG: 1.5, OPS: 2, 'BA/RISP': 0.333 });
  // Rounding OBP and SLG first would make it 2.334.
  const [other] = await put('boxScoreBattings', [{ player, AB: 3, H: 2, HR: 1 }]);
  // OBP is 2/3 and SLG is (1 + 4)/3, so the exact sum is 7/3, or 2.333.
  expect(other).toMatchObject({ OBP: 0.667, SLG: 1.667, OPS: 2.333 });
  // IP 5.2 means five innings and two thirds, or 17/3. ERA is 3 × 9 / (17/3) = 4.76 and WHIP is (5
  // + 2) / (17/3) = 1.24. BAA leaves walks and sacrifices out of the batters faced: 5 / (24 - 2 -
  // 1) = 0.238.
  const [pitcher] = await put('boxScorePitchings', [{ player, IP: 5.2, BF: 24, H: 5, BB: 2, ER: 3, SH: 1 }]);
  expect(pitcher).toMatchObject({ IP: 5.2, ERA: 4.76, WHIP: 1.24, BAA: 0.238 });
  // FPCT is (2 PO + 2 A) / 5 TC = 0.8. CS is a part of SBATT, so CS% is 1/4 and not 1/5.
  const [fielder] = await put('boxScoreFieldings', [{ player, INN: 9, TC: 5, PO: 2, A: 2, E: 1, SBATT: 4, CS: 1 }]);
  expect(fielder).toMatchObject({ FPCT: 0.8, 'CS%': 0.25 });
  // Each PUT replaces its whole list, so U1 alone remains of the rows made from the lineups. An
  // empty list likewise stays empty and isn't filled from the lineups again.
  expect([await names('batting'), await names('pitching'), await names('fielding')]).toEqual([['U1'], ['U1'], ['U1']]);
  await put('boxScoreBattings', []);
  expect(await names('batting')).toEqual([]);
});

test('a correction of one figure leaves the others to be counted', async () => {
  const { send, idOf } = await startBoxScore();
  // `hitByPitch` is declared further down, which works because it is read only when the test runs,
  // after the whole module has been evaluated.
  const walk = (name: string) => send('POST', 'plays', { battings: [{ batter: idOf(name), result: hitByPitch }] });
  const battingOf = async (name: string) =>
    (await readScore(send)).stats.batting.find(({ playerName }) => playerName === name);
  await walk('T1');
  const { batting } = (await readScore(send)).stats;
  // A row is read with `playerId` but written with `player`. T1's HBP of 1 goes back unchanged;
  // the RBI is the only figure that differs from the count.
  const corrected = batting.map((row) => ({ ...row, player: row.playerId, RBI: row.playerName === 'T1' ? 1 : 0 }));
  await send('PUT', 'boxScoreBattings', corrected);
  // T1 has batted already, so the round starts with T2 and ends with T1's second turn.
  for (const place of [2, 3, 4, 5, 6, 7, 8, 9, 1]) await walk(`T${place}`);
  // T1's HBP goes on from 1 to 2 although the row was sent by hand, while the corrected RBI stays
  // 1.
  expect([await battingOf('T1'), await battingOf('T2')]).toMatchObject([{ HBP: 2, RBI: 1 }, { HBP: 1 }]);
});

test('the log of plays shows the count on which each happened', async () => {
  const { send, idOf } = await startBoxScore();
  const [batter, pitcher] = ['T1', 'U1'].map(idOf);
  const [ball, calledStrike, foul, swingingStrike, strikeOut] = [1, 2, 3, 13, 22];
  const pitchings = [ball, calledStrike, foul, foul, swingingStrike].map((result) => ({ pitcher, result }));
  await send('POST', 'plays', { battings: [{ batter, result: strikeOut }], pitchings });
  await send('POST', 'plays', { pitchings: pitchings.slice(0, 2) }); // such as a stolen base
  // The first play has one ball, a called strike and a foul, which make two strikes. The second
  // foul adds none, and the last strike ends the turn, so the count shown is the one before it.
  // The strikeout then gives the next play its one out.
  expect(await send('GET', 'plays')).toMatchObject([
    { ball: 1, strike: 2, out: 0 },
    { ball: 1, strike: 1, out: 1 },
  ]);
});

interface LastPlay {
  next: Record<'batter' | 'pitcher' | 'shortstop', { id: number; playerName: string; position: number }>;
}
/**
 * A pitch and a turn at bat have separate codes for the same event: 4 goes with 21 for a hit
 * batter, and 17 with 12 for a single.
 */
const [hitBatter, ballInPlay] = [4, 17];
const [single, hitByPitch] = [12, 21];

test('a fielder who has changed position is replaced there', async () => {
  const { send, idOf } = await startBoxScore();
  const [pitcher, short, sub] = ['U1', 'U6', 'Sub'].map(idOf);
  // Type 5 lets two players in the game change places, and `position` is where `out` goes: U6 now
  // pitches and U1 is the shortstop.
  await send('POST', 'substitutions', { substitutionType: 5, out: short, in: pitcher, position: 1 });
  const { id: out, position } = ((await send('GET', 'lastPlay')) as LastPlay).next.pitcher;
  await send('POST', 'substitutions', { substitutionType: 3, out, in: sub, position });
  // U1 must still be at short. Replacing whoever pitched in the first lineup would have taken U1
  // out instead of U6.
  expect(await send('GET', 'lastPlay')).toMatchObject({
    next: { pitcher: { playerName: 'Sub', position: 1 }, shortstop: { playerName: 'U1', position: 6 } },
  });
});

test('a lineup with a new position moves the fielder once, also if it is sent again', async () => {
  const { send, idOf } = await startBoxScore();
  await send('POST', 'plays', { battings: [{ batter: idOf('T1'), result: hitByPitch }] });
  const lineup = (await send('GET', 'baseballLineups')) as Saved;
  const moved = lineup.map((entry) => (entry.playerName === 'Sub' ? { ...entry, position: 8 } : entry));
  for (const _ of ['sent', 'sent again']) await send('PUT', 'baseballLineups', moved);
  // One entry is the hit batter and the other Sub's move to position 8. A third would mean that
  // the repeated lineup was logged as another change.
  expect(await send('GET', 'plays')).toHaveLength(2);
});

test('a latecomer in the batting order bats after the last one, not before', async () => {
  const { send, idOf } = await startBoxScore();
  // Eleven turns are a full round of nine and then T1 and T2, so T3 is next.
  for (const place of [1, 2, 3, 4, 5, 6, 7, 8, 9, 1, 2])
    await send('POST', 'plays', { battings: [{ batter: idOf(`T${place}`), result: hitByPitch }] });
  const lineup = (await send('GET', 'baseballOpponentLineups')) as object[];
  // With ten in the order, counting eleven turns round from the start would point to T2 again.
  await send('PUT', 'baseballOpponentLineups', [...lineup, { playerName: 'Late', battingOrder: 10, position: 0 }]);
  expect(await send('GET', 'lastPlay')).toMatchObject({ next: { batter: { playerName: 'T3' } } });
  // The empty objects match any row but fix the length at eleven, so the latecomer adds no play.
  expect(await send('GET', 'plays?reverse=true')).toMatchObject([
    { battingOrder: 2 },
    { battingOrder: 1 },
    {},
    {},
    {},
    {},
    {},
    {},
    {},
    {},
    {},
  ]);
});

test('a reliever who starts a tiebreaker’s half is charged with its runner, and a hit batter is no strike', async () => {
  const { send, idOf } = await startBoxScore();
  const [pitcher, sub, first, ninth, second] = ['U1', 'Sub', 'T1', 'T9', 'T2'].map(idOf);
  // Two ends of a half finish the first inning, so that the tiebreaker can start with the second.
  for (const _ of ['top', 'bottom']) await send('POST', 'baseballPlayEndHalfInning', {});
  await send('POST', 'baseballTiebreaker', { inning: 2, battingOrderTop: 1, battingOrderBottom: 1, secondBase: true });
  await send('POST', 'substitutions', { substitutionType: 3, out: pitcher, in: sub, position: 1 });
  // T1 leads off, so the runner placed on second base is T9, the one before in the order. The
  // single brings that runner home.
  await send('POST', 'plays', {
    battings: [{ batter: first, result: single }],
    pitchings: [{ pitcher: sub, result: ballInPlay }],
    baserunnings: [{ runner: ninth, origin: 2, destination: 0, safe: true, result: 12 }],
  });
  await send('POST', 'plays', {
    battings: [{ batter: second, result: hitByPitch }],
    pitchings: [{ pitcher: sub, result: hitBatter }],
  });
  const { pitching } = (await readScore(send)).stats;
  // Sub is charged with the run, but it isn't earned. The ball in play is the one strike, and the
  // hit batter counts as the one ball.
  expect(pitching.find(({ playerName }) => playerName === 'Sub')).toMatchObject({ R: 1, ER: 0, TS: 1, TB: 1 });
});

test('a substitution adds the new player’s rows under the same batting order, and its deletion takes them back', async () => {
  const { send, idOf } = await startBoxScore();
  const rowsOf = async (list: keyof Score['stats'], ...names: string[]) =>
    (await readScore(send)).stats[list]
      .filter(({ playerName }) => names.includes(playerName))
      .map(({ playerName, battingOrder, positions }) => [playerName, battingOrder, positions]);
  const listOf = async (path: string) => ((await send('GET', path)) as Saved).map(({ playerName }) => playerName);
  const change = { outCount: 1, description: '', scoreType: 'box' };
  const [pitcher, short, sub, aid] = ['U1', 'U6', 'Sub', 'Aid'].map(idOf);

  await send('POST', 'substitutions', {
    ...change,
    substitutionType: 3,
    out: pitcher,
    in: sub,
    position: 1,
    inning: 6,
  });
  // Sub's row follows U1's and shares batting order 1, and U1 keeps a row.
  expect(await rowsOf('batting', 'U1', 'Sub', 'U2')).toEqual([
    ['U1', 1, [1]],
    ['Sub', 1, [1]],
    ['U2', 2, [2]],
  ]);
  expect(await rowsOf('pitching', 'U1', 'Sub')).toHaveLength(2);
  expect(await listOf('baseballSubstitutes')).toEqual(['Aid']);
  expect(await listOf('baseballReplaceablePlayers')).toContain('Sub');

  // The shortstop and the reliever change places.
  await send('POST', 'substitutions', { ...change, substitutionType: 5, out: short, in: sub, position: 1, inning: 8 });
  // `positions` lists where a player has been, in order, so the change of places appends to both
  // lists.
  expect(await rowsOf('batting', 'Sub', 'U6')).toEqual([
    ['Sub', 1, [1, 6]],
    ['U6', 6, [6, 1]],
  ]);
  expect(await rowsOf('pitching', 'U6')).toHaveLength(1);
  const changesOf = async (id?: number) =>
    (await send('GET', `baseballLineups/${id}/positionChanges`)) as { inName: string; position: number }[];
  expect(await changesOf(sub)).toMatchObject([
    { inName: 'Sub', position: 1, inning: 6, half: true, outCount: 1 },
    { inName: 'Sub', position: 6, inning: 8 },
  ]);
  expect(await changesOf(short)).toMatchObject([{ inName: 'U6', position: 1 }]);

  const pinchHitter = { ...change, substitutionType: 1, position: 6, inning: 9 };
  await expect(send('POST', 'substitutions', { ...pinchHitter, out: short, in: sub })).rejects.toThrow(
    'Sub has been in the game already',
  );
  await expect(send('POST', 'substitutions', { ...pinchHitter, out: short })).rejects.toThrow('Choose a player');
  // `out` is missing here too, yet the refusal is about the inning.
  await expect(send('POST', 'substitutions', { ...pinchHitter, in: aid, inning: null })).rejects.toThrow(
    'Enter the inning',
  );

  // Both of Sub's changes are deleted, the entry and the move to short. That also takes position 1
  // back from U6.
  await send('DELETE', 'substitutions', await changesOf(sub));
  expect(await rowsOf('batting', 'U1', 'Sub', 'U6')).toEqual([
    ['U1', 1, [1]],
    ['U6', 6, [6]],
  ]);
});

test('what a lineup, a restore and changed settings leave of a score', async () => {
  const { send, idOf, teamId, opponentId } = await startBoxScore();
  const score = async () => (await send('GET', 'score')) as Score & Record<string, unknown>;
  expect(await score()).toMatchObject({ new: true, latter: true, scores: [[0, 0]] });
  await send('PUT', 'boxScores', [
    [0, 0],
    [1, 0],
    [0, 3],
    [2, null],
  ]);
  const { id } = await score();
  // The totals sent are ignored: 3 to 3 comes from the innings, 1 + 0 + 2 and 0 + 3, with null
  // adding nothing. A `loss` of -1 is stored as no pitcher.
  await send('PUT', `scores/${id}`, { win: idOf('U1'), loss: -1, us: 9, opponent: 9 });
  const saved = { new: false, us: 3, opponent: 3, winName: 'U1', loss: { Valid: false } };
  expect(await score()).toMatchObject({
    ...saved,
    scores: [
      [3, 3],
      [1, 0],
      [0, 3],
      [2, null],
    ],
  });

  const [season] = (await standIn.as('ann@example.com', 'GET', `teams/${teamId}/scores`)) as { scores: object[] }[];
  expect(season!.scores).toContainEqual(
    expect.objectContaining({ id, usRun: 3, opponentRun: 3, latter: true, loss: { Valid: false, Int64: 0 } }),
  );
  expect(await send('GET', '')).toMatchObject({ scoreUs: { Int64: 3 }, scoreOpponent: { Int64: 3 } });

  await send('PUT', `baseballLineups/${idOf('U1')}`, { playerName: 'Tom', number: '' });
  // Resetting the plays keeps the score entered by hand, and the winner's name follows the renamed
  // entry.
  await send('PUT', 'baseballLineups?resetPlays=true', (await send('GET', 'baseballLineups')) as object[]);
  expect(await score()).toMatchObject({ ...saved, winName: 'Tom' });

  // The game before it was against the same opponent.
  const earlier = store.add('events', { teamId, opponentId, eventType: 'game', startsAt: '2020-01-01T00:00:00.000Z' });
  // The earlier game has no lineup yet. Adding one row makes the same request succeed.
  await expect(send('GET', 'restoreBaseballOpponentLineups')).rejects.toThrow('no lineup of an earlier game');
  store.add('baseballLineups', { teamId, eventId: earlier.id, playerName: 'Old', battingOrder: 1, position: 1 });
  expect(await send('GET', 'restoreBaseballOpponentLineups')).toMatchObject([{ playerName: 'Old', position: 1 }]);

  await send('PUT', 'baseballGameSettings', { half: true });
  // Changing which side bats first clears the innings and totals but keeps the winning pitcher.
  expect(await score()).toMatchObject({ latter: false, us: 0, opponent: 0, scores: [[0, 0]], winName: 'Tom' });
});

test('the members in the lineup can be MVPs, and stay them when it is sent again', async () => {
  const { send, id: gameId, teamId } = startGame();
  const [ann, bob] = store.where('members', { teamId, role: 'member' }).map(({ id }) => id);
  // The guest comes first in what is sent, at place 3, so the members can take places 1 and 2.
  const save = (...memberIds: (number | undefined)[]) =>
    send(
      'PUT',
      'baseballLineups',
      ['Guest 3 3', ...memberIds.map((id, i) => `Kim@${id} ${i + 1} ${i + 1}`)].map(toEntry),
    );
  const members = async () =>
    ((await send('GET', 'score')) as { lineups: { id: number; teamMemberId: number }[] }).lineups;
  await save(ann, bob);
  const [first, second] = await members();
  expect([first!.teamMemberId, second!.teamMemberId]).toEqual([ann, bob]);
  // An MVP refers to the id of the lineup entry, not to that of the member.
  store.add('mvps', { teamId, eventId: gameId, playerId: second!.id });
  await save(bob);
  // Bob has moved up to first place, but the entry keeps its id, so the MVP still points to him.
  // Guests aren't listed.
  expect(await members()).toEqual([second]);
});
