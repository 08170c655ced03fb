/**
 * Loads the shot screens on first use; adding and editing share one form.
 */
export const screens = {
  LacrosseShots: () => import('./shots').then((m) => m.LacrosseShots),
  LacrosseShot: () => import('./shots').then((m) => m.LacrosseShot),
  LacrosseAddShot: () => import('./shots').then((m) => m.LacrosseShotForm),
  LacrosseEditShot: () => import('./shots').then((m) => m.LacrosseShotForm),
};
