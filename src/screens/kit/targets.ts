// What push messages, links and notifications lead to: by their type, what is loaded first and the screen that opens.
import { Linking } from 'react-native';
import { appConfig } from '@/config/appConfig';
import type { Actions, RootState } from '@/store/kit/types';
import { isJPTeam } from '@/store/shared/selectors';
import { loadEvent } from './roads/openEvent';
import { loadMember } from './roads/openMember';
import type { RouteKey, To } from './routes';
import type { Walker } from './screen';

interface Opening<Id> {
  load?: (actions: Actions, id: Id, state: RootState) => void;
  /** None where there is nothing to show. */
  to?: To;
  extras?: (id: Id) => object;
  /** The tab that it opens on; else it opens over what is in view. */
  tab?: RouteKey;
}
/** By the kind of id that the type comes with. */
type Target =
  ({ id: 'number' } & Opening<number>) | ({ id: 'text' } & Opening<string>) | ({ id: 'none' } & Opening<undefined>);

const loadScore = (actions: Actions, id: number) => {
  actions.change('scores.showScrollableTabView', true);
  actions.fetchScoreById(id);
};
const loadPost = (actions: Actions, id: number) => {
  actions.fetchPost(id);
  actions.fetchPostEvents(id);
  actions.clearChoice();
};
const loadVideo = (actions: Actions, id: string) => {
  actions.fetchAlbumFile(id);
  actions.change('albumFile.isFromPush', true); // it doesn't start by itself
};

const openShop = (_: Actions, _id: undefined, state: RootState) => {
  if (isJPTeam(state)) Linking.openURL(appConfig.loginShopURL).catch(() => {});
};

/** Of one of the user's teams, which becomes the current one. */
const teamTargets = {
  posts: { id: 'number', load: loadPost, to: 'post', extras: (postId) => ({ postId }) },
  events: { id: 'number', load: loadEvent, to: 'event', extras: (eventId) => ({ eventId }) },
  scores: { id: 'number', load: loadScore, to: 'score' },
  scoreReport: { id: 'number', load: loadScore, to: 'score', extras: () => ({ needShowScoreReportTab: true }) },
  teamMembers: { id: 'number', load: loadMember, to: 'teamMember', extras: (teamMemberId) => ({ teamMemberId }) },
  teamMemberApplications: {
    id: 'number',
    load: (actions, id) => actions.fetchTeamMemberApplication(id),
    to: 'teamMemberApplication',
    extras: (applicationId) => ({ applicationId }),
  },
  referrals: { id: 'number', load: (actions) => actions.fetchReferrals(), to: 'referralList' },
  chats: { id: 'text', to: 'chatMessages', extras: (roomId) => ({ roomId }) },
  equipments: { id: 'number', load: (actions, id) => actions.fetchEquipment(id), to: 'equipment' },
  messages: {
    id: 'text',
    load: (actions, id) => actions.fetchGiftMessage(id),
    to: 'giftMessageDetail',
    extras: (messageId) => ({ messageId }),
  },
  messageReplies: { id: 'text', to: 'giftComments', extras: (messageId) => ({ messageId }) },
  followerApplications: {
    id: 'number',
    load: (actions, id) => actions.fetchFollowerApplication(id),
    to: 'followerApplication',
  },
  followers: {
    id: 'number',
    to: { name: 'followerProfile', component: 'FollowerDetail' },
    extras: (id) => ({ follower: { id } }),
  },
  matchOffersList: { id: 'none', to: 'matchOffers' },
  matchOffers: { id: 'text', load: (actions, id) => actions.fetchMatchOffer(id), to: 'matchOfferDetail' },
  matchOfferComments: {
    id: 'text',
    load: (actions, id) => actions.fetchMatchOfferComments(id),
    to: 'matchOfferComments',
  },
  teams: {
    id: 'number',
    load: (actions, id) => actions.fetchTeamProfile(id, false),
    to: 'matchmakingTeamProfile',
    extras: (teamId) => ({ teamId }),
  },
  videos: { id: 'text', load: loadVideo, to: 'albumFileDetail' },
  videosList: { id: 'none', load: (actions) => actions.fetchAlbumFiles(), to: 'albumFiles', tab: 'album' },
} satisfies Record<string, Target>;

/** Of no team. */
const userTargets = {
  campaigns: { id: 'none', to: 'campaigns' },
  coupons: { id: 'none', to: 'coupon' },
  membersShop: { id: 'none', load: openShop },
} satisfies Record<string, Target>;

export type TargetType = keyof typeof teamTargets | keyof typeof userTargets;
const targets: Readonly<Record<string, Target>> = { ...teamTargets, ...userTargets };

export const isTargetType = (type?: string): type is TargetType => !!type && Object.hasOwn(targets, type);
export const needsTeam = (type: TargetType) => !Object.hasOwn(userTargets, type);
export const needsId = (type: TargetType) => targets[type]?.id !== 'none';

/** Loads and opens what a type and an id name; what isn't understood opens nothing. */
export function openTarget(
  { actions, getState, navigator }: Walker,
  type: string | undefined,
  id?: string | number,
  extras?: object,
) {
  if (!isTargetType(type)) return;
  const target = targets[type]!;
  const open = <Id>({ load, to, tab, extras: own }: Opening<Id>, of: Id) => {
    load?.(actions, of, getState());
    const all = { ...own?.(of), ...extras };
    if (tab && to) void navigator.resetTo(tab, [{ route: to, extras: all }]);
    else if (to) void navigator.push(to, all);
    actions.setAppFullScreen(false);
  };
  if (target.id === 'none') return open(target, undefined);
  const text = String(id ?? '');
  const number = Number.parseInt(text, 10);
  if (target.id === 'number' && number > 0) open(target, number);
  // The keys of the database and of the server's newer records; anything else could change the path of a request.
  if (target.id === 'text' && /^[\w-]+$/.test(text)) open(target, text);
}
