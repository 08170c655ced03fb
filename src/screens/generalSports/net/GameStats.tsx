/*
 * Builds the comparison rows of a game's stats criteria. The percentages and totals are looked up
 * by the criterion's name, then at entry 0, then by side, where 1 is the opponent. A row's details
 * open the list of that criterion's entries.
 */
import type { Navigator } from '@/navigation/screen';
import { ComparisonRow, percentText } from '@/screens/shared/scoreEntries/ComparisonRow';
import type { Game } from '@/screens/shared/scoreEntries/entryKind';
import { generalSportsScoreTitle } from '@/sports/scoreHelpers';

/** Both sides' figures over the whole game, for each stats criterion that has a name in the user's language. */
export function GameStats({ game: { score, scoreSetting }, navigator }: { game: Game; navigator: Navigator }) {
  return scoreSetting.statsCriteria?.map(({ id, name }, index) => {
    const title = generalSportsScoreTitle(name);
    if (!title) return null;
    // Missing figures count as zero: [2, 3] reads "2 / 3", and a criterion without entries "0 /
    // 0".
    const figuresOf = (side: 0 | 1) => {
      const value = score.gameStatsPercentage?.[name]?.[0]?.[side] ?? 0;
      const [made = 0, tried = 0] = score.gameStatsTotal?.[name]?.[0]?.[side] ?? [];
      return { value, text: percentText(value), total: `${made} / ${tried}` };
    };
    const open = () =>
      navigator.push('generalNetSportsView', { gameId: score.gameId, row: { type: 'statsCriteria', name } });
    return (
      <ComparisonRow key={id} title={title} index={index} sides={[figuresOf(0), figuresOf(1)]} onPressDetails={open} />
    );
  });
}
