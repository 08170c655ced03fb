import { errors } from '@/api/errors';
import type { NullString } from '@/api/records';
import type { TextKey } from '@/i18n/t';
import { keepFile, savePhoto } from '@/platform/files';
import { savedName } from '@/utils/files';
import { set, slice } from '../kit/slice';
import type { Thunk } from '../kit/types';

/** `message` is what the screen shows once. */
export interface DownloadState {
  loading: boolean;
  loaded: boolean;
  message?: TextKey;
  error?: unknown;
  updatedAt?: number;
}
const initial = (): DownloadState => ({ loading: false, loaded: false });

const begun = { loading: true, loaded: false, error: undefined, message: undefined };
const done = (s: DownloadState, { message }: { message: TextKey }) =>
  set(s, { loading: false, loaded: true, updatedAt: Date.now(), message });
const broken = (s: DownloadState, { error, message }: { error: unknown; message?: TextKey }) =>
  set(s, { loading: false, loaded: false, error, message });

const download = slice('download', initial, {
  LOAD: begun,
  LOAD_SUCCESS: done,
  LOAD_FAIL: broken,
  SAVE: begun,
  SAVE_SUCCESS: done,
  SAVE_FAIL: broken,
  CLEAR: initial,
  CLEAR_MESSAGE: { message: undefined },
});

export { download as downloadSlice };

export const clearDownload = () => download.CLEAR();
export const clearDownloadMessage = () => download.CLEAR_MESSAGE();

/** Keeps a file from the server on the phone. */
export const downloadFile =
  (file: { name: NullString; fileType: NullString; url: NullString }): Thunk =>
  async (dispatch, getState) => {
    dispatch(download.LOAD());
    if (!getState().currentTeam.id) {
      dispatch(download.LOAD_FAIL({ error: errors(404) }));
      return;
    }
    try {
      await keepFile(
        file.url.String,
        savedName(file.name.String),
        file.fileType.Valid ? file.fileType.String : undefined,
      );
      dispatch(download.LOAD_SUCCESS({ message: 'downloadSuccess' }));
    } catch (error) {
      dispatch(download.LOAD_FAIL({ error, message: 'downloadFail' }));
    }
  };

/** Saves a picture of this phone, as a formation just drawn, to its photo library. */
export const saveImage =
  (uri: string): Thunk =>
  async (dispatch) => {
    dispatch(download.SAVE());
    try {
      await savePhoto(uri);
      dispatch(download.SAVE_SUCCESS({ message: 'saveSuccess' }));
    } catch (error) {
      dispatch(download.SAVE_FAIL({ error, message: 'saveFail' }));
    }
  };
