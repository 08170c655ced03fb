// Counts each player's stats in one game, from what was entered for it.
import { getBoxScores, inningsToOuts } from '../baseball/boxScore.ts';
import type { Store } from '../kit/store.ts';
import { isOpponentEntry } from '../scores/entryFields.ts';
import { countShots } from '../scores/general.ts';
import { getScoreSetting } from '../scores/settings.ts';
import type { Row } from '../tables.ts';
import { getSportFamily } from '../teams/sports.ts';

/**
 * Counting starts in countStats, which picks a counter by the sport family of the event's team.
 * The counter walks the event's entries and reports them through `add`, which builds one record
 * per player. Game MVPs and hand edits are added to the same records, and a last pass corrects
 * values that the edits left too low. The names are free strings shared with the code that shows
 * and ranks the stats, and a missing name is read as 0 there. sumStats then merges such records.
 */
export type Stats = Record<string, number>;
/** By team member id. A baseball player who is no member has the negative id of the lineup entry. */
export type StatsByPlayer = ReadonlyMap<number, Stats>;
type Event = Row<'events'>;
/** Adds to a player's stat. Entries that name no player have the id 0, and aren't counted. */
type AddStat = (playerId: number, stat: string, amount?: number) => void;

const isOurs = (entry: { opponentId: number }) => !isOpponentEntry(entry);

function countFootball(store: Store, { id: eventId }: Event, add: AddStat) {
  for (const goal of store.where('goals', { eventId })) {
    // An own goal credits nobody here, neither as a goal nor as an assist.
    if (goal.opponentGoal || goal.ownGoal || !isOurs(goal)) continue;
    add(goal.goalTeamMemberId, 'goal');
    add(goal.assistTeamMemberId, 'assist');
  }
  for (const card of store.where('cards', { eventId })) if (isOurs(card)) add(card.teamMemberId, 'card');
}

/**
 * An opponent's shot is counted for our goalie, our own shot for the shooter. Three opposing shots
 * on target of which one scores, plus one that misses the target, give saveAttempted 3 and save 2.
 */
function countLacrosse(store: Store, { id: eventId }: Event, add: AddStat) {
  for (const shot of store.where('shots', { eventId })) {
    if (shot.opponentId) {
      if (!shot.onTarget && !shot.success) continue;
      add(shot.goalieTeamMemberId, 'saveAttempted');
      if (!shot.success) add(shot.goalieTeamMemberId, 'save');
      continue;
    }
    add(shot.shootTeamMemberId, 'shot');
    // The shot itself is already counted, so a miss raises only `shot`. Each goal raises both,
    // which makes goal divided by shot a true share.
    if (!shot.success) continue;
    add(shot.shootTeamMemberId, 'goal');
    add(shot.assist1TeamMemberId, 'assist');
    add(shot.assist2TeamMemberId, 'assist');
  }
  // Draws and face-offs are selected by `won` alone, and lost ones leave no trace.
  for (const { won, teamMemberId } of store.where('draws', { eventId })) if (won) add(teamMemberId, 'draw');
  for (const { won, teamMemberId } of store.where('faceOffs', { eventId })) if (won) add(teamMemberId, 'faceOff');
  for (const { teamMemberId, count } of store.where('groundBalls', { eventId }).filter(isOurs))
    add(teamMemberId, 'groundBall', count ?? 0);
  // Both tables hold successes and failures, while the stats hold successes and attempts: 3
  // successful clears and 1 failed one become clear 3 and clearAttempted 4.
  for (const [table, stat] of [['intercepts', 'intercept'] as const, ['clears', 'clear'] as const])
    for (const { teamMemberId, successCount, failureCount } of store.where(table, { eventId }).filter(isOurs)) {
      add(teamMemberId, stat, successCount ?? 0);
      add(teamMemberId, `${stat}Attempted`, (successCount ?? 0) + (failureCount ?? 0));
    }
  for (const { teamMemberId } of store.where('fouls', { eventId }).filter(isOurs)) add(teamMemberId, 'foul');
}

