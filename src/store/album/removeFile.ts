import { GraphQLError } from '@/api/errors';
import {
  type CancelEncodingFileDocument,
  type DeleteFileDocument,
  FetchFileDetailDocument,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';

/** A refusal counts as done if the file is gone: an attempt whose reply was lost has removed it. */
export async function removeFile(
  document: typeof DeleteFileDocument | typeof CancelEncodingFileDocument,
  id: string,
  teamId?: number,
) {
  const isGone = () =>
    request(FetchFileDetailDocument, { id }, teamId).then(
      () => false,
      (error: unknown) => error instanceof GraphQLError,
    );
  try {
    await request<unknown, { id: string }>(document, { id }, teamId);
  } catch (error) {
    if (!(error instanceof GraphQLError) || !(await isGone())) throw error;
  }
  return undefined;
}
