import type { MatchOfferInput } from '@/api/graphql/operations';
import type { LocationRecord } from '@/api/records';
import { type FormFile, getFileName, getFileType } from '@/utils/files';
import { wholeDays } from '@/utils/wholeDays';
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

/** Dates and a place that are still open are undefined. */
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
    eventStartsAt: eventStartsAt || undefined,
    eventEndsAt: eventEndsAt || undefined,
    offerEndsAt: offerEndsAt || undefined,
    location: location?.id ? { id: location.id, name: location.name } : undefined,
  };
}

/** The game's times as they are stored. */
export function sentTimes({ currentTeam }: RootState, { allDay, eventStartsAt, eventEndsAt }: MatchOfferForm) {
  if (!allDay || !eventStartsAt || !eventEndsAt) return { eventStartsAt, eventEndsAt };
  const [from, to] = wholeDays(eventStartsAt, eventEndsAt, currentTeam.timeZone);
  return { eventStartsAt: from, eventEndsAt: to };
}

/** The part of the server's input that a new offer and a changed one have in common. */
export function toMatchOfferInput(s: RootState, form: MatchOfferForm, photos: readonly FormFile[]): MatchOfferInput {
  const { auth, currentTeam } = s;
  const { title, allDay, offerEndsAt, location, fee, maxTeams, content } = form;
  return {
    userId: auth.user!.id,
    teamId: currentTeam.id!,
    sportId: currentTeam.sportId!,
    level: currentTeam.levelId!,
    title: title ?? '',
    allDay,
    ...sentTimes(s, form),
    offerEndsAt,
    fee,
    maxTeams,
    content,
    locationId: location?.id,
    attachFiles: photos.map((file) => ({
      name: getFileName(file),
      contentType: file.type || getFileType(file.fileName || file.uri),
    })),
  };
}
