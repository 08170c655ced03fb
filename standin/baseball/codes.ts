// The result codes that the app's play recorder sends, and how each is scored.
import type { Language } from '../texts.ts';

interface BattingResult {
  /**
   * In the order of nameLanguages: English, Japanese, Spanish.
   */
  name: [string, string, string];
  /** The base that the batter reaches if the play has no baserunning record for them; 4 is home, 0 an out. */
  base: number;
  /** The batting stats that it adds to, besides PA. */
  stats?: string[];
  /**
   * Set for sacrifices, walks, a hit batter and catcher’s interference. The box score takes the
   * same results off a pitcher's batters faced to get at-bats, so the two have to agree.
   */
  notAtBat?: true;
  /**
   * Set for 6, 7, errors and strikeouts, but not for the double and triple plays on a line drive
   * or fly ball, 8 to 11.
   */
  noRbi?: true;
}
/**
 * The keys are stored with the recorded plays, so giving a key another meaning would rescore old
 * games. 19 is left out on purpose: it is FOUL_FLY_ERROR, which doesn't end the at-bat. Each hit
 * lists H as well as its own kind, and the slugging formula relies on that.
 */
export const battingResults: Record<number, BattingResult> = {
  0: { name: ['Other', 'その他', 'Otro'], base: 0 },
  1: { name: ['Fly out', 'フライ', 'Elevado'], base: 0 },
  2: { name: ['Foul fly out', 'ファウルフライ', 'Elevado de foul'], base: 0 },
  3: { name: ['Ground out', 'ゴロ', 'Rodado'], base: 0 },
  4: { name: ['Sacrifice fly', '犠飛', 'Elevado de sacrificio'], base: 0, stats: ['SF'], notAtBat: true },
  5: { name: ['Sacrifice bunt', '犠打', 'Toque de sacrificio'], base: 0, stats: ['SAC'], notAtBat: true },
  6: { name: ['Double play', '併殺打', 'Doble play'], base: 0, noRbi: true },
  7: { name: ['Triple play', '三重殺', 'Triple play'], base: 0, noRbi: true },
  8: { name: ['Lined into double play', 'ライナー併殺', 'Línea de doble play'], base: 0 },
  9: { name: ['Lined into triple play', 'ライナー三重殺', 'Línea de triple play'], base: 0 },
  10: { name: ['Fly ball double play', 'フライ併殺', 'Elevado de doble play'], base: 0 },
  11: { name: ['Fly ball triple play', 'フライ三重殺', 'Elevado de triple play'], base: 0 },
  12: { name: ['Single', '安打', 'Sencillo'], base: 1, stats: ['H', '1B'] },
  13: { name: ['Double', '二塁打', 'Doble'], base: 2, stats: ['H', '2B'] },
  14: { name: ['Triple', '三塁打', 'Triple'], base: 3, stats: ['H', '3B'] },
  15: { name: ['Ground-rule double', 'エンタイトルツーベース', 'Doble por reglas'], base: 2, stats: ['H', '2B'] },
  16: { name: ['Reached on error', '失策', 'Error'], base: 1, stats: ['ROE'], noRbi: true },
  17: {
    name: ['Catcher’s interference', '打撃妨害', 'Interferencia'],
    base: 1,
    stats: ['CI'],
    notAtBat: true,
  },
  18: { name: ['Fielder’s choice', '野選', 'Jugada de selección'], base: 1, stats: ['FC'] },
  20: { name: ['Home run', '本塁打', 'Jonrón'], base: 4, stats: ['H', 'HR'] },
  21: { name: ['Hit by pitch', '死球', 'Golpeado'], base: 1, stats: ['HBP'], notAtBat: true },
  22: { name: ['Strikeout', '三振', 'Ponche'], base: 0, stats: ['SO'], noRbi: true },
  23: { name: ['Walk', '四球', 'Base por bolas'], base: 1, stats: ['BB'], notAtBat: true },
  24: { name: ['Intentional walk', '敬遠', 'Base intencional'], base: 1, stats: ['BB'], notAtBat: true },
  25: { name: ['Infield fly', 'インフィールドフライ', 'Infield fly'], base: 0 },
  26: { name: ['Batter’s interference', '守備妨害', 'Interferencia del bateador'], base: 0 },
};
/**
 * The results that need handling of their own. The numbers must stay equal to the keys above.
 */
