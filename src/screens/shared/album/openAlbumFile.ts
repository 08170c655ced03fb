import type { ScreenContext } from '@/navigation/screen';
import type { AlbumFileRecord } from '@/store/album/fileModel';
import type { AlbumNamespace } from '@/store/album/namespaces';
import { showEncodingFileActions } from './showEncodingFileActions';

/** Opens a file of a list in the swiper, or the actions of one that is still being processed. */
export function openAlbumFile(context: ScreenContext, file: AlbumFileRecord, namespace: AlbumNamespace) {
  if (file.status === 'Encoding') return showEncodingFileActions(context, file);
  return context.navigator.push('albumFileSwiper', { namespace, fileId: file.id });
}
