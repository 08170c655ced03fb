import dayjs from 'dayjs';
import { FetchFilesDocument } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import type { ContentPublicLevel } from '@/api/records';
import { type PageReply, pageParam, toPage } from '../kit/cursorList';
import { read } from '../kit/read';
import { cancelsRequests, set, slice } from '../kit/slice';
import type { Actions, RootState, Thunk } from '../kit/types';
import { withLike } from '../shared/likes';
import { currentTeamId } from '../shared/paths';
import type { AlbumFileRecord, InputFilter } from './fileModel';
import type { AlbumNamespace } from './namespaces';
import { canLoadMore, emptyList, type RefreshableList, refreshableListReducers } from './refreshableList';

const PAGE_SIZE = 21;

interface AlbumFilesState extends RefreshableList<AlbumFileRecord> {
  filter: InputFilter;
  /** The cover and size of the whole album. They stay while `albumFiles` holds a folder. */
  allAlbumFilesThumbnail?: string;
  allAlbumFilesCount?: number;
}
const initial = (): AlbumFilesState => ({ ...emptyList(), filter: {} });

type Reply = PageReply<AlbumFileRecord> & { namespace?: string };
type ById = { id: string };
type EditedFields = Pick<AlbumFileRecord, 'title' | 'description' | 'tags' | 'publishLevel' | 'eventMetadata'>;

/** A video that is still being processed has no thumbnail. */
const coverOf = (rows: readonly AlbumFileRecord[]) => rows.find(({ thumbnail }) => thumbnail?.url)?.thumbnail?.url;

const holdsWholeAlbum = (s: AlbumFilesState, namespace?: string) =>
  namespace === 'albumFiles' && !Object.keys(s.filter).length;
const withAlbumTotals = (s: AlbumFilesState, { data, namespace }: Reply) =>
  holdsWholeAlbum(s, namespace)
    ? set(s, {
        allAlbumFilesCount: data.total,
        allAlbumFilesThumbnail: coverOf(data.rows) ?? s.allAlbumFilesThumbnail,
      })
    : s;

const patchRow = (s: AlbumFilesState, id: string, fields: (row: AlbumFileRecord) => Partial<AlbumFileRecord>) =>
  s.data.some((row) => row.id === id)
    ? set(s, { data: s.data.map((row) => (row.id === id ? { ...row, ...fields(row) } : row)) })
    : s;

function removeRow(s: AlbumFilesState, { id, namespace }: ById & { namespace?: string }) {
  const data = s.data.filter((row) => row.id !== id);
  if (data.length === s.data.length) return s;
  if (!holdsWholeAlbum(s, namespace)) return set(s, { data });
  const { allAlbumFilesCount: count = 0 } = s;
  return set(s, { data, allAlbumFilesCount: count - 1, allAlbumFilesThumbnail: coverOf(data) });
}

const list = refreshableListReducers<AlbumFileRecord, AlbumFilesState>();
const albumFiles = slice('albumFiles', initial, {
  ...list,
  LOAD: cancelsRequests((s: AlbumFilesState, { filter }: { filter: InputFilter }) => {
    const isSameFilter = JSON.stringify(filter) === JSON.stringify(s.filter);
    return set(list.LOAD(s, undefined), isSameFilter ? {} : { filter, data: [], pageInfo: {} });
  }),
  LOAD_SUCCESS: (s, reply: Reply) => withAlbumTotals(list.LOAD_SUCCESS(s, reply), reply),
  REFRESH_SUCCESS: (s, reply: Reply) => withAlbumTotals(list.REFRESH_SUCCESS(s, reply), reply),
  APPLY_TO_ALBUM_FILES: (s, { data }: { data: AlbumFileRecord[] }) =>
    data.reduce((state, row) => patchRow(state, row.id, () => row), s),
  UPDATED: (s, { id, albumFile }: ById & { albumFile: EditedFields }) => {
    const { title, description, tags, publishLevel, eventMetadata } = albumFile;
    return patchRow(s, id, () => ({ title, description, tags, publishLevel, eventMetadata }));
  },
  UPDATED_PUBLIC_LEVEL: (s, { id, level }: ById & { level: ContentPublicLevel }) =>
    patchRow(s, id, () => ({ publishLevel: level })),
  DELETED: removeRow,
  CANCELED_ENCODE: removeRow,
  CHANGE_LIKE_STATE: (s, like: ById & { count: number; liked: boolean }) =>
    patchRow(s, like.id, (row) => withLike(row, like)),
  CREATED_COMMENT: (s, { id }: ById) => patchRow(s, id, (row) => ({ commentsCount: row.commentsCount + 1 })),
  DELETED_COMMENT: (s, { id }: ById) =>
    patchRow(s, id, (row) => ({ commentsCount: Math.max(0, row.commentsCount - 1) })),
  CLEAR: initial,
});

export { albumFiles as albumFilesSlice };

export const clearAlbumFiles = (namespace: AlbumNamespace) => albumFiles.CLEAR({ namespace });
export const applyToAlbumFiles = (data: AlbumFileRecord[]) =>
  albumFiles.APPLY_TO_ALBUM_FILES({ data, namespace: 'albumFiles' });
