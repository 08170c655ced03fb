/**
 * Gives each football entry screen a loader that imports the shared entry module when called and
 * picks one component from it. Adding and editing use the same form, so each form stands under two
 * names.
 */
export const screens = {
  Goal: () => import('./entries/entryScreens').then((m) => m.Goal),
  AddGoal: () => import('./entries/entryScreens').then((m) => m.GoalForm),
  EditGoal: () => import('./entries/entryScreens').then((m) => m.GoalForm),
  ViewCard: () => import('./entries/entryScreens').then((m) => m.ViewCard),
  AddCard: () => import('./entries/entryScreens').then((m) => m.CardForm),
  EditCard: () => import('./entries/entryScreens').then((m) => m.CardForm),
  Substitution: () => import('./entries/entryScreens').then((m) => m.Substitution),
  AddSubstitution: () => import('./entries/entryScreens').then((m) => m.SubstitutionForm),
  EditSubstitution: () => import('./entries/entryScreens').then((m) => m.SubstitutionForm),
};
