import { Text, View } from 'react-native';
import { getErrorMessage } from '@/api/errors';
import { Button } from '@/components/buttons/Button';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { Avatar, avatarURL } from '@/components/icons/Avatar';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { answerOf } from '@/store/events/answers';
import type { FamilyAnswer } from '@/store/events/myFamilyAttendances';
import { useStore } from '@/store/kit/hooks';
import { styles } from '@/theme/theme';
import { AnswerButton } from './AnswerButton';
import { remindOfEquipment } from './remindOfEquipment';

type Props = Pick<ScreenContext, 'actions' | 'getState'> & { eventId: number };

/** The user's attendance buttons, or a row of them for each family member in the team. */
export function Answers(props: Props) {
  const { actions, eventId } = props;
  const s = useStyles();
  const hasFamily = useStore(({ currentTeam }) => !!currentTeam.familyMembersCount);
  const { loaded, error } = useStore(({ attendance, myFamilyAttendances }) => {
    const answers = hasFamily ? myFamilyAttendances : attendance;
    return { loaded: answers.loaded, error: answers.error };
  });
  if (loaded) return hasFamily ? <Family {...props} /> : <Own {...props} />;
  if (!error) return <LoadingSpinner small />;
  return (
    <View>
      <Text style={s.error}>{getErrorMessage(error)}</Text>
      <Button
        type="flat"
        text="retry"
        onPress={() => (hasFamily ? actions.fetchMyFamilyAttendances(eventId) : actions.fetchAttendance(eventId))}
      />
    </View>
  );
}

function Own({ eventId, actions, getState }: Props) {
  const s = useStyles();
  const answer = useStore(({ attendance: { creating, data } }) => (creating || data.id ? data.going : undefined));
  const press = async (going: boolean) => {
    const { loading, data } = getState().attendance;
    if (loading) return;
    const outcome = await (data.id ? actions.updateAttendance : actions.createAttendance)(eventId, going);
    if (outcome.ok) remindOfEquipment(data.requiredEquipments ?? [], !!answerOf(outcome.data));
  };
  return (
    <View style={s.own}>
      <AnswerButton going hasText answer={answer} onPress={press} />
      <AnswerButton going={false} hasText answer={answer} onPress={press} />
    </View>
  );
}

function Family(props: Props) {
  const s = useStyles();
  const people = useStore(({ myFamilyAttendances }) => myFamilyAttendances.data);
  return (
    <View>
      <View style={s.line}>
        <View style={s.name} />
        <Text style={s.head}>{t('going')}</Text>
        <Text style={s.head}>{t('notgoing')}</Text>
      </View>
      {people.map((person) => (
        <FamilyMember key={person.teamMemberId} person={person} {...props} />
      ))}
    </View>
  );
}

function FamilyMember({ person, eventId, actions, getState }: Props & { person: FamilyAnswer }) {
  const s = useStyles();
  const { teamMemberId, userName, userProfileImage, requiredEquipments } = person;
  const answer = person.going.Valid ? person.going.Bool : undefined;
  const press = async (going: boolean) => {
    const row = getState().myFamilyAttendances.data.find((one) => one.teamMemberId === teamMemberId);
    if (!row || row.isSending) return;
    const save = row.id ? actions.updateMyFamilyAttendance : actions.createMyFamilyAttendance;
    const outcome = await save(eventId, row, going);
    if (outcome.ok) remindOfEquipment(requiredEquipments, !!answerOf(outcome.data));
  };
  return (
    <View style={s.line}>
      <Avatar picture={avatarURL(userProfileImage)} />
      <Text numberOfLines={2} style={s.name}>
        {userName}
      </Text>
      <AnswerButton going of={userName} answer={answer} onPress={press} />
      <AnswerButton going={false} of={userName} answer={answer} onPress={press} />
    </View>
  );
}

const useStyles = styles((colors) => ({
  error: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: colors.secondaryText },
  own: { flexDirection: 'row', justifyContent: 'center', gap: 32 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 40 },
  name: { flex: 1, fontSize: 16, lineHeight: 21, color: colors.primaryText },
  head: { width: 72, fontSize: 12, lineHeight: 16, textAlign: 'center', color: colors.secondaryText },
}));
