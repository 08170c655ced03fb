import { storage } from '@/api/storage';
import { set, slice } from '../kit/slice';
import type { Thunk } from '../kit/types';

const initial = () => ({
  /** The stored launch record is being read. */
  launching: false,
  /** The first walkthrough has been dismissed, now or at an earlier start. */
  launched: false,
  error: undefined as unknown,
  /** The link that opened the app, until it is followed. */
  initialURL: null as string | null,
  /** Who was signed in when it was tapped: nobody else follows it. */
  initialURLUserId: undefined as number | undefined,
  /** A media viewer fills the screen. */
  isFullScreen: false,
  isShowTab: false,
  /** A media viewer has hidden its controls. */
  isDisplayMediaMode: false,
});

export const appSlice = slice('app', initial, {
  LAUNCH: { launching: true, error: undefined },
  LAUNCH_SUCCESS: (s, { launched }: { launched: boolean }) => set(s, { launching: false, launched, error: undefined }),
  LAUNCH_FAIL: (s, { error }: { error: unknown }) => set(s, { launching: false, launched: false, error }),
  SET_LAUNCHED: (s, { launched }: { launched: boolean }) => set(s, { launched, error: undefined }),
  SET_INITIAL_URL: (s, { initialURL, userId }: { initialURL: string; userId?: number }) =>
    set(s, { initialURL, initialURLUserId: userId }),
  CLEAR_INITIAL_URL: { initialURL: null },
  SET_FULL_SCREEN: (s, { isFullScreen, isShowTab }: { isFullScreen: boolean; isShowTab: boolean }) =>
    set(s, { isFullScreen, isShowTab }),
  SET_IS_DISPLAY_MEDIA_MODE: (s, { isDisplayMediaMode }: { isDisplayMediaMode: boolean }) =>
    set(s, { isDisplayMediaMode }),
});
const { LAUNCH, LAUNCH_SUCCESS, LAUNCH_FAIL, SET_LAUNCHED } = appSlice;

const LAUNCH_KEY = 'launchApp';

export const launchApp = (): Thunk => async (dispatch) => {
  dispatch(LAUNCH());
  try {
    const record = await storage.get<{ launched: boolean }>(LAUNCH_KEY);
    dispatch(LAUNCH_SUCCESS({ launched: record?.launched ?? false }));
  } catch (error) {
    dispatch(LAUNCH_FAIL({ error }));
  }
};
export const setLaunchedApp = (): Thunk<void> => (dispatch) => {
  void storage.save(LAUNCH_KEY, { launched: true });
  dispatch(SET_LAUNCHED({ launched: true }));
};
export const setInitialURL =
  (initialURL: string): Thunk<void> =>
  (dispatch, getState) =>
    void dispatch(appSlice.SET_INITIAL_URL({ initialURL, userId: getState().auth.user?.id }));
export const clearInitialURL = () => appSlice.CLEAR_INITIAL_URL();
export const setAppFullScreen = (isFullScreen: boolean, isShowTab = false) =>
  appSlice.SET_FULL_SCREEN({ isFullScreen, isShowTab });
export const setIsDisplayMediaMode = (isDisplayMediaMode: boolean) =>
  appSlice.SET_IS_DISPLAY_MEDIA_MODE({ isDisplayMediaMode });
