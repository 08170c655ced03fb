import type { ScreenContext } from '@/navigation/screen';
import { isExistRequiredTeamInfo } from '@/sports/team';
import type { RootState } from '@/store/kit/types';

const hasUserAnswered = ({ auth: { user } }: RootState) => !!(user?.gender && user.birthday);

/** Coupons are open to users who have answered the questions about themselves and about their team. */
export const hasAnsweredQuestionnaires = (s: RootState) => hasUserAnswered(s) && isExistRequiredTeamInfo(s.currentTeam);

/** Opens the questionnaires that are still to be answered, if any. */
export function onPressQuestionnaire({ navigator, getState }: ScreenContext) {
  const state = getState();
  const asksUser = !hasUserAnswered(state);
  const asksTeam = !isExistRequiredTeamInfo(state.currentTeam);
  if (asksUser) void navigator.push(asksTeam ? 'questionnaireUser' : 'questionnaireUserOnly');
  else if (asksTeam) void navigator.push('questionnaireTeamOnly');
}
