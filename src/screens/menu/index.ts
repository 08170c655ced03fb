/**
 * Maps each screen's name to a function that imports its module when called and resolves to the
 * component, so a screen's code isn't loaded before it is asked for.
 */
export const screens = {
  Settings: () => import('./Settings').then((m) => m.Settings),
  FamilyServices: () => import('./FamilyServices').then((m) => m.FamilyServices),
  SelectAddingTeamModal: () => import('./SelectAddingTeamModal').then((m) => m.SelectAddingTeamModal),
};
