import { Button } from '@/components/Button';
import { Form, Section } from '@/components/Form';
import { ChoiceRow, SwitchRow } from '@/components/fields';
import { t } from '@/i18n/t';
import type { Screen } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { useStore } from '@/store/kit/use';
import { MemberFields } from './MemberFields';
import { part } from './part';
import { editorOf } from './rights';

/** Changes the member on show, or parts with them. */
export const EditTeamMember: Screen = (props) => {
  const { actions, navigator } = props;
  const { hasEmail, hasType, hasRole, hasFamily, hasLeaving, hasRemoval } = useStore(editorOf);
  const wasGuest = useStore(({ teamMember }) => teamMember.data.role === 'guest');
  /** Who owns some of it can't go. */
  const isLoading = useStore(({ equipments }) => equipments.loading);

  useTopBar({
    onPressAction() {
      void actions.updateTeamMember();
      return navigator.dismissModal();
    },
  });
  const roles = wasGuest ? (['guest', 'member'] as const) : (['member', 'administrator'] as const);
  return (
    <Form>
      <MemberFields hasEmail={hasEmail} hasType={hasType} />
      <Section>
        {hasRole && (
          <ChoiceRow model="teamMember.formData.role" label="role" choices={roles.map((role) => [role, t(role)])} />
        )}
        {hasFamily && <SwitchRow model="teamMember.formData.isMyFamily" label="isYourFamily" />}
      </Section>
      {hasLeaving && (
        <Button type="flat" text="memberHasLeftYourTeam" disabled={isLoading} onPress={() => part(props, 'left')} />
      )}
      {hasRemoval && (
        <Button
          type="flat"
          danger
          text="removeMemberFromYourTeam"
          disabled={isLoading}
          onPress={() => part(props, 'removed')}
        />
      )}
    </Form>
  );
};
