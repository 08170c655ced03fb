/**
 * Maps the name of each screen to a function that loads its module on demand. Nothing is imported
 * until a function is called; it then returns a promise, from which `then` picks the one component
 * by its named export. A later call gets the same module again without evaluating it anew.
 * Renaming an exported component therefore means changing its entry here too.
 */
export const screens = {
  AddFollowers: () => import('./invite/AddFollowers').then((m) => m.AddFollowers),
  FollowerApplication: () => import('./FollowerApplication').then((m) => m.FollowerApplication),
  FollowerApplicationDetail: () => import('./FollowerApplicationDetail').then((m) => m.FollowerApplicationDetail),
  FollowerCandidateDetail: () => import('./FollowerCandidateDetail').then((m) => m.FollowerCandidateDetail),
  FollowerCandidates: () => import('./FollowerCandidates').then((m) => m.FollowerCandidates),
  FollowerDetail: () => import('./FollowerDetail').then((m) => m.FollowerDetail),
  FollowerInvitation: () => import('./FollowerInvitation').then((m) => m.FollowerInvitation),
  FollowerList: () => import('./FollowerList').then((m) => m.FollowerList),
  FenwixQRCodeModal: () => import('./invite/FenwixQRCodeModal').then((m) => m.FenwixQRCodeModal),
  InviteFollowers: () => import('./invite/InviteFollowers').then((m) => m.InviteFollowers),
  InviteFollowerWelcomeSlide: () =>
    import('./invite/InviteFollowerWelcomeSlide').then((m) => m.InviteFollowerWelcomeSlide),
  InviteOptions: () => import('./invite/InviteOptions').then((m) => m.InviteOptions),
  PublishTeam: () => import('./invite/PublishTeam').then((m) => m.PublishTeam),
  SuggestedFollowerAllList: () => import('./SuggestedFollowerAllList').then((m) => m.SuggestedFollowerAllList),
};
