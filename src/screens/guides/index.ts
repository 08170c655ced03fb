/**
 * Maps each screen name to a function that imports its module on demand and resolves to the
 * component. A module isn't requested here until its function is called, and `then` picks the
 * named export.
 */
export const screens = {
  HomeCoachMarks: () => import('./tours/HomeCoachMarks').then((m) => m.HomeCoachMarks),
  EventCoachMarks: () => import('./tours/EventCoachMarks').then((m) => m.EventCoachMarks),
  EventsWelcomeSlide: () => import('./slides/EventsWelcomeSlide').then((m) => m.EventsWelcomeSlide),
  ScoresWelcomeSlide: () => import('./slides/ScoresWelcomeSlide').then((m) => m.ScoresWelcomeSlide),
  AlbumWelcomeSlide: () => import('./slides/AlbumWelcomeSlide').then((m) => m.AlbumWelcomeSlide),
  TeamCardWelcomeSlide: () => import('./slides/TeamCardWelcomeSlide').then((m) => m.TeamCardWelcomeSlide),
  MatchMakingWelcomeSlide: () => import('./slides/MatchMakingWelcomeSlide').then((m) => m.MatchMakingWelcomeSlide),
};