/**
 * Stat names are built from the sport's setting: a method with `success` gives a Made and an
 * Attempted stat, one without gives a stat under its plain name. The leaderboards and the player
 * columns build the same names, so a change here must be made there too.
 */
function countGeneral(store: Store, { id: eventId, teamId }: Event, add: AddStat) {
  const setting = getScoreSetting(store.get('teams', teamId)?.sportId ?? 1);
  for (const row of store.where('points', { eventId }).filter(isOurs)) {
    const method = setting.scoreMethods.find(({ id }) => id === row.scoreMethod);
    // A row whose method isn't in the sport's setting has no stat name to count under.
    if (!method) continue;
    const { made, tried } = countShots(row, method);
    // Attempts are added before the check for `made`, so that a row with misses only still lowers
    // the success rate.
    if (method.success) add(row.player, `${method.name}Attempted`, tried);
    if (!made) continue;
    add(row.player, method.success ? `${method.name}Made` : method.name, made);
    // Assists count once per row, not per score: a row with 3 made adds 1 to each assisting
    // player.
    add(row.assist1, 'assist');
    add(row.assist2, 'assist');
  }
  for (const row of store.where('stats', { eventId }).filter(isOurs)) {
    const criterion = setting.statsCriteria.find(({ id }) => id === row.criterion);
    if (!criterion) continue;
    add(row.player, criterion.name, row.success ?? 0);
    if (criterion.failure) add(row.player, `${criterion.name}Attempted`, (row.success ?? 0) + (row.failure ?? 0));
  }
  // A card without a count is one card, whereas the counts above fall back to 0.
  for (const { player, count } of store.where('cards', { eventId }).filter(isOurs)) add(player, 'card', count ?? 1);
}

/** Pitching stats that share their name with a batting stat are renamed: H becomes HA (hits allowed). */
const pitchingStatNames: Record<string, string> = {
  BF: 'BF',
  '#P': '#P',
  H: 'HA',
  R: 'RA',
  ER: 'ER',
  BB: 'BBA',
  K: 'K',
  HBP: 'HB',
  HR: 'HRA',
  WP: 'WP',
  SH: 'SHA',
  SF: 'SFA',
  CI: 'CIA',
};
const battingStatNames = 'AB H 1B 2B 3B HR RBI R BB SO HBP SB CS SAC SF AB/RISP H/RISP'.split(' ');
const fieldingStatNames = 'E PB PO A SBATT'.split(' ');

function countBaseball(store: Store, { id: eventId }: Event, add: AddStat) {
  // The negative id keeps a player who is no member apart from the members, and because it isn't
  // 0, `add` accepts it.
  const playerOf = (entryId: number) => store.get('baseballLineups', entryId)?.player || -entryId;
  const boxScores = getBoxScores(store, eventId);
  const ourRows = (list: keyof typeof boxScores) =>
    boxScores[list]
      .filter(({ teamId }) => teamId.Valid)
      .map((row) => ({ player: playerOf(row.playerId), figures: row as unknown as Stats }));
  for (const { player, figures } of ourRows('batting')) {
    for (const name of battingStatNames) add(player, name, figures[name] ?? 0);
    const { PA, AB = 0, BB = 0, HBP = 0, SAC = 0, SF = 0, CI = 0 } = figures;
    // The box score's own PA wins. If it is 0 or absent, the parts are added up: AB 3, BB 1 and SF
    // 1 give 5.
    add(player, 'PA', PA || AB + BB + HBP + SAC + SF + CI);
  }
  for (const { player, figures } of ourRows('pitching')) {
    // Outs are whole numbers that can be summed over games. getBaseballRates turns the sum back
    // into innings.
    add(player, 'outs', inningsToOuts(figures.IP ?? 0));
    for (const [name, stat] of Object.entries(pitchingStatNames)) add(player, stat, figures[name] ?? 0);
  }
  for (const { player, figures } of ourRows('fielding')) {
    const { TC = 0, PO = 0, A = 0, E = 0, CS = 0 } = figures;
    for (const name of fieldingStatNames) add(player, name, figures[name] ?? 0);
    add(player, 'TC', TC || PO + A + E);
    // A player's batting and fielding figures share one record, so the CS of the fielding table
    // needs another name than the CS of the batting table.
    add(player, 'CSC', CS);
  }
  const score = store.find('scores', { eventId });
  // Without a score row the id is 0. A decision is credited only if its lineup entry is marked as
  // ours.
  for (const [stat, id = 0] of [['W', score?.win] as const, ['L', score?.loss] as const, ['SV', score?.save] as const])
    if (store.get('baseballLineups', id)?.ours) add(playerOf(id), stat);
}

