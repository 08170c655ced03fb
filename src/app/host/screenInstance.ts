import type { FormRefusal } from '@/components/fields/FieldHost';
import { t } from '@/i18n/t';
import { type Route, type RouteKey, routeOf, rowOf, titleOf } from '@/navigation/routes';
import type { RouteOptions } from '@/navigation/routeTable';
import type { ComponentName } from '@/navigation/screenParams';
import type { FormCover, FormTraits } from '@/navigation/useOwnForm';
import type { WriteFailure } from '@/store/kit/failures';
import { segments } from '@/store/kit/forms';
import type { WriteIdentity } from '@/store/kit/requestContext';
import type { RootState } from '@/store/kit/types';
import { createObservable } from '@/utils/observable';
import type { StackEntry } from './layers';
import { createTopBarState, type TopBarState } from './topBarState';

/** What the user is picking for a form, from outside the app. */
export interface PendingPick {
  /** The page on which the picker was opened. */
  readonly component: ComponentName;
  /** What is picked replaces what was picked for the same field before. */
  readonly field?: string;
  /** The store as it was then. */
  readonly openedFrom: RootState;
  /** When a save first had to wait for it. */
  awaitedSince?: number;
}

/** What the user has typed and picked on a screen. */
interface ScreenForm extends FormTraits {
  /** The store keys and paths that hold it. */
  keys: readonly string[];
  /** What `useInput` holds, where that isn't its first value. */
  readonly inputs: Map<string, unknown>;
  /** What `useLastShown` holds. */
  readonly lastShown: Map<string, unknown>;
  /** Its fields' checks: see `FormHost.addCheck`. */
  readonly checks: Set<() => boolean>;
  /**
   * Set once it has drawn. False until it has put its first values into the store; later changes are the user's, as what
   * is typed always is.
   */
  isFilled?: boolean;
  /** Those of the `keys` under which its user has changed something that isn't saved. */
  readonly editedKeys: Set<string>;
  /** The store as it was after the last unsaved change of the `keys`, and after that of the `inputs`. */
  edit?: RootState;
  /** The store as it was before the first of these changes, with the form's first values. */
  unedited?: RootState;
  inputEdit?: RootState;
  /** What is being picked on any page of the form that begins here, in the order in which the pickers were opened. */
  readonly picks: Set<PendingPick>;
  /** The picker over it that a back button has closed, with what is ticked there: see `keepTicks`. */
  leftPicker?: ScreenInstance;
  /** The saves that it has sent. */
  readonly saves: Set<WriteIdentity>;
  /** Its last save has failed, and the message about that is open. */
  failure?: WriteFailure;
  /** Reports the failure of a save that it goes on from as its own. */
  takeFailure?: (failure: WriteFailure) => void;
  /** It has gone on from such a save, and wasn't sent since. However it closes, its user can go on with it. */
  hasGoneOn?: boolean;
  /** It was saved since it has opened. */
  isSaved?: boolean;
  /** How often its user has changed it. */
  editCount: number;
  /** What it does as soon as it has closed: see `useOnClosed`. */
  readonly onClosed: (() => unknown)[];
  /** What the closed screen has left to do if it is opened again. */
  readonly onReopened: (() => unknown)[];
  /** The screen that has taken this one's place, with what its form held. */
  reopenedAs?: ScreenInstance;
}

/** An open screen, sheet or menu. */
export interface ScreenInstance extends StackEntry {
  readonly component: ComponentName;
  readonly route: Route;
  readonly options: RouteOptions;
  readonly bar: TopBarState;
  /** Lies over the screen while its form can't be used. */
  readonly cover: ReturnType<typeof createObservable<FormCover | undefined>>;
  /** What the server has refused stands below its fields. The forms on two tabs each have their own. */
  readonly refusals: ReturnType<typeof createObservable<readonly FormRefusal[]>>;
  readonly form: ScreenForm;
  /** It has taken an earlier one's place, with what that one's form held. */
  isRestored?: boolean;
}

let count = 0;

export function createScreen(key: RouteKey, params?: unknown, options: RouteOptions = rowOf(key)): ScreenInstance {
  const route = routeOf(key, params);
  return { ...newInstance(route), options, bar: createBar(route, options) };
}
export const createModal = (key: RouteKey, params?: unknown) =>
  createScreen(key, params, { left: ['close'], ...rowOf(key) });

function createBar(route: Route, options: RouteOptions) {
  const title = titleOf(route);
  return createTopBarState({ ...options, title: title && t(title) });
}

/** A sheet or menu has no route name, so its component's name is used. */
export const createOverlay = (component: ComponentName, params?: unknown): ScreenInstance => ({
  ...newInstance({ ...(params as object | undefined), name: component, component }),
  options: {},
  bar: createTopBarState({}),
});

/**
 * A new instance of a screen that was open before. Its key is new, so React Navigation mounts it afresh. `state` is the
 * store with the form's input: what wasn't saved when it closed still isn't.
 */
export const recreateScreen = (screen: ScreenInstance, state: RootState): ScreenInstance => ({
  ...screen,
  ...newInstance(
    screen.route,
    { ...screen.form, edit: screen.form.edit && state, inputEdit: screen.form.inputEdit && state },
    screen.refusals.get(),
  ),
  isRestored: true,
  bar: createBar(screen.route, screen.options),
});

/** The screen, or the one that has taken its place. */
export const asOpenNow = (screen: ScreenInstance): ScreenInstance =>
  screen.form.reopenedAs ? asOpenNow(screen.form.reopenedAs) : screen;

/** The form whose input the slice under `key` holds, if these screens are open. */
export const formAt = (screens: readonly ScreenInstance[], key: string) =>
  screens.findLast(({ form }) => form.keys.some((it) => segments(it)[0] === key));

/** Whether a note about this save is for the form on these screens. Without a save, the note tells that by itself. */
export const isAboutSaveOf = (screens: readonly ScreenInstance[], save: WriteIdentity | undefined) =>
  !save || screens.some(({ form }) => form.saves.has(save));

const newInstance = (
  route: Route,
  {
    keys = [],
    inputs,
    lastShown,
    editedKeys,
    edit,
    unedited,
    inputEdit,
    picks = new Set(),
    leftPicker,
    saves = new Set(),
  }: Partial<ScreenForm> = {},
  refused: readonly FormRefusal[] = [],
) => {
  count += 1;
  const cover = createObservable<FormCover | undefined>(undefined);
  const refusals = createObservable(refused);
  const form: ScreenForm = {
    keys,
    inputs: new Map(inputs),
    lastShown: new Map(lastShown),
    editedKeys: new Set(editedKeys),
    edit,
    unedited,
    inputEdit,
    picks,
    leftPicker,
    saves,
    editCount: 0,
    checks: new Set(),
    onClosed: [],
    onReopened: [],
  };
  return { key: `${route.component}#${count}`, component: route.component, route, cover, refusals, form };
};
