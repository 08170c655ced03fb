import type { Screen } from '@/navigation/screen';
import { useCreatedLocation } from '@/screens/shared/teamInfo/useCreatedLocation';
import { ActiveForm } from '@/store/shared/activeForm';
import { MatchOfferForm } from './MatchOfferForm';

/** Offers a match to other teams. */
export const AddMatchOffer: Screen = (context) => {
  useCreatedLocation(context);
  return <MatchOfferTab {...context} />;
};
AddMatchOffer.prepare = ({ actions }) => {
  actions.change('activeForm', ActiveForm.MatchOffer);
  actions.clearMatchOfferFormData();
  actions.clearFiles();
};

/** One of the two tabs of the form for a new event, which empties both when it opens. */
export const MatchOfferTab: Screen = (context) => (
  <MatchOfferForm {...context} send={context.actions.createMatchOffer} savedMessage="matchmaking.form.createdToast" />
);
