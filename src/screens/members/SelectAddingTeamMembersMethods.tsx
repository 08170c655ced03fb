/*
 * Puts a question above the shared choice of ways to add members. The whole screen context is
 * passed on, so the choice itself does the navigating and this screen keeps no state.
 */
import { Text } from 'react-native';
import { Form } from '@/components/layout/Form';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { SelectAddingTeamMembers } from '@/screens/shared/invitations/SelectAddingTeamMembers';
import { styles } from '@/theme/theme';

/** Asks how to add members. */
export const SelectAddingTeamMembersMethods: Screen = (props) => {
  const s = useStyles();
  return (
    <Form>
      <Text style={s.question}>{t('selectAddingTeamMembersMethod')}</Text>
      <SelectAddingTeamMembers {...props} />
    </Form>
  );
};

const useStyles = styles((colors) => ({
  question: { padding: 24, fontSize: 16, lineHeight: 23, textAlign: 'center', color: colors.primaryText },
}));
