import { useEffect } from 'react';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { Form } from '@/components/layout/Form';
import { PageHeader } from '@/components/layout/PageHeader';
import type { Screen } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { SelectAddingTeamMembers } from '@/screens/shared/invitations/SelectAddingTeamMembers';
import { useStore } from '@/store/kit/hooks';

/** The last step: a spinner while the team is created, then the methods of adding members. */
export const CreateTeamInviteMembers: Screen = (props) => {
  const { actions, navigator } = props;
  const isCreated = useStore(({ currentTeam }) => !!currentTeam.id);
  const hasFailed = useStore(({ team }) => !team.creating && team.created === false);
  useEffect(() => {
    if (hasFailed && !isCreated) void navigator.pop(); // back to the filled form; the write reports the failure
  }, [hasFailed, isCreated, navigator]);
  useTopBar({
    right: [{ text: 'doneNavButton', disabled: !isCreated }],
    onPressAction: () => actions.toggleAuthScene(false),
  });
  if (!isCreated) return <LoadingSpinner />;
  return (
    <>
      <PageHeader title="addMembers" step={[5, 5]} />
      <Form>
        <SelectAddingTeamMembers {...props} />
      </Form>
    </>
  );
};
