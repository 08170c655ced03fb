// The ways of keeping score. Whatever differs between them is a column of this table. Screens test sport ids only within one.
import { isBaseball, isCombatSports, isFootball, isFutsal, isGoalSports, isLacrosse, isNetSports } from './sports';

const defaults = {
  /** The fields of a score that hold our total and the opponent's. */
  totals: ['us', 'opponent'],
  /** The first page of the score screen, by its name in the screen table. */
  matchupPage: undefined,
  /** What the keep-score wizard shows for entering the score, if that isn't the matchup page. */
  keepScorePage: undefined,
  /** The route parameters that the wizard gives that page. */
  keepScoreParams: {},
  /** The wizard's steps, by their name in navigation/keepScoreSteps.ts. */
  wizard: 'football',
  /** How many can play on one side of an individual sport's game. */
  maxPlayers: 2,
  /** The form for entering only the result. */
  finalScoreForm: undefined,
  /** Where that form's "Keep Detailed Score" leads, if not just to the score screen. */
  detailEditor: undefined,
  /** The lists of pairs that the score form edits. The first is the one that is saved. */
  periodLists: [],
  /** The pairs below the totals on the matchup card. */
  matchupRows: 'scores',
  /** How lists lay out a result: the teams side by side, one above the other, or only the totals. */
  scoreCard: 'general',
  /** An opponent's page lists its members. */
  hasOpponentMembers: false,
  /** Periods, ways of scoring and stats come from the team's score setting. */
  hasScoreSetting: false,
  /** A game has a table of each player's stats. */
  hasPlayerStats: false,
  /** A member's profile shows goals and assists by season. */
  countsGoalsOfMembers: false,
  hasFormations: false,
  /** What a formation is drawn on, which also decides the players' default places. */
  pitch: 'football',
  /** The score lists substitutions by minute. Futsal has too many to record them. */
  hasSubstitutions: false,
  /** Innings, box scores and plays. */
  hasInnings: false,
  /** The final score can include a penalty shoot-out. */
  hasFinalShootout: false,
  /** The matchup page shows the observed weather, so the recap page doesn't. */
  hasWeatherOnMatchup: false,
} as const;

const football = {
  ...defaults,
  name: 'football',
  scoreCard: 'horizontal',
  totals: ['usFullTime', 'opponentFullTime'],
  matchupPage: 'FootballScore',
  keepScorePage: 'KeepScoreForFootball',
  finalScoreForm: 'editFootballFinalScore',
  detailEditor: { route: 'editScore', isModal: true },
  matchupRows: 'shootout',
  countsGoalsOfMembers: true,
  hasFormations: true,
  hasSubstitutions: true,
  hasFinalShootout: true,
  hasWeatherOnMatchup: true,
} as const;

const families = {
  other: { ...defaults, name: 'other', scoreCard: undefined },
  football,
  futsal: {
    ...football,
    name: 'futsal',
    matchupPage: 'FutsalScore',
    finalScoreForm: 'editFutsalFinalScore',
    pitch: 'futsal',
    hasSubstitutions: false,
  },
  lacrosse: {
    ...defaults,
    name: 'lacrosse',
    countsGoalsOfMembers: true,
    scoreCard: 'horizontal',
    wizard: 'general',
    keepScoreParams: { isNotEditableFinalScore: true, isHiddenReactionBoard: true },
    matchupPage: 'LacrosseScore',
    finalScoreForm: 'editLacrosseFinalScore',
  },
  baseball: {
    ...defaults,
    name: 'baseball',
    scoreCard: 'vertical',
    hasOpponentMembers: true,
    wizard: 'baseball',
    totals: ['usRun', 'opponentRun'],
    matchupPage: 'BaseballScore',
    finalScoreForm: 'editBaseballFinalScore',
    periodLists: ['scores'],
    hasInnings: true,
  },
  goal: {
    ...defaults,
    name: 'goal',
    wizard: 'general',
    keepScoreParams: { isHiddenReactionBoard: true },
    matchupPage: 'GeneralSportsScore',
    finalScoreForm: 'finalScore',
    periodLists: ['boxScores'],
    matchupRows: 'boxScores',
    hasScoreSetting: true,
    hasPlayerStats: true,
  },
  net: {
    ...defaults,
    name: 'net',
    wizard: 'general',
    keepScoreParams: { isNotEditableFinalScore: true, isHiddenReactionBoard: true },
    matchupPage: 'NetSportsScore',
    finalScoreForm: 'editNetSportsFinalScore',
    detailEditor: { route: 'editSetScore', isModal: false },
    periodLists: ['scores', 'boxScores'],
    hasScoreSetting: true,
    hasPlayerStats: true,
  },
  combat: {
    ...defaults,
    name: 'combat',
    wizard: 'general',
    keepScoreParams: { isHiddenReactionBoard: true },
    maxPlayers: 101,
    matchupPage: 'GeneralCombatSportsScore',
    finalScoreForm: 'editCombatSportsFinalScore',
    matchupRows: 'bouts',
    hasScoreSetting: true,
  },
} as const;

export type SportFamilyName = keyof typeof families;
export type SportFamily = (typeof families)[SportFamilyName];

const familyTests: readonly [SportFamilyName, (sportId: number) => boolean][] = [
  ['futsal', isFutsal], // before football, which includes it
  ['football', isFootball],
  ['lacrosse', isLacrosse],
  ['baseball', isBaseball],
  ['goal', isGoalSports],
  ['net', isNetSports],
  ['combat', isCombatSports],
];

/** The family of a team or a score. */
export const sportFamily = ({ sportId = 0 }: { sportId?: number }): SportFamily =>
  families[familyTests.find(([, isOfFamily]) => isOfFamily(sportId))?.[0] ?? 'other'];

/** The score's list of its periods, sets or innings. */
export const periodListOf = (record: { sportId?: number }) => sportFamily(record).periodLists[0] ?? 'scores';
