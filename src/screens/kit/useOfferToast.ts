import { snackbar } from '@/components/ask';
import { useTurnedTrue } from '@/store/kit/use';
import type { ScreenProps } from './screen';

/** Where the form for a new event opens: it makes match offers, too, and says so when it has closed. */
export function useOfferToast({ actions, getState }: Pick<ScreenProps, 'actions' | 'getState'>) {
  useTurnedTrue(
    ({ matchOffer }) => matchOffer.createSuccess,
    () => {
      if (!getState().matchOffer.createSuccess) return; // another tab has said it
      snackbar('matchmaking.form.createdToast');
      actions.change('matchOffer.createSuccess', false);
    },
  );
}
