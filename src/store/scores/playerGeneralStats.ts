/*
 * Loads, edits and saves the figures of a game's players, and sets who is a goalie. What is typed
 * stays in a form, apart from the loaded rows, until a save merges it with rows read just before.
 * The three writes share their subject, their target record and a last step that restarts a load
 * still under way. A save without a reply leaves a mark in the state, which the next load turns
 * into a checked one, so that the form can be compared with what was stored.
 */
import {
  CreateGoaliePlayersDocument,
  DeletePlayerGeneralStatsDocument,
  GetPlayerGeneralStatsDocument,
  UpdatePlayerGeneralStatsDocument,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import type { LineupEntry } from '@/api/records';
import { t } from '@/i18n/t';
import { inTime } from '@/utils/waitAtMost';
import type { FormSliceTraits } from '../kit/catalogueEntries';
import { type LoadState, loadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { sendMerged } from '../kit/sendMerged';
import { findSentForm } from '../kit/sentForms';
import { set, slice, storeData, storeError } from '../kit/slice';
import { applyTicks, type Tick } from '../kit/ticks';
import type { Actions, Dispatch, RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { replaceValues } from '../kit/writeRecipes';
import { currentTeamId } from '../shared/paths';
import { playerStatsRecord } from '../shared/recordNames';
import {
  filterForm,
  findRemoved,
  type PlayerGeneralStats,
  type PlayerStatsForm,
  playersOf,
  type StatList,
  type TypedStats,
  toStatsInput,
  withoutNewer,
} from './playerStatsForm';
import { tellRemovedStats } from './removedStats';

type Player = PlayerGeneralStats['player'];

/** Each player's stats in one game of a goal or net sport. */
interface PlayerGeneralStatsState extends LoadState<PlayerGeneralStats[]> {
  /** The id of the game's event. */
  subject?: number;
  /**
   * Saving the form and setting goalies share this flag.
   */
  updating: boolean;
  deleting: boolean;
  /**
   * Keyed by `teamMemberId` and not by the player's id, which changes when somebody is added to
   * the game again.
   */
  formData: PlayerStatsForm;
  /** A save of the form got no reply. Once the stats have loaded, they show whether it was stored. */
  lostReply?: 'unchecked' | 'checked';
}
const initial = (): PlayerGeneralStatsState => ({
  loading: false,
  loaded: false,
  updating: false,
  deleting: false,
  data: [],
  formData: {},
});

const storeStats = storeData<PlayerGeneralStatsState>({ loaded: true });
const loads = loadReducers<PlayerGeneralStatsState>();

const playerGeneralStats = slice('playerGeneralStats', initial, {
  ...loads,
  // Only an existing mark becomes 'checked'; without a lost reply it stays undefined.
  LOAD_SUCCESS: (s, loaded: { data: PlayerGeneralStats[] }) =>
    set(loads.LOAD_SUCCESS(s, loaded), { lostReply: s.lostReply && 'checked' }),
  UPDATE: { updating: true },
  UPDATE_SUCCESS: storeData({ updating: false, loaded: true, lostReply: undefined }),
  // A failure that can't have been stored keeps an earlier mark, because the doubt about the
  // earlier save remains.
  UPDATE_FAIL: (s, { error, mayBeStored }: { error: unknown; mayBeStored?: boolean }) =>
    set(s, { updating: false, error, lostReply: mayBeStored ? 'unchecked' : s.lostReply }),
  DELETE: { deleting: true },
  // What was typed for the deleted player goes with the row. The key stays with the value
  // undefined, so readers of the form must allow for that.
  DELETE_SUCCESS: (s, { data, memberId }: { data: PlayerGeneralStats[]; memberId: number }) =>
    set(storeStats(s, { data }), { deleting: false, formData: { ...s.formData, [memberId]: undefined } }),
  DELETE_FAIL: storeError({ deleting: false }),
  CREATE_GOALIES: { updating: true },
  CREATE_GOALIES_SUCCESS: storeData({ updating: false, loaded: true }),
  CREATE_GOALIES_FAIL: storeError({ updating: false }),
  // Replaces one list of one player and keeps the player's other list. The name is kept with the
  // figures, as the row that has it may be gone later.
  SET_FORM_DATA: (s, { player, list, typed }: { player: Player; list: StatList; typed: TypedStats }) => {
    const { teamMemberId: id, name } = player;
    return set(s, { formData: { ...s.formData, [id]: { ...s.formData[id], name, [list]: typed } } });
  },
  CLEAR_FORM_DATA: { formData: {} },
  BEGIN_FORM: (s, { formData }: { formData: PlayerStatsForm }) => set(s, { formData }),
  CLEAR: initial,
});

export { playerGeneralStats as playerGeneralStatsSlice };

/** A 0 that was typed for a player is like none. */
const isAsIn = (data: PlayerGeneralStats[], form: PlayerStatsForm) =>
  !toStatsInput(data, form).length && findRemoved(data, form).every(({ figures }) => !figures.length);
/**
 * These tell whether the form still holds something to save.
 */
export const playerGeneralStatsTraits: FormSliceTraits<PlayerGeneralStatsState> = {
  // While a lost reply is unchecked, the form counts as edited even if it equals the rows, since
  // those may be older than the save.
  isUnedited: ({ data, formData, lostReply }) => lostReply !== 'unchecked' && isAsIn(data, formData),
  // Compares the form with the newer rows of the second state, and only if a reply was lost. If
  // they already contain what was typed, nothing of it is left to save.
  isAsBefore: ({ formData, lostReply }, { data }) => !!lostReply && isAsIn(data, formData),
};
export const setPlayerGeneralStatsFormData = (player: Player, list: StatList, typed: TypedStats) =>
  playerGeneralStats.SET_FORM_DATA({ player, list, typed });
export const clearPlayerGeneralStatsFormData = () => playerGeneralStats.CLEAR_FORM_DATA();
/** Empties the form of this game, or goes on from what is still being saved of it. */
export const beginPlayerGeneralStatsForm =
  (gameId: number): Thunk<void> =>
  (dispatch, _getState, _actions, context) => {
    // Without a sent form, spreading undefined gives an empty one. A sent form is copied at its
    // top level.
    const sent = findSentForm(context, 'playerGeneralStats', gameId);
    dispatch(playerGeneralStats.BEGIN_FORM({ formData: { ...(sent?.data as PlayerStatsForm | undefined) } }));
  };
/** An older form without what was `sent` since. */
export function restOfPlayerStats(older: RootState, { playerGeneralStats: sent }: RootState): RootState {
  const { playerGeneralStats } = older;
  // Member ids alone don't tell games apart, so forms of different games are left as they are.
  if (playerGeneralStats.subject !== sent.subject) return older;
  const formData = withoutNewer(playerGeneralStats.formData, sent.formData);
  return { ...older, playerGeneralStats: { ...playerGeneralStats, formData } };
}
export const clearPlayerGeneralStats = () => playerGeneralStats.CLEAR();

/**
 * Loads and writes read through this one query, so their rows have the same shape.
 */
const readRows = async (s: RootState, gameId: number) =>
  (await request(GetPlayerGeneralStatsDocument, { gameId }, currentTeamId(s))).getPlayerGeneralStats;

/** As they are by now, or undefined if there is no answer in time. */
export const readPlayerStats =
  (gameId: number): Thunk<Promise<PlayerGeneralStats[] | undefined>> =>
  (_, getState) =>
    inTime(readRows(getState(), gameId));

export const fetchPlayerGeneralStats = (gameId: number): Thunk =>
  read(playerGeneralStats, {
    subject: () => gameId,
    begin: 'LOAD',
    need: currentTeamId,
    send: (s) => readRows(s, gameId),
  });

/** A load that began before a write would put the old rows back over the write's reply. */
const restartPendingLoad =
  (gameId: number): Thunk =>
  async (dispatch, getState) => {
    // The state is read after the write, so a load that has finished or belongs to another game
    // isn't repeated.
    const { subject, loading } = getState().playerGeneralStats;
    if (loading && subject === gameId) await dispatch(fetchPlayerGeneralStats(gameId));
  };

/**
 * An update replaces `then` with its own and must call this one itself.
 */
const statsWrite = (gameId: number) =>
  ({
    subject: () => gameId,
    need: currentTeamId,
    changes: 'score',
    // The promise is dropped with `void`, so the write doesn't wait for the load.
    then: (_: unknown, _actions: Actions, dispatch: Dispatch) => void dispatch(restartPendingLoad(gameId)),
  }) as const;

/**
 * Saves what was typed, with the same players' other stats. These are read first, so that newer ones aren't undone. Who
 * was added again has another id then, and who is gone has no row.
 */
export const updatePlayerGeneralStats = (gameId: number): WriteThunk =>
  write(playerGeneralStats, {
    ...statsWrite(gameId),
    input: (s) => [s.playerGeneralStats.formData],
    form: 'playerGeneralStats.formData',
    failureText: 'notSaved.playerStats',
    ...replaceValues(playerStatsRecord(gameId), (s) =>
      Object.entries(s.playerGeneralStats.formData).flatMap(([memberId, lists]) =>
        Object.keys({ ...lists?.stats, ...lists?.goalieStats }).map((stat) => `${memberId}/${stat}`),
      ),
    ),
    begin: 'UPDATE',
    async send(s, readReply, { targets }) {
      // The path must be built as in the recipe above, as record, member and stat; otherwise no
      // target matches and nothing is sent.
      const isWanted = (memberId: string, stat: string) =>
        targets.includes(`${playerStatsRecord(gameId)}/${memberId}/${stat}`);
      // The form is cut down to the values that this attempt is still meant to write. If stats A
      // and B were typed but just B is among the targets, A keeps its stored value.
      const form = filterForm(s.playerGeneralStats.formData, isWanted);
      const rows = await readReply.first(() => readRows(s, gameId));
      const input = toStatsInput(rows, form);
      if (!input.length) return rows; // those for whom something was typed may all be gone
      const reply = await request(UpdatePlayerGeneralStatsDocument, { gameId, input }, currentTeamId(s));
      return reply.updatePlayerGeneralStats;
    },
    clearForm: (actions) => actions.clearPlayerGeneralStatsFormData(),
    // Uses the form that was sent, because the current one may have been emptied or changed since.
    // The rows of the reply show whose figures found no player.
    then(rows, actions, dispatch, { playerGeneralStats: sent }) {
      dispatch(tellRemovedStats(findRemoved(rows, sent.formData)));
      statsWrite(gameId).then(rows, actions, dispatch);
    },
  });

/**
 * Two ids are needed: the server deletes by the player's id, while the form and the write's target
 * go by the member's.
 */
export function deletePlayerGeneralStats(
  gameId: number,
  { id: playerId, teamMemberId: memberId, name }: Player,
): WriteThunk {
  return write(playerGeneralStats, {
    ...statsWrite(gameId),
    input: () => [playerId],
    failureText: () => t('notDeleted.named', { name }),
    ...replaceValues(playerStatsRecord(gameId), () => [memberId]),
    with: { memberId },
    begin: 'DELETE',
    deletes: true,
    canRepeat: 'once',
    async send(s, readReply) {
      const rows = await readReply.first(() => readRows(s, gameId));
      // If the row is already gone, perhaps through an earlier attempt, the rows just read serve
      // as the reply and no deletion is sent.
      if (!rows.some(({ player }) => player.id === playerId)) return rows;
      const reply = await request(DeletePlayerGeneralStatsDocument, { gameId, playerId }, currentTeamId(s));
      return reply.deletePlayerGeneralStats;
    },
  });
}

/** Makes the lineup entries that were ticked goalies, and those that were unticked no longer. */
export const createGoaliePlayers = (
  gameId: number,
  ticks: readonly Tick<Pick<LineupEntry, 'id' | 'teamMemberId'>>[],
): WriteThunk =>
  write(playerGeneralStats, {
    ...statsWrite(gameId),
    // Ids and ticks are flattened into plain values: entry 3 ticked and entry 4 unticked give 3,
    // true, 4, false.
    input: () => ticks.flatMap(({ id, selected }) => [id, selected]),
    failureText: 'notSaved.goalies',
    ...replaceValues(playerStatsRecord(gameId), () => ticks.map(({ id }) => `goalies/${id}`)),
    begin: 'CREATE_GOALIES',
    async send(s, readReply, info) {
      // Leaves out ticks that are no longer among this attempt's targets, so a late retry doesn't
      // apply them.
      const newest = ticks.filter(({ id }) => info.targets.includes(`${playerStatsRecord(gameId)}/goalies/${id}`));
      let rows: PlayerGeneralStats[] = [];
      return sendMerged({
        readReply,
        // There is no list of goalies to read, so they are taken from the rows that have goalie
        // stats. The rows are kept for `unsent`.
        async read() {
          rows = await readRows(s, gameId);
          return playersOf(rows, 'goalieStats').map(({ player: { id, teamMemberId } }) => ({ id, teamMemberId }));
        },
        // If `applyTicks` returns nothing, the goalies stay as read. The last step copies just the
        // two ids, so that no other field of a tick gets into the request.
        merge: (goalies) =>
          (applyTicks(goalies, newest) ?? goalies).map(({ id, teamMemberId }) => ({ id, teamMemberId })),
        // The request carries the whole merged list and not just the ticks, so goalies whom nobody
        // touched must be in it.
        async send(lineups) {
          const reply = await request(CreateGoaliePlayersDocument, { gameId, lineups }, currentTeamId(s));
          return reply.createGoaliePlayers;
        },
        // With nothing to send, the slice still needs rows of stats, not the short list that was
        // merged.
        unsent: () => rows,
        info,
      });
    },
  });
