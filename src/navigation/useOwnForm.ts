import { createContext, useContext, useLayoutEffect } from 'react';
import type { FormRefusal } from '@/components/fields/FieldHost';
import type { WriteFailure } from '@/store/kit/failures';
import type { WriteIdentity } from '@/store/kit/requestContext';
import type { RootState } from '@/store/kit/types';
import type { Observable } from '@/utils/observable';

/** A root key of the store, or a path within one whose other fields are no part of the form. */
type FormKey = keyof RootState | `${keyof RootState}.${string}`;
/** Where a form keeps what was typed and picked. */
export type FormKeys = readonly [FormKey, ...FormKey[]];

export interface FormTraits {
  /** What the keys hold outlasts a restart of the app. A form that was left or covered goes on from what they hold by then. */
  isOnDevice?: boolean;
  /**
   * The form has no cover while it is being sent, because it shows that by itself, as a recorder does. The writes of its
   * keys' slices hold its input.
   */
  sendsUncovered?: boolean;
  /** It is a menu, or a list in which nothing is ticked yet: another form can be gone on with from here. */
  isIdle?: boolean;
  /** The keys hold what the screen shows, and no input. They keep still while it is open. */
  isReadOnly?: boolean;
  /** A picker whose ticks are there again once it is opened anew from the same page. */
  isPicker?: boolean;
  /** Once its user goes back, what was entered isn't offered again: a search, a pick or a password. */
  isDroppedOnBack?: boolean;
  /** It is saved by itself and no step of the form beneath, so its user can go on with it after a back button. */
  isApart?: boolean;
  /** The team and the route say which record it is. The store has no id that does. */
  isSingle?: boolean;
  /**
   * The `older` input of a form that has closed, without what its user has `sent` since in one that was opened anew. For
   * slices without a `formOriginal`; the others are compared field by field: see `restOfRecord`. If nothing is left, it may
   * return what the form held while it was `unedited`. `begun` is the store before the first change in the newer form, which
   * may have held the older input by then.
   */
  restOf?: (older: RootState, sent: RootState, unedited?: RootState, begun?: RootState) => RootState;
  /**
   * For a screen with a form on each of two tabs. Once one is saved, the screen closes, and its user can continue with what
   * the other holds. Returns the store with that tab in view, and the saved form as it was while `unedited`. With `edited`
   * for both, it only changes tabs.
   */
  turnToOther?: (edited: RootState, unedited: RootState) => RootState;
}

/** Why a form can't be used: its record, its save or a look at others' changes is under way, or the record hasn't loaded. */
export type FormCover = 'loading' | 'looking' | 'saving' | { error: unknown; retry: () => unknown };

