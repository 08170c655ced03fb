/*
 * Fills the store's `teamMember.formData` from a member, lets the fields edit it in place and
 * sends it on save. `useRecordForm` gets the steps that load the member and fill the form, while
 * `member` stays the loaded record to compare with. Saving goes through an address check and, for
 * an administrator who loses that role, a question. Removal is left to `RemoveButtons`, which gets
 * the loaded record and not the edited form.
 */
import { showSnackbar } from '@/components/feedback/snackbar';
import { ChoiceRow, SwitchRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useRecordForm } from '@/navigation/useRecordForm';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useStore } from '@/store/kit/hooks';
import { isEmailAddress } from '@/utils/text';
import { MemberFields } from './MemberFields';
import { RemoveButtons } from './RemoveButtons';
import { confirmMemberChange } from './removeMember';
import { editorRowsOf } from './rights';

/** Edits or removes a member. */
export const EditTeamMember: Screen<{ teamMemberId: number }> = (props) => {
  const { actions, getState, route } = props;
  const id = route.teamMemberId;
  const { hasEmail, hasType, hasRole, hasFamily } = useStore(editorRowsOf);
  const member = useStore(({ teamMember }) => teamMember.data);
  useRecordForm('teamMember', id, {
    fill() {
      actions.clearFiles(); // a picture that another form has left
      actions.setTeamMemberFormData(id);
    },
    load: () => actions.fetchTeamMember(id),
  });
  const { save } = useSave({
    keys: ['teamMember', 'files'],
    send: () => actions.updateTeamMember(id),
    closes: 'atOnce',
  });
  const saveAndInvite = () => {
    // Reads the form at the moment of the press. A missing or blank address passes the check
    // below, so a member can be saved without one.
    const { email = '', role } = getState().teamMember.formData;
    // The invitation would reach nobody.
    if (email.trim() && !isEmailAddress(email.trim())) return showSnackbar(`${t('label.wrongEmail')}: ${email}`);
    // Compares the loaded role with the form's. Administrator to member asks first, while guest to
    // member, member to administrator or an unchanged role is saved at once.
    if (member.role !== 'administrator' || role === member.role) return save();
    return confirmMemberChange(t('label.endOfRole', { userName: member.userName }), member, save);
  };
  useTopBar({ right: [{ text: 'saveNavButton' }], onPressAction: saveAndInvite });

  // A guest is offered guest and member, and everyone else member and administrator. So this form
  // can't turn a guest into an administrator in one save, or a member into a guest.
  const roles = member.role === 'guest' ? (['guest', 'member'] as const) : (['member', 'administrator'] as const);
  return (
    <Form>
      <MemberFields hasEmail={hasEmail} hasType={hasType} />
      <Section>
        {hasRole && (
          <ChoiceRow model="teamMember.formData.role" label="role" choices={roles.map((role) => [role, t(role)])} />
        )}
        {hasFamily && <SwitchRow model="teamMember.formData.isMyFamily" label="isYourFamily" />}
      </Section>
      <RemoveButtons {...props} member={member} />
    </Form>
  );
};
