/**
 * Maps screen names to loaders that import a screen's module when called and pick one component
 * from it. AddGeneralScore and EditGeneralScore resolve to the same form, so a change to that form
 * reaches both adding and editing.
 */
export const screens = {
  GeneralSportsScore: () => import('./goal/GeneralSportsScore').then((m) => m.GeneralSportsScore),
  GeneralSportPlayByPlay: () => import('./live/GeneralSportPlayByPlay').then((m) => m.GeneralSportPlayByPlay),
  GeneralSportSelectMember: () => import('./live/GeneralSportSelectMember').then((m) => m.GeneralSportSelectMember),
  SelectMemberModal: () => import('./live/SelectMemberModal').then((m) => m.SelectMemberModal),
  GeneralView: () => import('./entries/GeneralView').then((m) => m.GeneralView),
  GeneralDetailView: () => import('./entries/GeneralView').then((m) => m.GeneralDetailView),
  AddGeneralScore: () => import('./entries/GeneralView').then((m) => m.GeneralScoreForm),
  EditGeneralScore: () => import('./entries/GeneralView').then((m) => m.GeneralScoreForm),
};
