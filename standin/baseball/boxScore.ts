// The box score: each player's stats, counted from the recorded plays unless they were entered by hand.
import type { BoxScoreRow, BoxScores } from '../../src/api/records/index.ts';
import { EVENT_PATH } from '../events/eventRoute.ts';
import { json, list } from '../kit/fieldTypes.ts';
import { refuse } from '../kit/httpError.ts';
import { nullId } from '../kit/nullable.ts';
import type { Router } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import { markScoreEntered } from '../scores/entries.ts';
import type { Row } from '../tables.ts';
import { getMemberProfile } from '../teams/memberQueries.ts';
import { translate } from '../texts.ts';
import { type Appearance, getAppearances } from './appearances.ts';
import { batsSecond, getGameReplay, getInningsPerGame } from './game.ts';
import type { LineupEntry } from './situation.ts';

/**
 * Keys are the column names below, plus names such as outs that are not shown as a column. A
 * missing key is read as 0.
 */
type Stats = Record<string, number>;
type BoxScoreCategory = Row<'boxScoreRows'>['list'];

/**
 * These names decide both what a row shows and what a PUT may enter: getRows copies only these
 * into a row, and the route looks up only these in each sent row. Other stats that were counted
 * are left out.
 */
export const boxScoreColumns: Record<BoxScoreCategory, string[]> = {
  batting: 'PA AB H 1B 2B 3B HR RBI R BB SO HBP ROE FC CI SB CS PIK SAC SF LOB AB/RISP H/RISP'.split(' '),
  pitching: 'IP BF #P TB TS H R ER BB K HBP LOB BK PIK CS SB WP HR SH SF CI'.split(' '),
  fielding: 'INN TC A PO E DP TP PB SB SBATT CS PIK CI'.split(' '),
};

/** Innings in baseball notation: 17 outs are 5.2, five innings and two outs. */
export const outsToInnings = (outs: number) => Math.floor(outs / 3) + (outs % 3) / 10;
/**
 * The reverse of outsToInnings: the first decimal is a number of outs, so 5.2 gives 5 * 3 + 2 =
 * 17. Math.round is needed because 5.2 % 1 is slightly more than 0.2 in floating point.
 */
export const inningsToOuts = (innings: number) => Math.floor(innings) * 3 + Math.round((innings % 1) * 10);
const round = (value: number, decimals = 3) => Math.round(value * 10 ** decimals) / 10 ** decimals;
/**
 * A player without at-bats or innings gets 0 instead of NaN or Infinity, which JSON can't hold.
 */
const ratio = (part: number, whole: number) => (whole ? part / whole : 0);

/** Averages are fractions (.333) here; the season stats use percentages. */
function getRates(category: BoxScoreCategory, stats: Stats, inningsPerGame: number): Stats {
  const stat = (name: string) => stats[name] ?? 0;
  if (category === 'batting') {
    // H already has one base for each hit, so a double adds one more, a triple two and a home run
    // three. A single, a double and a home run are 3 + 1 + 3 = 7 bases.
    const bases = stat('H') + stat('2B') + 2 * stat('3B') + 3 * stat('HR');
    const OBP = ratio(stat('H') + stat('BB') + stat('HBP'), stat('AB') + stat('BB') + stat('HBP') + stat('SF'));
    const SLG = ratio(bases, stat('AB'));
    return {
      AVG: round(ratio(stat('H'), stat('AB'))),
      OBP: round(OBP),
      SLG: round(SLG),
      OPS: round(OBP + SLG),
      'BA/RISP': round(ratio(stat('H/RISP'), stat('AB/RISP'))),
    };
  }
  if (category === 'pitching') {
    // IP is in baseball notation and can't be divided by as it is: 5.2 means 17 outs, or 5.67
    // innings. Two earned runs in a seven-inning game then give 2 * 7 / 5.67 = 2.47.
    const inningsPitched = inningsToOuts(stat('IP')) / 3;
    // Pitching has no at-bats column, so they are the batters faced less those whose result is no
    // at-bat. 25 batters with 3 walks, a hit batter and a sacrifice fly leave 20.
    const AB = stat('BF') - stat('BB') - stat('HBP') - stat('SF') - stat('SH') - stat('CI');
    return {
      ERA: round(ratio(stat('ER') * inningsPerGame, inningsPitched), 2),
      WHIP: round(ratio(stat('BB') + stat('H'), inningsPitched), 2),
      BAA: round(ratio(stat('H'), AB)),
    };
  }
  // Figures entered by hand may have putouts and assists but no total, and then the total is their
  // sum.
  const chances = stat('TC') || stat('PO') + stat('A') + stat('E');
  return { FPCT: round(ratio(stat('PO') + stat('A'), chances)), 'CS%': round(ratio(stat('CS'), stat('SBATT'))) };
}

/** Whether a player has a row of their own before anything is counted or entered for them. */
const hasRow: Record<BoxScoreCategory, (player: Appearance) => boolean> = {
  batting: ({ battingOrder }) => battingOrder > 0,
  pitching: ({ positions }) => positions.includes(1),
  // Position 10 is the designated hitter, who doesn't field and gets no row for that alone.
  fielding: ({ positions }) => positions.some((position) => position < 10),
};

