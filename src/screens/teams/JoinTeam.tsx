import { useState } from 'react';
import { Text, View } from 'react-native';
import { messageOf } from '@/api/errors';
import { confirm, snackbar } from '@/components/ask';
import { Button } from '@/components/Button';
import { Form, Section } from '@/components/Form';
import { ValueRow } from '@/components/Row';
import { TeamLogo } from '@/components/TeamLogo';
import { t } from '@/i18n/t';
import type { Screen, ScreenProps } from '@/screens/kit/screen';
import { useStore } from '@/store/kit/use';
import { styles } from '@/theme/theme';

/** A team that was found, with the way into it. */
export const JoinTeam: Screen = (props) => {
  const { actions, navigator, getState } = props;
  const s = useStyles();
  const isLoading = useStore(({ team }) => team.loading);
  const team = useStore((state) => state.team.data);
  const isMine = useStore(({ myTeams }) => myTeams.data.some(({ id }) => id === team.id));
  const isDemo = team.teamType === 'demo';
  const [isJoining, setJoining] = useState(false);
  const joinDemo = async () => {
    setJoining(true);
    await actions.joinDemoTeam();
    setJoining(false);
    const { error } = getState().teamMember; // the first team has come with all of its own: nothing says "created" now
    if (error) return snackbar(messageOf(error));
    actions.toggleAuthScene(false);
    return navigator.popToTop();
  };
  const ask = () =>
    isDemo ? confirm(t('joinDemoTeamConfirmation'), joinDemo) : confirm(t('joinTeamConfirmation'), () => apply(props));
  return (
    <Form busy={isLoading}>
      <View style={s.head}>
        <TeamLogo logo={team.logo} name={team.name} size={80} />
        <Text role="heading" style={s.name}>
          {team.name}
        </Text>
      </View>
      <Section menu>
        <ValueRow label="teamId" value={String(team.id ?? '')} />
        <ValueRow label="sport" value={team.sportName} />
        <ValueRow label="city" value={team.city} />
        <ValueRow label="numOfMembers" value={String(team.membersCount ?? '')} />
      </Section>
      {!isMine && (
        <View style={s.join}>
          <Button text={isDemo ? 'joinDemoTeam' : 'join'} busy={isJoining} onPress={ask} />
        </View>
      )}
    </Form>
  );
};

/** Sent before the screen closes: a request that fails afterwards is told with a way to send it again. */
function apply({ actions, navigator }: ScreenProps) {
  actions.omit('teamMemberApplication', 'created');
  void actions.createTeamMemberApplication();
  actions.toggleAuthScene(false);
  void actions.refreshPosts();
  return navigator.popToTop();
}

const useStyles = styles((colors) => ({
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    padding: 16,
    backgroundColor: colors.content,
  },
  name: { flex: 1, fontSize: 20, lineHeight: 27, color: colors.primaryText },
  join: { marginTop: 24 },
}));
