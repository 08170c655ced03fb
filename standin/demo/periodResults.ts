// Turns the points of a demo game's periods, sets or bouts into the entries that its sport keeps.
import type { ScoreSetting } from '../../src/api/records/index.ts';
import type { Random } from '../kit/random.ts';
import type { Store } from '../kit/store.ts';
import { countPeriodsWon } from '../scores/general.ts';
import { getScoreSetting } from '../scores/settings.ts';
import type { Row } from '../tables.ts';
import { getSportFamily, isIndividualSport } from '../teams/sports.ts';
import { randomForGame } from './randomFor.ts';

/**
 * Writes the detailed entries behind a demo game's planned periods: points, shots, stats, matchups
 * and the like. addPeriodResult gathers the store, ids, sport settings and a seeded generator in
 * one Game, then the sport's family and settings decide which function adds the rows. They all
 * draw from that one generator, so an added, removed or moved draw changes the values after it.
 * Sets need the event's score row in the store beforehand, and individual sports need the line-ups
 * of both sides there too.
 */
type Period = [us: number, opponent: number];

interface Game {
  store: Store;
  ids: { teamId: number; eventId: number };
  opponentId: number;
  setting: ScoreSetting;
  random: Random;
  periods: Period[];
  /** The first is the goalkeeper, where there is one. */
  players: Row<'members'>[];
}

/** Calls `add` for both sides of every period. Periods count from 1. */
function forEachSide({ periods }: Game, add: (period: number, points: number, isOurs: boolean) => void) {
  // Index 0 of a pair is our side, hence `!side`. A first period of [3, 1] gives add(1, 3, true)
  // and then add(1, 1, false).
  for (const [i, pair] of periods.entries()) for (const [side, points] of pair.entries()) add(i + 1, points, !side);
}

/** What players are counted for besides points. Each period, up to three of them have something of each. */
function addPlayerStats({ store, ids, setting, random, periods }: Game, playerIds: number[]) {
  // Saves are left out because addShots writes them for the goalkeeper alone.
  const criteria = setting.statsCriteria.filter(({ name, player }) => player && name !== 'save');
  for (let period = 1; period <= periods.length; period++)
    for (const { id: criterion, failure } of criteria)
      for (const player of new Set([1, 2, 3].map(() => random.pick(playerIds)))) {
        // A criterion that doesn't count failures gets null, which differs from a count of 0.
        const counts = { success: random.pick([1, 2, 3, 5]), failure: failure ? random.pick([0, 1, 2]) : null };
        store.add('stats', { ...ids, period, player, criterion, ...counts });
      }
}

/** Sports that count attempts: each side also misses four shots a period. */
function addShots({ store, ids, opponentId, setting, random, periods, players: [keeper, ...field] }: Game) {
  const method = setting.scoreMethods[0]!;
  const save = setting.statsCriteria.find(({ name }) => name === 'save');
  periods.forEach((goals, i) => {
    const period = i + 1;
    goals.forEach((count, side) => {
      // With 2 goals n runs from 0 to 5: shots 0 and 1 score, and 2 to 5 are the misses, which are
      // stored with 0 points.
      for (let n = 0; n < count + 4; n++) {
        const success = n < count;
        // The exponent favours players early in the list: a draw of 0.5 becomes about 0.33, which
        // among five field players is index 1 instead of 2.
        const shooter = side ? { opponentId } : { player: field[Math.floor(random.next() ** 1.6 * field.length)]!.id };
        const assist1 = !side && success && random.chance(0.5) ? random.pick(field).id : 0;
        const time = Math.floor(random.next() * 1800);
        const shot = { point: success ? method.point : 0, attempts: 1, scoreMethod: method.id, success: true, time };
        store.add('points', { ...ids, period, ...shooter, ...shot, assist1 });
      }
    });
    // The 4 saves match the four shots that the opponent misses above, and the failures are its
    // goals. Change both numbers together.
    if (save && keeper)
      store.add('stats', { ...ids, period, player: keeper.id, criterion: save.id, success: 4, failure: goals[1] });
  });
}

