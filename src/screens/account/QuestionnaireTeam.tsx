import { Form, Section } from '@/components/Form';
import { ProgressBar } from '@/components/ProgressBar';
import { RequiredTeamInfoForm } from '@/components/RequiredTeamInfoForm';
import { t } from '@/i18n/t';
import type { Screen } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { useSave } from '@/screens/kit/useSave';
import { isExistRequiredTeamInfo } from '@/sports/team';
import { useStore } from '@/store/kit/use';
import { QuestionnaireTitle } from './QuestionnaireTitle';

/** The questions about the current team that a coupon requires. */
export const QuestionnaireTeam: Screen = ({ actions, navigator, route }) => {
  const isComplete = useStore(({ team }) => isExistRequiredTeamInfo(team.data));
  const teamName = useStore(({ team }) => team.data.name);
  const { save, isSaving } = useSave({
    keys: ['team'],
    send: () => actions.updateTeam('coupon'),
    closes: 'never',
    async onSaved() {
      await actions.fetchTeam();
      void navigator.popToRoute('coupon');
    },
  });
  useTopBar({ right: isComplete ? [{ text: 'sendNavButton', disabled: isSaving }] : [], onPressAction: save });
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
