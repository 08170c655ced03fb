// The screens that routes lead to but that aren't built yet; `PlainPage` is shown in their place. Once a screen has its
// row in a feature's index.ts, its own type gives its parameters and its line here can go.

export interface UnbuiltScreenParams extends Record<ScreenWithoutParams, object> {
  EditBaseballFinalScore: { gameId: number };
  TeamProfile: { teamId: number };
}

type ScreenWithoutParams =
  | 'AddBaseballBenchMembers'
  | 'AddBaseballOpponentBenchMembers'
  | 'AddBaseballSubstitution'
  | 'AddMatchOffer'
  | 'BaseballAddOpponentStats'
  | 'BaseballAddStats'
  | 'BaseballChangePosition'
  | 'BaseballChangePositions'
  | 'BaseballEditBattingStats'
  | 'BaseballEditFieldingStats'
  | 'BaseballEditPitchingStats'
  | 'BaseballEditResultPlayer'
  | 'BaseballEditSelectHalf'
  | 'BaseballLineups'
  | 'BaseballLineupsPositions'
  | 'BaseballOpponentLineups'
  | 'BaseballOpponentLineupsPositions'
  | 'BaseballOpponentPositions'
  | 'BaseballPlayByPlayLineups'
  | 'BaseballPlayByPlayOpponentLineups'
  | 'BaseballPlayByPlayPlays'
  | 'BaseballPlayByPlayScore'
  | 'BaseballPlayByPlayStats'
  | 'BaseballPositions'
  | 'BaseballScore'
  | 'BaseballScoreBoard'
  | 'BaseballSelectBallType'
  | 'BaseballSelectPlay'
  | 'BaseballSelectPosition'
  | 'BaseballSelectResultPlayer'
  | 'BaseballSelectSetPositionIn'
  | 'BaseballSetSelectHalf'
  | 'BaseballSettings'
  | 'BaseballStats'
  | 'BaseballTiebreaker'
  | 'EditBaseballLineups'
  | 'EditBaseballPositions'
  | 'EditBaseballScoreBoard'
  | 'EditMatchOffer'
  | 'Filter'
  | 'MatchOfferList'
  | 'MatchOfferPage'
  | 'SelectBaseballLineups'
  | 'SelectBaseballOpponentLineups'
  | 'Stats';