/** What the navigation host does for the form on one screen. */
export interface FormHost {
  /** It has opened with what an earlier form held, or has gone on from its failed save, so it mustn't be filled anew. */
  isRestored: () => boolean;
  /** The form has drawn before, on this screen or on the one that was opened again. */
  hasBegun: () => boolean;
  /** Covers the screen, so that nothing is typed that would be lost. Undefined uncovers it. */
  setCover: (cover: FormCover | undefined) => void;
  isSaving: () => boolean;
  isCovered: () => boolean;
  ownKeys: (keys: FormKeys, traits: FormTraits) => void;
  /** For `useInput`. Undefined stands for the first value. */
  getInput: (name: string) => unknown;
  setInput: (name: string, value: unknown, isFirst: boolean) => void;
  /** For `useLastShown`. */
  lastShown: Map<string, unknown>;
  /**
   * Runs before the form's button does anything. If what was typed in a field can't be used, its check says so and returns
   * false. Returns a function that removes it.
   */
  addCheck: (check: () => boolean) => () => void;
  /** Whether all fields can be used. `useSave` and the top bar's button ask by themselves. */
  passesChecks: () => boolean;
  isOpen: () => boolean;
  isInView: () => boolean;
  /** This screen or another step of its form is in view. It may have closed, as its user has gone back a step. */
  isStepInView: () => boolean;
  /** A link or `openOver` has covered the form, which keeps its input meanwhile. */
  isInterrupted: () => boolean;
  /**
   * Returns a function that tells what the user has done to the form since. `putBack`: they have taken back all that they had
   * typed by then. If they had typed nothing, as in a copy, taking back what they typed since counts as `nothing`.
   */
  watchEdits: () => () => 'nothing' | 'changed' | 'putBack';
  /** All is put back, but the server may have it. However the form closes, its user can go on with it. */
  isInDoubt: () => boolean;
  /** Runs `run`, which puts a default into the form. It doesn't count as typed. */
  fill: (run: () => unknown) => void;
  /** The server has accepted the form: if a link has covered it, its keys aren't restored on the way back. */
  keepSaved: () => void;
  /** Its save has failed. Once the form has closed, the message about that leads back to it, as long as the session lasts. */
  reportFailed: (failure: WriteFailure) => void;
  /** The form is a step of a wizard that goes on. It can be continued, even if all that was typed is saved. */
  keepUnfinished: () => void;
  /** What it has sent. What these saves have left to note is for this form. */
  saves: Set<WriteIdentity>;
  /** What stands below the fields: see `setRefusal`. */
  refusals: Observable<readonly FormRefusal[]>;
  /**
   * The server has refused what the form has sent, also if it has closed and was opened again. Call it without an error when
   * the form is sent.
   */
  setRefusal: (keys: FormKeys, error?: unknown) => void;
  /**
   * Runs `run` at once if the screen is in view, else when it comes back into view, or is opened again with its input.
   */
  whenInView: (run: () => unknown) => void;
  /** Runs `run`, which lets the user pick something. The form isn't empty meanwhile, so it is kept if something closes it. */
  whilePicking: (run: () => Promise<unknown>) => Promise<void>;
  /** Runs `run` at once if the form can be used, else once its record has loaded or its save has ended. */
  whenUncovered: (run: () => unknown) => void;
  /** For `useOnClosed`. */
  onClosed: (run: () => unknown) => void;
  /** Runs `run` once the screen has closed. `isLeaving`: its user can go on with what was typed. */
  whenClosed: (run: (isLeaving: boolean) => unknown) => void;
  /**
   * Runs `open`, which shows a page that isn't about this form. It may hold a form that shares some of this one's keys, or
   * of those beneath. They, or `only` these of them, are put back when that closes.
   */
  openOver: (open: () => unknown, only?: readonly FormKey[]) => void;
  /**
   * For a form that has just been filled. If the save of one that was closed has failed, this one goes on with that. If it is
   * still on its way, this one is covered until it has ended; then `open` fills it anew.
   */
  goOnFromLastSave: (open: () => unknown) => void;
  /** If another form has gone on from this one, that reports the failure, and this returns true. */
  passOn: (failure: WriteFailure) => boolean;
  /** Runs `report` when the form goes on from a save that has failed, and if that fails again. */
  onFailedBefore: (report: (failure: WriteFailure) => void) => void;
  /** Whether this screen, or one beneath it, holds a form. */
  isOverForm: () => boolean;
  /**
   * Closes the screens that cover this one. In a picker of its own in which something was picked, it presses DONE, so that
   * the form gets that.
   */
  comeBack: () => void;
  /** Closes the screen, with its modal if it is the modal's first. */
  close: () => void;
  /** The form is being sent, or holds what is stored again: closed ones over its record give up what it replaces. */
  reportSent: () => void;
  /** Returns a function that opens this screen again later, with what its form holds now. */
  rememberScreen: (keys: FormKeys) => () => void;
}
export const FormHostContext = createContext<FormHost | null>(null);

/**
 * Declares the store keys of this screen's form; `useSave` does it too. When a link opens something over the screen,
 * they are put back as they were on the way back. With 'files' among them, the picked files go when the screen closes.
 */
export function useOwnForm(keys: FormKeys, traits: FormTraits = {}): FormHost {
  const host = useContext(FormHostContext)!;
  useLayoutEffect(() => host.ownKeys(keys, traits));
  return host;
}
