/*
 * Checks what becomes of a lineup that two users edit at once, by running `mergeLineup` and often
 * `putLineupBack` on the same pair of edits. Players are written as short texts that `lineup`
 * turns into rows, and an edit is a function from rows to rows, built on the real operations of
 * lineupRows. In the tables, both edits start from the same original: the first goes through
 * `asStored` and plays the server's state, the second stays as the user's own unsaved rows.
 * Results are turned back into texts or names for comparison. Where both want the same thing, the
 * second edit is expected to win.
 */
import {
  addBench,
  addGuest,
  createPlaceholders,
  givePosition,
  type LineupRow,
  moveRow,
  placeRow,
  removeRow,
  renameRow,
  toLineupRows,
} from './lineupRows';
import { mergeLineup, putLineupBack } from './mergeLineup';

const rules = { useDH: false, isSoftball: false };
const withDH = { useDH: true, isSoftball: false };

/** "Ann 1 2" bats first and catches. Ann is a member, and names in small letters are guests. */
const lineup = (...players: string[]) =>
  toLineupRows(
    players.map((player, i) => {
      const [playerName = '', battingOrder, position] = player.split(' ');
      // A member's id is the code of the first letter, so "Ann" gets 65. Two members in one lineup
      // therefore need different initials, or they would count as the same player. Id 0 marks a
      // guest.
      const playerId = /^[A-Z]/.test(playerName) ? playerName.charCodeAt(0) : 0;
      const place = { battingOrder: Number(battingOrder), position: Number(position) };
      return { id: i + 1, playerId, playerName, playerProfileImage: '', number: '', ...place };
    }),
  );
/**
 * Leaves out ids and keys, which may come from either side of a merge, so a test that depends on
 * them has to look at the rows themselves.
 */
const toTexts = (rows: LineupRow[]) => rows.map((row) => `${row.playerName} ${row.battingOrder} ${row.position}`);

type Edit = (rows: LineupRow[]) => LineupRow[];
/**
 * A name that isn't in the rows gives undefined in spite of the `!`. Edits that read `.key` then
 * throw, while `move` passes on the index -1.
 */
const find = (rows: LineupRow[], name: string) => rows.find(({ playerName }) => playerName === name)!;
const add =
  (name: string): Edit =>
  (rows) =>
    addGuest(rows, { name, number: '' }, rules);
const bench =
  (name: string): Edit =>
  (rows) =>
    addBench(rows, [{ id: 0, name, profileImage: '', number: '' }]);
const rename =
  (from: string, name: string): Edit =>
  (rows) =>
    renameRow(rows, find(rows, from).key, { name, number: '' });
const remove =
  (name: string): Edit =>
  (rows) =>
    removeRow(rows, find(rows, name).key);
/**
 * Removing comes first because it leaves a gap in the order: without Bob, place 2 is free and the
 * newcomer bats there. The other way round they would come in after the last batter.
 */
const replace =
  (name: string, by: string): Edit =>
  (rows) =>
    add(by)(remove(name)(rows));
const place =
  (name: string, position: number): Edit =>
  (rows) =>
    placeRow(rows, find(rows, name).key, position);
/**
 * `to` is an index in the rows, not a batting order: `move('Bob', 0)` makes Bob bat first, and
 * with `withDH` it makes him the one who pitches without batting.
 */
const move =
  (name: string, to: number, by = rules): Edit =>
  (rows) =>
    moveRow(rows, rows.indexOf(find(rows, name)), to, by);
/** As the server has the rows of another user, where new ones have got an id. It knows guests by their name. */
const asStored = (rows: LineupRow[]) =>
  toLineupRows(rows.map((row) => ({ ...row, id: row.id || row.playerName.charCodeAt(0) })));

const start = ['Ann 1 1', 'Bob 2 2', 'kim 3 3', 'lee 0 0'];

