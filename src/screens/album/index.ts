import { viewerScreens } from './viewerScreens';

export const screens = {
  Album: () => import('./tab/Album').then((m) => m.Album),
  LocationFolderList: () => import('./tab/FolderList').then((m) => m.LocationFolderList),
  OpponentFolderList: () => import('./tab/FolderList').then((m) => m.OpponentFolderList),
  SeasonFolderList: () => import('./tab/FolderList').then((m) => m.SeasonFolderList),
  TournamentFolderList: () => import('./tab/FolderList').then((m) => m.TournamentFolderList),
  AlbumFiles: () => import('./grid/AlbumFiles').then((m) => m.AlbumFiles),
  AlbumFilesFlatList: () => import('./grid/AlbumFilesFlatList').then((m) => m.AlbumFilesFlatList),
  MediaUploader: () => import('./upload/MediaUploader').then((m) => m.MediaUploader),
  AlbumSharingOptionSpecMedia: () =>
    import('./upload/AlbumSharingOptionSpecMedia').then((m) => m.AlbumSharingOptionSpecMedia),
  ...viewerScreens,
};
