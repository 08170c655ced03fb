/*
 * Shows the signed-in user in a row that stays put above a scrolling list of the other members.
 * Both parts are cut from one store entry, `teamMembers`, which pickers search as well. That is
 * why the screen fetches at its first focus and again whenever it gets the focus while a query is
 * set.
 */
import { StyleSheet, View } from 'react-native';
import type { TeamMemberRecord } from '@/api/records';
import { List } from '@/components/lists/List';
import { toMemberGroups } from '@/components/lists/toMemberGroups';
import { PersonRow } from '@/components/rows/ItemRow';
import { useOnFirstFocus, useOnFocus } from '@/navigation/focus';
import { openMember } from '@/navigation/openers/openMember';
import type { Screen } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import { isAdministrator } from '@/store/shared/selectors';
import { column } from '@/theme/layoutMetrics';
import { styles } from '@/theme/theme';

/** Everybody in the team: the user first, then the others grouped by member type. */
export const TeamMembers: Screen = (props) => {
  const s = useStyles();
  const { actions, getState, navigator } = props;
  useOnFirstFocus(actions.fetchTeamMembers);
  useOnFocus(() => getState().teamMembers.query && actions.fetchTeamMembers()); // a picker has searched the list
  const members = useStore(({ teamMembers }) => teamMembers);
  const userId = useStore(({ auth }) => auth.user?.id);
  const isAdmin = useStore(isAdministrator);

  const groups = toMemberGroups(members.data);
  // Undefined as long as the data hold no row with the user's id, for example before anything has
  // loaded; the fixed row is then left out.
  const me = groups.flatMap(({ rows }) => rows).find((member) => member.userId === userId);
  // A group keeps its title even if the user was its only row.
  const others = groups.map(({ title, rows }) => ({ title, rows: rows.filter((member) => member.userId !== userId) }));

  const add = () => void navigator.push('selectAddingTeamMembersMethods');
  const row = (member: TeamMemberRecord) => (
    <PersonRow
      person={member}
      mark={member.role === 'administrator' ? 'security' : undefined}
      onPress={() => openMember(props, { teamMemberId: member.id })}
    />
  );
  // The fixed row is held back only while a load is running and none has succeeded yet, so a later
  // refresh doesn't make it vanish.
  return (
    <>
      {me && (members.loaded || !members.loading) && <View style={s.me}>{row(me)}</View>}
      <List
        of={members}
        groups={others}
        row={row}
        empty={{ title: 'emptyTeamMembersTitle', ...(isAdmin && emptyAction) }}
        onAdd={isAdmin ? add : undefined}
        onRefresh={actions.fetchTeamMembers}
      />
    </>
  );
};

const emptyAction = { content: 'emptyTeamMembersContent', button: 'emptyTeamMembersButtonText' } as const;

const useStyles = styles((colors) => ({
  me: {
    ...column,
    overflow: 'hidden', // clips the row's top border
    borderBottomWidth: StyleSheet.hairlineWidth, // the others scroll below it
    borderBottomColor: colors.divider,
  },
}));
