// The way from the tab's first screen to the one in view, by the names of its routes. The navigation host keeps it.
import { ActionType, addUserActivity } from '@/platform/analytics';
import { set, slice } from '../kit/slice';
import type { Thunk } from '../kit/types';

/** Whether a media viewer fills the screen, and whether the tab bar is to be shown with it. */
interface DisplayState {
  isFullScreen: boolean;
  isShowTab: boolean;
}
/** Of a route only the name is kept. */
interface Named {
  readonly name: string;
}

const plain: DisplayState = { isFullScreen: false, isShowTab: false };
const bars = { statusBarHidden: false, fullScreen: false };
const initial = () => ({ index: 0, names: ['feed'], ...bars, displayStateList: [plain] });
type State = ReturnType<typeof initial>;

/** Without the last `n` entries; the first state where there are no more than that. */
const without = (state: State, n: number): State => {
  const left = state.index + 1 - n;
  if (left < 1) return initial();
  const { names, displayStateList } = state;
  return set(state, {
    index: left - 1,
    names: names.slice(0, left),
    displayStateList: displayStateList.slice(0, left),
    ...bars,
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
  POP: (s) => without(s, 1),
  POP_N: (s, { n }: { n: number }) => without(s, n),
  POP_TO_TOP: (s, { name = 'feed' }: { name?: string }) =>
    set(s, { index: 0, names: [name], displayStateList: [plain], ...bars }),
  SET_STATUS_BAR_HIDDEN: (s, { statusBarHidden }: { statusBarHidden: boolean }) => set(s, { statusBarHidden }),
  SET_FULL_SCREEN: (s, { fullScreen }: { fullScreen: boolean }) => set(s, { fullScreen }),
});
const { PUSH, SET, POP, POP_N, POP_TO_TOP, SET_STATUS_BAR_HIDDEN, SET_FULL_SCREEN } = routeSlice;

const note = (screen = '', action: ActionType) => void addUserActivity(screen, '', '', action);

export const pushRoute =
  (route: Named): Thunk<void> =>
  (dispatch, getState) => {
    note(route.name, ActionType.NextScene);
    const { isFullScreen, isShowTab } = getState().app;
    dispatch(PUSH({ route, displayState: { isFullScreen, isShowTab } }));
  };
/** Gives back the display as it was when the entry came. */
export const popRoute = (): Thunk<void> => (dispatch, getState, actions) => {
  note('', ActionType.BackScene);
  const { displayStateList, index } = getState().route;
  const { isFullScreen, isShowTab } = displayStateList[index] ?? plain;
  actions.setAppFullScreen(isFullScreen, isShowTab);
  dispatch(POP());
};
export const popNRoute = (n: number) => POP_N({ n });
export const popToTopRoute = (name?: string) => {
  note(name, ActionType.ChangeTab);
  return POP_TO_TOP({ name });
};
/** For a new layout, as after sign-in or sign-out. The user changed no tab, so no activity is recorded. */
export const resetRoute = (name?: string) => POP_TO_TOP({ name });
export const setRoute = (route: Named) => {
  note(route.name, ActionType.ChangeTab);
  return SET({ route });
};
export const setStatusBarHidden = (statusBarHidden: boolean) => SET_STATUS_BAR_HIDDEN({ statusBarHidden });
export const setFullScreen = (fullScreen: boolean) => SET_FULL_SCREEN({ fullScreen });
