import type { ReactElement } from 'react';
import type { ScreenContext } from '@/navigation/screen';
import { isIndividual } from '@/sports/team';
import { useStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';
import { useOwnScore } from '../scores/useOwnScore';
import type { Game } from './entryKind';

const selectGame = ({ score, event, scoreSetting, gameSettings, currentTeam }: RootState) => ({
  score: score.data,
  event: event.data,
  scoreSetting: scoreSetting.data,
  gameSettings: gameSettings.data,
  isIndividual: isIndividual(currentTeam),
});

/** The open game, for a page inside a screen that has loaded it. Undefined only while the store is being cleared. */
export function useOpenGame(): Game | undefined {
  const game = useStore(selectGame);
  return game.score && (game as Game);
}

/** For a screen of its own: the game, or the spinner or error view to show in its place. */
export function useGame(
  context: ScreenContext,
  gameId: number,
): { game: Game; placeholder?: undefined } | { game?: undefined; placeholder: ReactElement } {
  const { placeholder } = useOwnScore(context, gameId);
  const game = useOpenGame();
  return placeholder ? { placeholder } : { game: game! };
}
