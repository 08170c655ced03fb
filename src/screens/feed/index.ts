export const screens = {
  Feed: () => import('./Feed').then((m) => m.Feed),
};
