/*
 * Starts to fetch the files that match the folder's id and stores its name as the page title, both
 * before the screen is pushed.
 */
import type { ScreenContext } from '@/navigation/screen';
import type { AlbumFileFolder } from '@/store/album/albumFileFolders';
import { type FolderKind, folderKinds } from '@/store/album/namespaces';

export function openFolder({ actions, navigator }: ScreenContext, kind: FolderKind, { id, name }: AlbumFileFolder) {
  actions.fetchFolderAlbumFiles({ event: { [folderKinds[kind].criterion]: id } });
  actions.change('album.folders.pageTitle', name);
  return navigator.push('folderAlbumFiles');
}
