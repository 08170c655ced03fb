import type { TextKey } from '@/i18n/t';
import type { RootState } from '@/store/kit/types';
import {
  hasApplicantRole,
  isAppliedApplication,
  isApprovedApplication,
  isClosed,
  isHost,
  type MatchOfferRecord,
} from '@/store/matchOffers/offerModel';

export interface OfferButton {
  text: TextKey;
  type: 'primary' | 'secondary';
  /** Missing on a button that only states how things are. */
  action?: 'apply' | 'withdraw' | 'chat';
}

interface OfferActions {
  buttons: readonly OfferButton[];
  hint?: TextKey;
  showsTimeLeft?: boolean;
}

/**
 * What the user's team can do about an offer. Only its host closes it: one that is past its due date, or has found all
 * its opponents, still takes applications.
 */
export function getOfferActions(offer: MatchOfferRecord, state: Pick<RootState, 'auth' | 'currentTeam'>): OfferActions {
  if (isClosed(offer)) return { buttons: [{ text: 'matchmaking.matchOffer.closedBtn', type: 'primary' }] };
  const isApplicant = hasApplicantRole(offer, state);
  if (isApprovedApplication(offer))
    return {
      buttons: [
        ...(isApplicant && offer.application?.chatRoomId
          ? [{ text: 'matchmaking.matchOffer.chatBtn', type: 'primary', action: 'chat' } as const]
          : []),
        { text: 'matchmaking.matchOffer.approvedBtn', type: 'secondary' },
      ],
    };
  if (isAppliedApplication(offer))
    return {
      buttons: [
        { text: 'matchmaking.matchOffer.appliedBtn', type: 'secondary', action: isApplicant ? 'withdraw' : undefined },
      ],
      hint: isApplicant ? 'matchmaking.matchOffer.applicationCancel' : undefined,
    };
  if (isHost(offer, state.currentTeam.id))
    return { buttons: [{ text: 'matchmaking.matchOffer.hostBtn', type: 'primary' }], showsTimeLeft: true };
  return {
    buttons: [{ text: 'matchmaking.matchOffer.applyBtn', type: 'primary', action: 'apply' }],
    hint: offer.approvedTeamsCount >= offer.maxTeams ? 'label.offerIsFull' : undefined,
    showsTimeLeft: true,
  };
}
