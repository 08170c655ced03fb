/*
 * Loads the album's folders by location, opponent, season and tournament, page by page. One slice
 * definition serves the four kinds: actions carry the kind as `namespace`, and
 * `folderKinds[kind].key` finds that kind's list in the root state. First load, refresh and load
 * more differ only in the position they hand to `fetchPage`, which picks the query and turns its
 * reply into a page.
 */
import {
  FetchLocationFileFoldersDocument,
  type FetchLocationFileFoldersQuery,
  type FetchLocationFileFoldersQueryVariables,
  FetchOpponentFileFoldersDocument,
  FetchSeasonFileFoldersDocument,
  FetchTournamentFileFoldersDocument,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { pageParam, toPage } from '../kit/cursorList';
import { read } from '../kit/read';
import { slice } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { currentTeamId } from '../shared/paths';
import { type FolderKind, folderKindList, folderKinds } from './namespaces';
import { emptyList, type RefreshableList, refreshableListReducers } from './refreshableList';

const PAGE_SIZE = 30;

/**
 * The page type of locations stands for all kinds. The compiler rejects an entry in `queries`
 * whose reply doesn't fit it.
 */
type FolderPage = FetchLocationFileFoldersQuery['getLocationFileFolders'];
export type AlbumFileFolder = FolderPage['edges'][number]['node'];
type Folders = RefreshableList<AlbumFileFolder>;

const initial = (): Folders => emptyList();
const folders = slice('albumFileFolders', initial, {
  ...refreshableListReducers<AlbumFileFolder, Folders>(),
  CLEAR: initial,
});

export { folders as albumFileFoldersSlice };

type Query = (variables: FetchLocationFileFoldersQueryVariables, teamId?: number) => Promise<FolderPage>;
/**
 * A Record over FolderKind, so a new kind doesn't compile until it has a query here.
 */
const queries: Record<FolderKind, Query> = {
  locations: async (...args) => (await request(FetchLocationFileFoldersDocument, ...args)).getLocationFileFolders,
  opponents: async (...args) => (await request(FetchOpponentFileFoldersDocument, ...args)).getOpponentFileFolders,
  seasons: async (...args) => (await request(FetchSeasonFileFoldersDocument, ...args)).getSeasonFileFolders,
  tournaments: async (...args) => (await request(FetchTournamentFileFoldersDocument, ...args)).getTournamentFileFolders,
};

/**
 * `after` is either the `pageInfo` of the last page, to go on from there, or an `atLeast` with a
 * number of rows. Without it the request is for the first page.
 */
const fetchPage = async (s: RootState, kind: FolderKind, after?: Folders['pageInfo']) =>
  toPage(await queries[kind]({ pageParam: pageParam(after, PAGE_SIZE) }, currentTeamId(s)), (folder) => folder);

const fetchAlbumFileFolders = (kind: FolderKind): Thunk =>
  read(folders, {
    begin: 'LOAD',
    with: { namespace: kind },
    need: currentTeamId,
    send: (s) => fetchPage(s, kind),
    // Passes the number of rows now in the list. With 60 rows loaded it is `{ atLeast: 60 }`, as a
    // plain first page of 30 would lose the rows that were added by loading more.
    sendAgain: (s) => fetchPage(s, kind, { atLeast: s[folderKinds[kind].key].data.length }),
  });
export const refreshAlbumFileFolders = (kind: FolderKind): Thunk =>
  read(folders, {
    begin: 'REFRESH',
    with: { namespace: kind },
    need: currentTeamId,
    send: (s) => fetchPage(s, kind, { atLeast: s[folderKinds[kind].key].data.length }),
  });
export const fetchMoreAlbumFileFolders = (kind: FolderKind): Thunk =>
  read(folders, {
    // Read from this kind's own list, so the end of one list doesn't stop the others.
    when: (s) => s[folderKinds[kind].key].pageInfo.hasNextPage,
    begin: 'LOAD_MORE',
    with: { namespace: kind },
    need: currentTeamId,
    send: (s) => fetchPage(s, kind, s[folderKinds[kind].key].pageInfo),
  });

/**
 * Starts the kinds side by side and resolves when all are done. Should one reject, the result
 * rejects at once while the others run on.
 */
export const fetchAllAlbumFileFolders = (): Thunk => (dispatch) =>
  Promise.all(folderKindList.map((kind) => dispatch(fetchAlbumFileFolders(kind))));
export const refreshAllAlbumFileFolders = (): Thunk => (dispatch) =>
  Promise.all(folderKindList.map((kind) => dispatch(refreshAlbumFileFolders(kind))));
