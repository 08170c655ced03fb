/** Loads what the store needs for their search along with these screens. */
async function withSearch<Module>(screen: Promise<Module>) {
  // Both imports are already running when this waits, so they load side by side. Only the wait
  // matters here: the array's result is dropped and the screen's own promise returned, so callers
  // can still pick an export from it. If either import fails, the whole load rejects.
  await Promise.all([screen, import('@/store/matchOffers/setFilter')]);
  return screen;
}

/**
 * Each entry is a function, so a screen's module is asked for on the first call and not together
 * with this index. It resolves to the component itself, not to the module around it.
 */
export const screens = {
  AddMatchOffer: () => import('./form/AddMatchOffer').then((m) => m.AddMatchOffer),
  Application: () => import('./applications/Application').then((m) => m.Application),
  EditMatchOffer: () => import('./form/EditMatchOffer').then((m) => m.EditMatchOffer),
  EditMatchOfferStatus: () => import('./EditMatchOfferStatus').then((m) => m.EditMatchOfferStatus),
  FillRequiredTeamInfo: () => import('./FillRequiredTeamInfo').then((m) => m.FillRequiredTeamInfo),
  Filter: () => withSearch(import('./search/Filter')).then((m) => m.Filter),
  MatchOfferApplicationDetail: () =>
    import('./applications/MatchOfferApplicationDetail').then((m) => m.MatchOfferApplicationDetail),
  MatchOfferComments: () => import('./MatchOfferComments').then((m) => m.MatchOfferComments),
  MatchOfferDetail: () => import('./detail/MatchOfferDetail').then((m) => m.MatchOfferDetail),
  MatchOfferGuidelines: () => import('./MatchOfferGuidelines').then((m) => m.MatchOfferGuidelines),
  MatchOfferIntroduction: () => import('./MatchOfferIntroduction').then((m) => m.MatchOfferIntroduction),
  MatchOfferList: () => import('./own/MatchOfferList').then((m) => m.MatchOfferList),
  MatchOfferPage: () => withSearch(import('./search/MatchOfferPage')).then((m) => m.MatchOfferPage),
  MatchOfferSelectLocation: () => import('./form/MatchOfferSelectLocation').then((m) => m.MatchOfferSelectLocation),
  // Comes from the same module as AddMatchOffer, so loading either one brings in the code of both.
  MatchOfferTab: () => import('./form/AddMatchOffer').then((m) => m.MatchOfferTab),
  TeamProfile: () => import('./profile/TeamProfile').then((m) => m.TeamProfile),
};
