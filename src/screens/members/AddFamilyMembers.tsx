/*
 * Lets the user tick team members outside the family and add them in one go, or open the form for
 * a new one. The ticks live in the store, on the rows of teamMembersWithoutMyFamily, so the list,
 * the done button and the save all work from the same data.
 */
import { View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { Section } from '@/components/layout/Form';
import { List } from '@/components/lists/List';
import { toMemberGroups } from '@/components/lists/toMemberGroups';
import { PersonRow } from '@/components/rows/ItemRow';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useStore } from '@/store/kit/hooks';
import type { MemberRow, MemberSection } from '@/store/teams/memberGroups';

/** Adds existing members, or a new one, to the user's family. */
export const AddFamilyMembers: Screen = ({ actions, navigator }) => {
  const members = useStore(({ teamMembersWithoutMyFamily }) => teamMembersWithoutMyFamily);
  // The rows are grouped by kind, so every group is searched. The done button is there only while
  // at least one row is ticked.
  const hasChosen = Object.values(members.data).some((rows) => rows.some(({ selected }) => selected));
  const { save } = useSave({
    keys: ['teamMembersWithoutMyFamily'],
    send: actions.addMyFamilyMembers,
    closes: 'atOnce',
  });
  useTopBar({ right: hasChosen ? [{ text: 'doneNavButton' }] : [], onPressAction: save });

  // Finds the row's group by object identity and passes on its index within that group: the second
  // row of a group gives 1. A copy of the row would match nothing, so the list has to hand back
  // the very objects from members.data.
  const toggle = (member: MemberRow) => {
    for (const [kind, rows] of Object.entries(members.data))
      if (rows.includes(member)) actions.selectTeamMemberWithoutMyFamily(rows.indexOf(member), kind as MemberSection);
  };
  return (
    <List
      of={members}
      groups={toMemberGroups(members.data)}
      top={
        <>
          <View style={{ paddingTop: 24 }}>
            <Button
              text="addMyFamilyMemberBtnTxt"
              onPress={() => navigator.showModal('addTeamMember', { addAs: 'family' })}
            />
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
// Clears before it fetches, and returns the fetch so that the caller can follow it.
AddFamilyMembers.prepare = ({ actions }) => {
  actions.clearTeamMembersWithoutMyFamily(); // the reply would take out what is ticked in the earlier rows
  return actions.fetchTeamMembersWithoutMyFamily();
};
