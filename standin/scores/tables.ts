// The tables for games: scores, line-ups, and each sport's entries.
import type { BaseballSubstitutionEntry, Pair, ScorePair } from '../../src/api/records/index.ts';
import type { Play } from '../baseball/situation.ts';
import { type FieldTypes, flag, json, nullable, number, oneOf, text } from '../kit/fieldTypes.ts';

const id = number;
const count = nullable(number);
/** An entry with an `opponentId` is the opponent's. `period` 0 is the whole game, except in football. */
const entryFields = { teamId: id, eventId: id, period: number, opponentId: id, description: text };
const time = nullable(number);
const fieldPosition = { pointX: nullable(number), pointY: nullable(number) };
const lacrossePlayer = { userId: id, teamMemberId: id, opponentPlayer: text };
const draw = {
  ...entryFields,
  ...lacrossePlayer,
  time,
  won: flag,
  pickup: id,
  pickupTeamMemberId: id,
  opponentPickup: text,
};
const attempts = { ...entryFields, ...lacrossePlayer, successCount: count, failureCount: count };

/** The situation that an extra inning begins with. */
export const tiebreakerFields = {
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
    /** True until something is entered. */
    new: flag,
    us: count,
    opponent: count,
    /** Period scores entered by hand: the total first, then each period. */
    boxScores: json<readonly ScorePair[]>([]),
    /** Baseball: what was typed over the runs of recorded plays, as the difference for each inning. */
    runCorrections: json<readonly Pair[]>([]),
    recap: text,
    extraTime: flag,
    penaltyShootout: flag,
    usPenaltyShootout: number,
    opponentPenaltyShootout: number,
    withoutScoreCalculation: flag,
    win: number,
    loss: number,
    save: number,
    gameWinningRBI: number,
  },
  lineups: { teamId: id, eventId: id, teamMemberId: id },
  mvps: { teamId: id, eventId: id, playerId: id, note: text },

  /** What an edit by hand adds to a counted stat, or takes away. `playerId` is a `lineups` id, as in `goalies`. */
  playerStats: { eventId: id, playerId: id, goalie: flag, name: text, difference: number },
  goalies: { eventId: id, playerId: id },

  goals: {
    ...entryFields,
    time,
    opponentGoal: flag,
    ownGoal: flag,
    penaltyKick: flag,
    goal: id,
    goalTeamMemberId: id,
    assist: id,
    assistTeamMemberId: id,
  },
  substitutions: { ...entryFields, time, out: id, outTeamMemberId: id, in: id, inTeamMemberId: id },
  formations: { teamId: id, eventId: id, playerId: id, ...fieldPosition },

  shots: {
    ...entryFields,
    ...fieldPosition,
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
    targetX: nullable(number),
    targetY: nullable(number),
  },
  draws: { ...draw, ...fieldPosition },
  faceOffs: draw,
  groundBalls: { ...entryFields, ...lacrossePlayer, count },
  possessions: { ...entryFields, startsAt: number, endsAt: number },
  intercepts: attempts,
  clears: attempts,
  fouls: { ...entryFields, ...lacrossePlayer, time, foulType: id, penalty: number },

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
    ...entryFields,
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
  /** Football stores a colour and `user`/`teamMemberId`; other sports a card type's id and `player`. */
  cards: { ...entryFields, time, player: id, opponentPlayer: text, count, cardType: text, user: id, teamMemberId: id },
  stats: {
    ...entryFields,
    time,
    player: id,
    opponentPlayer: text,
    opponentPlayerId: id,
    success: count,
    failure: count,
    criterion: id,
  },
  matchups: { teamId: id, eventId: id, period: number, extraPeriod: flag, player: id, opponentPlayer: id },

  /** Both teams' players in a baseball game. Plays refer to players by the ids of these rows. */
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
  tiebreakers: { teamId: id, eventId: id, ...tiebreakerFields },
  /** The play-by-play, in order. Each row is a play, a substitution or the end of a half inning. */
  baseballMoves: {
    eventId: id,
    play: json<Play | null>(null),
    substitution: json<Partial<BaseballSubstitutionEntry> | null>(null),
    endHalfInning: flag,
    /** Undone moves are kept for redo. */
    undone: flag,
    /** A substitution entered with the box score, which replays skip. */
    box: flag,
  },
  /** Box score figures entered by hand, which replace the counted ones. A removed row stays away until its player returns. */
  boxScoreRows: {
    eventId: id,
    list: oneOf('batting', 'pitching', 'fielding'),
    player: id,
    figures: json<Record<string, number>>({}),
    removed: flag,
  },
} satisfies Record<string, FieldTypes>;
