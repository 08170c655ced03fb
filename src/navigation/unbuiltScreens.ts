// The screens that routes lead to but that aren't built yet; `PlainPage` is shown in their place. Once a screen has its
// row in a feature's index.ts, its own type gives its parameters and its line here can go.

type Game = { gameId: number };
type Side = 'us' | 'opponent';
type StatsEditor = Game & { side: Side; playerId?: number; catchers?: boolean };

export interface UnbuiltScreenParams extends Record<ScreenWithoutParams, object> {
  /** `out`: a lineup entry's id. During a game, `type` says why somebody comes in, and the coming play says when. */
  AddBaseballSubstitution: Game & { side: Side; out?: number; type?: number };
  BaseballAddOpponentStats: Game;
  BaseballAddStats: Game;
  /** `out`: a lineup entry's id, given during a game; the coming play says when. */
  BaseballChangePosition: Game & { side: Side; out?: number };
  BaseballChangePositions: Game & { playerId: number };
  BaseballEditBattingStats: StatsEditor;
  BaseballEditFieldingStats: StatsEditor;
  BaseballEditPitchingStats: StatsEditor;
}

type ScreenWithoutParams = 'BaseballSettings' | 'BaseballStats' | 'Stats';
