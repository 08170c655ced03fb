// The writes of the score slice. Those that send the score form go to the game that the form was filled for.
import { isPassing } from '@/api/errors';
import type {
  BoxScores,
  EventRecord,
  LineupEntry,
  LineupMember,
  ScorePair,
  ScoreRecord,
  ScoreTotals,
  TeamMemberRecord,
} from '@/api/records';
import { del, post, put } from '@/api/rest';
import { t } from '@/i18n/t';
import { periodListOf } from '@/sports/families';
import { commonParseInt } from '@/utils/numbers';
import { putPartsBack } from '../kit/changes';
import { withdrawFailed, withSwapped } from '../kit/otherWrites';
import type { ReadReply } from '../kit/request';
import type { RequestContext } from '../kit/requestContext';
import { sendMerged } from '../kit/sendMerged';
import { findSentForm } from '../kit/sentForms';
import { applyTicks, type Tick } from '../kit/ticks';
import type { Actions, Dispatch, RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { deleteRecord, replaceRows, replaceValues } from '../kit/writeRecipes';
import { notDeletedText } from '../shared/failureTexts';
import { type RunsBefore, withKeptRuns } from '../shared/keptRuns';
import { currentTeamId, eventPath } from '../shared/paths';
import { lineupsRecord, scoreRecord } from '../shared/recordNames';
import { playsOfGame } from '../shared/selectors';
import { readOrCreateScore, readStoredScore, scoreDeleted } from '../shared/storedScore';
import {
  figuresIn,
  findRemovedPlayers,
  findTypedRows,
  loadStats,
  playerPart,
  type StatRow,
  type StatsType,
  statsTypes,
  toStatsBody,
  typedFigures,
  typedParts,
  withTypedStats,
} from './boxScoreRows';
import { knowResult } from './knownResults';
import { tellRemovedStats } from './removedStats';
import { forgetReplaced, resultTarget, tellReplaced } from './replacedEntries';
import { noteFigure } from './replacedFigures';
import { isTypedResult, notePeriods, noteResult, noteTypedResult, putResultBack, resultOf } from './replacedResults';
import {
  editedPeriodParts,
  inHalvesOf,
  isShootoutPutBack,
  type ResultPlayerSlot,
  removedPeriodParts,
  type ScoreForm,
  scoreEdits,
  scoreForm,
  shootoutOf,
  toCount,
  totalsFields,
  withEditedPeriods,
  withEditedRecap,
  withoutReplaced,
  withPutBack,
} from './scoreForm';
import { forgetSentScoreForm, keepSentScoreForm } from './scoreFormActions';
import { score } from './scoreSlice';
import { chooseResult, countsIn, type Result } from './twoResults';

const formGameId = (s: RootState) => s.scoreForm.data.gameId ?? 0;
const formPath = (s: RootState, path: string) => eventPath(s, path, formGameId(s));
/** One of the form's writes has not only read the score, but sent something. That may be stored although no reply came. */
const maybeStoredForms = new WeakSet<ScoreForm>();
function putForm(s: RootState, path: string, body: object) {
  maybeStoredForms.add(s.scoreForm);
  return put(formPath(s, path), body);
}
const formWrite = {
  subject: formGameId,
  need: (s: RootState) => currentTeamId(s) && formGameId(s),
  form: 'scoreForm.data',
  changes: 'score',
  otherwise(error: unknown, _actions: Actions, dispatch: Dispatch, { scoreForm: sent }: RootState) {
    const note = maybeStoredForms.has(sent) ? keepSentScoreForm : forgetSentScoreForm;
    if (isPassing(error)) dispatch(note(sent));
  },
} as const;
const formRecord = (s: RootState) => scoreRecord(formGameId(s));
const readFormScore = (s: RootState, readReply: ReadReply) =>
  readOrCreateScore(s, readReply, formGameId(s), s.scoreForm.data.id);
const formTarget = (s: RootState, field: string) => `${formRecord(s)}/${field}`;

/** The server has these values now, so they are no longer unsaved. */
const markSaved =
  ({ key, data }: ScoreForm, sent: Partial<ScoreForm['data']>): Thunk<void> =>
  (dispatch, getState, actions, context) => {
    // The record lacks what another write of the form is still saving. A form that was opened again goes on from that. It
    // may also lack players for whom something was typed since: the open form tells that, and then takes it.
    const isComplete = !sent.stats && !findSentForm(context, 'scoreForm', data.gameId);
    const record = isComplete ? getState().score.data : undefined;
    dispatch(scoreForm.MARK_SAVED({ key, sent, record, isOfRequest: true }));
    actions.change(`unsavedScoreBoards.${data.gameId}.scoreForm`, undefined);
  };

const toPeriodsBody = (periods: readonly ScorePair[]) =>
  periods.map(([us, opponent]): ScorePair => [commonParseInt(us), commonParseInt(opponent)]);

const periodParts = (s: RootState) => editedPeriodParts(s.scoreForm, periodListOf(s.currentTeam));

function savePeriods(context: RequestContext, runsBefore?: RunsBefore): WriteThunk<ScorePair[]> {
  let first: ScoreRecord | undefined;
  /** Who bats first, as it was read last. */
  let latter: boolean | undefined;
  /** What others had saved of the periods that are edited here, by period. */
  const others: ScorePair[] = [];
  let entered: ScorePair[] = [];
  /** Its user has typed this result since the save failed. The server makes a new one of the periods. */
  let newerResult: ScoreRecord | undefined;
  return write(score, {
    ...formWrite,
    input: (s) => [s.scoreForm.data[periodListOf(s.currentTeam)]],
    failureText: 'notSaved.score',
    ...replaceValues(formRecord, periodParts),
    // Whoever has corrected a removed period since wants to keep it.
    swaps: (s) =>
      removedPeriodParts(s.scoreForm, periodListOf(s.currentTeam)).map((parts) => parts.map((it) => formTarget(s, it))),
    canRepeat: 'often',
    isAwaited: true,
    begin: 'UPDATE',
    async send(s, readReply, { targets, mayBeStored, undone }) {
      const list = periodListOf(s.currentTeam);
      const rest = withoutReplaced(s.scoreForm, list, (part) => targets.includes(formTarget(s, part)));
      const own = mayBeStored ? { ...rest, lost: [...(rest.lost ?? []), rest.data] } : rest;
      const periodsOf = (record: ScoreRecord) => record[list] ?? [];
      let isStored = false;
      const saved = await sendMerged<ScoreRecord, ScorePair[]>({
        readReply,
        look: async () => withKeptRuns(await readFormScore(s, readReply), runsBefore?.()),
        async read() {
          const record = await readFormScore(s, readReply);
          const stored = withKeptRuns(record, runsBefore?.());
          isStored = stored === record && !record.new; // the save of an empty result is its first
          // An earlier attempt has put it back after all, or another scorer has typed one since.
          if (newerResult && isTypedResult(s, stored)) {
            newerResult = undefined;
            forgetReplaced(context, resultTarget(formGameId(s)));
          }
          latter = stored.latter;
          return stored;
        },
        merge(stored) {
          first ??= stored;
          const periods = periodsOf(stored);
          const form = withPutBack(inHalvesOf(stored, own), periods);
          const withOwn = (it: readonly ScorePair[]) =>
            toPeriodsBody(withEditedPeriods(it, form.data[list], form.original[list]));
          const merged = withOwn(periods);
          // It may be sent again for a while. What another scorer has entered since the first time is newer.
          const before = first.latter === stored.latter ? first[list] : undefined;
          entered = withOwn(before ?? periods);
          if (!before) others.length = 0; // who bats first has changed, which drops the innings
          notePeriods(context, s, stored, { own: entered, form, others });
          if (!before) return { ...stored, [list]: merged };
          const kept = (it: readonly ScorePair[]) => it.slice(0, merged.length); // the form may have deleted one
          return { ...stored, [list]: toPeriodsBody(withEditedPeriods(merged, kept(periods), kept(before))) };
        },
        send(record, stored) {
          const periods = periodsOf(record);
          const result = resultOf(s, periods, stored.latter);
          if (result) {
            if (noteTypedResult(context, s, stored, result)) newerResult = stored;
            context.dispatch(knowResult(formGameId(s), result));
          }
          return putForm(s, '/boxScores', periods);
        },
        unsent: (stored) => (isStored ? periodsOf(stored) : undefined),
        // Each side's points of each period. None are like 0: whoever enters the first ones of a period makes the other
        // side's 0, and the server puts an empty period where a regular one was deleted.
        partsOf: (record) => periodsOf(record).flatMap((pair) => pair.map((points) => points || undefined)),
        // If another team bats first by now, the innings may have changed places.
        putBack: (now, before, after) =>
          [before, after].every((it) => !it.latter === !now.latter)
            ? { ...now, [list]: putPartsBack(periodsOf(now), periodsOf(before), periodsOf(after)) }
            : now,
        info: { undone },
      });
      if (newerResult) {
        await readReply.last(putResultBack(s, newerResult));
        forgetReplaced(context, resultTarget(formGameId(s)));
      }
      return saved;
    },
    ok: 'UPDATE_SCOREBOARD_SUCCESS',
    then(stored, actions, dispatch, s) {
      const { data, original } = s.scoreForm;
      const gameId = formGameId(s);
      // The page may not have loaded since that was saved, and the open form follows it.
      dispatch(score.KEEP_HALF({ gameId, latter }));
      dispatch(markSaved(s.scoreForm, { scores: data.scores, boxScores: data.boxScores }));
      const list = periodListOf(s.currentTeam);
      const isCounted = s.baseballPlays.data.length > 0; // each play may change the innings
      const isKept = data[list].length >= original[list].length && !isCounted;
      // What was kept, because more was counted or another scorer's is newer, can't be lost again.
      const found = Object.assign([...(runsBefore?.()?.scores ?? first?.[list] ?? [])], others);
      const before = withEditedPeriods(entered, found, stored);
      const saved = { gameId, latter: first?.latter, before, periods: entered, at: Date.now() };
      dispatch(score.KEEP_SAVED({ saved: isKept ? saved : undefined }));
      const sent = periodParts(s).map((part) => formTarget(s, part));
      dispatch(tellReplaced([formTarget(s, 'periods')], { latter, [list]: stored }, sent));
      const result = resultOf(s, stored, latter);
      if (result) dispatch(tellReplaced([resultTarget(gameId)], result));
      return actions.showSavedResult(gameId); // for the totals
    },
  });
}

/** Saves the form's points of each period, inning or set. The server works out the totals. */
export const updateBoxScores =
  (runsBefore?: RunsBefore): WriteThunk<ScorePair[]> =>
  (dispatch, getState, _actions, context) => {
    const s = getState();
    const targets = periodParts(s).map((part) => formTarget(s, part));
    withdrawFailed(context, withSwapped(context, currentTeamId(s), targets));
    dispatch(scoreForm.KEEP_SENT_PERIODS({ isOfRequest: true }));
    return dispatch(savePeriods(context, runsBefore));
  };

function editedTotals(form: ScoreForm) {
  const { fields, resultPlayers } = scoreEdits(form);
  const edited = totalsFields.filter((field) => field in fields).map((field) => [field, fields[field]]);
  return { ...Object.fromEntries(edited), ...resultPlayers } as Partial<ScoreRecord>;
}

function toTotals(record: ScoreRecord, recapPushNotification: boolean): ScoreTotals {
  const player = (slot: ResultPlayerSlot) => record[slot]?.Int64 ?? 0;
  return {
    us: commonParseInt(record.us),
    opponent: commonParseInt(record.opponent),
    penaltyShootout: !!record.penaltyShootout,
    usPenaltyShootout: commonParseInt(record.usPenaltyShootout),
    opponentPenaltyShootout: commonParseInt(record.opponentPenaltyShootout),
    extraTime: !!record.extraTime,
    recap: record.recap ?? '',
    win: player('win'),
    loss: player('loss'),
    save: player('save'),
    gameWinningRBI: player('gameWinningRBI'),
    withoutScoreCalculation: true,
    recapPushNotification,
  };
}

/** The first attempt at each recap that was sent to be pushed to the team. That may have happened although no reply came. */
const maybePushed = new WeakSet<RootState>();

/**
 * Saves the form's totals, extra time, shoot-out, recap and result players. The server takes them only together, so the
 * score is read first and only the edited ones are changed: a recap can't undo a goal that was entered meanwhile.
 */
function saveTotals(
  context: RequestContext,
  recapPushNotification: boolean,
  onSaved?: (saved: ScoreRecord) => void,
): WriteThunk<ScoreRecord> {
  let first: Result | undefined;
  return write(score, {
    ...formWrite,
    input: ({ scoreForm }) => [recapPushNotification ? scoreForm.data.recap : JSON.stringify(editedTotals(scoreForm))],
    failureText: recapPushNotification ? 'notSaved.recap' : 'notSaved.score',
    ...replaceValues(formRecord, (s) => [
      ...(recapPushNotification ? ['recap/push'] : []),
      ...Object.keys(editedTotals(s.scoreForm)),
    ]),
    canRepeat: !recapPushNotification && 'often', // each recap that arrives is pushed to the team
    begin: 'UPDATE',
    send(s, readReply, { targets, attempts: [firstAttempt], undone }) {
      const edits = Object.fromEntries(
        Object.entries(editedTotals(s.scoreForm))
          .filter(([field]) => targets.includes(formTarget(s, field)))
          .map(([field, value]) => [field, toCount(field, value)]),
      );
      let notifies = recapPushNotification;
      return sendMerged({
        readReply,
        info: { undone },
        read: () => readFormScore(s, readReply),
        merge(stored) {
          const recap = 'recap' in edits && { recap: withEditedRecap(stored.recap, s.scoreForm) };
          const merged = { ...stored, ...edits, ...recap };
          if (!('usPenaltyShootout' in edits))
            return isShootoutPutBack(s.scoreForm, stored) ? { ...merged, ...shootoutOf(s.scoreForm.data) } : merged;
          first ??= shootoutOf(stored);
          const opened = { ...stored, ...shootoutOf(s.scoreForm.original) };
          const goals = countsIn(stored).slice(0, 2); // they may have changed since
          const results = context.getState().knownResults[stored.gameId] ?? [];
          const shootouts = results.map(([, , ...shootout]) => shootout).filter((it) => it.length);
          const known = [countsIn(opened), ...shootouts.map((it) => [...goals, ...it])];
          const typed = { stored, typed: merged, merged };
          const choice = chooseResult<Result>({ opened, first: { ...stored, ...first }, ...typed, known });
          const entries = { stored, own: merged, sent: choice.result, isOthers: choice.isTold };
          noteResult(context, formTarget(s, 'usPenaltyShootout'), entries);
          return { ...merged, ...shootoutOf(choice.result) };
        },
        send(record) {
          const body = toTotals(record, notifies);
          if (notifies) maybePushed.add(firstAttempt);
          notifies = false; // once is enough
          return putForm(s, `/scores/${record.id}`, body);
        },
        // Whoever has written the recap in the wizard, which tells nobody, saves it here unchanged to tell the team.
        unsent: (stored) => (stored.new || (notifies && !maybePushed.has(firstAttempt)) ? undefined : stored),
      });
    },
    then(saved, _actions, dispatch, s) {
      dispatch(markSaved(s.scoreForm, editedTotals(s.scoreForm) as object));
      const sent = Object.keys(editedTotals(s.scoreForm)).map((field) => formTarget(s, field));
      dispatch(tellReplaced([formTarget(s, 'usPenaltyShootout')], saved, sent));
      onSaved?.(saved);
    },
    otherwise(error, actions, dispatch, s) {
      formWrite.otherwise(error, actions, dispatch, s);
      const { data } = s.scoreForm;
      if (isPassing(error)) dispatch(knowResult(data.gameId!, data)); // it may be stored
    },
  });
}
export const updateExtraScore =
  (recapPushNotification = false, onSaved?: (saved: ScoreRecord) => void): WriteThunk<ScoreRecord> =>
  (dispatch, _getState, _actions, context) =>
    dispatch(saveTotals(context, recapPushNotification, onSaved));

const statsPaths: Record<StatsType, string> = {
  batting: '/boxScoreBattings',
  pitching: '/boxScorePitchings',
  fielding: '/boxScoreFieldings',
};

/**
 * Saves the form's stat rows of these kinds, one kind after another. The server takes a kind's rows only together, for
 * both teams. So the score is read first and only what was typed is changed: somebody else may enter the opponent's.
 */
const saveStats =
  (types: readonly StatsType[], removed?: StatRow): WriteThunk<BoxScores> =>
  (dispatch, getState, _actions, context) =>
    dispatch(
      write(score, {
        ...formWrite,
        input: (s) => [removed?.playerId, ...types, ...types.map((type) => s.scoreForm.data.stats?.[type])],
        failureText({ scoreForm: { data, original } }) {
          if (removed) return notDeletedText(removed.playerName);
          // An earlier save, from which this form has gone on, may have stored some of them meanwhile.
          const { data: loaded } = getState().score;
          const stats = loaded?.gameId === data.gameId ? loaded?.stats : original.stats;
          const typed = stats && withTypedStats(stats, data.stats, original.stats);
          const rows = types.flatMap((type) => findTypedRows(type, typed, stats));
          const names = [...new Set(rows.map(({ playerName }) => playerName.trim()))].join(t('comma'));
          return names ? t('notSaved.statsOf', { names }) : t('notSaved.playerStats');
        },
        // A later save of these figures replaces them, but not that a player is taken out with all of theirs.
        ...replaceValues(formRecord, ({ scoreForm: { data, original } }) => [
          ...typedParts(types, data.stats, original.stats),
          ...(removed ? types.map((type) => playerPart(type, removed)) : []),
        ]),
        begin: 'UPDATE',
        send(s, readReply, { targets, undone }) {
          const { data, original, rivalFigures } = s.scoreForm;
          // If it is recorded here, its plays change the stats too.
          const isRecorded = (playsOfGame(getState(), formGameId(s))?.lastPlay.current.id ?? 0) > 0;
          const isOwn = (part: string) => targets.includes(formTarget(s, part)); // no later save has replaced it
          const kinds = types.filter((type) => targets.some((it) => it.startsWith(formTarget(s, type))));
          return sendMerged({
            readReply,
            read: async () => loadStats((await readFormScore(s, readReply)).stats),
            merge(stored) {
              const figures = typedFigures(stored, data.stats, original.stats).filter(({ part }) => isOwn(part));
              for (const it of isRecorded ? [] : figures)
                noteFigure(context, formTarget(s, it.part), it, rivalFigures?.[it.part]);
              return withTypedStats(stored, data.stats, original.stats, ({ part, typed }) =>
                isOwn(part) ? typed : undefined,
              );
            },
            async send(rows) {
              let saved: BoxScores = rows;
              for (const type of kinds) {
                const body = toStatsBody(rows, type).filter(({ playerId }) => playerId !== removed?.playerId);
                const sent = putForm(s, statsPaths[type], body);
                saved = { ...saved, [type]: await readReply.last(sent, () => type === kinds.at(-1)) };
              }
              return saved;
            },
            unsent: (rows) => (removed ? undefined : rows),
            partsOf: (rows) => figuresIn(kinds, rows),
            info: { undone },
          });
        },
        ok: 'UPDATE_STATS_SUCCESS',
        then(rows, _actions, scoped, s) {
          const { scoreForm: sent } = s;
          const { data, key } = getState().scoreForm;
          /** The open form has told it already if it no longer has them. */
          const isTold = (playerId: number) =>
            key === sent.key && !types.some((type) => data.stats?.[type].some((row) => row.playerId === playerId));
          const others = findRemovedPlayers(types, rows, sent).filter(({ playerId }) => playerId !== removed?.playerId);
          scoped(tellRemovedStats(others.filter(({ playerId }) => !isTold(playerId))));
          const { stats = loadStats() } = getState().scoreForm.original;
          const typed = withTypedStats(stats, sent.data.stats, sent.original.stats);
          const saved = Object.fromEntries(types.map((type) => [type, typed[type]]));
          scoped(markSaved(sent, { stats: { ...stats, ...saved } }));
          const parts = typedParts(types, sent.data.stats, sent.original.stats).map((part) => formTarget(s, part));
          scoped(tellReplaced(parts, { stats: rows }));
        },
      }),
    );

/** Names all that the form has edited. */
const editedParts = (s: RootState) => {
  const { data, original } = s.scoreForm;
  return [
    ...periodParts(s),
    ...Object.keys(editedTotals(s.scoreForm)),
    ...typedParts(statsTypes, data.stats, original.stats),
  ];
};

/**
 * What the form has sent before and failed to save is no longer stored by its "Retry" if the user has put it back since, or
 * if it is among these `parts`, which are sent anew or given up. The form may have been opened again meanwhile.
 */
export const withdrawEarlierSaves =
  (parts: readonly string[] = []): Thunk<void> =>
  (_dispatch, getState, _actions, context) => {
    const s = getState();
    const kept = editedParts(s).filter((part) => !parts.includes(part));
    const earlier = [...context.openFailures.keys()].filter((it) => it.sentFrom.scoreForm.key === s.scoreForm.key);
    const withdrawn = earlier.flatMap((it) => editedParts(it.sentFrom)).filter((part) => !kept.includes(part));
    withdrawFailed(
      context,
      withdrawn.map((part) => formTarget(s, part)),
      earlier,
    );
  };

/**
 * For a user who gives up what they have entered on a scoreboard: "Retry" no longer offers it either. It still does a recap,
 * and taking a player out of the stats.
 */
export const dropFailedScoreBoard =
  (): Thunk<void> =>
  (dispatch, getState, _actions, { openFailures }) => {
    const s = getState();
    dispatch(withdrawEarlierSaves(editedParts(s).filter((part) => part !== 'recap')));
    for (const [{ form, kind, sentFrom, targets }, { close }] of openFailures) {
      const isEmpty = form?.key === 'scoreForm' && !targets.length; // it would still store a new game's result
      if (sentFrom.scoreForm.key === s.scoreForm.key && (isEmpty || kind.startsWith('gameMvp/UPDATE_ALL/'))) close();
    }
  };

/** Saves those of these kinds of stats in which something was typed, in this order. */
export const updateBaseballBoxScores =
  (types: readonly StatsType[]): WriteThunk =>
  async (dispatch, getState) => {
    const { data, original } = getState().scoreForm;
    dispatch(withdrawEarlierSaves(typedParts(types, data.stats, original.stats)));
    const edited = types.filter((type) => findTypedRows(type, data.stats, original.stats).length);
    return edited.length ? dispatch(saveStats(edited)) : { ok: true, data: undefined };
  };
/** Takes a player out of one kind of stats. What was typed for the others of that kind by then is saved too. */
export const deleteBaseballPlayerStats = (type: StatsType, row: StatRow) => saveStats([type], row);

type ScoreId = Pick<ScoreRecord, 'id' | 'gameId'>;
const scorePath = (s: RootState, { id, gameId }: ScoreId, path: string) => eventPath(s, `/scores/${id}${path}`, gameId);
const lineupsWrite = ({ gameId }: ScoreId) =>
  ({
    subject: () => gameId,
    record: () => scoreRecord(gameId),
    need: currentTeamId,
    changes: 'score',
    begin: 'UPDATE',
    ok: 'UPDATE_LINEUPS_SUCCESS',
    then: (_: unknown, actions: Actions) => actions.showSavedScore(gameId),
  }) as const;

/** A team member who was ticked or unticked for a lineup. */
type LineupTick = Tick<Pick<TeamMemberRecord, 'id' | 'userName'> & Partial<TeamMemberRecord>>;

const idOf = ({ id }: { id: number }) => id;

/** Adds those who were ticked to the `lineups`, and takes out the others. Resolves once the score is reloaded. */
export const updateLineups = (
  { lineups = [], ...of }: ScoreId & Partial<Pick<ScoreRecord, 'lineups'>>,
  ticks: readonly LineupTick[],
): WriteThunk<LineupEntry[]> => {
  const name = lineupsRecord(of.gameId);
  const changes = { original: ticks.filter((it) => !it.selected), edited: ticks.filter((it) => it.selected) };
  const known = [...lineups.map(({ teamMemberId }) => teamMemberId), ...ticks.map(idOf)];
  return write(score, {
    ...replaceRows(name, () => changes, idOf),
    ...lineupsWrite(of),
    input: () => ticks.flatMap(({ id, selected }) => [id, selected]),
    with: { members: ticks },
    failureText: 'notSaved.lineups',
    canRepeat: 'often',
    async send(s, readReply, info) {
      const isOwn = ({ id }: { id: number }) => info.targets.includes(`${name}/${id}`); // no later save has replaced it
      const own = ticks.filter(isOwn).map(({ id, userId = 0, selected }) => ({ id, userId, selected }));
      let saved: LineupEntry[] = [];
      let scoreId = of.id;
      return sendMerged({
        readReply,
        async read() {
          ({ id: scoreId, lineups: saved = [] } = await readOrCreateScore(s, readReply, of.gameId, scoreId));
          return saved.map(({ teamMemberId: id, userId }) => ({ id, userId }));
        },
        merge(stored) {
          // The "Retry" of an older swap has added them since, and this one has swapped in somebody else.
          const replaced = stored.filter((row) => isOwn(row) && !known.includes(row.id));
          return applyTicks(stored, [...own, ...replaced.map((row) => ({ ...row, selected: false }))]) ?? stored;
        },
        async send(rows) {
          const members = rows.map(({ id, userId }): LineupMember => ({ id: userId, teamMemberId: id }));
          return put(scorePath(s, { ...of, id: scoreId }, '/lineups'), members);
        },
        unsent: () => saved,
        partsOf: (rows) => Object.fromEntries(rows.map(({ id }) => [id, true])),
        info,
      });
    },
  });
};

export const deleteLineups = (of: ScoreId, entries: readonly LineupEntry[]): WriteThunk<LineupEntry[]> =>
  write(score, {
    ...replaceValues(lineupsRecord(of.gameId), () => entries.map(({ teamMemberId }) => teamMemberId)),
    ...lineupsWrite(of),
    input: () => entries.map(({ id }) => id),
    failureText: () => t('notDeleted.named', { name: entries.map(({ userName }) => userName).join(', ') }),
    deletes: true,
    send: (s) =>
      del(
        scorePath(s, of, '/lineups'),
        entries.map((entry) => ({ ...entry, selected: true })),
      ),
  });

/** Asks the server to tell the team of the loaded score. A failure is ignored: the score itself is saved. */
export const notifyScoreUpdated = (): Thunk => async (_, getState) => {
  const state = getState();
  if (currentTeamId(state) && state.score.data?.id)
    await post(scorePath(state, state.score.data, '/notify')).catch(() => {});
};

/**
 * Deletes the score of this id, or without one the score that the game has. The request names only the game, so it isn't
 * sent if somebody has begun a new score meanwhile.
 */
export function deleteScore({ id, title }: Pick<EventRecord, 'id' | 'title'>, scoreId?: number): WriteThunk {
  let deletedId = scoreId;
  let storedId = 0;
  return write(score, {
    subject: () => id,
    failureText: () => t('notDeleted.score', { title }),
    ...deleteRecord('score', scoreRecord(id)),
    begin: 'DELETE',
    need: currentTeamId,
    async send(s, readReply) {
      storedId = (await readStoredScore(s, readReply, id)).id;
      deletedId ??= storedId;
      if (storedId !== deletedId) throw scoreDeleted();
      return del(eventPath(s, '/score', id));
    },
    then(_, actions) {
      if (storedId && storedId !== deletedId) return; // what is unsaved there belongs to the new score
      // It would show up in a new score of the game.
      actions.discardScoreForm(id);
      actions.discardMvpForm(id);
    },
  });
}
