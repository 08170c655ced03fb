import type { ScreenContext } from '@/navigation/screen';
import type { AlbumFileFolder } from '@/store/album/albumFileFolders';
import { type FolderKind, folderKinds } from '@/store/album/namespaces';

export function openFolder({ actions, navigator }: ScreenContext, kind: FolderKind, { id, name }: AlbumFileFolder) {
  const filter = { event: { [folderKinds[kind].criterion]: id } };
  // If it was the last one that was open, its files stay in view until the reply comes.
  actions.reload(() => actions.fetchFolderAlbumFiles(filter));
  actions.change('album.folders.pageTitle', name);
  return navigator.push('folderAlbumFiles');
}