// Two rows show how positions are settled. If theirs puts kim at 7 and ours puts Bob there, Bob
// gets it, and kim ends with 0 because nobody holds 3 in the stored lineup any more. In the two
// swaps, ours gives 3 to Bob and 2 to kim. Ann would be left with nothing, as theirs had moved her
// to 2, but 1 is filled in both lineups and now free, so she gets it.
test.each<[what: string, theirs: Edit, ours: Edit, expected: string[]]>([
  [
    'a guest is renamed, another placed',
    rename('kim', 'Kim'),
    place('lee', 5),
    ['Ann 1 1', 'Bob 2 2', 'Kim 3 3', 'lee 0 5'],
  ],
  ['one is removed, another renamed', remove('Bob'), rename('kim', 'sam'), ['Ann 1 1', 'sam 3 3', 'lee 0 0']],
  ['the order and the field', move('Bob', 0), place('kim', 9), ['Bob 1 2', 'Ann 2 1', 'kim 3 9', 'lee 0 0']],
  ['both add somebody', add('max'), add('ned'), ['Ann 1 1', 'Bob 2 2', 'kim 3 3', 'max 4 0', 'ned 5 0', 'lee 0 0']],
  ['both add the same guest', add('max'), add('max'), ['Ann 1 1', 'Bob 2 2', 'kim 3 3', 'max 4 0', 'lee 0 0']],
  [
    'both put somebody on the bench, and one then on the field',
    (rows) => place('max', 9)(bench('max')(rows)),
    bench('max'),
    ['Ann 1 1', 'Bob 2 2', 'kim 3 3', 'lee 0 0', 'max 0 9'],
  ],
  ['both fill a position', place('kim', 7), place('Bob', 7), ['Ann 1 1', 'Bob 2 7', 'kim 3 0', 'lee 0 0']],
  [
    'two swaps of positions with one player in both',
    (rows) => place('Bob', 1)(place('Ann', 2)(rows)),
    (rows) => place('kim', 2)(place('Bob', 3)(rows)),
    ['Ann 1 1', 'Bob 2 3', 'kim 3 2', 'lee 0 0'],
  ],
  [
    'the same, and one adds an extra hitter, who stays off the field',
    (rows) => move('max', 0)(add('max')(place('kim', 2)(place('Bob', 3)(rows)))),
    (rows) => place('Ann', 2)(place('Bob', 1)(rows)),
    ['max 1 0', 'Ann 2 2', 'Bob 3 1', 'kim 4 3', 'lee 0 0'],
  ],
  [
    'one is renamed, another taken off the field',
    rename('kim', 'Kim'),
    place('Bob', 0),
    ['Ann 1 1', 'Bob 2 0', 'Kim 3 3', 'lee 0 0'],
  ],
  [
    'one is renamed, another comes in for a starter',
    rename('kim', 'Kim'),
    (rows) => givePosition(rows, find(rows, 'lee').key, 2),
    ['Ann 1 1', 'Bob 2 2', 'Kim 3 3', 'lee 0 2'],
  ],
  [
    'the same swap in the order, and one moves another player too',
    (rows) => move('Ann', 2)(move('kim', 1)(rows)),
    move('kim', 1),
    ['kim 1 3', 'Bob 2 2', 'Ann 3 1', 'lee 0 0'],
  ],
  ['one is removed, and changed', remove('Bob'), rename('Bob', 'Rob'), ['Ann 1 1', 'kim 3 3', 'lee 0 0']],
  [
    'one is replaced, another moved before them',
    replace('Bob', 'max'),
    move('kim', 1),
    ['Ann 1 1', 'kim 2 3', 'max 3 0', 'lee 0 0'],
  ],
  ['one is replaced, and removed', replace('Bob', 'max'), remove('Bob'), ['Ann 1 1', 'max 2 0', 'kim 3 3', 'lee 0 0']],
  [
    'one is swapped with the bench, another moved past them',
    move('lee', 2),
    move('Ann', 2),
    ['Bob 1 2', 'lee 2 0', 'Ann 3 1', 'kim 0 0'],
  ],
  [
    'both replace the same one',
    replace('Bob', 'max'),
    replace('Bob', 'ned'),
    ['Ann 1 1', 'ned 2 0', 'kim 3 3', 'max 0 0', 'lee 0 0'],
  ],
  [
    'one changes position, another gets the old one',
    place('Bob', 5),
    place('kim', 2),
    ['Ann 1 1', 'Bob 2 5', 'kim 3 2', 'lee 0 0'],
  ],
  ['moves that overlap', move('Ann', 1), move('Bob', 2), ['Ann 1 1', 'kim 2 3', 'Bob 3 2', 'lee 0 0']],
])('two users change a lineup: %s', (_, theirs, ours, expected) => {
  const original = lineup(...start);
  // Only the stored side gets ids for new guests. The user's rows keep theirs empty, so a guest
  // whom both have added must be recognised by name and number.
  const stored = asStored(theirs(original));
  expect(toTexts(mergeLineup({ stored, original, edited: ours(original) }))).toEqual(expected);
  // If ours was sent without having read theirs, they put both together.
  expect(toTexts(putLineupBack(asStored(ours(original)), original, stored))).toEqual(expected);
});

