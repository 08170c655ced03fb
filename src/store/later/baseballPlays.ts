import type {
  BaseballBaserunningRecord,
  BaseballBattingRecord,
  BaseballFieldingRecord,
  BaseballLastPlay,
  BaseballPitchingRecord,
  BaseballSituation,
} from '@/api/records';
import type { Loads } from '../kit/loads';
import { slice } from '../kit/slice';
import { nothing } from './nothing';

const nobody = { id: 0 } as const;
/** The start of a game, with nobody in the field. `runnerNum` counts the occupied bases. */
const next: BaseballSituation & { runnerNum: number } = {
  totalRunsUs: 0,
  totalRunsOpponent: 0,
  inning: 1,
  half: true,
  runs: 0,
  out: 0,
  ball: 0,
  strike: 0,
  pitchCount: 0,
  runnerNum: 0,
  batter: nobody,
  firstBase: nobody,
  secondBase: nobody,
  thirdBase: nobody,
  pitcher: nobody,
  catcher: nobody,
  firstBaseman: nobody,
  secondBaseman: nobody,
  thirdBaseman: nobody,
  shortstop: nobody,
  leftFielder: nobody,
  centerFielder: nobody,
  rightFielder: nobody,
  designatedHitter: nobody,
};
const none = { Valid: false };
const current = {
  id: 0,
  prevPlay: none,
  nextPlay: none,
  battingResult: none,
  baserunningResult: none,
  fieldingResult: none,
};

interface Point {
  x: number;
  y: number;
}
/** The play that is being recorded, and what the recorder shows meanwhile. */
const recorder = {
  battings: [] as BaseballBattingRecord[],
  pitchings: [] as BaseballPitchingRecord[],
  fieldings: [] as BaseballFieldingRecord[],
  baserunnings: [] as BaseballBaserunningRecord[],
  played: false,
  play: '' as string | number,
  ballType: '',
  drop3rdStrikeType: '',
  sequenceType: '',
  menuVisible: false,
  selectPlayModalVisible: false,
  selectPlayModalClosed: true,
  pitchAnimation: false,
  undoPitchAnimation: false,
  runnerAnimationLayer: false,
  fieldingLayer: false,
  fieldingGuideLayer: false,
  baserunningGuideLayer: false,
  homerunLayer: false,
  baserunningsOptionLayer: false,
  hitMode: false,
  errorMode: false,
  foulBallErrorMode: false,
  throwingErrorMode: false,
  baserunningsOptionMode: false,
  baserunningsAnime: [] as unknown[],
  baserunningsOption: [] as unknown[],
  hitBallPosition: null as Point | null,
  fieldingList: [] as number[],
  selectErrorFielderModalVisible: false,
  errorFielder: null as number | null,
  selectBaserunningsOnSafeModalVisible: false,
  selectBaserunningsOnOutModalVisible: false,
  selectBaserunningsModalClosed: true,
  baserunningsOperation: { runner: null, origin: null, destination: null, safe: null, result: null } as Record<
    'runner' | 'origin' | 'destination' | 'safe' | 'result',
    unknown
  >,
  resetBaserunningsOperation: false,
  baseballFieldingGuide: false,
  baseballBaserunningGuideStorage: false,
  baseballBaserunningGuide: false,
  confirmEndHalfInningModalVisible: false,
  confirmEndHalfInningModalClosed: true,
};

type BaseballPlays = Loads<unknown[]> &
  typeof recorder & {
    creating?: boolean;
    created: boolean;
    updating?: boolean;
    updated: boolean;
    loadingLastPlay?: boolean;
    loadedLastPlay: boolean;
    lastPlay: { current: BaseballLastPlay['current']; next: typeof next };
    isBattingTurn: boolean;
  };
export const baseballPlaysSlice = slice(
  'baseballPlays',
  (): BaseballPlays => ({
    loaded: false,
    data: [],
    created: false,
    updated: false,
    loadedLastPlay: false,
    lastPlay: { current: current as BaseballLastPlay['current'], next },
    isBattingTurn: true,
    ...recorder,
  }),
  {},
);
export const fetchBaseballPlaysByGameId = nothing<[gameId: number]>();
