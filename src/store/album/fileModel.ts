import type { FetchFilesQuery, FetchFilesQueryVariables } from '@/api/graphql/operations';
import { t } from '@/i18n/t';

/** A photo or video of the album. */
export type AlbumFileRecord = FetchFilesQuery['getFiles']['edges'][number]['node'];
export type AlbumFileEventMetadata = NonNullable<AlbumFileRecord['eventMetadata']>;
/** Empty for all files of the team. */
export type InputFilter = FetchFilesQueryVariables['filter'];

export const FileType = { Image: 'image', Video: 'video' } as const;
export type FileType = (typeof FileType)[keyof typeof FileType];

/** The date by which the album is sorted. */
export const dateOfFile = ({ sortAt, createdAt }: Pick<AlbumFileRecord, 'sortAt' | 'createdAt'>) => sortAt || createdAt;

/** A file of unknown kind counts as a video. */
export const getAlbumFileType = (originType?: string | null): FileType =>
  originType?.startsWith('image') ? FileType.Image : FileType.Video;

export const fileTypeOf = (file: Partial<Pick<AlbumFileRecord, 'metadata'>>) =>
  getAlbumFileType(file.metadata?.originType);

/** The word that the album's texts take as `{{target}}`. */
export const translateFileType = (fileType?: string) =>
  fileType === FileType.Image ? t('photo') : fileType === FileType.Video ? t('video') : '';

export const hasEditPermission = (file: Partial<Pick<AlbumFileRecord, 'user'>>, userId?: number, role?: string) =>
  role === 'administrator' || (!!file.user && file.user.id === userId);

export const hasDeletePermission = hasEditPermission;

/** The most files that can be selected at once, to link them or to upload them. */
export const SELECTABLE_ALBUM_FILES_LIMIT = 100;
