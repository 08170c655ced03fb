/*
 * Draws a provisional result for a game from the rows that the store's score lists already hold,
 * so that something is visible before the full score arrives. The row is looked up once, and the
 * sport family then decides between two layouts: sides stacked one above the other, or side by
 * side around the total. Blocks of fixed height stand where the page will have its tabs and chip,
 * so changing those on the page means changing them here too.
 */
import { useState } from 'react';
import { Text, View } from 'react-native';
import { Avatar, avatarURL } from '@/components/icons/Avatar';
import { t } from '@/i18n/t';
import { avatarSizeOf, Side, useMatchupStyles } from '@/screens/shared/scores/GameMatchupCard';
import { ScoreSummary } from '@/screens/shared/scores/ScoreSummary';
import { sportFamily } from '@/sports/families';
import { getSportIconName } from '@/sports/sports';
import { isIndividual } from '@/sports/team';
import { only, useAppStore, useStore } from '@/store/kit/hooks';
import { styles } from '@/theme/theme';

/**
 * While a score loads: the result as its card in the scores tab has it, where its page will have it. Nothing if no card has
 * shown it.
 */
export function ScorePreview({ gameId }: { gameId: number }) {
  const s = useStyles();
  const matchup = useMatchupStyles();
  const team = useStore(({ currentTeam }) => only(currentTeam, 'name', 'logo', 'sportId', 'sportType'));
  const { getState } = useAppStore();
  // The initializer runs on mount only, so later changes to the lists don't move or replace the
  // preview.
  const [row] = useState(() => {
    const { scores, tournamentScores } = getState(); // the lists themselves aren't in view
    // Season rows come first: a game that is in both lists is taken from its season.
    const rows = [...scores.data.flatMap((season) => season.scores), ...tournamentScores.scores];
    return rows.find((it) => it.gameId === gameId);
  });
  // This return has to stay below the hooks, which must run in the same order on every render.
  if (!row) return null;
  const family = sportFamily(team);
  const [us, them] = family.totals;
  // The || makes an empty teamName fall back to the current team's name, which ?? would not do.
  const name = row.teamName || (team.name ?? '');
  const opponentName = row.gameOpponent?.name ?? t('tbd');
  const picture = avatarURL(team.logo);
  const icon = getSportIconName(team.sportId ?? 0);
  // As on their pages: whoever batted first is on top.
  if (family.hasInnings || (family.name === 'net' && isIndividual(team))) {
    // Ours is built first. Outside inning sports avatar is false, and spreading false adds no
    // props, which leaves the avatar with the side's name as its text.
    const sides = [
      { name, points: row[us], avatar: family.hasInnings && { picture } },
      { name: opponentName, points: row[them], avatar: family.hasInnings && { icon } },
    ];
    const hasSets = !family.hasInnings;
    // With latter set, the sides swap: 3 for us and 5 for them puts the 5 on top. The reverse
    // changes the array in place, which is harmless because sides is built anew on each render.
    return (
      <View testID="scorePreview" style={matchup.card}>
        <View style={s.tabs} />
        <View style={hasSets ? s.chip : s.chipAbove} />
        <View style={[s.stack, hasSets && s.setStack]}>
          <Text numberOfLines={2} style={[s.title, hasSets && s.setTitle]}>
            {row.gameTitle}
          </Text>
          {(row.latter ? sides.reverse() : sides).map((side, i) => (
            <View key={i ? 'below' : 'above'} style={s.side}>
              <Avatar size={hasSets ? 48 : 50} text={side.name} {...side.avatar} />
              <Text numberOfLines={2} style={[s.name, hasSets && s.setName]}>
                {side.name}
              </Text>
              <Text style={[s.points, hasSets && s.setPoints]}>{side.points}</Text>
            </View>
          ))}
        </View>
      </View>
    );
  }
  const avatarSize = avatarSizeOf(team);
  // A missing total is passed as null, while a 0 remains a 0.
  return (
    <View testID="scorePreview" style={matchup.card}>
      <View style={s.tabs} />
      <View style={s.chip} />
      <View style={matchup.sides}>
        <Side name={name}>
          <Avatar size={avatarSize} picture={picture} text={name} />
        </Side>
        <View style={matchup.score}>
          <ScoreSummary isTotal label="-" pair={[row[us] ?? null, row[them] ?? null]} />
        </View>
        <Side name={opponentName}>
          <Avatar size={avatarSize} icon={icon} />
        </Side>
      </View>
    </View>
  );
}

/**
 * The styles beginning with set are laid over their base styles and hold just the differences.
 * Points go from size 34 to 40, for example, and keep their weight of 700.
 */
const useStyles = styles((colors) => ({
  tabs: { height: 48, backgroundColor: colors.scrollableTabView },
  chip: { height: 32 },
  /** Above the card, which begins with a margin. */
  chipAbove: { height: 40, marginBottom: 16, backgroundColor: colors.background },
  stack: { paddingHorizontal: 16, paddingBottom: 16, gap: 12 },
  title: { marginBottom: -4, fontSize: 18, lineHeight: 25, fontWeight: '700', color: colors.primaryText },
  side: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  name: { flex: 1, fontSize: 16, lineHeight: 22, fontWeight: '600', color: colors.primaryText },
  points: { fontSize: 34, lineHeight: 44, fontWeight: '700', color: colors.primaryText },
  setStack: { gap: 16 },
  setTitle: { marginBottom: 0, fontSize: 20, lineHeight: 27, fontWeight: '400' },
  setName: { fontWeight: '400' },
  setPoints: { fontSize: 40, lineHeight: 50 },
}));
