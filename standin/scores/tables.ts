// What is kept of games: totals, line-ups, and the entries of every family of sports.
import type { BaseballSubstitutionEntry, ScorePair } from '../../src/api/records/index.ts';
import type { Play } from '../baseball/replay.ts';
import { flag, type Kinds, number, oneOf, orNull, text, whole } from '../kit/kinds.ts';

const id = number;
const count = orNull(number);
/** Whose entry: the opponent's when it names one. `period` 0 is the whole game, except in football. */
const side = { teamId: id, eventId: id, period: number, opponentId: id, description: text };
const time = orNull(number);
const point = { pointX: orNull(number), pointY: orNull(number) };
const lacrossePlayer = { userId: id, teamMemberId: id, opponentPlayer: text };
const draw = { ...side, ...lacrossePlayer, time, won: flag, pickup: id, pickupTeamMemberId: id, opponentPickup: text };
const attempts = { ...side, ...lacrossePlayer, successCount: count, failureCount: count };

/** The situation that an extra inning begins with. */
export const tiebreaker = {
  inning: number,
  out: number,
  ball: number,
  strike: number,
  battingOrderTop: number,
  battingOrderBottom: number,
  firstBase: flag,
  secondBase: flag,
  thirdBase: flag,
};

export const scoreTables = {
  scores: {
    teamId: id,
    eventId: id,
    /** Nothing saved yet. */
    new: flag,
    us: count,
    opponent: count,
    /** The whole game first, then one pair a period. */
    boxScores: whole<readonly ScorePair[]>([]),
    recap: text,
    extraTime: flag,
    penaltyShootout: flag,
    usPenaltyShootout: number,
    opponentPenaltyShootout: number,
    /** The totals hold as typed, whatever the entries add up to. */
    withoutScoreCalculation: flag,
    win: number,
    loss: number,
    save: number,
    gameWinningRBI: number,
  },
  lineups: { teamId: id, eventId: id, teamMemberId: id },
  mvps: { teamId: id, eventId: id, playerId: id, note: text },

  /** What was changed by hand in the statistics of a game's player, and who kept goal. */
  playerStats: { eventId: id, playerId: id, goalie: flag, name: text, value: number },
  goalies: { eventId: id, playerId: id },

  goals: {
    ...side,
    time,
    opponentGoal: flag,
    ownGoal: flag,
    penaltyKick: flag,
    goal: id,
    goalTeamMemberId: id,
    assist: id,
    assistTeamMemberId: id,
  },
  substitutions: { ...side, time, out: id, outTeamMemberId: id, in: id, inTeamMemberId: id },
  formations: { teamId: id, eventId: id, playerId: id, ...point },

  shots: {
    ...side,
    ...point,
    time,
    shoot: id,
    shootTeamMemberId: id,
    assist1: id,
    assist1TeamMemberId: id,
    assist2: id,
    assist2TeamMemberId: id,
    goalie: id,
    goalieTeamMemberId: id,
    opponentShoot: text,
    opponentAssist1: text,
    opponentAssist2: text,
    point: number,
    success: flag,
    onTarget: flag,
    extraMan: flag,
    targetX: orNull(number),
    targetY: orNull(number),
  },
  draws: { ...draw, ...point },
  faceOffs: draw,
  groundBalls: { ...side, ...lacrossePlayer, count },
  possessions: { ...side, startsAt: number, endsAt: number },
  intercepts: attempts,
  clears: attempts,
  fouls: { ...side, ...lacrossePlayer, time, foulType: id, penalty: number },

  gameSettings: {
    teamId: id,
    eventId: id,
    competition: oneOf('individual', 'team'),
    teamCompetition: oneOf('matchup', 'tournament'),
    playerNum: number,
    extraPeriod: flag,
  },
  players: { teamId: id, eventId: id, player: id, position: text, number: text },
  opponentPlayers: { teamId: id, eventId: id, opponentPlayer: id, position: text, number: text },
  points: {
    ...side,
    time,
    player: id,
    assist1: id,
    assist2: id,
    goalie: id,
    opponentPlayer: text,
    opponentPlayerId: id,
    opponentAssist1: text,
    opponentAssist2: text,
    point: number,
    attempts: number,
    scoreMethod: id,
    success: flag,
    onTarget: flag,
    extraMan: flag,
  },
  /** Football names a colour and a user, the other sports a card type and a member. */
  cards: { ...side, time, player: id, opponentPlayer: text, count, cardType: text, user: id, teamMemberId: id },
  stats: {
    ...side,
    time,
    player: id,
    opponentPlayer: text,
    opponentPlayerId: id,
    success: count,
    failure: count,
    criterion: id,
  },
  matchups: { teamId: id, eventId: id, period: number, extraPeriod: flag, player: id, opponentPlayer: id },

  /** Both sides of a baseball game; recorded plays name their players by these rows. */
  baseballLineups: {
    teamId: id,
    eventId: id,
    ours: flag,
    player: id,
    playerName: text,
    number: text,
    battingOrder: number,
    position: number,
  },
  baseballGameSettings: { teamId: id, eventId: id, half: flag, extraInnings: flag, useDH: flag },
  baseballSettings: { teamId: id, minPlateAppearance: number, minInningsPitched: number, inningsPerGame: number },
  tiebreakers: { teamId: id, eventId: id, ...tiebreaker },
  /** The record of a game, in order: plays, substitutions, ends of half innings. */
  baseballMoves: {
    eventId: id,
    play: whole<Play | null>(null),
    substitution: whole<Partial<BaseballSubstitutionEntry> | null>(null),
    endHalfInning: flag,
    /** Taken back: what comes after the head of the record. */
    undone: flag,
    /** Entered with the box score, outside of the record. */
    box: flag,
  },
  /** Figures as typed: they take the place of the counted ones. */
  boxScoreRows: {
    eventId: id,
    list: oneOf('batting', 'pitching', 'fielding'),
    player: id,
    figures: whole<Record<string, number>>({}),
  },
} satisfies Record<string, Kinds>;
