/*
 * Lets the user tick team members for a chat room, one by one or by group. The ticks belong to the
 * screen that uses the picker: the component reports a new list through `onChange`, and
 * `useTickedMembers` turns that list into chat members to save. Ticks record the user's choices,
 * and `members` supplies the starting state for people without one.
 */
import { Pressable, Text } from 'react-native';
import type { ChatMember, TeamMemberRecord } from '@/api/records';
import { Avatar } from '@/components/icons/Avatar';
import { Icon } from '@/components/icons/Icon';
import { type Group, List } from '@/components/lists/List';
import { latestPicks } from '@/components/lists/latestPicks';
import { toMemberGroups } from '@/components/lists/toMemberGroups';
import { PersonRow } from '@/components/rows/ItemRow';
import { useOnFirstFocus } from '@/navigation/focus';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { isTicked, type Tick, toggleTick } from '@/store/kit/ticks';
import { styles, useTheme } from '@/theme/theme';

/** By user id. They hold the members, so that they can be saved while the list isn't loaded. */
export type MemberTicks = readonly Tick<{ id: number; member: ChatMember }>[];

/**
 * Chat members carry the user id as `_id`, so ticks, members and team records can be matched by
 * the same number.
 */
const toChatMember = ({ userId, userName, userProfileImage }: TeamMemberRecord): ChatMember => ({
  _id: userId,
  name: userName,
  avatar: userProfileImage.String,
});

export function useTickedMembers(ticks: MemberTicks) {
  const team = useStore(({ teamMembersWithAccount }) => teamMembersWithAccount);
  // An entry can also say that somebody was unticked, so those are left out. Sorting the filtered
  // copy leaves the caller's list as it was: 9 ticked, 7 unticked and 4 ticked give 4, 9.
  const ticked = ticks.filter(({ selected }) => selected).sort((a, b) => a.id - b.id);
  const members = ticked.map(({ member }) => member);
  // Passes the members held in the ticks along with those of the loaded team, whose groups are
  // flattened into one list first.
  return latestPicks(members, team, Object.values(team.data).flat().map(toChatMember), '_id');
}

interface MemberPickerProps {
  ticks: MemberTicks;
  /** Shown as ticked unless `ticks` says otherwise. */
  members?: readonly ChatMember[];
  onChange: (ticks: MemberTicks) => void;
}

/** Lists the team's other members who have an account. */
export function MemberPicker({ ticks, members = [], onChange }: MemberPickerProps) {
  const s = useStyles();
  const colors = useTheme();
  const { actions } = useAppStore();
  const team = useStore(({ teamMembersWithAccount }) => teamMembersWithAccount);
  const ownId = useStore(({ auth }) => auth.user?.id);
  useOnFirstFocus(actions.fetchTeamMembersWithAccount);

  // Decides the default: without a tick of their own, present members of the room show as ticked
  // and others don't.
  const isMember = ({ userId }: TeamMemberRecord) => members.some(({ _id }) => _id === userId);
  const isSelected = (row: TeamMemberRecord) => isTicked(ticks, row.userId, isMember(row));
  // Takes the list to change as an argument, so that a group's rows can be toggled one after
  // another, each on the result of the last. Calling `onChange` per row would start from the same
  // `ticks` and keep just the last change.
  const toggle = (now: MemberTicks, row: TeamMemberRecord) =>
    toggleTick(now, { id: row.userId, member: toChatMember(row) }, isMember(row));
  const groupHeader = ({ title, rows }: Group<TeamMemberRecord>) => {
    const isAll = rows.every(isSelected);
    // In a partly ticked group, this picks the unticked rows: with A ticked and B and C not, B and
    // C are toggled and the group is full. In a full group it picks all the rows, so a tap clears
    // it.
    const toToggle = rows.filter((row) => isSelected(row) === isAll);
    return (
      <Pressable
        role="checkbox"
        aria-checked={isAll}
        style={s.header}
        onPress={() => onChange(toToggle.reduce(toggle, ticks))}
      >
        {isAll ? (
          <Avatar size={20} selected />
        ) : (
          <Icon name="radio-button-unchecked" size={20} color={colors.secondaryText} />
        )}
        <Text style={s.title}>{title}</Text>
      </Pressable>
    );
  };
  // An undefined `loading` counts as loading, so a list that hasn't been asked for isn't taken for
  // an empty one. The user is filtered out before the groups reach the header, so their row
  // doesn't affect whether a group is full.
  return (
    <List
      of={{ ...team, loading: team.loading ?? true }}
      groups={toMemberGroups(team.data).map(({ title, rows }) => ({
        title,
        rows: rows.filter(({ userId }) => userId !== ownId),
      }))}
      groupHeader={groupHeader}
      row={(row) => <PersonRow person={row} selected={isSelected(row)} onPress={() => onChange(toggle(ticks, row))} />}
      empty={{ title: 'label.nobodyToChatWith' }}
      onRefresh={actions.fetchTeamMembersWithAccount}
    />
  );
}

const useStyles = styles((colors) => ({
  header: { flexDirection: 'row', alignItems: 'center', gap: 22, minHeight: 48, paddingHorizontal: 26 },
  title: { fontSize: 14, fontWeight: '600', color: colors.secondaryText },
}));
