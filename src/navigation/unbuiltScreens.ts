// The screens that routes lead to but that aren't built yet; `PlainPage` is shown in their place. Once a screen has its
// row in a feature's index.ts, its own type gives its parameters and its line here can go.

import type { BaseballLineup } from '@/api/records';

type Game = { gameId: number };
type SetUpStep = Game & { mode: 'PlayByPlay' | 'BoxScore' };
type Side = 'us' | 'opponent';
type Substitution = Game & { side: Side; out?: Omit<BaseballLineup, 'playerId'> };
type PlayerPicker = Game & { bench?: boolean; single?: boolean };
type LineupEditor = Game & { tab?: 'lineups' | 'positions' };

export interface UnbuiltScreenParams extends Record<ScreenWithoutParams, object> {
  AddBaseballBenchMembers: Game;
  AddBaseballOpponentBenchMembers: Game;
  AddBaseballSubstitution: Substitution;
  Application: { matchOfferId: string; tab?: number };
  BaseballChangePosition: Substitution;
  BaseballChangePositions: Game & { playerId: number };
  BaseballEditResultPlayer: Game;
  BaseballEditSelectHalf: Game;
  BaseballLineups: SetUpStep;
  BaseballLineupsPositions: LineupEditor;
  BaseballOpponentLineups: SetUpStep;
  BaseballOpponentLineupsPositions: LineupEditor;
  BaseballOpponentPositions: SetUpStep;
  BaseballPlayByPlayScore: Game;
  BaseballPositions: SetUpStep;
  BaseballScoreBoard: Game;
  BaseballSelectResultPlayer: Game & {
    slot: 'win' | 'loss' | 'save' | 'gameWinningRBI';
    result: 'win' | 'loss' | 'draw';
  };
  BaseballSetSelectHalf: SetUpStep;
  EditBaseballFinalScore: Game;
  EditBaseballLineups: Game;
  EditBaseballPositions: Game;
  EditBaseballScoreBoard: Game;
  EditMatchOffer: { matchOfferId: string };
  MatchOfferApplicationDetail: { matchOfferId: string; applicationId: string };
  MatchOfferComments: { matchOfferId: string };
  MatchOfferDetail: { matchOfferId: string };
  SelectBaseballLineups: PlayerPicker;
  SelectBaseballOpponentLineups: PlayerPicker;
  TeamProfile: { teamId: number };
}

type ScreenWithoutParams =
  | 'AddMatchOffer'
  | 'BaseballPlayByPlayLineups'
  | 'BaseballPlayByPlayOpponentLineups'
  | 'BaseballPlayByPlayPlays'
  | 'BaseballPlayByPlayStats'
  | 'BaseballScore'
  | 'BaseballSelectBallType'
  | 'BaseballSelectPlay'
  | 'BaseballSelectPosition'
  | 'BaseballSelectSetPositionIn'
  | 'BaseballSettings'
  | 'BaseballTiebreaker'
  | 'Filter'
  | 'MatchOfferList'
  | 'MatchOfferPage'
  | 'Stats';
