/*
 * Checks, without rendering a screen, the functions behind the recorder's field layers: the bases
 * offered to a dragged runner, how a drop point is read, how a move becomes a path, and who leads
 * off next. Most tests run through a table of cases, with results flattened into short strings or
 * pairs. The situations are partial objects cast to the full type, so a field that isn't set here
 * is undefined to the function under test.
 */
import type { BaseballSituation } from '@/api/records';
import { basePlaces, createFieldLayout, toPlace, toPoint } from '../field/fieldLayout';
import { findLeadingOff } from '../lineups/leadingOff';
import { findDropTarget, findTargets } from './dropTargets';
import { toRunnerPath } from './runnerPaths';

const withRunners = (...bases: number[]) => {
  // An empty base has a runner with id 0. A runner's id here is simply the number of his base.
  const at = (base: number) => ({ id: bases.includes(base) ? base : 0 });
  return { firstBase: at(1), secondBase: at(2), thirdBase: at(3) } as BaseballSituation;
};

test.each([
  // Who is on base, who is dragged, and the bases offered: with "!" only as an out
  [[1], 1, '0 1 2 3'],
  [[1, 2], 1, '1'],
  [[1, 3], 1, '1 2'],
  [[2], 2, '0 1! 2 3'],
  [[1, 2, 3], 3, '0 3'],
  [[3], 3, '0 1! 2! 3'],
  [[1, 3], 3, '0 2 3'],
])('with runners on %j, the one on %i can go to %s', (bases, origin, expected) => {
  const targets = findTargets(withRunners(...bases), origin);
  // The order of the targets counts too, as they are joined as returned: a base 1 that can't be
  // reached safely becomes "1!".
  expect(targets.map(({ base, canBeSafe }) => `${base}${canBeSafe ? '' : '!'}`).join(' ')).toBe(expected);
});

test('a runner is dropped as safe above a base, as out below it, and elsewhere not at all', () => {
  const layout = createFieldLayout(375, 443);
  const targets = findTargets(withRunners(1), 1);
  const second = toPoint(layout, basePlaces[2]!);
  // Offsets are in pixels from second base, and y grows downwards, so -20 is above the base.
  const dropAt = (x: number, y: number) => findDropTarget(layout, targets, { x: second.x + x, y: second.y + y });
  expect(dropAt(10, -20)).toEqual({ base: 2, safe: true });
  expect(dropAt(10, 20)).toEqual({ base: 2, safe: false });
  expect(dropAt(0, 0)).toBeUndefined();
  expect(dropAt(80, -20)).toBeUndefined();
  expect(toPlace(layout, second)).toEqual({ x: expect.closeTo(0.5), y: expect.closeTo(0.327) });
});

test.each([
  // How the batter or a runner moves: the number of bases that he runs, and his end
  ['a homer', { origin: 0, destination: 0, safe: true }, 'homeRun', 4, 'scores'],
  ['a strikeout', { origin: 0, destination: 0, safe: false }, 'calledStrike', 0, 'out'],
  ['a run from second', { origin: 2, destination: 0, safe: true }, 'single', 2, 'scores'],
  ['a runner who is asked about', { origin: 3, destination: 0 }, 'single', 1, undefined],
  ['one who goes back to third', { origin: 0, destination: 3, safe: true, back: true }, 'single', 1, undefined],
  ['one who stays', { origin: 1, destination: 1, safe: true }, 'strikeOut', 0, undefined],
])('%s is shown', (_, move, play, legs, end) => {
  // A path includes its starting place, so there is one leg fewer than places: the homer passes 0,
  // 1, 2, 3, 0 and has four legs.
  const path = toRunnerPath({ runner: { id: 0 }, ...move }, play);
  expect([path.places.length - 1, path.end]).toEqual([legs, end]);
});

test('after the last batter the first leads off, and an unfinished at-bat goes on', () => {
  // The entry with order 0 doesn't bat, so three batters count and the order wraps after the
  // third: 3 % 3 + 1 = 1.
  const lineup = [1, 2, 3, 0].map((battingOrder) => ({ battingOrder }));
  // Without a result `Valid` is false, which leaves the at-bat open, so the same batter is
  // expected again.
  const lastPlay = (battingOrder: number, result?: number) =>
    [{ inning: 2, half: true, battingOrder, battingResult: { Valid: !!result, Int64: result ?? 0 } }] as never;
  const next = { inning: 2, half: false };
  expect(findLeadingOff([], next, lineup)).toBe(1);
  expect(findLeadingOff(lastPlay(2, 1), next, lineup)).toBe(3);
  expect(findLeadingOff(lastPlay(3, 1), next, lineup)).toBe(1);
  expect(findLeadingOff(lastPlay(3), next, lineup)).toBe(3);
  expect(findLeadingOff(lastPlay(3, 19), next, lineup)).toBe(3);
});
