import { SwitchRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useStore } from '@/store/kit/hooks';
import type { AddAs } from '@/store/teams/teamMember';
import { closeWithParent } from './closeWithParent';
import { MemberFields } from './MemberFields';

/** Registers a member who has no account. */
export const AddTeamMember: Screen<{ addAs?: AddAs }> = ({ actions, navigator }) => {
  const addAs = useStore(({ teamMember }) => teamMember.formData.addAs);
  const { save } = useSave({ keys: ['teamMember', 'files'], send: actions.createTeamMember, closes: 'atOnce' });
  useTopBar({
    onPressAction: () => closeWithParent(navigator, save, ['selectAddingTeamMembersMethods', 'addMyFamilyMembers']),
  });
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
AddTeamMember.prepare = ({ actions, route }) => {
  actions.clearFiles();
  actions.clearTeamMemberFormData(route.addAs);
  // After a lost reply it tells the new member from those who were there before.
  void actions.fetchTeamMembersIfNeeded();
};
