// Each sport's scoring rules: periods, score methods, stats and cards.
import type { CardType, ScoreMethod, ScoreSetting, StatsCriterion } from '../../src/api/records/index.ts';
import { englishNameById, getSportFamily, type SportName } from '../teams/sports.ts';

/**
 * Holds the scoring rules of the sports in a short notation and expands them into the settings
 * that the app receives. `getScoringRules` picks the rules, first by the sport's name, then by its
 * id or family, and `getScoreSetting` splits the strings and fills in defaults. The ids of
 * methods, stats and cards are computed from the sport and the position in the list, so the order
 * of these lists matters. `getScoreboard` also uses the number of periods to fill up a game with
 * empty ones.
 */
interface ScoringRules {
  /** Name and number: "half 2" is two halves. */
  periods: string;
  /**
   * Counts as false when left out.
   */
  shootout?: boolean;
  /** Name and points: "goal 1" is a goal worth one point. */
  methods: (string | [string, Partial<ScoreMethod>])[];
  /** A trailing "!" marks a stat that also counts failures and has a success rate. */
  stats?: string[];
  cards?: string[];
  /** Cards are entered as a count for each period. */
  hasBulkCards?: boolean;
}

/** A shot can miss, and records an assist and the goalkeeper. */
const shotOptions: Partial<ScoreMethod> = { success: true, bulkEdit: true, assist: 1, goalie: true, onTarget: true };
/**
 * Unlike `shotOptions`, this has no goalkeeper and no on-target mark. Free throws below don't use
 * it, because they have no assist.
 */
const basketOptions: Partial<ScoreMethod> = { success: true, bulkEdit: true, assist: 1 };
/** Those of handball, and of all goal sports that `rulesBySport` leaves out. */
const goalSportRules: ScoringRules = {
  periods: 'half 2',
  shootout: true,
  methods: [['goal 1', shotOptions]],
  stats: ['save!', 'block', 'steal', 'turnover'],
  cards: ['yellow', 'red'],
};
const basketballRules: ScoringRules = {
  periods: 'quarter 4',
  methods: [
    ['2ptShot 2', basketOptions],
    ['3ptShot 3', basketOptions],
    ['freeThrow 1', { success: true, bulkEdit: true }],
  ],
  stats: ['rebound', 'assist', 'steal', 'block', 'turnover'],
};
const rugbyRules: ScoringRules = {
  periods: 'half 2',
  methods: ['try 5', 'conversion 2', 'penaltyGoal 3', 'dropGoal 3'],
  stats: ['tackle', 'lineout', 'scrum', 'handlingError'],
  cards: ['yellow', 'red'],
};
/**
 * Only the methods differ from the goal sports; halves, shoot-out, stats and cards are taken over.
 */
const gaelicRules: ScoringRules = { ...goalSportRules, methods: ['goal 3', 'point 1'] };
const gridironRules: ScoringRules = {
  periods: 'quarter 4',
  methods: ['touchdown 6', 'PAT 1', '2ptConversion 2', 'fieldGoal 3', 'safety 2'],
  stats: ['tackle', 'turnover'],
};
/**
 * Five is the full length. `getScoreboard` adds empty sets up to this number, so a match that
 * ended after three shows two empty ones.
 */
const volleyballRules: ScoringRules = {
  periods: 'set 5',
  methods: [],
  stats: ['attack!', 'serve!', 'reception!', 'block'],
};
const racketRules: ScoringRules = {
  periods: 'game 3',
  methods: [],
  stats: ['smashWinner', 'netWinner', 'clearWinner', 'serviceAce'],
};
const tennisRules: ScoringRules = {
  periods: 'set 3',
  methods: [],
  stats: ['serviceAce', 'doubleFault', 'winner', 'unforcedError'],
};

/** No player is credited with these. */
const teamStats = ['lineout', 'scrum'];

/**
 * Variants spread a base first and then override it. Lists are replaced whole, not merged, so
 * `cards: []` is needed to get rid of the base's yellow and red. A sport missing here gets its
 * rules from the fallbacks in `getScoringRules`.
 */