export const battingCodes = { error: 16, catcherInterference: 17, fieldersChoice: 18, strikeOut: 22 };
/** An error on a foul fly leaves the batter at bat. */
export const FOUL_FLY_ERROR = 19;

type Names = Record<number, [en: string, ja: string, es: string]>;
/** What a runner did that isn't part of the batter's play. */
const baserunningNames: Names = {
  0: ['Other', 'その他', 'Otro'],
  1: ['Balk', 'ボーク', 'Balk'],
  2: ['Caught stealing', '盗塁失敗', 'Atrapado robando'],
  3: ['Defensive indifference', '守備側の無関心', 'Indiferencia defensiva'],
  5: ['Passed ball', '捕逸', 'Pasbol'],
  6: ['Wild pitch', '暴投', 'Lanzamiento descontrolado'],
  7: ['Picked off', '牽制アウト', 'Sorprendido en base'],
  9: ['Stolen base', '盗塁', 'Robo de base'],
  13: ['Tagged up', 'タッチアップ', 'Pisa y corre'],
  14: ['Caught tagging up', 'タッチアップ失敗', 'Atrapado en pisa y corre'],
  15: ['Out on appeal', 'アピールアウト', 'Out por apelación'],
  16: ['On the last play', '直前のプレー', 'En la última jugada'],
  17: ['Interference', '守備妨害', 'Interferencia'],
};
/**
 * A line-up that is sent after plays were recorded is stored as moves of this type. Their player
 * is in out, not in in, which describeMove has to allow for.
 */
export const POSITION_CHANGE = 5;
/**
 * There is no 0 here, unlike in the baserunning names: describeMove uses 0 for a move without a
 * substitution, and the empty name makes it drop that line.
 */
const substitutionNames: Names = {
  1: ['Pinch hitter', '代打', 'Bateador emergente'],
  2: ['Pinch runner', '代走', 'Corredor emergente'],
  3: ['Relief pitcher', '投手交代', 'Lanzador de relevo'],
  4: ['Defensive substitution', '守備交代', 'Sustitución defensiva'],
  [POSITION_CHANGE]: ['Change of position', '守備位置変更', 'Cambio de posición'],
};

/**
 * The position in this list is the index into each name, so the order must be the same as in the
 * tables above.
 */
const nameLanguages: Language[] = ['en', 'ja', 'es'];
/**
 * Binds a table and returns its lookup: code 9 in Spanish is index 2 of the baserunning names,
 * "Robo de base". A code that isn't in the table gives an empty string, not an error.
 */
const nameIn = (names: Names) => (code: number, language: Language) =>
  names[code]?.[nameLanguages.indexOf(language)] ?? '';
/**
 * Does the same as nameIn, but here the names are one field of a larger record.
 */
export const getBattingResultName = (result: number, language: Language) =>
  battingResults[result]?.name[nameLanguages.indexOf(language)] ?? '';
export const getBaserunningName = nameIn(baserunningNames);
export const getSubstitutionName = nameIn(substitutionNames);

/**
 * No pitch code is in more than one of these groups, so each pitch has a single effect on the
 * count.
 */
export const ballCodes = [1, 5, 10, 16];
/** It is thrown outside the strike zone, but changes no count. */
export const HIT_BATTER = 4;
export const strikeCodes = [2, 6, 8, 9, 11, 13, 14];
/** A foul counts as a strike only while there are fewer than two. */
export const foulCodes = [3, 7, 12];

/**
 * 10 and 11 are a passed ball and a wild pitch on a dropped third strike. countPitcherMistakes
 * counts them together with 5 and 6, but they have no name of their own in baserunningNames.
 */
export const baserunningCodes = {
  balk: 1,
  caughtStealing: 2,
  passedBall: 5,
  wildPitch: 6,
  pickedOff: 7,
  stolenBase: 9,
  droppedThirdPassedBall: 10,
  droppedThirdWildPitch: 11,
  taggedUp: 13,
  onLastPlay: 16,
};
/**
 * countFielding adds a PO, A or E for these. It adds a total chance for every record, whatever its
 * result.
 */
export const fieldingCodes = { putout: 1, assist: 2, error: 3 };
