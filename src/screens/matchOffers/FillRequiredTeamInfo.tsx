/*
 * Collects the team information that is required before the optional page can be opened. The
 * fields write through the shared team form, and the way on depends on what the store's team data
 * holds.
 */
import { RequiredTeamInfoForm } from '@/components/fields/RequiredTeamInfoForm';
import { Form, Section } from '@/components/layout/Form';
import { PageHeader } from '@/components/layout/PageHeader';
import type { Screen } from '@/navigation/screen';
import { useOwnForm } from '@/navigation/useOwnForm';
import { useTopBar } from '@/navigation/useTopBar';
import { useTeamForm } from '@/screens/shared/teamInfo/useTeamForm';
import { isExistRequiredTeamInfo } from '@/sports/team';
import { useStore } from '@/store/kit/hooks';

/** The first of two pages that a team fills in before it offers a match. */
export const FillRequiredTeamInfo: Screen = ({ navigator }) => {
  // The page claims both the team and the files part of the store for its form.
  useOwnForm(['team', 'files']);
  useTeamForm();
  // Worked out again as the team data changes, so the next button comes and goes with the required
  // fields.
  const isFilled = useStore(({ team }) => isExistRequiredTeamInfo(team.data));
  useTopBar({
    right: isFilled ? [{ text: 'nextNavButton' }] : [],
    onPressAction: () => navigator.push('fillOptionalTeamInfo'),
  });
  return (
    <>
      <PageHeader title="teamProfile.editStepByStep.step1.contentTitle" step={[1, 2]} />
      <Form>
        <Section>
          <RequiredTeamInfoForm />
        </Section>
      </Form>
    </>
  );
};
