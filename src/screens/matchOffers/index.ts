export const screens = {
  FillRequiredTeamInfo: () => import('./FillRequiredTeamInfo').then((m) => m.FillRequiredTeamInfo),
  MatchOfferGuidelines: () => import('./MatchOfferGuidelines').then((m) => m.MatchOfferGuidelines),
  MatchOfferIntroduction: () => import('./MatchOfferIntroduction').then((m) => m.MatchOfferIntroduction),
  MatchOfferSelectLocation: () => import('./MatchOfferSelectLocation').then((m) => m.MatchOfferSelectLocation),
};
