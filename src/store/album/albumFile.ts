import type { ContentPublicLevel } from '@/api/records';
import type { Failed, LoadState } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice, storeData, storeError } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { withLike } from '../shared/likes';
import { currentTeamId } from '../shared/paths';
import {
  type AlbumFileForm,
  type OpenAlbumFile,
  requestFile,
  toAlbumFileForm,
  type UpdatedFields,
} from './albumFileForm';
import type { AlbumFileRecord } from './fileModel';

/** The file that a viewer shows, and its edit form. */
interface AlbumFileState extends LoadState<OpenAlbumFile | undefined> {
  deleting: boolean;
  deleted: boolean;
  updating: boolean;
  updated: boolean;
  publishChanging: boolean;
  publishChanged: boolean;
  formData: AlbumFileForm;
}
const initial = (): AlbumFileState => ({
  loading: false,
  loaded: false,
  deleting: false,
  deleted: false,
  updating: false,
  updated: false,
  publishChanging: false,
  publishChanged: false,
  data: undefined,
  formData: { removeEvent: false },
});

const patchFile = (s: AlbumFileState, fields: (file: OpenAlbumFile) => Partial<OpenAlbumFile>) =>
  s.data ? set(s, { data: { ...s.data, ...fields(s.data) } }) : s;

const countComment = (step: number) => (s: AlbumFileState) =>
  patchFile(s, ({ commentsCount }) => ({ commentsCount: Math.max(0, commentsCount + step) }));

const changingLevel = { publishChanging: true, publishChanged: false, error: undefined };
const levelChanged = (publishLevel: ContentPublicLevel) => (s: AlbumFileState) =>
  patchFile(set(s, { publishChanging: false, publishChanged: true }), () => ({ publishLevel }));

const albumFile = slice('albumFile', initial, {
  LOAD: { loading: true, loaded: false, error: undefined },
  LOAD_SUCCESS: storeData({ loading: false, loaded: true }),
  LOAD_FAIL: storeError({ loading: false, loaded: false }),
  SELECT_ALBUM_FILE: storeData({ loading: false, loaded: true }),
  UPDATE_ALBUM_FILEDATA: (s, { rows }: { rows: AlbumFileRecord[] }) =>
    set(s, { data: rows.find(({ id }) => id === s.data?.id) ?? s.data }),
  SET_FORM: (s, { input }: { input: AlbumFileForm }) => set(s, { formData: input }),
  CLEAR_FORM: { formData: initial().formData },
  UPDATE: { updating: true, updated: false, error: undefined },
  UPDATE_SUCCESS: (s, { data: { title, description, tags, publishLevel, eventMetadata } }: { data: UpdatedFields }) =>
    patchFile(set(s, { updating: false, updated: true }), () => ({
      title,
      description,
      tags,
      publishLevel,
      eventMetadata,
    })),
  UPDATE_FAIL: storeError({ updating: false }),
  DELETE: { deleting: true, deleted: false },
  DELETE_SUCCESS: { deleting: false, deleted: true },
  DELETE_FAIL: storeError({ deleting: false }),
  PUBLISH: changingLevel,
  PUBLISH_SUCCESS: levelChanged('fan'),
  PUBLISH_FAIL: storeError({ publishChanging: false }),
  UNPUBLISH: changingLevel,
  UNPUBLISH_SUCCESS: levelChanged('private'),
  UNPUBLISH_FAIL: storeError({ publishChanging: false }),
  CANCEL_ENCODE: { loading: true },
  CANCEL_ENCODE_SUCCESS: { loading: false },
  CANCEL_ENCODE_FAIL: (s, { error }: Failed) => set(s, { loading: false, error }),
  CHANGE_LIKE_STATE: (s, like: { count: number; liked: boolean }) => patchFile(s, (file) => withLike(file, like)),
  CREATED_COMMENT: countComment(1),
  DELETED_COMMENT: countComment(-1),
  CLEAR_ALBUM_FILE_EVENT: (s, { eventId }: { eventId: number }) =>
    s.data?.eventMetadata?.id === eventId ? patchFile(s, () => ({ eventMetadata: null })) : s,
});

export { albumFile as albumFileSlice };

export const fetchAlbumFile = (id: string): Thunk =>
  read(albumFile, { subject: () => id, begin: 'LOAD', need: currentTeamId, send: (s) => requestFile(s, id) });
export const selectAlbumFile = (data: OpenAlbumFile) => albumFile.SELECT_ALBUM_FILE({ data, subject: data.id });
/** The open file takes its fresh row, if it is among these. */
export const updateAlbumFileData = (rows: AlbumFileRecord[]) => albumFile.UPDATE_ALBUM_FILEDATA({ rows });
export const setAlbumFileForm = (file: OpenAlbumFile) => albumFile.SET_FORM({ input: toAlbumFileForm(file) });
export const clearAlbumFileForm = () => albumFile.CLEAR_FORM();
/** Unlinks the open file from an event that was deleted. */
export const dissociateAlbumFileEvent = (eventId: number) => albumFile.CLEAR_ALBUM_FILE_EVENT({ eventId });

export const changeAlbumFileLikeState = (id: string, count: number, liked: boolean) =>
  albumFile.CHANGE_LIKE_STATE({ forSubject: id, count, liked });
export const onCreatedComment = (fileId: string) => albumFile.CREATED_COMMENT({ forSubject: fileId });
export const onDeletedComment = (fileId: string) => albumFile.DELETED_COMMENT({ forSubject: fileId });