/** Sports that count only what scores: the points are made up of the first methods that fit. */
function addPoints(game: Game) {
  const { store, ids, opponentId, setting, random, players } = game;
  forEachSide(game, (period, points, isOurs) => {
    for (let left = points; left > 0; ) {
      // Takes a method that finishes the rest exactly or leaves at least 2, so that no single
      // point is left over. If the methods were worth 5, 2 and 3 in this order, 12 would become 5
      // + 5 + 2, and 6 would become 2 + 2 + 2 because a 5 would leave 1. If no method fits, the
      // next lines throw.
      const method = setting.scoreMethods.find(({ point }) => point === left || point < left - 1)!;
      const scorer = isOurs ? { player: random.pick(players).id } : { opponentId };
      const scored = { scoreMethod: method.id, point: method.point, attempts: 1, success: true };
      store.add('points', { ...ids, period, ...scorer, ...scored, time: Math.floor(random.next() * 2400) });
      left -= method.point;
    }
  });
}

function addLacrosseEntries(game: Game) {
  const { store, ids, opponentId, setting, random } = game;
  const [keeper, ...field] = game.players;
  const isWomens = setting.sportId === 4;
  const between = (min: number, max: number) => Math.round((min + random.next() * (max - min)) * 100) / 100;
  // The first player is our goalie in each period; shooters, helpers and the players of the other
  // entries come from the rest.
  forEachSide(game, (period, goals, isOurs) => {
    const entry = { ...ids, period, opponentId: isOurs ? 0 : opponentId };
    // Two shots more than goals. With 3 goals, shots 0 to 2 score, shot 3 is on target without
    // scoring, and shot 4 goes wide with a targetX of 2.1, outside the 0.1 to 1.7 of the others.
    for (let n = 0; n < goals + 2; n++) {
      const [{ id, userId }, helper] = [random.pick(field), random.pick(field)];
      // Only a goal can have an assist, and not when both picks are the same player. The value is
      // then false, which adds nothing when spread.
      const assist = n < goals && helper.id !== id && { assist1: helper.userId, assist1TeamMemberId: helper.id };
      // Our shots name the shooter; the opponent's name our goalie, who faced them.
      const people = isOurs
        ? { shoot: userId, shootTeamMemberId: id, ...assist }
        : { goalie: keeper!.userId, goalieTeamMemberId: keeper!.id };
      const time = Math.floor(random.next() * 900);
      const place = { pointX: between(-7, 7), pointY: between(4, 12) };
      const target = { targetX: n <= goals ? between(0.1, 1.7) : 2.1, targetY: between(0.1, 1.7) };
      store.add('shots', {
        ...entry,
        ...people,
        ...place,
        ...target,
        time,
        point: 1,
        success: n < goals,
        onTarget: n <= goals,
      });
    }
    const { id, userId } = random.pick(field);
    const player = isOurs ? { userId, teamMemberId: id } : { opponentPlayer: String(period + 10) };
    store.add('groundBalls', { ...entry, ...player, count: goals + 2 });
    store.add('clears', { ...entry, ...player, successCount: goals + 1, failureCount: 1 });
    // We foul in odd periods and the opponent in even ones, so each period has one foul.
    if (period % 2 === Number(isOurs))
      store.add('fouls', { ...entry, ...player, time: 95 * period, foulType: period + (isWomens ? 0 : 8) });
    // Built for both sides but stored only for ours, which gives one draw or face-off a period.
    const restart = { ...entry, ...player, opponentPlayer: '7', time: 0, won: random.chance(0.6) };
    if (isOurs && isWomens) store.add('draws', { ...restart, pointX: between(-8, 8), pointY: between(-8, 8) });
    else if (isOurs) store.add('faceOffs', restart);
    // Leaves only this side's callback; the remaining sides and periods still run.
    if (!isWomens) return;
    // Our possession comes first. With 3 goals it lasts from 10 to 275, and up to 5 goals it ends
    // before the opponent's starts at 400.
    const startsAt = isOurs ? 10 : 400;
    store.add('possessions', { ...entry, startsAt, endsAt: startsAt + 130 + goals * 45 });
    store.add('intercepts', { ...entry, ...player, successCount: goals, failureCount: 2 });
  });
}

