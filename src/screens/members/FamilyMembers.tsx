/*
 * Lists a family from the store's single `myFamilyMembers` record and opens the profile of the
 * person pressed. The user's own family can also be added to and deleted from, while another
 * member's is just shown. Because profiles and family lists lead to each other, a `from` mark in
 * the store says what opened this list, and `open` uses it to keep the stack from growing.
 */
import type { TeamMemberRecord } from '@/api/records';
import { confirm } from '@/components/dialogs/dialogs';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { List } from '@/components/lists/List';
import { PersonRow } from '@/components/rows/ItemRow';
import { SwipeRow } from '@/components/rows/SwipeRow';
import { t } from '@/i18n/t';
import { loadMember } from '@/navigation/openers/openMember';
import type { Screen } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { useStore } from '@/store/kit/hooks';
import { MY_FAMILY } from '@/store/teams/memberGroups';
import { loadFamily } from './loadFamily';

/** The family of the route's `teamMemberId`, or without one the user's own, which they can change. */
export const FamilyMembers: Screen<{ teamMemberId?: number }> = ({ actions, getState, navigator, route }) => {
  const { teamMemberId } = route;
  const isMine = !teamMemberId;
  const family = useStore(({ myFamilyMembers }) => myFamilyMembers);
  const load = () => loadFamily(actions, teamMemberId);
  // Without a `teamMemberId` the record is matched against `MY_FAMILY`, so the user's own list
  // isn't mistaken for another member's.
  const isOwn = useOwnRecord('myFamilyMembers', teamMemberId ?? MY_FAMILY, { load });

  /** Profiles and family lists open each other, so the new profile replaces the one that opened this list. */
  const open = (id: number) => {
    // Has to be read before `setMyFamilyMembersFrom('')` below wipes it. When it is set, two
    // screens go: this list and the profile under it.
    const isFromProfile = getState().myFamilyMembers.from === 'teamMember';
    if (isFromProfile) void navigator.popN(2);
    loadMember(actions, id, getState());
    actions.setMyFamilyMembersFrom('');
    // After the pop no family list lies under the new profile, so its mark is empty. Otherwise the
    // mark is 'family', and the profile can replace both screens in its turn.
    actions.setTeamMemberFrom(isFromProfile ? '' : 'family');
    return navigator.push('teamMember', { teamMemberId: id });
  };
  const add = () => void navigator.push('addMyFamilyMembers');
  const remove = (member: TeamMemberRecord) =>
    confirm(t('deleteMyFamilyConfirm'), () => actions.deleteMyFamilyMember(member), { danger: true });
  // Own and other families share one record, so rows wait until it is the one this route asks for.
  if (!isOwn) return <LoadingSpinner />;
  return (
    <List
      of={family}
      rows={family.data}
      row={(member) => (
        <SwipeRow name="delete" of={member.userName} disabled={!isMine} onPress={() => remove(member)}>
          <PersonRow person={member} onPress={() => open(member.id)} />
        </SwipeRow>
      )}
      empty={{ title: 'emptyMyFamilyMembersTitle', ...(isMine && emptyAction) }}
      onAdd={isMine ? add : undefined}
      onRefresh={load}
    />
  );
};

const emptyAction = { content: 'emptyMyFamilyMembersContent', button: 'emptyMyFamilyMembersButtonText' } as const;
