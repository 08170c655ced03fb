import { snackbar } from '@/components/snackbar';
import type { Walker } from '@/screens/kit/screen';
import { useTurnedTrue } from '@/store/kit/use';

/** Closes the editor once the profile is saved, and brings up to date what shows it; tells when it could not be. */
export function useSaved({ actions, navigator }: Walker) {
  useTurnedTrue(
    ({ team }) => team.updated,
    ({ matchOffer: { data: offer }, team }) => {
      if (offer.id && offer.team?.id === team.data.id) void actions.fetchMatchOffer(offer.id);
      void actions.refreshMatchOffers();
      void navigator.dismissModal();
    },
  );
  useTurnedTrue(
    ({ team }) => team.error && !team.updating && !team.updated,
    ({ team: { error } }) => {
      snackbar('teamProfile.updateFailToast');
      if (!Array.isArray(error)) actions.change('team.error', undefined); // what is wrong with a field stays beside it
    },
  );
}
