/*
 * Draws the table of goals by period: the two team names on the left, then one column per period
 * with our figure above the opponent's. The columns are put together first, with extra time and
 * the shoot-out only where they apply, and then drawn in one loop that turns missing figures into
 * dashes. An editor can pass its form to preview those two parts, while the goals of the halves,
 * of extra time and of full time still come from the score.
 */
import { Pressable, Text, View } from 'react-native';
import { t } from '@/i18n/t';
import { openOpponent } from '@/navigation/openers/openOpponent';
import type { ScreenContext } from '@/navigation/screen';
import type { Game } from '@/screens/shared/scoreEntries/entryKind';
import { ReactionBoard } from '@/screens/shared/scores/ReactionBoard';
import type { LoadedScore } from '@/store/scores/scoreSlice';
import { styles } from '@/theme/theme';

interface ScoreBoardProps extends ScreenContext {
  game: Game;
  /** In an editor: the extra time and shoot-out to show in place of the saved ones. */
  form?: Partial<LoadedScore>;
  isHiddenReactionBoard?: boolean;
}

/** Both teams' goals by half. The figures are the server's: nothing is added up here. */
export function ScoreBoard({ game: { score, event }, form, isHiddenReactionBoard, ...context }: ScoreBoardProps) {
  const s = useStyles();
  // A game without a result shows dashes in every column. In an editor the figures show even then.
  const isUnscored = score.new && !form;
  // The form stands in as a whole, not field by field: if it lacks penaltyShootout, there is no PK
  // column, even if the saved score has one.
  const { penaltyShootout, usPenaltyShootout, opponentPenaltyShootout } = form ?? score;
  // Rows are the halves of extra time, and each pair is ours first. With the flag off and a saved
  // 1–0 in the first one, the flat list is 1, 0, 0, 0: the 1 is enough to show both columns.
  const extraGoals = [
    [score.usExtraTimeFirstHalf, score.opponentExtraTimeFirstHalf],
    [score.usExtraTimeSecondHalf, score.opponentExtraTimeSecondHalf],
  ];
  // Its goals show it too: without them the columns wouldn't add up.
  const extraTime = (form ?? score).extraTime || extraGoals.flat().some(Boolean);
  // A game with everything gives 1H, 2H, ET1, ET2, PK, FT. Without a shoot-out its place holds a
  // falsy value, which the filter removes. The heads serve as React keys too, so they must differ.
  const columns = [
    { head: '1H', goals: [score.usFirstHalf, score.opponentFirstHalf] },
    { head: '2H', goals: [score.usSecondHalf, score.opponentSecondHalf] },
    ...(extraTime ? extraGoals.map((goals, i) => ({ head: `ET${i + 1}`, goals })) : []),
    penaltyShootout && { head: 'PK', goals: [usPenaltyShootout, opponentPenaltyShootout] },
    { head: 'FT', goals: [score.usFullTime, score.opponentFullTime] },
  ].filter((column) => !!column);
  // Without an opponent, the name reads as to be decided and can't be pressed.
  const { teamName, opponent } = event;
  return (
    <View style={s.card}>
      <View style={s.grid}>
        <View style={s.names}>
          <Text numberOfLines={1} adjustsFontSizeToFit minimumFontScale={0.7} style={s.name}>
            {teamName}
          </Text>
          <Pressable role={opponent && 'button'} disabled={!opponent} onPress={() => openOpponent(context, opponent)}>
            <Text numberOfLines={1} adjustsFontSizeToFit minimumFontScale={0.7} style={s.name}>
              {opponent?.name ?? t('tbd')}
            </Text>
          </Pressable>
        </View>
        {columns.map(({ head, goals }) => {
          // The count becomes text before the fallback: 0 gives '0', which is truthy and stays,
          // while null gives '' and so a dash. Applied to the number itself, the fallback would
          // hide a real 0.
          const [ours, theirs] = goals.map((count) => (isUnscored ? '-' : String(count ?? '') || '-'));
          const figure = [s.goals, head === 'FT' && s.total];
          return (
            <View key={head} accessible role="group" aria-label={`${head} ${ours} - ${theirs}`} style={s.column}>
              <Text style={s.head}>{head}</Text>
              <Text style={figure}>{ours}</Text>
              <Text style={figure}>{theirs}</Text>
            </View>
          );
        })}
      </View>
      {!isHiddenReactionBoard && <ReactionBoard score={score} {...context} />}
    </View>
  );
}

/**
 * Shared by the names and the figures. As the grid aligns its children at the bottom, equal
 * heights keep each name level with its goals, and the heads rise above them.
 */
const LINE_HEIGHT = 36;

const useStyles = styles((colors) => ({
  card: { backgroundColor: colors.content, borderTopWidth: 1, borderTopColor: colors.divider },
  grid: { flexDirection: 'row', alignItems: 'flex-end', paddingLeft: 16, paddingRight: 8, paddingVertical: 8 },
  names: { flex: 1, minWidth: 0 },
  name: { fontSize: 15, lineHeight: LINE_HEIGHT, color: colors.primaryText },
  column: { minWidth: 34, paddingHorizontal: 4, alignItems: 'center' },
  head: { fontSize: 12, lineHeight: 20, color: colors.secondaryText },
  goals: { fontSize: 16, lineHeight: LINE_HEIGHT, color: colors.primaryText },
  total: { fontWeight: '700' },
}));
