/**
 * Phones enlarge text up to the size that the user has set. Where that would cut a text, give it one of these as its
 * `maxFontSizeMultiplier`; any other text grows without a limit.
 */
export const maxTextScale = {
  /** In a place whose size is fixed: bars, the days of a calendar, a picture's caption. */
  fixed: 1.15,
  /** One of several texts side by side: columns of a table, tiles, buttons that share a row. */
  column: 1.3,
  /** A line with much room, but not for every size: titles, short labels, hints. */
  line: 1.5,
};
