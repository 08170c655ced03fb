// The route names of the current tab's stack. The navigation host keeps them up to date.
import { ActionType, addUserActivity } from '@/platform/analytics';
import { set, slice } from '../kit/slice';
import type { Thunk } from '../kit/types';

/** Whether a media viewer fills the screen, and whether the tab bar is to be shown with it. */
interface DisplayState {
  isFullScreen: boolean;
  isShowTab: boolean;
}
/** Only a route's name is stored. */
interface Named {
  readonly name: string;
}

const defaultDisplay: DisplayState = { isFullScreen: false, isShowTab: false };
const defaultBars = { statusBarHidden: false, fullScreen: false };
const initial = () => ({ index: 0, names: ['feed'], ...defaultBars, displayStateList: [defaultDisplay] });
type State = ReturnType<typeof initial>;

/** Pops `n` entries. Returns the initial state if none would be left. */
const popEntries = (state: State, n: number): State => {
  const remaining = state.index + 1 - n;
  if (remaining < 1) return initial();
  const { names, displayStateList } = state;
  return set(state, {
    index: remaining - 1,
    names: names.slice(0, remaining),
    displayStateList: displayStateList.slice(0, remaining),
    ...defaultBars,
  });
};

export const routeSlice = slice('route', initial, {
  PUSH: (s, { route, displayState }: { route: Named; displayState: DisplayState }) =>
    set(s, {
      index: s.index + 1,
      names: [...s.names, route.name],
      displayStateList: [...s.displayStateList, displayState],
    }),
  SET: (s, { route }: { route: Named }) =>
    set(s, {
      names: [...s.names.slice(0, s.index), route.name],
      displayStateList: [{ isFullScreen: false, isShowTab: true }],
    }),
  POP: (s) => popEntries(s, 1),
  POP_N: (s, { n }: { n: number }) => popEntries(s, n),
  POP_TO_TOP: (s, { name = 'feed' }: { name?: string }) =>
    set(s, { index: 0, names: [name], displayStateList: [defaultDisplay], ...defaultBars }),
  SET_STATUS_BAR_HIDDEN: (s, { statusBarHidden }: { statusBarHidden: boolean }) => set(s, { statusBarHidden }),
  SET_FULL_SCREEN: (s, { fullScreen }: { fullScreen: boolean }) => set(s, { fullScreen }),
});
const { PUSH, SET, POP, POP_N, POP_TO_TOP, SET_STATUS_BAR_HIDDEN, SET_FULL_SCREEN } = routeSlice;

const logActivity = (screen = '', action: ActionType) => void addUserActivity(screen, '', '', action);

export const pushRoute =
  (route: Named): Thunk<void> =>
  (dispatch, getState) => {
    logActivity(route.name, ActionType.NextScene);
    const { isFullScreen, isShowTab } = getState().app;
    dispatch(PUSH({ route, displayState: { isFullScreen, isShowTab } }));
  };
/** Also restores the full-screen state from before the route was pushed. */
export const popRoute = (): Thunk<void> => (dispatch, getState, actions) => {
  logActivity('', ActionType.BackScene);
  const { displayStateList, index } = getState().route;
  const { isFullScreen, isShowTab } = displayStateList[index] ?? defaultDisplay;
  actions.setAppFullScreen(isFullScreen, isShowTab);
  dispatch(POP());
};
export const popNRoute = (n: number) => POP_N({ n });
export const popToTopRoute = (name?: string) => {
  logActivity(name, ActionType.ChangeTab);
  return POP_TO_TOP({ name });
};
/** For a new layout, as after sign-in or sign-out. The user changed no tab, so no activity is recorded. */
export const resetRoute = (name?: string) => POP_TO_TOP({ name });
export const setRoute = (route: Named) => {
  logActivity(route.name, ActionType.ChangeTab);
  return SET({ route });
};
export const setStatusBarHidden = (statusBarHidden: boolean) => SET_STATUS_BAR_HIDDEN({ statusBarHidden });
export const setFullScreen = (fullScreen: boolean) => SET_FULL_SCREEN({ fullScreen });
