/**
 * Phones enlarge text up to the size that the user has set. Where that would cut a text, give it the largest of these that
 * fits there as its `maxFontSizeMultiplier`; any other text grows without a limit.
 */
export const maxTextScale = {
  /** For places whose size is fixed: the bars, a dialog's buttons, the days beside an agenda. */
  fixed: 1.15,
  /** For texts side by side: tiles, the names below players' pictures. Score tables and boards take `useColumnScale`. */
  column: 1.3,
  /** For a line of its own: titles, subtitles, hints. Icons grow as much. */
  line: 1.5,
};