/**
 * Reads the line-ups stored for this event. Their order matters to addBouts, which pairs the two
 * lists by index.
 */
const getPlayers = ({ store, ids: { eventId } }: Game) => ({
  ours: store.where('players', { eventId }).map(({ player }) => player),
  theirs: store.where('opponentPlayers', { eventId }).map(({ opponentPlayer }) => opponentPlayer),
});

function addSets(game: Game) {
  const { store, ids, setting, random, periods } = game;
  const score = store.find('scores', { eventId: ids.eventId })!;
  // The result of countPeriodsWon goes in front, so the first set is at index 1. The score's own
  // updatedAt is passed along to keep its time.
  store.update('scores', score, { boxScores: [countPeriodsWon(periods), ...periods], updatedAt: score.updatedAt });
  const players = isIndividualSport(setting.sportId) ? getPlayers(game).ours : game.players.map(({ id }) => id);
  addPlayerStats(game, players);
  // The opponent's stats go to the first player in its line-up, or to 0 if it has none. They carry
  // no period and so cover the whole game.
  const [opponentPlayerId = 0] = getPlayers(game).theirs;
  for (const { id: criterion, failure } of setting.statsCriteria) {
    const counts = { success: random.pick([4, 7, 9]), failure: failure ? random.pick([2, 3, 5]) : null };
    store.add('stats', { ...ids, opponentId: game.opponentId, opponentPlayerId, criterion, ...counts });
  }
}

function addBouts(game: Game) {
  const { store, ids, opponentId, setting, random, periods } = game;
  const { ours, theirs } = getPlayers(game);
  const competition = periods.length > 1 ? 'team' : 'individual';
  store.add('gameSettings', { ...ids, competition, teamCompetition: 'matchup', playerNum: periods.length });
  const strikes = setting.scoreMethods.slice(0, 3);
  forEachSide(game, (period, points, isOurs) => {
    // Bout n is fought by the nth player of each line-up, so both need as many players as there
    // are bouts.
    const [player, opponentPlayer] = [ours[period - 1], theirs[period - 1]];
    if (isOurs) store.add('matchups', { ...ids, period, player, opponentPlayer });
    for (let n = 0; n < points; n++) {
      const { id: scoreMethod, point } = random.pick(strikes);
      const scorer = isOurs ? { player } : { opponentId, opponentPlayerId: opponentPlayer };
      store.add('points', { ...ids, period, ...scorer, scoreMethod, point, attempts: 1, success: true });
    }
  });
}

export function addPeriodResult(store: Store, event: Row<'events'>, periods: Period[], players: Row<'members'>[]) {
  const { sportId } = store.get('teams', event.teamId)!;
  const setting = getScoreSetting(sportId);
  const game: Game = {
    store,
    ids: { teamId: event.teamId, eventId: event.id },
    opponentId: event.opponentId || -1,
    setting,
    random: randomForGame(event),
    periods,
    players,
  };
  const family = getSportFamily(sportId);
  // These sports get player stats as well as the points added by one of the last two branches
  // below, so this stands apart from the chain.
  if (family === 'goal')
    addPlayerStats(
      game,
      players.map(({ id }) => id),
    );
  if (family === 'lacrosse') addLacrosseEntries(game);
  else if (family === 'net') addSets(game);
  else if (family === 'combat') addBouts(game);
  else if (setting.scoreMethods[0]?.success) addShots(game);
  else addPoints(game);
}
