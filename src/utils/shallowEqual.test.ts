/*
 * Each row pairs two values with the expected answer; nested objects count by identity, so rows
 * that should be equal share `row`.
 */
import { shallowEqual } from './shallowEqual';

const row = { id: 1 };
test.each([
  [{ row }, { row }, true],
  [[row], [row], true],
  [{ row }, { row: { id: 1 } }, false],
  [{ row }, { row, more: undefined }, false],
  [[], {}, false],
  [new Set([1]), new Set([2]), false],
  [new Date(1), new Date(2), false],
  [Number.NaN, Number.NaN, true],
  [null, {}, false],
])('%j and %j are equal: %s', (a, b, same) => {
  expect(shallowEqual(a, b)).toBe(same);
});
