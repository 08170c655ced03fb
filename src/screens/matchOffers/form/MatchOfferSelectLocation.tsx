import type { Screen } from '@/navigation/screen';
import { TeamEntryPickerList } from '@/screens/shared/teamInfo/TeamEntryPickerList';
import { useCloseWithCreated } from '@/screens/shared/teamInfo/useCreatedEntry';
import { useEntries } from '@/screens/shared/teamInfo/useEntries';
import { useStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';
import { isSettedLocation } from '@/store/matchOffers/offerModel';

const selectLocationId = ({ matchOffer }: RootState) => matchOffer.formData.location?.id;

/**
 * Picks the place of an offer. Its form selects a newly created one by itself. A second tap deselects, unless the offer is
 * stored with a place: the server doesn't take that back.
 */
export const MatchOfferSelectLocation: Screen = (context) => {
  const { actions, getState, navigator } = context;
  const entries = useEntries('Location');
  const pickedId = useStore(selectLocationId);
  useCloseWithCreated('Location', selectLocationId, context);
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
