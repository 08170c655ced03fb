/*
 * Table-driven tests run the play and reason filters on small game situations and compare what
 * comes out. The play cases go through `list`, which turns a page into one string of labels, and
 * check that some labels are there and others aren't, so order and further labels don't matter.
 * The reason cases go through `listReasons`, which builds a last play, derives the facts from it
 * and joins the badges. They compare the whole string, so there both order and completeness count.
 */
import type { BaseballLastPlay } from '@/api/records';
import { BATTING_RESULT } from '@/store/baseball/recorder/codes';
import { labelOf, type PageName, type PickerSituation, possibleChoices } from './playChoices';
import { getMoveFacts, possibleReasons } from './reasonChoices';

const nobodyOn: PickerSituation = {
  strike: 0,
  out: 0,
  runners: 0,
  isOnFirst: false,
  isOnSecond: false,
  isOnThird: false,
  ballType: '',
};
/**
 * The rules read the runner count and the base flags separately, so each of these has to set both
 * in agreement.
 */
const onFirst = { runners: 1, isOnFirst: true };
const onFirstAndSecond = { runners: 2, isOnFirst: true, isOnSecond: true };
const loaded = { runners: 3, isOnFirst: true, isOnSecond: true, isOnThird: true };

const list = (page: PageName, situation: Partial<PickerSituation>) =>
  possibleChoices(page, { ...nobodyOn, ...situation })
    .flat()
    .map(labelOf)
    .join(' ');

// In the `flyBall` row with two runners and one out, `fcDoublePlay` passes (2 > 1 and 1 < 2),
// `fcTriplePlay` fails for want of a third runner, and `errorSac` fails because third is empty.
test.each<[PageName, Partial<PickerSituation>, offered: string, missing: string]>([
  ['pitch', {}, 'ball swingMiss', 'drop3rdStrike foulTipOut balk'],
  ['pitch', { strike: 2 }, 'drop3rdStrike foulTipOut', 'balk'],
  ['pitch', { strike: 2, ...onFirst }, 'foulTipOut balk', 'drop3rdStrike'],
  ['pitch', { strike: 2, out: 2, ...onFirst }, 'drop3rdStrike foulTipOut', ''],
  ['groundBall', {}, 'outAt1st', 'batterOut fieldersChoice'],
  ['groundBall', { ...onFirst, out: 1 }, 'batterOut fieldersChoice', 'outAt1st fcDoublePlay'],
  ['groundBall', { ...loaded, out: 2 }, 'outAt1st fieldersChoice', 'batterOut fcDoublePlay'],
  ['flyBall', loaded, 'fcDoublePlay fcTriplePlay errorSac', ''],
  ['flyBall', { ...onFirstAndSecond, out: 1 }, 'fcDoublePlay', 'fcTriplePlay errorSac'],
  [
    'batterOut',
    { ballType: 'flyBall', ...onFirstAndSecond, out: 1 },
    'flyOut infieldFly doublePlay',
    'sacFly triplePlay',
  ],
  ['batterOut', { ballType: 'lineDrive', ...loaded }, 'lineOut sacFly lineOutFoul triplePlay', 'infieldFly flyOut'],
  ['bunt', { strike: 2, ...onFirst }, 'sacBuntSafe foulBall', 'popFoulError'],
  ['buntBatterOut', { strike: 1 }, 'outAt1stNoSac popOut', 'sacBunt foulBall'],
  ['swinging', { out: 2, ...onFirst }, 'safeOnFirstWp otherRunnerOutPb', ''],
  ['looking', {}, 'safeOnFirstWp', 'otherRunnerOutPb'],
])('on page %s with %j', (page, situation, offered, missing) => {
  // Whole words are compared: a plain substring search would find `lineOut` inside `lineOutFoul`.
  const choices = list(page, situation).split(' ');
  expect(choices).toEqual(expect.arrayContaining(offered.split(' ')));
  for (const choice of missing.split(' ').filter(Boolean)) expect(choices).not.toContain(choice);
});

const none = { Int64: 0, Valid: false };
interface LastPlay {
  batting?: number;
  out?: number;
  hasPitches?: boolean;
}
function listReasons(
  origin: number,
  destination: number,
  safe: boolean,
  { batting, out = 0, hasPitches = false }: LastPlay,
) {
  // The cast allows a play with just the fields that `getMoveFacts` reads. First base is taken in
  // each case, which the FC reason needs.
  const lastPlay = {
    current: {
      battingResult: batting === undefined ? none : { Int64: batting, Valid: true },
      baserunningResult: none,
      fieldingResult: none,
    },
    next: { out, firstBase: { id: 1 }, secondBase: { id: 0 }, thirdBase: { id: 0 } },
  } as BaseballLastPlay;
  const facts = getMoveFacts(lastPlay, { runner: { id: 0 }, origin, destination, safe }, hasPitches);
  return possibleReasons(safe, facts)
    .map(({ badge }) => badge)
    .join(' ');
}

test('the reasons for a move fit it and the play before it', () => {
  expect(listReasons(2, 3, true, { batting: BATTING_RESULT.groundOut, hasPitches: true })).toBe(
    'SB DI LP T TE PB WP FE FC',
  );
  // Destination 0 is home, so DI drops out. Without a batting result nothing ties the move to the
  // last play.
  expect(listReasons(3, 0, true, {})).toBe('SB FE');
  expect(listReasons(1, 2, true, { batting: BATTING_RESULT.error })).toBe('SB DI SE DE');
  expect(listReasons(1, 2, true, { batting: BATTING_RESULT.walk })).toBe('SB DI TE PB WP FE');
  expect(listReasons(1, 1, true, {})).toBe('AP');
  expect(listReasons(3, 2, true, {})).toBe('DA');
  expect(listReasons(1, 1, false, { batting: BATTING_RESULT.flyOut, out: 1 })).toBe('DT PO DO OI A O');
  // The same fly out as above, but with no outs and a forward move: CT would need one or two outs.
  expect(listReasons(1, 2, false, { batting: BATTING_RESULT.flyOut })).toBe('CS OI A O');
});
