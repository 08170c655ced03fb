// What every member did in a game, by the names that the statistics use.
import { boxScores, innings, outsIn } from '../baseball/boxScore.ts';
import type { Store } from '../kit/store.ts';
import { scoreSetting } from '../scores/settings.ts';
import type { Row } from '../tables.ts';
import { familyOf } from '../teams/sports.ts';

export type Figures = Record<string, number>;
type Event = Row<'events'>;
/** Adds to a figure of a member; entries of the opponent name nobody. */
type Add = (teamMemberId: number, figure: string, by?: number) => void;

function football(store: Store, { id: eventId }: Event, add: Add) {
  for (const { ownGoal, opponentGoal, goalTeamMemberId, assistTeamMemberId } of store.where('goals', { eventId })) {
    if (!ownGoal && !opponentGoal) add(goalTeamMemberId, 'goal');
    add(assistTeamMemberId, 'assist');
  }
  for (const { teamMemberId } of store.where('cards', { eventId })) add(teamMemberId, 'card');
}

function lacrosse(store: Store, { id: eventId }: Event, add: Add) {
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

function general(store: Store, { id: eventId, teamId }: Event, add: Add) {
  const setting = scoreSetting(store.get('teams', teamId)?.sportId ?? 1);
  for (const row of store.where('points', { eventId })) {
    const method = setting.scoreMethods.find(({ id }) => id === row.scoreMethod);
    if (row.opponentId || !method) continue;
    const tries = Math.max(1, row.attempts);
    if (method.success) add(row.player, `${method.name}Attempted`, tries);
    if (!row.success) continue;
    add(row.player, method.success ? `${method.name}Made` : method.name, tries);
    add(row.player, 'points', row.point * tries);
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
  // What was changed by hand holds.
  for (const { playerId, name, value } of store.where('playerStats', { eventId })) {
    const member = store.get('lineups', playerId)?.teamMemberId ?? 0;
    add(member, name, Number.NaN);
    add(member, name, value);
  }
}

/** Pitchers and fielders have names of their own, where a batter's figure has the same. */
const pitching = { H: 'HA', R: 'RA', BB: 'BBA', HR: 'HRA', HBP: 'HB' } as Record<string, string>;
const fielding = ['E', 'PB', 'TC', 'PO', 'A', 'SBATT'];

function baseball(store: Store, { id: eventId, teamId }: Event, add: Add) {
  const rows = boxScores(store, eventId);
  const memberOf = (row: { playerId: number; teamId: { Valid: boolean } }) =>
    row.teamId.Valid ? (store.get('baseballLineups', row.playerId)?.player ?? 0) : 0;
  const figures = (row: object) =>
    Object.entries(row).filter((pair): pair is [string, number] => typeof pair[1] === 'number');
  for (const row of rows.batting)
    for (const [name, value] of figures(row)) if (name === name.toUpperCase()) add(memberOf(row), name, value);
  for (const row of rows.pitching) {
    add(memberOf(row), 'outs', outsIn(row.IP));
    for (const name of ['BF', '#P', 'H', 'R', 'ER', 'BB', 'K', 'HBP', 'HR', 'WP', 'SH', 'SF', 'CI'] as const)
      add(memberOf(row), pitching[name] ?? (['SH', 'SF', 'CI'].includes(name) ? `${name}A` : name), row[name]);
  }
  for (const row of rows.fielding) {
    for (const [name, value] of figures(row)) if (fielding.includes(name)) add(memberOf(row), name, value);
    add(memberOf(row), 'CSC', row.CS);
  }
  const score = store.find('scores', { eventId });
  for (const [figure, id] of [
    ['W', score?.win],
    ['L', score?.loss],
    ['SV', score?.save],
  ] as const) {
    const entry = store.get('baseballLineups', id ?? 0);
    if (entry?.ours && entry.teamId === teamId) add(entry.player, figure);
  }
}

const counting = { football, lacrosse, baseball, goal: general, net: general, combat: general, other: () => {} };

/** By member. */
export function gameFigures(store: Store, event: Event): Map<number, Figures> {
  const figures = new Map<number, Figures>();
  counting[familyOf(store.get('teams', event.teamId)?.sportId ?? 1)](store, event, (id, figure, by = 1) => {
    if (!id) return;
    const own = figures.get(id) ?? {};
    own[figure] = Number.isNaN(by) ? 0 : (own[figure] ?? 0) + by;
    figures.set(id, own);
  });
  for (const { playerId } of store.where('mvps', { eventId: event.id })) {
    const id = store.get('lineups', playerId)?.teamMemberId ?? 0;
    if (id) figures.set(id, { ...figures.get(id), gameMvp: (figures.get(id)?.gameMvp ?? 0) + 1 });
  }
  return figures;
}

export function sumOf(all: Figures[]): Figures {
  const total: Figures = {};
  for (const figures of all)
    for (const [name, value] of Object.entries(figures)) total[name] = (total[name] ?? 0) + value;
  return total;
}

/** Rates in percent: .333 is 33.3. ERA and WHIP are themselves, innings are written innings.outs. */
export function baseballRates(f: Figures, inningsPerGame: number): Figures {
  const n = (name: string) => f[name] ?? 0;
  const share = (part: number, whole: number) => (whole ? Math.round((part / whole) * 1000) / 10 : 0);
  const pitched = n('outs') / 3;
  const a = (value: number) => (pitched ? Math.round((value / pitched) * 100) / 100 : 0);
  const OBP = share(n('H') + n('BB') + n('HBP'), n('AB') + n('BB') + n('HBP') + n('SF'));
  const SLG = share(n('1B') + 2 * n('2B') + 3 * n('3B') + 4 * n('HR'), n('AB'));
  return {
    AVG: share(n('H'), n('AB')),
    OBP,
    SLG,
    OPS: Math.round((OBP + SLG) * 10) / 10,
    BARISP: share(n('H/RISP'), n('AB/RISP')),
    SBPCT: share(n('SB'), n('SB') + n('CS')),
    IP: innings(n('outs')),
    ERA: a(n('ER') * inningsPerGame),
    WHIP: a(n('BBA') + n('HA')),
    BAA: share(n('HA'), n('BF') - n('BBA') - n('HB') - n('SHA') - n('SFA') - n('CIA')),
    FPCT: share(n('PO') + n('A'), n('TC')),
    'CS%': share(n('CSC'), n('SBATT')),
  };
}
