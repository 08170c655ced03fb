// How each sport is scored: its periods, ways to score, counted statistics and cards.
import type { CardType, ScoreMethod, ScoreSetting, StatsCriterion } from '../../src/api/records/index.ts';
import { familyOf } from '../teams/sports.ts';

interface Plan {
  /** "half 2": two halves. */
  periods: string;
  shootout?: boolean;
  /** "goal 1": a goal is worth one point. */
  methods: (string | [string, Partial<ScoreMethod>])[];
  /** A "!" marks what can fail, and is shown with a rate. */
  stats?: string[];
  cards?: string[];
}

/** Attempts with an assist, a goalkeeper on the other side. */
const shot: Partial<ScoreMethod> = { success: true, bulkEdit: true, assist: 1, goalie: true, onTarget: true };
const basket: Partial<ScoreMethod> = { success: true, bulkEdit: true, assist: 1 };
const goals: Plan = {
  periods: 'half 2',
  shootout: true,
  methods: [['goal 1', shot]],
  stats: ['save!', 'block', 'steal', 'turnover'],
  cards: ['yellow', 'red'],
};
const baskets: Plan = {
  periods: 'quarter 4',
  methods: [
    ['2ptShot 2', basket],
    ['3ptShot 3', basket],
    ['freeThrow 1', { success: true, bulkEdit: true }],
  ],
  stats: ['rebound', 'assist', 'steal', 'block', 'turnover'],
};
const rugby: Plan = {
  periods: 'half 2',
  methods: ['try 5', 'conversion 2', 'penaltyGoal 3', 'dropGoal 3'],
  stats: ['tackle', 'lineout', 'scrum', 'handlingError'],
  cards: ['yellow', 'red'],
};
const gridiron: Plan = {
  periods: 'quarter 4',
  methods: ['touchdown 6', 'PAT 1', '2ptConversion 2', 'fieldGoal 3', 'safety 2'],
  stats: ['tackle', 'turnover'],
};
const volleys: Plan = {
  periods: 'set 5',
  methods: [],
  stats: ['attack!', 'serve!', 'reception!', 'block'],
};
const rackets: Plan = {
  periods: 'game 3',
  methods: [],
  stats: ['smashWinner', 'netWinner', 'clearWinner', 'serviceAce'],
};
const tennis: Plan = { periods: 'set 3', methods: [], stats: ['serviceAce', 'doubleFault', 'winner', 'unforcedError'] };

const bySport: Record<number, Plan> = {
  13: { ...goals, periods: 'quarter 4', cards: ['green', 'yellow', 'red'] },
  14: { ...goals, periods: 'period 3', stats: ['save!', 'block', 'PIM'], cards: [] },
  27: { ...goals, periods: 'chukka 4' },
  28: { ...goals, periods: 'quarter 4' },
  32: { ...goals, shootout: false, methods: [['goal 1', { assist: 1 }]], stats: ['block', 'turnover'], cards: [] },
  34: {
    ...goals,
    periods: 'quarter 4',
    shootout: false,
    methods: ['goal 6', 'behind 1'],
    stats: ['tackle'],
    cards: [],
  },
  42: gridiron,
  43: gridiron,
  45: gridiron,
  46: rugby,
  47: rugby,
  48: rugby,
  2025: tennis,
  2017: tennis,
  2008: tennis,
  3000: {
    periods: 'position 1',
    methods: ['men 1', 'kote 1', 'do 1', 'tsuki 1', 'hansoku 1', 'hantei 1', 'fusensho 2'],
  },
  3001: { periods: 'position 1', methods: ['men 1', 'kote 1', 'do 1', 'sune 1', 'tsuki 1', 'hantei 1'] },
  3002: { periods: 'position 1', methods: ['ippon 10', 'wazaari 7', 'osotogari 10', 'uchimata 10', 'seoinage 10'] },
  3003: { periods: 'position 1', methods: ['ippon 3', 'wazaari 2', 'yuko 1', 'senshu 0'] },
  3004: { periods: 'position 1', methods: ['yorikiri 1', 'oshidashi 1', 'uwatenage 1', 'tsukidashi 1'] },
};
const basketball = [35, 36, 37, 38, 53, 54];

function planOf(sportId: number): Plan {
  if (bySport[sportId]) return bySport[sportId];
  if (basketball.includes(sportId)) return baskets;
  if (sportId >= 2000 && sportId < 3000) return rackets;
  const family = familyOf(sportId);
  if (family === 'net') return volleys;
  if (family === 'lacrosse') return { periods: 'quarter 4', methods: [] };
  if (family === 'baseball') return { periods: `inning ${sportId === 6 ? 9 : 7}`, methods: [] };
  return family === 'goal' ? goals : { periods: 'half 2', methods: [], shootout: family === 'football' };
}

export function scoreSetting(sportId: number): ScoreSetting {
  const { periods, shootout = false, methods, stats = [], cards = [] } = planOf(sportId);
  const [periodName = '', periodNum = '0'] = periods.split(' ');
  const ids = (kind: number) => (i: number) => sportId * 100 + kind + i;
  return {
    sportId,
    scoreType: familyOf(sportId) === 'combat' ? 'matchups' : 'periods',
    periodName,
    periodNum,
    penaltyShootout: shootout,
    scoreMethods: methods.map((method, i): ScoreMethod => {
      const [named, more] = typeof method === 'string' ? [method, {}] : method;
      const [name = '', point] = named.split(' ');
      const plain = { success: false, bulkEdit: false, assist: 0, goalie: false, onTarget: false, extraMan: false };
      return { id: ids(1)(i), name, point: Number(point), ...plain, player: true, ...more };
    }),
    statsCriteria: stats.map((stat, i): StatsCriterion => {
      const failure = stat.endsWith('!');
      const name = stat.replace('!', '');
      return { id: ids(40)(i), name, type: name, unit: failure ? '%' : '', failure, bulkEdit: true, player: true };
    }),
    cardTypes: cards.map((color, i): CardType => ({ id: ids(80)(i), color, bulkEdit: false })),
  };
}
