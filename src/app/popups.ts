// Dialogs, sheets, menus and snackbars: when they close by themselves, and the snackbars that the app shows by itself.
import { closeDialogs } from '@/components/dialogs/dialogs';
import { closeOverlays } from '@/components/dialogs/Overlay';
import { showFailure } from '@/components/feedback/showFailure';
import { hideSnackbars, showSnackbar } from '@/components/feedback/snackbar';
import { closeMenu } from '@/components/menus/menu';
import { type TextKey, t } from '@/i18n/t';
import type { RootState } from '@/store/kit/types';
import { waitAtMost } from '@/utils/waitAtMost';
import type { Host } from './host/createHost';
import { allScreens, topOf } from './host/layers';

/** Closes everything that lies over the screens, except snackbars. */
export function closePopups(host: Host) {
  closeHostedPopups(host);
  closeOverlays();
}

/** Closes the popups that were opened by a call. Those that a screen renders unmount with that screen. */
function closeHostedPopups(host: Host) {
  closeDialogs();
  closeMenu();
  if (host.get().overlays.length) host.dismissAllOverlays();
}

/** A popup belongs to the screen that was in view when it opened. A new session or team replaces all screens. */
export function closePopupsWithTheirScreens(host: Host) {
  host.watch((before, after) => {
    const top = topOf(before.layers);
    if (top && !allScreens(after.layers).includes(top)) closeHostedPopups(host);
  });
  let signsOutSince: number | undefined;
  host.store.watch((before, after) => {
    if (!before.auth.loggingOut && after.auth.loggingOut) signsOutSince = Date.now();
    if (before.auth.user?.id !== after.auth.user?.id) {
      // What a save has told behind the sign-out's spinner can still be read on the sign-in page.
      hideSnackbars({ all: true, readUntil: before.auth.loggingOut ? signsOutSince : undefined });
      if (before.auth.user) closeHostedPopups(host); // also what has opened over the sign-out's spinner
    } else if (before.currentTeam.id && before.currentTeam.id !== after.currentTeam.id) hideSnackbars();
  });
}

/** For who was removed from the current team, or has left it: the app goes on in another, or without one. */
export function tellLostMembership({ store }: Host) {
  let told: { id: number | undefined; hide: () => void } | undefined;
  const tell = ({ id, name = '' }: RootState['currentTeam']) => {
    told = { id, hide: showSnackbar(t('label.leftTeam', { name }), { stays: true }) };
  };
  store.watch(({ currentTeam, myTeams: before }, { myTeams: after }, _, { isOfRequest }) => {
    if (!isOfRequest || before === after) return;
    const isIn = ({ data }: typeof after, id = currentTeam.id) => data.some((team) => team.id === id);
    if (isIn(before) && !isIn(after)) tell(currentTeam);
    else if (told && isIn(after, told.id)) told.hide(); // they were let in again
  });
  // A page or form of the team was the first to learn that it was deleted.
  store.freshness.onRemoved((kind, id, isByUser) => {
    const { currentTeam } = store.getState();
    if (kind === 'team' && id === currentTeam.id && !isByUser) tell(currentTeam);
  });
}

const WAIT_DELAY_MS = 400;
const MAX_WAIT_MS = 60_000;

async function showWait(work: Promise<unknown>, text: TextKey) {
  if (await waitAtMost(work, WAIT_DELAY_MS)) return;
  const hide = showSnackbar(text, { duration: MAX_WAIT_MS });
  await waitAtMost(work, MAX_WAIT_MS);
  hide();
}

/** Shows how writes end that no screen reports, what the user waits for, and that a page lacks what was saved. */
export function showWrites({ store: { requests } }: Host) {
  const { lacksAdded } = requests.freshness;
  let hide = () => {};
  lacksAdded.subscribe(() => {
    hide();
    if (lacksAdded.get()) hide = showSnackbar('label.savedNotShown', { stays: true });
  });
  requests.waits.subscribe((work, text) => void showWait(work, text));
  requests.failures.subscribe((failure) => showFailure(failure));
  const lostVotes = new Map<string, () => void>();
  requests.lostWrites.subscribe((text, kind) => {
    lostVotes.get(text)?.(); // a changed vote is two writes
    const hide = showSnackbar(text, { detail: t('sessionEnded'), stays: true });
    if (kind?.startsWith('vote/')) lostVotes.set(text, hide);
  });
}
