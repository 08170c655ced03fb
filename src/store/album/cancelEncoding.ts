import { GraphQLError } from '@/api/errors';
import { CancelEncodingFileDocument, FetchFileDetailDocument } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';

/** Removes a file that is still being processed. One that is gone already, as after a lost reply, is no failure. */
export async function cancelEncoding(id: string, teamId?: number) {
  try {
    await request(CancelEncodingFileDocument, { id }, teamId);
  } catch (error) {
    if (!(error instanceof GraphQLError) || (await exists(id, teamId))) throw error;
  }
}

const exists = (id: string, teamId?: number) =>
  request(FetchFileDetailDocument, { id }, teamId).then(
    ({ getFile }) => !!getFile,
    (error) => !(error instanceof GraphQLError),
  );
