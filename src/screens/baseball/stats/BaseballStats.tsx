import type { Screen } from '@/navigation/screen';
import { useOpenGame } from '@/screens/shared/scoreEntries/useGame';
import { loadStats } from '@/store/scores/boxScoreRows';
import { type ShownStats, StatsPages } from './StatsPages';
import { getSideRows, statKinds } from './statKinds';

/** The tab on show, by the score's route: this page unmounts while the store holds another game's score. */
const shownTabs = new WeakMap<object, number>();

/** The score screen's page of both teams' stats. That screen loads them. */
export const BaseballStats: Screen = ({ navigator, getState, route }) => {
  const game = useOpenGame();
  if (!game) return null;
  const { gameId, stats = loadStats() } = game.score;

  /** Goes on with stats that were typed in the set-up of the score and not saved there. */
  const onPressEdit = ({ type, side, isCatching }: ShownStats, playerId: number) =>
    navigator.push(statKinds[type].editor, {
      gameId,
      side,
      playerId,
      catchers: isCatching,
      keepsEdits: !!getState().unsavedScoreBoards[gameId]?.scoreForm,
    });
  /** Stats come with the lineup, and those of pitchers and fielders with their positions. */
  function onPressAdd({ type, side }: ShownStats) {
    const tab = type !== 'batting' && getSideRows(stats, 'batting', side).length ? 'positions' : 'lineups';
    navigator.push(side === 'us' ? 'baseballLineupsPositions' : 'baseballOpponentLineupsPositions', { gameId, tab });
  }
  return (
    <StatsPages
      game={game}
      stats={stats}
      sides={['us', 'opponent']}
      onPressEdit={onPressEdit}
      onPressAdd={onPressAdd}
      first={shownTabs.get(route)}
      onShow={(tab) => shownTabs.set(route, tab)}
    />
  );
};
