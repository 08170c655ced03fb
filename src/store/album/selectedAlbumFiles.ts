import { slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import type { AlbumFileRecord } from './fileModel';

interface SelectedAlbumFiles {
  updating: boolean;
  updated: boolean;
  data: AlbumFileRecord[];
  uploadTargetData: AlbumFileRecord[];
  uploadFailedData: AlbumFileRecord[];
  locked: boolean;
  limitExceed: boolean;
  error?: { type: string; message: string };
}
export const selectedAlbumFilesSlice = slice(
  'selectedAlbumFiles',
  (): SelectedAlbumFiles => ({
    updating: false,
    updated: false,
    data: [],
    uploadTargetData: [],
    uploadFailedData: [],
    locked: false,
    limitExceed: false,
  }),
  {},
);
export const updateAlbumFiles = (): Thunk => async () => {};
export const clearUpdateAlbumFiles = (): Thunk => async () => {};
