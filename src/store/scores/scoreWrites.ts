// The writes of the score slice. Those that send the score form go to the game that the form was filled for.
import type { EventRecord, LineupEntry, LineupMember, ScorePair, ScoreRecord, ScoreTotals } from '@/api/records';
import { del, get, post, put } from '@/api/rest';
import { t } from '@/i18n/t';
import { sportFamily } from '@/sports/families';
import { commonParseInt } from '@/utils/numbers';
import { ignoreNotFound } from '../kit/ignoreNotFound';
import type { ReadReply } from '../kit/request';
import type { RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { currentTeamId, eventPath } from '../shared/paths';
import { loadStats, type StatsType, toStatsBody } from './boxScoreRows';
import { type ResultPlayerSlot, type ScoreForm, scoreEdits, scoreForm } from './scoreForm';
import { score } from './scoreSlice';

const formGameId = (s: RootState) => s.scoreForm.data.gameId ?? 0;
const formPath = (s: RootState, path: string) => eventPath(s, path, formGameId(s));
const formWrite = {
  subject: formGameId,
  need: (s: RootState) => currentTeamId(s) && formGameId(s),
  record: (s: RootState) => `events/${formGameId(s)}/score`,
};
const formTarget = (s: RootState, field: string) => `${formWrite.record(s)}/${field}`;

const periodList = (s: RootState) => sportFamily(s.currentTeam).periodLists[0] ?? 'scores';

/** Saves the form's points of each period, inning or set. The server works out the totals. */
export const updateBoxScores = (): WriteThunk<ScorePair[]> =>
  write(score, {
    ...formWrite,
    input: (s) => [s.scoreForm.data[periodList(s)]],
    failureText: 'notSaved.score',
    overwrites: (s) => formTarget(s, 'periods'),
    begin: 'UPDATE',
    send: (s) =>
      put(
        formPath(s, '/boxScores'),
        s.scoreForm.data[periodList(s)].map((pair) => pair.map(commonParseInt)),
      ),
    ok: 'UPDATE_SCOREBOARD_SUCCESS',
    then(_, actions, dispatch, s) {
      const { gameId, scores, boxScores } = s.scoreForm.data;
      dispatch(scoreForm.MARK_SAVED({ gameId, saved: { scores, boxScores } }));
      return actions.fetchScoreWithEvents(formGameId(s));
    },
  });

const totalsFields = [
  'us',
  'opponent',
  'penaltyShootout',
  'usPenaltyShootout',
  'opponentPenaltyShootout',
  'extraTime',
  'recap',
] as const;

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

/** The stored score with the form's edits, of which `isWanted` can leave some out. */
async function readEdited(s: RootState, readReply: ReadReply, isWanted = (_field: string) => true) {
  const stored = await readReply<ScoreRecord>(get(formPath(s, '/score')));
  const edits = Object.entries(editedTotals(s.scoreForm)).filter(([field]) => isWanted(field));
  return { ...stored, ...Object.fromEntries(edits) } as ScoreRecord;
}

/**
 * Saves the form's totals, extra time, shoot-out, recap and result players. The server takes them only together, so the
 * score is read first and only the edited ones are changed: a recap can't undo a goal that was entered meanwhile.
 */
export function updateExtraScore(recapPushNotification = false): WriteThunk<ScoreRecord> {
  const send = (s: RootState, record: ScoreRecord) =>
    put(formPath(s, `/scores/${record.id}`), toTotals(record, recapPushNotification));
  return write(score, {
    ...formWrite,
    input: (s) => [JSON.stringify(editedTotals(s.scoreForm)), recapPushNotification],
    failureText: recapPushNotification ? 'notSaved.recap' : 'notSaved.score',
    overwrites: (s) => Object.keys(editedTotals(s.scoreForm)).map((field) => formTarget(s, field)),
    begin: 'UPDATE',
    send: async (s, readReply) => send(s, await readEdited(s, readReply)),
    resend: async (s, readReply, { targets }) =>
      send(s, await readEdited(s, readReply, (field) => targets.includes(formTarget(s, field)))),
    then(_, actions, dispatch, s) {
      dispatch(scoreForm.MARK_SAVED({ gameId: formGameId(s), saved: editedTotals(s.scoreForm) as object }));
      actions.fetchScoreWithEvents(formGameId(s));
    },
  });
}

const statsWrites = {
  batting: { path: '/boxScoreBattings', ok: 'UPDATE_BATTING_SUCCESS' },
  pitching: { path: '/boxScorePitchings', ok: 'UPDATE_PITCHING_SUCCESS' },
  fielding: { path: '/boxScoreFieldings', ok: 'UPDATE_FIELDING_SUCCESS' },
} as const;

/** Saves the form's rows of one kind. The rows of the other kinds stay as they were typed. */
const updateStats =
  (type: StatsType): WriteThunk =>
  (dispatch, getState) =>
    dispatch(
      write(score, {
        ...formWrite,
        input: (s) => [s.scoreForm.data.stats?.[type]],
        failureText: 'notSaved.score',
        overwrites: (s) => formTarget(s, type),
        begin: 'UPDATE',
        send: (s) => put(formPath(s, statsWrites[type].path), toStatsBody(s.scoreForm.data.stats ?? loadStats(), type)),
        ok: statsWrites[type].ok,
        then(_, actions, scoped, before) {
          const { gameId, stats = loadStats() } = before.scoreForm.data;
          const { score: stored, scoreForm: form } = getState();
          const saved = { stats: { ...(form.original.stats ?? stats), [type]: stats[type] } };
          scoped(scoreForm.MARK_SAVED({ gameId, saved }));
          if (stored.data && stored.subject === gameId) actions.syncScoreFormData(stored.data);
        },
      }),
    );
export const updateBaseballBoxScoreBatting = () => updateStats('batting');
export const updateBaseballBoxScorePitching = () => updateStats('pitching');
export const updateBaseballBoxScoreFielding = () => updateStats('fielding');

type ScoreId = Pick<ScoreRecord, 'id' | 'gameId'>;
const scorePath = (s: RootState, { id, gameId }: ScoreId, path: string) => eventPath(s, `/scores/${id}${path}`, gameId);
const lineupsWrite = ({ gameId }: ScoreId) =>
  ({
    subject: () => gameId,
    record: () => `events/${gameId}/score`,
    begin: 'UPDATE',
    ok: 'UPDATE_LINEUPS_SUCCESS',
  }) as const;

/** Makes the members who are selected in `teamMembers` the lineup of this score. Resolves once the score is reloaded. */
export const updateLineups = (of: ScoreId): WriteThunk<LineupEntry[]> =>
  write(score, {
    ...lineupsWrite(of),
    input: (s) => [s.teamMembers.data],
    failureText: 'notSaved.lineups',
    overwrites: () => `events/${of.gameId}/score/lineups`,
    need: (s) => currentTeamId(s) && s.teamMembers.loaded,
    send(s) {
      const selected = Object.values(s.teamMembers.data).flatMap((rows) => rows.filter((row) => row.selected));
      const members = selected.map(({ id, userId }): LineupMember => ({ id: userId, teamMemberId: id }));
      return put(scorePath(s, of, '/lineups'), members);
    },
    then: (_, actions) => actions.reloadScore(of.gameId),
  });

export const deleteLineups = (of: ScoreId, entries: readonly LineupEntry[]): WriteThunk<LineupEntry[]> =>
  write(score, {
    ...lineupsWrite(of),
    input: () => entries.map(({ id }) => id),
    failureText: () => t('notDeleted.named', { name: entries.map(({ userName }) => userName).join(', ') }),
    need: currentTeamId,
    send: (s) =>
      del(
        scorePath(s, of, '/lineups'),
        entries.map((entry) => ({ ...entry, selected: true })),
      ),
    then: (_, actions) => actions.reloadScore(of.gameId),
  });

/** Asks the server to tell the team of the loaded score. A failure is ignored: the score itself is saved. */
export const notifyScoreUpdated = (): Thunk => async (_, getState) => {
  const state = getState();
  if (currentTeamId(state) && state.score.data?.id)
    await post(scorePath(state, state.score.data, '/notify')).catch(() => {});
};

export const deleteScore = ({ id, title }: Pick<EventRecord, 'id' | 'title'>): WriteThunk =>
  write(score, {
    subject: () => id,
    input: () => [],
    failureText: () => t('notDeleted.score', { title }),
    record: () => `events/${id}/score`,
    overwrites: () => `events/${id}/score`,
    begin: 'DELETE',
    need: currentTeamId,
    send: (s) => del(eventPath(s, '/score', id)),
    resend: (s) => ignoreNotFound(del(eventPath(s, '/score', id))),
    then(_, actions) {
      actions.fetchScores();
      actions.reloadGame(id);
      actions.fetchRecentEndGames();
      actions.fetchRecentCreatedFinalScore();
      actions.fetchStats();
    },
  });
