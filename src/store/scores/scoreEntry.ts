// The writes of a score's entries: goals, cards, shots, points and so on. Saved entries arrive inside the score.
import type { ScoreRecord } from '@/api/records';
import { del, get, post, put } from '@/api/rest';
import { t } from '@/i18n/t';
import { shortId } from '@/utils/ids';
import { ignoreNotFound } from '../kit/ignoreNotFound';
import type { ReadReply } from '../kit/request';
import type { RequestContext } from '../kit/requestContext';
import { set, slice } from '../kit/slice';
import type { Actions, RootState } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { currentTeamId, eventPath } from '../shared/paths';

interface ScoreEntryState {
  /** The entry that is being added or edited. Its fields depend on its kind. */
  formData: Record<string, unknown>;
  /** The writes that are under way, or whose reload of the score is. */
  savingCount: number;
  /** The score method that was picked last for a bout's point. */
  lastMethodId?: number;
  error?: unknown;
}
const initial = (): ScoreEntryState => ({ formData: {}, savingCount: 0 });

const scoreEntry = slice('scoreEntry', initial, {
  SET_FORM_DATA: (s, { formData }: { formData: object }) => set(s, { formData: { ...formData }, error: undefined }),
  SAVE: (s) => set(s, { savingCount: s.savingCount + 1 }),
  SAVE_SUCCESS: (s, _: { data: { id: number } | undefined }) => s,
  SAVE_FAIL: {},
  SAVE_DONE: (s) => set(s, { savingCount: Math.max(s.savingCount - 1, 0) }),
});

export { scoreEntry as scoreEntrySlice };
export const setScoreEntryFormData = (formData: object) => scoreEntry.SET_FORM_DATA({ formData });

/** Where an entry goes, and what is loaded again after its write. */
export interface EntryTarget {
  gameId: number;
  /** The last part of its path: "goals". */
  resource: string;
  /** Names it when the write has failed. */
  name: string;
  /** 'result' loads all that shows the game's result, 'details' its score and event, 'score' the score alone. */
  reload: 'result' | 'details' | 'score';
}

function reload({ gameId, reload }: EntryTarget, actions: Actions) {
  if (reload === 'result') return actions.fetchScoreWithEvents(gameId);
  actions.setStatsOutdated();
  if (reload === 'score') return actions.refreshScore(gameId);
  actions.reloadGame(gameId);
  return actions.reloadScore(gameId);
}

const pathOf = (s: RootState, { gameId, resource }: EntryTarget, id?: number) =>
  eventPath(s, id ? `/${resource}/${id}` : `/${resource}`, gameId);

/**
 * A game's entries go out one by one, in the order of the taps, and two equal ones are two entries. They share their
 * queue with the other writes of the score, so none arrives after its deletion, which also withdraws their "Retry".
 * `entryKey` tells the entry from the others of its kind.
 */
const entryWrite = (target: EntryTarget, entryKey: string | number) =>
  ({
    input: () => [],
    failureText: () => t('notSaved.named', { name: target.name }),
    queue: () => `events/${target.gameId}/score`,
    overwrites: () => `events/${target.gameId}/score/${target.resource}/${entryKey}`,
    begin: 'SAVE',
    need: currentTeamId,
    end: 'SAVE_DONE',
    then: (_: unknown, actions: Actions) => reload(target, actions),
  }) as const;

/** The entries that this app is known to have created, as "resource/id". It outlives a team switch, as a retry does. */
const createdEntries = new WeakMap<RequestContext, Set<string>>();

/** For a caller that lets the user take an entry back while it is still being sent. */
export interface EntryUndo {
  /** Once this is true, the write and its retries don't send the entry, and delete it if the server has it already. */
  isCancelled: () => boolean;
  /** The server has the entry and it wasn't cancelled. From here on, taking it back is `deleteScoreEntry`. */
  onSaved: (id: number) => void;
}

/**
 * Adds an entry. `listEntries` gives a score's entries of its kind. If a reply was lost, the retry finds the entry among
 * them and doesn't send it again: it is an equal one that wasn't there before and that no other write accounts for.
 */
export const createScoreEntry =
  (
    target: EntryTarget,
    body: object,
    listEntries: (score: Omit<ScoreRecord, 'stats'>) => { id: number; isEqual: () => boolean }[],
    undo?: EntryUndo,
  ): WriteThunk<{ id: number } | undefined> =>
  (dispatch, getState, _, context) => {
    const created = createdEntries.get(context) ?? new Set();
    createdEntries.set(context, created);
    const keyOf = (id: number) => `${target.resource}/${id}`;
    const { data: shown } = getState().score;
    const earlierIds = new Set(shown?.gameId === target.gameId ? listEntries(shown).map(({ id }) => id) : []);
    let entry: { id: number } | undefined;

    async function send(s: RootState, readReply: ReadReply) {
      if (!entry && !undo?.isCancelled()) entry = await readReply<{ id: number }>(post(pathOf(s, target), body));
      if (!entry) return undefined;
      created.add(keyOf(entry.id));
      if (undo?.isCancelled()) {
        const deletion = await ignoreNotFound(del(pathOf(s, target, entry.id)));
        if (deletion) await readReply(deletion);
        return undefined;
      }
      undo?.onSaved(entry.id);
      return entry;
    }

    return dispatch(
      write(scoreEntry, {
        ...entryWrite(target, `new-${shortId()}`),
        send,
        async resend(s, readReply) {
          const stored = await readReply<ScoreRecord>(get(eventPath(s, '/score', target.gameId)));
          const ids = listEntries(stored)
            .filter(({ id, isEqual }) => !earlierIds.has(id) && !created.has(keyOf(id)) && isEqual())
            .map(({ id }) => id);
          // The oldest, because a newer one may be all that a later write of an equal entry can find.
          if (ids.length) entry ??= { id: Math.min(...ids) };
          return send(s, readReply);
        },
      }),
    );
  };

/**
 * Adds the one entry that a period can have, such as its bout. The score on show may lack it after a lost reply or a
 * failed reload, so the stored score is read first: if `findUpdate` finds the entry there, it is updated instead.
 */
export const createScoreEntryOfPeriod = (
  target: EntryTarget,
  period: number,
  body: object,
  findUpdate: (score: Omit<ScoreRecord, 'stats'>) => { id: number; body: object } | undefined,
): WriteThunk =>
  write(scoreEntry, {
    ...entryWrite(target, `period${period}`),
    async send(s, readReply) {
      const update = findUpdate(await readReply<ScoreRecord>(get(eventPath(s, '/score', target.gameId))));
      return update ? put(pathOf(s, target, update.id), update.body) : post(pathOf(s, target), body);
    },
  });

export const updateScoreEntry = (target: EntryTarget, id: number, body: object): WriteThunk =>
  write(scoreEntry, {
    ...entryWrite(target, id),
    send: (s) => put(pathOf(s, target, id), body),
  });

/** The entry stays in its list until the score has been reloaded, so a second deletion of it is no failure. */
export const deleteScoreEntry = (target: EntryTarget, id: number): WriteThunk =>
  write(scoreEntry, {
    ...entryWrite(target, id),
    failureText: () => t('notDeleted.named', { name: target.name }),
    send: (s) => ignoreNotFound(del(pathOf(s, target, id))),
  });
