import { Form, Section } from '@/components/Form';
import { SwitchRow } from '@/components/fields';
import type { Screen } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { useSave } from '@/screens/kit/useSave';
import { useStore } from '@/store/kit/use';
import { leave } from './leave';
import { MemberFields } from './MemberFields';

/** Registers a member who has no account. The opener has prepared the form. */
export const AddTeamMember: Screen = ({ actions, navigator }) => {
  const addAs = useStore(({ teamMember }) => teamMember.formData.addAs);
  const { save } = useSave({ keys: ['teamMember', 'files'], send: actions.createTeamMember, closes: 'atOnce' });
  useTopBar({ onPressAction: () => leave(navigator, save, ['selectAddingTeamMembersMethods', 'addMyFamilyMembers']) });
  return (
    <Form>
      <MemberFields hasType={addAs !== 'guest' && addAs !== 'player'} />
      {addAs !== 'family' && addAs !== 'guest' && (
        <Section>
          <SwitchRow model="teamMember.formData.isMyFamily" label="isYourFamily" />
        </Section>
      )}
    </Form>
  );
};
