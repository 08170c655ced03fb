/*
 * Checks how a lineup's rows react when players are added, moved, renamed, placed or removed, and
 * which edits count as changes to saved entries. Most tests build a start list from pairs of
 * batting order and position, run an edit on it and compare the outcome as short triples. The
 * edits return new lists and leave the given one as it was, so one start list can serve several
 * calls in a test. Rows are addressed by index when they are moved, but by key when they are
 * renamed, placed or removed.
 */
import {
  addBench,
  addGuest,
  addPlayers,
  clearPositions,
  createPlaceholders,
  getMissingPositions,
  hasChangedSavedEntries,
  isInLineup,
  type LineupRow,
  moveRow,
  nextBattingOrder,
  placeRow,
  removeRow,
  renameRow,
  toLineupRows,
} from './lineupRows';

const baseball = { useDH: false, isSoftball: false };
const withDH = { useDH: true, isSoftball: false };
/**
 * Under these rules `withPitcher` returns the rows untouched, so whoever doesn't bat keeps the
 * position he has.
 */
const withDP = { useDH: true, isSoftball: true };

/** Saved entries by their batting order and position. They are guests, who share the player id 0. */
const saved = (...places: [order: number, position: number][]) =>
  toLineupRows(
    places.map(([battingOrder, position], i) => ({
      id: i + 1,
      playerId: 0,
      playerName: 'Guest',
      playerProfileImage: '',
      number: '',
      battingOrder,
      position,
    })),
  );
/**
 * Saved entries have the ids 1, 2, 3… in the order they were passed to `saved`; a row added in a
 * test shows up with id 0.
 */
const places = (rows: LineupRow[]) => rows.map((row) => [row.id, row.battingOrder, row.position]);
/**
 * Without a batting order the pick gets 0, which `addPlayers` turns into a row that fields but
 * doesn't bat.
 */
const pick = (id: number, battingOrder = 0) => ({ id, name: `P${id}`, profileImage: '', number: '', battingOrder });
/**
 * As many as MAX_ORDER. Once 1 to 100 are taken, the search ends with null even if 0 is still
 * free.
 */
const allOrders = Array.from({ length: 100 }, (_, i) => i + 1);

test.each([
  ['with a pitcher who doesn’t bat', true, [], [0, 1, 2]],
  ['without one', false, [], [1, 2, 3]],
  ['into a lineup with gaps', false, [1, 2, 4], [3, 5, 6]],
  ['into one that has its pitcher', true, [0, 1], [2, 3, 4]],
  ['into a full one', true, allOrders, [null, null, null]],
])('picks take the free places, %s', (_, useDH, taken, orders) => {
  // A copy, because the loop adds each result as taken for the next call and must not change the
  // table's own array.
  const held: (number | null)[] = [...taken];
  for (const order of orders) {
    expect(nextBattingOrder(held, useDH)).toBe(order);
    held.push(order);
  }
});

test.each([
  [
    'baseball: the pitcher is who doesn’t bat',
    withDH,
    [
      [0, 0, 1],
      [1, 1, 0],
      [2, 2, 4],
      [3, 0, 0],
    ],
  ],
  [
    'softball: the pitcher may bat',
    withDP,
    [
      [0, 0, 0],
      [1, 1, 1],
      [2, 2, 4],
      [3, 0, 0],
    ],
  ],
])('players join in batting order, before the bench. %s', (_, rules, expected) => {
  const rows = saved([1, 1], [2, 4], [0, 0]);
  expect(places(addPlayers(rows, [pick(7)], rules))).toEqual(expected);
  // The bench row's 0 must not count as taken: from 1 and 2 the guest gets 0, but with the bench's
  // 0 included it would get 3.
  expect(places(addGuest(rows, { name: 'Guest', number: '' }, rules))).toEqual(expected);
});

test('who fields from the bench stays there while others join', () => {
  // Row 2 has `isFP` set, since it has position 5 and no order. Without a designated hitter no
  // fielder is passed to the sorting, so it isn't put first.
  expect(places(addPlayers(saved([1, 1], [0, 5]), [pick(7, 2)], baseball))).toEqual([
    [1, 1, 1],
    [0, 2, 0],
    [2, 0, 5],
  ]);
});

test.each([
  [
    'within the order',
    baseball,
    0,
    2,
    [
      [2, 1, 2],
      [3, 2, 3],
      [1, 3, 1],
      [4, 0, 0],
    ],
  ],
  [
    'and a pitcher who bats for himself still pitches',
    withDH,
    1,
    2,
    [
      [1, 1, 1],
      [3, 2, 3],
      [2, 3, 2],
      [4, 0, 0],
    ],
  ],
  [
    'to the bench, and who was there bats',
    baseball,
    0,
    3,
    [
      [2, 1, 2],
      [3, 2, 3],
      [4, 3, 0],
      [1, 0, 0],
    ],
  ],
])('a player is moved %s', (_, rules, from, to, expected) => {
  // Order and `isFP` belong to the index, the position to the player. Moving index 0 to 3 gives
  // player 4 order 3, while player 1 lands on the bench's index and loses position 1.
  expect(places(moveRow(saved([1, 1], [2, 2], [3, 3], [0, 0]), from, to, rules))).toEqual(expected);
});
test('whoever is moved to the place that doesn’t bat pitches', () => {
  const rows = saved([0, 1], [1, 6], [2, 3]);
  // Player 2 brings position 6 to the first place, then `withPitcher` makes it 1 and takes 1 from
  // player 1, who is left with 0.
  expect(places(moveRow(rows, 1, 0, withDH))).toEqual([
    [2, 0, 1],
    [1, 1, 0],
    [3, 2, 3],
  ]);
  expect(places(moveRow(rows, 1, 0, withDP))).toEqual([
    [2, 0, 6],
    [1, 1, 1],
    [3, 2, 3],
  ]);
});

