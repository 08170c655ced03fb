import { GraphQLError } from '@/api/errors';
import { CancelEncodingFileDocument, DeleteFileDocument, FetchFileDetailDocument } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';

/** A refusal counts as done if the file is gone: an attempt whose reply was lost has removed it. */
async function remove(id: string, teamId: number | undefined, sent: Promise<unknown>) {
  const isGone = () =>
    request(FetchFileDetailDocument, { id }, teamId).then(
      () => false,
      (error: unknown) => error instanceof GraphQLError,
    );
  try {
    await sent;
  } catch (error) {
    if (!(error instanceof GraphQLError) || !(await isGone())) throw error;
  }
  return undefined;
}

export const deleteFile = (id: string, teamId?: number) =>
  remove(id, teamId, request(DeleteFileDocument, { id }, teamId));
/** For a file that is still being processed. */
export const cancelEncodingFile = (id: string, teamId?: number) =>
  remove(id, teamId, request(CancelEncodingFileDocument, { id }, teamId));
