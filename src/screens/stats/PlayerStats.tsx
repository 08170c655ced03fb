import { Text, View } from 'react-native';
import type { StatsSummary } from '@/api/records';
import { IconButton } from '@/components/buttons/IconButton';
import { Avatar, avatarURL } from '@/components/icons/Avatar';
import { List } from '@/components/lists/List';
import { Row } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import type { Navigator } from '@/navigation/screen';
import { AdBanner } from '@/screens/shared/ads/adViews';
import { useStore } from '@/store/kit/hooks';
import { layoutMetrics } from '@/theme/layoutMetrics';
import { styles } from '@/theme/theme';
import { emptyFigure, formatLeader, type LeaderGroup, leaderGroups, leadersOf, type RankedStat } from './rankedStats';

interface PlayerStatsProps {
  record: StatsSummary;
  refreshing: boolean;
  onRefresh: () => void;
  onOpenLeaderboard: (stat: RankedStat) => void;
  navigator: Navigator;
}

/** The leader of each stat in a period. */
export function PlayerStats({ record, refreshing, onRefresh, onOpenLeaderboard, navigator }: PlayerStatsProps) {
  const groups = useStore(({ currentTeam, scoreSetting }) => leaderGroups(currentTeam, record, scoreSetting.data));
  return (
    <List
      of={{ loaded: true, refreshing }}
      groups={groups.map(({ title, stats }) => ({ title: t(title), rows: stats.map((stat) => ({ ...stat, id: stat.name })) }))}
      groupHeader={({ title }) => (
        <GroupHeader group={groups.find((group) => t(group.title) === title)!} navigator={navigator} />
      )}
      row={(stat) => <LeaderRow stat={stat} record={record} onPress={() => onOpenLeaderboard(stat)} />}
      bottom={<AdBanner place="statsSectionBanner" margin={{ top: layoutMetrics.marginSizeM }} />}
      onRefresh={onRefresh}
    />
  );
}
