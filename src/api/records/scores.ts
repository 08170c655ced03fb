// Scores of all sports. A pair is [us, opponent], except in baseball's `scores`, where it is [top half, bottom half].
import type { BaseballScoreFields } from './baseball';
import type { NullInt64, NullString } from './common';
import type { ContentPublicLevel, EventRecord } from './events';
import type { FootballScoreFields } from './football';
import type { CombatScoreFields, GeneralScoreFields } from './generalSports';
import type { LacrosseScoreFields } from './lacrosse';
import type { ByMemberType } from './members';
import type { TournamentRecord } from './teamInfo';
import type { WeatherObservation } from './weather';

/** null: not played or not entered. */
export type ScorePair = [number | null, number | null];
export type Pair = [number, number];
/** Per side: [made, tried], [won, taken], [saved, faced] and so on. */
export type PairOfPairs = [Pair, Pair];

/** The score of any game. Which of the sports' fields are present follows from `sportId`. */
export interface ScoreRecord
  extends ScoreCommon,
    Partial<BaseballScoreFields>,
    Partial<FootballScoreFields>,
    Partial<Omit<LacrosseScoreFields, 'savesTotal'>>,
    Partial<Omit<GeneralScoreFields, 'savesTotal'>>,
    Partial<CombatScoreFields> {
  savesTotal?: LacrosseScoreFields['savesTotal'] | GeneralScoreFields['savesTotal'];
}

interface ScoreCommon {
  /** 0: the game has no score yet and none was created. */
  id: number;
  /** The event's id. */
  gameId: number;
  sportId: number;
  /** True while nothing has been saved. */
  new: boolean;
  gameStartsAt: string;
  us: number;
  opponent: number;
  /** The whole game first, then one pair per period, inning, set or bout, also while they are empty. */
  scores: ScorePair[];
  recap: string;
  extraTime: boolean;
  penaltyShootout: boolean;
  usPenaltyShootout: number;
  opponentPenaltyShootout: number;
  lineups: LineupEntry[];
  lineupsByTypes: ByMemberType<LineupEntry>;
  liked: boolean;
  likesCount: number;
  commentsCount: number;
  openCommentsCount: number;
}

export interface LineupEntry {
  id: number;
  teamMemberId: number;
  /** Goals, cards and lacrosse entries refer to players by this id. */
  userId: number;
  userName: string;
  userProfileImage: NullString;
  number: string;
  position: string;
}

export interface SeasonScoreGroup {
  /** 0: scores without a season. */
  seasonId: number;
  seasonName: string;
  tournaments: Pick<TournamentRecord, 'id' | 'name'>[];
  scores: ScoreListItem[];
}

export interface ScoreListItem {
  id: number;
  gameId: number;
  gameStartsAt: string;
  gameTitle: string;
  teamName: string;
  gameOpponent?: { name: string };
  gameTournament?: { name: string };
  publishLevel: ContentPublicLevel;
  weatherObservation?: Pick<WeatherObservation, 'temp' | 'weatherCode'>;
  us: number;
  opponent: number;
  // Football, futsal
  usFullTime?: number;
  opponentFullTime?: number;
  penaltyShootout: boolean;
  usPenaltyShootout: number;
  opponentPenaltyShootout: number;
  // Baseball, softball
  usRun?: number;
  opponentRun?: number;
  latter?: boolean;
  win?: NullInt64;
  loss?: NullInt64;
  save?: NullInt64;
  gameWinningRBI?: NullInt64;
  liked: boolean;
  likesCount: number;
  commentsCount: number;
  openCommentsCount: number;
}

export interface GamesWithoutScoresGroup {
  /** 0: games without a season. */
  seasonId: number;
  seasonName: string;
  events: EventRecord[];
}

export interface ScoreSetting {
  sportId: number;
  /** "matchups" for sports scored as a series of bouts. */
  scoreType: string;
  /** "half", "quarter", "position" or another unit; also a translation key. */
  periodName: string;
  /** May arrive as a string. */
  periodNum: number | string;
  penaltyShootout: boolean;
  scoreMethods: ScoreMethod[];
  statsCriteria: StatsCriterion[];
  cardTypes: CardType[];
}

export interface ScoreMethod {
  id: number;
  name: string;
  point: number;
  /** Entries are attempts, made or missed. */
  success: boolean;
  /** Entered as totals per period. */
  bulkEdit: boolean;
  /** Players who can assist, 0 to 2. */
  assist: number;
  goalie: boolean;
  onTarget: boolean;
  extraMan: boolean;
  player: boolean;
}

export interface StatsCriterion {
  id: number;
  name: string;
  /** Only the score tab of net sports reads this. */
  type?: string;
  /** Empty: a plain count. */
  unit: string;
  failure: boolean;
  bulkEdit: boolean;
  player: boolean;
}

export interface CardType {
  id: number;
  color: string;
  /** The first card type's value applies to all types. */
  bulkEdit: boolean;
}

/** Individual sports: a member who plays a game. */
export interface GamePlayer {
  id: number;
  playerId: number;
  playerName: string;
  playerProfileImage: string;
  position: string;
  number: string;
  createdAt: string;
  updatedAt: string;
}

export interface GameOpponentPlayer extends GamePlayer {
  teamName: string;
}

// Request bodies

/** null: left empty. */
export interface ScoreTotals {
  us: number | null;
  opponent: number | null;
  penaltyShootout: boolean;
  usPenaltyShootout: number | null;
  opponentPenaltyShootout: number | null;
  extraTime: boolean;
  recap: string;
  /** Ids of lineup entries; 0 never chosen, -1 removed. */
  win: number;
  loss: number;
  save: number;
  gameWinningRBI: number;
  /** The server stores the totals as sent instead of calculating them from the entries. */
  withoutScoreCalculation: true;
  /** Notifies the team of the recap. */
  recapPushNotification: boolean;
}

/** The final score as typed; which totals it holds follows from the sport. */
export interface FinalScoreForm {
  /** 0: the game has no final score yet. */
  id: number;
  us?: number;
  opponent?: number;
  usRun?: number;
  opponentRun?: number;
  /** Baseball: our team bats second. Not sent. */
  latter?: boolean;
  usFullTime?: number;
  opponentFullTime?: number;
  usPenaltyShootout?: number;
  opponentPenaltyShootout?: number;
  penaltyShootout?: boolean;
  /** Sent only when the score is created. */
  withoutScoreCalculation?: true;
}

/** A member who is in the lineup. */
export interface LineupMember {
  /** The member's user id. */
  id: number;
  teamMemberId: number;
}

export interface NewGamePlayer {
  player: NullInt64;
  gameId: number;
  position: string;
  number: string;
}

export interface NewGameOpponentPlayer extends Omit<NewGamePlayer, 'player'> {
  opponentPlayer: NullInt64;
}
