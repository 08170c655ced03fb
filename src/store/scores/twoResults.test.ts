/*
 * Checks `chooseResult` with a table of cases in which results are written as short texts. Each
 * case is parsed into results, and what its user has changed is laid over the stored one, as
 * `merged` requires. Then the chosen result is compared, as well as whether it was stored already
 * and whether the user is told.
 */
import { chooseResult, countsIn, type Result } from './twoResults';

/** "2–1", "1–1 (5–4)", or "" for a game without a result. */
function toResult(text: string): Result {
  // Only the digits count, so "1–1 (5–4)" gives 1, 1, 5 and 4. An empty text has no match and
  // becomes 0–0.
  const [us, opponent, usPenaltyShootout, opponentPenaltyShootout] = (text.match(/\d+/g) ?? [0, 0]).map(Number);
  // Without a shoot-out this is false, and spreading false adds no fields.
  const shootout = usPenaltyShootout !== undefined && { usPenaltyShootout, opponentPenaltyShootout };
  // The id tells a missing result from an entered 0–0, as both have the same counts.
  return { id: text ? 7 : 0, us, opponent, penaltyShootout: !!shootout, ...shootout };
}

interface Case {
  opened: string;
  /** When it is sent for the first time. */
  first?: string;
  stored: string;
  typed: string;
  /**
   * What this phone has sent or shown besides `opened`, which the test adds itself.
   */
  known?: readonly string[];
  lacksOwn?: true;
}
/**
 * The phone has sent 1–0, but the form still shows 0–0. Typing 0–3 then gives 1–3, and the user is
 * told because that isn't what was typed.
 */
const lacksOwn = { known: ['1–0'], lacksOwn: true } as const;
// Three rows differ in little: from 2–5, with 2–6 typed, a stored 3–5 gives 3–6, since each has
// corrected another side. A stored 3–7 clashes on the second side, so the typed 2–6 counts whole.
// If the first attempt still found 2–5, the 3–7 is newer and stays.
test.each<[string, Case, string, isTold: boolean]>([
  ['nobody else has entered one', { opened: '', stored: '', typed: '3–1' }, '3–1', false],
  ['a correction', { opened: '2–1', stored: '2–1', typed: '3–1' }, '3–1', false],
  ['both have entered the same', { opened: '', stored: '3–1', typed: '3–1' }, '3–1', false],
  ['another first result', { opened: '', stored: '9–7', typed: '9–8' }, '9–8', true],
  ['another first result, on one side only', { opened: '', stored: '3–0', typed: '0–2' }, '0–2', true],
  ['0–0 by the first card, during an outage', { opened: '', first: '', stored: '0–0', typed: '1–0' }, '1–0', false],
  ['one’s own, whose reply was lost', { opened: '2–1', stored: '3–1', typed: '4–1', known: ['3–1'] }, '4–1', false],
  ['one’s own goal, which the form lacks', { opened: '0–0', stored: '1–0', typed: '0–3', ...lacksOwn }, '1–3', true],
  ['the same with both sides typed', { opened: '0–0', stored: '1–0', typed: '1–3', ...lacksOwn }, '1–3', false],
  ['one’s own, with goals that were counted', { opened: '8–5', stored: '12–5', typed: '12–3' }, '12–3', false],
  [
    'one of known counts, sent again',
    { opened: '13–12', stored: '12–12', typed: '14–12', known: ['12–11', '14–12'] },
    '14–12',
    true,
  ],
  ['one that has only known counts', { opened: '9–5', stored: '8–6', typed: '10–6', known: ['8–5'] }, '10–6', true],
  ['a correction of the other side', { opened: '2–5', stored: '3–5', typed: '2–6' }, '3–6', true],
  ['corrections of the same side', { opened: '2–5', stored: '3–7', typed: '2–6' }, '2–6', true],
  ['a newer one, during an outage', { opened: '2–5', first: '2–5', stored: '3–7', typed: '2–6' }, '3–7', true],
  ['the same of the other side', { opened: '2–5', first: '2–5', stored: '3–5', typed: '2–6' }, '3–6', true],
  ['another shoot-out', { opened: '1–1', stored: '1–1 (5–4)', typed: '1–1 (4–5)' }, '1–1 (4–5)', true],
  ['shoot-out, other side', { opened: '1–1 (5–4)', stored: '1–1 (6–4)', typed: '1–1 (5–3)' }, '1–1 (5–3)', true],
])('of two results, one counts, and whoever replaces somebody else’s is told: %s', (_, texts, expected, isTold) => {
  const { known = [] } = texts;
  const [opened, stored, typed] = [texts.opened, texts.stored, texts.typed].map(toResult) as [Result, Result, Result];
  // The id counts as changed too when a first result is typed, which is why `merged` sets the
  // stored one again at its end.
  const changed = (Object.keys(typed) as (keyof Result)[]).filter((field) => typed[field] !== opened[field]);
  const merged = { ...stored, ...Object.fromEntries(changed.map((field) => [field, typed[field]])), id: stored.id };
  // Without a `first`, nothing has changed since the first attempt, so the stored result can't
  // count as newer. An empty text is kept by `??` and means 0–0.
  const first = toResult(texts.first ?? texts.stored);
  const {
    result,
    isStored,
    isTold: tells,
  } = chooseResult({
    opened,
    first,
    stored,
    typed,
    merged,
    known: [texts.opened, ...known].map((text) => countsIn(toResult(text))),
    lacksOwn: !!texts.lacksOwn,
  });
  expect(result).toMatchObject({ ...toResult(expected), id: stored.id });
  // Equal texts alone aren't enough: if both have entered 3–1, the user's own counts and
  // `isStored` is false.
  expect(isStored).toBe(isTold && expected === texts.stored);
  expect(tells).toBe(isTold);
});
