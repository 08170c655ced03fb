import type { RootState } from '@/store/kit/types';
import { isAdministrator } from '@/store/shared/selectors';

/** The loaded member is the signed-in user. */
export const isMe = ({ auth, teamMember: { data } }: RootState) => data.userId !== 0 && data.userId === auth.user?.id;

/** A member without an account can also be edited by their family. */
export const mayEdit = (state: RootState) => {
  const { isMyFamily, userId } = state.teamMember.data;
  return isAdministrator(state) || isMe(state) || (isMyFamily && userId === 0);
};

/** Which rows the editor shows. A guest who is being made a member gets a member's rows at once. */
export function editorRowsOf(state: RootState) {
  const { data, formData } = state.teamMember;
  const isAdmin = isAdministrator(state);
  const isGuest = formData.role === 'guest';
  return {
    hasEmail: isAdmin && !formData.userId && !isGuest,
    hasType: !isGuest,
    hasRole: isAdmin && (data.userId !== 0 || data.role === 'guest'),
    hasFamily: !isMe(state) && !isGuest,
    hasLeaving: (isAdmin || isMe(state)) && state.currentTeam.teamType !== 'demo' && !isGuest,
    hasRemoval: isAdmin || isMe(state),
  };
}
