/*
 * Checks which tags a file gets from its event and itself, and when an edit takes it out of a
 * filtered list. Both tests start from the same game, with event id 7 and opponents 2 and 3.
 */
import type { OpenAlbumFile } from './albumFileForm';
import { getFileTags, needToRemoveFileFromList } from './fileCriteria';
import type { InputFilter } from './fileModel';

const named = (id: number, name: string) => ({ id, name });
/**
 * The null season and the absent tournament and members must yield no tags.
 */
const game = {
  id: 7,
  eventType: 'game',
  location: named(1, 'Alder Park'),
  season: null,
  opponents: [named(2, 'Hawks'), named(3, 'Foxes')],
  weatherType: '3',
};
const file = (event: object | null, tags = ['cup']) => ({
  tags,
  eventMetadata: event as OpenAlbumFile['eventMetadata'],
});

test("a file's tags are its event's attributes, then its own", () => {
  expect(getFileTags(file(game)).map(({ name, filter }) => [name, filter])).toEqual([
    ['Game', { tag: null, event: { eventType: 'game' } }],
    ['Alder Park', { tag: null, event: { locationId: 1 } }],
    ['Hawks', { tag: null, event: { opponentId: 2 } }],
    ['Foxes', { tag: null, event: { opponentId: 3 } }],
    ['Rain', { tag: null, event: { weatherType: '3' } }],
    ['cup', { tag: 'cup' }],
  ]);
});

// Each row gives the list's filter and the file after the edit; before it, the file always has
// `game` and the tag 'cup'. For event 8 the answer is false because the file, with event 7, never
// matched that list.
test.each<[InputFilter, ReturnType<typeof file>, boolean]>([
  [{}, file(null, []), false],
  [{ event: { eventId: 7 } }, file({ ...game, id: 8 }), true],
  [{ event: { eventId: 8 } }, file(null), false],
  [{ event: { locationId: 1 } }, file({ ...game, id: 8 }), false],
  [{ event: { locationId: 1 } }, file(null), true],
  [{ event: { opponentId: 2 } }, file({ ...game, opponents: [named(3, 'Foxes')] }), true],
  [{ event: { opponentId: 3 } }, file({ ...game, opponents: [named(3, 'Foxes')] }), false],
  [{ tag: 'cup' }, file(null), false],
])('whether an edited file leaves the list %j (case %#)', (filter, after, leaves) => {
  expect(needToRemoveFileFromList(filter, file(game), after)).toBe(leaves);
});
