import { CancelEncodingFileDocument } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import type { ContentPublicLevel } from '@/api/records';
import { t } from '@/i18n/t';
import type { Failed, LoadState } from '../kit/loads';
import { set, slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { currentTeamId } from '../shared/paths';
import type { AlbumFileRecord } from './fileModel';

interface AlbumFile extends LoadState<Partial<AlbumFileRecord>> {
  deleting: boolean;
  deleted: boolean;
  updating: boolean;
  updated: boolean;
  publishChanging: boolean;
  publishChanged: boolean;
  formData: {
    title?: string;
    description?: string;
    tags?: string[];
    publishLevel?: ContentPublicLevel;
    eventId?: number;
    removeEvent: boolean;
  };
  actionModalVisible: boolean;
  mediaShareDialog: boolean;
  isFromPush?: boolean;
}
const albumFile = slice(
  'albumFile',
  (): AlbumFile => ({
    loading: false,
    loaded: false,
    deleting: false,
    deleted: false,
    updating: false,
    updated: false,
    publishChanging: false,
    publishChanged: false,
    data: {},
    formData: { removeEvent: false },
    actionModalVisible: false,
    mediaShareDialog: false,
  }),
  {
    SELECT_ALBUM_FILE: (s, { data }: { data: AlbumFileRecord }) =>
      set(s, { loading: false, loaded: true, data, isFromPush: false }),
    UPDATE_ALBUM_FILEDATA: (s, { rows }: { rows: AlbumFileRecord[] }) =>
      set(s, { data: rows.find(({ id }) => id === s.data.id) ?? s.data }),
    CANCEL_ENCODE: { loading: true, loaded: false },
    CANCEL_ENCODE_SUCCESS: { loading: false, loaded: true },
    CANCEL_ENCODE_FAIL: (s, { error }: Failed) =>
      set(s, { loading: false, loaded: false, error: { type: 'CANCEL_ENCODE', message: error } }),
  },
);

export { albumFile as albumFileSlice };
export const selectAlbumFile = (data: AlbumFileRecord) => albumFile.SELECT_ALBUM_FILE({ data });
/** The open file takes its fresh row, if it is among these. */
export const updateAlbumFileData = (rows: AlbumFileRecord[]) => albumFile.UPDATE_ALBUM_FILEDATA({ rows });
/** Stops the processing of an uploaded video. */
export const cancelEncodingAlbumFile = (id: string, onSuccess?: () => unknown): WriteThunk =>
  write(albumFile, {
    input: () => [id],
    failureText: () => t('albumFile.deleteFail', { target: t('video') }),
    begin: 'CANCEL_ENCODE',
    need: currentTeamId,
    send: async (s) => void (await request(CancelEncodingFileDocument, { id }, currentTeamId(s))),
    then: () => onSuccess?.(),
  });
export const fetchAlbumFile =
  (_id: string): Thunk =>
  async () => {};
export const updateAlbumFile = (): Thunk => async () => {};
export const deleteAlbumFile =
  (_id: string): Thunk =>
  async () => {};
export const dissociateAlbumFileEvent =
  (_eventId: number): Thunk =>
  async () => {};
