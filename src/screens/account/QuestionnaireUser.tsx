import { Form, Section } from '@/components/Form';
import { ProgressBar } from '@/components/ProgressBar';
import type { Screen } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { isExistRequiredTeamInfo } from '@/sports/team';
import { useStore } from '@/store/kit/use';
import { PersonalRows } from './PersonalRows';
import { QuestionnaireTitle } from './QuestionnaireTitle';
import { saves } from './save';

/** What a coupon asks of the user; where the team has still to tell something too, that comes next. */
export const QuestionnaireUser: Screen = (screen) => {
  const { actions, navigator, route } = screen;
  const isComplete = useStore(({ auth }) => !!(auth.formData?.birthday && auth.formData.gender));
  const isSaving = useStore(({ auth }) => !!auth.updating);
  const isLast = useStore(({ currentTeam }) => isExistRequiredTeamInfo(currentTeam));
  const send = async () => {
    await saves(screen, actions.updateUser); // what was refused is said, since this page closes
    if (isLast) void navigator.pop();
    else void navigator.push('questionnaireTeam');
  };
  useTopBar({
    right: isComplete ? [{ text: isLast ? 'sendNavButton' : 'nextNavButton', disabled: isSaving }] : [],
    onPressAction: send,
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
