import { List } from '@/components/lists/List';
import { PersonRow } from '@/components/rows/ItemRow';
import { openMember } from '@/navigation/openers/openMember';
import type { Screen } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';

/** The guests, who help out in games without belonging to the team. Any member may add one. */
export const Guests: Screen = (props) => {
  const { actions, navigator } = props;
  const guests = useStore((state) => state.guests);
  const add = () => {
    actions.clearTeamMember();
    actions.clearFiles();
    actions.change('teamMember.formData.addAs', 'guest');
    actions.change('teamMember.formData.role', 'guest');
    void navigator.showModal('addTeamMember');
  };
  return (
    <List
      of={guests}
      rows={guests.data}
      row={(guest) => <PersonRow person={guest} onPress={() => openMember(props, { teamMemberId: guest.id })} />}
      empty={{ title: 'emptyGuestsTitle', content: 'emptyGuestsContent', button: 'emptyGuestsButtonText' }}
      onAdd={add}
      onRefresh={actions.fetchGuests}
    />
  );
};
