// App-wide listeners: for links, pushes and the app's state, and for store changes that no single screen owns.
import { AppState } from 'react-native';
import { showSnackbar } from '@/components/feedback/snackbar';
import { t } from '@/i18n/t';
import { ActionType, addUserActivity, flushUserActivity } from '@/platform/analytics';
import { startAttribution } from '@/platform/attribution';
import { appName } from '@/platform/device';
import { listenToKeyboard } from '@/platform/keyboard';
import { onLink } from '@/platform/links';
import { onOwnLink } from '@/platform/openPage';
import { STALE_AFTER } from '@/store/kit/freshness';
import type { RootState } from '@/store/kit/types';
import { schedulePrompt } from '@/utils/schedulePrompt';
import { clock } from '@/utils/useTimeDependent';
import type { Host } from './host/createHost';
import { followStoredLink, leadsIntoApp, parseLink } from './links';
import { stageOf } from './session';
import { startChat } from './startChat';
import { startPush } from './startPush';

const MINUTE_MS = 60_000;

/**
 * Listens for links, pushes and the app's state, and returns a function to stop. Android can replace the activity while
 * the JavaScript lives on, and the app that was unmounted must not take the events of the one that follows it.
 */
export function listenToSystem(host: Host) {
  const { actions, getState } = host.store;
  // A sign-in provider also returns by a link, which isn't ours to open.
  const stopLinks = onLink((url) => parseLink(url) && actions.setInitialURL(url));
  onOwnLink((url) => {
    const isOwn = leadsIntoApp(getState(), url);
    if (isOwn) actions.setInitialURL(url);
    return isOwn;
  });
  const stopPush = startPush(host);
  const stopChat = startChat(host);
  const stopKeys = listenToKeyboard();
  const stopDays = clock.subscribe(actions.updateToday);
  let checkedAt = Date.now();
  const timer = setInterval(() => {
    // A computer has slept, without the app leaving the screen.
    if (Date.now() - checkedAt > MINUTE_MS + STALE_AFTER) host.store.freshness.markAll();
    checkedAt = Date.now();
    clock.emit();
  }, MINUTE_MS);
  let leftAt = Date.now();
  const appState = AppState.addEventListener('change', async (state) => {
    if (state === 'active') clock.emit();
    if (state === 'background') leftAt = Date.now();
    else if (state === 'active' && Date.now() - leftAt > STALE_AFTER) host.store.freshness.markAll();
    // Tries again when the user comes back, for example from the status page or the phone's settings.
    const isStuck = ['offline', 'maintenance'].includes(stageOf(getState()));
    if (state === 'active' && isStuck) void actions.fetchMeIfNeeded();
    if (state !== 'background') return;
    await addUserActivity('', '', '', ActionType.CloseApp);
    await flushUserActivity();
  });
  return () => {
    stopLinks();
    stopPush();
    stopChat();
    stopKeys();
    stopDays();
    appState.remove();
    clearInterval(timer);
  };
}

export function startListeners(host: Host) {
  const { actions, getState, watch } = host.store;
  /** Runs `handler` when `flag` turns true. */
  const when = (flag: (state: RootState) => unknown, handler: () => unknown) =>
    watch((before, after) => !flag(before) && flag(after) && handler());

  startAttribution((attribution) => actions.change('attribution', attribution));

  followStoredLink(host);

  when(
    ({ teamMemberApplication }) => teamMemberApplication.created,
    () => showSnackbar('requestToJoinTeamSent'),
  );
  when(
    ({ teamMemberApplication }) => teamMemberApplication.notConfirmed,
    () => showSnackbar('notConfirmed'),
  );
  // These replies come after their forms have closed, wherever the user is by then.
  when(
    ({ teamMembers }) => teamMembers.message,
    () => {
      showSnackbar(getState().teamMembers.message ?? '');
      actions.clearTeamMembersMessage();
    },
  );
  when(
    ({ teamMember }) => teamMember.isRegisterEmail,
    () => {
      showSnackbar(t('addedTeamMemberMessage', { appName }));
      actions.updateIsRegisterEmail(false);
    },
  );
  when(
    ({ followers }) => followers.status.message,
    () => {
      showSnackbar(getState().followers.status.message);
      actions.clearFollowersStatus();
    },
  );
  when(
    ({ followerApplication }) => followerApplication.status.message,
    () => {
      showSnackbar(getState().followerApplication.status.message);
      actions.clearFollowerApplicationStatus();
    },
  );
  // A download can outlast the viewer that started it.
  when(
    ({ download }) => download.message,
    () => {
      showSnackbar(getState().download.message ?? '');
      actions.clearDownloadMessage();
    },
  );
  // After the first tour, or at once if there is none.
  when(
    ({ auth, currentTeam, coachmarks }) => auth.loaded && currentTeam.id && !coachmarks.isCoachMarks,
    () => schedulePrompt(1000, actions.getShownSetNotificationModal),
  );
}
