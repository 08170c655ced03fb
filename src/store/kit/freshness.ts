// Keeps what is on the screen up to date. `store/shownRecords.ts` says which records each part of the store shows.
import { isGone } from '@/api/errors';
import { appConstants } from '@/config/appConstants';
import { createEmitter, createObservable } from '@/utils/observable';
import type { RecordKind, ShownRecords } from '../shownRecords';
import { reload } from './reload';
import { dropRecord, updateRecord } from './rootActions';
import { recordIn } from './rows';
import { type Subject, subjectOf } from './slice';
import type { Dispatch, RootState } from './types';

/** How a slice was loaded last. */
interface LastLoad {
  /** The team that the load belongs to, if it belongs to one. */
  teamId: number | undefined;
  /** The record that it was about, if it named one. */
  subject: Subject | undefined;
  again: () => unknown;
  at?: number;
  /** It was only repeated because the one before was a while ago. */
  isForAge?: boolean;
}

/** Milliseconds after which others may have changed what was loaded. */
export const STALE_AFTER = 60_000;

interface Store {
  shownRecords: ShownRecords;
  dispatch: Dispatch;
  getState: () => RootState;
  /** Whether a visible component reads this root key. */
  isShown: (key: string) => boolean;
}

interface Change {
  /** Default: the current one. */
  teamId?: number | undefined;
  subject?: Subject | undefined;
  reply?: unknown;
  key?: string;
  /** The record was deleted. */
  isRemoved?: boolean;
  /** The record was added, or the write `isAwaited`. Lists can't show that by themselves, so they load it. */
  isNew?: boolean;
}

/** Not the one record that a page shows. */
function isList(slice: unknown) {
  const data = recordIn(slice);
  return typeof data === 'object' && !!data && !('id' in data);
}

type Loaded = { data?: unknown; loaded?: boolean; loading?: boolean; error?: unknown } | undefined;

/**
 * When a record has changed, the lists that hold it take over its new values, and whatever shows something of it is
 * marked as outdated. That loads again as soon as it is in view, and keeps its place.
 */
