import type { ComponentProps } from 'react';
import { AlbumFileListItem } from '@/components/media/AlbumFileListItem';
import { type AlbumFileRecord, hasDeletePermission } from '@/store/album/fileModel';
import { useStore } from '@/store/kit/hooks';

type AlbumFileCellProps = ComponentProps<typeof AlbumFileListItem> & { albumFile: AlbumFileRecord };

/** A file of the album as a square. One that is still being processed takes a tap only from those who may cancel it. */
export function AlbumFileCell(props: AlbumFileCellProps) {
  const { albumFile } = props;
  const disabled = useStore(
    (s) => albumFile.status === 'Encoding' && !hasDeletePermission(albumFile, s.auth.user?.id, s.currentTeam.role),
  );
  return <AlbumFileListItem {...props} disabled={disabled} />;
}
