import type { Screen } from '@/navigation/screen';
import { TeamEntryPickerList } from '@/screens/shared/teamInfo/TeamEntryPickerList';
import { useEntries } from '@/screens/shared/teamInfo/useEntries';
import { useStore, useTurnedTrue } from '@/store/kit/hooks';
import { isSettedLocation } from '@/store/matchOffers/offerModel';

/**
 * Picks the place of an offer. Its form selects a newly created one by itself. A second tap deselects, unless the offer is
 * stored with a place: the server doesn't take that back.
 */
export const MatchOfferSelectLocation: Screen = (context) => {
  const { actions, getState, navigator } = context;
  const entries = useEntries('Location');
  const pickedId = useStore(({ matchOffer }) => matchOffer.formData.location?.id);
  useTurnedTrue(
    ({ location: { created, data }, matchOffer }) => created && data.id && matchOffer.formData.location?.id === data.id,
    () => void navigator.pop(),
  );
  return (
    <TeamEntryPickerList
      {...context}
      kind="Location"
      entries={entries}
      pickedId={pickedId}
      onPick={(location) => {
        const { data, formData } = getState().matchOffer;
        const isDeselected = formData.location?.id === location.id;
        const mustKeep = !!formData.id && !!data && isSettedLocation(data);
        if (isDeselected && mustKeep) return navigator.pop();
        actions.change('matchOffer.formData.location', isDeselected ? undefined : location);
        actions.selectLocationAllowUnselected(location.id);
        return navigator.pop();
      }}
    />
  );
};
