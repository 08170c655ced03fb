export const capitalizeFirstLetter = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);
export const uncapitalizeFirstLetter = (text: string) => text.charAt(0).toLowerCase() + text.slice(1);
/** Turns a statistic's code into its translation key: AB/RISP becomes ABRISP. */
export const removeSlashToString = (text: string) => text.replace(/[/\\]/g, '');
/** The first code point, so that an emoji isn't cut in half. */
export const getInitial = (text?: string | null) => [...(text ?? '')][0] ?? '';

export const isJapaneseCharacter = (text: string) =>
  /[\u3000-\u30ff\uff00-\uffef\u4e00-\u9faf\u2605\u2606\u2190-\u2195\u203b]/.test(text);

/** About how wide a letter is, by the font size. */
function letterWidth(letter: string) {
  if (letter > '\u2e80') return 1; // Japanese
  if (/[Iiíjl.:'()/ ]/.test(letter)) return 0.3;
  if (/[frt-]/.test(letter)) return 0.4;
  if (/[MWmw@%]/.test(letter)) return 0.9;
  return letter === letter.toLowerCase() ? 0.56 : 0.66;
}
/** About how wide a text is in one line, by the font size: times 16 for a text of that size. */
export const textWidth = (text: string) => [...text].reduce((sum, letter) => sum + letterWidth(letter), 0);
/** The same for the longest part that a line's end can't break. Japanese breaks anywhere. */
export const longestWordWidth = (text: string) => Math.max(...text.split(/[\s-]|(?=[\u2e80-\uffff])/).map(textWidth));
/** A bold text may be wider than that by so much. */
export const BOLD_WIDTH = 1.1;

/** Whether it may become an address. */
export const matchEmailRegex = (text?: string | null) => /^.+@.+\..{2,}$/.test(text ?? '');
/** Whether it is a single address that mail can reach, and neither several nor `Ann <ann@example.com>`. */
export const isEmailAddress = (text: string) => /^[^\s@,;:<>]+@[^\s@,;:<>]+\.[^\s@,;:<>]{2,}$/.test(text);
/** For a team's locale from the server. The device's language is in i18n. */
export const isJPLocale = (locale: string) => locale === 'ja' || locale.endsWith('-jp');

/**
 * For places as narrow as a picture: each name's first word or, if another name begins with it too, what follows the words
 * that both have.
 */
export function shortNames(names: readonly string[]): string[] {
  const all = names.map((name) => `${name.trim().replace(/\s+/g, ' ')} `);
  return all.map((name) => {
    const words = name.trim().split(' ');
    const isShared = (start: string) => all.some((other) => other !== name && other.startsWith(`${start} `));
    const ownWord = words.findIndex((_, i) => !isShared(words.slice(0, i + 1).join(' ')));
    return ownWord > 0 ? words.slice(ownWord).join(' ') : words[0]!;
  });
}
