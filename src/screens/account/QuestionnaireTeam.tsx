/*
 * Lets the user fill in what is required of the current team, and sends it from the top bar. The
 * page reads completeness straight from the store, so the send button comes and goes with the
 * values. Leaving is left to onSaved, which takes all questionnaire pages off the stack at once.
 */
import { ProgressBar } from '@/components/feedback/ProgressBar';
import { RequiredTeamInfoForm } from '@/components/fields/RequiredTeamInfoForm';
import { Form, Section } from '@/components/layout/Form';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useTeamForm } from '@/screens/shared/teamInfo/useTeamForm';
import { isExistRequiredTeamInfo } from '@/sports/team';
import { useStore } from '@/store/kit/hooks';
import { QuestionnaireTitle } from './QuestionnaireTitle';

/** The questions about the current team that a coupon requires. */
export const QuestionnaireTeam: Screen = ({ actions, navigator, route }) => {
  const isComplete = useStore(({ team }) => isExistRequiredTeamInfo(team.data));
  const teamName = useStore(({ team }) => team.data.name);
  useTeamForm();
  const { save } = useSave({
    keys: ['team', 'files'],
    isApart: true,
    // With coupon, questionnaireUser and questionnaireTeam open, the filter below counts 2, and
    // popN(2) ends on the coupon.
    send: () => actions.updateTeam('coupon'),
    closes: 'never',
    // Not to the coupons by their route: a form that was left can be continued from any page.
    onSaved: () =>
      navigator.popN(navigator.getCurrentRoutes().filter(({ name }) => name.startsWith('questionnaire')).length),
  });
  // As long as something required is missing, the right side stays empty.
  useTopBar({ right: isComplete ? [{ text: 'sendNavButton' }] : [], onPressAction: save });
  return (
    <Form>
      {route.name === 'questionnaireSecond' && <ProgressBar denominator={2} molecule={2} />}
      <QuestionnaireTitle text="inputQuestionnaireTeam" />
      <Section title={{ text: t('questionnaireTeamInfo', { teamName }) }}>
        <RequiredTeamInfoForm />
      </Section>
    </Form>
  );
};
