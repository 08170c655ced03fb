import { errors, isPassing } from '@/api/errors';
import {
  CreateGameMostValuablePlayersDocument,
  DeleteGameMostValuablePlayerDocument,
  GetGameMostValuablePlayersDocument,
  type GetGameMostValuablePlayersQuery,
  UpdateGameMostValuablePlayerDocument,
  UpdateGameMostValuablePlayersDocument,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { t } from '@/i18n/t';
import { inTime } from '@/utils/waitAtMost';
import { ignoreRefusalIfGone } from '../kit/ignoreNotFound';
import type { LoadState } from '../kit/loads';
import { changedKeys, isSame, mergeFields, mergeRows, mergeValue, swappedKeys } from '../kit/merge';
import { appendRows } from '../kit/pagedList';
import { read } from '../kit/read';
import { refillForm } from '../kit/recordForm';
import type { WriteIdentity } from '../kit/requestContext';
import { sendMerged } from '../kit/sendMerged';
import { set, slice, storeError } from '../kit/slice';
import type { Actions, Dispatch, RootState, Thunk } from '../kit/types';
import { type SendInfo, type WriteThunk, write } from '../kit/write';
import { replaceRows, replaceValues } from '../kit/writeRecipes';
import { currentEventId, currentTeamId } from '../shared/paths';
import { eventRecord } from '../shared/recordNames';
import { reloadStoredScore } from '../shared/storedScore';

export type GameMostValuablePlayer = GetGameMostValuablePlayersQuery['getGameMostValuablePlayers'][number];
/** Its `id` is that of the member's lineup entry; 0 while nobody is chosen. */
type MvpPlayer = Omit<GameMostValuablePlayer['player'], '__typename'>;
/** Only a row that edits a saved MVP has an `id`. */
export interface MvpFormRow {
  id?: number;
  player: MvpPlayer;
  note?: string;
}

export interface GameMvpState extends LoadState<GameMostValuablePlayer[]> {
  subject?: number;
  /** The chosen players, and always a row without one after them. */
  formData: MvpFormRow[];
  /** The form as it was filled or last saved. */
  original: readonly MvpFormRow[];
  /** The row that the form and its picker edit. */
  selectedFormDataIndex?: number;
}
const emptyRow: MvpFormRow = { player: { id: 0, teamMemberId: 0, name: '', profileImage: '' } };
const isFilled = ({ player }: MvpFormRow) => player.id !== 0;
/** The reason may be typed before the player is chosen. */
const unfilledRow = (rows: readonly MvpFormRow[]) => rows.find((row) => !isFilled(row)) ?? emptyRow;
const emptyForm = { formData: [emptyRow], original: [] };
const initial = (): GameMvpState => ({ loaded: false, loading: false, data: [], ...emptyForm });

/** The form over one saved MVP takes over what the user hasn't changed in it. What may be stored of it stays in doubt. */
function refillRow({ formData: [row], original: [original] }: GameMvpState, data: readonly MvpFormRow[]) {
  const stored = data.find(({ id }) => id === row?.id);
  if (!row || !stored) return {};
  const next = refillForm<MvpFormRow>({ formData: row, formOriginal: original }, stored);
  const doubts = {
    ...(Array.isArray(original?.note) && { note: original.note }),
    ...(original && isFilled(row) && !isFilled(original) && { player: original.player }),
  };
  return { formData: [next.formData ?? row], original: [{ ...stored, ...doubts }] };
}

/**
 * What was sent without a reply may be stored, so it belongs to the original: an MVP who is taken out then has to go there
 * too. The original of such a note is a list of what may be stored: see `mergeValue`. That of another player is nobody.
 */
function withSentRows({ formData, original }: Pick<GameMvpState, 'formData' | 'original'>) {
  const isAbout = (row: MvpFormRow) => (it: MvpFormRow) => (it.id ? it.id === row.id : it.player.id === row.player.id);
  const added = formData.filter((row) => isFilled(row) && !original.some((it) => isAbout(it)(row)));
  return [...original, ...added.map((row) => ({ ...row, note: [''] as never }))].map((row) => {
    const sent = formData.find(isAbout(row));
    const notes = [row.note ?? '', sent?.note ?? ''];
    const player = sent && sent.player.id !== row.player.id ? emptyRow.player : row.player;
    return { ...row, player, ...(!isSame(notes[0], notes[1]) && { note: notes.flat() as never }) };
  });
}

/**
 * A form without those whom it puts in an MVP's place, if they were named in the one that was `sent` since: the MVP stays. What
 * is left is a reason that was written for the new one.
 */
function withoutNamed(form: GameMvpState, sent: GameMvpState) {
  const keyOf = ({ player }: MvpFormRow) => player.id;
  const isNamed = (key: unknown) => sent.formData.some((row) => keyOf(row) === key);
  const swaps = swappedKeys(form.original, form.formData.filter(isFilled), keyOf).filter(([, key]) => isNamed(key));
  const formData = form.formData.map((row) => {
    const swap = swaps.find(([, key]) => key === keyOf(row));
    if (!swap) return row;
    const isOld = form.original.some((it) => keyOf(it) === swap[0] && [it.note].flat().includes(row.note));
    return { player: row.player, note: isOld ? '' : row.note };
  });
  return { ...form, original: form.original.filter((row) => !swaps.some(([key]) => key === keyOf(row))), formData };
}

/**
 * An older form without what its user has changed again in the one that was `sent` since; `unedited` if nothing is left. They
 * may be over other rows: a new MVP, a saved one, or all of the game. So the older one takes over nobody else.
 */
export function restOfMvps(older: RootState, { gameMvp: sent }: RootState, unedited = older): RootState {
  if (older.gameMvp.subject !== sent.subject) return older;
  const form = withoutNamed(older.gameMvp, sent);
  const [id, sentId] = [form, sent].map(({ formData }) => formData[0]?.id);
  const keyOf = ({ player }: MvpFormRow) => (id === sentId && id) || player.id; // the MVP's player may have changed
  const toRows = (rows: readonly MvpFormRow[]) =>
    rows.filter((row) => isFilled(row) || row.note).map(({ player, note = '' }): MvpFormRow => ({ id, player, note }));
  const [before, typed] = [toRows(form.original), toRows(form.formData)];
  const [first, edited] = [toRows(sent.original), toRows(sent.formData)];
  const own = [...before, ...typed].map(keyOf);
  const follow = (stored: MvpFormRow[], original: MvpFormRow[]) =>
    mergeRows({ stored, original, edited }, keyOf).filter((row) => own.includes(keyOf(row)));
  const original = follow(before, first);
  // Who was named again without a reason keeps the one that was left.
  const formData = follow(typed, [...edited.map((row) => ({ ...row, note: '' })), ...first]);
  const isLeft = changedKeys(original.map(toEntry), formData.map(toEntry), playerOf).length > 0;
  // A reason belongs to its player.
  const isReplaced = id && id === sentId && formData[0]?.player.id !== typed[0]?.player.id;
  if (!isLeft || isReplaced) return { ...older, gameMvp: unedited.gameMvp };
  return { ...older, gameMvp: id === sentId ? { ...form, formData, original } : form };
}

const begin = { loading: true, error: undefined };
const done = { loading: false, loaded: true };
const failed = storeError<GameMvpState>({ loading: false });
const updateFailed = (s: GameMvpState, { error }: { error: unknown }) =>
  set(s, { loading: false, error, original: withSentRows(s) });

const gameMvp = slice('gameMvp', initial, {
  /** A reload of the same game leaves the form alone, because it may be open. */
  LOAD: (s, { subject }: { subject?: number }) => set(s, { ...begin, ...(subject !== s.subject && emptyForm) }),
  LOAD_SUCCESS: (s, { data }: { data: GameMostValuablePlayer[] }) => set(s, { ...done, data, ...refillRow(s, data) }),
  LOAD_FAIL: storeError({ loading: false, loaded: false }),
  CREATE: begin,
  /** The reply may hold only the new ones. */
  CREATE_SUCCESS: (s, { data }: { data: GameMostValuablePlayer[] }) =>
    set(s, { loading: false, data: appendRows(s.data, data) }),
  CREATE_FAIL: failed,
  UPDATE: begin,
  UPDATE_SUCCESS: (s, { data }: { data: GameMostValuablePlayer }) =>
    set(s, { loading: false, data: s.data.map((mvp) => (mvp.id === data.id ? data : mvp)) }),
  UPDATE_FAIL: updateFailed,
  /** What is sent may be stored. It says so already here, because the session may end before the reply. */
  UPDATE_ALL: (s, { sent }: { sent?: MvpFormRow[] }) =>
    set(s, { ...begin, ...(s.formData === sent && { original: withSentRows(s) }) }),
  /** A late "Retry" may come while another form is open. That holds other rows than were `sent`. */
  UPDATE_ALL_SUCCESS: (s, { data, sent }: { data: GameMostValuablePlayer[]; sent?: MvpFormRow[] }) =>
    set(s, { ...done, data, ...(s.formData === sent && { original: sent }) }),
  UPDATE_ALL_FAIL: failed,
  DELETE: begin,
  DELETE_SUCCESS: (s, { data }: { data: { id: number } }) =>
    set(s, { loading: false, data: s.data.filter(({ id }) => id !== data.id) }),
  DELETE_FAIL: failed,
  SET_MVP_PLAYER: (s, { player }: { player: MvpPlayer }) => {
    const rows = s.formData.map((row, i) => (i === s.selectedFormDataIndex ? { ...row, player } : row));
    return set(s, { formData: rows.every(isFilled) ? [...rows, emptyRow] : rows });
  },
  /** The row that is edited goes to the end, where there is always an empty one. */
  CLEAR_MVP_PLAYER: (s) => {
    const others = s.formData.filter((row, i) => i !== s.selectedFormDataIndex && isFilled(row));
    return set(s, { formData: [...others, emptyRow], selectedFormDataIndex: others.length });
  },
  SET_FORM_DATA: (s, { mvps, original }: { mvps: readonly MvpFormRow[]; original: readonly MvpFormRow[] }) =>
    set(s, {
      formData: [...mvps.filter(isFilled), unfilledRow(mvps)].map(({ player, note }) => ({ player, note })),
      original,
    }),
  /** The form takes over what has changed in the game's MVPs, except where its user has. What may be stored stays in doubt. */
  FOLLOW: (s, { mvps }: { mvps: readonly MvpFormRow[] }) => {
    const toRows = (rows: readonly MvpFormRow[]) =>
      rows.filter(isFilled).map(({ player, note = '' }): MvpFormRow => ({ player, note }));
    const idOf = ({ player }: MvpFormRow) => player.id;
    const versions = { stored: toRows(mvps), original: toRows(s.original), edited: toRows(s.formData) };
    const formData = [...mergeRows(versions, idOf), unfilledRow(s.formData)];
    const doubts = s.original.filter(({ note }) => Array.isArray(note));
    const known = mvps.filter((mvp) => !doubts.some((row) => idOf(row) === idOf(mvp)));
    const selected = s.formData[s.selectedFormDataIndex ?? 0] ?? emptyRow;
    const index = formData.findIndex((row) => idOf(row) === idOf(selected));
    return set(s, { formData, original: [...known, ...doubts], selectedFormDataIndex: index });
  },
  /** For one saved MVP, or without `id` for a new one. */
  FILL_FORM: (s, { id }: { id?: number }) => {
    const rows = [s.data.find((row) => row.id === id) ?? { ...emptyRow, id }];
    return set(s, { selectedFormDataIndex: 0, ...(id ? { formData: rows, original: rows } : emptyForm) });
  },
  RESET_FORM_DATA: emptyForm,
});

export { gameMvp as gameMvpSlice };
export const selectMvpPlayer = (player: MvpPlayer) => gameMvp.SET_MVP_PLAYER({ player });
export const clearMvpPlayer = () => gameMvp.CLEAR_MVP_PLAYER();
/** With `original`, rows that differ from it count as edited. */
export const setMvpFormData = (mvps: readonly MvpFormRow[], original = mvps) =>
  gameMvp.SET_FORM_DATA({ mvps, original });
/** Puts back what a save has sent that got no answer. */
export const restoreMvpForm = (sent: GameMvpState) => setMvpFormData(sent.formData, withSentRows(sent));
export const followMvps = (mvps: readonly MvpFormRow[]) => gameMvp.FOLLOW({ mvps });
/** Fills the form with this MVP of the game, as far as it is loaded, or empties it for a new one. */
export const fillMvpForm = (gameId: number, id?: number) => gameMvp.FILL_FORM({ id, subject: gameId });
export const resetMvpFormData = () => gameMvp.RESET_FORM_DATA();
/** Drops what has been chosen for this game. */
export const discardMvpForm =
  (gameId: number): Thunk<void> =>
  (dispatch, getState, actions) => {
    actions.change(`unsavedScoreBoards.${gameId}.gameMvp`, undefined);
    if (getState().gameMvp.subject === gameId) dispatch(gameMvp.RESET_FORM_DATA());
  };

/** Whoever saves a scoreboard gives its MVPs new ids, so the player counts if the id is gone. */
export const findMvp = (mvps: readonly GameMostValuablePlayer[], mvpId?: number, playerId?: number) =>
  mvps.find(({ id }) => id === mvpId) ?? mvps.find(({ player }) => player.id === playerId);

const readMvps = async (s: RootState, gameId: number) =>
  (await request(GetGameMostValuablePlayersDocument, { gameId }, currentTeamId(s))).getGameMostValuablePlayers;

/** As they are by now, or undefined if there is no answer in time. */
export const readGameMvps =
  (gameId: number): Thunk<Promise<GameMostValuablePlayer[] | undefined>> =>
  (_, getState) =>
    inTime(readMvps(getState(), gameId));

/** Of this game, or of the current event. */
export const fetchGameMvps = (gameId?: number): Thunk =>
  read(gameMvp, {
    subject: (s) => gameId || currentEventId(s),
    begin: 'LOAD',
    need: currentTeamId,
    send: (s) => readMvps(s, gameId || currentEventId(s)),
  });

/** What the server takes of an MVP. */
const toEntry = ({ player, note = '' }: MvpFormRow) => ({ playerId: player.id, note });
const filledRows = (s: RootState) => s.gameMvp.formData.filter(isFilled);
const editedRow = ({ gameMvp: { formData, selectedFormDataIndex = 0 } }: RootState) => formData[selectedFormDataIndex]!;

/** After a write: drops the reply of a load that began before it, which would bring back the old MVPs. */
const reloadMvps = (gameId: number): Thunk =>
  read(gameMvp, { subject: () => gameId, need: currentTeamId, send: (s) => readMvps(s, gameId), ok: 'LOAD_SUCCESS' });

const mvpWrite = (gameId: number) =>
  ({
    subject: () => gameId,
    need: currentTeamId,
    changes: 'mvp',
    then(_: unknown, actions: Actions, dispatch: Dispatch) {
      actions.change(`unsavedScoreBoards.${gameId}.gameMvp`, undefined);
      dispatch(reloadMvps(gameId));
    },
  }) as const;
const recordOf = (gameId: number) => `${eventRecord(gameId)}/mvps`;
/** Whether it saves a form over the game's MVPs, or over one of them. */
export const isMvpSave = ({ draft, targets }: WriteIdentity, gameId: number) =>
  !draft && targets.some((it) => it.startsWith(`${recordOf(gameId)}/`));
const formWrite = (gameId: number) => ({
  ...mvpWrite(gameId),
  input: (s: RootState) => [s.gameMvp.formData],
  failureText,
  record: () => recordOf(gameId),
  clearForm: (actions: Actions) => actions.resetMvpFormData(),
  otherwise(error: unknown, actions: Actions, dispatch: Dispatch) {
    void dispatch(reloadMvps(gameId)); // it may be stored although the reply was lost
    if (!isPassing(error)) void actions.reloadScore(gameId); // the player may have left the lineup
  },
});

async function create(s: RootState, gameId: number, rows: readonly MvpFormRow[]) {
  const input = rows.map((row) => ({ gameId, ...toEntry(row) }));
  return (await request(CreateGameMostValuablePlayersDocument, { input }, currentTeamId(s)))
    .createGameMostValuablePlayers;
}

async function update(s: RootState, gameId: number, id: number, entry: ReturnType<typeof toEntry>) {
  const variables = { id, input: { gameId, ...entry } };
  return (await request(UpdateGameMostValuablePlayerDocument, variables, currentTeamId(s)))
    .updateGameMostValuablePlayer;
}

const remove = (s: RootState, id: number) => request(DeleteGameMostValuablePlayerDocument, { id }, currentTeamId(s));

type Entry = ReturnType<typeof toEntry>;
const playerOf = ({ playerId }: Entry) => playerId;
/** The MVPs that the form was filled with, and those that it holds now. */
const versionsOf = (s: RootState) => ({
  original: s.gameMvp.original.filter(isFilled).map(toEntry),
  edited: filledRows(s).map(toEntry),
});

/** A late "Retry" may still put somebody in another one's place, so it says whom. */
function failureText(s: RootState) {
  const rows = s.gameMvp.formData.filter(isFilled);
  const ownId = rows[0]?.id; // the form is over this one, or over all
  const stored = s.gameMvp.data.filter(({ id }) => !ownId || id === ownId);
  const nameOf = (id: unknown) => [...stored, ...rows].find(({ player }) => player.id === id)!.player.name;
  const swaps = swappedKeys<MvpFormRow>(stored, rows, ({ player }) => player.id);
  const texts = swaps.map(([before, now]) => t('notSaved.otherMvp', { before: nameOf(before), name: nameOf(now) }));
  return texts.join(' ') || t('notSaved.mvp');
}

const noteName = (playerId: unknown) => `${playerId}/note`;
/** A note has a name of its own: who writes one still wants the player whom an earlier save has failed to name. */
function changedNames(s: RootState) {
  const { original, edited } = versionsOf(s);
  const isIn = (rows: readonly Entry[], id: unknown) =>
    rows.some((row) => playerOf(row) === id && typeof row.note === 'string');
  return changedKeys(original, edited, playerOf).flatMap((id) =>
    isIn(original, id) && isIn(edited, id) ? noteName(id) : [id, noteName(id)],
  );
}
const replaceMvps = (gameId: number) => ({
  ...replaceRows(recordOf(gameId), versionsOf, playerOf),
  ...replaceValues(recordOf(gameId), changedNames),
});
/** Whether no later save has replaced this player's note. */
const isNoteOwn = ({ targets }: SendInfo, gameId: number, playerId: number) =>
  targets.includes(`${recordOf(gameId)}/${noteName(playerId)}`);

/** Adds the form's player to the game's MVPs. */
export const createGameMvp = (gameId: number): WriteThunk =>
  write(gameMvp, {
    ...formWrite(gameId),
    failureText: 'notSaved.mvp',
    ...replaceMvps(gameId),
    when: (s) => filledRows(s).length,
    begin: 'CREATE',
    draft: 'gameMvp.formData[0]',
    async find(s, readReply) {
      const entry = toEntry(filledRows(s)[0]!);
      const added = (await readReply(readMvps(s, gameId))).find((mvp) => isSame(entry, toEntry(mvp)));
      return added && [added];
    },
    async send(s, readReply, info) {
      const entry = toEntry(filledRows(s)[0]!);
      const sent = info.attempts.flatMap(filledRows).map(toEntry);
      const stored = await readReply(readMvps(s, gameId));
      const own =
        stored.find((mvp) => sent.some((it) => isSame(it, toEntry(mvp)))) ??
        stored.find(({ player }) => player.id === entry.playerId); // somebody else may have added them
      if (!own) {
        await reloadStoredScore(s, readReply, gameId);
        return create(s, gameId, filledRows(s));
      }
      const notes = { stored: own.note, original: ['', ...sent.map(({ note }) => note)], edited: entry.note };
      const note = isNoteOwn(info, gameId, entry.playerId) ? (mergeValue('note', notes) as string) : own.note;
      return [await update(s, gameId, own.id, { ...entry, note })];
    },
  });

/** Saves the changes that the user has made to the game's MVPs. The players stay in the form, which may be saved again. */
export const updateGameMvps =
  (gameId: number): WriteThunk =>
  (dispatch, getState) => {
    const rows = replaceMvps(gameId);
    return dispatch(
      write(gameMvp, {
        ...formWrite(gameId),
        with: { sent: getState().gameMvp.formData },
        clearForm: undefined,
        ...rows,
        begin: 'UPDATE_ALL',
        send(s, readReply, info) {
          let mvps: GameMostValuablePlayer[] = [];
          return sendMerged({
            readReply,
            async read() {
              mvps = await readReply(readMvps(s, gameId));
              return mvps.map(toEntry);
            },
            merge(stored) {
              const newerOf = ({ playerId }: Entry) =>
                isNoteOwn(info, gameId, playerId) ? undefined : stored.find((it) => it.playerId === playerId);
              return rows.mergeChanges(stored, s, info).map((row) => newerOf(row) ?? row);
            },
            async send(entries) {
              const input = entries.map((entry) => ({ gameId, ...entry }));
              const reply = await request(UpdateGameMostValuablePlayersDocument, { gameId, input }, currentTeamId(s));
              return reply.updateGameMostValuablePlayers;
            },
            unsent: () => mvps,
            partsOf: (entries) => Object.fromEntries(entries.map(({ playerId, note }) => [playerId, note])),
            info,
          });
        },
      }),
    );
  };

/** Saves the changes that the user has made to one saved MVP. */
export const updateGameMvp = (gameId: number): WriteThunk =>
  write(gameMvp, {
    ...formWrite(gameId),
    ...replaceMvps(gameId),
    // It can name nobody once the MVP is deleted, whether as the old player or as the new one.
    swaps: (s) =>
      replaceMvps(gameId)
        .swaps(s)
        .flatMap((pair) => [pair, [...pair].reverse()]),
    begin: 'UPDATE',
    need: (s) => currentTeamId(s) && editedRow(s).id,
    async send(s, readReply, info) {
      const [original] = s.gameMvp.original.map(toEntry);
      const edited = toEntry(editedRow(s));
      const mvps = await readReply(readMvps(s, gameId));
      const own = findMvp(mvps, editedRow(s).id, original?.playerId) ?? findMvp(mvps, undefined, edited.playerId);
      if (!own) throw errors(404, t('label.entryDeleted'));
      const isOther = (mvp: GameMostValuablePlayer) => mvp !== own && mvp.player.id === edited.playerId;
      // Somebody else may have added the new player meanwhile. The open page is about the `own` one, which stays.
      const other = edited.playerId !== original?.playerId ? mvps.find(isOther) : undefined;
      const stored = other ?? own;
      const entry = mergeFields(toEntry(stored), original, edited);
      const note = isNoteOwn(info, gameId, edited.playerId) ? entry.note : stored.note;
      const saved = update(s, gameId, own.id, { ...entry, note });
      if (other) await readReply(saved).then(() => remove(s, other.id));
      return saved;
    },
  });

export const deleteGameMvp = ({ id, gameId, player }: GameMostValuablePlayer): WriteThunk =>
  write(gameMvp, {
    ...mvpWrite(gameId),
    input: () => [id],
    failureText: () => t('notDeleted.named', { name: player.name }),
    ...replaceValues(recordOf(gameId), () => [player.id]),
    begin: 'DELETE',
    deletes: true,
    async send(s, readReply) {
      const find = async () => findMvp(await readReply(readMvps(s, gameId)), id, player.id);
      const stored = await find();
      if (stored) await ignoreRefusalIfGone(remove(s, stored.id), async () => !(await find()));
      return { id };
    },
  });
