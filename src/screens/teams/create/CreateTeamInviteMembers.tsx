import { useEffect } from 'react';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { Form } from '@/components/layout/Form';
import { PageHeader } from '@/components/layout/PageHeader';
import type { Screen, ScreenProps } from '@/navigation/screen';
import { useOwnForm } from '@/navigation/useOwnForm';
import { useTopBar } from '@/navigation/useTopBar';
import { SelectAddingTeamMembers } from '@/screens/shared/invitations/SelectAddingTeamMembers';
import { useStore } from '@/store/kit/hooks';
import { isTeamCreated, wizardKeys } from './useCreatedTeam';

/** The last step: a spinner while the team is created, then the methods of adding members. */
export const CreateTeamInviteMembers: Screen = (props) => {
  const { actions, navigator } = props;
  const isCreated = useStore(isTeamCreated);
  const hasFailed = useStore(({ team }) => !team.creating && !team.created);
  useEffect(() => {
    if (hasFailed && !isCreated) void navigator.pop(); // back to the filled form; the write reports the failure
  }, [hasFailed, isCreated, navigator]);
  useTopBar({
    right: [{ text: 'doneNavButton', disabled: !isCreated }],
    onPressAction() {
      actions.toggleAuthScene(false);
      return navigator.popToTop(); // the steps are over the tabs if they were continued
    },
  });
  return isCreated ? <AddMembers {...props} /> : <LoadingSpinner />;
};

function AddMembers(props: ScreenProps) {
  const { keepSaved } = useOwnForm(wizardKeys);
  const isSaved = useStore(({ team }) => !team.updating);
  useEffect(() => {
    if (isSaved) keepSaved();
  }, [isSaved, keepSaved]);
  return (
    <>
      <PageHeader title="addMembers" step={[5, 5]} />
      <Form>
        <SelectAddingTeamMembers {...props} />
      </Form>
    </>
  );
}
