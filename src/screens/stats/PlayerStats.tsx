/*
 * Lists a period's stats in groups, each with its leader and that leader's figure. `rankedGroups`
 * decides the groups and their order from the team, the record and the score setting; `getLeaders`
 * then finds the first player of each stat. A press pushes the leaderboard with the same period
 * and the stat's id. The record is given by the parent, so nothing is loaded here.
 */
import { Text, View } from 'react-native';
import type { StatsLeader, StatsSummary } from '@/api/records';
import { IconButton } from '@/components/buttons/IconButton';
import { Avatar, avatarURL } from '@/components/icons/Avatar';
import { List } from '@/components/lists/List';
import { Row } from '@/components/rows/Row';
import type { TextKey } from '@/i18n/t';
import { t } from '@/i18n/t';
import type { Navigator } from '@/navigation/screen';
import { AdBanner } from '@/screens/shared/ads/adViews';
import { only, useStore } from '@/store/kit/hooks';
import type { StatsPeriod } from '@/store/stats/useTeamStats';
import { layoutMetrics } from '@/theme/layoutMetrics';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles } from '@/theme/theme';
import { formatLeader, getLeaders, type RankedGroup, type RankedStat, rankedGroups } from './rankedStats';

/**
 * `record` has to be that of `period`: the rows show the one, and the leaderboard they open loads
 * the other.
 */
interface PlayerStatsProps {
  period: StatsPeriod;
  record: StatsSummary;
  refreshing: boolean;
  onRefresh: () => void;
  navigator: Navigator;
}

/** The leader of each stat. A press opens the leaderboard. */
export function PlayerStats({ period, record, refreshing, onRefresh, navigator }: PlayerStatsProps) {
  // The sport's family and whether it is an individual sport decide the groups, so these fields
  // are enough.
  const team = useStore(({ currentTeam }) => only(currentTeam, 'sportId', 'sportType'));
  const setting = useStore(({ scoreSetting }) => scoreSetting.data);
  // The period's fields are spread into the route, where the leaderboard reads them as its own
  // period. `{ seasonId: 5 }` and the stat `goal` become `{ seasonId: 5, stat: 'goal', barTitle:
  // 'goalsLeaderboard' }`.
  const openLeaderboard = ({ id, leaderboard }: RankedStat) =>
    void navigator.push('leaderboard', { ...period, stat: id, barTitle: leaderboard as TextKey });
  // The list is told that it is loaded because this view is rendered only with a record in hand.
  return (
    <List
      of={{ loaded: true, refreshing }}
      groups={rankedGroups(team, record, setting)}
      groupHeader={(group) => <GroupHeader {...group} navigator={navigator} />}
      row={(stat) => {
        // The list has the leader first. If it is empty or missing, `leader` is undefined and the
        // row shows 0.
        const [leader] = getLeaders(record, stat.id);
        return <LeaderRow stat={stat} leader={leader} onPress={() => openLeaderboard(stat)} />;
      }}
      bottom={<AdBanner place="statsSectionBanner" margin={{ top: layoutMetrics.marginSizeM }} />}
      onRefresh={onRefresh}
    />
  );
}

/**
 * A group may lack a banner, as the goalies' does. The settings button is for groups whose rates
 * need a minimum of appearances or innings, which are baseball's batting and pitching.
 */
function GroupHeader({ title, banner, hasThresholds, navigator }: RankedGroup & { navigator: Navigator }) {
  const s = useStyles();
  return (
    <>
      {banner && <AdBanner place={banner} margin={{ top: layoutMetrics.marginSizeM }} />}
      <View style={s.head}>
        <Text role="heading" style={s.headText}>
          {title}
        </Text>
        {hasThresholds && (
          <IconButton
            icon="settings"
            name={t('statsSettings')}
            onPress={() => void navigator.push('baseballSettings')}
          />
        )}
      </View>
    </>
  );
}

interface LeaderRowProps {
  stat: RankedStat;
  /** Missing if nobody has a figure. */
  leader?: StatsLeader;
  onPress: () => void;
}

/**
 * Without a leader, the row can't be pressed, as its leaderboard would be empty, and it leaves out
 * the name and picture.
 */
function LeaderRow({ stat, leader, onPress }: LeaderRowProps) {
  const s = useStyles();
  // The height is fixed, so the texts limit how far they grow with the system's font size.
  // Unscaled, title and figure take 19 + 34 = 53 of the 72, and a name of three lines takes 63.
  return (
    <Row height={72} onPress={leader && onPress}>
      <View style={s.stat}>
        <Text maxFontSizeMultiplier={maxTextScale.fixed} style={s.title}>
          {stat.title}
        </Text>
        <Text maxFontSizeMultiplier={maxTextScale.column} style={s.figure}>
          {leader ? formatLeader(stat.id, leader) : 0}
        </Text>
      </View>
      {leader && (
        <>
          <Text numberOfLines={3} maxFontSizeMultiplier={maxTextScale.column} style={s.name}>
            {leader.userName}
          </Text>
          <Avatar picture={avatarURL(leader.userProfileImage)} />
        </>
      )}
    </Row>
  );
}

/**
 * The name's width is capped so that a long one wraps instead of squeezing the stat's title and
 * figure.
 */
const useStyles = styles((colors) => ({
  head: { flexDirection: 'row', alignItems: 'center', minHeight: 48, paddingLeft: 16 },
  headText: { flex: 1, fontSize: 14, lineHeight: 20, fontWeight: '600', color: colors.secondaryText },
  stat: { flex: 1 },
  title: { fontSize: 14, lineHeight: 19, color: colors.secondaryText },
  figure: { fontSize: 28, lineHeight: 34, color: colors.primaryText },
  name: { flexShrink: 1, maxWidth: '36%', fontSize: 16, lineHeight: 21, textAlign: 'right', color: colors.primaryText },
}));
