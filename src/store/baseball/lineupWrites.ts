// The writes of the baseball and softball lineups. They change the stored lineup, so that what others have changed stays.
import { type ApiError, errors } from '@/api/errors';
import type { BaseballLineup, BaseballLineupEntry, BaseballPlay, ChangedBaseballLineup } from '@/api/records';
import { get, put } from '@/api/rest';
import { t } from '@/i18n/t';
import { ignoreNotFound } from '../kit/ignoreNotFound';
import { changedKeys, isSame } from '../kit/merge';
import { type ReadReply, withLast } from '../kit/request';
import { type MergeInfo, sendMerged, withUndone } from '../kit/sendMerged';
import type { RootState, Thunk } from '../kit/types';
import { type FollowUp, type SendInfo, type WriteThunk, write } from '../kit/write';
import { replaceValues } from '../kit/writeRecipes';
import { currentTeamId, eventPath } from '../shared/paths';
import {
  type LineupRow,
  type NameAndNumber,
  toLineupRow,
  toLineupRows,
  withDistinctNames,
  withoutDesignatedHitter,
} from './lineupRows';
import {
  findLostPlaces,
  findOriginal,
  hasUnsavedRows,
  type LineupSide,
  lineupKeys,
  lineupRecord,
  lineupSlices,
  selectLineup,
  tellOthersLineup,
  tellOthersStays,
} from './lineups';
import {
  isEnteredTwice,
  isSameLineup,
  keepsPlaces,
  type LineupVersions,
  mergeLineup,
  partsOfLineup,
  putLineupBack,
} from './mergeLineup';

/** What the writes of a whole lineup have in common. */
const lineupWrite = (gameId: number) =>
  ({
    subject: () => gameId,
    changes: 'score', // its stat rows are those of the lineup
    begin: 'UPDATE',
  }) as const;

const loadPlays = (s: RootState, readReply: ReadReply, gameId: number) =>
  readReply<BaseballPlay[]>(get(eventPath(s, '/plays?reverse=false', gameId)));
const hasNew = (s: RootState, plays: readonly BaseballPlay[]) =>
  plays.some(({ id }) => !s.baseballPlays.data.some((known) => known.id === id));
/** Whether plays were recorded since the user has agreed to lose those that there were. A "Retry" may come late. */
export const hasNewPlays = async (s: RootState, readReply: ReadReply, gameId: number) =>
  hasNew(s, await loadPlays(s, readReply, gameId));

/** Makes the lineup of the team's previous game this game's. The server drops the plays that were recorded. */
export const restoreBaseballLineups =
  (side: LineupSide, gameId: number): WriteThunk<BaseballLineup[]> =>
  (dispatch, getState) =>
    dispatch(
      write(lineupSlices[side], {
        ...lineupWrite(gameId),
        ...replaceValues(lineupRecord(side, gameId), () => ['restored']),
        input: () => [],
        with: { sent: selectLineup(getState(), side).data, edited: [] },
        failureText: 'notSaved.restoredLineup',
        canRepeat: 'once',
        need: currentTeamId,
        async send(s, readReply, { mayBeStored, followUp }) {
          if (mayBeStored && (await hasNewPlays(s, readReply, gameId)))
            throw { code: 409, message: t('notSaved.newPlays') } satisfies ApiError;
          const path = side === 'us' ? '/restoreBaseballLineups' : '/restoreBaseballOpponentLineups';
          const { subject, data } = s.baseballGameSettings;
          const isComplete = subject !== gameId || data.useDH;
          const restored = await readReply.last<BaseballLineup[]>(get(eventPath(s, path, gameId)), () => isComplete);
          if (isComplete) return restored;
          // That game may have had a designated hitter.
          return changeLineup(s, readReply, side, gameId, { change: withoutDesignatedHitter, info: { followUp } });
        },
        then(entries, actions, _dispatch, s) {
          const { backupData } = selectLineup(s, side);
          actions.forgetLostPlaces(gameId, findLostPlaces(side, backupData, toLineupRows(entries)));
          void actions.reloadOwnChange(gameId);
        },
      }),
    );

