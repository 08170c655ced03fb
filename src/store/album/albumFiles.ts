import type { Page, PageReply } from '../kit/cursorList';
import { appendRows } from '../kit/pagedList';
import { read } from '../kit/read';
import { reload } from '../kit/reload';
import { cancelsRequests, set, slice, subjectOf } from '../kit/slice';
import type { Actions, RootState, Thunk } from '../kit/types';
import { withLike } from '../shared/likes';
import { currentTeamId } from '../shared/paths';
import { type AlbumFileRecord, dateOfFile, type InputFilter } from './fileModel';
import type { AlbumNamespace } from './namespaces';
import { emptyList, type RefreshableList, refreshableListReducers } from './refreshableList';
import { requestFiles } from './requests';

interface AlbumFilesState extends RefreshableList<AlbumFileRecord> {
  filter: InputFilter;
  /** The cover and size of the whole album. */
  allAlbumFilesThumbnail?: string;
  allAlbumFilesCount?: number;
}
const initial = (): AlbumFilesState => ({ ...emptyList(), filter: {} });

type Reply = PageReply<AlbumFileRecord> & { namespace?: string };
type ById = { id: string };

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

const timeOf = (file: AlbumFileRecord) => Date.parse(dateOfFile(file));
/**
 * Files that were loaded again, and the older ones that the list has: somebody may have scrolled there. If all that came are
 * new, others may be missing in between.
 */
function withOlderFiles(s: AlbumFilesState, page: Page<AlbumFileRecord>): Page<AlbumFileRecord> {
  const { rows, pageInfo } = page;
  const last = rows.at(-1);
  if (!last || !pageInfo.hasNextPage || !rows.some(({ id }) => s.data.some((file) => file.id === id))) return page;
  const all = appendRows(
    rows,
    s.data.filter((file) => timeOf(file) <= timeOf(last)),
  );
  return all === rows ? page : { ...page, rows: all, pageInfo: s.pageInfo };
}

/** Whether a file that was in the list has been deleted since. Older ones may be on a page that the list no longer has. */
export const lacksFile = ({ loaded, data, pageInfo }: AlbumFilesState, file: AlbumFileRecord) =>
  loaded &&
  data.every(({ id }) => id !== file.id) &&
  (!pageInfo.hasNextPage || data.some((row) => timeOf(row) < timeOf(file)));

const patchRow = (s: AlbumFilesState, id: string, fields: (row: AlbumFileRecord) => Partial<AlbumFileRecord>) =>
  s.data.some((row) => row.id === id)
    ? set(s, { data: s.data.map((row) => (row.id === id ? { ...row, ...fields(row) } : row)) })
    : s;

const list = refreshableListReducers<AlbumFileRecord, AlbumFilesState>();
const albumFiles = slice('albumFiles', initial, {
  ...list,
  LOAD: cancelsRequests((s: AlbumFilesState, { filter }: { filter: InputFilter }) =>
    set(list.LOAD(s, undefined), { filter }),
  ),
  LOAD_SUCCESS: (s, reply: Reply) => {
    const data = s.loaded ? withOlderFiles(s, reply.data) : reply.data; // LOAD begins the list anew
    return withAlbumTotals(list.LOAD_SUCCESS(s, { data }), reply);
  },
  REFRESH_SUCCESS: (s, reply: Reply) =>
    withAlbumTotals(list.REFRESH_SUCCESS(s, { data: withOlderFiles(s, reply.data) }), reply),
  APPLY_TO_ALBUM_FILES: (s, { data }: { data: AlbumFileRecord[] }) =>
    data.reduce((state, row) => patchRow(state, row.id, () => row), s),
  DELETED: (s, { id }: ById) => set(s, { data: s.data.filter((row) => row.id !== id) }),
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

const fetchPage = (s: RootState, namespace: AlbumNamespace, after?: AlbumFilesState['pageInfo']) =>
  requestFiles(s, s[namespace].filter, after);

export const fetchAlbumFilesOf = (namespace: AlbumNamespace, filter: InputFilter): Thunk =>
  read(albumFiles, {
    subject: () => JSON.stringify(filter),
    begin: 'LOAD',
    with: { namespace, filter },
    need: currentTeamId,
    send: (s) => fetchPage(s, namespace),
    sendAgain: (s) => fetchPage(s, namespace, { atLeast: s[namespace].data.length }),
    keepsFurtherPages: true,
    then: ({ rows }, actions) => namespace !== 'albumFiles' && shareFreshRows(rows, actions),
  });

function shareFreshRows(rows: AlbumFileRecord[], actions: Actions) {
  actions.applyToAlbumFiles(rows);
  actions.updateAlbumFileData(rows);
}

export const fetchAlbumFiles = (filter: InputFilter = {}) => fetchAlbumFilesOf('albumFiles', filter);
export const fetchFolderAlbumFiles = (filter: InputFilter) => fetchAlbumFilesOf('folderAlbumFiles', filter);
export const fetchEventAlbumFiles = (event: { eventId: number }) => fetchAlbumFilesOf('eventAlbumFiles', { event });
export const fetchTagAlbumFiles = (filter: InputFilter) => fetchAlbumFilesOf('tagAlbumFiles', filter);

/** The list's next page, if there is one. */
export const fetchMoreAlbumFiles = (namespace: AlbumNamespace = 'albumFiles'): Thunk =>
  read(albumFiles, {
    when: (s) => s[namespace].pageInfo.hasNextPage,
    begin: 'LOAD_MORE',
    with: { namespace },
    need: currentTeamId,
    send: (s) => fetchPage(s, namespace, s[namespace].pageInfo),
  });

/** All files of a long album could take a slow connection too long. */
const MOST_REFRESHED = 200;
/** The loaded files again, with the filter that the list has: the newest at once, then all without a spinner. */
export const refreshAlbumFiles = (namespace: AlbumNamespace = 'albumFiles'): Thunk =>
  read(albumFiles, {
    subject: (s) => subjectOf(s[namespace]),
    begin: 'REFRESH',
    with: { namespace },
    need: currentTeamId,
    send: (s) => fetchPage(s, namespace, { atLeast: Math.min(s[namespace].data.length, MOST_REFRESHED) }),
    then(_page, actions, dispatch, { [namespace]: { data, filter } }) {
      if (data.length > MOST_REFRESHED) void dispatch(reload(() => actions.fetchAlbumFilesOf(namespace, filter)));
    },
  });

/** After files were added in a way that no write knows of. What shows them is loaded again when it is in view. */
export const refreshAlbum =
  (): Thunk<void> =>
  (_dispatch, _getState, _actions, { freshness }) =>
    freshness.changed(['albumFile'], { isNew: true });
