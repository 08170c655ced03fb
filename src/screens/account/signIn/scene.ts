import type { AuthScene } from '@/store/account/auth';
import type { Actions, RootState } from '@/store/kit/types';

/** What the parts of the sign-in page work with. */
export interface SceneProps {
  actions: Actions;
  go: (scene: AuthScene | false) => void;
  /** Does what makes an account once the terms have been agreed to. */
  afterTerms: (start: () => unknown) => unknown;
}

export const errors = ({ auth }: RootState) => auth.error;
export const isBusy = ({ auth }: RootState) => !!auth.loggingIn;
