import type { AuthScene } from '@/store/account/authSlice';
import type { Actions, RootState } from '@/store/kit/types';

/** The props of each scene of the sign-in page. */
export interface SceneProps {
  actions: Actions;
  showScene: (scene: AuthScene | false) => void;
  /** Runs `start`, which may create an account, once the terms have been accepted. */
  afterTerms: (start: () => unknown) => unknown;
}

export const selectAuthError = ({ auth }: RootState) => auth.error;
export const isBusy = ({ auth }: RootState) => !!auth.loggingIn;
