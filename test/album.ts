import type { Row } from '../standin/tables';

const { store } = globalThis.standIn;

/** Adds photos of Ann's to her team's album, titled "Photo 1" and so on from the newest. */
export function addAlbumFiles(count: number, fields: (index: number) => Partial<Row<'albumFiles'>> = () => ({})) {
  const { id: userId } = store.find('users', { email: 'ann@example.com' })!;
  const { teamId } = store.find('members', { userId })!;
  return Array.from({ length: count }, (_, i) => {
    const at = new Date(2026, 3, 5, 12, 0, -i).toISOString();
    const photo = { title: `Photo ${i + 1}`, url: 'media:drawn/field-hall-1.png', originType: 'image' };
    return store.add('albumFiles', { teamId, userId, ...photo, recordedAt: at, sentAt: at, ...fields(i) });
  });
}
