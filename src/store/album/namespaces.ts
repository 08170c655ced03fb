/** The lists of files: the whole album, the folder that was opened last, the open event's, and those of a tag. */
export const albumNamespaces = ['albumFiles', 'folderAlbumFiles', 'eventAlbumFiles', 'tagAlbumFiles'] as const;
export type AlbumNamespace = (typeof albumNamespaces)[number];

/** The kinds of folders, each with its key in the store and the criterion that finds a folder's files. */
export const folderKinds = {
  locations: { key: 'locationAlbumFileFolders', criterion: 'locationId' },
  opponents: { key: 'opponentAlbumFileFolders', criterion: 'opponentId' },
  seasons: { key: 'seasonAlbumFileFolders', criterion: 'seasonId' },
  tournaments: { key: 'tournamentAlbumFileFolders', criterion: 'tournamentId' },
} as const;
export type FolderKind = keyof typeof folderKinds;
export const folderKindList = Object.keys(folderKinds) as FolderKind[];
