/*
 * Holds the one album file that is open in a viewer, with its edit form and the progress of its
 * writes. `fetchAlbumFile` loads it by id, while `selectAlbumFile` opens a row that is already at
 * hand; both name the file's id as the `subject`. Later likes and comment counts arrive with that
 * id as `forSubject` and patch the open file. The edit form is a separate copy, so changes to it
 * don't touch `data`.
 */
import type { Failed, LoadState } from '../kit/loads';
import { read } from '../kit/read';
import { fillForm, refillForm } from '../kit/recordForm';
import { set, slice, storeData, storeError } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { withLike } from '../shared/likes';
import { currentTeamId } from '../shared/paths';
import {
  type AlbumFileForm,
  emptyAlbumFileForm,
  type OpenAlbumFile,
  toAlbumFileForm,
  type UpdatedFields,
} from './albumFileForm';
import type { AlbumFileRecord } from './fileModel';
import { requestFile } from './requests';
import type { PickedEvent } from './selectedAlbumFiles';

/** The file that a viewer shows, and its edit form. */
interface AlbumFileState extends LoadState<OpenAlbumFile | undefined> {
  deleting: boolean;
  deleted: boolean;
  updating: boolean;
  updated: boolean;
  publishChanging: boolean;
  publishChanged: boolean;
  formData: AlbumFileForm;
  /**
   * Belongs to `formData`: CLEAR_FORM drops both together, so no old original is left beside an
   * empty form.
   */
  formOriginal?: AlbumFileForm;
  /** The event whose id the form has, if it was picked there. */
  pickedEvent?: PickedEvent;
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
  formData: emptyAlbumFileForm,
});

/**
 * With no file open it returns the same state object, so nothing changes. `fields` gets the
 * current file, which lets a patch build on the old values, as `countComment` does.
 */
const patchFile = (s: AlbumFileState, fields: (file: OpenAlbumFile) => Partial<OpenAlbumFile>) =>
  s.data ? set(s, { data: { ...s.data, ...fields(s.data) } }) : s;

/**
 * A count of 4 becomes 5 with step 1 and 3 with step -1. It stops at 0, so a removal can't make a
 * count that is already 0 negative.
 */
const countComment = (step: number) => (s: AlbumFileState) =>
  patchFile(s, ({ commentsCount }) => ({ commentsCount: Math.max(0, commentsCount + step) }));

/**
 * Shared by PUBLISH and UNPUBLISH, so the flags tell that the level is changing but not in which
 * direction.
 */
const changingLevel = { publishChanging: true, publishChanged: false, error: undefined };
// What holds the file takes over its new values from the data of these writes.
const levelChanged = (s: AlbumFileState, _: { data: Pick<AlbumFileRecord, 'id' | 'publishLevel'> }) =>
  set(s, { publishChanging: false, publishChanged: true });

const albumFile = slice('albumFile', initial, {
  LOAD: { loading: true, error: undefined },
  // `s` is still the state before this reply, so `refillForm` gets the old form together with the
  // form made from the new file.
  LOAD_SUCCESS: (s, { data }: { data: OpenAlbumFile }) =>
    set(s, {
      loading: false,
      loaded: true,
      updatedAt: Date.now(),
      data,
      ...refillForm(s, toAlbumFileForm(data)),
    }),
  LOAD_FAIL: storeError({ loading: false, loaded: false }),
  SELECT_ALBUM_FILE: storeData({ loading: false, loaded: true }),
  // Replaces the whole file and not single fields. If no row has the open file's id, the old
  // object stays. The edit form is not touched, even if the title in the row is new.
  UPDATE_ALBUM_FILEDATA: (s, { rows }: { rows: AlbumFileRecord[] }) =>
    set(s, { data: rows.find(({ id }) => id === s.data?.id) ?? s.data }),
  // If another file is open, or none, the form gets only the id. The title and tags of the wrong
  // file must not end up under this id.
  SET_FORM: (s, { id }: { id: string }) =>
    set(s, fillForm(s.data?.id === id ? toAlbumFileForm(s.data) : { ...emptyAlbumFileForm, id })),
  CLEAR_FORM: { formData: emptyAlbumFileForm, formOriginal: undefined },
  UPDATE: { updating: true, updated: false, error: undefined },
  // Only turns the flags. The parameter `_` is there for its type: it fixes what data the action
  // carries, though this reducer doesn't read it.
  UPDATE_SUCCESS: (s, _: { data: UpdatedFields }) => set(s, { updating: false, updated: true }),
  UPDATE_FAIL: storeError({ updating: false }),
  DELETE: { deleting: true, deleted: false },
  DELETE_SUCCESS: { deleting: false, deleted: true },
  DELETE_FAIL: storeError({ deleting: false }),
  PUBLISH: changingLevel,
  PUBLISH_SUCCESS: levelChanged,
  PUBLISH_FAIL: storeError({ publishChanging: false }),
  UNPUBLISH: changingLevel,
  UNPUBLISH_SUCCESS: levelChanged,
  UNPUBLISH_FAIL: storeError({ publishChanging: false }),
  CANCEL_ENCODE: { loading: true },
  CANCEL_ENCODE_SUCCESS: { loading: false },
  // Leaves `loaded` as it was, where LOAD_FAIL lowers it. A cancel that fails thus doesn't hide
  // the file: `selectOpenFile` still finds it.
  CANCEL_ENCODE_FAIL: (s, { error }: Failed) => set(s, { loading: false, error }),
  CHANGE_LIKE_STATE: (s, like: { count: number; liked: boolean }) => patchFile(s, (file) => withLike(file, like)),
  CREATED_COMMENT: countComment(1),
  DELETED_COMMENT: countComment(-1),
});

export { albumFile as albumFileSlice };

/**
 * The id is both the subject of the load and what is requested. Without a current team `need` is
 * not met.
 */
export const fetchAlbumFile = (id: string): Thunk =>
  read(albumFile, { subject: () => id, begin: 'LOAD', need: currentTeamId, send: (s) => requestFile(s, id) });
export const selectAlbumFile = (data: OpenAlbumFile) => albumFile.SELECT_ALBUM_FILE({ data, subject: data.id });
/** The open file takes its fresh row, if it is among these. */
export const updateAlbumFileData = (rows: AlbumFileRecord[]) => albumFile.UPDATE_ALBUM_FILEDATA({ rows });
/** Fills the edit form with the file of this id, as far as it is loaded. */
export const setAlbumFileForm = (id: string) => albumFile.SET_FORM({ id });
export const clearAlbumFileForm = () => albumFile.CLEAR_FORM();

/**
 * The reducer compares no ids itself; `forSubject` carries the id of the file that is meant. Mind
 * the order: the count comes before `liked`.
 */
export const changeAlbumFileLikeState = (id: string, count: number, liked: boolean) =>
  albumFile.CHANGE_LIKE_STATE({ forSubject: id, count, liked });
/**
 * Adds exactly one per call, so it must be called once for each comment created.
 * `createFileComment` does so in its `onSent`.
 */
export const onCreatedComment = (fileId: string) => albumFile.CREATED_COMMENT({ forSubject: fileId });
export const onDeletedComment = (fileId: string) => albumFile.DELETED_COMMENT({ forSubject: fileId });
