export const screens = {
  Application: () => import('./applications/Application').then((m) => m.Application),
  FillRequiredTeamInfo: () => import('./FillRequiredTeamInfo').then((m) => m.FillRequiredTeamInfo),
  MatchOfferApplicationDetail: () =>
    import('./applications/MatchOfferApplicationDetail').then((m) => m.MatchOfferApplicationDetail),
  MatchOfferComments: () => import('./MatchOfferComments').then((m) => m.MatchOfferComments),
  MatchOfferDetail: () => import('./detail/MatchOfferDetail').then((m) => m.MatchOfferDetail),
  MatchOfferGuidelines: () => import('./MatchOfferGuidelines').then((m) => m.MatchOfferGuidelines),
  MatchOfferIntroduction: () => import('./MatchOfferIntroduction').then((m) => m.MatchOfferIntroduction),
  MatchOfferSelectLocation: () => import('./MatchOfferSelectLocation').then((m) => m.MatchOfferSelectLocation),
};
