/*
 * Asks for birthday and gender, saves them, and then either closes or goes on to the team's
 * questions. One flag, whether the current team already has its required info, decides both the
 * button's text and the step after the save, so the two agree.
 */
import { ProgressBar } from '@/components/feedback/ProgressBar';
import { Form, Section } from '@/components/layout/Form';
import type { Screen } from '@/navigation/screen';
import { useRecordForm } from '@/navigation/useRecordForm';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { isExistRequiredTeamInfo } from '@/sports/team';
import { useStore } from '@/store/kit/hooks';
import { PersonalRows } from './PersonalRows';
import { QuestionnaireTitle } from './QuestionnaireTitle';

/** The questions about the user that a coupon requires. The team's questions follow if they are open too. */
export const QuestionnaireUser: Screen = ({ actions, navigator, route }) => {
  // The 'unspecified' choice has an empty value and counts as missing, so it takes the button
  // away.
  const isComplete = useStore(({ auth }) => !!(auth.formData?.birthday && auth.formData.gender));
  const isLast = useStore(({ currentTeam }) => isExistRequiredTeamInfo(currentTeam));
  useRecordForm('auth', undefined, { fill: actions.setUserFormData, load: actions.fetchMeOnly });
  const { save } = useSave({
    keys: ['auth.formData'],
    send: actions.updateUser,
    closes: 'never',
    // push keeps this page underneath, which is why QuestionnaireTeam pops by count and not just
    // itself.
    onSaved: () => (isLast ? navigator.pop() : navigator.push('questionnaireTeam')),
  });
  useTopBar({
    right: isComplete ? [{ text: isLast ? 'sendNavButton' : 'nextNavButton' }] : [],
    onPressAction: save,
  });
  return (
    <Form>
      {route.name === 'questionnaireFirst' && <ProgressBar denominator={2} molecule={1} />}
      <QuestionnaireTitle text="inputQuestionnaireAccount" />
      <Section title="questionnaireAccountInfo">
        <PersonalRows form="auth.formData" />
      </Section>
    </Form>
  );
};
