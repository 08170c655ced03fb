/*
 * Collects the data of a new member in the store's teamMember form and creates the member on save.
 * How the member is added decides which fields appear and which list of known records is used.
 */
import { SwitchRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useKnownRecords } from '@/screens/shared/useKnownRecords';
import { useStore } from '@/store/kit/hooks';
import type { AddAs } from '@/store/teams/teamMember';
import { closeWithParent } from './closeWithParent';
import { MemberFields } from './MemberFields';

/** Registers a member who has no account. */
export const AddTeamMember: Screen<{ addAs?: AddAs }> = ({ actions, navigator }) => {
  // Read from the form, where prepare has put the route's value, so the fields and the saved data
  // go by the same one.
  const addAs = useStore(({ teamMember }) => teamMember.formData.addAs);
  const isGuest = addAs === 'guest';
  useKnownRecords(isGuest ? 'guests' : 'teamMembers', isGuest ? actions.fetchGuests : actions.fetchTeamMembers);
  const { save } = useSave({ keys: ['teamMember', 'files'], send: actions.createTeamMember, closes: 'atOnce' });
  useTopBar({
    onPressAction: () => closeWithParent(navigator, save, ['selectAddingTeamMembersMethods', 'addMyFamilyMembers']),
  });
  return (
    <Form>
      <MemberFields hasType={!isGuest && addAs !== 'player'} />
      {addAs !== 'family' && !isGuest && (
        <Section>
          <SwitchRow model="teamMember.formData.isMyFamily" label="isYourFamily" />
        </Section>
      )}
    </Form>
  );
};
// Empties the picked files and the form, so nothing from an earlier member is carried over. The
// route's addAs is optional and may be undefined here.
AddTeamMember.prepare = ({ actions, route }) => {
  actions.clearFiles();
  actions.clearTeamMemberFormData(route.addAs);
};
