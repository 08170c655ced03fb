import { useEffect, useEffectEvent, useState } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { ActionButton } from '@/components/ActionButton';
import { snackbar } from '@/components/ask';
import { ErrorView } from '@/components/ErrorView';
import { Section } from '@/components/Form';
import { LinkRow, ValueRow } from '@/components/Row';
import { Spinner } from '@/components/Spinner';
import { Tabs } from '@/components/Tabs';
import { t } from '@/i18n/t';
import { appName } from '@/platform/device';
import { askForReview } from '@/platform/review';
import { reloadMember } from '@/screens/kit/roads/openMember';
import type { Screen } from '@/screens/kit/screen';
import { useStore, useTurnedTrue } from '@/store/kit/use';
import { layoutMetrics } from '@/theme/layoutMetrics';
import { styles } from '@/theme/theme';
import { promptLater } from '@/utils/promptLater';
import { EmailRow } from './EmailRow';
import { ProfileHead } from './ProfileHead';
import { isAdministrator, isMe, mayEdit } from './rights';
import { Stats } from './stats/Stats';

/** One member of the team. Whoever opens it has begun to load the member. */
export const TeamMember: Screen = (props) => {
  const { actions, getState, navigator, route } = props;
  const s = useStyles();
  const { data: member, loading, loaded, error } = useStore(({ teamMember }) => teamMember);
  const isAdmin = useStore(isAdministrator);
  const isEditable = useStore(mayEdit);
  const [tab, setTab] = useState(0);

  const askOnce = useEffectEvent(() => {
    if (!route.fromNewNotification) return;
    const { currentTeam: team, auth } = getState();
    const asking = { screen: 'notification', team, user: { id: auth.user?.id } };
    promptLater(3000, () => askForReview('clickedNotificationNewMember', asking));
  });
  useEffect(() => askOnce(), []);

  useTurnedTrue(
    ({ teamMember }) => teamMember.isRegisterEmail,
    () => {
      snackbar(t('addedTeamMemberMessage', { appName }));
      actions.updateIsRegisterEmail(false);
    },
  );

  const edit = () => {
    actions.clearFiles();
    actions.setTeamMemberFormData();
    void actions.fetchEquipments();
    void navigator.showModal('editTeamMember');
  };
  /** A family and its members lead to each other: there is never more than one page of each. */
  const openFamily = () => {
    const isMine = isMe(getState());
    actions.change('myFamilyMembers.showAddMyFamily', isMine);
    void (isMine ? actions.fetchMyFamilyMembers() : actions.fetchFamilyMembers(member.id ?? 0));
    if (getState().teamMember.from === 'family') {
      actions.setTeamMemberFrom('');
      return navigator.pop();
    }
    actions.setMyFamilyMembersFrom('teamMember');
    return navigator.push('familyMembers');
  };

  if (loading) return <Spinner />;
  if (error && !loaded)
    return (
      <ErrorView
        error={error}
        buttonText="retry"
        handleOnPress={() => reloadMember(props)}
        category="error"
        navigator={navigator}
      />
    );
  return (
    <>
      <ScrollView style={s.page} contentContainerStyle={isEditable && s.clear} stickyHeaderIndices={[3]}>
        <ProfileHead person={member} />
        <Section menu>
          {isAdmin && member.userEmail ? <EmailRow address={member.userEmail} /> : null}
          <ValueRow label="role" value={member.role && t(member.role)} />
          <ValueRow label="memberType" value={member.memberType && t(member.memberType)} />
          {member.familyMembersCount ? (
            <LinkRow label="myFamilyMembers" value={`${member.familyMembersCount}`} onPress={openFamily} />
          ) : null}
        </Section>
        <View style={{ height: 16 }} />
        <Tabs items={[t('LATESTSTATS'), t('CAREERSTATS'), t('BIOGRAPHY')]} selected={tab} onSelect={setTab} />
        {tab === 0 && <Stats />}
        {tab === 1 && <Stats isCareer />}
        {tab === 2 && <Text style={s.bio}>{member.bio}</Text>}
      </ScrollView>
      {isEditable && <ActionButton name="edit" icon="edit" onPress={edit} />}
    </>
  );
};

const useStyles = styles((colors) => ({
  page: { flex: 1, backgroundColor: colors.background },
  clear: { paddingBottom: layoutMetrics.actionButtonPaddingBottom },
  bio: { padding: 16, fontSize: 16, lineHeight: 24, color: colors.primaryText },
}));
