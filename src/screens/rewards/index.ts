/**
 * Maps each screen's name to a function that imports its module when called and picks the named
 * component out of it, so that nothing here loads a screen before its loader is called.
 */
export const screens = {
  Coupons: () => import('./coupons/Coupons').then((m) => m.Coupons),
  TeamCard: () => import('./teamCard/TeamCard').then((m) => m.TeamCard),
  TeamCardIntro: () => import('./teamCard/TeamCardIntro').then((m) => m.TeamCardIntro),
  ShareReferralCode: () => import('./referrals/ShareReferralCode').then((m) => m.ShareReferralCode),
  ReceiveReferralCode: () => import('./referrals/ReceiveReferralCode').then((m) => m.ReceiveReferralCode),
  ReferralList: () => import('./referrals/ReferralList').then((m) => m.ReferralList),
  TeamReferralProgramSpec: () => import('./referrals/TeamReferralProgramSpec').then((m) => m.TeamReferralProgramSpec),
  Campaigns: () => import('./Campaigns').then((m) => m.Campaigns),
};
