import { snackbar } from '@/components/ask';
import { useTurnedTrue } from '@/store/kit/use';
import type { ScreenProps } from './screen';

/** For screens that open the new-event form, which also creates match offers: confirms a created offer. */
export function useOfferToast({ actions, getState }: Pick<ScreenProps, 'actions' | 'getState'>) {
  useTurnedTrue(
    ({ matchOffer }) => matchOffer.createSuccess,
    () => {
      if (!getState().matchOffer.createSuccess) return; // another tab has shown the toast
      snackbar('matchmaking.form.createdToast');
      actions.change('matchOffer.createSuccess', false);
    },
  );
}
