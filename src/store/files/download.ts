/*
 * Saves a post's file or a local image to the device and records the progress for the screen. Both
 * thunks go through the same three steps of start, success and failure on one shared state, so a
 * new start also wipes the message of the previous one. Errors end up in the state and are not
 * thrown to the caller.
 */
import { errors } from '@/api/errors';
import type { NullString } from '@/api/records';
import type { TextKey } from '@/i18n/t';
import { saveFile, savePhoto } from '@/platform/files';
import { downloadFileName } from '@/utils/files';
import { set, slice } from '../kit/slice';
import type { Thunk } from '../kit/types';

interface DownloadState {
  loading: boolean;
  loaded: boolean;
  /** The screen shows it once and clears it. */
  message?: TextKey;
  error?: unknown;
  /**
   * Set at a success only; a later failure leaves it at the last success.
   */
  updatedAt?: number;
}
const initial = (): DownloadState => ({ loading: false, loaded: false });

const started = { loading: true, loaded: false, error: undefined, message: undefined };
const succeeded = (s: DownloadState, { message }: { message: TextKey }) =>
  set(s, { loading: false, loaded: true, updatedAt: Date.now(), message });
/**
 * Without a `message` the failure is silent, as the undefined value replaces whatever was there.
 */
const failed = (s: DownloadState, { error, message }: { error: unknown; message?: TextKey }) =>
  set(s, { loading: false, loaded: false, error, message });

const download = slice('download', initial, {
  LOAD: started,
  LOAD_SUCCESS: succeeded,
  LOAD_FAIL: failed,
  SAVE: started,
  SAVE_SUCCESS: succeeded,
  SAVE_FAIL: failed,
  CLEAR: initial,
  CLEAR_MESSAGE: { message: undefined },
});

export { download as downloadSlice };

export const clearDownload = () => download.CLEAR();
export const clearDownloadMessage = () => download.CLEAR_MESSAGE();

export const downloadFile =
  (file: { name: NullString; fileType: NullString; url: NullString }): Thunk =>
  async (dispatch, getState) => {
    dispatch(download.LOAD());
    // Comes after `LOAD`, so that an old message is gone even if the download stops here. No text
    // is given, only the error.
    if (!getState().currentTeam.id) {
      dispatch(download.LOAD_FAIL({ error: errors(404) }));
      return;
    }
    try {
      // The name is rebuilt before it is used on the device, and a file type that is not `Valid`
      // is passed as undefined, not as its string.
      await saveFile(
        file.url.String,
        downloadFileName(file.name.String),
        file.fileType.Valid ? file.fileType.String : undefined,
      );
      dispatch(download.LOAD_SUCCESS({ message: 'downloadSuccess' }));
    } catch (error) {
      dispatch(download.LOAD_FAIL({ error, message: 'downloadFail' }));
    }
  };

/** Saves a local image, such as a formation's screenshot, to the photo library. */
export const saveImage =
  (uri: string): Thunk =>
  async (dispatch) => {
    // Needs no team, unlike a download, because the image is already local.
    dispatch(download.SAVE());
    try {
      await savePhoto(uri);
      dispatch(download.SAVE_SUCCESS({ message: 'saveSuccess' }));
    } catch (error) {
      dispatch(download.SAVE_FAIL({ error, message: 'saveFail' }));
    }
  };
