import type { ScreenContext } from '../screen';
import { returnOrPush } from './returnOrPush';

export const openMatchOffer = ({ navigator }: ScreenContext, matchOfferId: string) =>
  returnOrPush(navigator, 'matchOfferDetail', { matchOfferId });

/** The pages of the application lists. */
export const ApplicationListTabIndex = { UNAPPROVED: 0, APPROVED: 1 } as const;

/** Opens the teams that have applied. Other teams see only the approved ones, under another title. */
export function openApplications(
  { navigator }: ScreenContext,
  matchOfferId: string,
  { tab, isHost }: { tab: number; isHost: boolean },
) {
  return navigator.push(isHost ? 'application' : 'approvedApplications', { matchOfferId, tab });
}