function toEntry(row: LineupRow, side: LineupSide, gameId: number) {
  const { playerId, playerName, number, battingOrder, position } = row;
  const player = { Int64: playerId, Valid: playerId > 0 };
  const entry: Omit<BaseballLineupEntry, 'player'> = { gameId, playerName, number, battingOrder, position };
  return side === 'us' ? { player, ...entry } : { opponentPlayer: player, ...entry };
}

const putName = (s: RootState, gameId: number, entryId: number, { name, number }: NameAndNumber) =>
  put(eventPath(s, `/baseballLineups/${entryId}`, gameId), { playerName: name, number });

const loadLineup = (s: RootState, readReply: ReadReply, side: LineupSide, gameId: number) =>
  readReply<BaseballLineup[]>(get(eventPath(s, `/${lineupKeys[side]}`, gameId)));

/** Who is in the game, with the positions that they have by now. The lineup says where everybody started. */
const loadPlayersInGame = (s: RootState, readReply: ReadReply, side: LineupSide, gameId: number) =>
  readReply<BaseballLineup[]>(
    get(eventPath(s, `/${side === 'us' ? 'baseball' : 'baseballOpponent'}ReplaceablePlayers`, gameId)),
  );
const withPositionsOf = (players: readonly BaseballLineup[], rows: LineupRow[]) =>
  rows.map((row) => ({ ...row, position: (players.find(({ id }) => id === row.id) ?? row).position }));

const withNameOf = ({ playerName, number }: LineupRow, row: LineupRow): LineupRow => ({ ...row, playerName, number });

/** Renames the `stored` guests who have a new name among `rows`. Returns what is stored then. */
async function renameGuests(rows: LineupRow[], stored: LineupRow[], rename: (row: LineupRow) => Promise<unknown>) {
  const renamed = rows.filter(({ id, playerId, playerName, number }) => {
    const old = !playerId && stored.find((row) => row.id === id);
    return old && (old.playerName !== playerName || old.number !== number);
  });
  // Only once all have ended: a late one could undo a later save.
  for (const reply of await Promise.allSettled(renamed.map(rename)))
    if (reply.status === 'rejected') throw reply.reason;
  if (!renamed.length) return stored;
  return stored.map((row) => withNameOf(renamed.find(({ id }) => id === row.id) ?? row, row));
}

interface LineupChange {
  /** Gets the stored lineup, in which others may have changed something. */
  change: (stored: LineupRow[]) => LineupRow[];
  resetPlays?: boolean;
  info: MergeInfo & Pick<SendInfo, 'followUp'>;
  /** Gets the lineup as it is a little later. `isMerged`: others had saved at the same moment, and both changes are in it. */
  onFollowUp?: (stored: LineupRow[], now: { isMerged: boolean; isNewest: boolean }) => unknown;
}
/**
 * Changes the stored lineup, which the server only takes whole. It knows members by their id, but guests and placeholders
 * only by name and number. So those with a new name are renamed there first: else the stats of one could end up with
 * another. The rest is then put onto what is stored by that time.
 */
async function changeLineup(
  s: RootState,
  readReply: ReadReply,
  side: LineupSide,
  gameId: number,
  { change, resetPlays, info, onFollowUp }: LineupChange,
) {
  const toBody = (rows: LineupRow[]) => rows.map((row) => toEntry(row, side, gameId));
  const look = async () => toLineupRows(await loadLineup(s, readReply, side, gameId));
  const rename = (rows: LineupRow[], stored: LineupRow[]) =>
    renameGuests(rows, stored, ({ id, playerName, number }) =>
      readReply(ignoreNotFound(putName(s, gameId, id, { name: playerName, number }))),
    );
  const first = await readReply.first(look);
  const named = await rename(withDistinctNames(change(first), first), first);
  let [current, stored] = [first, first];
  if (named !== first) {
    current = await look();
    // The new names still count as changes: somebody's older copy can undo them.
    stored = current.map((row) => {
      const place = named.findIndex((it) => it.id === row.id && isSame(withNameOf(it, row), row));
      return withNameOf(first[place] ?? row, row);
    });
  }

  let latest: LineupRow[] = [];
  let isRepeated = false;
  async function send(changed: LineupRow[], before: LineupRow[], since?: FollowUp) {
    const rows = withDistinctNames(changed, before);
    const resets = resetPlays && !since && !(isRepeated && (await hasNewPlays(s, readReply, gameId)));
    const renamed = await rename(rows, isRepeated ? before : current);
    isRepeated = true;
    // If only names have changed, they are stored by now. The whole lineup could undo what others have just saved.
    if (!resets && isSame(toBody(rows), toBody(renamed))) {
      latest = renamed;
      return renamed;
    }
    const reply = put(eventPath(s, `/${lineupKeys[side]}?resetPlays=${!!resets}`, gameId), toBody(rows));
    if (!since) return reply;
    const entries = await readReply<BaseballLineup[]>(reply);
    latest = toLineupRows(entries);
    return entries;
  }
  return sendMerged<LineupRow[], BaseballLineup[]>({
    readReply,
    stored,
    async read() {
      latest = await look();
      return latest;
    },
    look,
    merge(now) {
      const rows = change(now);
      return isSame(toBody(rows), toBody(now)) ? now : rows;
    },
    send,
    unsent: (now) => now,
    partsOf: partsOfLineup,
    putBack: putLineupBack,
    toStored: toLineupRows,
    info: {
      ...info,
      followUp: (work) =>
        info.followUp(async (now) => {
          const merged = await work(now);
          if (now.isSignedIn()) onFollowUp?.(latest, { isMerged: !!merged, isNewest: now.isNewest() });
          return merged;
        }),
    },
  });
}

