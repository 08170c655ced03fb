export const screens = {
  BaseballSetSelectHalf: () => import('./setUp/SelectHalf').then((m) => m.BaseballSetSelectHalf),
  BaseballEditSelectHalf: () => import('./setUp/SelectHalf').then((m) => m.BaseballEditSelectHalf),
  BaseballPositions: () => import('./setUp/PositionsStep').then((m) => m.BaseballPositions),
  BaseballOpponentPositions: () => import('./setUp/PositionsStep').then((m) => m.BaseballOpponentPositions),
};
