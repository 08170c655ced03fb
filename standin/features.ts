// Registers every feature's REST routes and GraphQL resolvers.
import { accountRoutes } from './account/user.ts';
import { albumResolvers } from './album/files.ts';
import { chatRoutes } from './chat/routes.ts';
import { commentResolvers, likeResolvers } from './commentsAndLikes.ts';
import { attendanceRoutes } from './events/attendance.ts';
import { eventRoutes } from './events/event.ts';
import { weatherRoutes } from './events/weather.ts';
import { postRoutes } from './feed/posts.ts';
import { followerResolvers, followerRoutes } from './followers/followers.ts';
import type { Resolvers } from './kit/graphql.ts';
import type { Router } from './kit/router.ts';
import { applicationResolvers } from './matchOffers/applications.ts';
import { offerCommentResolvers } from './matchOffers/comments.ts';
import { offerResolvers } from './matchOffers/offers.ts';
import { notificationRoutes } from './notifications/notifications.ts';
import { rewardResolvers } from './rewards/gifts.ts';
import { referralRoutes } from './rewards/referrals.ts';
import { resultResolvers } from './scores/results.ts';
import { gameRoutes } from './scores/routes.ts';
import { memberStatsResolvers } from './stats/members.ts';
import { playerStatsResolvers } from './stats/playerStats.ts';
import { statsRoutes } from './stats/summary.ts';
import { teamInfoRoutes } from './teamInfo/routes.ts';
import { applicationRoutes } from './teams/applications.ts';
import { memberRoutes } from './teams/members.ts';
import { reminderRoutes, settingResolvers } from './teams/settings.ts';
import { teamRoutes } from './teams/team.ts';

/**
 * Gathers what the feature modules offer into two exports: a list of functions that register REST
 * routes, and one object of GraphQL resolvers. Each function in the list takes a router and adds
 * its own routes to it, so nothing is registered until a caller runs them. The resolvers object is
 * built as the module loads, from the like and comment helpers below and from the objects that
 * features export. Some features, such as followers, appear in both.
 */
export const routeGroups: ((router: Router) => void)[] = [
  accountRoutes,
  teamRoutes,
  memberRoutes,
  applicationRoutes,
  reminderRoutes,
  eventRoutes,
  attendanceRoutes,
  weatherRoutes,
  teamInfoRoutes,
  gameRoutes,
  statsRoutes,
  postRoutes,
  notificationRoutes,
  followerRoutes,
  referralRoutes,
  chatRoutes,
];

/**
 * likeResolvers and commentResolvers return a list, add and remove function for one kind of
 * subject, so these calls differ in the kind they pass. Comments on posts take another way:
 * postRoutes calls commentRoutes with 'post'.
 */
const eventLikes = likeResolvers('event');
const scoreLikes = likeResolvers('score');
const openComments = commentResolvers('openEvent');
const scoreComments = commentResolvers('score');

/**
 * A later spread replaces an earlier key of the same name at run time, so a new resolver needs a
 * name that no other feature uses.
 */
export const resolvers: Resolvers = {
  getEventLikes: eventLikes.list,
  likeEvent: eventLikes.add,
  unlikeEvent: eventLikes.remove,
  getOpenEventComments: openComments.list,
  createOpenEventComment: openComments.add,
  deleteOpenEventComment: openComments.remove,
  getScoreLikes: scoreLikes.list,
  likeScore: scoreLikes.add,
  unlikeScore: scoreLikes.remove,
  getScoreComments: scoreComments.list,
  createScoreComment: scoreComments.add,
  deleteScoreComment: scoreComments.remove,
  ...albumResolvers,
  ...resultResolvers,
  ...playerStatsResolvers,
  ...memberStatsResolvers,
  ...followerResolvers,
  ...offerResolvers,
  ...applicationResolvers,
  ...offerCommentResolvers,
  ...rewardResolvers,
  ...settingResolvers,
};
