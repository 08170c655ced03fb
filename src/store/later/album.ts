/*
 * Holds the album's files and folders in the store, loads their first pages for the current team,
 * and stops the encoding of a video. The lists of files share one slice, as do the lists of
 * folders, and the namespace sent with an action tells which list it is for. Loading a list of
 * files also stores its filter, which a later refresh reads back from the state. Stopping an
 * encoding works on the state of the single file, so the lists are updated by an action of their
 * own.
 */
import {
  CancelEncodingFileDocument,
  FetchFilesDocument,
  type FetchFilesQuery,
  type FetchFilesQueryVariables,
  FetchLocationFileFoldersDocument,
  type FetchLocationFileFoldersQuery,
  FetchOpponentFileFoldersDocument,
  FetchSeasonFileFoldersDocument,
  FetchTournamentFileFoldersDocument,
  type GetEventLikesQuery,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import type { ContentPublicLevel } from '@/api/records';
import { t } from '@/i18n/t';
import type { CursorList } from '../kit/cursorList';
import { type Failed, type LoadState, type RefreshState, refreshReducers } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import type { Comment } from '../shared/comments';
import { currentTeamId } from '../shared/paths';
import { noopActionCreator } from './noopActionCreator';

type Namespace = 'albumFiles' | 'eventAlbumFiles' | 'tagAlbumFiles';
export type AlbumFilter = FetchFilesQueryVariables['filter'];
export type AlbumFileRecord = FetchFilesQuery['getFiles']['edges'][number]['node'];

interface AlbumFiles extends RefreshState<AlbumFileRecord[]> {
  filter: AlbumFilter;
  pageInfo: Partial<FetchFilesQuery['getFiles']['pageInfo']>;
}
const idle = { loading: false, loaded: false, refreshing: false, refreshed: false };
/**
 * Also serves as the CLEAR reducer, so clearing a list forgets its filter and page info along with
 * its files.
 */
const initialFiles = (): AlbumFiles => ({ ...idle, filter: {}, data: [], pageInfo: {} });
/**
 * LOAD is taken out of the common reducers because the slice wraps it below; the others are used
 * as they are.
 */
const { LOAD, ...reducers } = refreshReducers<AlbumFiles>();
const albumFiles = slice('albumFiles', initialFiles, {
  ...reducers,
  // Keeps the filter beside the usual loading flags. Without it, `refreshAlbumFiles` would ask for
  // the files of an older filter and replace the list with the wrong ones.
  LOAD: (s, { filter }: { filter: AlbumFilter }) => set(LOAD(s), { filter }),
  CANCELED_ENCODE: (s, { id }: { id: string }) => set(s, { data: s.data.filter((file) => file.id !== id) }),
  CLEAR: initialFiles,
});

export { albumFiles as albumFilesSlice };
/**
 * CLEAR alone doesn't say which list is meant, so the namespace is added to the finished action.
 */
export const clearAlbumFiles = (namespace: Namespace) => ({ ...albumFiles.CLEAR(), namespace });

/**
 * Asks for 21 files from a null cursor and unwraps the edges, as `data` holds plain nodes. Loading
 * and refreshing both go through here, so the same filter leads to the same request.
 */
const fetchFirstPage = async (s: RootState, filter: AlbumFilter) => {
  const variables = { filter, pageParam: { cursor: null, before: true, size: 21 } };
  return (await request(FetchFilesDocument, variables, currentTeamId(s))).getFiles.edges.map(({ node }) => node);
};
/**
 * The filter goes two ways: with the LOAD action into the state, and into the request. Both must
 * get the same one, or a refresh would show other files than the load did.
 */
const load = (namespace: Namespace, filter: AlbumFilter): Thunk =>
  read(albumFiles, {
    begin: 'LOAD',
    with: { namespace, filter },
    need: currentTeamId,
    send: (s) => fetchFirstPage(s, filter),
  });
export const fetchAlbumFiles = (filter: AlbumFilter = {}) => load('albumFiles', filter);
/**
 * The event is nested in the filter: `{ eventId: 12 }` is sent as `{ event: { eventId: 12 } }`.
 */
export const fetchEventAlbumFiles = (event: { eventId: number }) => load('eventAlbumFiles', { event });
/**
 * Takes the filter from the state when it sends, so callers needn't repeat it. Before any load, or
 * after a clear, that is `{}`. This covers the `albumFiles` list only.
 */
export const refreshAlbumFiles = (): Thunk =>
  read(albumFiles, {
    begin: 'REFRESH',
    with: { namespace: 'albumFiles' },
    need: currentTeamId,
    send: (s) => fetchFirstPage(s, s.albumFiles.filter),
  });
export const dissociateAlbumFilesAndEvent = noopActionCreator<[eventId: number]>();
/**
 * Takes the file out of one list without a request. `cancelEncodingAlbumFile` touches only the
 * state of the single file, so the list keeps showing the video until this is dispatched for its
 * namespace.
 */
export const onCanceledEncodingForAlbumFiles = (id: string, namespace: Namespace) =>
  albumFiles.CANCELED_ENCODE({ id, namespace });

export const albumFilesSwiperSlice = slice(
  'albumFilesSwiper',
  () => ({ currentIndex: 0, deletedIndex: -1, started: false, showGuide: false }),
  {},
);
export const startAlbumFilesSwiper = noopActionCreator<[index: number, namespace: Namespace]>();

/**
 * `data` is `{}` until a file is selected, hence the Partial: any field of the record can be
 * undefined.
 */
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
    // The record comes from the caller, so it counts as loaded at once and no request is needed.
    SELECT_ALBUM_FILE: (s, { data }: { data: AlbumFileRecord }) =>
      set(s, { loading: false, loaded: true, data, isFromPush: false }),
    CANCEL_ENCODE: { loading: true, loaded: false },
    CANCEL_ENCODE_SUCCESS: { loading: false, loaded: true },
    // `loaded` becomes false here although `data` still holds the file, so the flag doesn't tell
    // whether there is a record. The `type` in the error says which action has failed.
    CANCEL_ENCODE_FAIL: (s, { error }: Failed) =>
      set(s, { loading: false, loaded: false, error: { type: 'CANCEL_ENCODE', message: error } }),
  },
);

