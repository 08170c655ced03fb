import type { FormFile } from '@/utils/files';
import type { Thunk } from '../kit/types';
import { type AuthState, auth } from './authSlice';

export { auth as authSlice };

export const toggleAuthScene = (scene: AuthState['scene']) => auth.TOGGLE_SCENE({ scene });
/** Fills the account form. Also drops files that another form left behind. */
export const setUserFormData = (): Thunk<void> => (dispatch, _, actions) => {
  actions.clearFiles();
  dispatch(auth.SET_FORMDATA());
};
export const checkUserEdited = (files: { data: FormFile[] }) => auth.CHECK_EDITED({ files });