const countersByFamily = {
  football: countFootball,
  lacrosse: countLacrosse,
  baseball: countBaseball,
  goal: countGeneral,
  net: countGeneral,
  combat: countGeneral,
  other: () => {},
};

/** Of a stat that counts attempts, such as "goalAttempted" or "saveAttempted". */
function successesOf(stats: Stats, name: string) {
  // The Made name is tried first: "goalAttempted" looks for goalMade, then for goal. Names without
  // the suffix give 0, which makes 0 the lowest value for a plain stat.
  const base = /^(.+)Attempted$/.exec(name)?.[1];
  return (base && (stats[`${base}Made`] ?? stats[base])) || 0;
}

/**
 * The order matters: entries first, then edits as differences on top of them, then the lower
 * bounds. With 1 goal left and a difference of -2 the sum is -1 and becomes 0; saveAttempted 3
 * beside save 4 becomes 4.
 */
function countStats(store: Store, event: Event): StatsByPlayer {
  const statsByPlayer = new Map<number, Stats>();
  const statsOf = (playerId: number) => {
    const stats = statsByPlayer.get(playerId) ?? {};
    statsByPlayer.set(playerId, stats);
    return stats;
  };
  const add: AddStat = (playerId, stat, amount = 1) => {
    if (playerId) statsOf(playerId)[stat] = (statsOf(playerId)[stat] ?? 0) + amount;
  };
  countersByFamily[getSportFamily(store.get('teams', event.teamId)?.sportId ?? 1)](store, event, add);
  // MVPs and edits name a lineup entry, but the stats are kept by team member. An entry that no
  // longer exists gives 0, which `add` ignores.
  const memberOf = (lineupId: number) => store.get('lineups', lineupId)?.teamMemberId ?? 0;
  for (const { playerId } of store.where('mvps', { eventId: event.id })) add(memberOf(playerId), 'gameMvp');
  for (const { playerId, name, difference } of store.where('playerStats', { eventId: event.id }))
    add(memberOf(playerId), name, difference);
  // An entry may be deleted after its player's stats were edited.
  for (const stats of statsByPlayer.values())
    for (const [name, value] of Object.entries(stats)) stats[name] = Math.max(value, successesOf(stats, name));
  return statsByPlayer;
}

/** Kept until the next write, because every season, tournament and member that the game belongs to needs it. */
export const getGameStats = (store: Store, event: Event): StatsByPlayer =>
  store.memoize(`gameStats/${event.id}`, () => countStats(store, event));

/**
 * Builds a new record and leaves the inputs as they are, which matters because getGameStats hands
 * out memoized ones. {goal: 2} and {goal: 1, card: 1} give {goal: 3, card: 1}; no records give {}.
 */
export function sumStats(all: Iterable<Stats>): Stats {
  const total: Stats = {};
  for (const stats of all) for (const [name, value] of Object.entries(stats)) total[name] = (total[name] ?? 0) + value;
  return total;
}
