// Everything that the server answers, by feature: REST paths and the fields of the GraphQL interface.
import { accountPaths } from './account/user.ts';
import { albumFields } from './album/files.ts';
import { chatPaths } from './chat/paths.ts';
import { directoryPaths } from './directory/directory.ts';
import { attendancePaths } from './events/attendance.ts';
import { eventPaths } from './events/event.ts';
import { weatherPaths } from './events/weather.ts';
import { postPaths } from './feed/posts.ts';
import { followerFields, followerPaths } from './followers/followers.ts';
import type { Resolvers } from './kit/graphql.ts';
import type { Router } from './kit/router.ts';
import { matchOfferFields } from './matchOffers/offers.ts';
import { notificationPaths } from './notifications/notifications.ts';
import { rewardFields } from './rewards/gifts.ts';
import { referralPaths } from './rewards/referrals.ts';
import { resultFields } from './scores/finals.ts';
import { gamePaths } from './scores/paths.ts';
import { memberStatsFields } from './stats/members.ts';
import { playerStatsFields } from './stats/playerStats.ts';
import { statsPaths } from './stats/summary.ts';
import { comments, likes } from './talk.ts';
import { applicationPaths } from './teams/applications.ts';
import { memberPaths } from './teams/members.ts';
import { reminderPaths, settingFields } from './teams/settings.ts';
import { teamPaths } from './teams/team.ts';

export const paths: ((router: Router) => void)[] = [
  accountPaths,
  teamPaths,
  memberPaths,
  applicationPaths,
  reminderPaths,
  eventPaths,
  attendancePaths,
  weatherPaths,
  directoryPaths,
  gamePaths,
  statsPaths,
  postPaths,
  notificationPaths,
  followerPaths,
  referralPaths,
  chatPaths,
];

const eventLikes = likes('event');
const scoreLikes = likes('score');
const openComments = comments('openEvent');
const scoreComments = comments('score');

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
  ...albumFields,
  ...resultFields,
  ...playerStatsFields,
  ...memberStatsFields,
  ...followerFields,
  ...matchOfferFields,
  ...rewardFields,
  ...settingFields,
};
