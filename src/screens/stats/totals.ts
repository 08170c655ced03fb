// The team's totals in each sport.
import type { StatsSummary, TeamRecord } from '@/api/records';
import { type TextKey, t } from '@/i18n/t';
import type { Figure } from '@/screens/shared/stats/BigFigures';
import { formatDecimal3Stats } from '@/sports/baseball';
import { baseballStatLabel, formatSeasonStat, parseStats, type StatsGroup } from '@/sports/baseballStats';
import { sportFamily } from '@/sports/families';
import { isWomensLacrosse } from '@/sports/sports';

/**
 * One block of the totals page. Both lists are optional, and the sections built below fill one or
 * the other.
 */
interface TotalsSection {
  title?: TextKey;
  /** A few figures side by side, in large type. */
  band?: readonly Figure[];
  rows?: readonly Figure[];
}

/**
 * Partial because a total may be absent from the record; the helpers below turn that into a dash.
 */
type Totals = Partial<StatsSummary>;
/**
 * `name` is the part of the record's field after "total": "Wins" reads `totalWins`. It must match
 * the field exactly, since a wrong name shows up only as a dash.
 */
type Total = readonly [label: TextKey, name: string];

/**
 * `??` and not `||`, so that a total of 0 is shown as "0" and only null or undefined becomes "-".
 */
const count = (record: Totals, name: string) => String(record[`total${name}`] ?? '-');
const counts = (record: Totals, totals: readonly Total[]): Figure[] =>
  totals.map(([label, name]) => ({ label: t(label), value: count(record, name) }));

/**
 * Reads fields such as `totalShootingPercentage`, which already hold percentages and are only
 * rounded: 66.5 gives "67 %". The loose comparison with null also catches undefined, while 0 stays
 * "0 %".
 */
function percentages(record: Totals, totals: readonly Total[]): Figure[] {
  return totals.map(([label, name]) => {
    const value = record[`total${name}Percentage`];
    return { label: t(label), value: value == null ? '-' : `${Math.round(value)} %` };
  });
}

/**
 * `list` is a space-separated string of stats. An entry such as "H:HA" is labelled and formatted
 * as H but read from `totalHA`; one without a colon uses the same name for both. A missing total
 * is passed on as it is, and the formatter makes the dash.
 */
const baseball = (record: Totals, group: StatsGroup, list: string): Figure[] =>
  parseStats(list).map(({ stat, field }) => ({
    label: baseballStatLabel(group, stat),
    value: formatSeasonStat(stat, record[`total${field}`]),
  }));

/** Draws don't count. */
function winRate({ totalWins = 0, totalLosses = 0 }: Totals) {
  // The sum is taken before `||`, so a team without wins or losses divides by 1 and gets ".000"
  // instead of NaN. With 3 wins, 1 draw and 1 loss it is 3 / 4, ".750".
  return formatDecimal3Stats(totalWins / (totalWins + totalLosses || 1));
}

/**
 * Extra figures go after the three counts, which puts baseball's win rate fourth.
 */
const results = (record: Totals, ...more: Figure[]): TotalsSection => ({
  title: 'winsAndLosses',
  band: [
    ...counts(record, [
      ['wins', 'Wins'],
      ['draws', 'Draws'],
      ['losses', 'Losses'],
    ]),
    ...more,
  ],
});
const goals = (record: Totals, ...more: Figure[]): TotalsSection => ({
  title: 'totalGoals',
  band: [
    ...counts(record, [
      ['GF', 'GoalsFor'],
      ['GA', 'GoalsAgainst'],
    ]),
    ...more,
  ],
});

/**
 * The order here is the order on the page. Label and field can differ: "goalieSave" reads
 * `totalSavingPercentage`.
 */
const womensLacrosse: readonly Total[] = [
  ['shot', 'Shooting'],
  ['draw', 'Draw'],
  ['groundBall', 'GroundBall'],
  ['possession', 'Possession'],
  ['intercept', 'Intercept'],
  ['clear', 'Clear'],
  ['foul', 'Foul'],
  ['goalieSave', 'Saving'],
];
const mensLacrosse: readonly Total[] = [
  ['shot', 'Shooting'],
  ['faceOff', 'FaceOff'],
  ['groundBall', 'GroundBall'],
  ['clear', 'Clear'],
  ['foul', 'Foul'],
  ['goalieSave', 'Saving'],
];

/**
 * Picks the sections by the sport's family and returns them in display order. Without a sport id,
 * 0 is looked up. Labels are translated during the call, so the result is in the language of that
 * moment.
 */
export function totalsSections({ sportId = 0 }: Partial<TeamRecord>, record: Totals): readonly TotalsSection[] {
  switch (sportFamily({ sportId }).name) {
    case 'other':
      return [
        {
          title: 'eventsAndPosts',
          band: counts(record, [
            ['events', 'Events'],
            ['posts', 'Posts'],
            ['comments', 'Comments'],
          ]),
        },
      ];
    case 'football':
    case 'futsal':
      // The penalty figure is a plain count from `totalGoalsByPK`, appended after goals for and
      // against.
      return [results(record), goals(record, { label: 'PK', value: count(record, 'GoalsByPK') })];
    case 'lacrosse':
      return [
        results(record),
        goals(record),
        { rows: percentages(record, isWomensLacrosse(sportId) ? womensLacrosse : mensLacrosse) },
      ];
    case 'baseball':
      // The short bands come first, the long lists after them. Pitching and fielding use the colon
      // form where the label's letters are already taken by another field, as with H for hits made
      // and HA for hits allowed.
      return [
        results(record, { label: t('winPercentage'), value: winRate(record) }),
        { title: 'battingResult', band: baseball(record, 'batting', 'AVG H R') },
        { title: 'pitchingResult', band: baseball(record, 'pitching', 'ERA H:HA R:RA') },
        {
          title: 'battingResultList',
          rows: baseball(record, 'batting', 'AB RBI 1B 2B 3B HR SO BB HBP OBP SLG OPS SB CS SAC SF'),
        },
        { title: 'pitchingResultList', rows: baseball(record, 'pitching', 'ER BB:BBA K WHIP BAA HR:HRA') },
        { title: 'fieldingResultList', rows: baseball(record, 'fielding', 'FPCT E PB CS:CSC CS%:CSPCT') },
      ];
    case 'goal':
      return [
        results(record),
        {
          title: 'totalPoints',
          band: counts(record, [
            ['pointsFor', 'PointsFor'],
            ['pointsAgainst', 'PointsAgainst'],
          ]),
        },
      ];
    // Any other family has only wins, draws and losses.
    default:
      return [results(record)];
  }
}
