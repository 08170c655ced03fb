/*
 * Checks small helpers of the components by their results, without drawing anything. The clock and
 * the loaded language are shared by all tests here, so a test that changes one puts it back at its
 * end.
 */
import { getErrorMessage, NetworkError } from '@/api/errors';
import { loadTranslations } from '@/i18n/t';
import { arcs } from './charts/CircleChart';
import { nextStep } from './charts/NumberCounter';
import { serializeError } from './feedback/ErrorView';
import { applyZoom } from './media/zoom';
import { formatPostedTime } from './text/Time';

test('a comment tells how long ago it was written, for ten days', () => {
  // The clock stands still, so that ages come out exact to the second.
  jest.useFakeTimers({ now: new Date('2026-04-11T12:00:00Z') });
  expect(formatPostedTime('2026-04-08T12:00:00Z')).toBe('3 days ago');
  // One second short of ten days is still told as an age, rounded up. At exactly ten days the date
  // takes over, of which only the year is checked.
  expect(formatPostedTime('2026-04-01T12:00:01Z')).toBe('10 days ago');
  expect(formatPostedTime('2026-04-01T12:00:00Z')).toMatch(/2026/);
  expect(formatPostedTime('2026-04-11T13:00:00Z')).toBe('in an hour');
  jest.useRealTimers();
});

test('every error has a message, and one from the system keeps its facts in the report', () => {
  for (const error of [undefined, {}, { message: '' }, { message: 5 }])
    expect(getErrorMessage(error)).toBe('An error occurred, please try again later.');
  expect(getErrorMessage({ code: 404, message: 'Gone' })).toBe('Gone');
  // An Error's `message` is not enumerable, so plain `JSON.stringify` would keep the code and lose
  // the text.
  const failure = Object.assign(new Error('No space left'), { code: 'ENOSPC' });
  expect(JSON.parse(serializeError(failure))).toEqual({ code: 'ENOSPC', message: 'No space left' });
  expect(serializeError({ code: 503, message: 'Down' })).toBe('{"code":503,"message":"Down"}');
});

test('a lost connection is told in the language of the app', async () => {
  // The language stays loaded after the test, and other tests here expect English texts, hence the
  // second load.
  await loadTranslations('ja');
  expect(getErrorMessage(new NetworkError())).toBe('インターネットへの接続に失敗しました');
  await loadTranslations('en');
});

test('a counter reaches its number from both sides', () => {
  // Feeds each result back in until the target is reached. A step that stalled or overshot would
  // keep this loop from ending.
  const way = (from: number, to: number) => {
    const seen = [from];
    while (seen.at(-1) !== to) seen.push(nextStep(seen.at(-1)!, to));
    return seen.slice(1);
  };
  // Each step is a quarter of what is left, rounded up: 25 of 100, then 19 of 75, then 14 of 56.
  // Rounding up makes the last steps 1 instead of 0.
  expect(way(0, 100)).toEqual([25, 44, 58, 69, 77, 83, 88, 91, 94, 96, 97, 98, 99, 100]);
  expect(way(100, 0)).toEqual([75, 56, 42, 31, 23, 17, 12, 9, 6, 4, 3, 2, 1, 0]);
});

test('the arcs of a ring end where the next share begins', () => {
  const items = [3, 0, 1].map((num, i) => ({ num, color: `${i}` }));
  // Shares add up from the first item: 3 of 4 ends at 0.75, and the last item ends at 1. The item
  // of 0 gets no arc, and the furthest end comes first.
  expect(arcs(items).map(({ color, share }) => [color, share])).toEqual([
    ['2', 1],
    ['0', 0.75],
  ]);
  expect(arcs([{ num: 0, color: 'red' }])).toEqual([]);
});

test('an enlarged picture keeps the touched point in place, and never shows more than itself', () => {
  const frame = { width: 400, height: 800 };
  const middle = { scale: 1, x: 0, y: 0 };
  // The touched point is 100 right of the frame's centre at 200. Doubling would carry it to 200
  // from the centre, so the picture moves back by 100.
  expect(applyZoom(middle, frame, { by: 2, at: { x: 300, y: 400 } })).toEqual({ scale: 2, x: -100, y: 0 });
  expect(applyZoom(middle, frame, { by: 100 }).scale).toBe(5);
  // At scale 2 the picture is 800 by 1600 and overhangs the frame by 200 at each side and 400
  // above and below, which limits the move.
  const moved = applyZoom({ scale: 2, x: 0, y: 0 }, frame, { move: { x: 9999, y: -9999 } });
  expect(moved).toEqual({ scale: 2, x: 200, y: -400 });
  expect(applyZoom(moved, frame, { by: 0.1 })).toMatchObject({ scale: 1 });
});
