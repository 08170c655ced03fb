// The record and the edit form of the `albumFile` slice.
import { FetchFileDetailDocument, type FetchFileDetailQuery } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import type { ContentPublicLevel } from '@/api/records';
import type { RootState } from '../kit/types';
import { currentTeamId } from '../shared/paths';
import type { AlbumFileEventMetadata, AlbumFileRecord } from './fileModel';

type FileDetail = FetchFileDetailQuery['getFile'];
/** A list's row, or a file that was loaded by its id: that one lacks the times of its event. */
export interface OpenAlbumFile extends Omit<FileDetail, 'eventMetadata'> {
  eventMetadata: (NonNullable<FileDetail['eventMetadata']> & Partial<AlbumFileEventMetadata>) | null;
}
export type UpdatedFields = Pick<AlbumFileRecord, 'title' | 'description' | 'tags' | 'publishLevel' | 'eventMetadata'>;

export interface AlbumFileForm {
  id?: string;
  title?: string;
  description?: string;
  tags?: string[];
  publishLevel?: ContentPublicLevel;
  eventId?: number;
  removeEvent: boolean;
}

export const publishLevelOf = ({ publishLevel }: { publishLevel: string }): ContentPublicLevel =>
  publishLevel === 'fan' ? 'fan' : 'private';

export const toAlbumFileForm = (file: OpenAlbumFile): AlbumFileForm => ({
  id: file.id,
  title: file.title,
  description: file.description,
  tags: file.tags,
  publishLevel: publishLevelOf(file),
  eventId: file.eventMetadata?.id,
  removeEvent: false,
});

/** The open file, if it is the one with this id. */
export const selectOpenFile = ({ albumFile: { loaded, data } }: RootState, id: string) =>
  loaded && data?.id === id ? data : undefined;

export const requestFile = async (s: RootState, id: string): Promise<OpenAlbumFile> =>
  (await request(FetchFileDetailDocument, { id }, currentTeamId(s))).getFile;
