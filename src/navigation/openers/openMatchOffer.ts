import type { MatchOfferRecord } from '@/store/matchOffers/offerModel';
import { ActiveForm } from '@/store/shared/activeForm';
import type { ScreenContext } from '../screen';
import { returnOrPush } from './returnOrPush';

export function openMatchOffer({ actions, navigator }: ScreenContext, matchOfferId: string) {
  void actions.fetchMatchOffer(matchOfferId);
  return returnOrPush(navigator, 'matchOfferDetail', { matchOfferId });
}

export function openMatchOfferComments({ actions, navigator }: ScreenContext, matchOfferId: string) {
  void actions.fetchMatchOfferComments(matchOfferId);
  return navigator.push('matchOfferComments', { matchOfferId });
}

/** The pages of the application lists. */
export const ApplicationListTabIndex = { UNAPPROVED: 0, APPROVED: 1 } as const;

/** Opens the teams that have applied. Other teams see only the approved ones, under another title. */
export function openApplications(
  { actions, navigator }: ScreenContext,
  matchOfferId: string,
  { tab, isHost }: { tab: number; isHost: boolean },
) {
  void actions.fetchMatchOfferApplications(matchOfferId);
  const approvedList = { name: 'matchmaking.application.approvedList', component: 'Application' } as const;
  return navigator.push(isHost ? 'application' : approvedList, { matchOfferId, tab });
}

export function openNewMatchOffer({ actions, navigator }: ScreenContext) {
  actions.change('activeForm', ActiveForm.MatchOffer);
  actions.clearMatchOfferFormData();
  actions.clearFiles();
  void actions.fetchLocations();
  return navigator.showModal('addMatchOffer');
}

/** Opens the form with an offer that a page or list has loaded. */
export function openEditMatchOffer({ actions, navigator }: ScreenContext, offer: MatchOfferRecord) {
  actions.change('activeForm', ActiveForm.MatchOffer);
  actions.selectMatchOffer(offer);
  actions.setMatchOfferFormData();
  actions.clearFiles();
  actions.readFiles(offer.attachFiles);
  void actions.fetchLocations();
  return navigator.showModal('editMatchOffer', { matchOfferId: offer.id });
}
