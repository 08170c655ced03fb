import { CancelUploadingFilesDocument, CreateFilesDocument, type CreateFilesMutation } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import type { ContentPublicLevel } from '@/api/records';
import { cancelsRequests, set, slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { cancelEncodingFile } from './removeFile';

/** A picked file, ready to be sent. */
export interface LocalMediaFile {
  fileUrl: string;
  /** Names it to the user if it isn't uploaded. */
  name: string;
  /** Whole seconds. */
  duration: number;
  metadata: { width: number; height: number; recordedAt: string; originType: string };
}
/** The album file that the server has made for a picked one, with the address for its bytes. */
export type UploadTarget = CreateFilesMutation['prepareToUploadFiles'][number];

/** Where files go. The team is named because an upload outlasts a team switch. */
export interface UploadDestination {
  teamId: number;
  publishLevel: ContentPublicLevel;
  eventId?: number;
}

interface UploadAlbumFiles {
  /** False from the tap on an upload button until that upload has ended, so that no second one starts. */
  isUploadable: boolean;
  /** The upload under way. Its sender stops as soon as this no longer names it. */
  uploadId?: string;
}
const initial = (): UploadAlbumFiles => ({ isUploadable: true });

const upload = slice('uploadAlbumFiles', initial, {
  START: (s, { uploadId }: { uploadId: string }) => set(s, { uploadId, isUploadable: false }),
  CREATE_ALBUM_FILES: {},
  CREATE_ALBUM_FILES_SUCCESS: (s, _: { data: UploadTarget[] }) => s,
  CREATE_ALBUM_FILES_FAIL: {},
  CANCEL_UPLOAD: {},
  CANCEL_UPLOAD_SUCCESS: {},
  CANCEL_UPLOAD_FAIL: {},
  CLEAR: cancelsRequests(initial),
});

export { upload as uploadAlbumFilesSlice };

export const startUploadAlbumFiles = (uploadId: string) => upload.START({ uploadId });

/** Ends this upload, unless it has ended already and another may have begun. */
export const clearUploadAlbumFiles =
  (uploadId: string): Thunk<void> =>
  (dispatch, getState, actions) => {
    if (getState().uploadAlbumFiles.uploadId !== uploadId) return;
    dispatch(upload.CLEAR());
    actions.hideProgressToast();
  };

/** Has the server make an album file for each picked one. The targets come in the order of `files`. */
export const createAlbumFiles = (
  uploadId: string,
  files: readonly LocalMediaFile[],
  { teamId, publishLevel, eventId }: UploadDestination,
): WriteThunk<UploadTarget[]> =>
  write(upload, {
    input: () => [uploadId],
    failureText: null, // the sender reports it, with the files that it concerns
    begin: 'CREATE_ALBUM_FILES',
    async send() {
      const data = files.map(({ duration, metadata }) => ({ duration, metadata }));
      const input = { uploadId, publishLevel, eventId: eventId ?? null, data };
      return (await request(CreateFilesDocument, { input }, teamId)).prepareToUploadFiles;
    },
  });

/**
 * Tells the server that the upload's remaining files won't come, so that it removes them from the album. The one of
 * `cutOffId` goes even if it has arrived.
 */
export const cancelUploadAlbumFiles = (uploadId: string, teamId: number, cutOffId?: string): WriteThunk =>
  write(upload, {
    input: () => [uploadId, cutOffId],
    failureText: null, // the callers report it, or try again
    changes: 'albumFile',
    begin: 'CANCEL_UPLOAD',
    async send() {
      await request(CancelUploadingFilesDocument, { uploadId }, teamId);
      if (cutOffId) await cancelEncodingFile(cutOffId, teamId);
    },
  });
