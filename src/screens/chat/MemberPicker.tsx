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
import { styles, useTheme } from '@/theme/theme';

/** Whom the user has ticked, and false for the unticked, by user id. They can be saved while the list isn't loaded. */
export type Choices = Readonly<Record<number, ChatMember | false>>;

const toChatMember = ({ userId, userName, userProfileImage }: TeamMemberRecord): ChatMember => ({
  _id: userId,
  name: userName,
  avatar: userProfileImage.String,
});

export function useTickedMembers(choices: Choices) {
  const team = useStore(({ teamMembersWithAccount }) => teamMembersWithAccount);
  const ticked = Object.values(choices).filter((it) => it !== false);
  return latestPicks(ticked, team, Object.values(team.data).flat().map(toChatMember), '_id');
}

interface MemberPickerProps {
  choices: Choices;
  /** Shown as ticked unless `choices` says otherwise. */
  members?: readonly ChatMember[];
  onChange: (choices: Choices) => void;
}

/** Lists the team's other members who have an account. */
export function MemberPicker({ choices, members = [], onChange }: MemberPickerProps) {
  const s = useStyles();
  const colors = useTheme();
  const { actions } = useAppStore();
  const team = useStore(({ teamMembersWithAccount }) => teamMembersWithAccount);
  const ownId = useStore(({ auth }) => auth.user?.id);
  useOnFirstFocus(actions.fetchTeamMembersWithAccount);

  const isSelected = ({ userId }: TeamMemberRecord) => !!(choices[userId] ?? members.some(({ _id }) => _id === userId));
  const select = (rows: readonly TeamMemberRecord[], selected: boolean) =>
    onChange({ ...choices, ...Object.fromEntries(rows.map((row) => [row.userId, selected && toChatMember(row)])) });
  const groupHeader = ({ title, rows }: Group<TeamMemberRecord>) => {
    const isAll = rows.every(isSelected);
    return (
      <Pressable role="checkbox" aria-checked={isAll} style={s.header} onPress={() => select(rows, !isAll)}>
        {isAll ? (
          <Avatar size={20} selected />
        ) : (
          <Icon name="radio-button-unchecked" size={20} color={colors.secondaryText} />
        )}
        <Text style={s.title}>{title}</Text>
      </Pressable>
    );
  };
  return (
    <List
      of={{ ...team, loading: team.loading ?? true }}
      groups={toMemberGroups(team.data).map(({ title, rows }) => ({
        title,
        rows: rows.filter(({ userId }) => userId !== ownId),
      }))}
      groupHeader={groupHeader}
      row={(row) => (
        <PersonRow person={row} selected={isSelected(row)} onPress={() => select([row], !isSelected(row))} />
      )}
      empty={{ title: 'label.nobodyToChatWith' }}
      onRefresh={actions.fetchTeamMembersWithAccount}
    />
  );
}

const useStyles = styles((colors) => ({
  header: { flexDirection: 'row', alignItems: 'center', gap: 22, minHeight: 48, paddingHorizontal: 26 },
  title: { fontSize: 14, fontWeight: '600', color: colors.secondaryText },
}));
