/*
 * Checks three-way merging: what the user began with, what they made of it and what others have
 * stored meanwhile go in, and the result must hold both sides' changes. Row lists go through
 * `mergeRows` directly or through `mergeValue`, which picks the way to merge by field name:
 * `content` and `recap` are merged as lines, `tags` as a list. The last table checks
 * `hasOwnLines`, which merges nothing but decides whether older notes still hold a change that
 * newer ones lack. Nothing is shared but constant input, so the cases can run in any order.
 */
import { mergeRows, mergeValue } from './merge';
import { hasOwnLines } from './notes';

const row = (id: string, spot = '') => ({ id, spot });
/**
 * In the cases below, `eve` is a row that others have stored and `dan` one that the user has
 * added.
 */
const original = [row('ann'), row('bob'), row('cy')];

// Order counts too. In the last case the user's order has changed, so it leads: `cy ann bob`. The
// stored `eve` follows `cy` there, so it is put behind `cy`, not at the end.
test.each([
  ['changes nothing', original, [row('ann'), row('cy'), row('eve')], 'ann cy eve'],
  [
    'adds one, where somebody else has added another',
    [...original, row('dan')],
    [...original, row('eve')],
    'ann bob cy dan eve',
  ],
  ['takes one out', [row('ann'), row('cy')], [...original, row('eve')], 'ann cy eve'],
  [
    'changes one that somebody else has taken out',
    [row('ann'), row('bob', 'SS'), row('cy')],
    [row('ann'), row('cy')],
    'ann bob:SS cy',
  ],
  [
    'changes another one than somebody else',
    [row('ann', 'P'), row('bob'), row('cy')],
    [row('ann'), row('bob', 'C'), row('cy')],
    'ann:P bob:C cy',
  ],
  [
    'moves one, where somebody else has added another',
    [row('cy'), row('ann'), row('bob')],
    [...original, row('eve')],
    'cy eve ann bob',
  ],
])('who %s keeps what others have saved', (_, edited, stored, expected) => {
  const rows = mergeRows({ stored, original, edited });
  expect(rows.map(({ id, spot }) => (spot ? `${id}:${spot}` : id)).join(' ')).toBe(expected);
});

// The number comes out as 8 because the user left it at 7, so the stored one stands.
test('two who change different values of one row, or lines of its note, both keep theirs', () => {
  const merge = (stored: object, edited: object) =>
    mergeRows({ stored: [stored], original: [{ id: 1, name: 'Bo', number: '7', note: 'A' }], edited: [edited] });
  expect(
    merge({ id: 1, name: 'Bo', number: '8', note: 'theirs\nA' }, { id: 1, name: 'Bob', number: '7', note: 'A\nown' }),
  ).toEqual([{ id: 1, name: 'Bob', number: '8', note: 'theirs\nA\nown' }]);
});

// Both ids come down to the key `7`, taken from `Int64`. If the whole object were the key, the row
// would appear twice.
test('a row is the same in whichever order the server writes the fields of its id', () => {
  const picked = { id: { Valid: true, Int64: 7 } };
  expect(mergeRows({ stored: [{ id: { Int64: 7, Valid: true } }], original: [], edited: [picked] })).toHaveLength(1);
});

test('texts are their own rows; rows without ids count as one value', () => {
  expect(mergeValue('tags', { stored: ['cup', 'away'], original: ['cup'], edited: ['cup', 'win'] })).toEqual([
    'cup',
    'win',
    'away',
  ]);
  // Rows that are arrays have no key to pair them by, so the edited list replaces the stored one
  // whole.
  expect(mergeValue('tags', { stored: [[9, 9]], original: [[1, 2]], edited: [[1, 3]] })).toEqual([[1, 3]]);
});

