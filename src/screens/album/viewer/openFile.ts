// What the screens and sheets about the open file have in common.
import type { ScreenContext } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { type OpenAlbumFile, selectOpenFile } from '@/store/album/albumFileForm';
import { FileType, fileTypeOf, hasEditPermission } from '@/store/album/fileModel';
import { useStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';

/** The file's kind as it stands in text keys. */
export const kindOf = (file: OpenAlbumFile) => (fileTypeOf(file) === FileType.Image ? 'photo' : 'video');

export const canEditFile = ({ auth, currentTeam }: RootState, file: OpenAlbumFile) =>
  hasEditPermission(file, auth.user?.id, currentTeam.role);

/** Keeps this file open while the screen is in view. Returns nothing until it has loaded. */
export function useOpenFile({ actions }: Pick<ScreenContext, 'actions'>, fileId: string) {
  useOwnRecord('albumFile', fileId, { load: () => actions.fetchAlbumFile(fileId) });
  return useStore((s) => selectOpenFile(s, fileId));
}

export function toggleLike({ actions, getState }: ScreenContext, file: OpenAlbumFile) {
  if (getState().albumFileMemberLikes.updating === file.id) return;
  void (file.liked ? actions.unlikeFile(file) : actions.likeFile(file));
}