const rulesBySport: Partial<Record<SportName, ScoringRules>> = {
  'Beach Soccer': { ...goalSportRules, periods: 'period 3' },
  Hockey: { ...goalSportRules, periods: 'quarter 4', cards: ['green', 'yellow', 'red'] },
  'Ice Hockey': {
    ...goalSportRules,
    periods: 'period 3',
    methods: [['goal 1', { ...shotOptions, bulkEdit: false, assist: 2, extraMan: true }]],
    stats: ['save!', 'block', 'PIM'],
    cards: [],
  },
  Floorball: { ...goalSportRules, periods: 'period 3' },
  Polo: { ...goalSportRules, periods: 'chukka 4' },
  'Water Polo': { ...goalSportRules, periods: 'quarter 4', hasBulkCards: true },
  Ultimate: {
    ...goalSportRules,
    shootout: false,
    methods: [['goal 1', { assist: 1 }]],
    stats: ['block', 'turnover'],
    cards: [],
  },
  'Australian Football': {
    ...goalSportRules,
    periods: 'quarter 4',
    shootout: false,
    methods: ['goal 6', 'behind 1'],
    stats: ['tackle'],
    cards: [],
  },
  Basketball: basketballRules,
  'Beach Basketball': basketballRules,
  'Water Basketball': basketballRules,
  'Wheelchair Basketball': basketballRules,
  'Mini Basketball': basketballRules,
  'Gaelic Football': gaelicRules,
  Hurling: gaelicRules,
  'American Football': gridironRules,
  'Canadian Football': { ...gridironRules, methods: [...gridironRules.methods, 'single 1'] },
  'Flag Football': gridironRules,
  Rugby: rugbyRules,
  'Wheelchair Rugby': { ...goalSportRules, periods: 'quarter 4' },
  'Touch Rugby': { ...rugbyRules, methods: ['try 1'] },
  '3x3 Basketball': {
    ...basketballRules,
    periods: 'period 1',
    methods: [
      ['1ptShot 1', basketOptions],
      ['2ptShot 2', basketOptions],
      ['freeThrow 1', { success: true, bulkEdit: true }],
    ],
  },
  'Beach Volleyball': { ...volleyballRules, periods: 'set 3' },
  'Snow Volleyball': { ...volleyballRules, periods: 'set 3' },
  Squash: { ...racketRules, periods: 'game 5' },
  'Table Tennis': { ...racketRules, periods: 'game 5' },
  Tennis: tennisRules,
  'Soft Tennis': tennisRules,
  Padel: tennisRules,
  Kendo: {
    periods: 'position 1',
    methods: ['men 1', 'kote 1', 'do 1', 'tsuki 1', 'hansoku 1', 'hantei 1', 'fusensho 2'],
  },
  Naginata: { periods: 'position 1', methods: ['men 1', 'kote 1', 'do 1', 'sune 1', 'tsuki 1', 'hantei 1'] },
  Judo: { periods: 'position 1', methods: ['ippon 10', 'wazaari 7', 'osotogari 10', 'uchimata 10', 'seoinage 10'] },
  Karate: { periods: 'position 1', methods: ['ippon 3', 'wazaari 2', ['yuko 1', { bulkEdit: true }], 'senshu 0'] },
  Sumo: { periods: 'position 1', methods: ['yorikiri 1', 'oshidashi 1', 'uwatenage 1', 'tsukidashi 1'] },
};

function getScoringRules(sportId: number): ScoringRules {
  // An id without a name is looked up as 'Other', which has no entry here, so it goes on to the
  // fallbacks.
  const ownRules = rulesBySport[englishNameById.get(sportId) ?? 'Other'];
  if (ownRules) return ownRules;
  // Tested after the named rules, so that a sport with its own entry keeps it even if its id lies
  // in this range.
  if (sportId >= 2000 && sportId < 3000) return racketRules;
  const family = getSportFamily(sportId);
  if (family === 'net') return volleyballRules;
  if (family === 'lacrosse') return { periods: 'quarter 4', methods: [] };
  // Sport 6 has nine innings, the others of the family seven.
  if (family === 'baseball') return { periods: `inning ${sportId === 6 ? 9 : 7}`, methods: [] };
  // The last fallback has two halves and no methods, and only football gets a shoot-out.
  return family === 'goal' ? goalSportRules : { periods: 'half 2', methods: [], shootout: family === 'football' };
}

export function getScoreSetting(sportId: number): ScoreSetting {
  const { periods, shootout = false, methods, stats = [], cards = [], hasBulkCards = false } = getScoringRules(sportId);
  // 'quarter 4' becomes the name 'quarter' and the number '4'. The number stays a string in the
  // setting, and `getScoreboard` converts it.
  const [periodName = '', periodNum = '0'] = periods.split(' ');
  // The second card of sport 3 gets 300 + 80 + 1 = 381. The offsets 1, 40 and 80 leave room for 39
  // methods, 40 stats and 20 cards; more would run into the next range. An item inserted in the
  // middle of a list shifts the ids after it, so new ones belong at the end.
  const idsFrom = (offset: number) => (i: number) => sportId * 100 + offset + i;
  return {
    sportId,
    scoreType: getSportFamily(sportId) === 'combat' ? 'matchups' : 'periods',
    periodName,
    periodNum,
    penaltyShootout: shootout,
    scoreMethods: methods.map((method, i): ScoreMethod => {
      // A plain string has no options and gets the defaults alone.
      const [definition, options] = typeof method === 'string' ? [method, {}] : method;
      const [name = '', point] = definition.split(' ');
      const defaults = { success: false, bulkEdit: false, assist: 0, goalie: false, onTarget: false, extraMan: false };
      // The options come last so that they override the defaults: 'goal 1' with `assist: 2` keeps
      // its one point but records two assists.
      return { id: idsFrom(1)(i), name, point: Number(point), ...defaults, player: true, ...options };
    }),
    statsCriteria: stats.map((stat, i): StatsCriterion => {
      const failure = stat.endsWith('!');
      // The mark has to go before the name is compared with `teamStats` and sent out: 'save!'
      // becomes 'save' with unit '%' and failures counted, while 'lineout' has no unit and no
      // player.
      const name = stat.replace('!', '');
      const player = !teamStats.includes(name);
      return { id: idsFrom(40)(i), name, type: name, unit: failure ? '%' : '', failure, bulkEdit: true, player };
    }),
    cardTypes: cards.map((color, i): CardType => ({ id: idsFrom(80)(i), color, bulkEdit: hasBulkCards })),
  };
}
