// The screens that routes lead to but that aren't built yet; `PlainPage` is shown in their place. Once a screen has its
// row in a feature's index.ts, its own type gives its parameters and its line here can go.

type Game = { gameId: number };
type Side = 'us' | 'opponent';
type StatsEditor = Game & { side: Side; playerId?: number; catchers?: boolean };

export interface UnbuiltScreenParams extends Record<ScreenWithoutParams, object> {
  BaseballAddOpponentStats: Game;
  BaseballAddStats: Game;
  BaseballEditBattingStats: StatsEditor;
  BaseballEditFieldingStats: StatsEditor;
  BaseballEditPitchingStats: StatsEditor;
}

type ScreenWithoutParams = 'BaseballSettings' | 'BaseballStats';