export const onUpdatedForAlbumFiles = (id: string, albumFile: EditedFields, namespace: AlbumNamespace) =>
  albumFiles.UPDATED({ id, albumFile, namespace });
export const onUpdatedPublicLevelForAlbumFiles = (id: string, level: ContentPublicLevel, namespace: AlbumNamespace) =>
  albumFiles.UPDATED_PUBLIC_LEVEL({ id, level, namespace });
export const onCanceledEncodingForAlbumFiles = (id: string, namespace: AlbumNamespace) =>
  albumFiles.CANCELED_ENCODE({ id, namespace });
export const changeAlbumFilesLikeState = (id: string, count: number, liked: boolean, namespace: AlbumNamespace) =>
  albumFiles.CHANGE_LIKE_STATE({ id, count, liked, namespace });
export const onCreatedCommentForAlbumFiles = (id: string, namespace: AlbumNamespace) =>
  albumFiles.CREATED_COMMENT({ id, namespace });
export const onDeletedCommentForAlbumFiles = (id: string, namespace: AlbumNamespace) =>
  albumFiles.DELETED_COMMENT({ id, namespace });

/** Removes a file from one list. A swiper that is open over that list closes. */
export const onDeletedForAlbumFiles =
  (id: string, namespace: AlbumNamespace): Thunk<void> =>
  (dispatch, getState, actions) => {
    const index = getState()[namespace].data.findIndex((row) => row.id === id);
    if (index >= 0 && getState()[`${namespace}Swiper`].started)
      actions.setAlbumFilesSwiperDeletedIndex(index, namespace);
    dispatch(albumFiles.DELETED({ id, namespace }));
  };

/** Unlinks the files of an event that was deleted. */
export const dissociateAlbumFilesAndEvent =
  (eventId: number): Thunk<void> =>
  (_, getState, actions) => {
    const rows = getState()
      .albumFiles.data.filter((row) => row.eventMetadata?.id === eventId)
      .map((row) => ({ ...row, eventMetadata: null }));
    actions.updateAlbumFileData(rows);
    actions.applyToAlbumFiles(rows);
    if (getState().eventAlbumFiles.filter.event?.eventId === eventId) actions.clearAlbumFiles('eventAlbumFiles');
    if (rows.length) void actions.refreshAllAlbumFileFolders();
  };

const toRow = (file: AlbumFileRecord): AlbumFileRecord => ({
  ...file,
  sortAt: dayjs(file.sortAt || file.createdAt).format('YYYY/MM/DD (ddd)'),
});

async function fetchPage(s: RootState, namespace: AlbumNamespace, after?: AlbumFilesState['pageInfo']) {
  const variables = { filter: s[namespace].filter, pageParam: pageParam(after, PAGE_SIZE) };
  return toPage((await request(FetchFilesDocument, variables, currentTeamId(s))).getFiles, toRow);
}

export const fetchAlbumFilesOf = (namespace: AlbumNamespace, filter: InputFilter): Thunk =>
  read(albumFiles, {
    begin: 'LOAD',
    with: { namespace, filter },
    need: currentTeamId,
    send: (s) => fetchPage(s, namespace),
    then: ({ rows }, actions) => namespace !== 'albumFiles' && shareFreshRows(rows, actions),
  });

function shareFreshRows(rows: AlbumFileRecord[], actions: Actions) {
  actions.applyToAlbumFiles(rows);
  actions.updateAlbumFileData(rows);
}

export const fetchAlbumFiles = (filter: InputFilter = {}) => fetchAlbumFilesOf('albumFiles', filter);
export const fetchEventAlbumFiles = (event: { eventId: number }) => fetchAlbumFilesOf('eventAlbumFiles', { event });
export const fetchTagAlbumFiles = (filter: InputFilter) => fetchAlbumFilesOf('tagAlbumFiles', filter);

/** The list's next page. Does nothing if there is none, or while its first page is being loaded. */
export const fetchMoreAlbumFiles = (namespace: AlbumNamespace = 'albumFiles'): Thunk =>
  read(albumFiles, {
    when: (s) => canLoadMore(s[namespace]),
    begin: 'LOAD_MORE',
    with: { namespace },
    need: currentTeamId,
    send: (s) => fetchPage(s, namespace, s[namespace].pageInfo),
  });

/** The list's first page again, with the filter that it has. */
export const refreshAlbumFiles = (namespace: AlbumNamespace = 'albumFiles'): Thunk =>
  read(albumFiles, {
    begin: 'REFRESH',
    with: { namespace },
    need: currentTeamId,
    send: (s) => fetchPage(s, namespace),
  });

/**
 * Reads the album, its folders and the open event's files again, after files were added or linked. A list under an open
 * swiper is left alone, since the file in view would change.
 */
export const refreshAlbum = (): Thunk<void> => (_, getState, actions) => {
  const s = getState();
  if (!s.albumFilesSwiper.started) actions.refreshAlbumFiles();
  if (s.eventAlbumFiles.filter.event && !s.eventAlbumFilesSwiper.started) actions.refreshAlbumFiles('eventAlbumFiles');
  actions.refreshAllAlbumFileFolders();
};
