import { rowKey } from '@/utils/ids';
import { restOfRecord } from './restOfRecord';
import type { RootState } from './types';

const [chair, red, again, green] = [rowKey(), rowKey(), rowKey(), rowKey()];
const picked = (...names: string[]) => names.map((fileName) => ({ fileName, uri: `file:///${fileName}` }));
const formOriginal = {
  id: 1,
  title: 'Picnic',
  content: '',
  startsAt: '10',
  endsAt: '12',
  rows: [{ id: chair, text: '' }],
};
/** A form over the same event in which these fields were changed, and these files picked. */
const formWith = (changes: object, ...files: string[]) =>
  ({
    event: { formData: { ...formOriginal, ...changes }, formOriginal },
    files: { data: picked(...files), deleteFiles: [] },
  }) as unknown as RootState;
const rest = (older: RootState, sent: RootState) => {
  const { event, files } = (restOfRecord(older, sent, ['event', 'files']) ?? {}) as Partial<RootState>;
  const { formData } = (event ?? {}) as { formData?: object };
  return event && { ...formData, files: files!.data.map(({ fileName }) => fileName) };
};

test.each([
  ['another field', { title: 'Party', content: 'Chairs' }, { title: 'Barbecue' }, { content: 'Chairs' }],
  ['only the same field', { title: 'Party' }, { title: 'Barbecue' }, undefined],
  ['an emptied field', { title: '' }, { content: 'Chairs' }, { title: '' }],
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
        { id: chair, text: 'Green' },
        { id: green, text: '' },
      ],
    },
    { rows: [{ id: chair, text: 'Blue' }] },
  ],
])('of an older form, %s', (_, older, sent, left) => {
  expect(rest(formWith(older), formWith(sent))).toEqual(left && { ...formOriginal, ...left, files: [] });
});

test('of an older form, the files but for those of which a newer one was picked', () => {
  expect(rest(formWith({}, 'logo.png', 'photo.png'), formWith({}, 'logo.png'))).toMatchObject({ files: ['photo.png'] });
  expect(rest(formWith({}, 'logo.png'), formWith({}, 'logo.png'))).toBeUndefined();
});
