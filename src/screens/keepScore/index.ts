/**
 * Maps the names of screens to functions that load a screen's module and pick its component.
 * Nothing is imported before such a function is called, so the code of a step is still loading
 * when the step is first opened.
 */
export const screens = {
  KeepScoreSelectDate: () => import('./KeepScoreSelectDate').then((m) => m.KeepScoreSelectDate),
  KeepScoreSelectLocation: () => import('./teamEntrySteps').then((m) => m.KeepScoreSelectLocation),
  KeepScoreSelectOpponent: () => import('./teamEntrySteps').then((m) => m.KeepScoreSelectOpponent),
  KeepScoreSelectSeason: () => import('./teamEntrySteps').then((m) => m.KeepScoreSelectSeason),
  KeepScoreSelectTournament: () => import('./teamEntrySteps').then((m) => m.KeepScoreSelectTournament),
  KeepScoreSelectPlayers: () => import('./playerSteps').then((m) => m.KeepScoreSelectPlayers),
  KeepScoreSelectOpponentMembers: () => import('./playerSteps').then((m) => m.KeepScoreSelectOpponentMembers),
  // This module has two screens, the wizard's step and the picker for an existing game. Whichever
  // is opened first loads it for both.
  KeepScoreSelectLineups: () => import('./SelectLineups').then((m) => m.KeepScoreSelectLineups),
  SelectLineups: () => import('./SelectLineups').then((m) => m.SelectLineups),
  KeepScore: () => import('./KeepScore').then((m) => m.KeepScore),
  KeepScoreWriteRecap: () => import('./KeepScoreWriteRecap').then((m) => m.KeepScoreWriteRecap),
  KeepScoreSharingOption: () => import('./KeepScoreSharingOption').then((m) => m.KeepScoreSharingOption),
};
