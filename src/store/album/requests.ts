import { errors, GraphQLError } from '@/api/errors';
import { FetchFileDetailDocument, type FetchFileDetailQuery, FetchFilesDocument } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { type PageInfo, pageParam, toPage } from '../kit/cursorList';
import type { RootState } from '../kit/types';
import { currentTeamId } from '../shared/paths';
import type { OpenAlbumFile } from './albumFileForm';
import type { InputFilter } from './fileModel';
import { albumNamespaces } from './namespaces';

const PAGE_SIZE = 21;

/** A page of the files that match the filter, newest first. */
export async function requestFiles(s: RootState, filter: InputFilter, after?: PageInfo) {
  const variables = { filter, pageParam: pageParam(after, PAGE_SIZE) };
  return toPage((await request(FetchFilesDocument, variables, currentTeamId(s))).getFiles, (file) => file);
}

/** Rejects with a 404 if the file is gone. */
export async function requestFile(s: RootState, id: string): Promise<OpenAlbumFile> {
  try {
    return withEventTimes(s, (await request(FetchFileDetailDocument, { id }, currentTeamId(s))).getFile);
  } catch (error) {
    throw error instanceof GraphQLError ? errors(404) : error;
  }
}

/** The reply lacks the times of the file's event. The lists have them. */
function withEventTimes(s: RootState, file: FetchFileDetailQuery['getFile']): OpenAlbumFile {
  const { eventMetadata: event } = file;
  const rows = albumNamespaces.flatMap((namespace) => s[namespace].data);
  const known = rows.find(({ eventMetadata }) => eventMetadata?.id === event?.id)?.eventMetadata;
  return { ...file, eventMetadata: event && { ...known, ...event } };
}
