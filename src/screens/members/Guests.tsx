/*
 * Shows the store's guests, fetching them on the first focus and again on a pull to refresh. A
 * press on a row opens that guest's profile by its member id, and adding opens the shared
 * `addTeamMember` modal.
 */
import { List } from '@/components/lists/List';
import { PersonRow } from '@/components/rows/ItemRow';
import { useOnFirstFocus } from '@/navigation/focus';
import { openMember } from '@/navigation/openers/openMember';
import type { Screen } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';

/** The guests, who help out in games without belonging to the team. Any member may add one. */
export const Guests: Screen = (props) => {
  // The same function serves the first load and the refresh, so both fill `guests` in the same
  // way.
  const { fetchGuests } = props.actions;
  useOnFirstFocus(fetchGuests);
  const guests = useStore((state) => state.guests);
  return (
    <List
      of={guests}
      rows={guests.data}
      row={(guest) => <PersonRow person={guest} onPress={() => openMember(props, { teamMemberId: guest.id })} />}
      empty={{ title: 'emptyGuestsTitle', content: 'emptyGuestsContent', button: 'emptyGuestsButtonText' }}
      onAdd={() => void props.navigator.showModal('addTeamMember', { addAs: 'guest' })}
      onRefresh={fetchGuests}
    />
  );
};
