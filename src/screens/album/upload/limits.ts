import type { LibraryEntry } from '@/platform/mediaTypes';
import { getFileType } from '@/utils/files';

/** The longest video that can be uploaded, in seconds. */
export const MAX_DURATION = 300;

export const isVideo = ({ type }: Pick<LibraryEntry, 'type'>) => type.includes('video');

/** Videos within the limit, and photos that aren't GIFs. */
export function selectableFile(entry: Pick<LibraryEntry, 'type' | 'name' | 'duration'>) {
  if (entry.duration > MAX_DURATION) return false;
  return isVideo(entry) || (!!entry.name && entry.type !== 'image/gif' && getFileType(entry.name) !== 'image/gif');
}
