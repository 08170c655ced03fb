import { useEffect, useRef } from 'react';
import type { PlaceSuggestion } from '@/api/records';
import { showSnackbar } from '@/components/feedback/snackbar';
import { TextRow } from '@/components/fields';
import { Section } from '@/components/layout/Form';
import { ItemRow } from '@/components/rows/ItemRow';
import { useOnFocus } from '@/navigation/focus';
import { useAppStore, useStore } from '@/store/kit/hooks';
import type { Actions } from '@/store/kit/types';

const SUGGEST_DELAY_MS = 300;

interface PlaceRowsProps {
  actions: Actions;
  /** True while the chosen place's coordinates and website are being loaded. */
  onLoadingChange: (isLoading: boolean) => void;
}

/** The location form's rows. Places are suggested while the name is typed, and fill in the address and coordinates. */
export function PlaceRows({ actions, onLoadingChange }: PlaceRowsProps) {
  const { getState } = useAppStore();
  const suggested = useStore(({ location }) => (location.recommendedPlacesList ? location.recommendedPlaces : []));
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const lastLoad = useRef<symbol>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  const suggest = () => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => void actions.fetchRecommendedPlaces(), SUGGEST_DELAY_MS);
  };
  const loadDetails = async (placeId: string) => {
    const load = Symbol();
    lastLoad.current = load;
    onLoadingChange(true);
    await actions.fetchPlaceDetails(placeId);
    const { data } = getState().location;
    if (lastLoad.current !== load || data.placeId?.String !== placeId) return; // another place or address was entered
    onLoadingChange(false);
    if (!data.latitude?.Valid) showSnackbar('label.noPlaceDetails');
  };
  const choose = (place: PlaceSuggestion) => {
    clearTimeout(timer.current);
    actions.selectPlace(place);
    if (place.placeId) void loadDetails(place.placeId);
    else onLoadingChange(false);
  };
  // Another page over the form, or its back button, may have kept them from arriving.
  useOnFocus(() => {
    const { data, formOriginal } = getState().location;
    const { placeId, latitude } = data;
    const isChosen = placeId?.Valid && placeId.String !== formOriginal?.placeId?.String;
    if (isChosen && !latitude?.Valid) void loadDetails(placeId.String);
  });
  /** A typed address no longer matches the chosen place's coordinates. */
  const forgetPlace = () => {
    onLoadingChange(false);
    const { latitude, placeId } = getState().location.data;
    if (!latitude?.Valid && !placeId?.Valid) return; // else an address that is erased again would count as input
    actions.change('location.data.latitude', { Valid: false, Float64: 0 });
    actions.change('location.data.longitude', { Valid: false, Float64: 0 });
    actions.change('location.data.placeId', { Valid: false, String: '' });
  };
  return (
    <Section>
      <TextRow model="location.data.name" placeholder="name" onChanged={suggest} />
      {suggested.map((place) => (
        <ItemRow
          key={place.placeId || place.name}
          title={place.name}
          subtitle={place.address}
          icon="place"
          onPress={() => choose(place)}
        />
      ))}
      <TextRow tall model="location.data.description" placeholder="description" />
      <TextRow model="location.data.address" placeholder="address" onChanged={forgetPlace} />
      <TextRow model="location.data.website" placeholder="website" keyboardType="url" autoCapitalize="none" />
    </Section>
  );
}
