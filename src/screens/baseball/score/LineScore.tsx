import type { Pair } from '@/api/records';
import { t } from '@/i18n/t';
import { PeriodBoard, type PeriodPair } from '@/screens/shared/scores/PeriodBoard';
import { regulationInnings } from '@/sports/baseball';
import { isSoftball } from '@/sports/sports';
import { useStore } from '@/store/kit/hooks';

interface LineScoreProps {
  /** Their runs, first those of the side that batted first. */
  innings: readonly PeriodPair[];
  totals: Pair;
  /** The highlighted inning, from 1. */
  focused?: number;
  onPressInning?: (inning: number) => void;
}

/** Nine innings and the total fit a small phone. */
const COLUMN_WIDTH = 32;

/** The runs by innings, with the total. A half that wasn't played is empty. */
export function LineScore({ innings, totals, focused, onPressInning }: LineScoreProps) {
  const inningCount = useStore(({ currentTeam }) => regulationInnings(isSoftball(currentTeam.sportId ?? 0)));
  return (
    <PeriodBoard
      periods={innings.map(([top, bottom]) => [top ?? ' ', bottom ?? ' '])}
      periodNum={inningCount}
      totals={[{ title: t('baseballScoreBoardR'), pair: totals }]}
      focused={focused}
      onPressPeriod={onPressInning}
      minColumnWidth={COLUMN_WIDTH}
      showsLast
    />
  );
}
