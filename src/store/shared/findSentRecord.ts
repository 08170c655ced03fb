import type { SendInfo } from '../kit/write';

interface Row {
  id: number | string;
}

/**
 * For a creation that `mayBeStored`: the record that the server has made although the reply was lost. It is among the
 * `stored` ones, but not among those that were `known` when it was sent or that earlier writes have saved. Unless the known
 * ones had loaded, nobody can tell it from an earlier one that looks the same.
 */
export const findSentRecord = <Stored extends Row>(
  stored: readonly Stored[] | null,
  known: { loaded: boolean; data: readonly Row[] },
  { isSaved }: Pick<SendInfo, 'isSaved'>,
  isSame: (row: Stored) => boolean,
) => {
  if (!known.loaded) return undefined;
  const knownIds = new Set(known.data.map(({ id }) => id));
  return stored?.find((row) => isSame(row) && !knownIds.has(row.id) && !isSaved(row.id));
};
