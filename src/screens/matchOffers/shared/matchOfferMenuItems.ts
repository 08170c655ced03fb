/*
 * Builds the menu entries for editing an offer, changing its status and deleting it, after
 * checking the user's role against the current state.
 */
import { confirm } from '@/components/dialogs/dialogs';
import type { MenuItem } from '@/components/menus/menu';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { hasHostRole, type MatchOfferRecord } from '@/store/matchOffers/offerModel';

/** The menu of an offer, on its card and its page. Empty for those who may not change it. */
export function matchOfferMenuItems(
  context: ScreenContext,
  offer: MatchOfferRecord,
  onDeleted?: () => unknown,
): readonly MenuItem[] {
  const { actions, getState, navigator } = context;
  if (!hasHostRole(offer, getState())) return [];
  // Runs onDeleted right after starting the deletion, without waiting for its result. The callback
  // therefore can't take the deletion as done.
  const remove = () => {
    void actions.deleteMatchOffer(offer);
    onDeleted?.();
  };
  return [
    { label: 'edit', icon: 'edit', action: () => navigator.showModal('editMatchOffer', { matchOfferId: offer.id }) },
    {
      label: 'matchmaking.matchOffer.editStatus',
      icon: 'lock',
      action: () => navigator.showBottomModal('EditMatchOfferStatus', { offer }),
    },
    {
      label: 'delete',
      icon: 'delete',
      danger: true,
      // Deletes nothing by itself: remove runs only once the dialog is confirmed.
      action: () => confirm(t('matchmaking.matchOffer.deleteConfirmation'), remove, { danger: true }),
    },
  ];
}
