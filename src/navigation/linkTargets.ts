// Where links, pushes and notifications lead: for each type, what to load and which screen to open.
import { Linking } from 'react-native';
import { appConfig } from '@/config/appConfig';
import type { Actions, RootState } from '@/store/kit/types';
import { isJPTeam } from '@/store/shared/selectors';
import { loadEvent } from './openers/openEvent';
import { loadMember } from './openers/openMember';
import type { Navigator, ScreenContext } from './screen';

/**
 * Both functions get the same checked id. Loading is only started, not awaited, so the screen
 * opens while its data is still on the way.
 */
interface TargetOpener<Id> {
  load?: (actions: Actions, id: Id, state: RootState) => void;
  /** Missing where the app has no screen to show. */
  show?: (navigator: Navigator, id: Id) => unknown;
}
/** `id` is the kind of id that the type comes with. */
type Target =
  | ({ id: 'number' } & TargetOpener<number>)
  | ({ id: 'text' } & TargetOpener<string>)
  | ({ id: 'none' } & TargetOpener<undefined>);

const loadScore = (actions: Actions, id: number) => void actions.fetchScoreById(id);
/**
 * Does for a bare id what `openPost` does for a list's record: there is no copy to show first, so
 * the post has to be fetched.
 */
const loadPost = (actions: Actions, id: number) => {
  actions.fetchPost(id);
  actions.fetchPostEvents(id);
  actions.clearChoice();
};

/** The list of rooms, and the room itself, show a new message by themselves. */
function showChatRoom(navigator: Navigator, roomId: string) {
  // The last route is taken to be the one in view. There must be at least one, or the
  // destructuring throws.
  const { name, ...route } = navigator.getCurrentRoutes().at(-1)!;
  // Another room's conversation doesn't count as shown: with room "a" open, a message in room "b"
  // pushes a second conversation.
  const isShown = name === 'chatRooms' || (name === 'chatMessages' && (route as { roomId?: string }).roomId === roomId);
  return isShown || navigator.push('chatMessages', { roomId });
}

/**
 * The shop opens outside the app, so this takes the place of `load` and its target has no `show`.
 * For other teams nothing opens, and a failure to open the address is ignored.
 */
const openShop = (_: Actions, _id: undefined, state: RootState) => {
  if (isJPTeam(state)) Linking.openURL(appConfig.loginShopURL).catch(() => {});
};

/** These belong to one of the user's teams, which becomes the current one. */
const teamTargets = {
  posts: { id: 'number', load: loadPost, show: (navigator, postId) => navigator.push('post', { postId }) },
  events: { id: 'number', load: loadEvent, show: (navigator, eventId) => navigator.push('event', { eventId }) },
  scores: { id: 'number', load: loadScore, show: (navigator, scoreId) => navigator.push('score', { scoreId }) },
  scoreReport: {
    id: 'number',
    load: loadScore,
    show: (navigator, scoreId) => navigator.push('score', { scoreId, needShowScoreReportTab: true }),
  },
  teamMembers: {
    id: 'number',
    load: loadMember,
    show: (navigator, teamMemberId) => navigator.push('teamMember', { teamMemberId }),
  },
  teamMemberApplications: {
    id: 'number',
    load: (actions, id) => actions.fetchTeamMemberApplication(id),
    show: (navigator, applicationId) => navigator.push('teamMemberApplication', { applicationId }),
  },
  referrals: { id: 'number', show: (navigator) => navigator.push('referralList') },
  chats: { id: 'text', show: showChatRoom },
  equipments: {
    id: 'number',
    load: (actions, id) => actions.fetchEquipment(id),
    show: (navigator, equipmentId) => navigator.push('equipment', { equipmentId }),
  },
  messages: {
    id: 'text',
    load: (actions, id) => actions.fetchGiftMessage(id),
    show: (navigator, messageId) => navigator.push('giftMessageDetail', { messageId }),
  },
  messageReplies: { id: 'text', show: (navigator, messageId) => navigator.push('giftComments', { messageId }) },
  followerApplications: {
    id: 'number',
    load: (actions, id) => actions.fetchFollowerApplication(id),
    show: (navigator, applicationId) => navigator.push('followerApplication', { applicationId }),
  },
  followers: {
    id: 'number',
    // A link brings no more than the id, so the follower's record is passed with that field alone.
    show: (navigator, id) => navigator.push('followerProfile', { follower: { id } }),
  },
  matchOffersList: { id: 'none', show: (navigator) => navigator.push('matchOffers') },
  matchOffers: {
    id: 'text',
    load: (actions, id) => actions.fetchMatchOffer(id),
    show: (navigator, matchOfferId) => navigator.push('matchOfferDetail', { matchOfferId }),
  },
  matchOfferComments: {
    id: 'text',
    load: (actions, id) => actions.fetchMatchOfferComments(id),
    show: (navigator, matchOfferId) => navigator.push('matchOfferComments', { matchOfferId }),
  },
  teams: {
    id: 'number',
    show: (navigator, teamId) => navigator.push('matchmakingTeamProfile', { teamId }),
  },
  videos: {
    id: 'text',
    load: (actions, id) => actions.fetchAlbumFile(id),
    show: (navigator, fileId) => navigator.push('albumFileDetail', { fileId, isFromPush: true }),
  },
  videosList: {
    id: 'none',
    load: (actions) => actions.fetchAlbumFiles(),
    show: (navigator) => navigator.push('albumFiles'),
  },
} satisfies Record<string, Target>;

