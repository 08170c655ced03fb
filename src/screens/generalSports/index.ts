export const screens = {
  GeneralSportsStatsTab: () => import('./playerStats/GeneralSportsStatsTab').then((m) => m.GeneralSportsStatsTab),
  GeneralSportsEditIndividualStats: () =>
    import('./playerStats/GeneralSportsEditIndividualStats').then((m) => m.GeneralSportsEditIndividualStats),
  SelectGoalieLineups: () => import('./playerStats/SelectGoalieLineups').then((m) => m.SelectGoalieLineups),
  GeneralView: () => import('./entries/GeneralView').then((m) => m.GeneralView),
  GeneralDetailView: () => import('./entries/GeneralView').then((m) => m.GeneralDetailView),
  AddGeneralScore: () => import('./entries/GeneralView').then((m) => m.GeneralScoreForm),
  EditGeneralScore: () => import('./entries/GeneralView').then((m) => m.GeneralScoreForm),
};
