import type { ScreenContext } from '@/navigation/screen';
import type { AlbumFileRecord } from '@/store/album/fileModel';
import type { AlbumNamespace } from '@/store/album/namespaces';
import { showEncodingFileActions } from './showEncodingFileActions';

/** Opens a file of a list in the swiper, or the actions of one that is still being processed. */
export function openAlbumFile(context: ScreenContext, file: AlbumFileRecord, namespace: AlbumNamespace) {
  const { actions, getState, navigator } = context;
  if (file.status === 'Encoding') return showEncodingFileActions(context, file);
  const index = getState()[namespace].data.findIndex(({ id }) => id === file.id);
  if (index < 0) return;
  actions.startAlbumFilesSwiper(index, namespace);
  actions.selectAlbumFile(file);
  return navigator.push('albumFileSwiper', { namespace });
}
