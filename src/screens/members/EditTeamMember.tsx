import { ErrorView } from '@/components/feedback/ErrorView';
import { ChoiceRow, SwitchRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { only, useStore } from '@/store/kit/hooks';
import { MemberFields } from './MemberFields';
import { RemoveButtons } from './RemoveButtons';
import { editorRowsOf } from './rights';

/** Edits or removes the member with the route's `teamMemberId`. The opener has filled the form. */
export const EditTeamMember: Screen<{ teamMemberId: number }> = (props) => {
  const { actions, route } = props;
  const id = route.teamMemberId;
  const { hasEmail, hasType, hasRole, hasFamily } = useStore(editorRowsOf);
  const { data: member, updating, error } = useStore(({ teamMember }) => only(teamMember, 'data', 'updating', 'error'));
  const isLoaded = member.id === id;
  const isBusy = !isLoaded || !!updating;

  const { save } = useSave({
    keys: ['teamMember', 'files'],
    send: () => actions.updateTeamMember(id),
    closes: 'atOnce',
  });
  useTopBar({ right: [{ text: 'saveNavButton', disabled: isBusy }], onPressAction: save });

  if (error && !isLoaded)
    return <ErrorView error={error} buttonText="retry" handleOnPress={() => actions.fetchTeamMember(id)} />;
  const roles = member.role === 'guest' ? (['guest', 'member'] as const) : (['member', 'administrator'] as const);
  return (
    <Form busy={isBusy}>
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
