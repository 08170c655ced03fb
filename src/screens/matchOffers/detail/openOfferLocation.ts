import type { LocationRecord } from '@/api/records';
import type { ScreenContext } from '@/navigation/screen';
import type { MatchOfferRecord } from '@/store/matchOffers/offerModel';

/** Opens an offer's place. The page gets it without a team, so nobody can edit it there. */
export function openOfferLocation(
  { navigator }: ScreenContext,
  { latitude, longitude, placeId, ...place }: NonNullable<MatchOfferRecord['location']>,
) {
  const toNullFloat = (value?: number | null) => ({ Valid: !!value, Float64: value ?? 0 });
  const record: LocationRecord = {
    ...place,
    teamId: 0,
    latitude: toNullFloat(latitude),
    longitude: toNullFloat(longitude),
    placeId: { Valid: !!placeId, String: placeId ?? '' },
  };
  return navigator.push('location', { entryId: place.id, record });
}
