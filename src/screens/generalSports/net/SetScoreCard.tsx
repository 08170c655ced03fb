/*
 * Draws both sides with their totals, the board of sets and the reactions from one score. The same
 * pair of totals feeds the large figures and the board's total column, so the two can't differ.
 * Whether a side or a total is a button depends on whether it was given something to open.
 */
import { Pressable, Text, View } from 'react-native';
import type { ScorePair } from '@/api/records';
import { t } from '@/i18n/t';
import { openOpponent } from '@/navigation/openers/openOpponent';
import type { ScreenProps } from '@/navigation/screen';
import type { Game } from '@/screens/shared/scoreEntries/entryKind';
import { GameSide } from '@/screens/shared/scores/GameSide';
import { PeriodBoard } from '@/screens/shared/scores/PeriodBoard';
import { ReactionBoard } from '@/screens/shared/scores/ReactionBoard';
import { styles } from '@/theme/theme';
import { periodsOf } from '../entries/generalEntry';

interface SetScoreCardProps extends ScreenProps {
  game: Game;
  /** Without it the totals can't be tapped. */
  onPressFinalScore?: () => unknown;
  isHiddenReactionBoard?: boolean;
}

/** The head of a net sport's page: the sides one above the other with their totals, the sets, likes and comments. */
export function SetScoreCard({ game, onPressFinalScore, isHiddenReactionBoard, route, ...context }: SetScoreCardProps) {
  const s = useStyles();
  const { score, event, isIndividual } = game;
  const { periodName, periodNum } = periodsOf(game);
  // Entry 0 is the whole match and the rest are its sets: [[1, 2], [25, 20], …] gives whole = [1,
  // 2] and sets from [25, 20] on. Without scores it is 0–0 and no sets.
  const [whole = [0, 0], ...sets] = score.scores ?? [];
  // A new score is asked for first, so an individual game without a result has empty totals as
  // well, not numbers from score.us and score.opponent.
  const totals: ScorePair = score.new ? [null, null] : isIndividual ? [score.us, score.opponent] : whole;
  // The wizard's steps lead nowhere else.
  const opponent = route.name === 'score' && !isIndividual ? event.opponent : undefined;
  // The index picks the total and, as !!index, the opponent's side. Without onPress the side is a
  // plain view and not a disabled button. A total of null reads "-" while the score is new and 0
  // afterwards.
  const side = (index: 0 | 1, onPress?: () => unknown) => (
    <View style={s.side}>
      {onPress ? (
        <Pressable role="button" style={s.link} onPress={() => onPress()}>
          <GameSide game={game} isOpponent={!!index} />
        </Pressable>
      ) : (
        <GameSide game={game} isOpponent={!!index} />
      )}
      <Pressable
        role={onPressFinalScore && 'button'}
        accessibilityHint={onPressFinalScore && t('finalScore')}
        disabled={!onPressFinalScore}
        onPress={() => onPressFinalScore?.()}
      >
        <Text style={s.total}>{totals[index] ?? (score.new ? '-' : 0)}</Text>
      </Pressable>
    </View>
  );
  // A match of a single period gets no board. The route was taken out of the props above, so the
  // opponent's page and the reactions get only the rest of them.
  return (
    <View style={s.card}>
      <View style={s.sides}>
        {!!event.title && (
          <Text role="heading" numberOfLines={2} style={s.title}>
            {event.title}
          </Text>
        )}
        {side(0)}
        {side(1, opponent ? () => openOpponent(context, opponent) : undefined)}
      </View>
      {periodNum > 1 && (
        <PeriodBoard
          periodName={periodName}
          periods={sets}
          periodNum={periodNum}
          totals={[{ title: t('scoreBoardTotal'), pair: totals }]}
        />
      )}
      {!isHiddenReactionBoard && <ReactionBoard score={score} {...context} />}
    </View>
  );
}

/**
 * The tappable side takes the width that the total leaves. The total's least width and right
 * alignment keep both sides' figures in line below each other.
 */
const useStyles = styles((colors) => ({
  card: { backgroundColor: colors.content },
  sides: { gap: 16, paddingHorizontal: 16, paddingBottom: 16 },
  title: { fontSize: 20, lineHeight: 27, color: colors.primaryText },
  side: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  link: { flex: 1, flexDirection: 'row' },
  total: {
    minWidth: 50,
    fontSize: 40,
    lineHeight: 50,
    fontWeight: '700',
    textAlign: 'right',
    color: colors.primaryText,
  },
}));