// Here the sequence matters more than single places. In the first row, theirs brings Fay to second
// and ours brings Eve to third. Both stay there, and Ann, Bob, Cy and Dee follow one another as
// before.
test.each<[what: string, theirs: Edit, ours: Edit, expected: string]>([
  ['each move one', move('Fay', 1), move('Eve', 2), 'Ann Fay Eve Bob Cy Dee'],
  ['move one past the other’s', move('Ann', 5), move('Eve', 2), 'Bob Cy Eve Dee Fay Ann'],
  ['change neighbours, and the player before them', move('Ann', 5), move('Cy', 3), 'Bob Dee Cy Eve Fay Ann'],
  ['move neighbours', move('Eve', 1), move('Fay', 4), 'Ann Eve Bob Cy Fay Dee'],
  ['move one, and swap another with the bench', move('Ann', 6), move('Eve', 2), 'Bob Cy Eve Dee Fay Kit'],
  ['swap different ones with the same substitute', move('Ann', 6), move('Bob', 6), 'Cy Dee Eve Fay Ann Kit'],
])('the others bat one after the other as before if two users %s', (_, theirs, ours, expected) => {
  // Kit is a substitute at index 6, right after the six batters, so moving a batter to 6 swaps
  // them with the bench.
  const original = lineup('Ann 1 1', 'Bob 2 2', 'Cy 3 3', 'Dee 4 4', 'Eve 5 5', 'Fay 6 6', 'Kit 0 0');
  const stored = asStored(theirs(original));
  // Skips whoever has batting order 0 and reads the rest as the rows are listed, so it checks the
  // sequence of the rows but not their numbers.
  const namesOf = (rows: LineupRow[]) => rows.flatMap((row) => (row.battingOrder ? row.playerName : [])).join(' ');
  expect(namesOf(mergeLineup({ stored, original, edited: ours(original) }))).toBe(expected);
  // The roles are turned round: ours was stored last, and theirs is the change that it overwrote.
  // Ours must still win a conflict, so the result is the same as above.
  expect(namesOf(putLineupBack(asStored(ours(original)), original, stored))).toBe(expected);
});

// The user's choice of pitcher counts if they have changed it, otherwise the stored one. If that
// player is gone, the other side's pitches: theirs has Bob pitch, ours removes him, so Ann stays
// at "0 1" and place 1 remains empty.
test.each<[what: string, theirs: Edit, ours: Edit, expected: string[]]>([
  ['both change the pitcher', move('Cy', 0, withDH), move('Bob', 0, withDH), ['Bob 0 1', 'Ann 1 0', 'Cy 2 0']],
  [
    'one has a batter pitch, whom the other moves',
    move('Bob', 0, withDH),
    move('Bob', 2),
    ['Bob 0 1', 'Cy 1 3', 'Ann 2 0'],
  ],
  [
    'one has a batter pitch, whose position the other fills',
    move('Bob', 0, withDH),
    place('Cy', 2),
    ['Bob 0 1', 'Ann 1 0', 'Cy 2 2'],
  ],
  ['one has a batter pitch, whom the other removes', move('Bob', 0, withDH), remove('Bob'), ['Ann 0 1', 'Cy 2 3']],
  [
    'one removes a batter, with whom the pitcher changes places',
    remove('Bob'),
    (rows) => place('Ann', 2)(move('Bob', 0, withDH)(rows)),
    ['Ann 0 1', 'Cy 2 3'],
  ],
])('with a designated hitter, one player pitches without batting: %s', (_, theirs, ours, expected) => {
  // Ann is in the first row without a batting order, which is how the one who only fields is
  // found. lee has a position but no place in the order either, and must come through each merge
  // unchanged.
  const original = lineup('Ann 0 1', 'Bob 1 2', 'Cy 2 3', 'lee 0 5');
  const merged = mergeLineup({ stored: asStored(theirs(original)), original, edited: ours(original) });
  expect(toTexts(merged)).toEqual([...expected, 'lee 0 5']);
});