interface LineupEdit {
  original: LineupRow[];
  edited: LineupRow[];
  resetPlays?: boolean;
  /** `edited`, if the slice holds it: the reply then takes its place there. */
  sent?: LineupRow[];
}
/** A guest who is entered again has another key. */
const nameOf = ({ key, id, playerId, playerName, number }: LineupRow) =>
  id || playerId ? key : `${playerName} ${number}`;
const valuesOf = (rows: LineupRow[]) =>
  rows.flatMap((row) =>
    Object.entries(row).flatMap(([field, value]) =>
      field === 'key' ? [] : [[`players/${nameOf(row)}/${field}`, value] as const],
    ),
  );
/** Who gets a position, and that position: whoever gets it later takes the place of the first. */
const findPlaced = (original: LineupRow[], edited: LineupRow[]) =>
  edited
    .filter((row) => row.position && original.find(({ key }) => key === row.key)?.position !== row.position)
    .map((row) => [`players/${nameOf(row)}/position`, `positions/${row.position}`]);
/** Whether the game has given up the designated hitter since. */
function hasLostHitter(before: RootState, { baseballGameSettings }: RootState, gameId: number) {
  const { subject, isStored, data } = baseballGameSettings;
  return subject === gameId && isStored && before.baseballGameSettings.data.useDH && !data.useDH;
}
/** For a late save: what was saved since, or recorded by those `inGame`, stays, as it counts as changed after this. */
function mergeLateLineup(versions: LineupVersions, inGame: readonly BaseballLineup[]) {
  const now = withPositionsOf(inGame, versions.stored);
  const merged = mergeLineup({ ...versions, stored: now });
  const rows = mergeLineup({ ...versions, stored: merged, edited: now });
  // Whoever stays where they are keeps the position in which they began.
  return rows.map((row) => {
    const place = now.findIndex(({ id, position }) => id === row.id && position === row.position);
    return place < 0 ? row : { ...row, position: versions.stored[place]!.position };
  });
}
/**
 * Whether somebody else's lineup has taken the place of the one that the user has entered from nothing. `own`: that one, and
 * what they have saved since. They may also have given up the designated hitter.
 */
const isReplaced = (versions: LineupVersions, own: LineupRow[][]) =>
  isEnteredTwice(versions) &&
  !own.some((rows) => [rows, withoutDesignatedHitter(rows)].some((it) => keepsPlaces(versions.stored, it)));
/**
 * Whoever was added at once, and failed to save, isn't among the rows of the next save. So that leaves their "Retry" alone,
 * as it does each value that it doesn't change.
 */
