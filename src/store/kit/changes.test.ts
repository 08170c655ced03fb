/*
 * Checks how a lost change is made again and how a record is split into parts. Each case of the
 * table gives a name, then the value before the change, after it, as it is now, and as expected.
 */
import { partsIn, putPartsBack } from './changes';

test.each([
  ['is made again', { title: 'Picnic' }, { title: 'Barbecue' }, { title: 'Picnic' }, { title: 'Barbecue' }],
  ['stays as somebody else has changed it since', { us: 1 }, { us: 2 }, { us: 3 }, { us: 3 }],
  ['leaves other fields', { us: 1, them: 0 }, { us: 2, them: 0 }, { us: 1, them: 5 }, { us: 2, them: 5 }],
  [
    'leaves fields that belong together as somebody else has changed one since',
    { startsAt: 10, endsAt: 12 },
    { startsAt: 14, endsAt: 16 },
    { startsAt: 11, endsAt: 12 },
    { startsAt: 11, endsAt: 12 },
  ],
  [
    'adds a line to notes',
    { note: 'Bats' },
    { note: 'Bats\nCaps' },
    { note: 'Bats\nBalls' },
    { note: 'Bats\nBalls\nCaps' },
  ],
  [
    'adds a row to a list',
    [{ id: 1 }],
    [{ id: 1 }, { id: 2 }],
    [{ id: 1 }, { id: 3 }],
    [{ id: 1 }, { id: 2 }, { id: 3 }],
  ],
  // Whoever enters the first points of a period makes the other side's 0.
  ['sets one side of a period', [[3, null]], [[3, 9]], [[4, 0]], [[4, 9]]],
  [
    'adds a period to a board',
    [[3, 1]],
    [
      [3, 1],
      [2, 0],
    ],
    [[5, 1]],
    [
      [5, 1],
      [2, 0],
    ],
  ],
])('a change that is gone %s', (_, before, after, now, expected) => {
  // In the case of the period, our 4 differs from the old 3 and stays, while the opponent's 0
  // counts as equal to the old null, so the 9 is put back.
  expect(putPartsBack<unknown>(now, before, after)).toEqual(expected);
});

// Trimming removes the `\r` and the trailing space, so neither makes a line look changed. The
// order of the keys is checked as well.
test('rows of lists and lines of notes are changed one by one', () => {
  expect(Object.keys(partsIn({ title: 'Team', note: 'Bats\r\nCaps ', players: [{ id: 7 }, { id: 8 }] }))).toEqual([
    'title',
    'note/Bats',
    'note/Caps',
    'players/7',
    'players/8',
  ]);
});
