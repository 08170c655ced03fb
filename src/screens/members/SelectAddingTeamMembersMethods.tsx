import { Text } from 'react-native';
import { Form } from '@/components/Form';
import { t } from '@/i18n/t';
import { SelectAddingTeamMembers } from '@/screens/kit/invitations/SelectAddingTeamMembers';
import type { Screen } from '@/screens/kit/screen';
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
