import { Form } from '@/components/layout/Form';
import { PageHeader } from '@/components/layout/PageHeader';
import type { Screen } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { OptionalInfo } from './OptionalInfo';
import { Pictures } from './Pictures';
import { useSaveTeam } from './useSaveTeam';

/** The second of two pages that a team fills in before it offers a match. */
export const FillOptionalTeamInfo: Screen = (props) => {
  const { save } = useSaveTeam(props);
  useTopBar({ right: [{ text: 'saveNavButton' }], onPressAction: save });
  return (
    <>
      <PageHeader title="teamProfile.editStepByStep.step2.contentTitle" step={[2, 2]} />
      <Form>
        <Pictures />
        <OptionalInfo />
      </Form>
    </>
  );
};
