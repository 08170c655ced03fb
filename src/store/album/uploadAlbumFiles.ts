import { slice } from '../kit/slice';

interface UploadAlbumFiles {
  creating: boolean;
  created: boolean;
  uploaded: boolean;
  /** False while an upload is being prepared or sent, so that no second one starts. */
  isUploadable: boolean;
  error?: unknown;
}
export const uploadAlbumFilesSlice = slice(
  'uploadAlbumFiles',
  (): UploadAlbumFiles => ({ creating: false, created: false, uploaded: false, isUploadable: true }),
  {},
);
