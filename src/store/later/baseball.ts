import type {
  BaseballGameSettings,
  BaseballLineup,
  BaseballTiebreaker,
  PositionChange,
  RosterMember,
} from '@/api/records';
import type { LoadState } from '../kit/loads';
import { slice } from '../kit/slice';
import { noopActionCreator } from './noopActionCreator';

interface LineupRow extends BaseballLineup {
  /** Fields but doesn't bat. */
  isFP?: boolean;
  selected?: boolean;
}
interface Lineups extends LoadState<LineupRow[]> {
  backupData?: Pick<BaseballLineup, 'playerId' | 'battingOrder' | 'position'>[];
  substitution: LineupRow[];
  replaceable: LineupRow[];
  addBench: boolean;
  initCarousel: boolean;
  initialTabIndex?: number;
  resetPlayConfirmModal: boolean;
  resetPlays: boolean;
  modalVisible?: boolean;
  selectingPlayer?: { playerId: number; index: number };
  setSelectingPlayer?: boolean;
}
const initialLineups = (): Lineups => ({
  loaded: false,
  data: [],
  substitution: [],
  replaceable: [],
  addBench: false,
  initCarousel: false,
  resetPlayConfirmModal: false,
  resetPlays: false,
});
export const baseballLineupsSlice = slice(
  'baseballLineups',
  (): Lineups => ({ ...initialLineups(), initialTabIndex: 0 }),
  {},
);
export const baseballOpponentLineupsSlice = slice('baseballOpponentLineups', initialLineups, {});

interface GameSettings extends LoadState<BaseballGameSettings> {
  formData: BaseballGameSettings;
  creating?: boolean;
  created?: boolean;
  updating?: boolean;
  updated?: boolean;
}
const defaultSettings: BaseballGameSettings = { half: true, extraInnings: false, useDH: false };
export const baseballGameSettingsSlice = slice(
  'baseballGameSettings',
  (): GameSettings => ({ loaded: false, data: defaultSettings, formData: defaultSettings }),
  {},
);
export const fetchBaseballGameSettings = noopActionCreator<[eventId?: number]>();

interface RosterRow extends RosterMember {
  index: number;
  selected: boolean;
  section?: 'attendees' | 'members' | 'guests';
  battingOrder?: number | null;
}
interface RostersState extends LoadState<Record<'attendees' | 'members' | 'guests', RosterRow[]> | []> {
  singleSelectMode: boolean;
  singleSelectGuide: boolean;
  creating?: boolean;
  created?: boolean;
}
export const rostersSlice = slice(
  'rosters',
  (): RostersState => ({ loaded: false, data: [], singleSelectMode: false, singleSelectGuide: false }),
  {},
);

export const substitutionsSlice = slice(
  'substitutions',
  (): LoadState<(PositionChange & { selected?: boolean })[]> => ({ loaded: false, data: [] }),
  {},
);

interface Tiebreaker extends LoadState<Omit<BaseballTiebreaker, 'id'> & { id?: number }> {
  creating?: boolean;
  created?: boolean;
}
export const baseballTiebreakerSlice = slice(
  'baseballTiebreaker',
  (): Tiebreaker => ({
    loaded: false,
    data: {
      inning: 0,
      out: 0,
      ball: 0,
      strike: 0,
      battingOrderTop: 1,
      battingOrderBottom: 1,
      firstBase: true,
      secondBase: true,
      thirdBase: false,
    },
  }),
  {},
);

export const baseballRouteSlice = slice(
  'baseballRoute',
  () => ({ index: 0, names: ['baseballPlayByPlayScore'], statusBarHidden: false, fullScreen: false }),
  {},
);
export const baseballSelectPlayRouteSlice = slice(
  'baseballSelectPlayRoute',
  () => ({ index: 0, names: ['baseballSelectPlay'] }),
  {},
);
