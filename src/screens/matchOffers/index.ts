export const screens = {
  AddMatchOffer: () => import('./AddMatchOffer').then((m) => m.AddMatchOffer),
  EditMatchOffer: () => import('./EditMatchOffer').then((m) => m.EditMatchOffer),
  EditMatchOfferStatus: () => import('./EditMatchOfferStatus').then((m) => m.EditMatchOfferStatus),
  FillRequiredTeamInfo: () => import('./FillRequiredTeamInfo').then((m) => m.FillRequiredTeamInfo),
  Filter: () => import('./Filter').then((m) => m.Filter),
  MatchOfferGuidelines: () => import('./MatchOfferGuidelines').then((m) => m.MatchOfferGuidelines),
  MatchOfferIntroduction: () => import('./MatchOfferIntroduction').then((m) => m.MatchOfferIntroduction),
  MatchOfferList: () => import('./MatchOfferList').then((m) => m.MatchOfferList),
  MatchOfferPage: () => import('./MatchOfferPage').then((m) => m.MatchOfferPage),
  MatchOfferSelectLocation: () => import('./MatchOfferSelectLocation').then((m) => m.MatchOfferSelectLocation),
  TeamProfile: () => import('./TeamProfile').then((m) => m.TeamProfile),
};
