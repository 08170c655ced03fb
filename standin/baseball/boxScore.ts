// The box score: each player's stats, counted from the recorded plays unless they were entered by hand.
import type { BoxScoreRow, BoxScores } from '../../src/api/records/index.ts';
import { nullId } from '../kit/nullable.ts';
import type { Store } from '../kit/store.ts';
import type { Row } from '../tables.ts';
import { getMemberProfile } from '../teams/memberQueries.ts';
import { batsSecond, getLineup, loadGame } from './game.ts';
import { type LineupEntry, replay } from './replay.ts';

export type Stats = Record<string, number>;
export type BoxScoreCategory = Row<'boxScoreRows'>['list'];

export const boxScoreColumns: Record<BoxScoreCategory, string[]> = {
  batting: 'PA AB H 1B 2B 3B HR RBI R BB SO HBP ROE FC CI SB CS PIK SAC SF LOB AB/RISP H/RISP'.split(' '),
  pitching: 'IP BF #P TB TS H R ER BB K HBP LOB BK PIK CS SB WP HR SH SF CI'.split(' '),
  fielding: 'INN TC A PO E DP TP PB SB SBATT CS PIK CI'.split(' '),
};

/** Innings in baseball notation: 17 outs are 5.2, five innings and two outs. */
export const outsToInnings = (outs: number) => Math.floor(outs / 3) + (outs % 3) / 10;
export const inningsToOuts = (innings: number) => Math.floor(innings) * 3 + Math.round((innings % 1) * 10);
const ratio = (part: number, whole: number) => (whole ? Math.round((part / whole) * 1000) / 1000 : 0);

/** Averages are fractions (.333) here; the season stats use percentages. */
export function getRates(category: BoxScoreCategory, stats: Stats, inningsPerGame = 9): Stats {
  const stat = (name: string) => stats[name] ?? 0;
  if (category === 'batting') {
    const bases = stat('1B') + 2 * stat('2B') + 3 * stat('3B') + 4 * stat('HR');
    const AVG = ratio(stat('H'), stat('AB'));
    const OBP = ratio(stat('H') + stat('BB') + stat('HBP'), stat('AB') + stat('BB') + stat('HBP') + stat('SF'));
    const SLG = ratio(bases, stat('AB'));
    return {
      AVG,
      OBP,
      SLG,
      OPS: Math.round((OBP + SLG) * 1000) / 1000,
      'BA/RISP': ratio(stat('H/RISP'), stat('AB/RISP')),
    };
  }
  if (category === 'pitching') {
    const inningsPitched = inningsToOuts(stat('IP')) / 3;
    const AB = stat('BF') - stat('BB') - stat('HBP') - stat('SF') - stat('SH') - stat('CI');
    return {
      ERA: Math.round(ratio(stat('ER') * inningsPerGame, inningsPitched) * 100) / 100,
      WHIP: Math.round(ratio(stat('BB') + stat('H'), inningsPitched) * 100) / 100,
      BAA: ratio(stat('H'), AB),
    };
  }
  return { FPCT: ratio(stat('PO') + stat('A'), stat('TC')), 'CS%': ratio(stat('CS'), stat('SBATT')) };
}

/** The final situation, each player's stats and the positions they played. Stats need these many times per request. */
export const getGameReplay = (store: Store, eventId: number) =>
  store.memoize(`baseballReplay/${eventId}`, () => replayWithStats(store, eventId));

function replayWithStats(store: Store, eventId: number) {
  const stats: Record<BoxScoreCategory, Map<number, Stats>> = {
    batting: new Map(),
    pitching: new Map(),
    fielding: new Map(),
  };
  const positions = new Map<number, number[]>();
  const trackPositions = (field: number[]) =>
    field.forEach((id, position) => {
      if (id && positions.get(id)?.at(-1) !== position) positions.set(id, [...(positions.get(id) ?? []), position]);
    });
  const game = loadGame(store, eventId);
  const situation = replay(game, {
    count: (category, id, stat, amount = 1) => {
      if (!id) return;
      const playerStats = stats[category].get(id) ?? {};
      playerStats[stat] = (playerStats[stat] ?? 0) + amount;
      stats[category].set(id, playerStats);
    },
    onSituation: ({ sides }) => {
      for (const side of sides) trackPositions(side.field);
    },
  });
  return { situation, statsByCategory: stats, positions, recorded: game.moves.length > 0 };
}

export function getBoxScores(store: Store, eventId: number): BoxScores {
  const event = store.get('events', eventId);
  const [first, second] = batsSecond(store, eventId) ? [false, true] : [true, false];
  const entries = [...getLineup(store, eventId, first), ...getLineup(store, eventId, second)];
  const { statsByCategory, positions, recorded } = getGameReplay(store, eventId);
  const inningsPerGame = store.find('baseballSettings', { teamId: event?.teamId ?? 0 })?.inningsPerGame;

  const getRows = (category: BoxScoreCategory) => {
    const enteredRows = store.where('boxScoreRows', { eventId }).filter((row) => row.list === category);
    const isListed = ({ id, battingOrder, position }: LineupEntry) => {
      if (enteredRows.length) return enteredRows.some((row) => row.player === id);
      if (recorded) return statsByCategory[category].has(id);
      return category === 'batting'
        ? battingOrder > 0
        : category === 'pitching'
          ? position === 1
          : position > 0 && position < 10;
    };
    return entries.filter(isListed).map((entry) => {
      const playerStats =
        enteredRows.find((row) => row.player === entry.id)?.figures ?? statsByCategory[category].get(entry.id) ?? {};
      const innings = {
        IP: playerStats.IP ?? outsToInnings(playerStats.outs ?? 0),
        INN: playerStats.INN ?? outsToInnings(playerStats.outs ?? 0),
      };
      const values: Stats = { ...playerStats, ...innings };
      const columnValues = Object.fromEntries(boxScoreColumns[category].map((name) => [name, values[name] ?? 0]));
      return {
        ...getPlayerFields(store, entry, positions.get(entry.id) ?? [entry.position]),
        ...columnValues,
        ...getRates(category, columnValues, inningsPerGame),
      };
    });
  };
  return {
    batting: getRows('batting'),
    pitching: getRows('pitching'),
    fielding: getRows('fielding'),
  } as unknown as BoxScores;
}

function getPlayerFields(store: Store, entry: LineupEntry, positions: number[]): BoxScoreRow {
  const event = store.get('events', entry.eventId);
  return {
    id: entry.id,
    playerId: entry.id,
    playerName: entry.playerName,
    playerProfileImage: getLineupPicture(store, entry),
    number: entry.number,
    battingOrder: entry.battingOrder,
    positions,
    teamId: nullId(entry.ours ? entry.teamId : 0),
    opponentId: nullId(entry.ours ? 0 : event?.opponentId || -1),
  };
}
export const getLineupPicture = (store: Store, { ours, player: id }: LineupEntry) =>
  ours ? getMemberProfile(store, id).picture : (store.get('opponentMembers', id)?.profileImage ?? '');