const saveEdit =
  (
    side: LineupSide,
    gameId: number,
    { original, edited, resetPlays, sent }: LineupEdit,
  ): WriteThunk<BaseballLineup[]> =>
  (dispatch, getState, actions) => {
    let versions = { stored: original, original, edited };
    let saved = edited;
    const record = lineupRecord(side, gameId);
    const placed = findPlaced(original, edited);
    const names = [
      ...changedKeys(valuesOf(original), valuesOf(edited), ([name]) => name),
      ...placed.flat(),
      ...(sent ? ['players/edited'] : []),
      'restored',
    ];
    const recipe = replaceValues(record, () => names);

    const onFollowUp: LineupChange['onFollowUp'] = (stored, { isMerged, isNewest }) => {
      const lineup = selectLineup(getState(), side);
      const isShown = lineup.subject === gameId;
      if (!isShown && !isNewest) return; // what they have saved since isn't known here any more
      const own = [saved, ...(isShown ? lineup.sent.slice(lineup.sent.indexOf(edited) + 1) : [])];
      const isTaken = isReplaced({ stored, original: versions.stored, edited }, own);
      if (isShown && (isMerged || isTaken)) {
        dispatch(lineupSlices[side].LOAD_SUCCESS({ data: stored }));
        void actions.reloadOwnChange(gameId);
      }
      if (!isTaken) return;
      versions = { ...versions, stored }; // so that this is told once
      dispatch(tellOthersStays());
      const all = mergeLineup({ stored, original: [], edited: own.at(-1)! });
      if (isShown && !isSameLineup(all, stored))
        void dispatch(saveEdit(side, gameId, { original: stored, edited: all }));
    };

    return dispatch(
      write(lineupSlices[side], {
        ...lineupWrite(gameId),
        ...recipe,
        swaps: () => placed.map((pair) => pair.map((it) => `${record}/${it}`)),
        input: () => [edited, resetPlays],
        with: { sent, edited },
        failureText: 'notSaved.lineups',
        need: (s) => currentTeamId(s) && selectLineup(s, side).loaded && selectLineup(s, side).subject === gameId,
        async send(s, readReply, { undone, ...sendInfo }) {
          const hasUndone = undone.all().length > 0;
          const plays = hasUndone || sendInfo.mayBeStored ? await loadPlays(s, readReply, gameId) : [];
          // During the game, a position that is put back would count as a change on the field.
          const info = hasUndone && plays.length ? sendInfo : { ...sendInfo, undone };
          const isLate = sendInfo.mayBeStored && hasNew(s, plays);
          const inGame = isLate ? await loadPlayersInGame(s, readReply, side, gameId) : [];
          const isNewest = !isLate && recipe.latest(s, sendInfo).length === names.length;
          return changeLineup(s, readReply, side, gameId, {
            change(stored) {
              const withOthers = (rows: LineupRow[]) => withUndone(rows, info);
              versions = {
                stored,
                original: findOriginal(selectLineup(s, side), stored, original, withOthers),
                edited,
              };
              if (isNewest) return mergeLineup(versions);
              const adapt = hasLostHitter(s, getState(), gameId)
                ? withoutDesignatedHitter
                : (rows: LineupRow[]) => rows;
              versions = { stored: adapt(stored), original: adapt(versions.original), edited: adapt(edited) };
              return mergeLateLineup(versions, inGame);
            },
            resetPlays: resetPlays && !isLate,
            info,
            onFollowUp,
          });
        },
        then(entries, actions, scoped) {
          saved = toLineupRows(entries);
          actions.forgetLostPlaces(gameId, findLostPlaces(side, original, edited));
          scoped(tellOthersLineup(versions));
          void actions.fetchBaseballSubstitutionMembers(side, gameId);
          void actions.reloadOwnChange(gameId); // in a game that is being recorded, a new position counts as a play
        },
      }),
    );
  };
/** Saves the edited lineup. `resetPlays`: the recorded plays don't fit it any more, and go. */
export const updateBaseballLineups =
  (side: LineupSide, gameId: number, resetPlays = false): WriteThunk<BaseballLineup[]> =>
  async (dispatch, getState, _actions, { openFailures }) => {
    const lineup = selectLineup(getState(), side);
    const { data: edited, backupData: original } = lineup;
    if (!hasUnsavedRows(lineup) && !lineup.unconfirmed.length) return { ok: true, data: original };
    // Its user has seen the whole lineup, so a late "Retry" of an older one would change what they have left as it was.
    for (const [{ targets }, failure] of openFailures)
      if (targets.includes(`${lineupRecord(side, gameId)}/players/edited`)) failure.close();
    return dispatch(saveEdit(side, gameId, { original, edited, resetPlays, sent: edited }));
  };
