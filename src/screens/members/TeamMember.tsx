/*
 * Shows a member's profile with details, statistics and biography, found by member id or by user
 * id. The store has one `teamMember` record for all profiles, so `useOwnRecord` decides whether it
 * belongs to this route before anything is drawn. `Details` and the statistics get no member from
 * here, and `Details` reads the same record itself. The record's `from` mark works with the one in
 * `FamilyMembers`: each screen sets the other's mark before opening it, so that going back and
 * forth replaces screens and doesn't pile them up.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { Text, View } from 'react-native';
import { ActionButton } from '@/components/buttons/ActionButton';
import { ProfileHead } from '@/components/cards/ProfileHead';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { avatarURL } from '@/components/icons/Avatar';
import { Section } from '@/components/layout/Form';
import { useLateContent } from '@/components/layout/lateContent';
import { ScrollView } from '@/components/layout/ScrollView';
import { LinkRow, ValueRow } from '@/components/rows/Row';
import { Tabs } from '@/components/tabs/Tabs';
import { t } from '@/i18n/t';
import { fetchProfile, type MemberId } from '@/navigation/openers/openMember';
import type { Screen } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { askForReview } from '@/platform/storeReview';
import { useStore } from '@/store/kit/hooks';
import { subjectForUser } from '@/store/shared/loadedMember';
import { isAdministrator } from '@/store/shared/selectors';
import { column, layoutMetrics } from '@/theme/layoutMetrics';
import { styles } from '@/theme/theme';
import { schedulePrompt } from '@/utils/schedulePrompt';
import { EmailRow } from './EmailRow';
import { loadFamily } from './loadFamily';
import { isMe, mayEdit } from './rights';
import { MemberStats } from './stats/MemberStats';

export const TeamMember: Screen<MemberId & { fromNewNotification?: boolean }> = ({
  actions,
  getState,
  navigator,
  route,
}) => {
  const s = useStyles();
  const { data: member, loading, loaded, updating, error } = useStore(({ teamMember }) => teamMember);
  const load = () => fetchProfile(actions, route, getState());
  // A route with a `userId` doesn't know the member's id, so the subject is worked out from that
  // id and the loaded member. A `teamMemberId` can be compared as it is.
  const subject = 'userId' in route ? subjectForUser(route.userId, member) : route.teamMemberId;
  const isOwn = useOwnRecord('teamMember', subject, { load });
  const isEditable = useStore(mayEdit);
  // Counts from 0 in the order of the `Tabs` items: 0 is the latest statistics, 1 the career and 2
  // the biography.
  const [tab, setTab] = useState(0);

  // An effect event sees the current route without being a dependency, so the effect below can
  // keep its empty list and run on mount.
  const offerReview = useEffectEvent(() => {
    if (!route.fromNewNotification) return;
    // Team and user are taken now, not when the prompt is due 3000 ms later, so a change of team
    // in between doesn't alter what is asked about.
    const { currentTeam: team, auth } = getState();
    const asking = { screen: 'notification', team, user: { id: auth.user?.id } };
    schedulePrompt(3000, () => askForReview('clickedNotificationNewMember', asking));
  });
  useEffect(() => offerReview(), []);

  // Does nothing while the record has no id, as the editor couldn't tell whom to load.
  const edit = () => member.id && navigator.showModal('editTeamMember', { teamMemberId: member.id });
  /** Profiles and family lists open each other, so the new list replaces the one that opened this profile. */
  const openFamily = () => {
    // This and the mark below are read before the actions that follow change the store.
    const isMine = isMe(getState());
    const isFromFamily = getState().teamMember.from === 'family';
    // Takes away this profile and the family list under it. From list A, profile B and then B's
    // family, the stack ends with B's family on top of whatever was below A.
    if (isFromFamily) void navigator.popN(2);
    actions.setTeamMemberFrom('');
    actions.setMyFamilyMembersFrom(isFromFamily ? '' : 'teamMember');
    // For the user's own profile the id is left out, which makes `FamilyMembers` show the list
    // that can be changed.
    const familyOf = isMine ? undefined : member.id;
    loadFamily(actions, familyOf);
    return navigator.push('familyMembers', { teamMemberId: familyOf });
  };

  // The full spinner is for a first load or a record of someone else. A reload of a loaded profile
  // leaves the page standing.
  if (!isOwn || (loading && !loaded)) return <LoadingSpinner />;
  // Once there is a profile to show, a failed reload doesn't replace it with the error.
  if (error && !loaded)
    return <ErrorView error={error} buttonText="retry" handleOnPress={load} category="error" navigator={navigator} />;
  // The sticky index counts children from 0: head, `Details`, gap, and `Tabs` at 3. The gap's
  // `View` is there even without its spinner, so the count holds and the tabs don't jump. A child
  // added above the tabs needs a new index.
  return (
    <>
      <ScrollView style={s.page} contentContainerStyle={[column, isEditable && s.clear]} stickyHeaderIndices={[3]}>
        <ProfileHead
          name={member.userName}
          picture={avatarURL(member.userProfileImage)}
          detail={member.position}
          number={member.number}
        />
        <Details onPressFamily={openFamily} />
        <View style={s.gap}>{updating && <LoadingSpinner small />}</View>
        <Tabs items={[t('LATESTSTATS'), t('CAREERSTATS'), t('BIOGRAPHY')]} selected={tab} onSelect={setTab} />
        {tab === 0 && <MemberStats />}
        {tab === 1 && <MemberStats isCareer />}
        {tab === 2 && <Text style={[s.bio, !member.bio && s.noBio]}>{member.bio || t('label.noBiography')}</Text>}
      </ScrollView>
      {isEditable && <ActionButton name="edit" icon="edit" onPress={edit} />}
    </>
  );
};

function Details({ onPressFamily }: { onPressFamily: () => unknown }) {
  const member = useStore(({ teamMember }) => teamMember.data);
  const isAdmin = useStore(isAdministrator);
  // Other members don't get to see the address, even where the record has one.
  const hasEmail = isAdmin && !!member.userEmail;
  useLateContent(hasEmail); // a save's reply can add or take away the row
  // The family row is chosen with a ternary, because `&&` on a count of 0 would hand the 0 itself
  // to React Native to draw. Role and type are translated if present, so `t` isn't called with an
  // empty key.
  return (
    <Section menu>
      {hasEmail && <EmailRow address={member.userEmail} />}
      <ValueRow label="role" value={member.role && t(member.role)} />
      <ValueRow label="memberType" value={member.memberType && t(member.memberType)} />
      {member.familyMembersCount ? (
        <LinkRow label="myFamilyMembers" value={`${member.familyMembersCount}`} onPress={onPressFamily} />
      ) : null}
    </Section>
  );
}

/**
 * `clear` is added just for those who may edit, and leaves room at the end of the page for the
 * floating button.
 */
const useStyles = styles((colors) => ({
  page: { flex: 1, backgroundColor: colors.background },
  gap: { height: 20, justifyContent: 'center' }, // as high as the spinner
  clear: { paddingBottom: layoutMetrics.actionButtonPaddingBottom },
  bio: { padding: 16, fontSize: 16, lineHeight: 24, color: colors.primaryText },
  noBio: { paddingVertical: 24, textAlign: 'center', color: colors.secondaryText },
}));
