import { Text, View } from 'react-native';
import { Avatar, avatarURL } from '@/components/icons/Avatar';
import { t } from '@/i18n/t';
import { AVATAR_SIZE, Side, useMatchupStyles } from '@/screens/shared/scores/GameMatchupCard';
import { ScoreSummary } from '@/screens/shared/scores/ScoreSummary';
import { sportFamily } from '@/sports/families';
import { getSportIconName } from '@/sports/sports';
import { isIndividual } from '@/sports/team';
import { only, useStore } from '@/store/kit/hooks';
import { styles } from '@/theme/theme';

/** The height of the tabs and the publish chip, which stand above the result once the score is there. */
const HEAD_HEIGHT = 80;

/** While a score loads: the result as its card in the scores tab has it. Nothing if no card has shown it. */
export function ScorePreview({ gameId }: { gameId: number }) {
  const s = useStyles();
  const matchup = useMatchupStyles();
  const team = useStore(({ currentTeam }) => only(currentTeam, 'name', 'logo', 'sportId', 'sportType'));
  const row = useStore(({ scores, tournamentScores }) =>
    [...scores.data.flatMap((season) => season.scores), ...tournamentScores.scores].find((it) => it.gameId === gameId),
  );
  if (!row) return null;
  const family = sportFamily(team);
  const [us, them] = family.totals;
  const name = row.teamName || (team.name ?? '');
  const opponentName = row.gameOpponent?.name ?? t('tbd');
  const picture = avatarURL(team.logo);
  const icon = getSportIconName(team.sportId ?? 0);
  // As on their pages: whoever batted first is on top.
  if (family.hasInnings || (family.name === 'net' && isIndividual(team))) {
    const sides = [
      { name, points: row[us], avatar: family.hasInnings && { picture } },
      { name: opponentName, points: row[them], avatar: family.hasInnings && { icon } },
    ];
    return (
      <View testID="scorePreview" style={[matchup.card, s.stack]}>
        <Text numberOfLines={2} style={s.title}>
          {row.gameTitle}
        </Text>
        {(row.latter ? sides.reverse() : sides).map((side, i) => (
          <View key={i ? 'below' : 'above'} style={s.side}>
            <Avatar size={50} text={side.name} {...side.avatar} />
            <Text numberOfLines={2} style={s.name}>
              {side.name}
            </Text>
            <Text style={s.points}>{side.points}</Text>
          </View>
        ))}
      </View>
    );
  }
  return (
    <View testID="scorePreview" style={[matchup.card, matchup.sides, { paddingTop: HEAD_HEIGHT }]}>
      <Side name={name}>
        <Avatar size={AVATAR_SIZE} picture={picture} text={name} />
      </Side>
      <View style={matchup.score}>
        <ScoreSummary isTotal label="-" pair={[row[us] ?? null, row[them] ?? null]} />
      </View>
      <Side name={opponentName}>
        <Avatar size={AVATAR_SIZE} icon={icon} />
      </Side>
    </View>
  );
}

const useStyles = styles((colors) => ({
  stack: { paddingTop: HEAD_HEIGHT, paddingHorizontal: 16, paddingBottom: 16, gap: 12 },
  title: { fontSize: 18, lineHeight: 25, fontWeight: '700', color: colors.primaryText },
  side: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  name: { flex: 1, fontSize: 16, lineHeight: 22, fontWeight: '600', color: colors.primaryText },
  points: { fontSize: 34, lineHeight: 44, fontWeight: '700', color: colors.primaryText },
}));
