import type { TextKey } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { SelectMember } from '@/screens/shared/scores/SelectMember';

/** Picks the player for one field of the open entry form. */
export const SelectEntryMember: Screen<{
  gameId: number;
  field: string;
  excludeIds?: readonly (number | undefined)[];
  barTitle: TextKey;
}> = ({ route: { gameId, field, excludeIds }, ...context }) => (
  <SelectMember {...context} gameId={gameId} model={`scoreEntry.formData.${field}`} excludeIds={excludeIds} />
);
