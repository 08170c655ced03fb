/*
 * Deletes a file or stops its processing, and looks the file up for the case that the server
 * refuses because it is gone already.
 */
import { GraphQLError } from '@/api/errors';
import { CancelEncodingFileDocument, DeleteFileDocument, FetchFileDetailDocument } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { ignoreRefusalIfGone } from '../kit/ignoreNotFound';

/**
 * Never rejects: only a GraphQLError counts as gone, while a lost connection, say, gives false.
 */
const isGone = (id: string, teamId?: number) =>
  request(FetchFileDetailDocument, { id }, teamId).then(
    () => false,
    (error: unknown) => error instanceof GraphQLError,
  );

export const deleteFile = (id: string, teamId?: number) =>
  ignoreRefusalIfGone(request(DeleteFileDocument, { id }, teamId), () => isGone(id, teamId));
/** For a file that is still being processed. */
export const cancelEncodingFile = (id: string, teamId?: number) =>
  ignoreRefusalIfGone(request(CancelEncodingFileDocument, { id }, teamId), () => isGone(id, teamId));