test.each([
  [
    'changes places with the flex player',
    1,
    0,
    [
      [2, 0, 1],
      [1, 1, 10],
      [3, 2, 6],
      [4, 0, 0],
    ],
  ],
  [
    'takes the place of one who goes to the bench',
    0,
    3,
    [
      [2, 0, 1],
      [3, 1, 6],
      [4, 2, 0],
      [1, 0, 0],
    ],
  ],
])('softball: a designated player who %s fields', (_, from, to, expected) => {
  // The exchange happens when the player who arrives at the fielder's index holds position 10. In
  // the second case player 1 would get 10 in return, but the bench index sets it to 0.
  expect(places(moveRow(saved([0, 1], [1, 10], [2, 6], [0, 0]), from, to, withDP))).toEqual(expected);
});

test('a bench player in the field doesn’t count as the one for whom the designated hitter bats', () => {
  // Rows 1 and 4 both have `isFP`, and the first one counts. Player 1 stays at its index, so
  // nothing is exchanged, and player 2 keeps 10 because the place he moves to has a fielder.
  expect(places(moveRow(saved([0, 1], [1, 10], [2, 6], [0, 5]), 1, 3, withDH))).toEqual([
    [1, 0, 1],
    [3, 1, 6],
    [4, 2, 5],
    [2, 0, 10],
  ]);
});

test('softball: a flex player who was saved without a position is still no substitute', () => {
  // The first and third entries are alike; being first in a list that has batters is what sets
  // `isFP`.
  const rows = saved([0, 0], [1, 0], [0, 0]);
  expect(rows.map(isInLineup)).toEqual([true, true, false]);
  expect(moveRow(rows, 1, 0, withDP).map((row) => [row.id, row.isFP])).toEqual([
    [2, true],
    [1, false],
    [3, false],
  ]);
});

test('guests of the same name are told apart', () => {
  // Both have neither an entry id nor a player id, so their keys are generated and are the one
  // thing that differs.
  const rows = addGuest(addGuest([], { name: 'Sam', number: '' }, baseball), { name: 'Sam', number: '' }, baseball);
  const [first, second] = rows.map(({ key }) => key) as [string, string];
  const placed = placeRow(placeRow(rows, first, 5), second, 6);
  expect(places(placed)).toEqual([
    [0, 1, 5],
    [0, 2, 6],
  ]);
  expect(places(placeRow(placed, second, 5))).toEqual([
    [0, 1, 0],
    [0, 2, 5],
  ]);
  expect(renameRow(rows, second, { name: 'Kim', number: '9' }).map(({ playerName }) => playerName)).toEqual([
    'Sam',
    'Kim',
  ]);
  expect(removeRow(rows, first).map(({ key }) => key)).toEqual([second]);
});

test('placeholders fill an order of nine, and with a designated hitter a pitcher', () => {
  expect(createPlaceholders(false).map((row) => row.battingOrder)).toEqual([1, 2, 3, 4, 5, 6, 7, 8, 9]);
  const rows = createPlaceholders(true);
  expect(rows.map((row) => row.battingOrder)).toEqual([0, 1, 2, 3, 4, 5, 6, 7, 8, 9]);
  // Position 4 is cleared again, whereas the first row keeps 1 because its batting order is 0.
  expect(places(clearPositions(placeRow(rows, rows[3]!.key, 4))).map(([, , position]) => position)).toEqual([
    1, 0, 0, 0, 0, 0, 0, 0, 0, 0,
  ]);
  expect(getMissingPositions(rows)).toEqual([2, 3, 4, 5, 6, 7, 8, 9]);
});

test.each<[string, boolean, (rows: LineupRow[]) => LineupRow[]]>([
  ['a new name', false, (rows) => renameRow(rows, rows[0]!.key, { name: 'Kim', number: '1' })],
  ['another player', false, (rows) => addPlayers(rows, [pick(7, 3)], baseball)],
  ['a bench player', false, (rows) => addBench(rows, [pick(7)])],
  ['another order', true, (rows) => moveRow(rows, 0, 1, baseball)],
  ['another position', true, (rows) => placeRow(rows, rows[0]!.key, 9)],
  ['a removal', true, (rows) => removeRow(rows, rows[0]!.key)],
  ['a replacement', true, (rows) => addPlayers(removeRow(rows, rows[0]!.key), [pick(7, 1)], baseball)],
])('%s changes the saved entries: %s', (_, isChanged, edit) => {
  const rows = saved([1, 1], [2, 2]);
  // Saved rows are looked up by key, so a replacement at the same order still counts: the removed
  // entry's key is gone.
  expect(hasChangedSavedEntries(edit(rows), rows)).toBe(isChanged);
});
