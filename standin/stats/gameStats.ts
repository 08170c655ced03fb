// Counts each member's stats in one game.
import { getBoxScores, inningsToOuts, outsToInnings } from '../baseball/boxScore.ts';
import type { Store } from '../kit/store.ts';
import { countShots } from '../scores/general.ts';
import { getScoreSetting } from '../scores/settings.ts';
import type { Row } from '../tables.ts';
import { getSportFamily } from '../teams/sports.ts';

export type Stats = Record<string, number>;
type Event = Row<'events'>;
/** Adds to a member's stat. The id 0 (an opponent's entry) is ignored, and an amount of NaN resets the stat to 0. */
type AddStat = (teamMemberId: number, stat: string, amount?: number) => void;

function countFootball(store: Store, { id: eventId }: Event, add: AddStat) {
  for (const { ownGoal, opponentGoal, goalTeamMemberId, assistTeamMemberId } of store.where('goals', { eventId })) {
    if (!ownGoal && !opponentGoal) add(goalTeamMemberId, 'goal');
    add(assistTeamMemberId, 'assist');
  }
  for (const { teamMemberId } of store.where('cards', { eventId })) add(teamMemberId, 'card');
}

function countLacrosse(store: Store, { id: eventId }: Event, add: AddStat) {
  for (const shot of store.where('shots', { eventId })) {
    if (shot.opponentId) {
      if (!shot.onTarget && !shot.success) continue;
      add(shot.goalieTeamMemberId, 'saveAttempted');
      if (!shot.success) add(shot.goalieTeamMemberId, 'save');
      continue;
    }
    add(shot.shootTeamMemberId, 'shot');
    if (!shot.success) continue;
    add(shot.shootTeamMemberId, 'goal');
    add(shot.assist1TeamMemberId, 'assist');
    add(shot.assist2TeamMemberId, 'assist');
  }
  for (const table of ['draws', 'faceOffs'] as const)
    for (const { won, teamMemberId } of store.where(table, { eventId })) if (won) add(teamMemberId, table.slice(0, -1));
  for (const { teamMemberId, count } of store.where('groundBalls', { eventId }))
    add(teamMemberId, 'groundBall', count ?? 0);
  for (const table of ['intercepts', 'clears'] as const)
    for (const { teamMemberId, successCount, failureCount } of store.where(table, { eventId })) {
      add(teamMemberId, table.slice(0, -1), successCount ?? 0);
      add(teamMemberId, `${table.slice(0, -1)}Attempted`, (successCount ?? 0) + (failureCount ?? 0));
    }
  for (const { teamMemberId } of store.where('fouls', { eventId })) add(teamMemberId, 'foul');
}

function countGeneral(store: Store, { id: eventId, teamId }: Event, add: AddStat) {
  const setting = getScoreSetting(store.get('teams', teamId)?.sportId ?? 1);
  for (const row of store.where('points', { eventId })) {
    const method = setting.scoreMethods.find(({ id }) => id === row.scoreMethod);
    if (row.opponentId || !method) continue;
    const { made, tried } = countShots(row, method);
    if (method.success) add(row.player, `${method.name}Attempted`, tried);
    if (!made) continue;
    add(row.player, method.success ? `${method.name}Made` : method.name, made);
    add(row.player, 'points', row.point);
    add(row.assist1, 'assist');
    add(row.assist2, 'assist');
  }
  for (const row of store.where('stats', { eventId })) {
    const criterion = setting.statsCriteria.find(({ id }) => id === row.criterion);
    if (row.opponentId || !criterion) continue;
    add(row.player, criterion.name, row.success ?? 0);
    if (criterion.failure) add(row.player, `${criterion.name}Attempted`, (row.success ?? 0) + (row.failure ?? 0));
  }
  for (const { opponentId, player, count } of store.where('cards', { eventId }))
    if (!opponentId) add(player, 'card', count ?? 1);
  // Stats edited by hand replace the counted ones.
  for (const { playerId, name, value } of store.where('playerStats', { eventId })) {
    const member = store.get('lineups', playerId)?.teamMemberId ?? 0;
    add(member, name, Number.NaN);
    add(member, name, value);
  }
}

/** Pitching stats that share their name with a batting stat are renamed: H becomes HA (hits allowed). */
const pitchingStatNames = { H: 'HA', R: 'RA', BB: 'BBA', HR: 'HRA', HBP: 'HB' } as Record<string, string>;
const fieldingStatNames = ['E', 'PB', 'TC', 'PO', 'A', 'SBATT'];

