import type { Screen } from '@/navigation/screen';
import { useNewForm } from '@/navigation/useNewForm';
import { ActiveForm } from '@/store/shared/activeForm';
import { MatchOfferForm } from './MatchOfferForm';

/** Offers a match to other teams. */
export const AddMatchOffer: Screen = (context) => {
  const { actions } = context;
  useNewForm(() => {
    actions.change('activeForm', ActiveForm.MatchOffer);
    actions.clearMatchOfferFormData();
    actions.clearFiles();
  });
  return <MatchOfferTab {...context} />;
};

/** One of the two tabs of the form for a new event, which empties both when it opens. */
export const MatchOfferTab: Screen = (context) => (
  <MatchOfferForm {...context} send={context.actions.createMatchOffer} savedText="matchmaking.form.createdToast" />
);
