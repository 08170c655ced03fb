// Merges texts of several lines, in which several people may write.
import { pairUp } from './pairUp';

const NOTES = ['bio', 'content', 'description', 'messageToFollowers', 'note', 'recap'] as const;
/** The fields in which people write several lines. A `TextRow` can be `tall` for no others. */
export type NotesField = (typeof NOTES)[number];
export const isNotes = (field: string) => (NOTES as readonly string[]).includes(field);

interface Edit {
  /** What the form began with. After a lost reply, that is a list of all that may be stored by now. */
  original: unknown;
  /** What its user has made of it. */
  edited: unknown;
}
export const firstOf = (original: unknown) => [original].flat()[0];

const SAME_LINE = 1e6; // more than any number of letters
/** A line that was changed is the one that begins and ends most like it. A blank one that is filled is a new line. */
function likenessOfLines(a = '', b = '') {
  if (a === b) return SAME_LINE;
  if (!a.trim() || !b.trim()) return 0;
  const longest = Math.min(a.length, b.length);
  let [start, end] = [0, 0];
  while (start < longest && a[start] === b[start]) start++;
  while (end < longest - start && a.at(-1 - end) === b.at(-1 - end)) end++;
  return 1 + start + end;
}

const textOf = (value: unknown) => (typeof value === 'string' ? value.replaceAll('\r', '') : ''); // a sent form has \r\n
/** Each with the blank lines above it, so that paragraphs stay apart. */
function linesOf(value: unknown) {
  const text = textOf(value);
  return text ? Array.from(text.matchAll(/(?:^|\n)(\n*[^\n]*)/g), ([, line]) => line!) : [];
}

/** Who only moves the blank lines above a line leaves its words to the others, and the other way round. */
function mergeLine([before, after]: readonly [string?, string?] = [], now: string | undefined) {
  if (before === after) return now;
  if (before === undefined || after === undefined) return after;
  const [old, own] = [before.trimStart(), after.trimStart()];
  if (now === undefined) return old === own ? undefined : after;
  const blanksOf = (line: string) => line.slice(0, line.length - line.trimStart().length);
  const blanks = blanksOf(before) === blanksOf(after) ? blanksOf(now) : blanksOf(after);
  return blanks + (old === own ? now.trimStart() : own);
}

/** Two people may write in the same notes: both keep their lines. Where both have changed the same line, the user's counts. */
export function mergeNotes(versions: Edit & { stored: unknown }): string {
  const [stored, edited] = [versions.stored, versions.edited].map(textOf) as [string, string];
  const originals = [versions.original].flat().map(textOf);
  if ([...originals, edited].includes(stored)) return edited; // for long notes, the rest takes a while
  const countChanges = (text: string) =>
    pairUp(linesOf(text), linesOf(stored), likenessOfLines).filter(([before, now]) => before !== now).length;
  // A text that was sent has only arrived if one of its own lines is there.
  const wordsOf = (text: string) => linesOf(text).flatMap((line) => line.trim() || []);
  const [first = '', ...sent] = originals;
  const added = (text: string) => wordsOf(text).filter((line) => !wordsOf(first).includes(line));
  const arrived = sent.filter(
    (text) => !added(text).length || added(text).some((line) => wordsOf(stored).includes(line)),
  );
  const original = arrived.reduce((best, text) => (countChanges(text) < countChanges(best) ? text : best), first);
  const own = pairUp(linesOf(original), linesOf(edited), likenessOfLines);
  // An earlier attempt may have stored the user's lines already.
  const merged = pairUp(own, linesOf(stored), ([before, after], now) => {
    if (now === before || now === after) return SAME_LINE;
    return before === undefined || after === undefined ? 0 : likenessOfLines(before, now);
  });
  return merged
    .map(([change, now]) => mergeLine(change, now))
    .filter((line) => line !== undefined)
    .join('\n');
}

/** If words begin with other letters, or numbers differ, it is another name, time or place. */
const marksOf = (line: string) => line.match(/(^|\P{L})\p{L}|\p{N}/gu)?.join('');
/** Whether a letter or two were corrected. */
function isCorrected(line: string, by: string) {
  const length = Math.max(line.length, by.length);
  return marksOf(line) === marksOf(by) && length + 1 - likenessOfLines(line, by) <= Math.min(length / 4, 2);
}

/** What was written in the `older` notes, without the lines that were added to the newer ones too, perhaps corrected. */
export function withoutRepeatedLines(older: Edit, newer: Edit) {
  const [before, loaded] = [older, newer].map(({ original }) => linesOf(firstOf(original))) as [string[], string[]];
  const now = linesOf(newer.edited);
  const known = [...before, ...loaded];
  const added = now.filter((line) => !known.includes(line));
  const wordsOf = (line: string) => ` ${line.trim()} `;
  const isRepeated = (line: string) => added.some((it) => wordsOf(it).includes(wordsOf(line)) || isCorrected(line, it));
  const isLeft = (line: string) => known.includes(line) || !isRepeated(line);
  /** Only a letter or two of the stored line were corrected, and it was changed or taken out since. */
  const isOutdated = (was: string | undefined, line: string) =>
    was !== undefined && loaded.includes(was) && !now.includes(was) && isCorrected(was, line);
  return pairUp(before, linesOf(older.edited), likenessOfLines)
    .flatMap(([was, line]) => {
      if (line === undefined) return [];
      if (isLeft(line) && !isOutdated(was, line)) return [line];
      // Without the stored line that was changed in both, a new one beside it would count as its change.
      return was !== undefined && likenessOfLines(was, line) * 2 > was.length ? [was] : [];
    })
    .join('\n');
}

/**
 * Whether the `older` notes hold a change of a line that the newer ones know nothing of: they have neither made it too, nor
 * taken it back, nor changed that line themselves.
 */
export function hasOwnLines(older: Edit, newer: Edit) {
  const versionsIn = (original: unknown) => [original].flat().map(linesOf);
  const [first = [], ...sent] = versionsIn(older.original);
  /** A line that may be stored by now counts as there before. Lines can be alike. */
  const before = [...first, ...new Set(sent.flat().filter((line) => !first.includes(line)))];
  const loaded = versionsIn(newer.original);
  const now = linesOf(newer.edited);
  const isOwn = ([was, line]: readonly [string?, string?]) => {
    if (was !== undefined) return was !== line && now.includes(was) && loaded.every((it) => it.includes(was));
    return !!line?.trim() && (now.includes(line) || !loaded.flat().includes(line));
  };
  return pairUp(before, linesOf(withoutRepeatedLines(older, newer)), likenessOfLines).some(isOwn);
}
