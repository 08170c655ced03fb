import type { MatchOfferInput } from '@/api/graphql/operations';
import type { LocationRecord } from '@/api/records';
import { getFileName, getFileType } from '@/utils/files';
import type { RootState } from '../kit/types';
import type { MatchOfferRecord } from './offerModel';

export interface MatchOfferForm {
  title?: string;
  allDay?: boolean;
  eventStartsAt?: string;
  eventEndsAt?: string;
  /** The due date for applications. */
  offerEndsAt?: string;
  location?: Pick<LocationRecord, 'id' | 'name'>;
  fee?: string;
  maxTeams: number;
  content?: string;
  /** Only a stored offer has these two. */
  isOpen?: boolean;
  id?: string;
}
export const emptyMatchOfferForm: MatchOfferForm = { maxTeams: 1 };

/** Leaves out the dates and the place that are still open. */
export function toMatchOfferForm(offer: MatchOfferRecord): MatchOfferForm {
  const { id, title, allDay, eventStartsAt, eventEndsAt, offerEndsAt, location, fee, maxTeams, content, isOpen } =
    offer;
  return {
    id,
    title,
    allDay: !!allDay,
    fee: fee ?? '',
    maxTeams,
    content: content ?? '',
    isOpen,
    ...(eventStartsAt && { eventStartsAt }),
    ...(eventEndsAt && { eventEndsAt }),
    ...(offerEndsAt && { offerEndsAt }),
    ...(location?.id && { location: { id: location.id, name: location.name } }),
  };
}

export const newPhotos = ({ files }: RootState) => files.data.filter(({ id }) => id === undefined);

/** `formData` may be another than the open form, and `stored` is the offer as it was before. */
export function toMatchOfferInput(
  s: RootState,
  formData: MatchOfferForm,
  stored?: Pick<MatchOfferRecord, 'location'> | null,
): MatchOfferInput {
  const { title, allDay, eventStartsAt, eventEndsAt, offerEndsAt, location, fee, maxTeams, content } = formData;
  const { auth, currentTeam } = s;
  return {
    userId: auth.user!.id,
    teamId: currentTeam.id!,
    sportId: currentTeam.sportId!,
    level: currentTeam.levelId!,
    title: title ?? '',
    allDay,
    eventStartsAt,
    eventEndsAt,
    offerEndsAt,
    fee,
    maxTeams,
    content,
    locationId: location?.id === stored?.location?.id ? undefined : location?.id,
    attachFiles: newPhotos(s).map((file) => ({
      name: getFileName(file),
      contentType: file.type || getFileType(file.fileName || file.uri),
    })),
  };
}
