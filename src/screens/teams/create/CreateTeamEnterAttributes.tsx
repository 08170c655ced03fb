import { Form, Section } from '@/components/Form';
import { PageHead } from '@/components/PageHead';
import { RequiredTeamInfoForm } from '@/components/RequiredTeamInfoForm';
import type { Screen } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { CouponHint } from '../CouponHint';
import { useHeldTeam } from './useHeldTeam';

export const CreateTeamEnterAttributes: Screen = (props) => {
  useHeldTeam(props);
  useTopBar({ right: [{ text: 'nextNavButton' }], onPressAction: () => props.navigator.push('createTeamHomePage') });
  return (
    <>
      <PageHead title="enterTeamAttributes" step={[3, 5]} />
      <Form>
        <Section>
          <RequiredTeamInfoForm isAddTeam />
        </Section>
        <CouponHint />
      </Form>
    </>
  );
};
