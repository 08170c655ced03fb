// The writes of a score's entries: goals, cards, shots, points and so on.
import { type ApiError, errors, isPassing } from '@/api/errors';
import type { FootballGoal } from '@/api/records';
import { del, post, put } from '@/api/rest';
import { appConstants } from '@/config/appConstants';
import { t } from '@/i18n/t';
import { boutCount } from '@/sports/periods';
import { shortId } from '@/utils/ids';
import { inTime } from '@/utils/waitAtMost';
import { editRecord } from '../kit/editRecord';
import { ignoreNotFound } from '../kit/ignoreNotFound';
import { isSame } from '../kit/merge';
import { isWriteOf } from '../kit/otherWrites';
import { reload } from '../kit/reload';
import type { ReadReply } from '../kit/request';
import type { RequestContext, WriteIdentity } from '../kit/requestContext';
import type { Actions, Dispatch, RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { countEveryTap } from '../kit/writeRecipes';
import { currentTeamId, eventPath } from '../shared/paths';
import { eventRecord, scoreRecord } from '../shared/recordNames';
import { readStoredScore } from '../shared/storedScore';
import { countsAlike } from './countedPoints';
import { keepNewerResult, type SendChange } from './keepNewerResult';
import { type EntryTarget, type ListEntries, type StoredScore, scoreEntrySlice as scoreEntry } from './scoreEntry';
import {
  type Attempts,
  attemptsAt,
  type Entries,
  type EntryOfPeriod,
  findSent,
  hasOtherScorer,
  type IsCreated,
  noteChange,
  noteCreated,
  recognizeSent,
  type SentEntry,
  sentIn,
} from './sentEntries';
import { tellFromUnsavedPlays } from './unsavedPlays';

const pathOf = (s: RootState, { gameId, resource }: EntryTarget, id?: number) =>
  eventPath(s, id ? `/${resource}/${id}` : `/${resource}`, gameId);

/**
 * The stored score that an entry is about to join. If somebody has deleted it, the server would make a new one for the
 * entry, so this rejects; not with a 404, because the form that was typed can still be used. A new score that somebody
 * has begun since takes the entry.
 */
async function readScoreOf({ gameId, scoreId, bout }: EntryTarget, s: RootState, readReply: ReadReply) {
  const stored = await readStoredScore(s, readReply, gameId);
  if (scoreId && !stored.id) throw { code: 409, message: t('label.scoreDeleted') };
  if (bout && !stored.matchups?.some(({ period }) => period === bout)) throw { code: 409, message: t('label.noBout') };
  return stored;
}

/**
 * A game's entries go out one by one, in the order of the taps, and two equal ones are two entries. They share their
 * queue with the other writes of the score, so none arrives after its deletion, which also withdraws their "Retry".
 * `entryKeys` tell the entry from the others of its kind.
 */
const entryWrite = (target: EntryTarget, ...entryKeys: readonly (string | number)[]) =>
  ({
    input: () => [],
    failureText: () => t('notSaved.named', { name: target.name }),
    ...countEveryTap(scoreRecord(target.gameId), () => entryKeys.map((key) => `${target.resource}/${key}`)),
    canRepeat: 'often',
    waitsForRetry: target.waitsForRetry,
    changes: target.isLive ? undefined : 'score',
    isAwaited: true,
    begin: 'SAVE',
    need: currentTeamId,
    end: 'SAVE_DONE',
    // Until the entry is in its list, the scorer is told that it is being saved.
    then: (_: unknown, actions: Actions, dispatch: Dispatch) =>
      target.isLive
        ? dispatch(reload(() => actions.refreshScore(target.gameId)))
        : actions.showSavedResult(target.gameId),
    // The counter then says that the score was deleted.
    otherwise: (error: unknown, actions: Actions) =>
      target.isLive && !isPassing(error) && actions.refreshScore(target.gameId),
  }) as const;

/** Whether this goal, and no other, has been entered, corrected or deleted since the result was typed. */
function hasReplaced(reply: unknown, { goals: before = [] }: StoredScore, { goals = [] }: StoredScore) {
  const ownId = (reply as Partial<FootballGoal> | undefined)?.id;
  const isOther = ({ id }: FootballGoal) => id !== ownId && !before.some((it) => it.id === id);
  return !isSame(goals, before) && !goals.some(isOther);
}
/** The server counts a result only of goals. */
const withResultKept = <Reply>({ gameId, resource }: EntryTarget, send: SendChange<Reply>) =>
  resource === 'goals' ? keepNewerResult({ gameId, hasReplaced }, send) : send;

/** For a caller that lets the user take an entry back while it is still being sent. */
export interface EntryUndo {
  /** Once this is true, the write and its retries don't send the entry, and delete it if the server has it already. */
  isCancelled: () => boolean;
  /** Whether it is being sent, or is shown as failed. */
  isOpen: () => boolean;
  /** The server has the entry and it wasn't cancelled. From here on, taking it back is `deleteScoreEntry`. */
  onSaved: (id: number) => void;
  /** What an earlier run of the app has sent of it. */
  sent?: SentEntry;
  waitsForRetry?: boolean;
  /** It is about to be sent, or is known not to have arrived. */
  onSent: (sent: SentEntry | undefined) => void;
}

/**
 * Adds an entry. If its reply was lost, it is found in the score, at once or by the next attempt, and isn't sent again: it
 * is an equal one that came after the entry was sent and that no other write accounts for. A live play is also found when
 * the score is loaded for its page. Another scorer may enter equal ones at the same time, so an entry that was never sent,
 * or is known not to have arrived, isn't looked for. `onDoubt` runs if the one that was found may be another scorer's.
 * Then this one has never arrived.
 */
export const createScoreEntry =
  (
    target: EntryTarget,
    body: object,
    listEntries: ListEntries,
    onDoubt: () => void,
    undo?: EntryUndo,
  ): WriteThunk<{ id: number } | undefined> =>
  (dispatch, _getState, _actions, context) => {
    const { created, inDoubt } = sentIn(context);
    const isCreated: IsCreated = ({ id }) => created.has(`${target.resource}/${id}`);
    const isCancelled = () => !!undo?.isCancelled();
    const attempts: Attempts = undo ? { sent: undo.sent } : attemptsAt(context); // live scoring has no form
    const setSent = (sent: SentEntry | undefined) => {
      attempts.sent = sent;
      undo?.onSent(sent);
    };
    if (undo?.sent) {
      // It may be in doubt here already, from a session that has ended.
      for (const it of inDoubt.keys()) if (it.sent?.at === undo.sent.at) inDoubt.delete(it);
      inDoubt.set(attempts, target);
    }

    /** What this app has sent, if the score has it. If it may as well be another scorer's, the user is told. */
    function findOwn(entries: Entries) {
      const found = findSent(entries, attempts, isCreated);
      const others = [...inDoubt.keys()].filter((it) => it !== attempts);
      const isOld = !!attempts.sent && Date.now() - attempts.sent.at >= appConstants.SAME_PLAY_TIME;
      // After a restart of the app, only what has come since tells of another scorer.
      const isOwn: IsCreated = (entry) => isCreated(entry) || !!undo?.sent?.earlierIds.includes(entry.id);
      if (found && isOld && hasOtherScorer(entries, found, isOwn, others)) onDoubt();
      return found;
    }

    function settle(entry: { id: number }) {
      attempts.entry = entry;
      noteCreated(context, target.resource, entry.id, body);
      inDoubt.delete(attempts);
      void tellFromUnsavedPlays(target, entry.id, attempts.sent);
    }
    // A form isn't settled like this: its user may still change it, and then it has to update what it has sent.
    if (undo)
      attempts.lookIn = (score, loadedAt) => {
        if (!undo.isOpen() || isCancelled() || !attempts.sent) return;
        const found = findOwn(listEntries(score));
        if (found) {
          settle(found);
          undo.onSaved(found.id);
        }
        // The score was asked for after the play had been given up. An equal one that comes later is another scorer's.
        else if (loadedAt - attempts.sent.at > 2 * appConstants.TIMEOUT) setSent(undefined);
      };

    /** Resolves with undefined if the entry was taken back and the score doesn't have it. */
    async function add(s: RootState, readReply: ReadReply): Promise<{ id: number } | undefined> {
      const isUnsent = () => isCancelled() && !attempts.sent;
      const readEntries = () => readScoreOf(target, s, readReply).then(listEntries);
      if (isUnsent()) return undefined;
      const entries = await readEntries().catch((error) => {
        if (isUnsent()) return []; // it was taken back meanwhile
        throw error;
      });
      const stored = findOwn(entries);
      // The form was changed before it was sent again.
      if (stored && !stored.isEqual(body)) await readReply.last(put(pathOf(s, target, stored.id), body));
      if (stored) return stored;

      attempts.sent = undefined;
      if (isCancelled()) return undefined;
      setSent({ resource: target.resource, body, earlierIds: entries.map(({ id }) => id), at: Date.now() });
      try {
        return await readReply.last<{ id: number }>(post(pathOf(s, target), body), () => !isCancelled());
      } catch (error) {
        // It may be stored all the same. This is looked up at once: later, an equal entry may be another scorer's.
        const now = isPassing(error) ? await inTime(readEntries()) : [];
        const found = now && findOwn(now);
        if (found) return found;
        if (now) setSent(undefined);
        else inDoubt.set(attempts, target);
        if (isUnsent()) return undefined;
        throw error;
      }
    }

    return dispatch(
      write(scoreEntry, {
        ...entryWrite(target, `new-${shortId()}`),
        failureText: () =>
          t(attempts.sent && isCancelled() ? 'label.notCancelled' : 'notSaved.named', { name: target.name }),
        // A live play is found as soon as its game's score has loaded.
        find: undo
          ? undefined
          : async (s, readReply) => findSent(listEntries(await readScoreOf(target, s, readReply)), attempts, isCreated),
        send: withResultKept(target, async (s, readReply) => {
          const entry = attempts.entry ?? (await add(s, readReply));
          if (!entry) return undefined;
          settle(entry);
          if (isCancelled()) {
            noteChange(context, target.resource, entry.id);
            const deletion = await ignoreNotFound(del(pathOf(s, target, entry.id)));
            if (deletion) await readReply.last(deletion);
            return undefined;
          }
          undo?.onSaved(entry.id);
          return entry;
        }),
      }),
    );
  };

type EntryPlace = Pick<EntryTarget, 'gameId' | 'resource'>;
const nameOf = ({ gameId, resource }: EntryPlace) => `${scoreRecord(gameId)}/${resource}`;
/** The new entries of this kind that these writes are to add. */
const findOfPeriods = (context: RequestContext, place: EntryPlace, writes: Iterable<WriteIdentity>) =>
  [...writes]
    .filter((it) => isWriteOf(it, nameOf(place)))
    .flatMap(({ targets }) => targets.flatMap((it) => sentIn(context).ofPeriods.get(it) ?? []));

/** The period of the next such entry: the first that is not `taken`, and if possible not that of an unsaved one either. */
export const findFreePeriod =
  (place: EntryPlace, taken: readonly number[], lastPeriod: number): Thunk<number> =>
  (_dispatch, _getState, _actions, context) => {
    const writes = [...context.openFailures.keys(), ...context.pendingWrites.keys()];
    const unsaved = findOfPeriods(context, place, writes).map(({ period }) => period);
    const free = Array.from({ length: lastPeriod }, (_, i) => i + 1).filter((it) => !taken.includes(it));
    return free.find((it) => !unsaved.includes(it)) ?? free[0] ?? lastPeriod;
  };

interface NewEntryOfPeriod {
  period: number;
  lastPeriod: number;
  /** Its body, for a period or for an update of a stored entry. */
  bodyOf: (place: { id: number } | { period: number }) => object;
}

/**
 * Adds an entry of which a period has only one. The score on show may lack what the period has, after a lost reply or
 * because another scorer was faster. So the stored score is read first: what this app has sent is updated, and another
 * scorer's entry stays, with this one in the next free period.
 */
export const createScoreEntryOfPeriod =
  (target: EntryTarget, listEntries: ListEntries, { period, lastPeriod, bodyOf }: NewEntryOfPeriod): WriteThunk =>
  (dispatch, _getState, _actions, context) => {
    const { openFailures, pendingWrites } = context;
    const { inDoubt, ofPeriods } = sentIn(context);
    // The last choice counts for the only bout, unless settings that are yet to be saved may make the game a team match.
    const settings = `${eventRecord(target.gameId)}/gameSettings`;
    const isOnly =
      lastPeriod === 1 && ![...openFailures.keys(), ...pendingWrites.keys()].some((it) => isWriteOf(it, settings));
    const typed = JSON.stringify(bodyOf({ period: 0 }));
    // Whoever enters the same again means the one that wasn't saved, and its period.
    const failed = findOfPeriods(context, target, openFailures.keys()).find((it) => it.typed === typed);
    const ownPeriod = failed?.period ?? period;
    const key = isOnly ? 'only' : `${ownPeriod} ${typed}`;
    const earlier = ofPeriods.get(`${nameOf(target)}/${key}`);
    const entry: EntryOfPeriod = earlier && !earlier.entry ? earlier : { period: ownPeriod, typed, bodies: [] };
    entry.typed = typed;
    ofPeriods.set(`${nameOf(target)}/${key}`, entry);
    return dispatch(
      write(scoreEntry, {
        ...entryWrite(target, key),
        async send(s, readReply) {
          if (entry.entry) return entry.entry; // it had arrived, and was corrected since
          for (let tries = 1; ; tries++) {
            const entries = listEntries(await readScoreOf(target, s, readReply));
            const wanted = bodyOf({ period: entry.period });
            const stored = entries.find(({ isEqual }) => [...entry.bodies, wanted].some(isEqual));
            if (stored) {
              entry.bodies.push(wanted);
              return put(pathOf(s, target, stored.id), bodyOf({ id: stored.id }));
            }
            // It may have become a team match since.
            const { subject, data } = context.getState().gameSettings;
            const count = Math.max(lastPeriod, subject === target.gameId ? boutCount(data) : 0);
            const periods = Array.from({ length: count }, (_, i) => ((entry.period - 1 + i) % count) + 1);
            const free = periods.find((it) => !entries.some(({ isIn }) => isIn(it)));
            if (!free) throw { code: 409, message: t('label.boutTaken') };
            const body = bodyOf({ period: free });
            entry.sent = { resource: target.resource, body, earlierIds: entries.map(({ id }) => id), at: Date.now() };
            inDoubt.set(entry, target);
            entry.bodies.push(body);
            try {
              const reply = await readReply.last<{ id: number }>(post(pathOf(s, target), body));
              inDoubt.delete(entry);
              return reply;
            } catch (error) {
              const { code } = error as Partial<ApiError>;
              if (code !== 409 || tries > lastPeriod) throw error;
              // Another scorer has added this one at the same moment.
              entry.sent = undefined;
              entry.bodies.pop();
            }
          }
        },
      }),
    );
  };

/**
 * Saves what the user has changed in the form. `findForm` gives a stored score's entry as the form would hold it, and
 * `toBody` what is sent for a form.
 */
export const updateScoreEntry =
  (
    target: EntryTarget,
    id: number,
    listEntries: ListEntries,
    findForm: (score: StoredScore) => object | undefined,
    toBody: (form: object) => object,
  ): WriteThunk =>
  (dispatch, _getState, _actions, context) => {
    let isRecognized = false;
    const edit = editRecord({
      record: () => `${scoreRecord(target.gameId)}/${target.resource}/${id}`,
      form: 'scoreEntry.formData',
      isShared: true,
      async load(s, readReply) {
        const score = await readScoreOf(target, s, readReply);
        const stored = findForm(score);
        if (!stored) throw errors(404, t('label.entryDeleted'));
        if (!isRecognized) await recognizeSent(context, target, listEntries(score), id);
        isRecognized = true; // from here on it has this form's values, which another play may have too
        return stored;
      },
      async send(s, { stored }) {
        const body = toBody(s.scoreEntry.formData);
        // A point that another scorer has corrected stays theirs if only its notes are edited here.
        const isCountedAnew = !countsAlike(toBody(stored), body);
        const noteStored = isCountedAnew && noteChange(context, target.resource, id, body);
        const reply = await put(pathOf(s, target, id), body);
        if (noteStored && reply.ok) noteStored();
        return reply;
      },
    });
    return dispatch(write(scoreEntry, { ...entryWrite(target, id), ...edit, send: withResultKept(target, edit.send) }));
  };

/** The entry stays in its list until the score has been reloaded, so a second deletion of it is no failure. */
export const deleteScoreEntry =
  (target: EntryTarget, id: number): WriteThunk =>
  (dispatch, _getState, _actions, context) =>
    dispatch(
      write(scoreEntry, {
        ...entryWrite(target, id),
        failureText: () => t('notDeleted.named', { name: target.name }),
        deletes: true,
        canRepeat: target.isLive && 'often',
        send: withResultKept(target, (s) => {
          noteChange(context, target.resource, id);
          return ignoreNotFound(del(pathOf(s, target, id)));
        }),
      }),
    );
