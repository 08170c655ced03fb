// What reaches the app from outside its screens, and what it does by itself beside them.
import { AppState } from 'react-native';
import { snackbar } from '@/components/snackbar';
import { t } from '@/i18n/t';
import { ActionType, addUserActivity, flushUserActivity } from '@/platform/analytics';
import { startAttribution } from '@/platform/attribution';
import { appName } from '@/platform/device';
import { onLink } from '@/platform/links';
import { clearIconBadge, onPushOpened, onPushToken, registerForPush, subscribeToNews } from '@/platform/push';
import type { RootState } from '@/store/kit/types';
import { promptLater } from '@/utils/promptLater';
import type { Host } from './host/createHost';
import { followKeptLink, linkOf, readLink } from './links';
import { stageOf } from './session';

export function listen(host: Host) {
  const { actions, getState, watch } = host.store;
  /** Runs `react` when `flag` turns true. */
  const when = (flag: (state: RootState) => unknown, react: () => unknown) =>
    watch((before, after) => !flag(before) && flag(after) && react());

  startAttribution((attribution) => actions.change('attribution', attribution));

  followKeptLink(host);
  onLink((url) => readLink(url) && actions.setInitialURL(url)); // sign-in pages return by links too, with a token
  onPushOpened((data) => {
    clearIconBadge();
    if (data.teamId || data.type) actions.setInitialURL(linkOf(data));
  });

  const register = (token?: string) => {
    if (token && getState().auth.loaded) void actions.createInstallation(token);
    void subscribeToNews();
  };
  onPushToken(register);
  when(
    ({ auth }) => auth.loaded,
    async () => register(await registerForPush()),
  );

  AppState.addEventListener('change', async (state) => {
    // Whoever comes back from the status page or the phone's settings finds out by themselves that it works again.
    const isStuck = ['offline', 'maintenance'].includes(stageOf(getState()));
    if (state === 'active' && isStuck) void actions.fetchMeIfNeeded();
    if (state !== 'background') return;
    await addUserActivity('', '', '', ActionType.CloseApp);
    await flushUserActivity();
  });

  when(
    ({ teamMemberApplication }) => teamMemberApplication.created,
    () => snackbar('requestToJoinTeamSent'),
  );
  when(
    ({ teamMemberApplication }) => teamMemberApplication.notConfirmed,
    () => snackbar('notConfirmed'),
  );
  // These replies come after their forms have closed, wherever the user is by then.
  when(
    ({ teamMembers }) => teamMembers.message,
    () => {
      snackbar(getState().teamMembers.message ?? '');
      actions.clearTeamMembersMessage();
    },
  );
  when(
    ({ teamMember }) => teamMember.isRegisterEmail,
    () => {
      snackbar(t('addedTeamMemberMessage', { appName }));
      actions.updateIsRegisterEmail(false);
    },
  );
  // A download can outlast the viewer that started it.
  when(
    ({ download }) => download.message,
    () => {
      snackbar(getState().download.message ?? '');
      actions.clearDownloadMessage();
    },
  );
  // Once the tour through the app is over, or where there is none.
  when(
    ({ auth, currentTeam, coachmarks }) => auth.loaded && currentTeam.id && !coachmarks.isCoachMarks,
    () => promptLater(3000, actions.getShownSetNotificationModal),
  );
}
