import { useEffect } from 'react';
import { Form } from '@/components/Form';
import { PageHead } from '@/components/PageHead';
import { Spinner } from '@/components/Spinner';
import { SelectAddingTeamMembers } from '@/screens/kit/invitations/SelectAddingTeamMembers';
import type { Screen } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { useStore } from '@/store/kit/use';
import { useHeldTeam } from './useHeldTeam';

/** The last step: a spinner while the team is created, then the methods of adding members. */
export const CreateTeamInviteMembers: Screen = (props) => {
  const { actions, navigator } = props;
  const isHeld = useHeldTeam(props);
  const hasFailed = useStore(({ team }) => !team.creating && team.created === false);
  useEffect(() => {
    if (hasFailed && !isHeld) void navigator.pop(); // back to the filled form; the write reports the failure
  }, [hasFailed, isHeld, navigator]);
  useTopBar({
    right: [{ text: 'doneNavButton', disabled: !isHeld }],
    onPressAction: () => actions.toggleAuthScene(false),
  });
  if (!isHeld) return <Spinner />;
  return (
    <>
      <PageHead title="addMembers" step={[5, 5]} />
      <Form>
        <SelectAddingTeamMembers {...props} />
      </Form>
    </>
  );
};
