import { showSnackbar } from '@/components/feedback/snackbar';
import { appConstants } from '@/config/appConstants';
import type { FormKeys } from '@/navigation/useOwnForm';
import type { AppStore } from '@/store';
import { catalogue } from '@/store/catalogue';
import type { FormSliceTraits } from '@/store/kit/catalogueEntries';
import { CHANGE, segments, valueAt } from '@/store/kit/forms';
import { isRecord, isSameAsStored, isSameInput } from '@/store/kit/merge';
import { type Fields, withOriginals } from '@/store/kit/recordForm';
import { BUSY_FLAGS } from '@/store/kit/slice';
import { isPutBack } from '@/store/kit/ticks';
import type { RootState } from '@/store/kit/types';
import { setDuring } from '@/utils/setDuring';
import type { HostStateSource } from './createHost';
import { asOpenNow, type PendingPick, type ScreenInstance } from './screenInstance';
import type { trackInterruptions } from './trackInterruptions';

/** These say how a form works or what it shows, and hold no input. */
const SETTINGS = [
  'activeForm',
  'albumFile.pickedEvent',
  'auth.scene',
  'event.isShowedPublishSettingPop',
  'eventRepetitionSettings.showBadge',
  'gameMvp.selectedFormDataIndex',
  'location.recommendedPlaces',
  'location.recommendedPlacesList',
  'scoreForm.forcusingInning',
  'scoreForm.forcusingSet',
  'team.cities',
  'team.underEditing',
];
/** Where a slice holds a record and the form over it. */
const RECORD_FIELDS = ['data', 'record', 'formData', 'formOriginal'];

type Path = readonly string[];
/** The paths to compare for these keys: field by field, as a recorder's slice also holds all plays of its game. */
const pathsUnder = (keys: readonly string[], before: RootState, after: RootState): Path[] =>
  withOriginals(keys)
    .map(segments)
    .flatMap((path) => {
      const [old, now] = [valueAt(before, path), valueAt(after, path)];
      return isRecord(old) && isRecord(now) ? Object.keys({ ...old, ...now }).map((field) => [...path, field]) : [path];
    });
/** These say how the last request went, and hold no input either. */
const REQUEST_FIELDS = [...BUSY_FLAGS, 'loaded', 'created', 'updated', 'updatedAt', 'error'];
const isSameAt = (path: Path, before: RootState, after: RootState) =>
  REQUEST_FIELDS.includes(path[1]!) ||
  SETTINGS.includes(path.join('.')) ||
  isSameInput(valueAt(before, path), valueAt(after, path));

const traitsOf = (key: string) =>
  (catalogue as Readonly<Record<string, { traits?: FormSliceTraits<unknown> }>>)[key]?.traits;

/** Whether the form there has the values of its record, which may have loaded since the form was opened. */
function isAsStored([key, field]: Path, state: RootState) {
  const traits = traitsOf(key!);
  if (traits) return traits.isUnedited(valueAt(state, [key!]));
  if (!RECORD_FIELDS.includes(field!)) return false;
  const { data, formData = data, formOriginal } = valueAt(state, [key!]) as Fields;
  if (!isRecord(formData) || !isRecord(formOriginal)) return false;
  const isSameField = formOriginal.id ? isSameAsStored : isSameInput;
  return Object.keys({ ...formOriginal, ...formData }).every((it) => isSameField(formData[it], formOriginal[it]));
}

/** Whether the user has taken all their changes back. */
export const isBackTo = (unedited: RootState | undefined, state: RootState, keys: readonly string[]) =>
  !!unedited &&
  pathsUnder(keys, unedited, state).every((path) => isSameAt(path, unedited, state) || isAsStored(path, state));

/** What stands beside a form's values, and changes once the server may have stored them. */
const BESIDE_VALUES = ['formOriginal', 'keptRuns', 'original', 'unconfirmed'];
/**
 * Whether the user has put back all that they had changed, but the server may have stored it, as no reply came. Then it still
 * counts as edited.
 */
