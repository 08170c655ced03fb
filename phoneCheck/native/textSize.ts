// Measures texts in the font that the pictures are drawn in.
import { readFileSync } from 'node:fs';

const FOLDER = 'node_modules/@expo-google-fonts/noto-sans-jp';
export const TEXT_FONTS = {
  400: `${FOLDER}/400Regular/NotoSansJP_400Regular.ttf`,
  700: `${FOLDER}/700Bold/NotoSansJP_700Bold.ttf`,
};

/** Reads the width of each character, as a part of the font size, from the font's own tables. */
function readWidths(path: string): Map<number, number> {
  const font = readFileSync(path);
  const table = (tag: string) => font.readUInt32BE(font.indexOf(tag) + 8);
  const unitsPerEm = font.readUInt16BE(table('head') + 18);
  const lastWidth = font.readUInt16BE(table('hhea') + 34) - 1;
  const widthOf = (glyph: number) => font.readUInt16BE(table('hmtx') + 4 * Math.min(glyph, lastWidth)) / unitsPerEm;
  // The list for all of Unicode. Each entry is a range of characters whose glyphs follow one another.
  const list = table('cmap') + font.readUInt32BE(font.indexOf('0003000a', table('cmap'), 'hex') + 4);
  const widths = new Map<number, number>();
  for (let entry = list + 16; entry < list + font.readUInt32BE(list + 4); entry += 12) {
    const [first, last, glyph] = [0, 4, 8].map((offset) => font.readUInt32BE(entry + offset)) as [
      number,
      number,
      number,
    ];
    for (let code = first; code <= last; code++) widths.set(code, widthOf(glyph + code - first));
  }
  return widths;
}
const regular = readWidths(TEXT_FONTS[400]);
const bold = readWidths(TEXT_FONTS[700]);

/** A part of a text with a style of its own. */
export interface Run {
  text: string;
  fontSize: number;
  lineHeight: number;
  isBold: boolean;
}

/** A line breaks after a space, a dash, a slash and any Japanese character. */
const BREAKS_AFTER = /[\s/\-\u3000-\u9fff\uff00-\uffef]/;

/** The engine gives a text the width that it asked for, but for the last decimals. */
const ROUNDING = 0.01;

/** The size of a text whose lines are at most `limit` wide. */
export function textSize(runs: Run[], limit: number, maxLines: number) {
  let [lines, widest, line, word] = [1, 0, 0, 0];
  function startLine() {
    line = 0;
    lines++;
  }
  for (const { text, fontSize, isBold } of runs) {
    for (const character of text) {
      // Icons are as wide as they are high.
      const width = ((isBold ? bold : regular).get(character.codePointAt(0)!) ?? 1) * fontSize;
      const isSpace = character <= ' ';
      if (!isSpace && line + word && line + word + width > limit + ROUNDING) {
        // A word that is longer than a line breaks too.
        if (!line) [widest, word] = [limit, 0];
        startLine();
      }
      const end = line + word + (isSpace ? 0 : width);
      word += width;
      if (BREAKS_AFTER.test(character)) [widest, line, word] = [Math.max(widest, end), line + word, 0];
      if (character === '\n') startLine();
    }
  }
  if (word) widest = Math.max(widest, line + word);
  const lineHeight = Math.max(...runs.map((run) => run.lineHeight));
  return { width: Math.min(widest, limit), height: Math.min(lines, maxLines) * lineHeight };
}
