// The side menu's badges and the animation on its icon. Each is shown until the user has seen it.
import dayjs from 'dayjs';
import { storage } from '@/api/storage';
import { appConstants } from '@/config/appConstants';
import { set, slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { isJPTeam } from '../shared/selectors';

/** The menu rows that can have a badge, with the storage key of each one's last visit. */
const visitKeys = {
  coupon: 'couponVisitDate',
  membersShop: 'membersShopVisitedDate',
  campaigns: 'campaignsVisitedDate',
  teamOrder: 'teamOrderVisitedDate',
  matchmaking: 'matchmakingVisitedDate',
  teamCard: 'teamCardVisitedDate',
};
export type MenuPosition = keyof typeof visitKeys;
/** The rows for which the server reports changes. */
const serverPositions: readonly string[] = ['coupon', 'membersShop', 'campaigns', 'teamOrder'] satisfies MenuPosition[];

type Badge = 'new' | 'update';
const initial = () => ({ isCircleAnimation: false, badges: {} as { [Position in MenuPosition]?: Badge } });

export const drawerSlice = slice('drawer', initial, {
  SHOW_CIRCLE_ANIMATION: { isCircleAnimation: true },
  HIDE_CIRCLE_ANIMATION: { isCircleAnimation: false },
  SHOW_ITEM_BADGE: (s, { position, title }: { position: MenuPosition; title: Badge }) =>
    set(s, { badges: { ...s.badges, [position]: title } }),
  HIDE_ITEM_BADGE: (s, { position }: { position: MenuPosition }) => {
    const { [position]: _, ...badges } = s.badges;
    return set(s, { badges });
  },
});

export const showCircleAnimation = () => drawerSlice.SHOW_CIRCLE_ANIMATION();
export const hideCircleAnimation = () => drawerSlice.HIDE_CIRCLE_ANIMATION();
export const showItemBadge = (position: MenuPosition, title: Badge) => drawerSlice.SHOW_ITEM_BADGE({ position, title });
export const hideItemBadge = (position: MenuPosition) => drawerSlice.HIDE_ITEM_BADGE({ position });

/** Changing this value shows the animation once more. */
const { HUMBURGER_MENU_ICON } = appConstants.MenuUpdate;
const ICON_KEY = 'humburgerMenuIcon';
export const getShownCircleAnimation = (): Thunk => async (dispatch) => {
  const seen = await storage.get(ICON_KEY);
  dispatch(seen === HUMBURGER_MENU_ICON ? hideCircleAnimation() : showCircleAnimation());
};
export const setShownCircleAnimation = (): Thunk => () => storage.save(ICON_KEY, HUMBURGER_MENU_ICON);

export const setShownItemBadge =
  (position: MenuPosition): Thunk =>
  () =>
    storage.save(visitKeys[position], dayjs().format('YYYY-MM-DD HH:mm'));

/** The badge of a row whose content changed at `displayAt`. */
export function getMenuBadge(lastVisit: string | undefined, displayAt: string, now: number): Badge | undefined {
  if (!lastVisit) return 'new';
  const changed = dayjs(displayAt).valueOf();
  return dayjs(lastVisit).valueOf() < changed && changed < now ? 'update' : undefined;
}

export const getShownBadges = (): Thunk => async (dispatch, getState, actions) => {
  await actions.getBadges();
  const now = Date.now();
  const show = async (position: MenuPosition, displayAt: string) => {
    const badge = getMenuBadge(await storage.get<string>(visitKeys[position]), displayAt, now);
    dispatch(badge ? showItemBadge(position, badge) : hideItemBadge(position));
  };
  for (const { position, displayAt } of getState().badges.data)
    if (serverPositions.includes(position)) void show(position as MenuPosition, displayAt);
  void show('matchmaking', ''); // can be "new" but never "update"
};

/** Shows the team card's badge until the card has been used or opened. */
export const fetchTeamCardStartup = (): Thunk => async (dispatch, getState, actions) => {
  if (!isJPTeam(getState())) return;
  await actions.fetchTeamCard();
  if (!getState().teamCard.data?.used && !(await storage.get(visitKeys.teamCard)))
    dispatch(showItemBadge('teamCard', 'new'));
};
