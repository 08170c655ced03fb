/*
 * Shows the team picked in the search and lets the user join it after a confirmation. The route's
 * team is put into the store by prepare, and the screen then reads it from there. A demo team is
 * joined directly through a save, while any other gets an application that its side has yet to
 * answer.
 */
import { Text, View } from 'react-native';
import type { TeamRecord } from '@/api/records';
import { Button } from '@/components/buttons/Button';
import { confirm } from '@/components/dialogs/dialogs';
import { TeamLogo } from '@/components/icons/TeamLogo';
import { Form, Section } from '@/components/layout/Form';
import { ValueRow } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useStore } from '@/store/kit/hooks';
import { styles } from '@/theme/theme';

/** A team from the search, with a button to join it. */
export const JoinTeam: Screen<{ team: TeamRecord }> = ({ actions, navigator }) => {
  const s = useStyles();
  const team = useStore((state) => state.team.data);
  // Members get no join button, so they can't apply to their own team.
  const isMine = useStore(({ myTeams }) => myTeams.data.some(({ id }) => id === team.id));
  const isDemo = team.teamType === 'demo';
  // The save doesn't close the screen by itself; onSaved returns to the first screen instead, and
  // does so only once joining has worked.
  const { save: joinDemo } = useSave({
    keys: ['team'],
    send: () => actions.joinDemoTeam(team),
    closes: 'never',
    onSaved: () => navigator.popToTop(),
  });
  const apply = () => {
    // Removes the mark left by an earlier application before the new one is sent.
    actions.omit('teamMemberApplication', 'created');
    // The application isn't awaited: the user is taken back to the first screen while it is still
    // under way.
    void actions.createTeamMemberApplication(team);
    actions.toggleAuthScene(false);
    void actions.refreshPosts();
    return navigator.popToTop();
  };
  const ask = () =>
    isDemo ? confirm(t('joinDemoTeamConfirmation'), joinDemo) : confirm(t('joinTeamConfirmation'), apply);
  return (
    <Form>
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
          <Button text={isDemo ? 'joinDemoTeam' : 'join'} onPress={ask} />
        </View>
      )}
    </Form>
  );
};
JoinTeam.prepare = ({ actions, route }) => actions.selectTeam(route.team);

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
