import { Form, Section } from '@/components/Form';
import { ChoiceRow } from '@/components/fields';
import { t } from '@/i18n/t';
import type { Screen } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';

/** Who may open and delete the team's chat rooms. */
export const ChatSettings: Screen = ({ actions, navigator }) => {
  useTopBar({
    onPressAction() {
      void actions.updateTeam();
      return navigator.pop();
    },
  });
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
