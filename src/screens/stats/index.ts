/**
 * Imports the module of a stats screen when its function is called.
 */
export const screens = {
  Leaderboard: () => import('./Leaderboard').then((m) => m.Leaderboard),
  Stats: () => import('./Stats').then((m) => m.Stats),
};
