// The screens that routes lead to but that aren't built yet; `PlainPage` is shown in their place. Once a screen has its
// row in a feature's index.ts, its own type gives its parameters and its line here can go.

type Game = { gameId: number };
type SetUpStep = Game & { mode: 'PlayByPlay' | 'BoxScore' };
type Side = 'us' | 'opponent';
type StatsEditor = Game & { side: Side; playerId?: number; catchers?: boolean };

export interface UnbuiltScreenParams extends Record<ScreenWithoutParams, object> {
  AddBaseballSubstitution: Game & { side: Side };
  Application: { matchOfferId: string; tab?: number };
  BaseballAddOpponentStats: Game;
  BaseballAddStats: Game;
  BaseballChangePosition: Game & { side: Side };
  BaseballChangePositions: Game & { playerId: number };
  BaseballEditBattingStats: StatsEditor;
  BaseballEditFieldingStats: StatsEditor;
  BaseballEditPitchingStats: StatsEditor;
  BaseballEditResultPlayer: Game;
  BaseballEditSelectHalf: Game;
  BaseballOpponentPositions: SetUpStep;
  BaseballPlayByPlayScore: Game;
  BaseballPositions: SetUpStep;
  BaseballScoreBoard: Game;
  BaseballSelectResultPlayer: Game & {
    slot: 'win' | 'loss' | 'save' | 'gameWinningRBI';
    result: 'win' | 'loss' | 'draw';
  };
  BaseballSetSelectHalf: SetUpStep;
  EditBaseballFinalScore: Game;
  EditBaseballScoreBoard: Game;
  EditMatchOffer: { matchOfferId: string };
  MatchOfferApplicationDetail: { matchOfferId: string; applicationId: string };
  MatchOfferComments: { matchOfferId: string };
  MatchOfferDetail: { matchOfferId: string };
  TeamProfile: { teamId: number };
}

type ScreenWithoutParams =
  | 'AddMatchOffer'
  | 'BaseballPlayByPlayLineups'
  | 'BaseballPlayByPlayOpponentLineups'
  | 'BaseballPlayByPlayPlays'
  | 'BaseballPlayByPlayStats'
  | 'BaseballScore'
  | 'BaseballSelectBallType'
  | 'BaseballSelectPlay'
  | 'BaseballSelectPosition'
  | 'BaseballSelectSetPositionIn'
  | 'BaseballSettings'
  | 'BaseballStats'
  | 'BaseballTiebreaker'
  | 'Filter'
  | 'MatchOfferList'
  | 'MatchOfferPage'
  | 'Stats';
