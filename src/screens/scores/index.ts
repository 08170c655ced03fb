/**
 * Maps each screen's name to a loader that imports its module on demand.
 */
export const screens = {
  Scores: () => import('./Scores').then((m) => m.Scores),
  TournamentScores: () => import('./TournamentScores').then((m) => m.TournamentScores),
  SelectToKeepScore: () => import('./SelectToKeepScore').then((m) => m.SelectToKeepScore),
};
