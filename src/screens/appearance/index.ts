/**
 * Maps screen names to loaders that import a module when called.
 */
export const screens = {
  Theme: () => import('./Theme').then((m) => m.Theme),
  FullScreenOverlay: () => import('./FullScreenOverlay').then((m) => m.FullScreenOverlay),
};