/** These belong to no team. */
const userTargets = {
  campaigns: { id: 'none', show: (navigator) => navigator.push('campaigns') },
  coupons: { id: 'none', show: (navigator) => navigator.push('coupon') },
  membersShop: { id: 'none', load: openShop },
} satisfies Record<string, Target>;

/**
 * Taken from the keys of both tables, which `satisfies` keeps exact: a new entry becomes a valid
 * type by itself.
 */
export type TargetType = keyof typeof teamTargets | keyof typeof userTargets;
/**
 * A type may stand in only one of the tables. If it were in both, the user's entry would replace
 * the team's, and `needsTeam` would deny that it needs a team.
 */
const targets: Readonly<Record<string, Target>> = { ...teamTargets, ...userTargets };

/**
 * Asks for own keys because the type may be any text: with `in`, names that every object inherits,
 * such as "toString", would pass as targets. Undefined and empty text are refused first.
 */
export const isTargetType = (type?: string): type is TargetType => !!type && Object.hasOwn(targets, type);
export const needsTeam = (type: TargetType) => !Object.hasOwn(userTargets, type);
/**
 * Independent of `needsTeam`: `videosList` needs a team but no id.
 */
export const needsId = (type: TargetType) => targets[type]?.id !== 'none';

/** Loads and opens the target. An unknown type or a malformed id opens nothing. */
export function openLinkTarget(
  { actions, getState, navigator }: ScreenContext,
  type: string | undefined,
  id?: string | number,
) {
  if (!isTargetType(type)) return;
  const target = targets[type]!;
  // `Id` ties both functions to one kind of id, so each call below has to pass the kind that its
  // check on `target.id` has established.
  const open = <Id>({ load, show }: TargetOpener<Id>, of: Id) => {
    // Loading starts before the screen is pushed, so whatever `load` sets at once, such as the
    // cleared choice of a post, is in place when the screen first draws. The state is read at this
    // moment, not earlier.
    load?.(actions, of, getState());
    show?.(navigator, of);
    // Also runs if no screen was pushed, as for the shop or a chat room already in view.
    actions.setAppFullScreen(false);
  };
  // An id that comes along with such a type is ignored.
  if (target.id === 'none') return open(target, undefined);
  // A missing id becomes empty text, which fails both checks below: it parses to NaN, and the
  // pattern asks for at least one character.
  const text = String(id ?? '');
  const number = Number.parseInt(text, 10);
  // The comparison also refuses NaN: "abc", "0" and "-3" all open nothing.
  if (target.id === 'number' && number > 0) open(target, number);
  // Text ids go into request paths, so only letters, digits, "_" and "-" are accepted.
  if (target.id === 'text' && /^[\w-]+$/.test(text)) open(target, text);
}
