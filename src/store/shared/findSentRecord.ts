import type { NullString } from '@/api/records';
import { getFileName } from '@/utils/files';
import { isSame } from '../kit/merge';
import { hasValues, isSameText, type Values } from '../kit/storedValues';
import type { RootState } from '../kit/types';
import type { SendInfo } from '../kit/write';

interface Row {
  id: number | string;
}
/** Picks the records that were listed when the creation was first sent. */
export type KnownRecords = (before: RootState) => { loaded: boolean; data: readonly Row[] };

/**
 * For a creation without a reply: the record that the server has made all the same. It is among the
 * `stored` ones, but not among those that were known when it was first sent or that earlier writes have saved. Unless
 * the known ones had loaded at one of the attempts, nobody can tell it from an earlier one that looks the same.
 *
 * `typed` has all that its user has entered, under the names that it has in a stored record: somebody else may have added
 * another one with the same name.
 */
export const findSentRecord = <Stored extends Row>(
  stored: readonly Stored[] | null,
  getKnown: KnownRecords,
  { isOther, attempts }: SendInfo,
  typed: Values<Stored>,
) => {
  const known = attempts.map(getKnown).find(({ loaded }) => loaded);
  if (!known) return undefined;
  const knownIds = new Set(known.data.map(({ id }) => id));
  return stored?.find((row) => hasValues(row, typed) && !knownIds.has(row.id) && !isOther(row.id));
};

/**
 * For records that no team has twice: at a retry, a match does for the one that was sent, also if the list hadn't loaded by
 * then. Not once the form was changed, because a match would be overwritten.
 */
export const knownOrNone = (known: ReturnType<KnownRecords>, { isUnchanged, mayBeStored }: SendInfo) => ({
  loaded: known.loaded || (mayBeStored && isUnchanged),
  data: known.data,
});

interface Sent {
  content: string;
  files?: readonly { name: NullString }[];
}
/**
 * Whether a stored post or event has this content and the files that were picked for it. Another one that was sent at the
 * same time may have the same title.
 */
export const hasSentContent = (stored: Sent, content: string, { files }: RootState) =>
  isSameText(stored.content, content) &&
  (!stored.files ||
    isSame(stored.files.map(({ name }) => name.String).sort(), files.data.map((file) => getFileName(file)).sort()));
