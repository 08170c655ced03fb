// The bodies of the cards in the score lists, one for each way of showing a result.
import { Text, View } from 'react-native';
import type { Pair, ScoreListItem } from '@/api/records';
import { t } from '@/i18n/t';
import { GeneralScore } from '@/screens/shared/scores/GeneralScore';
import { type GameResult, resultAfterShootout, useResultStyles } from '@/screens/shared/scores/gameResult';
import { HorizontalScore } from '@/screens/shared/scores/HorizontalScore';
import { ScoreDate, ScoreDetail } from '@/screens/shared/scores/ScoreDate';
import { VerticalScore } from '@/screens/shared/scores/VerticalScore';
import type { SportFamily } from '@/sports/families';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles } from '@/theme/theme';

/**
 * One shape for all four bodies, so that the card can pass the same props to whichever it picks.
 * Only the horizontal body reads `family`.
 */
interface CardBodyProps {
  score: ScoreListItem;
  family: SportFamily;
  /** Missing in a tournament's own list. */
  tournamentName?: string;
}

/**
 * With `||` an empty name is replaced as well as a missing one.
 */
const opponentNameOf = ({ gameOpponent }: ScoreListItem) => gameOpponent?.name || t('tbd');
/**
 * Our side comes first, as in `totals`, so one index picks the same side in both pairs.
 */
const shootoutOf = (score: ScoreListItem): Pair => [score.usPenaltyShootout, score.opponentPenaltyShootout];

/** The general sports have no flag for a shoot-out: its goals tell. */
function generalResultOf(score: ScoreListItem): GameResult {
  // Goals of 3 and 5 are kept as a shoot-out, while 0 and 0 count as none and leave the totals to
  // stand alone.
  const shootout = shootoutOf(score);
  return { totals: [score.us, score.opponent], shootout: shootout.some((goals) => goals > 0) ? shootout : undefined };
}

const Day = ({ score }: Pick<CardBodyProps, 'score'>) => (
  <ScoreDate startsAt={score.gameStartsAt} weather={score.weatherObservation} />
);

/**
 * The result stands at the right, under the chip, so it is pushed down by 20 instead of being
 * narrowed like the headers of the other bodies.
 */
export function GeneralSportsScoreCard({ score, tournamentName }: CardBodyProps) {
  const s = useStyles();
  return (
    <View style={s.general}>
      <View style={s.details}>
        <ScoreDetail text={tournamentName} />
        <Text numberOfLines={3} maxFontSizeMultiplier={maxTextScale.column} style={s.title}>
          {`vs ${opponentNameOf(score)}`}
        </Text>
        <Day score={score} />
      </View>
      <View style={s.belowChip}>
        <GeneralScore game={generalResultOf(score)} />
      </View>
    </View>
  );
}

export function IndividualSportsScoreCard({ score, tournamentName }: CardBodyProps) {
  const s = useStyles();
  const colors = useResultStyles();
  const game = generalResultOf(score);
  // The shoot-out counts here: at 2 to 2 with 3 to 5 the opponent gets the winner's colour. The
  // result is also the ending of the style names, as in `us${result}` and `opponent${result}`, so
  // its values must keep matching those keys.
  const result = resultAfterShootout(game);
  // Draws one player's or pair's row; `index` is 0 for us and 1 for the opponent, and picks from
  // both the totals and the shoot-out.
  const side = (index: 0 | 1, name: string, color: object) => {
    // 'Ann\nBob' gives two lines in the smaller partner style, and a name without a break gives
    // one in the larger. The optional `\r` keeps a carriage return out of the first name.
    const players = name.split(/\r?\n/); // a doubles pair has a line each
    return (
      <View style={s.side}>
        <View style={s.details}>
          {players.map((player, i) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: two may have the same name
            <Text key={i} numberOfLines={1} style={[s.player, players.length > 1 && s.partner, color]}>
              {player}
            </Text>
          ))}
        </View>
        <Text style={[s.points, color]}>
          {game.totals[index]}
          {game.shootout && ` (${game.shootout[index]})`}
        </Text>
      </View>
    );
  };
  return (
    <>
      <View style={s.header}>
        <ScoreDetail text={tournamentName} />
        <ScoreDetail text={score.gameTitle} />
      </View>
      {side(0, score.teamName, colors[`us${result}`])}
      {side(1, opponentNameOf(score), colors[`opponent${result}`])}
      <Day score={score} />
    </>
  );
}

export function HorizontalScoreCard({ score, family, tournamentName }: CardBodyProps) {
  const s = useStyles();
  // The family names the two fields that hold its totals, so a sport may show the full-time goals,
  // say 1 to 1, where `us` and `opponent` hold 2 to 2. Unlike in the general sports, the flag
  // decides about the shoot-out: when it is off, goals of 3 and 5 are not shown.
  const game: GameResult = {
    totals: [score[family.totals[0]], score[family.totals[1]]],
    shootout: score.penaltyShootout ? shootoutOf(score) : undefined,
  };
  // The centred style adds the same 28 on the left that the header keeps free for the chip on the
  // right, so the middle of the text stays the middle of the card.
  return (
    <>
      <View style={[s.header, s.centred]}>
        <Day score={score} />
        <ScoreDetail text={tournamentName} />
      </View>
      <HorizontalScore game={game} opponentName={opponentNameOf(score)} shootoutDecides={family.hasFinalShootout} />
    </>
  );
}

export function VerticalScoreCard({ score, tournamentName }: CardBodyProps) {
  const s = useStyles();
  // `latter` tells that our team batted second, which puts the opponent first: with 7 runs against
  // 4 the card reads Owls 4, then Us 7.
  const game: GameResult = { totals: [score.usRun, score.opponentRun], latter: score.latter };
  return (
    <>
      <View style={s.header}>
        <Day score={score} />
        <ScoreDetail text={tournamentName} />
      </View>
      <VerticalScore game={game} opponentName={opponentNameOf(score)} />
    </>
  );
}

/** The room that the privacy chip takes in the top right corner. */
const CHIP_ROOM = 28;

const useStyles = styles((colors) => ({
  header: { minHeight: 20, gap: 2, paddingRight: CHIP_ROOM },
  centred: { alignItems: 'center', paddingLeft: CHIP_ROOM },
  general: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  belowChip: { paddingTop: 20 },
  details: { flex: 1, gap: 2 },
  title: { fontSize: 16, lineHeight: 22, fontWeight: '600', color: colors.primaryText },
  side: { flexDirection: 'row', alignItems: 'center', gap: 12, marginVertical: 4 },
  player: { fontSize: 16, lineHeight: 22, fontWeight: '600' },
  partner: { fontSize: 14, lineHeight: 19 },
  points: { fontSize: 22, lineHeight: 30, fontWeight: '700' },
}));