export function createFreshness({ shownRecords, dispatch, getState, isShown }: Store) {
  const lastLoads = new Map<string, LastLoad>();
  /** The keys to load again, and whether that is only because the last load was a while ago. */
  const outdated = new Map<string, boolean>();
  /** How long those wait that have failed. */
  const pauses = new Map<string, number>();
  /** The lists that have yet to load a record that was added here, and from when on their user is told. */
  const awaited = new Map<string, number>();
  const lacksAdded = createObservable(false);
  const changes = createEmitter<[kinds?: readonly RecordKind[]]>();
  const looks = createEmitter();
  const retries = createEmitter();
  const removals = createEmitter<[kind: RecordKind, id: Subject, isByUser: boolean]>();
  let isScheduled = false;
  const sliceOf = (key: string) => getState()[key as keyof RootState] as Loaded;
  const keys = Object.keys(shownRecords);
  const holdersOf = (kind: RecordKind) => keys.filter((key) => shownRecords[key]?.holds === kind);

  const isLate = (key: string) => Date.now() >= (awaited.get(key) ?? Infinity);
  function mark(kinds: readonly RecordKind[], except?: string, teamId = getState().currentTeam.id, isNew = false) {
    const isAbout = ({ holds, names = [] }: ShownRecords[string]) =>
      kinds.some((it) => it === holds || names.includes(it));
    const isOfTeam = (key: string) => (lastLoads.get(key)?.teamId ?? teamId) === teamId;
    for (const key of keys) {
      const { holds, lists = holds } = shownRecords[key]!;
      if (key === except || !isAbout(shownRecords[key]!) || !isOfTeam(key)) continue;
      outdated.set(key, false);
      if (isNew && lists === kinds[0] && isList(sliceOf(key)) && !isLate(key)) awaited.set(key, Infinity);
    }
    changes.emit(kinds);
    freshness.check();
  }

  function drop(kind: RecordKind, id: Subject, isByUser: boolean) {
    dispatch(dropRecord(holdersOf(kind), id));
    removals.emit(kind, id, isByUser);
  }

  function schedule() {
    if (isScheduled || !outdated.size) return;
    isScheduled = true;
    void Promise.resolve().then(loadShown);
  }
  const isInView = (key: string) => [key, ...(shownRecords[key]?.feeds ?? [])].some(isShown);
  function followAdded() {
    const held = freshness.heldKeys();
    const isLacking = keys.some((key) => isLate(key) && isInView(key) && sliceOf(key)?.loaded && !held.includes(key));
    if (isLacking !== lacksAdded.get()) lacksAdded.set(isLacking);
  }
  function loadShown() {
    isScheduled = false;
    const held = freshness.heldKeys();
    for (const [key, isForAge] of outdated) {
      if (!isInView(key) || held.includes(key)) continue;
      outdated.delete(key);
      const load = lastLoads.get(key);
      const slice = sliceOf(key);
      const isOfTeam = load?.teamId === undefined || load.teamId === getState().currentTeam.id;
      // A page may have been given another record since, without a load.
      const isSameRecord = load?.subject === undefined || load.subject === subjectOf(slice);
      // What is gone stays so.
      const isWanted = slice?.loaded || slice?.loading || (slice?.error && !isGone(slice.error));
      if (!load || !isOfTeam || !isSameRecord || !isWanted) continue;
      void dispatch(reload(load.again));
      lastLoads.get(key)!.isForAge = isForAge;
    }
  }

  const freshness = {
    /** For what no slice holds. Its listener gets the kinds of record that have changed, or nothing if all may have. */
    onChange: changes.subscribe,
    /** The record was deleted, as a write or a read has shown. */
    onRemoved: removals.subscribe,
    /** Something has come into view. */
    onLook: looks.subscribe,
    /** "Retry" was tapped on a page that failed to load. */
    onRetry: retries.subscribe,
    /** What else has failed, such as a badge or another tab's list, loads again once it is in view. */
    retry() {
      retries.emit();
      for (const key of keys) {
        const { loaded, loading, error } = sliceOf(key) ?? {};
        if (error && !loaded && !loading) outdated.set(key, false);
      }
      schedule();
    },
    /** The keys in which open forms hold input. A load would overwrite it. */
    heldKeys: (): readonly string[] => [],
    /** Whether the page in view has lacked a record for a while that was added here. */
    lacksAdded,
    /** The record as a list has it. */
    listCopy: (key: string, id: Subject) =>
      shownRecords[key]?.listedIn
        ?.flatMap((list) => (sliceOf(list)?.data ?? []) as { id: Subject }[])
        .find((row) => row.id === id),
    isSilent: (key: string) => !!shownRecords[key]?.isSilent,
    /** A load has failed that comes by itself. It is tried again after a while. */
    loadFailed(key: string) {
      const load = lastLoads.get(key);
      if (load?.isForAge) return; // a screen that opens in a minute asks for it again
      const pause = pauses.get(key) ?? appConstants.RELOAD_DELAY;
      pauses.set(key, Math.min(2 * pause, appConstants.MAX_RELOAD_DELAY));
      setTimeout(() => {
        if (lastLoads.get(key) !== load) return; // loaded again meanwhile
        outdated.set(key, false);
        schedule();
      }, pause);
    },
    noteLoad(key: string, load: LastLoad) {
      lastLoads.set(key, { ...load, at: Date.now() });
      outdated.delete(key);
      if (awaited.get(key) !== Infinity) return;
      awaited.set(key, Date.now() + appConstants.SLOW_SAVE);
      setTimeout(followAdded, appConstants.SLOW_SAVE + 10); // a timer can be early by a millisecond
    },
    /** A page shows this record. The slice may have got it from a list, without a load. */
    notePage(key: string, load: LastLoad) {
      if (lastLoads.get(key)?.subject !== load.subject) lastLoads.set(key, load);
    },

    /** Loads what is outdated and in view. Called whenever something comes into view. */
    check() {
      looks.emit();
      followAdded();
      schedule();
    },

    /**
     * A write has changed records of these kinds, in a team or in the user's own data. If it was about a `subject` and the
     * `reply` is that record, it is the newest copy of the first kind; the slice under `key` may hold it already.
     */
    changed(kinds: readonly RecordKind[], { teamId, subject, reply, key = '', isRemoved, isNew }: Change = {}) {
      const [kind] = kinds;
      if (!kind) return;
      if (isRemoved && subject) drop(kind, subject, true);
      const record = subject && (reply as { id?: Subject } | undefined)?.id === subject ? reply : undefined;
      if (record) dispatch(updateRecord(holdersOf(kind), record as { id: Subject }));
      mark(kinds, record && recordIn(sliceOf(key)) === record ? key : undefined, teamId, isNew);
    },
    /** The slice under `key` has asked for this record, and the server has none. */
    gone(key: string, id: number | string) {
      const kind = shownRecords[key]?.holds;
      if (!kind || Array.isArray(sliceOf(key)?.data)) return; // a list about the record
      drop(kind, id, false);
      mark([kind], key);
    },
    /** The slice under `key` has loaded. If that is one record, and lists hold an older copy, they follow. */
    loaded(key: string) {
      pauses.delete(key);
      if (awaited.delete(key)) followAdded();
      const load = lastLoads.get(key);
      if (load) load.isForAge = false;
      if (load?.subject) load.subject = subjectOf(sliceOf(key)); // it may have been asked for by another id, as a user's member
      const { holds: kind, countedIn = [] } = shownRecords[key] ?? {};
      for (const it of countedIn) outdated.set(it, false);
      const record = recordIn(sliceOf(key)) as { id?: number } | undefined;
      if (!kind || !record?.id) return;
      const before = getState();
      dispatch(updateRecord(holdersOf(kind), record as { id: number }));
      if (getState() !== before) mark([kind], key);
    },
    /** Screens, sheets or the menu have opened or closed, or another tab was chosen. */
    markOld() {
      for (const key of keys) {
        const { at = Infinity } = lastLoads.get(key) ?? {};
        if (Date.now() - at > STALE_AFTER && !outdated.has(key)) outdated.set(key, true);
      }
      freshness.check();
    },
    /** For a return to the app after a while. */
    markAll() {
      for (const key of keys) outdated.set(key, false);
      changes.emit();
      freshness.check();
    },
  };
  return freshness;
}
