/*
 * Draws a game as three columns: our team, the goals, the opponent. Our name and logo come from
 * the store's current team, while the opponent is passed in as a name and gets an avatar made from
 * it. Up to three results are worked out from the same game, since the goals, the shoot-out and
 * the names are each coloured by their own.
 */
import { Text, View } from 'react-native';
import { Avatar } from '@/components/icons/Avatar';
import { TeamLogo } from '@/components/icons/TeamLogo';
import { only, useStore } from '@/store/kit/hooks';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles } from '@/theme/theme';
import { calculateResult, type GameResult, resultAfterShootout, useResultStyles } from './gameResult';

interface HorizontalScoreProps {
  game: GameResult;
  opponentName: string;
  /** After a draw the names show who won the shoot-out. */
  shootoutDecides?: boolean;
}

/** The two teams side by side, with the goals between them. */
export function HorizontalScore({ game, opponentName, shootoutDecides }: HorizontalScoreProps) {
  const s = useStyles();
  const colors = useResultStyles();
  const team = useStore(({ currentTeam }) => only(currentTeam, 'name', 'logo'));
  const { totals, shootout } = game;
  // The goals keep the colours of this result even where a shoot-out decided the game.
  const result = calculateResult(totals);
  // Without a shoot-out this is worked out from undefined, but it is read only inside the
  // `shootout &&` block below.
  const shootoutResult = calculateResult(shootout);
  // For goals of 1 and 1 and a shoot-out of 4 and 3, the goals are coloured as a draw. With
  // `shootoutDecides` our name has the colour of a win and the opponent's that of a loss; without
  // it both names follow the draw.
  const finalResult = shootoutDecides ? resultAfterShootout(game) : result;
  return (
    <View style={s.row}>
      <View style={s.side}>
        <TeamLogo {...team} size={50} />
        <Text numberOfLines={2} maxFontSizeMultiplier={maxTextScale.fixed} style={[s.name, colors[`us${finalResult}`]]}>
          {team.name}
        </Text>
      </View>
      <View style={s.middle}>
        <Text style={s.totals}>
          <Text style={colors[`us${result}`]}>{totals[0]}</Text>
          {' - '}
          <Text style={colors[`opponent${result}`]}>{totals[1]}</Text>
        </Text>
        {shootout && (
          <Text style={s.shootout}>
            <Text style={colors[`us${shootoutResult}`]}>{shootout[0]}</Text>
            {' PK '}
            <Text style={colors[`opponent${shootoutResult}`]}>{shootout[1]}</Text>
          </Text>
        )}
      </View>
      <View style={s.side}>
        <Avatar text={opponentName} size={50} />
        <Text
          numberOfLines={2}
          maxFontSizeMultiplier={maxTextScale.fixed}
          style={[s.name, colors[`opponent${finalResult}`]]}
        >
          {opponentName}
        </Text>
      </View>
    </View>
  );
}

/**
 * Both sides have `flex: 1` and so share the width equally, which keeps the goals in the middle
 * however long a name is.
 */
const useStyles = styles((colors) => ({
  row: { flexDirection: 'row', gap: 8, marginTop: 8 },
  side: { flex: 1, alignItems: 'center', gap: 6 },
  name: { fontSize: 14, lineHeight: 19, fontWeight: '600', textAlign: 'center' },
  middle: { alignItems: 'center', paddingTop: 4 },
  totals: { fontSize: 32, lineHeight: 42, fontWeight: '700', color: colors.drawScoreText },
  shootout: { fontSize: 14, lineHeight: 20, fontWeight: '600', color: colors.drawScoreText },
}));
