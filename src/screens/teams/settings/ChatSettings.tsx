/*
 * Lets the user choose between member and administrator as the value of manageChatRoom. The choice
 * goes into the form's team.data in the store, and nothing is sent until the top bar's action
 * calls updateTeam.
 */
import { ChoiceRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useTeamForm } from '@/screens/shared/teamInfo/useTeamForm';

/** Who may open and delete the team's chat rooms. */
export const ChatSettings: Screen = ({ actions }) => {
  useTeamForm();
  // Saves with the same keys and the same request as TeamInfo, because both screens edit
  // team.data.
  const { save } = useSave({ keys: ['team', 'files'], send: () => actions.updateTeam(), closes: 'atOnce' });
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
