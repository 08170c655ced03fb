export const screens = {
  BaseballAddStats: () => import('./stats/statsEntryOf').then((m) => m.BaseballAddStats),
  BaseballAddOpponentStats: () => import('./stats/statsEntryOf').then((m) => m.BaseballAddOpponentStats),
  BaseballEditBattingStats: () => import('./stats/statsEditorOf').then((m) => m.BaseballEditBattingStats),
  BaseballEditPitchingStats: () => import('./stats/statsEditorOf').then((m) => m.BaseballEditPitchingStats),
  BaseballEditFieldingStats: () => import('./stats/statsEditorOf').then((m) => m.BaseballEditFieldingStats),
  BaseballStats: () => import('./stats/BaseballStats').then((m) => m.BaseballStats),
};
