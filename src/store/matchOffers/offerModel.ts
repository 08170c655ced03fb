import dayjs from 'dayjs';
import type {
  GetMatchOfferApplicationsQuery,
  GetMatchOfferCommentsQuery,
  GetMatchOfferQuery,
  GetMatchOffersQuery,
  SearchMatchOffersQuery,
} from '@/api/graphql/operations';
import { t } from '@/i18n/t';
import type { RootState } from '../kit/types';
import { isAdministrator } from '../shared/selectors';

/** A search result: an offer without its pictures and counts. */
export type MatchOfferSummary = SearchMatchOffersQuery['searchMatchOffers']['edges'][number]['node'];
type LoadedOffer = NonNullable<GetMatchOfferQuery['getMatchOffer']>;
/** Only an offer that was loaded by itself has the current team's `application`. */
export type MatchOfferRecord = GetMatchOffersQuery['getMatchOffers']['edges'][number]['node'] &
  Partial<Pick<LoadedOffer, 'application'>>;
type MatchOfferFile = MatchOfferRecord['attachFiles'][number];
export type MatchOfferTeam = MatchOfferRecord['team'];
export type MatchOfferApplicationRecord =
  GetMatchOfferApplicationsQuery['getMatchOfferApplications']['edges'][number]['node'];
export type MatchOfferComment = GetMatchOfferCommentsQuery['getMatchOfferComments']['edges'][number]['node'];

/** An application's `applyStatus`. */
export const ApplyStatus = {
  UNAPPROVED: 1,
  APPROVED: 10,
  DISAPROVED: 90,
  CANCELED_BY_HOST: 91,
  CANCELED_BY_APPLICANT: 92,
} as const;

/** The server lists rows of deleted teams and users with the id 0. */
export const withoutDeletedAuthors = <Row extends { team: { id: number }; user: { id: number } }>(rows: Row[]) =>
  rows.filter(({ team, user }) => team.id > 0 && user.id > 0);

type Period = Pick<MatchOfferSummary, 'allDay' | 'eventStartsAt' | 'eventEndsAt'>;

/** "2026/05/03 (Sun) 10:00 - 12:00". The end leaves out what it has in common with the start. */
export function formatMatchOfferDate({ allDay, eventStartsAt, eventEndsAt }: Period): string {
  if (!eventStartsAt && !eventEndsAt) return t('tbd');
  const start = dayjs(eventStartsAt || eventEndsAt);
  const end = dayjs(eventEndsAt || eventStartsAt);
  const isSame = (unit: 'day' | 'month' | 'year') => start.isSame(end, unit);
  const endDay = isSame('month') ? 'DD (ddd)' : isSame('year') ? 'MM/DD (ddd)' : 'YYYY/MM/DD (ddd)';
  const endFormat = [!isSame('day') && endDay, !allDay && 'HH:mm'].filter(Boolean).join(' ');
  const startText = start.format(allDay ? 'YYYY/MM/DD (ddd)' : 'YYYY/MM/DD (ddd) HH:mm');
  return endFormat ? `${startText} - ${end.format(endFormat)}` : startText;
}

/** The time left to apply, or nothing once the due date has passed by an hour. */
export function untilMatchOfferEndsAt({ offerEndsAt }: Pick<MatchOfferSummary, 'offerEndsAt'>): string {
  if (!offerEndsAt) return '';
  const hours = dayjs(offerEndsAt).diff(dayjs(), 'hour');
  if (hours < 0) return '';
  return hours < 24
    ? t('matchmaking.matchOffer.hoursLeft', { count: hours || 1 })
    : t('matchmaking.matchOffer.daysLeft', { count: Math.floor(hours / 24) });
}

/** Only its host closes an offer. It stays open after its due date. */
export const isClosed = ({ isOpen }: Pick<MatchOfferSummary, 'isOpen'>) => !isOpen;

export const isUploadedFile = ({ url }: Pick<MatchOfferFile, 'url'>) => !!url;

export const isSettedLocation = ({ location }: Pick<MatchOfferSummary, 'location'>) => !!location?.id;
export const locationName = (offer: Pick<MatchOfferSummary, 'location'>) =>
  (isSettedLocation(offer) && offer.location?.name) || t('tbd');

type WithTeam = Pick<MatchOfferSummary, 'team'>;
type WithApplication = Pick<MatchOfferRecord, 'application'>;
type User = Pick<RootState, 'auth' | 'currentTeam'>;

export const isHost = ({ team }: WithTeam, teamId: number | undefined) => team.id === teamId;

/** Its author and the team's administrators edit an offer and decide about its applications. */
export const hasHostRole = (offer: WithTeam & Pick<MatchOfferSummary, 'user'>, state: User) =>
  isHost(offer, state.currentTeam.id) && (offer.user.id === state.auth.user?.id || isAdministrator(state));

/** The current team's application is waiting or approved. After any other end the team can apply again. */
export const isAppliedApplication = ({ application }: WithApplication) =>
  application?.applyStatus === ApplyStatus.UNAPPROVED || application?.applyStatus === ApplyStatus.APPROVED;
export const isApprovedApplication = ({ application }: WithApplication) =>
  application?.applyStatus === ApplyStatus.APPROVED;

/** Whoever applied and the team's administrators can withdraw an application and chat with the host. */
export const hasApplicantRole = ({ application }: WithApplication, state: User) =>
  !!application &&
  application.team.id === state.currentTeam.id &&
  (application.user.id === state.auth.user?.id || isAdministrator(state));
