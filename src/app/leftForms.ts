import { isPassing } from '@/api/errors';
import { showSnackbar } from '@/components/feedback/snackbar';
import { t } from '@/i18n/t';
import { askBeforeLeaving } from '@/platform/askBeforeLeaving';
import { unfinishedUploads } from '@/store/album/openUploads';
import { hasDraft } from '@/store/chat/chatOutbox';
import { segments, valueAt, withValueAt } from '@/store/kit/forms';
import { isSame } from '@/store/kit/merge';
import { isStored } from '@/store/kit/outcome';
import { withOriginals } from '@/store/kit/recordForm';
import type { RequestContext } from '@/store/kit/requestContext';
import type { RootState } from '@/store/kit/types';
import { continueForm } from './continueForm';
import { type ClosedPart, closedParts } from './host/closedParts';
import type { Host } from './host/createHost';
import { hasForm, hasFormInUse } from './host/hasForm';
import { isAbout } from './host/isAbout';
import { allScreens, pathOf } from './host/layers';
import type { ClosedForm } from './host/reopenForm';
import { asOpenNow, isAboutSaveOf, type ScreenInstance } from './host/screenInstance';
import { inputLeft } from './inputLeft';
import { awaitSaves, isLastOf, replaceForm, savesUnderWay } from './lastSave';
import { isAtRoot } from './links';
import { stageOf } from './session';

/** The root shows a signed-in user without a team how to get one. */
const isInOnboarding = (state: RootState) => state.auth.user && stageOf(state) === 'signIn';

const isBeingSaved = ({ cover }: ScreenInstance) => cover.get() === 'saving';

const isSigningUp = ({ auth, signupForm: { email, password, name } }: RootState) =>
  !auth.user && auth.scene === 'signupWithEmail' && !!(email || password || name);

/** What is typed in the chat, and files that were picked on this page: a browser can't send those after a reload. */
const endsWithPage = ({ chatOutbox }: RootState, openedAt: number) =>
  unfinishedUploads.size > 0 ||
  chatOutbox.data.some((it) => it.kind === 'sendMessage' && it.message.file && it.message.createdAt >= openedAt) ||
  hasDraft(chatOutbox.drafts);

/** What is still being sent, and what "Retry" would send: plays that were tapped while the connection was bad. */
function hasUnsaved({ openFailures, pendingWrites }: RequestContext) {
  const unsent = [...openFailures].filter(([, { error }]) => isPassing(error)).map(([write]) => write);
  // The chat's changes are on the device, and sent after a reload.
  return [...pendingWrites.keys(), ...unsent].some((it) => !it.isSilent && !it.kind.startsWith('chatOutbox/'));
}

/** Such as a new event, which may begin as a copy of another or on a certain day. */
const isFilledByOpener = (route: object) => Object.values(route).some((param) => typeof param === 'function');

const hasSameRoot = (key: string) => (other: string) => segments(key)[0] === segments(other)[0];

interface LeftForm extends ClosedForm {
  /** Names it for the user. */
  title: string;
  /** The form that it was closed over, unless one of its tabs is saved: whoever opens it anew wants the next record. */
  openBeneath?: ScreenInstance;
  /** The form that has closed with it, from beneath it. It gets what is added here. */
  closedBeneath?: LeftForm;
  /** Nothing was entered in it. It comes back only beneath another one. */
  isEmpty?: boolean;
  /** Its input is being sent by a write that doesn't cover the form. */
  isSending?: boolean;
  /** Its save has failed, and the message about that leads back to it. */
  hasFailed?: boolean;
  /** The session in which its user has closed it, while it was being saved or after that had failed. */
  closedIn?: number;
  hide?: () => void;
}

/**
 * Keeps the forms that were closed before they were saved: by a tap on a tab, a back button, a push message, a link,
 * another page, another team, the end of the session. As long as the app runs, the same user can go on with them. So they
 * can with those whose save the end of the session has cut off.
 */