export { albumFile as albumFileSlice };
export const selectAlbumFile = (data: AlbumFileRecord) => albumFile.SELECT_ALBUM_FILE({ data });
/** Stops the processing of an uploaded video. */
export const cancelEncodingAlbumFile = (id: string, onSuccess?: () => unknown): WriteThunk =>
  write(albumFile, {
    // The id tells two cancellations apart, so stopping a second video right after the first isn't
    // taken for a double tap.
    input: () => [id],
    failureText: () => t('albumFile.deleteFail', { target: t('video') }),
    begin: 'CANCEL_ENCODE',
    need: currentTeamId,
    send: async (s) => void (await request(CancelEncodingFileDocument, { id }, currentTeamId(s))),
    then: () => onSuccess?.(),
  });
export const fetchAlbumFile = noopActionCreator<[id: string]>();
export const updateAlbumFile = noopActionCreator();
export const deleteAlbumFile = noopActionCreator<[id: string]>();
export const dissociateAlbumFileEvent = noopActionCreator<[eventId: number]>();

type Like = GetEventLikesQuery['getEventLikes']['edges'][number]['node'];
/**
 * The slices below share this `data` array and this `pageInfo` object, since a spread copies only
 * the top level. They must be replaced, never changed in place, or one list would show up in
 * another.
 */
const emptyList = { loading: false, loaded: false, fileId: '', total: 0, data: [], pageInfo: {} };
interface FileListFields {
  fileId: string;
  total: number;
  updating?: boolean;
  updated?: boolean;
}
export const albumFileMemberLikesSlice = slice(
  'albumFileMemberLikes',
  (): CursorList<Like> & FileListFields => ({ ...emptyList, updating: false, updated: false }),
  {},
);
export const albumFileFollowerLikesSlice = slice(
  'albumFileFollowerLikes',
  (): CursorList<Like> & FileListFields => emptyList,
  {},
);
export const albumFileCommentsSlice = slice(
  'albumFileComments',
  (): CursorList<Comment> & FileListFields & { selectedCommentId: string } => ({
    ...emptyList,
    updating: false,
    updated: false,
    selectedCommentId: '',
  }),
  {},
);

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
export const updateAlbumFiles = noopActionCreator();
export const clearUpdateAlbumFiles = noopActionCreator();

/**
 * The node type of the location folders stands for all four kinds, so the other queries must yield
 * nodes that fit it.
 */
type Folder = FetchLocationFileFoldersQuery['getLocationFileFolders']['edges'][number]['node'];
type Folders = RefreshState<Folder[]> & Pick<AlbumFiles, 'pageInfo'>;
const initialFolders = (): Folders => ({ ...idle, data: [], pageInfo: {} });
const folders = slice('albumFileFolders', initialFolders, { ...refreshReducers<Folders>(), CLEAR: initialFolders });

export { folders as albumFileFoldersSlice };

const firstFolderPage = { pageParam: { cursor: null, before: true, size: 30 } };
/**
 * The keys double as the namespaces of the folder lists. Clearing and fetching both go through
 * this object, so a kind that is added here is covered by both. Each query unwraps its own field
 * of the reply, which leaves `edges` in the same place for all of them.
 */
const folderQueries = {
  locations: async (id?: number) =>
    (await request(FetchLocationFileFoldersDocument, firstFolderPage, id)).getLocationFileFolders,
  opponents: async (id?: number) =>
    (await request(FetchOpponentFileFoldersDocument, firstFolderPage, id)).getOpponentFileFolders,
  seasons: async (id?: number) =>
    (await request(FetchSeasonFileFoldersDocument, firstFolderPage, id)).getSeasonFileFolders,
  tournaments: async (id?: number) =>
    (await request(FetchTournamentFileFoldersDocument, firstFolderPage, id)).getTournamentFileFolders,
};
export const clearAllAlbumFileFolders = (): Thunk<void> => (dispatch) => {
  for (const namespace in folderQueries) dispatch({ ...folders.CLEAR(), namespace });
};
/**
 * Starts the loads of all kinds together, each under its own namespace, so one slow query doesn't
 * hold up the others. The promise resolves once all of them are through.
 */
export const fetchAllAlbumFileFolders = (): Thunk => async (dispatch) => {
  const loads = Object.entries(folderQueries).map(([namespace, query]) =>
    read(folders, {
      begin: 'LOAD',
      with: { namespace },
      need: currentTeamId,
      send: async (s) => (await query(currentTeamId(s))).edges.map(({ node }) => node),
    }),
  );
  await Promise.all(loads.map((load) => dispatch(load)));
};
