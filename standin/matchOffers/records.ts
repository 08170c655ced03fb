// The records of match offers, and who may act on them.

import { orNotFound, refuse } from '../kit/httpError.ts';
import { type PageParams, toConnection } from '../kit/paging.ts';
import type { RequestContext } from '../kit/router.ts';
import { getAdministratorIds } from '../notifications/notify.ts';
import type { Row } from '../tables.ts';
import { findMember, getUserProfile } from '../teams/memberQueries.ts';
import { getLevelName } from '../teams/settings.ts';
import { getSportName } from '../teams/sports.ts';
import { type TextKey, translate } from '../texts.ts';

export type Offer = Row<'matchOffers'>;
export type Application = Row<'matchOfferApplications'>;
/**
 * The numbers are what applyStatus holds in the store. toOfferRecord counts teams with a pending,
 * approved or refused application as having applied, while cancelledByHost and withdrawn enter
 * none of its counts.
 */
export const ApplyStatus = { pending: 1, approved: 10, refused: 90, cancelledByHost: 91, withdrawn: 92 } as const;

/**
 * Tells the two states in which an application still stands from the three that have ended it.
 */
export const isWaitingOrApproved = ({ applyStatus }: Application) =>
  applyStatus === ApplyStatus.pending || applyStatus === ApplyStatus.approved;

/** Refuses with a text that the app shows. */
export const refuseWith = ({ language }: RequestContext, key: TextKey): never => refuse(403, translate(language, key));

/**
 * Gives an offer that still exists or doesn't return at all, so callers need no null check. A
 * missing offer and one marked with deletedAt get the same 403 and text, and the app can't tell
 * them apart.
 */
export function requireOffer(context: RequestContext, id: string | number): Offer {
  const offer = context.store.get('matchOffers', Number(id));
  return offer && !offer.deletedAt ? offer : refuseWith(context, 'offerGone');
}

/** Those who decide about a team's offer or application: its author, if still in the team, and the administrators. */
export function getDecidingUserIds(
  { store }: Pick<RequestContext, 'store'>,
  { teamId, userId }: Pick<Offer, 'teamId' | 'userId'>,
) {
  // The set keeps an author who is also an administrator from appearing twice: administrators 3
  // and 5 with author 5 give [3, 5].
  const ids = new Set(getAdministratorIds({ store, teamId }));
  if (findMember({ store, teamId }, userId)) ids.add(userId);
  return [...ids];
}
/**
 * The record has to belong to the team of the request. Somebody who administers both the host and
 * the applying team thus decides only for the side they are acting for.
 */
export const mayDecide = (context: RequestContext, record: Pick<Offer, 'teamId' | 'userId'>) =>
  record.teamId === context.teamId && getDecidingUserIds(context, record).includes(context.user.id);

/**
 * A team that isn't in the store ends the request as not found, even when it belongs to just one
 * record of a list.
 */
export const getTeamProfile = (id: number, { store, language }: RequestContext) => {
  const team = orNotFound(store.get('teams', id));
  return { ...team, sportName: getSportName(team.sportId, language), levelName: getLevelName(team.levelId, language) };
};
function getOfferUser(id: number, teamId: number, { store }: RequestContext) {
  // The profile is looked up in the team of the record, not in that of the reader. The email comes
  // from the account and is empty when there is none.
  const { name, picture } = getUserProfile({ store, teamId }, id);
  return { id, name, profileImageUrl: picture, email: store.get('users', id)?.email ?? '' };
}
const authorOf = ({ teamId, userId }: Pick<Offer, 'teamId' | 'userId'>, context: RequestContext) => ({
  team: getTeamProfile(teamId, context),
  user: getOfferUser(userId, teamId, context),
});

export const toCommentRecord = (row: Row<'matchOfferComments'>, context: RequestContext) => ({
  ...row,
  ...authorOf(row, context),
});
/**
 * An application without a chat room, whether stored as 0, an empty text or nothing, goes out with
 * null.
 */
export const toApplicationRecord = (row: Application, context: RequestContext) => ({
  ...row,
  ...authorOf(row, context),
  chatRoomId: row.chatRoomId || null,
});
/**
 * A file has one stored url with two uses. Until it is sent, the url goes out as uploadUrl and the
 * other two are empty; afterwards it is the address to read from and uploadUrl is null. The sent
 * flag itself is left out.
 */
const toFileRecord = ({ sent, url, ...file }: Row<'matchOfferFiles'>) => ({
  ...file,
  url: sent ? url : '',
  cdnUrl: sent ? url : '',
  uploadUrl: sent ? null : url,
});

export function toOfferRecord(offer: Offer, context: RequestContext) {
  const { store, teamId } = context;
  const applications = store.where('matchOfferApplications', { matchOfferId: offer.id });
  // Counts teams, not rows, as a team can apply again. Team 4 refused, team 4 pending and team 7
  // approved make 2 applied, 1 unapproved and 1 approved.
  const count = (...states: number[]) =>
    new Set(applications.filter(({ applyStatus }) => states.includes(applyStatus)).map((row) => row.teamId)).size;
  // The last row of the reader's team wins, so a new application hides an earlier one that was
  // withdrawn or refused.
  const ownApplication = applications.findLast((row) => row.teamId === teamId);
  return {
    ...offer,
    ...authorOf(offer, context),
    location: store.get('locations', offer.locationId) ?? null,
    attachFiles: store.where('matchOfferFiles', { matchOfferId: offer.id }).map(toFileRecord),
    commentsCount: store.where('matchOfferComments', { matchOfferId: offer.id }).length,
    appliedTeamsCount: count(ApplyStatus.pending, ApplyStatus.approved, ApplyStatus.refused),
    unapprovedTeamsCount: count(ApplyStatus.pending),
    approvedTeamsCount: count(ApplyStatus.approved),
    application: ownApplication ? toApplicationRecord(ownApplication, context) : null,
  };
}

/** Lists the newest offers first. */
export const toOfferConnection = (offers: Offer[], pageParam: PageParams, context: RequestContext) => ({
  totalCount: offers.length,
  // The app asks for these pages with `before: false`.
  ...toConnection(offers.toReversed(), pageParam, (offer) => toOfferRecord(offer, context)),
});
