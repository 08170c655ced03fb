import type { Screen } from '@/navigation/screen';
import { EntryPickerList } from '@/screens/shared/teamInfo/EntryPickerList';
import { useTurnedTrue } from '@/store/kit/hooks';

/** Picks the place of an offer. A second tap deselects; a newly created location is picked by itself. */
export const MatchOfferSelectLocation: Screen = (context) => {
  const { actions, getState, navigator } = context;
  useTurnedTrue(
    ({ location }) => location.created,
    () => {
      actions.change('matchOffer.formData.location', getState().location.data);
      return navigator.pop();
    },
  );
  return (
    <EntryPickerList
      {...context}
      kind="Location"
      onPick={(location) => {
        const isPicked = getState().matchOffer.formData.location?.id === location.id;
        actions.change('matchOffer.formData.location', isPicked ? undefined : location);
        actions.selectLocationAllowUnselected(location.id);
        return navigator.pop();
      }}
    />
  );
};
