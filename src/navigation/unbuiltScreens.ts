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
  Application: { matchOfferId: string; tab?: number };
  BaseballAddOpponentStats: Game;
  BaseballAddStats: Game;
  BaseballChangePosition: Game & { side: Side };
  BaseballChangePositions: Game & { playerId: number };
  BaseballEditBattingStats: StatsEditor;
  BaseballEditFieldingStats: StatsEditor;
  BaseballEditPitchingStats: StatsEditor;
  BaseballEditSelectHalf: Game;
  BaseballLineups: SetUpStep;
  BaseballLineupsPositions: LineupEditor;
  BaseballOpponentLineups: SetUpStep;
  BaseballOpponentLineupsPositions: LineupEditor;
  BaseballOpponentPositions: SetUpStep;
  BaseballPlayByPlayScore: Game;
  BaseballPositions: SetUpStep;
  BaseballSetSelectHalf: SetUpStep;
  EditBaseballLineups: Game;
  EditBaseballPositions: Game;
  EditMatchOffer: { matchOfferId: string };
  MatchOfferApplicationDetail: { matchOfferId: string; applicationId: string };
  MatchOfferComments: { matchOfferId: string };
  MatchOfferDetail: { matchOfferId: string };
  SelectBaseballLineups: PlayerPicker;
  SelectBaseballOpponentLineups: PlayerPicker;
  TeamProfile: { teamId: number };
}

type ScreenWithoutParams =
  | 'AddMatchOffer'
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
  | 'Filter'
  | 'MatchOfferList'
  | 'MatchOfferPage'
  | 'Stats';
