/*
 * Picks the colour of a batting result's badge by searching a small table that pairs each colour
 * with its result codes.
 */
import { BATTING_RESULT as B } from '@/store/baseball/recorder/codes';

/**
 * The search stops at the first match, so a code listed twice would get the upper colour.
 */
const groups: readonly (readonly [color: string, codes: readonly number[]])[] = [
  // Hits
  ['#C2185B', [B.single, B.double, B.triple, B.groundRuleDouble, B.homeRun]],
  // Outs
  [
    '#1565C0',
    [
      B.flyOut,
      B.flyOutFoul,
      B.groundOut,
      B.strikeOut,
      B.infieldFly,
      B.groundBallDoublePlay,
      B.groundBallTriplePlay,
      B.linedIntoDoublePlay,
      B.linedIntoTriplePlay,
      B.flyBallDoublePlay,
      B.flyBallTriplePlay,
    ],
  ],
  // First base without a hit
  ['#8D6E00', [B.hitByPitch, B.walk, B.intentionalWalk]],
];
/**
 * Used for a code that no group lists.
 */
const OTHER = '#616161';

/** The badge's colour, dark enough for white text. */
export const getBattingResultColor = (code: number) => groups.find(([, codes]) => codes.includes(code))?.[0] ?? OTHER;
