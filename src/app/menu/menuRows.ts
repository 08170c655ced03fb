// The rows of the side menu, by section.
import { Linking } from 'react-native';
import type { IconName } from '@/components/icons/Icon';
import { appConfig } from '@/config/appConfig';
import { type TextKey, t } from '@/i18n/t';
import type { PlainRoute } from '@/navigation/routes';
import type { Navigator } from '@/navigation/screen';
import { ActionType, addUserActivity } from '@/platform/analytics';
import type { Actions, RootState } from '@/store/kit/types';
import { isAdministrator, isJPTeam } from '@/store/shared/selectors';
import type { MenuPosition } from '@/store/shell/drawer';
import { currencyFormat } from '@/utils/numbers';

/** What decides which rows a user gets. */
interface MenuUser {
  hasTeam: boolean;
  isAdmin: boolean;
  isJapanese: boolean;
  /** The team can take part in the referral programme. */
  canRefer: boolean;
}
/**
 * `canRefer` stays false until the referral programme has loaded, so the row can turn up after the
 * menu's first render. `SideMenu` handles that case.
 */
export function menuUserOf(state: RootState): MenuUser {
  const { currentTeam, referralProgram } = state;
  const hasTeam = !!currentTeam.id;
  const isJapanese = isJPTeam(state);
  return {
    hasTeam,
    isAdmin: isAdministrator(state),
    isJapanese,
    canRefer: hasTeam && !isJapanese && referralProgram.loaded && !!referralProgram.data.isActive,
  };
}

export interface SideMenuRow {
  text: TextKey;
  icon: IconName;
  size?: number;
  /**
   * Without it, the row is for everybody.
   */
  isFor?: (user: MenuUser) => boolean;
  /** A number in brackets after the text. */
  count?: (state: RootState) => number;
  /** A short text at the right end. */
  detail?: (state: RootState) => string | undefined;
  /** The badge that marks the row as new until it has been opened. */
  badge?: MenuPosition;
  /**
   * A route is pushed by `SideMenu`; a function does the opening itself. Either way, the menu
   * closes without waiting for the result.
   */
  open: PlainRoute | ((navigator: Navigator, actions: Actions) => unknown);
}

const inTeam = ({ hasTeam }: MenuUser) => hasTeam;
const withoutTeam = ({ hasTeam }: MenuUser) => !hasTeam;
const admin = ({ isAdmin }: MenuUser) => isAdmin;
const japanese = ({ isJapanese }: MenuUser) => isJapanese;
/**
 * Returns the function that opens the address when the row is tapped. Nothing waits for its
 * promise, so a failure is swallowed here rather than left as an unhandled rejection.
 */
const inBrowser = (address: string) => () => Linking.openURL(address).catch(() => {});

const createTeam: SideMenuRow = { text: 'createTeam', icon: 'add-box', open: 'addTeam' };
const findTeam: SideMenuRow = { text: 'searchTeams', icon: 'search', open: 'teams' };
/**
 * Shown as they are below the list of teams, where the user already has one. The table below uses
 * copies limited to users without a team, so these originals must stay free of `isFor`.
 */
export const joinRows = [createTeam, findTeam];

/**
 * The order here is the order on screen. A member who is no administrator gets four of these nine
 * rows: posts, team members, followers and `gift.navigation`.
 */
const team: SideMenuRow[] = [
  { text: 'posts', icon: 'description', isFor: inTeam, open: 'posts' },
  { text: 'teamSettings', icon: 'team_settings', isFor: admin, open: 'teamSettings' },
  {
    text: 'teamMembers',
    icon: 'group',
    isFor: inTeam,
    // A missing count shows as 0.
    count: ({ currentTeam }) => currentTeam.membersCount ?? 0,
    open: 'teamMembers',
  },
  { text: 'inviteTeamMembers', icon: 'person-add', isFor: admin, open: 'selectAddingTeamMembersMethods' },
  {
    text: 'followers',
    icon: 'follower',
    isFor: inTeam,
    count: ({ currentTeam }) => currentTeam.followersCount ?? 0,
    open: 'followers',
  },
  { text: 'inviteFollowers', icon: 'add_follower', isFor: admin, open: 'inviteFollowers' },
  { text: 'gift.navigation', icon: 'follower_message', isFor: inTeam, open: 'giftMessages' },
  ...joinRows.map((row) => ({ ...row, isFor: withoutTeam })),
];

const referral: SideMenuRow = {
  text: 'referApp',
  icon: 'redeem',
  // `SideMenu` passes false here if the answer came too late for this opening.
  isFor: ({ canRefer }) => canRefer,
  open: 'shareReferralCode',
};

/**
 * A section of its own, so dividers set it apart from the rows around it.
 */
const matchOffers: SideMenuRow = {
  text: 'matchmaking.menu',
  icon: 'handshake',
  size: 16,
  isFor: japanese,
  badge: 'matchmaking',
  open(navigator, actions) {
    actions.clearMatchOffers(); // with the filter of the last search
    return navigator.push('matchOffers');
  },
};

/**
 * Each `badge` is the key under which the store keeps that row's badge, and a tap on the row hides
 * it.
 */
const campaigns: SideMenuRow[] = [
  { text: 'campaigns.title', icon: 'gift', size: 21, isFor: japanese, badge: 'campaigns', open: 'campaigns' },
  {
    text: 'membersshop',
    icon: 'MaterialCommunityIcons:storefront',
    isFor: japanese,
    badge: 'membersShop',
    open: inBrowser(appConfig.loginShopURL),
  },
  {
    text: 'teamOrder',
    icon: 'team-order',
    size: 21,
    isFor: japanese,
    badge: 'teamOrder',
    open: inBrowser(appConfig.loginTeamOrderURL),
  },
  {
    text: 'coupon',
    icon: 'coupons',
    isFor: japanese,
    badge: 'coupon',
    open: 'coupon',
  },
  {
    text: 'teamCard.title',
    icon: 'card-membership',
    isFor: japanese,
    badge: 'teamCard',
    // Nothing is shown until the card's data is there. The test is on `data`, not on the points,
    // so a card with 0 points still has its detail. A badge on this row hides the detail.
    detail: ({ teamCard: { data } }) => (data ? `${currencyFormat(data.points)}pt` : undefined),
    open: 'teamCard',
  },
];

/**
 * `MenuSection` finds the tour's target by the text `settings`, so a new key for that row must be
 * changed there too.
 */
const settings: SideMenuRow[] = [
  { text: 'settings', icon: 'settings', isFor: inTeam, open: 'settings' },
  {
    text: 'support',
    icon: 'help',
    open(navigator) {
      void addUserActivity('drawer', 'navigation.android/Section', 'Help', ActionType.Tap);
      return navigator.showModal('support');
    },
  },
];

/**
 * `SideMenu` draws these from top to bottom, with a divider between those that still have rows. It
 * takes the text of a section's first visible row as the React key, so no two sections may start
 * with the same text.
 */
export const sections: readonly SideMenuRow[][] = [
  [referral],
  team,
  [matchOffers],
  campaigns,
  settings,
  [{ text: 'familyService.title', icon: 'KolvaneLogo', size: 21, open: 'familyServices' }],
  [{ text: 'logout', icon: 'exit-to-app', open: (_, actions) => actions.logout() }],
];

/**
 * With a count of 17 the text becomes "Team Members (17)". The test is for the function, not its
 * result, so a count of 0 still shows, as in "Followers (0)".
 */
export const menuTextOf = ({ text, count }: SideMenuRow, state: RootState) =>
  count ? `${t(text)} (${count(state)})` : t(text);
