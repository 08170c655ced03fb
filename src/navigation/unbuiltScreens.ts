// The screens that routes lead to but that aren't built yet; `PlainPage` is shown in their place. Once a screen has its
// row in a feature's index.ts, its own type gives its parameters and its line here can go.

interface InquiryParams {
  category: string;
  subject?: string;
  options?: readonly { key: string; value: unknown }[];
  isReport?: boolean;
  disableSubjectField?: boolean;
}

interface InquirySheetParams {
  inquiryType: string;
  category: string;
  subject: string;
  ticketKey: string;
  ticketValue: string;
  placeholder: string;
  enableSubjectField?: boolean;
  submitConfirmation?: string;
}

export interface UnbuiltScreenParams extends Record<ScreenWithoutParams, object> {
  InquiryForm: InquiryParams;
  InquiryFormModalSheet: InquirySheetParams;
  EditBaseballFinalScore: { gameId: number };
  EditFinalScore: { gameId: number };
  EditScoreForFootball: { gameId: number };
  EditSetScore: { gameId: number };
  MediaUploader: { eventId?: number };
  ChatMessages: { roomId: string };
  GiftMessageDetail: { messageId: string };
  GiftComments: { messageId: string };
  TeamProfile: { teamId: number };
  AlbumFileSwiper: { namespace: string };
  AlbumFilesFlatList: { namespace: string; emptyTitle?: string };
}

type ScreenWithoutParams =
  | 'AboutApp'
  | 'AddBaseballBenchMembers'
  | 'AddBaseballOpponentBenchMembers'
  | 'AddBaseballSubstitution'
  | 'AddCard'
  | 'AddChatRoom'
  | 'AddGeneralCombatSportsMatchup'
  | 'AddGeneralCombatSportsScore'
  | 'AddGeneralNetSportsGameStats'
  | 'AddGeneralScore'
  | 'AddGoal'
  | 'AddMatchOffer'
  | 'AddSubstitution'
  | 'Album'
  | 'AlbumFileComments'
  | 'AlbumFileDetail'
  | 'AlbumFileLikes'
  | 'AlbumFiles'
  | 'AlbumSharingOptionSpecMedia'
  | 'Application'
  | 'Articles'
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
  | 'Campaigns'
  | 'ChatMembers'
  | 'ChatRooms'
  | 'CombatSportsGeneralView'
  | 'CombatSportsSelectOpponentPlayer'
  | 'CombatSportsSelectPlayer'
  | 'Coupons'
  | 'EditBaseballLineups'
  | 'EditBaseballPositions'
  | 'EditBaseballScoreBoard'
  | 'EditCard'
  | 'EditChatRoom'
  | 'EditFilePublishStatusModal'
  | 'EditFormation'
  | 'EditGeneralCombatSportsGameSettings'
  | 'EditGeneralCombatSportsMatchup'
  | 'EditGeneralCombatSportsScore'
  | 'EditGeneralNetSportsGameStats'
  | 'EditGeneralScore'
  | 'EditGoal'
  | 'EditMatchOffer'
  | 'EditPenaltyShootout'
  | 'EditSubstitution'
  | 'Filter'
  | 'FootballScore'
  | 'Formations'
  | 'FutsalScore'
  | 'GeneralCombatSportsScore'
  | 'GeneralSportsScore'
  | 'GeneralSportsStatsTab'
  | 'GiftMessages'
  | 'GiftShippingAddressDetail'
  | 'KeepScore'
  | 'KeepScoreConfirm'
  | 'KeepScoreForFootball'
  | 'KeepScoreSelectDate'
  | 'KeepScoreSelectLocation'
  | 'KeepScoreSelectOpponent'
  | 'KeepScoreSelectOpponentMembers'
  | 'KeepScoreSelectPlayers'
  | 'KeepScoreSelectSeason'
  | 'KeepScoreSelectTournament'
  | 'KeepScoreSharingOption'
  | 'KeepScoreWriteRecap'
  | 'LacrosseAddClear'
  | 'LacrosseAddDraw'
  | 'LacrosseAddFaceOff'
  | 'LacrosseAddFoul'
  | 'LacrosseAddGroundBall'
  | 'LacrosseAddIntercept'
  | 'LacrosseAddPossession'
  | 'LacrosseAddShot'
  | 'LacrosseEditClear'
  | 'LacrosseEditDraw'
  | 'LacrosseEditFaceOff'
  | 'LacrosseEditFoul'
  | 'LacrosseEditGroundBall'
  | 'LacrosseEditIntercept'
  | 'LacrosseEditPossession'
  | 'LacrosseEditShot'
  | 'LacrosseScore'
  | 'LacrosseShot'
  | 'MatchOfferApplicationDetail'
  | 'MatchOfferComments'
  | 'MatchOfferDetail'
  | 'MatchOfferIntroduction'
  | 'MatchOfferList'
  | 'MatchOfferPage'
  | 'NetSportsScore'
  | 'Notifications'
  | 'Opponent'
  | 'Opponents'
  | 'ReceiveReferralCode'
  | 'ReferralList'
  | 'Scores'
  | 'SelectBaseballLineups'
  | 'SelectBaseballOpponentLineups'
  | 'SelectChatMembers'
  | 'SelectLacrosseTeam'
  | 'SelectLineups'
  | 'SelectScoreMethod'
  | 'SelectToKeepScore'
  | 'ShareReferralCode'
  | 'Stats'
  | 'TeamCard'
  | 'TeamCardIntro'
  | 'TeamNotifications'
  | 'TeamReferralProgramSpec'
  | 'TicketDetail'
  | 'Tickets'
  | 'Todos';
