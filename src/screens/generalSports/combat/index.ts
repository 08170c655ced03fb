/**
 * Maps screen names to loaders that import a screen's module when called and resolve to the
 * component itself rather than the module. The add and edit names of an entry resolve to the same
 * form, so a change to BoutForm or BoutPointForm reaches both routes.
 */
export const screens = {
  GeneralCombatSportsScore: () => import('./GeneralCombatSportsScore').then((m) => m.GeneralCombatSportsScore),
  CombatSportsGeneralView: () => import('./CombatSportsGeneralView').then((m) => m.CombatSportsGeneralView),
  AddGeneralCombatSportsMatchup: () => import('./entryScreens').then((m) => m.BoutForm),
  EditGeneralCombatSportsMatchup: () => import('./entryScreens').then((m) => m.BoutForm),
  AddGeneralCombatSportsScore: () => import('./entryScreens').then((m) => m.BoutPointForm),
  EditGeneralCombatSportsScore: () => import('./entryScreens').then((m) => m.BoutPointForm),
  GeneralCombatSportsDetail: () => import('./entryScreens').then((m) => m.GeneralCombatSportsDetail),
  SelectScoreMethod: () => import('./SelectScoreMethod').then((m) => m.SelectScoreMethod),
  EditGeneralCombatSportsGameSettings: () =>
    import('./EditGeneralCombatSportsGameSettings').then((m) => m.EditGeneralCombatSportsGameSettings),
};
