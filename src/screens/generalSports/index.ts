export const screens = {
  GeneralView: () => import('./entries/GeneralView').then((m) => m.GeneralView),
  GeneralDetailView: () => import('./entries/GeneralView').then((m) => m.GeneralDetailView),
  AddGeneralScore: () => import('./entries/GeneralView').then((m) => m.GeneralScoreForm),
  EditGeneralScore: () => import('./entries/GeneralView').then((m) => m.GeneralScoreForm),
};
