// The screens and sheets about one open file.
export const viewerScreens = {
  // Each value is a function, so a screen's module is imported when the function is called and not
  // when this table is read. The promise gives the component itself, taken from its named export.
  AlbumFileSwiper: () => import('./viewer/AlbumFileSwiper').then((m) => m.AlbumFileSwiper),
  AlbumFileDetail: () => import('./viewer/AlbumFileDetail').then((m) => m.AlbumFileDetail),
  AlbumFileActionModal: () => import('./sheets/AlbumFileActionModal').then((m) => m.AlbumFileActionModal),
  // This and the next two entries import the same module, which is evaluated just once.
  AlbumFilePublishStatusModal: () => import('./sheets/publishSheets').then((m) => m.AlbumFilePublishStatusModal),
  EditFilePublishStatusModal: () => import('./sheets/publishSheets').then((m) => m.EditFilePublishStatusModal),
  EditFilePublishStatusSimpleModal: () =>
    import('./sheets/publishSheets').then((m) => m.EditFilePublishStatusSimpleModal),
  EditFile: () => import('./sheets/EditFile').then((m) => m.EditFile),
  AlbumFileComments: () => import('./people/AlbumFileComments').then((m) => m.AlbumFileComments),
  AlbumFileLikes: () => import('./people/AlbumFileLikes').then((m) => m.AlbumFileLikes),
};
