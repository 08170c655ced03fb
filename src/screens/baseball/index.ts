/**
 * Maps screen names to functions that load their components on demand. Calling an entry runs a
 * dynamic `import()` and picks one named export out of the module, so the caller gets a promise of
 * a component and not of the module. Creating this object loads none of the screens. Entries with
 * the same path share one module, which is evaluated once and then comes from the module cache. No
 * entry catches a failed load, so the caller sees it as a rejected promise.
 */
export const screens = {
  // The path is written out in full in each entry because a bundler must see a literal string to
  // include the module. A helper that puts the path together at run time would break the loading.
  BaseballAddStats: () => import('./stats/statsEntryOf').then((m) => m.BaseballAddStats),
  BaseballAddOpponentStats: () => import('./stats/statsEntryOf').then((m) => m.BaseballAddOpponentStats),
  BaseballEditBattingStats: () => import('./stats/statsEditorOf').then((m) => m.BaseballEditBattingStats),
  BaseballEditPitchingStats: () => import('./stats/statsEditorOf').then((m) => m.BaseballEditPitchingStats),
  BaseballEditFieldingStats: () => import('./stats/statsEditorOf').then((m) => m.BaseballEditFieldingStats),
  BaseballStats: () => import('./stats/BaseballStats').then((m) => m.BaseballStats),
  BaseballScore: () => import('./score/BaseballScore').then((m) => m.BaseballScore),
  BaseballScoreBoard: () => import('./score/scoreBoards').then((m) => m.BaseballScoreBoard),
  EditBaseballScoreBoard: () => import('./score/scoreBoards').then((m) => m.EditBaseballScoreBoard),
  BaseballSelectResultPlayer: () =>
    import('./score/BaseballSelectResultPlayer').then((m) => m.BaseballSelectResultPlayer),
  BaseballEditResultPlayer: () => import('./score/BaseballEditResultPlayer').then((m) => m.BaseballEditResultPlayer),
  EditBaseballFinalScore: () => import('./score/EditBaseballFinalScore').then((m) => m.EditBaseballFinalScore),
  // This screen and the opponent's are one step component with another `side`, so a change to
  // either reaches both.
  BaseballLineups: () => import('./lineups/BaseballLineups').then((m) => m.BaseballLineups),
  BaseballOpponentLineups: () => import('./lineups/BaseballLineups').then((m) => m.BaseballOpponentLineups),
  // `LineupList` opens its picker as `baseballSelectLineups`, with the words in another order than
  // in this key. A route name can't be turned into a key by changing its first letter alone, so
  // search for both when renaming.
  SelectBaseballLineups: () => import('./lineups/pickers').then((m) => m.SelectBaseballLineups),
  SelectBaseballOpponentLineups: () => import('./lineups/pickers').then((m) => m.SelectBaseballOpponentLineups),
  AddBaseballBenchMembers: () => import('./lineups/pickers').then((m) => m.AddBaseballBenchMembers),
  AddBaseballOpponentBenchMembers: () => import('./lineups/pickers').then((m) => m.AddBaseballOpponentBenchMembers),
  // The two `LineupsPositions` screens edit one team, in a tab for the lineup and one for the
  // positions. The two `Edit` screens from the same module have a tab for each team instead. All
  // four save through the same `LineupEditor`.
  BaseballLineupsPositions: () => import('./lineups/lineupEditors').then((m) => m.BaseballLineupsPositions),
  BaseballOpponentLineupsPositions: () =>
    import('./lineups/lineupEditors').then((m) => m.BaseballOpponentLineupsPositions),
  EditBaseballLineups: () => import('./lineups/lineupEditors').then((m) => m.EditBaseballLineups),
  EditBaseballPositions: () => import('./lineups/lineupEditors').then((m) => m.EditBaseballPositions),
  BaseballSetSelectHalf: () => import('./setUp/BaseballSetSelectHalf').then((m) => m.BaseballSetSelectHalf),
  BaseballEditSelectHalf: () => import('./setUp/BaseballSetSelectHalf').then((m) => m.BaseballEditSelectHalf),
  BaseballPositions: () => import('./setUp/BaseballPositions').then((m) => m.BaseballPositions),
  BaseballOpponentPositions: () => import('./setUp/BaseballPositions').then((m) => m.BaseballOpponentPositions),
  BaseballPlayByPlayModal: () => import('./recorder/BaseballPlayByPlayModal').then((m) => m.BaseballPlayByPlayModal),
  BaseballPlayByPlayPlays: () =>
    import('./recorder/plays/BaseballPlayByPlayPlays').then((m) => m.BaseballPlayByPlayPlays),
  BaseballTiebreaker: () => import('./recorder/BaseballTiebreaker').then((m) => m.BaseballTiebreaker),
  BaseballSelectPosition: () =>
    import('./recorder/lineups/BaseballSelectPosition').then((m) => m.BaseballSelectPosition),
  BaseballSelectSetPositionIn: () =>
    import('./recorder/lineups/BaseballSelectSetPositionIn').then((m) => m.BaseballSelectSetPositionIn),
  AddBaseballSubstitution: () => import('./substitutions/forms').then((m) => m.AddBaseballSubstitution),
  BaseballChangePosition: () => import('./substitutions/forms').then((m) => m.BaseballChangePosition),
  BaseballSelectReplaceableMember: () =>
    import('./substitutions/playerPickers').then((m) => m.BaseballSelectReplaceableMember),
  BaseballSelectSubstitutionIn: () =>
    import('./substitutions/playerPickers').then((m) => m.BaseballSelectSubstitutionIn),
  BaseballChangePositions: () =>
    import('./substitutions/BaseballChangePositions').then((m) => m.BaseballChangePositions),
  BaseballSettings: () => import('./settings/BaseballSettings').then((m) => m.BaseballSettings),
};
