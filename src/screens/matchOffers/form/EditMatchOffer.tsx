import type { Screen } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import { MatchOfferForm } from './MatchOfferForm';

/** Edits an offer. The opener has copied it into the form. */
export const EditMatchOffer: Screen<{ matchOfferId: string }> = (context) => {
  const { actions, route } = context;
  const isLoading = useStore(({ matchOffer }) => matchOffer.formData.id !== route.matchOfferId);
  return (
    <MatchOfferForm
      {...context}
      isStored
      isLoading={isLoading}
      send={() => actions.updateMatchOffer(route.matchOfferId)}
    />
  );
};