/** Saves changed rows at once. They are in the lineup once the server has them. */
export const saveBaseballLineup =
  (side: LineupSide, gameId: number, edited: LineupRow[]): WriteThunk<BaseballLineup[]> =>
  (dispatch, getState) =>
    dispatch(saveEdit(side, gameId, { original: selectLineup(getState(), side).data, edited }));

const sides = ['us', 'opponent'] as const;
/** For the `overwrites` of a write that changes both lineups: every save of one names it too. */
export const wholeLineups = (gameId: number) => sides.map((side) => `${lineupRecord(side, gameId)}/restored`);
/** Whether somebody in the game's saved lineups only fields, because another player bats in their place. */
export async function hasDesignatedHitters(s: RootState, readReply: ReadReply, gameId: number) {
  const lineups = await Promise.all(sides.map((side) => loadLineup(s, readReply, side, gameId)));
  return lineups.some((lineup) => toLineupRows(lineup).some(({ isFP }) => isFP));
}
/**
 * Has everybody bat in the saved lineups. Only after the game's settings have given up the designated hitter, which resets
 * its plays: with plays, the new positions would count as changes during the game.
 */
export async function saveWithoutDesignatedHitters(
  s: RootState,
  readReply: ReadReply,
  gameId: number,
  followUp: SendInfo['followUp'],
) {
  for (const side of sides) {
    const reading = withLast(readReply, () => side === 'opponent');
    await changeLineup(s, reading, side, gameId, { change: withoutDesignatedHitter, info: { followUp } });
  }
}
/** The same for the loaded lineups. One that is still being set up is saved later. */
export const dropDesignatedHitters =
  (gameId: number): Thunk =>
  async (_dispatch, getState, actions) => {
    for (const side of sides) {
      const lineup = selectLineup(getState(), side);
      if (lineup.subject !== gameId) continue;
      if (hasUnsavedRows(lineup)) actions.setBaseballLineups(side, withoutDesignatedHitter(lineup.data));
      else await actions.fetchBaseballLineups(side, gameId);
    }
  };

/** Changes a player's name or number, or both, in a game that is being recorded. */
export const updateBaseballSingleLineup = (
  side: LineupSide,
  gameId: number,
  player: BaseballLineup,
  edited: NameAndNumber,
): WriteThunk<ChangedBaseballLineup> => {
  const { id, playerName, number } = player;
  const { key } = toLineupRow(player);
  const isRenamed = edited.name !== playerName.trim();
  const isRenumbered = edited.number !== number;
  const names = { name: `players/${key}/playerName`, number: `players/${key}/number` };
  const recipe = replaceValues(lineupRecord(side, gameId), () => [
    ...(isRenamed ? [names.name] : []),
    ...(isRenumbered ? [names.number] : []),
  ]);
  return write(lineupSlices[side], {
    when: () => isRenamed || isRenumbered,
    subject: () => gameId,
    input: () => [id, edited.name, edited.number],
    failureText: 'notSaved.lineups',
    ...recipe,
    changes: 'score',
    begin: 'UPDATE',
    need: (s) => currentTeamId(s) && id,
    async send(s, readReply, info) {
      const saved = await loadLineup(s, readReply, side, gameId);
      // A guest whom somebody has entered again since has another id, and may have the new name already.
      const isSameGuest = (entry: BaseballLineup) =>
        !entry.playerId &&
        !player.playerId &&
        [{ name: playerName, number }, edited].some(
          (it) => it.name.trim() === entry.playerName.trim() && it.number === entry.number,
        );
      const stored = saved.find((entry) => entry.id === id) ?? saved.find(isSameGuest);
      if (!stored) throw errors(404);
      const latest = recipe.latest(s, info);
      return putName(s, gameId, stored.id, {
        name: latest.includes(names.name) ? edited.name : stored.playerName,
        number: latest.includes(names.number) ? edited.number : stored.number,
      });
    },
    ok: 'RENAME',
    then(stored, actions) {
      void actions.reloadLastPlay(); // the field shows the name too
      if (stored.id === id) return;
      void actions.fetchBaseballReplaceablePlayers(side, gameId);
      void actions.fetchBaseballSubstitutionMembers(side, gameId);
    },
  });
};
