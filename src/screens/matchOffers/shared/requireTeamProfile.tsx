import { confirm } from '@/components/dialogs/dialogs';
import { t } from '@/i18n/t';
import { Profile } from '@/img/scenes/matchOffers';
import type { ScreenContext } from '@/navigation/screen';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { isExistRequiredTeamInfo } from '@/sports/team';
import type { RootState } from '@/store/kit/types';

interface RequireTeamProfileOptions {
  /** What the team is about to do. */
  as: 'Host' | 'Applicant';
  /** The route name of the calling screen. */
  screen: string;
  /** Opens the profile's form. Pass `openOver` from a form, which then keeps its picked files. */
  open?: (openForm: () => unknown) => unknown;
}

/**
 * Runs `run` if the user and the current team have filled in what other teams see of them. Otherwise it offers to do
 * that first.
 */
export function requireTeamProfile(
  context: ScreenContext,
  { as, screen, open = (openForm) => openForm() }: RequireTeamProfileOptions,
  run: () => unknown,
) {
  if (isProfileFilled(context.getState())) return run();
  const fill = () => {
    open(() => context.navigator.showModal('fillRequiredTeamInfo'));
    void addUserActivity(screen, 'matchmaking/fillProfileModal/Button', 'EditTeamProfile', ActionType.Tap);
  };
  confirm(t(`matchmaking.fillProfile.modal${as}Text`), fill, {
    image: <Profile />,
    title: `matchmaking.fillProfile.modal${as}Title`,
    yes: 'matchmaking.fillProfile.fillBtn',
  });
}

const isProfileFilled = ({ auth, currentTeam }: RootState) =>
  !!auth.user?.name && !!currentTeam.name && !!currentTeam.sportName && isExistRequiredTeamInfo(currentTeam);
