// The box score: what the record counts for every player, or what was typed in its place.
import type { BoxScoreRow, BoxScores } from '../../src/api/records/index.ts';
import type { Store } from '../kit/store.ts';
import { nullId } from '../kit/wire.ts';
import type { Row } from '../tables.ts';
import { player } from '../teams/people.ts';
import { entriesOf, gameOf, isLatter } from './game.ts';
import { type Entry, replay } from './replay.ts';

export type Figures = Record<string, number>;
export type List = Row<'boxScoreRows'>['list'];

export const columns: Record<List, string[]> = {
  batting: 'PA AB H 1B 2B 3B HR RBI R BB SO HBP ROE FC CI SB CS PIK SAC SF LOB AB/RISP H/RISP'.split(' '),
  pitching: 'IP BF #P TB TS H R ER BB K HBP LOB BK PIK CS SB WP HR SH SF CI'.split(' '),
  fielding: 'INN TC A PO E DP TP PB SB SBATT CS PIK CI'.split(' '),
};

/** 17 outs are 5.2: five innings and two outs. */
export const innings = (outs: number) => Math.floor(outs / 3) + (outs % 3) / 10;
export const outsIn = (written: number) => Math.floor(written) * 3 + Math.round((written % 1) * 10);
const ratio = (part: number, whole: number) => (whole ? Math.round((part / whole) * 1000) / 1000 : 0);

/** Fractions, as box scores carry them. */
export function rates(list: List, f: Figures, inningsPerGame = 9): Figures {
  const n = (name: string) => f[name] ?? 0;
  if (list === 'batting') {
    const bases = n('1B') + 2 * n('2B') + 3 * n('3B') + 4 * n('HR');
    const AVG = ratio(n('H'), n('AB'));
    const OBP = ratio(n('H') + n('BB') + n('HBP'), n('AB') + n('BB') + n('HBP') + n('SF'));
    const SLG = ratio(bases, n('AB'));
    return { AVG, OBP, SLG, OPS: Math.round((OBP + SLG) * 1000) / 1000, 'BA/RISP': ratio(n('H/RISP'), n('AB/RISP')) };
  }
  if (list === 'pitching') {
    const pitched = outsIn(n('IP')) / 3;
    const AB = n('BF') - n('BB') - n('HBP') - n('SF') - n('SH') - n('CI');
    return {
      ERA: Math.round(ratio(n('ER') * inningsPerGame, pitched) * 100) / 100,
      WHIP: Math.round(ratio(n('BB') + n('H'), pitched) * 100) / 100,
      BAA: ratio(n('H'), AB),
    };
  }
  return { FPCT: ratio(n('PO') + n('A'), n('TC')), 'CS%': ratio(n('CS'), n('SBATT')) };
}

/** The counted figures of every player, and the positions that he held. */
function counted(store: Store, eventId: number) {
  const figures: Record<List, Map<number, Figures>> = { batting: new Map(), pitching: new Map(), fielding: new Map() };
  const positions = new Map<number, number[]>();
  const hold = (field: number[]) =>
    field.forEach((id, position) => {
      if (id && positions.get(id)?.at(-1) !== position) positions.set(id, [...(positions.get(id) ?? []), position]);
    });
  const start = gameOf(store, eventId, 0);
  for (const side of replay(start).sides) hold(side.field);
  const game = gameOf(store, eventId);
  replay(
    game,
    (list, id, figure, by = 1) => {
      if (!id) return;
      const own = figures[list].get(id) ?? {};
      own[figure] = (own[figure] ?? 0) + by;
      figures[list].set(id, own);
    },
    (_, { sides }) => {
      for (const side of sides) hold(side.field);
    },
  );
  return { figures, positions, recorded: game.moves.length > 0 };
}

export function boxScores(store: Store, eventId: number): BoxScores {
  const event = store.get('events', eventId);
  const [first, second] = isLatter(store, eventId) ? [false, true] : [true, false];
  const entries = [...entriesOf(store, eventId, first), ...entriesOf(store, eventId, second)];
  const { figures, positions, recorded } = counted(store, eventId);
  const inningsPerGame = store.find('baseballSettings', { teamId: event?.teamId ?? 0 })?.inningsPerGame;

  const rowsOf = (list: List) => {
    const typed = store.where('boxScoreRows', { eventId }).filter((row) => row.list === list);
    const belongs = ({ id, battingOrder, position }: Entry) => {
      if (typed.length) return typed.some((row) => row.player === id);
      if (recorded) return figures[list].has(id);
      return list === 'batting'
        ? battingOrder > 0
        : list === 'pitching'
          ? position === 1
          : position > 0 && position < 10;
    };
    return entries.filter(belongs).map((entry) => {
      const own = typed.find((row) => row.player === entry.id)?.figures ?? figures[list].get(entry.id) ?? {};
      const pitched = { IP: own.IP ?? innings(own.outs ?? 0), INN: own.INN ?? innings(own.outs ?? 0) };
      const shown = Object.fromEntries(columns[list].map((name) => [name, { ...own, ...pitched }[name] ?? 0]));
      return {
        ...whose(store, entry, positions.get(entry.id) ?? [entry.position]),
        ...shown,
        ...rates(list, shown, inningsPerGame),
      };
    });
  };
  return {
    batting: rowsOf('batting'),
    pitching: rowsOf('pitching'),
    fielding: rowsOf('fielding'),
  } as unknown as BoxScores;
}

function whose(store: Store, entry: Entry, positions: number[]): BoxScoreRow {
  const event = store.get('events', entry.eventId);
  return {
    id: entry.id,
    playerId: entry.id,
    playerName: entry.playerName,
    playerProfileImage: pictureOf(store, entry),
    number: entry.number,
    battingOrder: entry.battingOrder,
    positions,
    teamId: nullId(entry.ours ? entry.teamId : 0),
    opponentId: nullId(entry.ours ? 0 : event?.opponentId || -1),
  };
}
export const pictureOf = (store: Store, { ours, player: id }: Entry) =>
  ours ? player(store, id).picture : (store.get('opponentMembers', id)?.profileImage ?? '');