test.each([
  ['adds a line elsewhere', 'A\nB\nC\nown', 'theirs\nA\nB\nC', 'theirs\nA\nB\nC\nown'],
  ['takes a line out', 'A\nC', 'A\nB\nC\ntheirs', 'A\nC\ntheirs'],
  ['changes the same line', 'A\nown\nC', 'A\ntheirs\nC', 'A\nown\nC'],
  ['saves again what an earlier attempt has stored', 'A\nown\nB\nC', 'A\nown\nB\nC\ntheirs', 'A\nown\nB\nC\ntheirs'],
  ['adds more after the same line', 'A\nB\nC\nnew\nown', 'A\nB\nC\nnew', 'A\nB\nC\nnew\nown'],
  ['takes out all', '', 'theirs\nA', 'theirs'],
  ['adds lines around theirs', 'own\nA\nB\nC\nown', 'A\ntheirs\nB\nC', 'own\nA\ntheirs\nB\nC\nown'],
  ['changes the line next to theirs', 'A\nB own\nC', 'A\ntheirs\nB\nC theirs', 'A\ntheirs\nB own\nC theirs'],
  [
    'changes the same line as somebody who has also added one',
    'A\nB own\nC',
    'A\ntheirs\nB theirs\nC',
    'A\ntheirs\nB own\nC',
  ],
  ['saves a changed line again', 'A\nown\nC', 'A\ntheirs\nown\nC', 'A\ntheirs\nown\nC'],
])('who %s in notes that somebody else has changed', (_, edited, stored, expected) => {
  expect(mergeValue('content', { stored, original: 'A\nB\nC', edited })).toBe(expected);
});

// In the third case `At 10` loses the blank line above it to `own`, yet still pairs with the old
// line, so their `At 11` survives without that blank.
test.each([
  ['the empty last line', 'A\r\n', 'A\r\ntheirs', 'A\nown', 'A\ntheirs\nown'],
  ['empty notes', '', 'theirs', 'own', 'theirs\nown'],
  ['a paragraph whose line they have changed', 'A\n\nAt 10', 'A\n\nAt 11', 'A\n\nown\nAt 10', 'A\n\nown\nAt 11'],
  ['several paragraphs', 'A', 'A\n\ntheirs\n\nmore', 'A\n\nown\n\nlast', 'A\n\ntheirs\n\nmore\n\nown\n\nlast'],
])('two who both write on %s keep theirs', (_, original, stored, edited, expected) => {
  expect(mergeValue('content', { stored, original, edited })).toBe(expected);
});

test.each([
  ['hasn’t arrived', 'theirs\n\nmore', 'theirs\n\nmore\nown\n\nlast'],
  ['has arrived', 'own\n\ntheirs', 'own\n\ntheirs'],
])('notes are sent again after no reply came: what %s', (_, stored, expected) => {
  // `original` lists the empty start and two sends. A stored `own` proves that one arrived, so the
  // absent `last` counts as taken out by others. Without such a line, both are added again.
  const edited = 'own\n\nlast';
  expect(mergeValue('recap', { stored, original: ['', edited, edited], edited })).toBe(expected);
});

// Each pair is what a form began with and what it became, first for the older notes, then for the
// newer.
test.each([
  ['added only there', ['Old', 'Old\nChairs'], ['Old', 'Old\nTables'], true],
  ['added in both', ['Old', 'Old\nChairs'], ['Old', 'Old\nChairs\nTables'], false],
  ['only shown in the newer', ['Old', 'Old\nChairs'], ['Old\nChairs', 'Old\nChairs\nTables'], true],
  ['taken out since', ['Old', 'Old\nChairs'], ['Old\nChairs', 'Old\nTables'], false],
  ['changed only there', ['Cups', 'Cup'], ['Cups', 'Cups\nTables'], true],
  ['changed in both', ['Cups', 'Cup'], ['Cups', 'Mugs'], false],
  ['put back since', ['Cups', 'Cup'], ['Cup', 'Cups'], false],
  ['changed in both, beside equal ones', ['-\n-\nCups', '-\n-\nCup'], ['-\n-\nCups', '-\n-\nMugs'], false],
] as const)('of older notes, a line that was %s', (_, older, newer, isOwn) => {
  const [first, second] = [older, newer].map(([original, edited]) => ({ original, edited }));
  expect(hasOwnLines(first!, second!)).toBe(isOwn);
});
