/*
 * Shows the whole ranking of one stat in one period, both of which come with the route.
 * `useTeamStats` gives the period's record, `getLeaders` takes the stat's list from it, and each
 * leader becomes a row that opens the member. The page keeps no state of its own: loading, failure
 * and refreshing go from the hook to the list.
 */
import { Text } from 'react-native';
import type { StatsLeader } from '@/api/records';
import { Avatar, avatarURL } from '@/components/icons/Avatar';
import { List } from '@/components/lists/List';
import { Row } from '@/components/rows/Row';
import type { TextKey } from '@/i18n/t';
import { openMember } from '@/navigation/openers/openMember';
import type { Screen } from '@/navigation/screen';
import { MediumRectangle } from '@/screens/shared/ads/adViews';
import { useStore } from '@/store/kit/hooks';
import { type StatsPeriod, useTeamStats } from '@/store/stats/useTeamStats';
import { layoutMetrics } from '@/theme/layoutMetrics';
import { styles } from '@/theme/theme';
import { getEmptyTexts } from './emptyTexts';
import { formatLeader, getLeaders, getMemberId } from './rankedStats';

/** All players that a stat ranks in a period. `stat` is the id of a `RankedStat`. */
export const Leaderboard: Screen<StatsPeriod & { stat: string; barTitle: TextKey }> = ({
  actions,
  getState,
  navigator,
  route,
}) => {
  // The route holds the period's fields beside `stat` and `barTitle`, so it can be passed as the
  // period. What is left in `state` is what the list needs to know about the load.
  const { record, refresh, ...state } = useTeamStats(route);
  const emptyTexts = useStore(getEmptyTexts);
  const { marginSizeL } = layoutMetrics;
  // Which field identifies the member depends on the sport and the stat: baseball's `HR` uses
  // `userId`, while its `attendance` uses `teamMemberId`. The team is read at the press, not at
  // the render.
  const open = (leader: StatsLeader) =>
    void openMember(
      { actions, getState, navigator },
      { teamMemberId: getMemberId(leader, route.stat, getState().currentTeam) },
    );
  // Without a record, `getLeaders` returns an empty list, so the rows can be made before anything
  // has loaded. The id is the position in the list, which stays unique even if two leaders share a
  // rank.
  return (
    <List
      of={state}
      rows={getLeaders(record, route.stat).map((leader, id) => ({ ...leader, id }))}
      row={(leader) => (
        <LeaderboardRow leader={leader} figure={formatLeader(route.stat, leader)} onPress={() => open(leader)} />
      )}
      bottom={<MediumRectangle place="leaderboardMediumRectangle" margin={{ top: marginSizeL, bottom: marginSizeL }} />}
      empty={emptyTexts}
      onRefresh={refresh}
    />
  );
};

interface LeaderboardRowProps {
  leader: StatsLeader;
  figure: string;
  onPress: () => void;
}

/**
 * The rank is the one in the record, not the row's position.
 */
function LeaderboardRow({ leader: { rank, userName, userProfileImage }, figure, onPress }: LeaderboardRowProps) {
  const s = useStyles();
  return (
    <Row onPress={onPress}>
      <Text style={s.rank}>{rank}</Text>
      <Avatar picture={avatarURL(userProfileImage)} />
      <Text numberOfLines={2} style={s.name}>
        {userName}
      </Text>
      <Text style={s.figure}>{figure}</Text>
    </Row>
  );
}

/**
 * The name takes the free width, which pushes the figure to the row's end. The rank's minimum
 * width lets names start at the same place after short ranks such as 1 and 10.
 */
const useStyles = styles((colors) => ({
  rank: { minWidth: 20, fontSize: 14, textAlign: 'center', color: colors.secondaryText },
  name: { flex: 1, fontSize: 16, lineHeight: 21, color: colors.primaryText },
  figure: { fontSize: 28, lineHeight: 34, color: colors.primaryText },
}));
