// Baseball and softball: play by play.
import type { BaseballLineup } from './baseball';
import type { NullInt64, NullString } from './common';

/** A lineup entry, or `{ id: 0 }` for an empty base or position. */
export type SituationPlayer = BaseballLineup | { id: 0 };

export interface BaseballPlay {
  id: number;
  inning: number;
  half: boolean;
  batter: SituationPlayer;
  battingOrder?: number;
  battingResult: NullInt64;
  battingContent: string;
  content: string;
  runs: number;
  totalRunsUs: number;
  totalRunsOpponent: number;
  battings: Pick<BaseballBattingRecord, 'batter' | 'result'>[];
  baserunnings: Pick<BaseballBaserunningRecord, 'runner' | 'origin' | 'destination' | 'safe'>[];
  /** The app only checks whether this and the next field are empty. */
  substitutions?: unknown;
  endHalfInning?: unknown;
  firstBase: SituationPlayer;
  secondBase: SituationPlayer;
  thirdBase: SituationPlayer;
  ball: number;
  strike: number;
  out: number;
}

/** The latest play that has not been undone, and the situation after it. */
export interface BaseballLastPlay {
  current: {
    /** 0: nothing recorded. */
    id: number;
    inning: number;
    /** Read by the recorder's toolbar. */
    half: boolean;
    /** Valid: there is a play to undo. */
    prevPlay: NullInt64;
    /** Valid: there is a play to redo. */
    nextPlay: NullInt64;
    battingResult: NullInt64;
    baserunningResult: NullInt64;
    fieldingResult: NullInt64;
  };
  next: BaseballSituation;
}

export interface BaseballSituation {
  totalRunsUs: number;
  totalRunsOpponent: number;
  inning: number;
  half: boolean;
  runs: number;
  out: number;
  ball: number;
  strike: number;
  pitchCount: number;
  battingOrder?: number;
  batter: SituationPlayer;
  firstBase: SituationPlayer;
  secondBase: SituationPlayer;
  thirdBase: SituationPlayer;
  pitcher: SituationPlayer;
  catcher: SituationPlayer;
  firstBaseman: SituationPlayer;
  secondBaseman: SituationPlayer;
  thirdBaseman: SituationPlayer;
  shortstop: SituationPlayer;
  leftFielder: SituationPlayer;
  centerFielder: SituationPlayer;
  rightFielder: SituationPlayer;
  designatedHitter: SituationPlayer;
}

export interface BaseballTiebreaker {
  /** 0: none stored. */
  id: number;
  inning: number;
  out: number;
  ball: number;
  strike: number;
  battingOrderTop: number;
  battingOrderBottom: number;
  firstBase: boolean;
  secondBase: boolean;
  thirdBase: boolean;
}

// Request bodies. Players of both sides are identified by the ids of their lineup entries.

/** What happened in one play. The codes are those of the recorder. */
export interface BaseballPlayEntry {
  battings: BaseballBattingRecord[];
  pitchings: BaseballPitchingRecord[];
  fieldings: BaseballFieldingRecord[];
  baserunnings: BaseballBaserunningRecord[];
}

export interface BaseballBattingRecord {
  batter: number;
  result: number;
  ballType: NullInt64;
  position: NullInt64;
  /** Where a home run left the field: "7", "78", "8", "89" or "9". */
  location: NullString;
}

export interface BaseballPitchingRecord {
  pitcher: number;
  result: number;
}

export interface BaseballFieldingRecord {
  fielder: number;
  position: NullInt64;
  result: number;
  outRunner: NullInt64;
  forcedOut?: boolean;
  doublePlay?: true;
  triplePlay?: true;
}

export interface BaseballBaserunningRecord {
  runner: number;
  /** 0: the batter at home plate. */
  origin: number;
  /** 0: home plate. */
  destination: number;
  safe: boolean;
  result: number;
}
