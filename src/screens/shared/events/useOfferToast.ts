import { showSnackbar } from '@/components/feedback/snackbar';
import type { ScreenProps } from '@/navigation/screen';
import { useTurnedTrue } from '@/store/kit/hooks';

/** For screens that open the new-event form, which also creates match offers: confirms a created offer. */
export function useOfferToast({ actions, getState }: Pick<ScreenProps, 'actions' | 'getState'>) {
  useTurnedTrue(
    ({ matchOffer }) => matchOffer.createSuccess,
    () => {
      if (!getState().matchOffer.createSuccess) return; // another tab has shown the toast
      showSnackbar('matchmaking.form.createdToast');
      actions.change('matchOffer.createSuccess', false);
    },
  );
}
