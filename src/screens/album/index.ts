/**
 * Maps the name of each album screen to a function that imports its module and resolves to the
 * component. Nothing is imported until such a function is called, so a screen's code isn't needed
 * before the screen is. The paths have to stay literal for the bundler to find the modules.
 */
export const screens = {
  Album: () => import('./tab/Album').then((m) => m.Album),
  // Screens can share a module, as these four do. It is evaluated once, and later calls get the
  // same component.
  LocationFolderList: () => import('./tab/FolderList').then((m) => m.LocationFolderList),
  OpponentFolderList: () => import('./tab/FolderList').then((m) => m.OpponentFolderList),
  SeasonFolderList: () => import('./tab/FolderList').then((m) => m.SeasonFolderList),
  TournamentFolderList: () => import('./tab/FolderList').then((m) => m.TournamentFolderList),
  AlbumFiles: () => import('./grid/AlbumFiles').then((m) => m.AlbumFiles),
  AlbumFilesFlatList: () => import('./grid/AlbumFilesFlatList').then((m) => m.AlbumFilesFlatList),
  MediaUploader: () => import('./upload/MediaUploader').then((m) => m.MediaUploader),
  AlbumSharingOptionSpecMedia: () =>
    import('./upload/AlbumSharingOptionSpecMedia').then((m) => m.AlbumSharingOptionSpecMedia),
  AlbumFileSwiper: () => import('./viewer/AlbumFileSwiper').then((m) => m.AlbumFileSwiper),
  AlbumFileDetail: () => import('./viewer/AlbumFileDetail').then((m) => m.AlbumFileDetail),
  AlbumFileActionModal: () => import('./sheets/AlbumFileActionModal').then((m) => m.AlbumFileActionModal),
  AlbumFilePublishStatusModal: () => import('./sheets/publishSheets').then((m) => m.AlbumFilePublishStatusModal),
  EditFilePublishStatusModal: () => import('./sheets/publishSheets').then((m) => m.EditFilePublishStatusModal),
  EditFilePublishStatusSimpleModal: () =>
    import('./sheets/publishSheets').then((m) => m.EditFilePublishStatusSimpleModal),
  EditFile: () => import('./sheets/EditFile').then((m) => m.EditFile),
  AlbumFileComments: () => import('./people/AlbumFileComments').then((m) => m.AlbumFileComments),
  AlbumFileLikes: () => import('./people/AlbumFileLikes').then((m) => m.AlbumFileLikes),
};
