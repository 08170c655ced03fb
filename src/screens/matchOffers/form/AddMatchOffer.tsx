import type { Screen } from '@/navigation/screen';
import { MatchOfferForm } from './MatchOfferForm';

/** Offers a match to other teams. The event form shows it too, as one of its two tabs. */
export const AddMatchOffer: Screen = (context) => (
  <MatchOfferForm {...context} send={context.actions.createMatchOffer} savedText="matchmaking.form.createdToast" />
);