function countBaseball(store: Store, { id: eventId, teamId }: Event, add: AddStat) {
  const rows = getBoxScores(store, eventId);
  const getMemberId = (row: { playerId: number; teamId: { Valid: boolean } }) =>
    row.teamId.Valid ? (store.get('baseballLineups', row.playerId)?.player ?? 0) : 0;
  const numericEntries = (row: object) =>
    Object.entries(row).filter((pair): pair is [string, number] => typeof pair[1] === 'number');
  for (const row of rows.batting)
    for (const [name, value] of numericEntries(row))
      if (name === name.toUpperCase()) add(getMemberId(row), name, value);
  for (const row of rows.pitching) {
    add(getMemberId(row), 'outs', inningsToOuts(row.IP));
    for (const name of ['BF', '#P', 'H', 'R', 'ER', 'BB', 'K', 'HBP', 'HR', 'WP', 'SH', 'SF', 'CI'] as const)
      add(
        getMemberId(row),
        pitchingStatNames[name] ?? (['SH', 'SF', 'CI'].includes(name) ? `${name}A` : name),
        row[name],
      );
  }
  for (const row of rows.fielding) {
    for (const [name, value] of numericEntries(row))
      if (fieldingStatNames.includes(name)) add(getMemberId(row), name, value);
    add(getMemberId(row), 'CSC', row.CS);
  }
  const score = store.find('scores', { eventId });
  for (const [stat, id] of [
    ['W', score?.win],
    ['L', score?.loss],
    ['SV', score?.save],
  ] as const) {
    const entry = store.get('baseballLineups', id ?? 0);
    if (entry?.ours && entry.teamId === teamId) add(entry.player, stat);
  }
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

/** Keyed by team member id. */
export function getGameStats(store: Store, event: Event): Map<number, Stats> {
  const statsByMember = new Map<number, Stats>();
  countersByFamily[getSportFamily(store.get('teams', event.teamId)?.sportId ?? 1)](
    store,
    event,
    (id, stat, amount = 1) => {
      if (!id) return;
      const memberStats = statsByMember.get(id) ?? {};
      memberStats[stat] = Number.isNaN(amount) ? 0 : (memberStats[stat] ?? 0) + amount;
      statsByMember.set(id, memberStats);
    },
  );
  for (const { playerId } of store.where('mvps', { eventId: event.id })) {
    const id = store.get('lineups', playerId)?.teamMemberId ?? 0;
    if (id) statsByMember.set(id, { ...statsByMember.get(id), gameMvp: (statsByMember.get(id)?.gameMvp ?? 0) + 1 });
  }
  return statsByMember;
}

export function sumStats(all: Stats[]): Stats {
  const total: Stats = {};
  for (const stats of all) for (const [name, value] of Object.entries(stats)) total[name] = (total[name] ?? 0) + value;
  return total;
}

/** Rates are percentages (.333 is 33.3), except ERA and WHIP. IP is in baseball notation: 5.2. */
export function getBaseballRates(stats: Stats, inningsPerGame: number): Stats {
  const stat = (name: string) => stats[name] ?? 0;
  const percentage = (part: number, whole: number) => (whole ? Math.round((part / whole) * 1000) / 10 : 0);
  const inningsPitched = stat('outs') / 3;
  const perInning = (value: number) => (inningsPitched ? Math.round((value / inningsPitched) * 100) / 100 : 0);
  const OBP = percentage(stat('H') + stat('BB') + stat('HBP'), stat('AB') + stat('BB') + stat('HBP') + stat('SF'));
  const SLG = percentage(stat('H') + stat('2B') + 2 * stat('3B') + 3 * stat('HR'), stat('AB'));
  return {
    AVG: percentage(stat('H'), stat('AB')),
    OBP,
    SLG,
    OPS: Math.round((OBP + SLG) * 10) / 10,
    BARISP: percentage(stat('H/RISP'), stat('AB/RISP')),
    SBPCT: percentage(stat('SB'), stat('SB') + stat('CS')),
    IP: outsToInnings(stat('outs')),
    ERA: perInning(stat('ER') * inningsPerGame),
    WHIP: perInning(stat('BBA') + stat('HA')),
    BAA: percentage(stat('HA'), stat('BF') - stat('BBA') - stat('HB') - stat('SHA') - stat('SFA') - stat('CIA')),
    FPCT: percentage(stat('PO') + stat('A'), stat('TC')),
    'CS%': percentage(stat('CSC'), stat('SBATT')),
  };
}
