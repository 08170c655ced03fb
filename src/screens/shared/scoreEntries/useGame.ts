import type { ReactElement } from 'react';
import type { ScreenContext } from '@/navigation/screen';
import { useLastShown } from '@/navigation/useLastShown';
import { isIndividual } from '@/sports/team';
import { useStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';
import { useOwnScore } from '../scores/useOwnScore';
import { useScoreForm } from '../scores/useScoreForm';
import type { Game } from './entryKind';

const selectGame = ({
  score,
  event,
  scoreSetting,
  gameSettings,
  players,
  opponentPlayers,
  currentTeam,
}: RootState) => ({
  score: score.data,
  event: event.data,
  scoreSetting: scoreSetting.data,
  gameSettings: gameSettings.data,
  isIndividual: isIndividual(currentTeam),
  players: players.data,
  opponentPlayers: opponentPlayers.data,
});

/** The open game, for a page inside a screen that has loaded it. Undefined only while the store is being cleared. */
export function useOpenGame(): Game | undefined {
  const game = useStore(selectGame);
  return game.score && (game as Game);
}

type OwnGame = { game: Game; placeholder?: undefined } | { game?: undefined; placeholder: ReactElement };

/** For a screen of its own: the game, or the spinner or error view to show in its place. */
export function useGame(context: ScreenContext, gameId: number): OwnGame {
  const { placeholder } = useOwnScore(context, gameId);
  const game = useOpenGame();
  return placeholder ? { placeholder } : { game: game! };
}

/** The same for a screen that edits `scoreForm`. Like the score, the game stays in view if it can't be loaded again. */
export function useGameForm(...params: Parameters<typeof useScoreForm>): OwnGame {
  const { score, placeholder } = useScoreForm(...params);
  const openGame = useOpenGame();
  // Another event's page may have been opened without its score.
  const isOwn = openGame && openGame.score === score && openGame.event.id === score.gameId;
  const game = useLastShown('game', isOwn ? openGame : undefined);
  return placeholder ? { placeholder } : { game: game! };
}
