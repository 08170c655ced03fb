// The screens that routes lead to but that aren't built yet; `PlainPage` is shown in their place. Once a screen has its
// row in a feature's index.ts, its own type gives its parameters and its line here can go.

export interface UnbuiltScreenParams extends Record<ScreenWithoutParams, object> {
  EditBaseballFinalScore: { gameId: number };
  EditFinalScore: { gameId: number };
  EditPenaltyShootout: { gameId: number };
  EditScoreForFootball: { gameId: number };
  EditSetScore: { gameId: number };
  LacrosseDraws: { gameId: number };
  LacrosseFaceOffs: { gameId: number };
  LacrosseGroundBalls: { gameId: number };
  LacrossePossessions: { gameId: number };
  LacrosseIntercepts: { gameId: number };
  LacrosseClears: { gameId: number };
  LacrosseFouls: { gameId: number };
  LacrosseSaves: { gameId: number };
  ChatMessages: { roomId: string };
  TeamProfile: { teamId: number };
}

type ScreenWithoutParams =
  | 'AddBaseballBenchMembers'
  | 'AddBaseballOpponentBenchMembers'
  | 'AddBaseballSubstitution'
  | 'AddChatRoom'
  | 'AddGeneralCombatSportsMatchup'
  | 'AddGeneralCombatSportsScore'
  | 'AddGeneralNetSportsGameStats'
  | 'AddMatchOffer'
  | 'Application'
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
  | 'ChatMembers'
  | 'ChatRooms'
  | 'CombatSportsGeneralView'
  | 'CombatSportsSelectOpponentPlayer'
  | 'CombatSportsSelectPlayer'
  | 'EditBaseballLineups'
  | 'EditBaseballPositions'
  | 'EditBaseballScoreBoard'
  | 'EditChatRoom'
  | 'EditFormation'
  | 'EditGeneralCombatSportsGameSettings'
  | 'EditGeneralCombatSportsMatchup'
  | 'EditGeneralCombatSportsScore'
  | 'EditGeneralNetSportsGameStats'
  | 'EditMatchOffer'
  | 'Filter'
  | 'FootballScore'
  | 'Formations'
  | 'FutsalScore'
  | 'GeneralCombatSportsScore'
  | 'GeneralSportsStatsTab'
  | 'KeepScoreConfirm'
  | 'KeepScoreForFootball'
  | 'LacrosseAddClear'
  | 'LacrosseAddDraw'
  | 'LacrosseAddFaceOff'
  | 'LacrosseAddFoul'
  | 'LacrosseAddGroundBall'
  | 'LacrosseAddIntercept'
  | 'LacrosseAddPossession'
  | 'LacrosseEditClear'
  | 'LacrosseEditDraw'
  | 'LacrosseEditFaceOff'
  | 'LacrosseEditFoul'
  | 'LacrosseEditGroundBall'
  | 'LacrosseEditIntercept'
  | 'LacrosseEditPossession'
  | 'LacrosseScore'
  | 'MatchOfferApplicationDetail'
  | 'MatchOfferComments'
  | 'MatchOfferDetail'
  | 'MatchOfferIntroduction'
  | 'MatchOfferList'
  | 'MatchOfferPage'
  | 'NetSportsScore'
  | 'SelectBaseballLineups'
  | 'SelectBaseballOpponentLineups'
  | 'SelectChatMembers'
  | 'SelectGoalieLineups'
  | 'SelectLacrosseTeam'
  | 'SelectScoreMethod'
  | 'Stats';
