/*
 * Asks for the required details of the new team as step three of five, using the same fields as
 * the one-page form.
 */
import { RequiredTeamInfoForm } from '@/components/fields/RequiredTeamInfoForm';
import { Form, Section } from '@/components/layout/Form';
import { PageHeader } from '@/components/layout/PageHeader';
import type { Screen } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { CouponHint } from '../CouponHint';
import { useCreatedTeam } from './useCreatedTeam';

export const CreateTeamEnterAttributes: Screen = (props) => {
  useCreatedTeam();
  // The button is there from the start and moves on to the home page step without a check here.
  useTopBar({ right: [{ text: 'nextNavButton' }], onPressAction: () => props.navigator.push('createTeamHomePage') });
  return (
    <>
      <PageHeader title="enterTeamAttributes" step={[3, 5]} />
      <Form>
        <Section>
          <RequiredTeamInfoForm isAddTeam />
        </Section>
        <CouponHint />
      </Form>
    </>
  );
};
