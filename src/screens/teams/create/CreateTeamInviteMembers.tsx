import { useEffect } from 'react';
import { Form } from '@/components/Form';
import { PageHead } from '@/components/PageHead';
import { Spinner } from '@/components/Spinner';
import { SelectAddingTeamMembers } from '@/screens/kit/invitations/SelectAddingTeamMembers';
import type { Screen } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { useStore } from '@/store/kit/use';
import { sayWhy } from '../refused';
import { useHeldTeam } from './useHeldTeam';

/** The team is being created; then people can come into it. */
export const CreateTeamInviteMembers: Screen = (props) => {
  const { actions, navigator, getState } = props;
  const isHeld = useHeldTeam(props);
  const error = useStore(({ team }) => (team.creating || team.updating ? undefined : team.error));
  useEffect(() => {
    if (!error) return;
    sayWhy(getState());
    if (!getState().currentTeam.id) void navigator.pop(); // to the form as it was
  }, [error, navigator, getState]);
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
