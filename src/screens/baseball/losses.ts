// What has been entered for a baseball game and would be lost by what the user is about to do, in words.
import { t } from '@/i18n/t';
import { type Losses, nameMvps, nameStats } from '@/screens/shared/scores/losses';
import type { LineupRow } from '@/store/baseball/lineupRows';
import { findLostPlaces, hasUnsavedRows, type LineupSide, selectLineup } from '@/store/baseball/lineups';
import type { RootState } from '@/store/kit/types';
import { findTypedRows, hasFigures, loadStats, type StatRow, statsTypes } from '@/store/scores/boxScoreRows';
import type { GameMvpState, MvpFormRow } from '@/store/scores/gameMvp';
import {
  type ResultPlayer,
  resultPlayerSlots,
  resultPlayersOf,
  type ScoreForm,
  scoreEdits,
} from '@/store/scores/scoreForm';
import { resultPlayerTexts } from './score/resultPlayerTexts';

type ResultPlayers = Partial<ScoreForm['baseballResultPlayer']>;
export const nameResultPlayers = (players: ResultPlayers) =>
  resultPlayerSlots.flatMap((slot) => {
    const { label } = resultPlayerTexts[slot];
    const player: ResultPlayer | undefined = players[slot];
    return player ? [[t(label), player.playerName].filter(Boolean).join(': ')] : [];
  });
const nameRows = (rows: readonly StatRow[]) =>
  nameStats([...new Map(rows.map(({ playerId, playerName }) => [playerId, playerName])).values()]);
const nameMvpRows = (rows: readonly MvpFormRow[]) => nameMvps(rows.flatMap(({ player }) => player.name || []));

/** An inning that was only added has no runs. */
const hasOtherRuns = ({ data: { scores }, original }: ScoreForm) =>
  Array.from({ length: Math.max(scores.length, original.scores.length) }).some((_, inning) =>
    [0, 1].some((half) => (scores[inning]?.[half] ?? 0) !== (original.scores[inning]?.[half] ?? 0)),
  );

const toEntries = (rows: readonly MvpFormRow[]) =>
  JSON.stringify(rows.filter(({ player }) => player.id).map(({ player, note = '' }) => [player.id, note]));
export const areMvpsEdited = ({ loaded, formData, original }: GameMvpState) =>
  loaded && toEntries(formData) !== toEntries(original);

/** Reasons for MVPs who weren't chosen can't be saved. */
export const findLostReasons = ({ formData }: GameMvpState): Losses =>
  formData.flatMap(({ player, note }) => (!player.id && note ? `${t('mvp')}: ${note}` : []));

/** What was entered in one of a scoreboard's forms, and not saved. */
export const findUnsaved = {
  scoreForm: (form: ScoreForm): Losses => [
    ...(hasOtherRuns(form) ? [t('label.enteredRuns')] : []),
    ...nameResultPlayers(scoreEdits(form).resultPlayers),
    ...nameRows(statsTypes.flatMap((type) => findTypedRows(type, form.data.stats, form.original.stats))),
  ],
  gameMvp: (form: GameMvpState): Losses =>
    areMvpsEdited(form) || findLostReasons(form).length ? nameMvpRows(form.formData) : [],
};

/** A batting order that isn't saved yet. */
export function findUnsavedLineup(state: RootState, side: LineupSide): Losses {
  const lineup = selectLineup(state, side);
  return lineup.data.length && hasUnsavedRows(lineup) ? [t('baseballLineups')] : [];
}

/**
 * What players of the saved lineup have, saved or not, and lose with their places once it is replaced by `rows`. An empty
 * list stands for a lineup that isn't known yet.
 */
export function findLostWithPlaces(
  state: RootState,
  gameId: number,
  side: LineupSide,
  rows: readonly LineupRow[],
): [credits: Losses, stats: Losses] {
  const { backupData: saved } = selectLineup(state, side);
  const { scoreForm, gameMvp } = state.unsavedScoreBoards[gameId] ?? {};
  const score = state.score.data?.gameId === gameId ? state.score.data : undefined;
  const resultPlayers = scoreForm?.baseballResultPlayer ?? resultPlayersOf(score ?? {});
  const stats = scoreForm?.data.stats ?? score?.stats ?? loadStats();
  const lost = findLostPlaces(side, saved, rows);
  const slots = resultPlayerSlots.filter((slot) => lost.entries.includes(resultPlayers[slot].Int64));
  const mvps = (gameMvp?.formData ?? []).filter(({ player }) => lost.members.includes(player.teamMemberId));
  return [
    [
      ...nameResultPlayers(Object.fromEntries(slots.map((slot) => [slot, resultPlayers[slot]]))),
      ...(mvps.length ? nameMvpRows(mvps) : []),
    ],
    nameRows(
      statsTypes.flatMap((type) =>
        (stats[type] as StatRow[]).filter((row) => hasFigures(type, row) && lost[type].includes(row.playerId)),
      ),
    ),
  ];
}
