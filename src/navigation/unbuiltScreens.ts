// The screens that routes lead to but that aren't built yet; `PlainPage` is shown in their place. Once a screen has its
// row in a feature's index.ts, its own type gives its parameters and its line here can go.

type Game = { gameId: number };
type SetUpStep = Game & { mode: 'PlayByPlay' | 'BoxScore' };
type Side = 'us' | 'opponent';
type StatsEditor = Game & { side: Side; playerId?: number; catchers?: boolean };
type PlayerPicker = Game & { bench?: boolean; single?: boolean };
type LineupEditor = Game & { tab?: 'lineups' | 'positions' };

export interface UnbuiltScreenParams extends Record<ScreenWithoutParams, object> {
  AddBaseballBenchMembers: Game;
  AddBaseballOpponentBenchMembers: Game;
  AddBaseballSubstitution: Game & { side: Side };
  BaseballAddOpponentStats: Game;
  BaseballAddStats: Game;
  BaseballChangePosition: Game & { side: Side };
  BaseballChangePositions: Game & { playerId: number };
  BaseballEditBattingStats: StatsEditor;
  BaseballEditFieldingStats: StatsEditor;
  BaseballEditPitchingStats: StatsEditor;
  BaseballLineups: SetUpStep;
  BaseballLineupsPositions: LineupEditor;
  BaseballOpponentLineups: SetUpStep;
  BaseballOpponentLineupsPositions: LineupEditor;
  BaseballPlayByPlayScore: Game;
  EditBaseballLineups: Game;
  EditBaseballPositions: Game;
  SelectBaseballLineups: PlayerPicker;
  SelectBaseballOpponentLineups: PlayerPicker;
}

type ScreenWithoutParams =
  | 'BaseballPlayByPlayLineups'
  | 'BaseballPlayByPlayOpponentLineups'
  | 'BaseballPlayByPlayPlays'
  | 'BaseballPlayByPlayStats'
  | 'BaseballSelectBallType'
  | 'BaseballSelectPlay'
  | 'BaseballSelectPosition'
  | 'BaseballSelectSetPositionIn'
  | 'BaseballSettings'
  | 'BaseballStats'
  | 'BaseballTiebreaker'
  | 'Stats';
