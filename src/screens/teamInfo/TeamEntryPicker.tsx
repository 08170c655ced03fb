/*
 * Lets the event form pick one entry of a kind, and closes after a tap or once a new entry has
 * been created. The pick is kept in `event.formData` under the kind's key, so the form and this
 * page share it through the store. Each tap also calls `toggle` for the entry, next to the change
 * in the form.
 */
import type { ComponentType } from 'react';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { OfferHint, WeatherHint } from '@/screens/shared/teamInfo/hints';
import { TeamEntryPickerList } from '@/screens/shared/teamInfo/TeamEntryPickerList';
import { type TeamEntry, type TeamEntryKind, teamEntryKeyOf } from '@/screens/shared/teamInfo/teamEntries';
import { teamEntryActions } from '@/screens/shared/teamInfo/teamEntryActions';
import { useCloseWithCreated } from '@/screens/shared/teamInfo/useCreatedEntry';
import { useEntries } from '@/screens/shared/teamInfo/useEntries';
import { useStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';

/**
 * Picks a location, opponent, season or tournament for the event form. A second tap deselects. The event form selects a
 * newly created one by itself.
 */
function TeamEntryPicker({ kind, ...context }: ScreenContext & { kind: TeamEntryKind }) {
  const { actions, getState, navigator } = context;
  const key = teamEntryKeyOf(kind);
  const entries = useEntries(kind);
  // Used twice: to mark the picked row, and by `useCloseWithCreated` to read the form's pick. It
  // gives undefined when nothing is picked.
  const selectId = ({ event }: RootState) => event.formData[key]?.id;
  const pickedId = useStore(selectId);
  useCloseWithCreated(kind, selectId, context);

  const pick = (entry: TeamEntry) => {
    // Read from the store at the tap, so the comparison is with the pick of that moment. With 7
    // picked, a tap on 7 clears the field and a tap on 9 stores entry 9.
    const picked = getState().event.formData[key];
    actions.change(`event.formData.${key}`, picked?.id === entry.id ? undefined : entry);
    teamEntryActions(kind, actions).toggle(entry.id);
    return navigator.pop();
  };
  return (
    <TeamEntryPickerList
      {...context}
      kind={kind}
      Hint={hints[kind]}
      entries={entries}
      pickedId={pickedId}
      onPick={pick}
    />
  );
}

/**
 * Looked up while rendering, when the module has long been loaded, so it can stand below the
 * component. Seasons and tournaments have no entry, and their `Hint` is undefined.
 */
const hints: Partial<Record<TeamEntryKind, ComponentType<ScreenContext>>> = {
  Location: WeatherHint,
  Opponent: OfferHint,
};

export const SelectLocation: Screen = (context) => <TeamEntryPicker kind="Location" {...context} />;
export const SelectOpponent: Screen = (context) => <TeamEntryPicker kind="Opponent" {...context} />;
export const SelectSeason: Screen = (context) => <TeamEntryPicker kind="Season" {...context} />;
export const SelectTournament: Screen = (context) => <TeamEntryPicker kind="Tournament" {...context} />;
