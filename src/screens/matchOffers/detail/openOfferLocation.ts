import type { ScreenContext } from '@/navigation/screen';
import type { MatchOfferRecord } from '@/store/matchOffers/offerModel';

/** Opens an offer's place. It belongs to no team there, so nobody can edit it. */
export function openOfferLocation(
  { actions, navigator }: ScreenContext,
  { latitude, longitude, placeId, ...place }: NonNullable<MatchOfferRecord['location']>,
) {
  const toNullFloat = (value?: number | null) => ({ Valid: !!value, Float64: value ?? 0 });
  actions.selectLocation({
    ...place,
    teamId: 0,
    latitude: toNullFloat(latitude),
    longitude: toNullFloat(longitude),
    placeId: { Valid: !!placeId, String: placeId ?? '' },
  });
  return navigator.push('location');
}
