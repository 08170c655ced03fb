import { messageOf } from '@/api/errors';
import { Form, Section } from '@/components/Form';
import { ProgressBar } from '@/components/ProgressBar';
import { RequiredTeamInfoForm } from '@/components/RequiredTeamInfoForm';
import { snackbar } from '@/components/snackbar';
import { t } from '@/i18n/t';
import type { Screen } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { isExistRequiredTeamInfo } from '@/sports/team';
import { useStore } from '@/store/kit/use';
import { QuestionnaireTitle } from './QuestionnaireTitle';

/** What a coupon asks of the current team. */
export const QuestionnaireTeam: Screen = ({ actions, getState, navigator, route }) => {
  const isComplete = useStore(({ team }) => isExistRequiredTeamInfo(team.data));
  const isSaving = useStore(({ team }) => team.updating);
  const teamName = useStore(({ team }) => team.data.name);
  const send = async () => {
    await actions.updateTeam('coupon');
    const { error } = getState().team;
    if (error) snackbar(messageOf(error));
    await actions.fetchTeam();
    void navigator.popToRoute('coupon');
  };
  useTopBar({ right: isComplete ? [{ text: 'sendNavButton', disabled: isSaving }] : [], onPressAction: send });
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
