import type { TextKey } from '@/i18n/t';
import { createEmitter } from '@/utils/observable';
import type { RecordKind } from '../shownRecords';
import type { Draft } from './drafts';
import type { createEarlierRecords } from './earlierRecords';
import type { WriteFailure } from './failures';
import type { createFreshness } from './freshness';
import type { Outcome } from './outcome';
import type { AnyCatalogue } from './reducer';
import type { SentForm } from './sentForms';
import type { Action, AnySlice, Subject } from './slice';
import type { Actions, Dispatch, RootState, Thunk } from './types';

export interface PendingRequest {
  /** The root key of its slice. */
  key: string | undefined;
  /** False once its reply would be dropped. */
  isWanted: () => boolean;
  /** Of which list it loads a further page. */
  furtherPageOf?: string;
  /** Resolves once its reply is in the store, or was dropped. */
  ended: Promise<void>;
  /** Another request of its slice ended first, and may have left a busy flag raised. */
  lowersBusyFlags?: boolean;
}

/** Identifies a write, so that a second tap or a retry of it is recognised. */
export interface WriteIdentity {
  /** Its slice and success action. */
  kind: string;
  teamId: number | undefined;
  input: readonly unknown[];
  /** The store as it was then. */
  sentFrom: RootState;
  changes: readonly RecordKind[];
  /** Of a creation: what is picked for it. A form that closes when it is sent leaves that out of its `input`. */
  files?: readonly unknown[];
  /** Of a creation: its form. */
  draft?: Draft;
  /** Of a form over a stored record: what it has sent. */
  form?: SentForm;
  /** The values that it writes, and that no later write has replaced. */
  targets: readonly string[];
  /** Those of the `targets` that are one change. */
  swaps?: readonly (readonly string[])[];
  /** A write that began later has a higher number. A retry keeps that of the first attempt. */
  order: number;
  /** Milliseconds since 1970. */
  madeAt: number;
  /** A later write has replaced all of its `targets`. */
  isOverwritten?: boolean;
  /** Its form was opened anew, and shows what is stored. Only "Retry" sends this again. */
  isLeft?: boolean;
  isDeletion: boolean;
  /** Nobody asked for it, or the screen that did shows how it ends. */
  isSilent: boolean;
  /** Looks whether the server has carried it out although no reply came. Not for a form over a stored record. */
  findReply?: () => Promise<unknown>;
}

/** A write that the server may have carried out although no reply came, or none that reached its form. */
interface UnansweredWrite {
  identity: WriteIdentity;
  /** The store as it was when this was sent. */
  sentFrom: RootState;
}

/** What somebody else had saved while a save without a reply was on its way, which may have undone it. */
interface UndoneChange {
  by: WriteIdentity;
  /** Makes it again in what is stored. */
  putBack: (stored: never) => unknown;
}

/** What has been written in one team. */
interface WriteHistory {
  /**
   * The values, and the kinds of creations without a form, whose last write failed. The server may have stored it all the
   * same.
   */
  unconfirmed: Set<string>;
  /** The kind and id of each record that a write is known to have saved, and the form that has created it. */
  savedRecords: Map<string, string | undefined>;
  /** By value, the `order` of the last write that was to set it. */
  newestWrites: Map<string, number>;
  undone: Set<UndoneChange>;
}

interface Store {
  catalogue: AnyCatalogue;
  creators: Readonly<Record<string, unknown>>;
  dispatch: Dispatch;
  getState: () => RootState;
  freshness: ReturnType<typeof createFreshness>;
  earlierRecords: ReturnType<typeof createEarlierRecords>;
}