export function keepLeftForms(host: Host) {
  const { freshness, getState, requests, watch } = host.store;
  const openedAt = Date.now();
  let forms: LeftForm[] = [];
  const userOf = ({ state }: ClosedForm) => state.auth.user?.id;
  const isOwn = (form: LeftForm) => userOf(form) === getState().auth.user?.id;
  /** Whoever was removed from its team can't go on with it. */
  const isInItsTeam = ({ state: { currentTeam } }: LeftForm) =>
    !currentTeam.id || [getState().currentTeam, ...getState().myTeams.data].some(({ id }) => id === currentTeam.id);
  /** The outcome decides whether there is anything to go on with. Until then, a second form could store it twice. */
  const isSaving = ({ screens, isSending, hasFailed }: LeftForm) =>
    isSending || hasFailed || screens.some(isBeingSaved);
  const drop = (form: LeftForm) => {
    forms = forms.filter((it) => it !== form);
  };
  const forget = (form: LeftForm) => {
    form.hide?.();
    drop(form);
    offer();
  };

  /** Open forms whose record was deleted, as a load or a save has shown. */
  const ofDeleted = new WeakSet<ScreenInstance>();
  /** If it was being saved, the message about that tells enough. For a sheet, that comes once it has closed. */
  const tellDeleted = ({ screens, title }: LeftForm) =>
    queueMicrotask(() => {
      const isToldBySave = screens.some((it) => isBeingSaved(it) || it.form.failure);
      if (!isToldBySave) showSnackbar(title, { detail: t('label.formOfDeletedRecord'), stays: true });
    });

  const topForm = () => pathOf(host.get().layers).findLast(hasFormInUse);

  /**
   * Offers to go on with the newest form of the user who is signed in, and with the others after that. Several offers
   * would cover half of a small screen, and one would cover the fields of an open form.
   */
  function offer() {
    const { loggingOut } = getState().auth;
    if (isAtRoot(host) && !isInOnboarding(getState()) && !loggingOut) return;
    const next =
      loggingOut || topForm() ? undefined : forms.findLast((it) => isOwn(it) && isInItsTeam(it) && !isSaving(it));
    for (const other of forms.filter((it) => it !== next)) {
      other.hide?.();
      other.hide = undefined;
    }
    if (next && !next.hide) next.hide = showOffer(next);
  }
  const showOffer = (form: LeftForm) =>
    showSnackbar(form.title ? t('label.leftForm', { name: form.title }) : t('label.leftPage'), {
      stays: true,
      action: {
        text: 'continue',
        run: () => goOnWith(form),
      },
      onHide() {
        form.hide = undefined;
        if (!isOwn(form)) return; // the session has ended
        drop(form);
        offer();
      },
    });

  function goOnWith(form: LeftForm) {
    const { closedBeneath } = form;
    const isPartOfForm =
      !!closedBeneath && (closedBeneath.isEmpty || forms.includes(closedBeneath)) && !isSaving(closedBeneath);
    if (isPartOfForm) goOnWith(closedBeneath);
    drop(form);
    const reopen = () => continueForm(host, form, { isPartOfForm });
    // They may be of one kind, as where a link had led from one event's form to another's, or both have attachments.
    const sharedKeys = isPartOfForm ? closedBeneath.keys.filter((key) => form.keys.some(hasSameRoot(key))) : [];
    if (sharedKeys.length) host.forms.interrupt(reopen, sharedKeys);
    else reopen();
  }

  /** Forgets a form that is saved, or that its user has given up. Another of its steps or tabs may hold unsaved input. */
  function settle(form: LeftForm, saved: ScreenInstance) {
    const isUnsaved = (step: ScreenInstance) =>
      host.forms.editOf(step) && !step.form.keys.some((key) => saved.form.keys.includes(key));
    const { edit } = saved.form;
    if (!edit && !form.screens.some(isUnsaved)) return forget(form);
    if (edit) form.state = edit;
    saved.cover.set(undefined);
  }

  /**
   * The store with the input of these screens: as after the last change, and above the changed screen with the first
   * values. An earlier form may have left its own in their place.
   */
  function inputOf(screens: readonly ScreenInstance[]): RootState | undefined {
    const edited = screens.filter(host.forms.editOf);
    const last = edited.at(-1);
    if (!last) return undefined;
    const editedKeys = edited.flatMap(({ form }) => form.keys);
    let state = host.forms.editOf(last)!;
    for (const { form } of screens.slice(screens.indexOf(last) + 1)) {
      const keys = form.keys.filter((key) => !editedKeys.includes(key));
      for (const path of withOriginals(keys).map(segments))
        state = withValueAt(state, path, valueAt(form.unedited ?? state, path)) as RootState;
    }
    return state;
  }

  function keep(part: ClosedPart, isLeaving: boolean, closedBeneath?: LeftForm) {
    const { screens } = part;
    const isGivenUp =
      !isLeaving && !screens.some((it) => (it.form.hasGoneOn && !it.form.failure) || host.forms.isInDoubt(it));
    const failed = isGivenUp ? screens.find(({ form }) => form.failure) : undefined;
    if (isGivenUp && !failed && !screens.some(isBeingSaved)) return;
    const input = inputOf(screens);
    const state = input ?? screens.findLast(({ form }) => form.unedited)?.form.unedited;
    const title = screens.findLast((screen) => screen.form.keys.length || host.forms.editOf(screen))?.bar.get().title;
    if (!state) return;
    // What is on the device is there anyway, and may have gone on since.
    const keys = screens.flatMap(({ form }) => (form.isOnDevice ? [] : form.keys));
    const left: LeftForm = { ...part, keys, state, title: title ?? '', closedBeneath, isEmpty: !input };
    if (left.isEmpty) return left;
    if (screens.some((screen) => ofDeleted.has(screen))) return void tellDeleted(left);
    if (!screens.some(({ form }) => form.isSaved)) left.openBeneath = topForm();
    if (isGivenUp) left.closedIn = requests.session;
    forms.push(left);
    if (failed) awaitClose(left, failed);
    if (!isSaving(left)) void awaitWrites(left);
    for (const { cover } of screens)
      cover.subscribe(() => {
        if (left.closedIn === requests.session && !isSaving(left)) drop(left);
        offer();
      });
    return left;
  }

  /** The message that the save of this screen of the form has failed leads back to it. */
  function awaitClose(form: LeftForm, screen: ScreenInstance) {
    const { session } = requests;
    form.hasFailed = true;
    screen.form.failure?.onClose(() =>
      queueMicrotask(() => {
        form.hasFailed = false;
        // Its user has given it up, unless it is being sent again or the end of the session has closed the message.
        if (session === requests.session && !isSaving(form)) host.forms.keepSaved(screen);
        offer();
      }),
    );
  }

  /** With the play that a recorder is sending, all that its keys held is saved. Something else may be typed there. */
  async function awaitWrites(form: LeftForm) {
    const senders = form.screens.filter((screen) => screen.form.sendsUncovered);
    const slices = senders.flatMap((screen) => screen.form.keys.map((key) => segments(key)[0]));
    const pending = isOwn(form) ? requests.pendingWrites : requests.cutOffWrites;
    const writes = [...pending].filter(([{ kind }]) => slices.includes(kind.split('/')[0]));
    if (!writes.length) return;
    form.isSending = true;
    const outcomes = await Promise.all(writes.map(([, outcome]) => outcome));
    form.isSending = false;
    if (outcomes.every(isStored)) {
      for (const sender of senders) sender.form.edit = undefined;
      form.keys = form.screens.flatMap((screen) => (senders.includes(screen) ? [] : screen.form.keys));
      if (!form.screens.some(host.forms.editOf)) drop(form);
    }
    const awaitRetry = () => {
      void awaitWrites(form);
      offer();
    };
    for (const [write] of writes) requests.openFailures.get(write)?.onClose(() => queueMicrotask(awaitRetry));
    offer();
  }

  host.watch((before, after, isLeaving) => {
    const path = pathOf(before.layers);
    let beneath: LeftForm | undefined;
    for (const part of closedParts(host.forms, before, after)) {
      const left = keep(part, isLeaving, part.place === 'modal' ? beneath : undefined);
      if (path.includes(part.screens[0]!)) beneath = left;
    }
    offer();
  });

  host.forms.onOpened(offer);
  // Over another form it isn't offered, so whoever opens it anew from there goes on with it.
  host.forms.continueInsteadOf = ({ route }) => {
    const top = topForm();
    const isSameForm = ({ screens: [first], openBeneath }: LeftForm) =>
      openBeneath &&
      hasForm(first!) &&
      asOpenNow(openBeneath) === top &&
      isSame(first!.route, route) &&
      ![first!.route, route].some(isFilledByOpener);
    const form = forms.findLast((it) => isSameForm(it) && !isSaving(it));
    if (!form) return false;
    drop(form);
    continueForm(host, form, { isPartOfForm: true });
    return true;
  };
  host.forms.goOnFromLastSave = (screen, onEnded) => {
    const form = forms.findLast((it) => isOwn(it) && isLastOf(host, it, screen));
    if (!form) return;
    const saves = savesUnderWay(host, form);
    if (saves.length) return void awaitSaves(host, form, screen, saves).then(() => onEnded(form.keys));
    replaceForm(host, form, screen);
    forget(form);
  };
  requests.formNotes.subscribe((_, note, save) => {
    for (const form of forms) if (isAboutSaveOf(form.screens, save)) form.state = note(form.state);
  });
  freshness.onRemoved((kind, id, isByUser) => {
    for (const form of forms.filter((it) => isAbout(it, kind, id))) {
      forget(form);
      if (!isByUser && isOwn(form)) tellDeleted(form);
    }
    if (isByUser || kind === 'score') return; // a game's score can be entered anew
    const { layers, overlays } = host.get();
    for (const screen of [...allScreens(layers), ...overlays]) {
      const { keys, edit, unedited } = screen.form; // a covered one has its own input there
      if (isAbout({ screens: [screen], keys, state: edit ?? unedited ?? getState() }, kind, id)) ofDeleted.add(screen);
    }
  });

  host.forms.onPicked(() => {
    for (const form of forms) if (!isSaving(form) && !form.screens.some(host.forms.editOf)) forget(form);
  });

  /** What is on the device is the same in a form that was opened anew. The inputs of its screen aren't there. */
  const holdsSame = ({ form, route }: ScreenInstance, newer: ScreenInstance) =>
    form.isOnDevice && !form.inputEdit && isSame(route, newer.route);
  const formsWith = (screen: ScreenInstance) =>
    forms.filter(
      (form) => form.screens.includes(screen) || (isOwn(form) && form.screens.some((it) => holdsSame(it, screen))),
    );
  host.forms.onSent((screen) => {
    for (const form of forms.filter((it) => !it.isSending && !it.screens.some(isBeingSaved))) {
      const state = inputLeft(form, screen, host.forms.stepsSavedWith(screen), getState());
      if (state) form.state = state;
      else if (!form.hasFailed) forget(form);
    }
  });
  host.forms.onSaved((screen) => {
    for (const form of formsWith(screen)) settle(form, screen);
  });
  host.forms.onFailed((screen) => {
    for (const form of formsWith(screen)) awaitClose(form, screen);
    offer();
  });

  askBeforeLeaving(() => {
    const { layers, overlays } = host.get();
    // After the session's end, a user can go on once they have signed in again.
    const left = forms.filter((it) => isOwn(it) || (!requests.hasLoggedOut && !getState().auth.user));
    const screens = [...left.flatMap((it) => it.screens), ...allScreens(layers), ...overlays];
    return (
      screens.some((it) => host.forms.editOf(it) && !it.form.isOnDevice) ||
      isSigningUp(getState()) ||
      endsWithPage(getState(), openedAt) ||
      hasUnsaved(requests)
    );
  });

  let hideNotice: (() => void) | undefined;
  watch((before, after) => {
    const hasEnded = before.auth.user && !after.auth.user;
    if (hasEnded && !requests.hasLoggedOut) hideNotice = showSnackbar('sessionEnded', { stays: true });
    if (!isInOnboarding(before) && isInOnboarding(after)) offer();
  });
  // These say it too.
  requests.lostWrites.subscribe(() => hideNotice?.());
}
