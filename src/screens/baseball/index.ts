export const screens = {
  BaseballScore: () => import('./score/BaseballScore').then((m) => m.BaseballScore),
  BaseballScoreBoard: () => import('./score/scoreBoards').then((m) => m.BaseballScoreBoard),
  EditBaseballScoreBoard: () => import('./score/scoreBoards').then((m) => m.EditBaseballScoreBoard),
  BaseballSelectResultPlayer: () =>
    import('./score/BaseballSelectResultPlayer').then((m) => m.BaseballSelectResultPlayer),
  BaseballEditResultPlayer: () => import('./score/BaseballEditResultPlayer').then((m) => m.BaseballEditResultPlayer),
  EditBaseballFinalScore: () => import('./score/EditBaseballFinalScore').then((m) => m.EditBaseballFinalScore),
  BaseballSetSelectHalf: () => import('./setUp/SelectHalf').then((m) => m.BaseballSetSelectHalf),
  BaseballEditSelectHalf: () => import('./setUp/SelectHalf').then((m) => m.BaseballEditSelectHalf),
  BaseballPositions: () => import('./setUp/PositionsStep').then((m) => m.BaseballPositions),
  BaseballOpponentPositions: () => import('./setUp/PositionsStep').then((m) => m.BaseballOpponentPositions),
};