/** What `read` and `write` keep for one store beside its state. Thunks get it as their fourth argument. */
export function createRequestContext(store: Store) {
  const { catalogue, creators, dispatch, getState, freshness, earlierRecords } = store;
  const entries = Object.entries(catalogue);
  const histories = new Map<number | undefined, WriteHistory>();
  const context = {
    dispatch,
    getState,
    freshness,
    earlierRecords,
    /** Counts up at every sign-in and sign-out. */
    session: 0,
    /** Whether its user has ended the last session, and not the server. Then nothing is kept for the next one. */
    hasLoggedOut: false,
    writeCount: 0,
    pendingRequests: new Set<PendingRequest>(),
    /** Set while `deferReads` runs its callback. */
    sendReadsAfter: undefined as Promise<unknown> | undefined,
    /** Set while `reload` runs its callback. */
    readsQuietly: false,
    /** Set while a pull to refresh runs its callback. Its user is told if that fails. */
    isPulled: false,
    pendingWrites: new Map<WriteIdentity, Promise<Outcome<unknown>>>(),
    /** Of saves whose forms have closed. Each resolves once what it has undone of others' changes is put back, or that has failed. */
    followUps: new Set<Promise<unknown>>(),
    /** Those that were under way when the last session ended. */
    cutOffWrites: new Map<WriteIdentity, Promise<Outcome<unknown>>>(),
    openFailures: new Map<WriteIdentity, WriteFailure>(),
    /** They outlast the session: its user may sign in again and send the same once more. */
    unansweredWrites: new Set<UnansweredWrite>(),
    /** Those that have been saved. The user may go on with their form all the same, if it was left before. */
    lateWrites: new WeakMap<Draft, UnansweredWrite>(),
    /** By name, the end of each queue's last write. */
    queues: new Map<string, Promise<unknown>>(),
    /** Failures that no caller handles. The app shows them. */
    failures: createEmitter<[WriteFailure]>(),
    /**
     * What a failed save has left to note in its form under `key`, also where that is covered or was left: see `noteInForm`.
     * Without `save`, the note tells by itself which forms it is about.
     */
    formNotes: createEmitter<[key: string, note: (state: RootState) => RootState, save?: WriteIdentity]>(),
    /** What the user waits for, and what tells them so if it takes longer. */
    waits: createEmitter<[Promise<unknown>, TextKey]>(),
    /** A request has succeeded. */
    answers: createEmitter(),
    /** A request has ended: its reply is in the store, or was dropped. */
    requestEnds: createEmitter(),
    /** Writes that were lost with the session. The `kind` is that of their identity. */
    lostWrites: createEmitter<[text: string, kind?: string]>(),

    historyOf(teamId: number | undefined) {
      const history = histories.get(teamId) ?? {
        unconfirmed: new Set(),
        savedRecords: new Map(),
        newestWrites: new Map(),
        undone: new Set(),
      };
      histories.set(teamId, history);
      return history;
    },

    /** Whether what this save has left to note is for the form that the slice under `key` holds. */
    mayNoteIn: (_key: string, _save: WriteIdentity): boolean => true,

    /** Whether an open form is about this record. */
    isBeingEdited: (_kind: RecordKind, _id: Subject): boolean => false,

    nextAnswer: () =>
      new Promise<void>((resolve) => {
        const stop = context.answers.subscribe(() => {
          stop();
          resolve();
        });
      }),

    startSession() {
      context.session += 1;
      const isSignedIn = !!getState().auth.user;
      context.cutOffWrites = new Map([...(isSignedIn ? context.cutOffWrites : []), ...context.pendingWrites]);
      context.pendingWrites = new Map();
      context.queues.clear();
      histories.clear();
      for (const failure of [...context.openFailures.values()]) failure.close();
    },

    /** Whether a write of the slice under `key` is under way; without a key, any write. */
    isSending: (key?: string): boolean =>
      [...context.pendingWrites.keys()].some(({ kind }) => !key || kind.startsWith(`${key}/`)),

    /** The root key of a slice. */
    keyOf: ({ definition }: AnySlice, namespace?: string) =>
      entries.find(([, it]) => it.definition === definition && (!it.namespace || it.namespace === namespace))?.[0],

    /** The app's actions, bound to another `dispatch`. */
    bindActions: (to: Dispatch) =>
      new Proxy({} as Actions, {
        get:
          (_, name: string) =>
          (...args: unknown[]) =>
            to((creators[name] as (...args: unknown[]) => Action & Thunk)(...args)),
      }),
  };
  return context;
}
export type RequestContext = ReturnType<typeof createRequestContext>;
