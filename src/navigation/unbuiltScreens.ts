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
  FollowerDetail: {
    follower: { id: number | string | null; name?: string | null; avatarUrl?: string | null; bio?: string | null };
  };
  Score: { needShowScoreReportTab?: boolean };
  MediaUploader: { eventId?: number };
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
  | 'AddFollowers'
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
  | 'BaseballScoreBoard'
  | 'BaseballSelectBallType'
  | 'BaseballSelectPlay'
  | 'BaseballSelectPosition'
  | 'BaseballSelectResultPlayer'
  | 'BaseballSelectSetPositionIn'
  | 'BaseballSetSelectHalf'
  | 'BaseballSettings'
  | 'BaseballTiebreaker'
  | 'Campaigns'
  | 'CombatSportsGeneralView'
  | 'CombatSportsSelectOpponentPlayer'
  | 'CombatSportsSelectPlayer'
  | 'Coupons'
  | 'EditBaseballFinalScore'
  | 'EditBaseballLineups'
  | 'EditBaseballPositions'
  | 'EditBaseballScoreBoard'
  | 'EditCard'
  | 'EditCombatSportsFinalScore'
  | 'EditFilePublishStatusModal'
  | 'EditFinalScore'
  | 'EditFootballFinalScore'
  | 'EditFormation'
  | 'EditFutsalFinalScore'
  | 'EditGeneralCombatSportsGameSettings'
  | 'EditGeneralCombatSportsMatchup'
  | 'EditGeneralCombatSportsScore'
  | 'EditGeneralNetSportsGameStats'
  | 'EditGeneralScore'
  | 'EditGoal'
  | 'EditLacrosseFinalScore'
  | 'EditMatchOffer'
  | 'EditNetSportsFinalScore'
  | 'EditPenaltyShootout'
  | 'EditRecap'
  | 'EditScoreForFootball'
  | 'EditSetScore'
  | 'EditSubstitution'
  | 'Filter'
  | 'FollowerApplication'
  | 'FollowerApplicationDetail'
  | 'FollowerCandidateDetail'
  | 'FollowerCandidates'
  | 'FollowerInvitation'
  | 'FollowerList'
  | 'Formations'
  | 'GiftMessages'
  | 'GiftShippingAddressDetail'
  | 'InviteFollowerWelcomeSlide'
  | 'InviteFollowers'
  | 'InviteOptions'
  | 'KeepScore'
  | 'KeepScoreConfirm'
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
  | 'LacrosseShot'
  | 'Lineups'
  | 'MatchOfferApplicationDetail'
  | 'MatchOfferComments'
  | 'MatchOfferDetail'
  | 'MatchOfferIntroduction'
  | 'MatchOfferList'
  | 'MatchOfferPage'
  | 'Notifications'
  | 'Opponent'
  | 'Opponents'
  | 'PublishTeam'
  | 'ReceiveReferralCode'
  | 'ReferralList'
  | 'Scores'
  | 'SelectBaseballLineups'
  | 'SelectBaseballOpponentLineups'
  | 'SelectLacrosseTeam'
  | 'SelectLineups'
  | 'SelectScoreMethod'
  | 'SelectToKeepScore'
  | 'ShareReferralCode'
  | 'Stats'
  | 'SuggestedFollowerAllList'
  | 'TeamCard'
  | 'TeamCardIntro'
  | 'TeamInfo'
  | 'TeamNotifications'
  | 'TeamReferralProgramSpec'
  | 'TicketDetail'
  | 'Tickets'
  | 'Todos'
  | 'ToggleExtraTime';
