import type { TeamMemberRecord } from '@/api/records';
import { confirm } from '@/components/ask';
import { PersonRow } from '@/components/ItemRow';
import { List } from '@/components/List';
import { SwipeRow } from '@/components/SwipeRow';
import { t } from '@/i18n/t';
import { loadMember } from '@/screens/kit/roads/openMember';
import type { Screen } from '@/screens/kit/screen';
import { useStore } from '@/store/kit/use';

/** The user's family in the team, which they can change, or that of another member. */
export const FamilyMembers: Screen = ({ actions, getState, navigator }) => {
  const family = useStore(({ myFamilyMembers }) => myFamilyMembers);
  const isMine = family.showAddMyFamily;

  /** Beneath a list that a profile opened lies that profile, which then shows the relative. */
  const open = (id: number) => {
    loadMember(actions, id, getState());
    if (getState().myFamilyMembers.from === 'teamMember') {
      actions.setMyFamilyMembersFrom('');
      return navigator.pop();
    }
    actions.setTeamMemberFrom('family');
    return navigator.push('teamMember');
  };
  const add = () => {
    void actions.fetchTeamMembersWithoutMyFamily();
    void navigator.push('addMyFamilyMembers');
  };
  const reload = () =>
    isMine ? actions.fetchMyFamilyMembers() : actions.fetchFamilyMembers(getState().teamMember.data.id ?? 0);
  const remove = (member: TeamMemberRecord) =>
    confirm(
      t('deleteMyFamilyConfirm'),
      () => {
        actions.change('teamMember.formData', member);
        void actions.deleteMyFamilyMember();
      },
      { danger: true },
    );
  return (
    <List
      of={family}
      rows={family.data}
      row={(member) => (
        <SwipeRow name="delete" disabled={!isMine} onPress={() => remove(member)}>
          <PersonRow person={member} onPress={() => open(member.id)} />
        </SwipeRow>
      )}
      empty={{ title: 'emptyMyFamilyMembersTitle', ...(isMine && invitation) }}
      onAdd={isMine ? add : undefined}
      onRefresh={reload}
    />
  );
};

const invitation = { content: 'emptyMyFamilyMembersContent', button: 'emptyMyFamilyMembersButtonText' } as const;