/** Each list has the players of both sides, the side that bats first at the top. */
export function getBoxScores(store: Store, eventId: number): BoxScores {
  const { teamId = 0 } = store.get('events', eventId) ?? {};
  // True also when the game has no settings, because batsSecond needs a stored half of false.
  const ourSideFirst = !batsSecond(store, eventId);
  const players = [ourSideFirst, !ourSideFirst].flatMap((ours) => getAppearances(store, eventId, ours));
  const { statsByCategory } = getGameReplay(store, eventId);
  const inningsPerGame = getInningsPerGame(store, teamId);

  const getRows = (category: BoxScoreCategory) => {
    // Here row.player is the id of a line-up entry, not of a team member.
    const enteredRows = new Map(
      store
        .where('boxScoreRows', { eventId })
        .filter(({ list }) => list === category)
        .map((row) => [row.player, row]),
    );
    const counted = statsByCategory[category];
    // A removed row stays hidden even if plays count for the player. Otherwise anything counted is
    // enough to be listed, also for a bench player; without it, the player must be off the bench
    // and pass hasRow.
    const isListed = (player: Appearance) =>
      !enteredRows.get(player.entry.id)?.removed &&
      (counted.has(player.entry.id) || (player.status !== 'bench' && hasRow[category](player)));
    return players.filter(isListed).map((player) => {
      const { id } = player.entry;
      // The replay's stats are shared through the store's memo, so they are copied here and not
      // changed. Outs are taken out because they are shown as innings.
      const { outs = 0, ...stats } = counted.get(id) ?? {};
      const innings = outsToInnings(outs);
      // Entered figures come last and so replace the counted ones. The rates are worked out from
      // the merged values, so an entered H changes AVG too.
      const values: Stats = { ...stats, IP: innings, INN: innings, ...enteredRows.get(id)?.figures };
      const columnValues = Object.fromEntries(boxScoreColumns[category].map((name) => [name, values[name] ?? 0]));
      return {
        ...getPlayerFields(store, player),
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

/**
 * Both ids are the line-up entry's, and the PUT route matches the rows it is sent against them.
 * The side that a player isn't on gets 0; an opponent without an id gets -1, which keeps the two
 * sides apart.
 */
function getPlayerFields(store: Store, { entry, battingOrder, positions }: Appearance): BoxScoreRow {
  const event = store.get('events', entry.eventId);
  return {
    id: entry.id,
    playerId: entry.id,
    playerName: entry.playerName,
    playerProfileImage: getLineupPicture(store, entry),
    number: entry.number,
    battingOrder,
    positions,
    teamId: nullId(entry.ours ? entry.teamId : 0),
    opponentId: nullId(entry.ours ? 0 : event?.opponentId || -1),
  };
}
/**
 * For our side, player is a member's id; for the other side it is the id of an opponent's member.
 */
export const getLineupPicture = (store: Store, { ours, player: id }: LineupEntry) =>
  ours ? getMemberProfile(store, id).picture : (store.get('opponentMembers', id)?.profileImage ?? '');

/**
 * Figures entered by hand. The app sends a list whole, so a row that it leaves out was removed, and a figure that is as
 * shown was not entered: it is still counted.
 */
export function boxScoreRoutes({ route }: Router) {
  const paths = { boxScoreBattings: 'batting', boxScorePitchings: 'pitching', boxScoreFieldings: 'fielding' } as const;
  for (const [path, category] of Object.entries(paths))
    route('PUT', `${EVENT_PATH}/${path}`, ({ store, teamId, language, body, params: { eventId } }) => {
      const stored = store.where('boxScoreRows', { eventId }).filter((row) => row.list === category);
      // Read before the stored rows are replaced, because the sent figures are compared with what
      // the app was showing.
      const shown = new Map(
        getBoxScores(store, eventId)[category].map((row) => [row.playerId, row as object as Stats]),
      );
      const sent = list(json<Record<string, unknown>>({}))
        .read(body)
        .map((row) => {
          const player = Number(row.player);
          // If 2 hits and 1 RBI are shown, and 2 hits and 3 RBI are sent, only the RBI are stored,
          // and later plays still change the hits. A figure that was entered before is kept even
          // though it equals the one shown; otherwise saving the list a second time would undo it.
          const entered = stored.find((it) => it.player === player)?.figures ?? {};
          const figures = boxScoreColumns[category]
            .map((name) => [name, Number(row[name]) || 0] as const)
            .filter(([name, figure]) => name in entered || figure !== shown.get(player)?.[name]);
          return { player, figures: Object.fromEntries(figures) };
        });
      // Number gives NaN for a missing player, which is refused like 0. This comes before the
      // first write, so a refused list changes nothing.
      if (sent.some(({ player }) => !player)) refuse(422, translate(language, 'playerMissing'));
      const sentIds = new Set(sent.map(({ player }) => player));
      // Rows removed earlier are no longer shown, so they have to be carried over, or they would
      // come back with the next save. A player who is sent again is taken off the removed ones
      // below.
      const removedIds = [...shown.keys(), ...stored.filter(({ removed }) => removed).map(({ player }) => player)];

      for (const { id } of stored) store.remove('boxScoreRows', { id });
      for (const row of sent) store.add('boxScoreRows', { eventId, list: category, ...row });
      for (const player of new Set(removedIds))
        if (!sentIds.has(player)) store.add('boxScoreRows', { eventId, list: category, player, removed: true });
      markScoreEntered(store, { teamId, eventId });
      return getBoxScores(store, eventId)[category];
    });
}
