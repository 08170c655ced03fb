import { type FormFile, getFileName } from '@/utils/files';
import { isUploadedFile, type MatchOfferRecord } from './offerModel';

/** The changes of an offer that have had no reply yet. */
interface OpenAttempts {
  photoNames: readonly string[];
  /** The files that the offer had before the first of them. */
  earlierIds: readonly string[];
}
const attemptsByOffer = new Map<string, OpenAttempts>();

/**
 * The server reserves a place for each photo of a changed offer, and the photo is uploaded there afterwards. If the reply
 * was lost, so was the address of that place. `send` gets the ids of those places, to delete them.
 */
export async function replaceReservedFiles<Reply>(
  { id: offerId, attachFiles }: Pick<MatchOfferRecord, 'id' | 'attachFiles'>,
  photos: readonly FormFile[],
  send: (abandonedIds: string[]) => Promise<Reply>,
) {
  const { photoNames, earlierIds } = attemptsByOffer.get(offerId) ?? {
    photoNames: [],
    earlierIds: attachFiles.map(({ id }) => id),
  };
  const names = [...photoNames];
  const abandoned = attachFiles.filter((file) => {
    const index = isUploadedFile(file) || earlierIds.includes(file.id) ? -1 : names.indexOf(file.name);
    return index >= 0 && names.splice(index, 1); // many photos are called "file.jpg"
  });
  attemptsByOffer.set(offerId, { photoNames: [...photoNames, ...photos.map(getFileName)], earlierIds });
  const reply = await send(abandoned.map(({ id }) => id));
  attemptsByOffer.delete(offerId);
  return reply;
}