function isInDoubt({ form: { unedited, edit, inputs, keys } }: ScreenInstance) {
  const hasOnlyPutBack = (value: unknown) => [value].flat().length > 0 && [value].flat().every(isPutBack);
  if (![...inputs.values()].every(hasOnlyPutBack)) return false;
  if (!unedited || !edit) return inputs.size > 0;
  const isAsBefore = (path: Path) =>
    BESIDE_VALUES.includes(path[1]!) ||
    isSameAt(path, unedited, edit) ||
    hasOnlyPutBack(valueAt(edit, path)) ||
    traitsOf(path[0]!)?.isAsBefore(valueAt(edit, [path[0]!]), valueAt(unedited, [path[0]!]));
  return pathsUnder(keys, unedited, edit).every(isAsBefore);
}

/** The store after the last tick in a picker that was left, unless that is being saved. */
const ticksFor = ({ keys, isReadOnly, leftPicker }: ScreenInstance['form']) =>
  keys.length && !isReadOnly && !leftPicker?.cover.get() ? leftPicker?.form.inputEdit : undefined;

/** Notes on each screen's `form` what its user has changed and not saved yet. */
export function trackEdits(
  { getState, watch }: AppStore,
  navigation: HostStateSource,
  { isInterrupted, isOpenedOver }: Pick<ReturnType<typeof trackInterruptions>, 'isInterrupted' | 'isOpenedOver'>,
) {
  /** Who changes the store now: the user, the app for an open form, or a screen that is being opened for itself. */
  const change: { author: 'user' | 'form' | 'otherScreen' } = { author: 'user' };

  /** The steps of one form are on one stack. */
  function stacks() {
    const { layers, overlays } = navigation.get();
    return [...[...layers.tabs, ...layers.modals].map(({ screens }) => screens), ...overlays.map((it) => [it])];
  }

  /** This screen and the steps that share keys with it, in their order. A link may have opened another such form over them. */
  function stepsSavedWith(screen: ScreenInstance) {
    const steps = stacks().find((screens) => screens.includes(screen)) ?? [screen];
    const isOwn = (step: ScreenInstance) =>
      !isOpenedOver(screen, step) &&
      !isOpenedOver(step, screen) &&
      step.form.keys.some((key) => screen.form.keys.includes(key));
    return steps.filter((step) => step === screen || isOwn(step));
  }
  /** The page on which this one's form begins. It stays open as long as the others. */
  const firstStepOf = (screen: ScreenInstance) => stepsSavedWith(screen).find((step) => !isInterrupted(step)) ?? screen;

  /** A photo that was picked on this page may still have to come from the cloud. Like every wait, this ends. */
  function awaitsFile(screen: ScreenInstance) {
    const picks = [...firstStepOf(screen).form.picks].filter(({ component }) => component === screen.component);
    for (const pick of picks) pick.awaitedSince ??= Date.now();
    return picks.some(({ awaitedSince = 0 }) => Date.now() - awaitedSince < appConstants.TIMEOUT);
  }

  watch((before, after, changed, { type, isOfRequest }) => {
    if (change.author === 'otherScreen' || type.startsWith('store/')) return;
    if (before.auth.user?.id !== after.auth.user?.id) return; // the session has ended, which empties `auth`
    const isChanged = (path: string) => {
      const keys = segments(path);
      return changed.includes(keys[0]!) && valueAt(before, keys) !== valueAt(after, keys);
    };
    const isByUser = change.author === 'user' && !isOfRequest;
    const isEdited = (screen: ScreenInstance) =>
      screen.form.keys.some(isChanged) && // first: most screens have none
      (screen.form.isFilled || type === CHANGE || !!editOf(screen)) &&
      !screen.form.isReadOnly &&
      !isInterrupted(screen) &&
      // A default that follows the user's input belongs to it, and a reply may bring the id of the stored form.
      (isByUser || !!screen.form.edit);
    // A form beneath may have the same keys.
    const steps = stacks().findLast((screens) => screens.some(isEdited)) ?? [];
    for (const { form } of steps.filter(isEdited)) {
      if (!form.edit) form.unedited = before;
      if (isByUser && pathsUnder(form.keys, before, after).some((path) => !isSameAt(path, before, after))) {
        form.editCount += 1;
        for (const key of form.keys.filter(isChanged)) form.editedKeys.add(key);
      }
      form.edit = isBackTo(form.unedited, after, form.keys) ? undefined : after;
      if (!form.edit) form.editedKeys.clear();
      // Else "Continue" brings back a text that was deleted.
      for (const it of [form, form.leftPicker?.form]) if (it?.inputEdit) it.inputEdit = after;
    }
  });

  /**
   * The store after the user's last change on this screen, or before the one that they are making in a picker. Undefined
   * if there is none that wasn't saved.
   */
  const editOf = ({ form }: ScreenInstance) =>
    form.edit ?? form.inputEdit ?? [...form.picks][0]?.openedFrom ?? ticksFor(form);

  return {
    /** Runs `run`, which puts values into an open form that its user hasn't chosen. */
    fill: (run: () => unknown) => setDuring(change, 'author', 'form', run),
    /** Runs `run`, which opens a screen that may use the store keys of the open forms. */
    open: (run: () => unknown) => setDuring(change, 'author', 'otherScreen', run),
    ownKeys({ form }: ScreenInstance, keys: FormKeys) {
      if (form.isFilled === undefined) {
        form.isFilled = false;
        setTimeout(() => {
          form.isFilled = true;
          if (!form.edit) form.unedited = getState();
        }, appConstants.DRAWING_TIME);
      }
      // The forms of its other tabs keep theirs.
      form.keys = [...new Set([...form.keys, ...keys])];
    },
    setInput({ form }: ScreenInstance, name: string, value: unknown, isFirst: boolean) {
      if (isFirst) form.inputs.delete(name);
      else form.inputs.set(name, value);
      form.inputEdit = form.inputs.size ? getState() : undefined;
      form.editCount += 1;
    },
    keepSaved(screen: ScreenInstance) {
      const { edit, unedited, keys, picks, turnToOther } = screen.form;
      // Once it has been sent, a form's slice may be empty again.
      const rest = unedited && turnToOther?.(edit ?? getState(), unedited);
      // What is still being picked for the saved tab would come too late.
      for (const pick of picks) if (rest && pick.openedFrom.activeForm !== rest.activeForm) picks.delete(pick);
      for (const { form } of stepsSavedWith(screen)) {
        form.edit = undefined;
        form.leftPicker = undefined;
        form.editedKeys.clear();
      }
      screen.form.inputEdit = undefined;
      screen.form.isSaved = true;
      if (rest && (picks.size || (edit && !isBackTo(unedited, rest, keys)))) screen.form.edit = rest;
    },
    /** For a step of a wizard that isn't complete, even if all that was typed is saved. */
    keepUnfinished(screen: ScreenInstance) {
      for (const { form } of stepsSavedWith(screen)) {
        form.edit = getState();
        form.unedited = undefined;
      }
    },
    /** Runs `run`, which lets the user pick something for the form. Until it has resolved, the form isn't empty. */
    async whilePicking(screen: ScreenInstance, run: (pick: PendingPick) => Promise<unknown>, field?: string) {
      const first = firstStepOf(screen);
      const { picks } = first.form;
      const pick: PendingPick = { component: screen.component, field, openedFrom: getState() };
      picks.add(pick);
      await run(pick).finally(() => {
        picks.delete(pick);
        const { form } = asOpenNow(first);
        // Its other tab was saved, and its user has cancelled this.
        if (!picks.size && form.edit && isBackTo(form.unedited, form.edit, form.keys)) form.edit = undefined;
      });
    },
    /** Whether all fields can be used, and all files are there. */
    passesChecks(screen: ScreenInstance) {
      const isWaiting = awaitsFile(screen);
      if (isWaiting) showSnackbar('label.fileOnItsWay');
      return !isWaiting && [...screen.form.checks].every((check) => check());
    },
    watchEdits(screen: ScreenInstance) {
      const { editCount } = screen.form;
      const wasEdited = !!editOf(screen);
      return () => {
        if (screen.form.editCount === editCount) return 'nothing';
        if (editOf(screen)) return 'changed';
        return wasEdited ? 'putBack' : 'nothing';
      };
    },
    editOf,
    isInDoubt,
    stepsSavedWith,
    firstStepOf,
  };
}
