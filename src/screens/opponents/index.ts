/**
 * Maps screen names to functions that import the screen when called.
 */
export const screens = {
  Opponents: () => import('./Opponents').then((m) => m.Opponents),
  Opponent: () => import('./Opponent').then((m) => m.Opponent),
  OpponentMember: () => import('./OpponentMember').then((m) => m.OpponentMember),
};
