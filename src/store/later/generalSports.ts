import type { GetPlayerGeneralStatsQuery } from '@/api/graphql/operations';
import type {
  CardType,
  CombatSportsMatchup,
  GameOpponentPlayer,
  GamePlayer,
  GameStat,
  GeneralCard,
  GeneralScore,
  LineupEntry,
  ScoreMethod,
  StatsCriterion,
} from '@/api/records';
import type { LoadState } from '../kit/loads';
import { slice } from '../kit/slice';
import { noopActionCreator } from './noopActionCreator';

/** The fields that the slices of a game's points, cards and stats share. */
interface Entries {
  loaded: boolean;
  loading: boolean;
  error: unknown;
}
const idle: Entries = { loaded: true, loading: false, error: null };

interface GeneralScoreState extends Entries {
  data: object;
  formData: object;
  scoreMethod?: Partial<ScoreMethod>;
  selectedScore?: GeneralScore;
  createdId: number | null;
}
export const generalScoreSlice = slice(
  'generalScore',
  (): GeneralScoreState => ({ ...idle, data: {}, formData: {}, createdId: null }),
  {},
);

interface GeneralCardState extends Entries {
  data: { cardType: number };
  formData?: object;
  cardTypes?: CardType[];
  selectedCard?: GeneralCard;
}
export const generalCardSlice = slice('generalCard', (): GeneralCardState => ({ ...idle, data: { cardType: 1 } }), {});

interface GameStats extends Entries {
  data: object;
  formData?: object;
  criterion?: StatsCriterion | null;
  selectedCriterion?: GameStat;
  createdId: number | null;
}
export const gameStatsSlice = slice('gameStats', (): GameStats => ({ ...idle, data: {}, createdId: null }), {});

type PlayerRow = NonNullable<GetPlayerGeneralStatsQuery['getPlayerGeneralStats']>[number];
type EditedStats = Pick<PlayerRow['stats'][number], 'id' | 'name' | 'type' | 'value'>[];
interface PlayerGeneralStats extends LoadState<PlayerRow[]> {
  updating: boolean;
  updated: boolean;
  deleting: boolean;
  deleted: boolean;
  creatingGoalies: boolean;
  createdGoalies: boolean;
  initialIndex: number;
  initialTab: number;
  formData: { playerId: number; stats: EditedStats; goalieStats: EditedStats }[];
  formGoalieLineupsData: Record<string, LineupEntry[]>;
}
export const playerGeneralStatsSlice = slice(
  'playerGeneralStats',
  (): PlayerGeneralStats => ({
    loading: false,
    loaded: false,
    updating: false,
    updated: false,
    deleting: false,
    deleted: false,
    creatingGoalies: false,
    createdGoalies: false,
    data: [],
    initialIndex: 0,
    initialTab: 0,
    formData: [],
    formGoalieLineupsData: {},
  }),
  {},
);

export const fetchPlayerGeneralStats = noopActionCreator<[gameId: number]>();

interface Matchup {
  data: Partial<CombatSportsMatchup>;
  selectedPlayer?: GamePlayer;
  selectedOpponentPlayer?: GameOpponentPlayer;
  creating?: boolean;
  created?: boolean;
  updating?: boolean;
  updated?: boolean;
  error?: unknown;
}
export const matchupSlice = slice(
  'matchup',
  (): Matchup => ({ data: { period: 1, extraPeriod: false, us: 0, opponent: 0, result: 'draw' } }),
  {},
);
