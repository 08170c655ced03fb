/*
 * Fits the shared matchup card to football by fixing the period to the second half and hiding the
 * reactions. These props follow the spread, so they win over a caller's.
 */
import type { ScreenProps } from '@/navigation/screen';
import type { Game } from '@/screens/shared/scoreEntries/entryKind';
import { GameMatchupCard } from '@/screens/shared/scores/GameMatchupCard';

interface FinalScoreCardProps extends ScreenProps {
  game: Game;
  onPressFinalScore?: () => unknown;
}

/** Both teams with the final score and the shoot-out. */
export const FinalScoreCard = ({ game, onPressFinalScore, ...props }: FinalScoreCardProps) => (
  <GameMatchupCard
    {...props}
    score={game.score}
    periodName="half"
    periodNum={2}
    onPressScore={onPressFinalScore}
    isHiddenReactionBoard
  />
);
