/*
 * Checks how `restOfRecord` combines two inputs over one record: an older one, and a newer one
 * that was sent from a form opened anew. `formWith` builds both from the same starting form, and
 * `rest` runs them through the function and flattens the result, so that a case can name just the
 * fields, file names and `name` it expects. What the newer form sent becomes the new
 * `formOriginal`, and the older changes that were not made again stay on top of it in `formData`.
 */
import { rowKey } from '@/utils/ids';
import { restOfRecord } from './restOfRecord';
import type { RootState } from './types';

/**
 * `red` and `again` are different ids for rows that get the same text, so a repeated row has to be
 * recognised by its content.
 */
const [chair, red, again, green] = [rowKey(), rowKey(), rowKey(), rowKey()];
const formOriginal = {
  id: 1,
  title: 'Picnic',
  content: '',
  startsAt: '10',
  endsAt: '12',
  rows: [{ id: chair, text: '' }],
};
/** A form in which these fields were changed, these files picked, and somebody's name perhaps. */
function formWith(changes: object, { files = [] as string[], name = '', original = {} } = {}) {
  // The files carry no `id`, because `isReplacedBy` lets no file with one be replaced.
  const data = files.map((fileName) => ({ fileName, uri: `file:///${fileName}` }));
  const state = {
    team: { formData: { ...formOriginal, ...changes }, formOriginal: { ...formOriginal, ...original } },
    files: { data, deleteFiles: [] },
    name,
  };
  // `name` has no `formOriginal`, so `restOfValue` handles it and goes by `editedKeys` to tell
  // whether it was changed.
  return { state: state as unknown as RootState, editedKeys: name ? ['name'] : [], inputs: {} };
}
type Form = ReturnType<typeof formWith>;
/**
 * Undefined if nothing of the older input is left, as `team` is then missing too.
 */
function rest(older: Form, newer: Form) {
  const { state = {} } = restOfRecord(['team', 'files', 'name'], older, newer) ?? {};
  const { team, files, name } = state as Record<string, unknown>;
  return team && { ...team, name, files: (files as RootState['files']).data.map(({ fileName }) => fileName) };
}

// Each row holds the older changes, the sent ones and what should be left of the older. In the
// case of the start, '11' is dropped although only `endsAt` was sent: the result keeps '10' to
// '13', so the two times count as one change.
test.each([
  ['another field', { title: 'Party', content: 'Chairs' }, { title: 'Barbecue' }, { content: 'Chairs' }],
  ['only the same field', { title: 'Party' }, { title: 'Barbecue' }, undefined],
  ['an emptied field', { title: '' }, { content: 'Chairs' }, { title: '' }],
  [
    'a long text whose short one has nothing of it',
    { content: 'A late run by Ann.\nWe won.' },
    { content: 'We won. Thanks!' },
    { content: 'A late run by Ann.\nWe won. Thanks!' },
  ],
  [
    'a line that only resembles the next one',
    { content: 'Bring water' },
    { content: 'Bring balls' },
    { content: 'Bring water\nBring balls' },
  ],
  ['a text whose words were corrected', { content: 'See you at noom' }, { content: 'See you at noon' }, undefined],
  ['what was entered again', { content: 'Chairs' }, { content: 'Chairs' }, undefined],
  ['a start whose end was changed since', { startsAt: '11', title: 'Party' }, { endsAt: '13' }, { title: 'Party' }],
  [
    'new rows, but for one that was entered again',
    {
      rows: [
        { id: red, text: 'Red' },
        { id: chair, text: 'Blue' },
      ],
    },
    {
      rows: [
        { id: again, text: 'Red' },
        { id: chair, text: '' },
        { id: green, text: 'Green' },
      ],
    },
    {
      rows: [
        { id: again, text: 'Red' },
        { id: chair, text: 'Blue' },
        { id: green, text: 'Green' },
      ],
    },
  ],
])('of an older form, %s stays as typed over what was sent since', (_, older, sent, left) => {
  const newer = { ...formOriginal, ...sent };
  const expected = { formData: { ...newer, ...left }, formOriginal: newer };
  // Where `left` is undefined, this expects undefined itself and not a form without changes.
  expect(rest(formWith(older), formWith(sent))).toEqual(left && expect.objectContaining(expected));
});

// The older form's `content` has two possible originals, '' and 'Chairs', as its save had no
// reply. `loaded` is what the newer form then began with. The older title keeps the result from
// being undefined.
test.each([
  ['stored, and have loaded in the newer form, stay', 'Chairs', 'Chairs', 'Chairs'],
  ['lost, and were entered again, aren’t added to that', '', 'Chairs and cups', 'Chairs and cups'],
  ['stored, and corrected since, leave a line that followed', 'Chairs', 'Chair', 'Chair\nTables', 'Chairs\nTables'],
])('notes that were sent without a reply and were %s', (_, loaded, content, expected, typed = 'Chairs') => {
  const older = formWith({ title: 'Party', content: typed }, { original: { content: ['', 'Chairs'] } });
  const newer = formWith({ content, endsAt: '13' }, { original: { content: loaded } });
  expect(rest(older, newer)).toMatchObject({ formData: { title: 'Party', content: expected, endsAt: '13' } });
});

test('notes stay whole if the newer form was sent twice, as the first reply was lost', () => {
  const original = { content: 'Old' };
  // With two possible originals, `combineForms` merges the older text over what `firstOf` picks
  // from them. Both added lines must survive, the older one first.
  const newer = formWith({ content: 'Old\nTables' }, { original: { content: ['Old', 'Old\nTables'] } });
  const expected = { formData: { content: 'Old\nChairs\nTables' } };
  expect(rest(formWith({ content: 'Old\nChairs' }, { original }), newer)).toMatchObject(expected);
});

// Both forms began with 'Bring watr'. In the second case the older correction to 'Bring water'
// goes, since that line was emptied later, but 'Lunch' was new and stays.
test.each([
  ['a line beside one that was corrected in both', 'Bring water\nLunch', 'Bring water', 'Bring water\nLunch'],
  ['but not one that was corrected, and taken out since', 'Bring water\nLunch', '', 'Lunch'],
  ['a line that differs in a name', 'Bring watr\nAnn: yes', 'Bring watr\nBen: yes', 'Bring watr\nAnn: yes\nBen: yes'],
])('of older notes, %s stays', (_, typed, content, expected) => {
  const original = { content: 'Bring watr' };
  const [older, newer] = [typed, content].map((it) => formWith({ content: it }, { original })) as [Form, Form];
  expect(rest(older, newer)).toMatchObject({ formData: { content: expected } });
});

test('pictures and other picks that weren’t made again stay too', () => {
  const older = formWith({}, { files: ['logo.png', 'photo.png'], name: 'Ann' });
  // With `team` among the keys, a pick replaces one for the same `teamPictureOf`: logo2.png takes
  // the place of logo.png and leaves photo.png. 'Ann' stays because the newer form has no edited
  // name.
  expect(rest(older, formWith({}, { files: ['logo2.png'] }))).toMatchObject({ files: ['photo.png'], name: 'Ann' });
  expect(rest(older, formWith({}, { files: ['photo2.png'], name: 'Bo' }))).toMatchObject({
    files: ['logo.png'],
    name: 'Bo',
  });
  // The name was changed again and no file was picked, so nothing is left.
  expect(rest(formWith({}, { name: 'Ann' }), formWith({}, { name: 'Bo' }))).toBeUndefined();
});
