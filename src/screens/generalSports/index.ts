export const screens = {
  NetSportsScore: () => import('./net/NetSportsScore').then((m) => m.NetSportsScore),
  GeneralNetSportsView: () => import('./net/GeneralNetSportsView').then((m) => m.GeneralNetSportsView),
  GeneralNetSportsDetailView: () => import('./net/GeneralNetSportsView').then((m) => m.GeneralNetSportsDetailView),
  AddGeneralNetSportsGameStats: () => import('./net/GeneralNetSportsView').then((m) => m.NetSportsGameStatsForm),
  EditGeneralNetSportsGameStats: () => import('./net/GeneralNetSportsView').then((m) => m.NetSportsGameStatsForm),
  EditSetScore: () => import('./boards/EditSetScore').then((m) => m.EditSetScore),
  EditFinalScore: () => import('./boards/EditFinalScore').then((m) => m.EditFinalScore),
  EditPenaltyShootout: () => import('./boards/EditPenaltyShootout').then((m) => m.EditPenaltyShootout),
  GeneralView: () => import('./entries/GeneralView').then((m) => m.GeneralView),
  GeneralDetailView: () => import('./entries/GeneralView').then((m) => m.GeneralDetailView),
  AddGeneralScore: () => import('./entries/GeneralView').then((m) => m.GeneralScoreForm),
  EditGeneralScore: () => import('./entries/GeneralView').then((m) => m.GeneralScoreForm),
};
