// The record and the edit form of the `albumFile` slice.
import type { FetchFileDetailQuery } from '@/api/graphql/operations';
import type { ContentPublicLevel } from '@/api/records';
import type { RootState } from '../kit/types';
import type { AlbumFileEventMetadata, AlbumFileRecord } from './fileModel';

type FileDetail = FetchFileDetailQuery['getFile'];
/** A list's row, or a file that was loaded by its id: that one lacks the times of its event. */
export interface OpenAlbumFile extends Omit<FileDetail, 'eventMetadata'> {
  eventMetadata: (NonNullable<FileDetail['eventMetadata']> & Partial<AlbumFileEventMetadata>) | null;
}
export type UpdatedFields = Pick<AlbumFileRecord, 'id' | 'title' | 'description' | 'tags' | 'publishLevel'> &
  Partial<Pick<AlbumFileRecord, 'eventMetadata'>>;

export interface AlbumFileForm {
  id?: string;
  title?: string;
  description?: string;
  tags?: string[];
  publishLevel?: ContentPublicLevel;
  eventId?: number;
}
export const emptyAlbumFileForm: AlbumFileForm = {};

export const publishLevelOf = ({ publishLevel }: { publishLevel: string }): ContentPublicLevel =>
  publishLevel === 'fan' ? 'fan' : 'private';

export const toAlbumFileForm = (file: OpenAlbumFile) => ({
  id: file.id,
  title: file.title,
  description: file.description,
  tags: file.tags,
  publishLevel: publishLevelOf(file),
  eventId: file.eventMetadata?.id,
});

/** The open file, if it is the one with this id. */
export const selectOpenFile = ({ albumFile: { loaded, data } }: RootState, id: string) =>
  loaded && data?.id === id ? data : undefined;