test('two swaps of positions leave nobody without one, not even the designated hitter’s', () => {
  const withPositions = (...[bob, cy, dee]: number[]) =>
    lineup('Ann 0 1', `Bob 1 ${bob}`, `Cy 2 ${cy}`, `Dee 3 ${dee}`);
  const original = withPositions(10, 3, 4);
  // Each swap exchanges two of the three batters' positions, and all nine pairs are tried. With 3,
  // 10, 4 stored and 4, 3, 10 edited, Bob gets 4 and Dee 10 as the user's changes. Cy's stored 10
  // is then taken, so he gets 3, which is left over.
  const swaps = [withPositions(3, 10, 4), withPositions(4, 3, 10), withPositions(10, 4, 3)];
  for (const stored of swaps)
    for (const edited of swaps) {
      const positions = mergeLineup({ stored, original, edited }).map(({ position }) => position);
      // Without the comparing function, `sort` would go by text and put 10 before 3.
      expect(positions.sort((a, b) => a - b)).toEqual([1, 3, 4, 10]);
    }
});

test('a player whom somebody else has taken out comes back if the user adds them again', () => {
  const original = lineup(...start);
  // This is the member's id, 66, not that of the row, 2. The row added again has no id of its own
  // yet, which tells `mergePlayers` that Bob was entered anew and not merely left in an older
  // copy.
  const bob = { id: find(original, 'Bob').playerId, name: 'Bob', profileImage: '', number: '' };
  const edited = addBench(remove('Bob')(original), [bob]);
  expect(toTexts(mergeLineup({ stored: remove('Bob')(original), original, edited }))).toContain('Bob 0 0');
});

test('a guest who was removed and entered again keeps the new place if only the reply was lost', () => {
  const original = lineup('max 1 1', 'kim 2 2');
  // The stored kim could be matched with the one entered again or with the one removed from place
  // 2. The new entry has to be matched first, or kim would not keep place 1.
  const edited = add('kim')([]);
  expect(toTexts(mergeLineup({ stored: asStored(edited), original, edited }))).toEqual(['kim 1 0']);
});

test('a lineup that was entered from nothing adds only substitutes and missing positions to one that was saved meanwhile', () => {
  const stored = lineup('Ann 1 1', 'Bob 2 0', 'Cy 3 0');
  // Rows that were never saved have no id. Bob and Cy are still recognised as members.
  const entered = lineup('Bob 1 2', 'Cy 2 1', 'Max 3 3').map((row) => ({ ...row, id: 0 }));
  const edited = [...entered, ...createPlaceholders(false)];
  // Bob gets the 2 that the user gave him, as it is free. Cy's 1 belongs to Ann, so he stays
  // without a position, and Max goes to the bench. The placeholders must not turn up.
  const expected = ['Ann 1 1', 'Bob 2 2', 'Cy 3 0', 'Max 0 0'];
  expect(toTexts(mergeLineup({ stored, original: [], edited }))).toEqual(expected);
  expect(toTexts(putLineupBack(stored, [], asStored(edited)))).toEqual(expected);
});

test('what the user hasn’t changed is as it is stored', () => {
  const original = lineup(...start);
  const stored = asStored(add('max')(original));
  // The copies make sure that rows are compared by value, and `toBe` asks for the very array that
  // was stored.
  expect(mergeLineup({ stored, original, edited: original.map((row) => ({ ...row })) })).toBe(stored);
});

// In the second row lee goes on from 7 to 8, so position 7 is as empty as before the change. That
// must not pass for an undone change, or the newer one would be lost.
test.each<[what: string, later: Edit]>([
  ['nobody has touched', place('lee', 7)],
  ['was changed once more', place('lee', 8)],
  ['was kept', (rows) => add('max')(place('lee', 7)(rows))],
])('a saved change that %s since isn’t sent again', (_, later) => {
  const before = lineup(...start);
  const stored = asStored(later(before));
  expect(putLineupBack(stored, before, asStored(place('lee', 7)(before)))).toBe(stored);
});
