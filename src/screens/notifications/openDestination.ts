import type { DestinationObject, Todo } from '@/api/records';
import { openLinkTarget, type TargetType } from '@/navigation/linkTargets';
import { openEvent } from '@/navigation/openers/openEvent';
import { openMember } from '@/navigation/openers/openMember';
import type { ScreenContext } from '@/navigation/screen';

/** For each kind of destination, the link target that shows it and the field that holds its id. */
const linkTargets: Record<
  Exclude<DestinationObject, 'event' | 'team_member' | 'referrals'>,
  [TargetType, 'destinationId' | 'destinationStrId']
> = {
  post: ['posts', 'destinationId'],
  football_score: ['scores', 'destinationId'],
  futsal_score: ['scores', 'destinationId'],
  womens_lacrosse_score: ['scores', 'destinationId'],
  mens_lacrosse_score: ['scores', 'destinationId'],
  baseball_score: ['scores', 'destinationId'],
  final_score: ['scores', 'destinationId'],
  team_member_application: ['teamMemberApplications', 'destinationId'],
  follower_application: ['followerApplications', 'destinationId'],
  follower_message: ['messages', 'destinationStrId'],
  follower_message_comment: ['messageReplies', 'destinationStrId'],
  match_offer: ['matchOffers', 'destinationStrId'],
};

interface Origin {
  from: 'Notifications' | 'Todos';
  isUnread?: boolean;
}

/** Opens what a notification or to-do points to. An unknown kind opens nothing. */
export function openDestination(context: ScreenContext, item: Todo, { from, isUnread }: Origin) {
  const { destinationObject: kind, destinationId: id } = item;
  // These two load as their links do, and are also told where the user came from.
  if (kind === 'event') return void openEvent(context, id, { from });
  if (kind === 'team_member') return void openMember(context, { teamMemberId: id }, isUnread);
  // A link to the referrals needs some id, and these items have none.
  if (kind === 'referrals') return openLinkTarget(context, 'referrals', context.getState().currentTeam.id);
  const target = linkTargets[kind];
  if (target) openLinkTarget(context, target[0], item[target[1]]);
}
