import type { Screen } from '@/navigation/screen';
import { SelectMember } from '@/screens/shared/scores/SelectMember';

/** Picks the player for one field of the open entry form. */
export const SelectEntryMember: Screen<{ field: string; excludeIds?: readonly (number | undefined)[] }> = ({
  route,
  ...context
}) => <SelectMember {...context} model={`scoreEntry.formData.${route.field}`} excludeIds={route.excludeIds} />;
