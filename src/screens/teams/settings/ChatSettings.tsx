import { Form, Section } from '@/components/Form';
import { ChoiceRow } from '@/components/fields';
import { t } from '@/i18n/t';
import type { Screen } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { useSave } from '@/screens/kit/useSave';

/** Who may open and delete the team's chat rooms. */
export const ChatSettings: Screen = ({ actions }) => {
  const { save } = useSave({ keys: ['team'], send: () => actions.updateTeam(), closes: 'atOnce' });
  useTopBar({ onPressAction: save });
  return (
    <Form>
      <Section>
        <ChoiceRow
          model="team.data.manageChatRoom"
          label="manageChatRoom"
          choices={[
            ['member', t('member')],
            ['administrator', t('administrator')],
          ]}
        />
      </Section>
    </Form>
  );
};
