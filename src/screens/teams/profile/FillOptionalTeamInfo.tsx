import { Form } from '@/components/Form';
import { PageHead } from '@/components/PageHead';
import type { Screen } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { OptionalInfo } from './OptionalInfo';
import { Pictures } from './Pictures';
import { useSaved } from './useSaved';

/** The second of two pages that a team fills in before it offers a match. */
export const FillOptionalTeamInfo: Screen = (props) => {
  const { save, isSaving } = useSaved(props);
  useTopBar({ right: [{ text: 'saveNavButton', disabled: isSaving }], onPressAction: save });
  return (
    <>
      <PageHead title="teamProfile.editStepByStep.step2.contentTitle" step={[2, 2]} />
      <Form busy={isSaving}>
        <Pictures />
        <OptionalInfo />
      </Form>
    </>
  );
};
