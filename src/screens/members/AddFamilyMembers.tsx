import { View } from 'react-native';
import { Button } from '@/components/Button';
import { Section } from '@/components/Form';
import { PersonRow } from '@/components/ItemRow';
import { List } from '@/components/List';
import { memberGroups } from '@/components/memberGroups';
import type { Screen } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { useSave } from '@/screens/kit/useSave';
import { useStore } from '@/store/kit/use';
import type { Section as Kind, MemberRow } from '@/store/teams/memberGroups';

/** Adds existing members, or a new one, to the user's family. */
export const AddFamilyMembers: Screen = ({ actions, navigator }) => {
  const members = useStore(({ teamMembersWithoutMyFamily }) => teamMembersWithoutMyFamily);
  const hasChosen = Object.values(members.data).some((rows) => rows.some(({ selected }) => selected));
  const { save } = useSave({
    keys: ['teamMembersWithoutMyFamily'],
    send: actions.addMyFamilyMembers,
    closes: 'atOnce',
  });
  useTopBar({ right: hasChosen ? [{ text: 'doneNavButton' }] : [], onPressAction: save });

  const toggle = (member: MemberRow) => {
    for (const [kind, rows] of Object.entries(members.data))
      if (rows.includes(member)) actions.selectTeamMemberWithoutMyFamily(rows.indexOf(member), kind as Kind);
  };
  const addNew = () => {
    actions.clearTeamMemberFormData();
    actions.clearFiles();
    actions.change('teamMember.formData.addAs', 'family');
    actions.change('teamMember.formData.isMyFamily', true);
    void navigator.showModal('addTeamMember');
  };
  return (
    <List
      of={members}
      groups={memberGroups(members.data)}
      top={
        <>
          <View style={{ paddingTop: 24 }}>
            <Button text="addMyFamilyMemberBtnTxt" onPress={addNew} />
          </View>
          <Section title="addMyFamilyMembersFromExistingTeamMembers" />
        </>
      }
      row={(member) => <PersonRow person={member} selected={!!member.selected} onPress={() => toggle(member)} />}
      empty={{ title: 'emptyTeamMembersWithoutMyFamilyTitle' }}
      onRefresh={actions.fetchTeamMembersWithoutMyFamily}
    />
  );
};
