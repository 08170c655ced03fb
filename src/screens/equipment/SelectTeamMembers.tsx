/*
 * Lists the team's members and writes the chosen one into the equipment form data, then goes back
 * to the form. The form reads the same two fields, so the choice shows there without a callback.
 */
import type { TeamMemberRecord } from '@/api/records';
import { List } from '@/components/lists/List';
import { toMemberGroups } from '@/components/lists/toMemberGroups';
import { PersonRow } from '@/components/rows/ItemRow';
import { useOnFirstFocus } from '@/navigation/focus';
import type { Screen } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';

/** Picks the owner in the equipment form. A second tap deselects. */
export const SelectTeamMembers: Screen = ({ actions, navigator }) => {
  useOnFirstFocus(actions.fetchTeamMembers);
  const members = useStore((s) => s.teamMembers);
  const owner = useStore((s) => s.equipment.formData.teamMemberId);
  const choose = ({ id, userName }: TeamMemberRecord) => {
    const isOwner = id === owner;
    // With owner 7, a tap on 7 stores 0 and an empty name, while a tap on 9 stores 9 and that
    // member's name. Both fields must change together, or the form would show one member and save
    // another.
    actions.change('equipment.formData.teamMemberId', isOwner ? 0 : id);
    actions.change('equipment.formData.memberName', isOwner ? '' : userName);
    void navigator.pop();
  };
  return (
    <List
      of={members}
      groups={toMemberGroups(members.data)}
      row={(member) => <PersonRow person={member} selected={member.id === owner} onPress={() => choose(member)} />}
      empty={{ title: 'emptyTeamMembersTitle' }}
      onRefresh={actions.fetchTeamMembers}
    />
  );
};
